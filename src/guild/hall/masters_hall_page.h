// The hall of the master and the sub-master, with the controls that run the guild.
#pragma once

#include "guild/hall/hall_page.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

class MastersHallPage : public HallPage {
public:
    using HallPage::HallPage;

private:
    Manner manner() override;
    void drawTabs() override;
    bool isMaster() const;

    void openFlagEditor();
    void openIntroEditor();
    void openNoticeEditor();
    void openRequests();
    void openConfig();
    void textChanged(TextId message);
};

}  // namespace brimhold::guild
