// A guild's hall as every member sees it: the guild on the left, its members on the right.
#pragma once

#include "guild/guild_page.h"
#include "guild/hall/hall_header.h"
#include "guild/ledger.h"

namespace brimhold::guild {

class HallPage : public GuildPage {
public:
    using GuildPage::GuildPage;

    void create() override;

protected:
    enum class TabPlace { Left, Right };

    virtual GuildGrade viewer() const { return GuildGrade::Member; }
    virtual HeaderActions headerActions() { return {}; }
    virtual void drawTabs();

    // Without an action the tab is dark.
    void addTab(TabPlace place, const Words& label, std::string name, Action action);
    void addLeaveTab();
    void showHeader();
    void showTabs();
    void showMembers();

private:
    void addMember(const GuildMember& member);
    void viewHeroes(const GuildMember& member);
    void askToExpel(const GuildMember& member);
    void askToLeave();

    Canvas header_;
    Canvas tabs_;
    Handle<Ledger> members_;
};

}  // namespace brimhold::guild
