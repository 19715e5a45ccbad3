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
    void load(int page);
    void show();
    void addRow(const JoinRequest& request);
    void answer(const JoinRequest& request, bool admit);
    void answered(const JoinRequest& request, bool admitted);

    std::function<void(bool)> onRequestsChanged_;
    std::vector<JoinRequest> requests_;  // Of the present page.
    int page_ = 0;                       // From 1; 0 while there is no request.
    Handle<Text> counter_;
    Handle<Ledger> ledger_;
    Handle<Pager> pager_;
};

}  // namespace brimhold::guild
