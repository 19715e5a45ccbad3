// The hall of the master and the sub-master, with the controls that run the guild.
#pragma once

#include "guild/hall/hall_page.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

class MastersHallPage : public HallPage {
public:
    using HallPage::HallPage;

private:
    GuildGrade viewer() const override;
    HeaderActions headerActions() override;
    void drawTabs() override;

    void openFlagEditor();
    void openTextEditor(const GuildText& subject);
    void openRequests();
    void openConfig();
};

}  // namespace brimhold::guild
