// The players who have asked to join the guild, ten to a page, to be accepted or refused.
#pragma once

#include "common/widgets/pager.h"
#include "guild/api.h"
#include "guild/ledger.h"
#include "guild/popups/hall_popup.h"

namespace brimhold::guild {

class RequestsPopup : public HallPopup {
public:
    RequestsPopup(Game& game, std::function<void(bool admitted)> onRequestsChanged);

private:
    int pages() const;
    void turn(int page);
    // Also where no request is known: new ones may have come since the hall opened.
    void load(int page);
    void show();
    void addRow(const JoinRequest& request);
    void answer(const JoinRequest& request, bool admit);
    void answered(const JoinRequest& request, bool admitted);

    std::function<void(bool)> onRequestsChanged_;
    std::vector<JoinRequest> requests_;  // Of the present page.
    int page_ = 1;
    Handle<Text> counter_;
    Handle<Ledger> ledger_;
    Handle<Pager> pager_;
};

}  // namespace brimhold::guild
