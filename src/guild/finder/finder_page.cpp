/*
 * Shows guilds to a player who has none, and leads on to a hall once the player belongs to one.
 * create() builds the window, then either lists the suggestions already in the record or fetches
 * the record first. Requests change the shared record, and drawList() rebuilds the rows from
 * `list_` and that record, so it has to run after either changes. Searching swaps `list_`, while
 * joining, withdrawing and founding each go to the server and end in a redraw, a message, a new
 * fetch or a move to another page.
 */
#include "guild/finder/finder_page.h"

#include <fmt/core.h>

#include "common/flows/guild.h"
#include "common/widgets/guild_flag.h"
#include "common/widgets/name_field.h"
#include "guild/api.h"
#include "guild/finder/creation_popup.h"
#include "guild/typing.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/guild.h"
#include "shell/time/server_clock.h"
#include "shell/tutorial/tutorial.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

constexpr Box kPanel{36, 132, 924, 546};
constexpr float kRowPitch = 68;
// From the middle of a row.
constexpr Point kFlag{-388, 0};
constexpr float kFlagScale = 0.66F;
constexpr Point kAutoJoinIcon{-330, 0};
constexpr Column kName{-185, 230};
constexpr Column kMasterName{50, 200};
constexpr Column kMembers{220, 110};
constexpr Column kButton{362, 130};

constexpr float kFooterY = 580;
constexpr Point kSearchField{210, kFooterY};
constexpr Size kSearchFieldSize{320, 46};
constexpr Point kSearchButton{448, kFooterY};
constexpr Point kCreateButton{830, kFooterY};

constexpr Millis kHallSlide = 150;

// Hours are left out when there are none, but minutes are written even at zero: 0 h 25 min gives
// only the minutes, and 3 h 0 min gives both parts.
std::string waitText(const Texts& texts, RejoinWait wait) {
    const std::string hours =
        wait.hours > 0 ? std::to_string(wait.hours) + texts(words::kWaitHours) : "";
    return hours + std::to_string(wait.minutes) + texts(words::kWaitMinutes);
}

}  // namespace

FinderPage::FinderPage(Game& game) : GuildPage(game), check_(nameCheck(game)) {}

void FinderPage::create() {
    game_.tutorial.check(TutorialArea::GuildFinder);
    const Canvas window = addGuildWindow();
    const std::initializer_list<Heading> headings{{words::kGuildName, kName},
                                                  {words::kMaster, kMasterName},
                                                  {words::kMembersColumn, kMembers},
                                                  {words::kJoinColumn, kButton}};
    ledger_ = window->add<Ledger>(game_, kPanel, kRowPitch, headings);
    note_ =
        window.text({}, kPanel.center(), {.size = text_size::kHeading, .fill = palette::kMuted});
    addSearch(window);
    window.labelledButton({.face = "button_157x43_orange", .text = words::kFound}, kCreateButton,
                          [this] { openCreation(); }, {.name = "create_guild"});

    // Only an overlay with a fetched record can do without a request. A full page asks the server
    // even when the record is there, and if that is refused it sets the tutorial aside and hides
    // itself.
    if (record_.fetched && isOverlay()) {
        suggest();
    } else {
        fetch([this] {
            game_.tutorial.setAside(TutorialArea::GuildFinder);
            game_.navigation.hideOver();
        });
    }
}

void FinderPage::addSearch(const Canvas& window) {
    window.image("images/menu/box_guild_field.png", kSearchField, {.size = kSearchFieldSize});
    field_ = addNameField(window, {.position = kSearchField,
                                   .size = kSearchFieldSize,
                                   .fontSize = text_size::kLabel,
                                   .placeholder = words::kNameHint,
                                   .onSubmit = [this] { search(); },
                                   .name = "search_field"});
    window.labelledButton({.text = words::kSearch}, kSearchButton, [this] { search(); },
                          {.name = "search"});
}

// `wayOn` may be empty, as it is for the fetches that follow a failed join or withdrawal; the page
// then has no step of its own for a refusal.
void FinderPage::fetch(Action wayOn) {
    fetchGuild(game_, scope(), {[this] { fetched(); }, {.wayOn = std::move(wayOn)}});
}

void FinderPage::fetched() {
    const std::optional<Route> page = guildPageOf(record_);
    // Both conditions are needed: a player in a guild for whom no page is found stays here and
    // sees the suggestions.
    if (record_.inGuild() && page) {
        game_.tutorial.setAside(TutorialArea::GuildFinder);
        moveOn(*page, kHallSlide);
    } else {
        suggest();
    }
}

void FinderPage::suggest() {
    list_ = previousList_ = record_.random_guilds;
    // The wording is settled here for all later searches. With suggestions at hand the list can
    // only become empty through a search without a result, hence "not found"; without any, the
    // note says that there are no guilds.
    note_->setText(game_.texts(list_.empty() ? words::kNoGuilds : words::kNotFound));
    drawList();
}

void FinderPage::drawList() {
    ledger_->reset();
    for (const GuildInfo& guild : list_) {
        addRow(guild);
    }
    note_->visible = list_.empty() || record_.random_guilds.empty();
}

void FinderPage::addRow(const GuildInfo& guild) {
    // The record decides the button, so a row changes between joining and withdrawing on the next
    // redraw. A row may also get neither button.
    const RowButton button = buttonOfRow(record_, guild, rules_);
    const bool asked = button == RowButton::Withdraw;
    const Canvas row = ledger_->addRow(asked);
    addGuildFlag(row, kFlag, guild.scgf_idx, {.scale = kFlagScale});
    if (guild.auto_join == 1) {
        row.image("images/icon/icon_auto_join.png", kAutoJoinIcon);
    }
    const Color ink = asked ? kWhite : kPenInk;
    addEntry(row, kName, guild.ucg_name, ink);
    addEntry(row, kMasterName, guild.ucg_user_name, ink);
    addEntry(row, kMembers, fmt::format("{}/{}", guild.member_cnt, rules_.member_max_cnt), ink);
    if (asked) {
        addRowButton(row, kButton.x, "orange", words::kWithdraw, "withdraw",
                     [this] { withdraw(); });
    } else if (button == RowButton::Join) {
        // The guild is copied into the action, since `list_` may be sorted or replaced while the
        // row is on screen.
        addRowButton(row, kButton.x, "yellow", words::kJoin, "join",
                     [this, guild] { join(guild); });
    }
}

void FinderPage::search() {
    if (!finishTyping(game_) || !check_.checkGuildText(field_->text())) {
        return;
    }
    // An empty field sends no request; it puts the earlier list back on screen.
    if (field_->text().empty()) {
        list_ = previousList_;
        drawList();
        return;
    }
    api::guildFind(game_, scope(), field_->text(), [this](const FindReply& reply) {
        // The list on screen becomes the one to go back to, also when nothing is found. After a
        // search for A and then one for B, an empty search therefore brings back the result for A.
        previousList_ = std::exchange(list_, {});
        if (reply.find_guild) {
            list_.push_back(*reply.find_guild);
        }
        drawList();
    });
}

// No wait means that the player may go on. Joining and founding both pass through here before
// anything is sent or opened.
bool FinderPage::mayJoin() {
    const std::optional<RejoinWait> wait = rejoinWait(record_, game_.serverClock.t());
    if (wait) {
        game_.popups.notice(
            std::vector{game_.texts(words::kLeftLately), waitText(game_.texts, *wait)});
    }
    return !wait;
}

void FinderPage::join(const GuildInfo& guild) {
    if (mayJoin()) {
        // The reply is weighed against the guild that was asked, so a copy of it travels with the
        // request.
        api::guildRequest(game_, scope(), guild, [this, guild](const GuildRecord& reply) {
            answered(guild, joinOutcome(reply, guild, rules_));
        });
    }
}

void FinderPage::answered(const GuildInfo& guild, JoinOutcome outcome) {
    Popups& popups = game_.popups;
    switch (outcome) {
        case JoinOutcome::Admitted:
            popups.notice(scope(), words::kAdmitted,
                          [this] { moveOn(route::GuildNormal{}, kHallSlide); });
            break;
        case JoinOutcome::Sent:
        case JoinOutcome::Waiting:
            popups.notice(outcome == JoinOutcome::Sent ? words::kRequestSent : words::kAwaitAnswer);
            // The projection gives true for the guild just asked and false for the others, and
            // std::greater puts true first. Being stable, the sort keeps the rest in order: with C
            // asked, A, B, C becomes C, A, B.
            std::ranges::stable_sort(list_, std::greater(), [&guild](const GuildInfo& row) {
                return row.ucg_idx == guild.ucg_idx;
            });
            drawList();
            break;
        case JoinOutcome::Crowded:
            popups.notice(std::array{words::kCrowded, words::kCrowdedAdvice});
            break;
        case JoinOutcome::NoMoreRequests:
            popups.notice(std::array{words::kNoMoreRequests, words::kNoMoreRequestsAdvice});
            break;
        // The record may no longer match the server, so it is fetched again once the message is
        // dismissed.
        case JoinOutcome::Failed:
            popups.notice(scope(), words::kRequestFailed, [this] { fetch({}); });
            break;
    }
}

void FinderPage::withdraw() {
    const auto withdrawn = [this](const GuildRecord& reply) {
        // The rows are redrawn before the reply is judged, so the buttons follow the record in
        // each case. A reply without `my_info` counts as a failure and leads to a new fetch; one
        // with `my_info` but no `cancel_g_idx` brings no message.
        drawList();
        if (!reply.my_info) {
            game_.popups.notice(scope(), words::kWithdrawFailed, [this] { fetch({}); });
        } else if (reply.my_info->cancel_g_idx) {
            game_.popups.notice(words::kWithdrawn);
        }
    };
    // It is too late when the guild has answered meanwhile.
    api::guildRequestCancel(game_, scope(), {withdrawn, {.wayOn = [this] { fetch({}); }}});
}

// The waiting time after leaving a guild holds for founding as well, so the popup does not open
// before it is over.
void FinderPage::openCreation() {
    if (mayJoin()) {
        // The top bar gives way to the keyboard.
        canvas()->add<CreationPopup>(
            game_, rules_.guild_make_cost, [this](bool typing) { showTopBar(!typing); },
            [this] { moveOn(route::GuildMaster{}, kHallSlide); });
    }
}

}  // namespace brimhold::guild
