/*
 * Shows a guild's hall: the header, the tabs and the list of members, with the actions that the
 * viewer's grade allows. create() needs the guild in the record; without it, it fetches the record
 * and moves to whichever page then fits. The three parts have their own containers, which
 * showHeader(), showTabs() and showMembers() empty and fill again from the record. After a change,
 * only the parts it touches need to be shown anew.
 */
#include "guild/hall/hall_page.h"

#include <fmt/core.h>

#include "common/flows/guild.h"
#include "guild/api.h"
#include "guild/rules.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/guild.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

constexpr Point kLeftTab{548, 110};
constexpr Point kRightTab{722, 110};
constexpr Size kTabSize{168, 46};
constexpr float kTabLabelWidth = 148;
constexpr Color kDarkened{0.45, 0.45, 0.45};

constexpr Box kPanel{320, 132, 928, 606};
constexpr float kRowPitch = 60;
// From the middle of a row.
constexpr Point kBadge{-269, 0};
constexpr Column kGrade{-202, 88};
constexpr Column kName{-78, 146};
constexpr Column kLastLogin{40, 90};
constexpr Column kActions{188, 190};
constexpr float kButtonPitch = 98;

constexpr Fill kMasterInk{Color::hex(0xa31414), Color::hex(0x5e0808)};
constexpr Fill kSubMasterInk{Color::hex(0x12409e), Color::hex(0x0b5a2e)};

constexpr Millis kHeroesSlide = 300;
constexpr Millis kFinderSlide = 150;

}  // namespace

void HallPage::create() {
    const Canvas window = addGuildWindow();
    if (!record_.guild_info) {
        // The reply that led here has left the guild out.
        const auto goOn = [this] {
            // The fetched record may show that the player is in no guild, or give no page; the
            // finder takes over then.
            moveOn(guildPageOf(record_).value_or(route::GuildJoin{}), kFinderSlide);
        };
        fetchGuild(game_, scope(), {goOn, {.wayOn = [this] { game_.navigation.hideOver(); }}});
        // None of the containers exists on this path, so no show method may run on this page.
        return;
    }
    header_ = window.group({}, "header");
    tabs_ = window.group({}, "tabs");
    const std::initializer_list<Heading> headings{{words::kGradeColumn, kGrade},
                                                  {words::kMember, kName},
                                                  {words::kLastLogin, kLastLogin},
                                                  {words::kActionsColumn, kActions}};
    members_ = window->add<Ledger>(game_, kPanel, kRowPitch, headings);
    members_->name = "members";
    showHeader();
    showTabs();
    showMembers();
}

void HallPage::drawTabs() {
    addLeaveTab();
}

// A tab without an action is drawn dark and muted and gets no button, so it keeps its place but
// cannot be pressed.
void HallPage::addTab(TabPlace place, const Words& label, std::string name, Action action) {
    const bool left = place == TabPlace::Left;
    const Canvas tab = tabs_.group(left ? kLeftTab : kRightTab, std::move(name));
    tab.image(left ? "images/button/button_tab_green.png" : "images/button/button_tab_red.png", {},
              {.size = kTabSize, .tint = action ? kWhite : kDarkened});
    tab.text(label, {},
             {.size = text_size::kBody,
              .bold = true,
              .fill = action ? kWhite : palette::kMuted,
              .maxWidth = kTabLabelWidth,
              .outline = 1.5F});
    if (action) {
        // The action is moved last, because the tint and the label's colour above still test
        // whether it is set.
        tab.button(tab, std::move(action));
    }
}

void HallPage::addLeaveTab() {
    addTab(TabPlace::Right, words::kLeave, "leave", [this] { askToLeave(); });
}

// value() throws when the record holds no guild, so this may run only after create() has found
// one.
void HallPage::showHeader() {
    header_->removeChildren();
    addHallHeader(header_, record_.guild_info.value(), rules_.member_max_cnt, headerActions());
}

// drawTabs() only adds, so the old tabs must go first or they would pile up.
void HallPage::showTabs() {
    tabs_->removeChildren();
    drawTabs();
}

void HallPage::showMembers() {
    members_->reset();
    for (const GuildMember& member : inMemberOrder(record_.guild_members)) {
        addMember(member);
    }
}

void HallPage::addMember(const GuildMember& member) {
    const bool leads = viewer() != GuildGrade::Member;
    const Canvas row = members_->addRow();
    if (member.grade == GuildGrade::Master) {
        row.image("images/icon/icon_badge_1.png", kBadge);
        // The master's title is worded differently for viewers who lead than for ordinary members.
        addEntry(row, kGrade, leads ? words::kGuildMaster : words::kMaster, kMasterInk);
    } else if (member.grade == GuildGrade::SubMaster) {
        row.image("images/icon/icon_badge_2.png", kBadge);
        addEntry(row, kGrade, words::kSubMaster, kSubMasterInk);
    } else {
        addEntry(row, kGrade, words::kMember, kBlack);
    }
    addEntry(row, kName, member.user_name)->name = "member_name";
    addLastLogin(row, kLastLogin, member.last_login);

    // Leading viewers get room for two buttons around 188: 188 - 49 = 139 for the first and 188 +
    // 49 = 237 for the second. The first stays at 139 even in rows without the second, so the
    // buttons line up. For an ordinary member it sits at 188.
    const float aside = leads ? kButtonPitch / 2 : 0;
    addRowButton(row, kActions.x - aside, "green", words::kInfo, "info",
                 [this, member] { viewHeroes(member); });
    // The comparison is strict, so nobody of the viewer's own grade can be expelled from here. The
    // member is copied into the action because the rows outlast this loop.
    if (viewer() < member.grade) {
        addRowButton(row, kActions.x + aside, "orange", words::kExpel, "expel",
                     [this, member] { askToExpel(member); });
    }
}

void HallPage::viewHeroes(const GuildMember& member) {
    // A hall that is a full page stays below the view, and needs no opening again.
    const std::string hall = viewer() == GuildGrade::Member ? "normal" : "master";
    game_.navigation.openOverlay(route::ArenaInventory{.idx = member.user_index,
                                                       .name = member.user_name,
                                                       .bfriends = true,
                                                       .guildType = isOverlay() ? hall : ""},
                                 slideUp(kHeroesSlide));
}

void HallPage::askToExpel(const GuildMember& member) {
    // Only the index is kept for later, as the question is answered after this call has ended.
    const auto expel = [this, user_index = member.user_index] {
        api::guildBan(game_, scope(), user_index, [this] {
            // The list loses a row, and the header is redrawn too because it shows the number of
            // members.
            showMembers();
            showHeader();
        });
    };
    game_.popups.confirm(scope(), member.user_name + game_.texts(words::kReallyExpel), expel);
}

void HallPage::askToLeave() {
    const Texts& texts = game_.texts;
    // The waiting time is worked out from the rules and stated before the question, so the player
    // learns the price of leaving before agreeing.
    const std::vector lines{fmt::format("{}{}{}", texts(words::kLeaveWaitBefore),
                                        leaveWaitHours(rules_), texts(words::kLeaveWaitAfter)),
                            texts(words::kReallyLeave)};
    game_.popups.confirm(scope(), lines, [this] {
        // The page is replaced only once the server has granted the request; until then the hall
        // stays as it is.
        api::guildLeave(game_, scope(), [this] { moveOn(route::GuildJoin{}, kFinderSlide); });
    });
}

}  // namespace brimhold::guild
