/*
 * Lists people who can be invited, sends the invitations and shows what they earn. The base class
 * owns the rows, the cooldown display and the reporting to the server; the two editions supply the
 * people, the button and the way an invitation goes out. An accepted question leads to the
 * platform's own step, if there is a bridge for it, then to the reporter, and the server's reply
 * comes back to answered. Cooldowns are looked up in the visit's log by each entry's logKey, so
 * the log has to be current before a row is updated.
 */
#include "social/friends/tabs/invitation_tab.h"

#include <fmt/core.h>

#include "common/text/duration_text.h"
#include "data/player_data.h"
#include "shell/bridge/bridge.h"
#include "shell/language/texts.h"
#include "shell/particles/particles.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"
#include "social/friends/messenger.h"
#include "social/friends/tabs/layout.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

constexpr float kNameWidth = 230;
constexpr float kInviteFromRight = 58;
constexpr int kPeoplePerPage = 10;
constexpr Point kFacebookButton{884, kPagerY};
constexpr Point kGlowOnTier{235, 67};

constexpr Millis kPulseTime = 1500;
constexpr Millis kStampTime = 1000;

}  // namespace

InvitationTab::InvitationTab(FriendsVisit& visit, float listEnd)
    : Widget(visit.game()), visit_(visit), invitations_(game_.data.player->p_ruvoz_invites) {
    addEventBoard(canvas(), "images/menu/win_event_name.png", "images/layer/event_invite_");
    addPanel(canvas(), kRightPanel);
    // Made empty and filled by showCount, which needs the heading to exist.
    count_ = addHeading(canvas(), kRightPanel, {});
    showCount();
    rows_ = add<FriendRows>(game_, between(kRightPanel, kBelowHeading, listEnd), "invitation_list",
                            words::kNobodyToInvite);
}

void InvitationTab::showCount() {
    count_->setText(fmt::format("{}{}{}", game_.texts(words::kInvited), invitations_,
                                game_.texts(words::kInvitedPeople)));
}

// The logKey must be the one under which the log stores the person: invitationTarget in the
// Facebook edition, user_id in the messenger edition.
InvitationTab::EntryRef InvitationTab::addRow(const PlatformFriend& person, std::string logKey) {
    const FriendRow row = rows_->addRow(
        {.name = person.nickname, .picture = platformPicture(person), .nameWidth = kNameWidth});
    return std::make_shared<Entry>(
        Entry{.person = person, .logKey = std::move(logKey), .row = row});
}

void InvitationTab::setInviteButton(const EntryRef& entry, const Handle<Node>& face) {
    face->setPosition(entry->row.fromRight(kInviteFromRight));
    // Has to be set before showCooldown, which changes the button's visibility.
    entry->inviteButton = rows_->arm(face, "invite", [this, entry] { askInvite(entry); });
    showCooldown(*entry);
}

void InvitationTab::showCooldown(const Entry& entry) {
    // Zero means that the person can be invited now: the button shows. Otherwise the remaining
    // time takes the row's second line and the button hides.
    const std::int64_t left = visit_.invitationCooldown(entry.logKey);
    entry.inviteButton->visible = left == 0;
    entry.row.setSecondLine(left == 0 ? ""
                                      : joinAround("", shortDuration(game_.texts, left),
                                                   game_.texts(words::kInviteAgainIn)));
}

void InvitationTab::confirm(std::span<const TextId> question, const Entry& entry, Action ok) {
    game_.popups.confirm(scope(), visit_.sentence(question, entry.person.nickname), std::move(ok));
}

std::function<void(Invitation)> InvitationTab::reporterFor(const EntryRef& entry) {
    // This part uses the tab, so it is guarded by the tab's scope. The reporter itself captures
    // the visit instead of the tab, so the log can still be brought up to date after the player
    // has changed tabs.
    const auto show =
        scope().guard([this, entry](const InviteReply& reply) { answered(*entry, reply); });
    return [&visit = visit_, entry, show](Invitation invitation) {
        invitation.logKey = entry->logKey;
        invitation.byMessenger = visit.onMessenger();
        api::setRuvozInvite(visit.game(), visit.scope(), invitation,
                            [&visit, show](const InviteReply& reply) {
                                // Comes before show, because showing the reply reads the cooldown
                                // from this log.
                                visit.rereadInvitationLog();
                                show(reply);
                                if (reply.doUpdateLogs) {
                                    visit.rebuildInvitationLog();
                                }
                            });
    };
}

void InvitationTab::answered(const Entry& entry, const InviteReply& reply) {
    // Paging clears the rows, so the entry's row may be gone by now. The count and the rewards
    // below are shown all the same.
    if (reply.done() && entry.row) {
        showCooldown(entry);
        // showCooldown would leave the button visible if the log had no cooldown for this person;
        // hiding it here prevents a second invitation from the same row.
        entry.inviteButton->visible = false;
    }
    showMsg(game_, reply);
    // A reply without a count, or with the same one, causes no pulse. Otherwise the heading jumps
    // to 1.2 times its size and shrinks back in 1.5 seconds.
    if (reply.p_ruvoz_invites && reply.p_ruvoz_invites != invitations_) {
        invitations_ = *reply.p_ruvoz_invites;
        showCount();
        count_->setScale(1.2F);
        scope().tween(count_, {.scale = 1, .time = kPulseTime, .ease = Ease::InOutExpo});
    }
    if (reply.rewardHero && !reply.rewardHero->s_name.empty()) {
        game_.popups.notice(visit_.sentence(words::kInvitationHero, reply.rewardHero->s_name));
    }
    if (reply.reward > 0) {
        game_.sound.ePlay("Popup");
        // A reward number above 4 is shown as the fourth, the last tier there is.
        milestoneReached(std::min(reply.reward, kRewardTiers));
    }
}

// The people are filtered once, here, and the pages are counted from that list, so people_ must be
// initialised before paging_.
FacebookInvitationTab::FacebookInvitationTab(FriendsVisit& visit, Action fetchFriends)
    : InvitationTab(visit, kAbovePager),
      people_(invitableFriends(game_.session.ruvozInfo.notAppFriends)),
      paging_{.limit = kPeoplePerPage, .total = static_cast<int>(people_.size())} {
    pager_ = addFriendsPager(canvas(), [this](int step) { pagingFc(step); });
    if (game_.bridge.present() && !game_.session.ruvozfriend_set) {
        canvas().imageButton("images/button/friend_b_facebook.png", kFacebookButton,
                             std::move(fetchFriends));
    }
    // A step of 0 draws the first page: turn leaves page 1 in place, or goes to page 0 when there
    // is nobody, and returns true either way.
    pagingFc(0);
}

// With 23 people there are 3 pages, and a step beyond the third does nothing. The rows are drawn
// only once the log is loaded, since each needs its cooldown.
void FacebookInvitationTab::pagingFc(int step) {
    if (paging_.turn(step)) {
        visit_.loadInvitationLog(scope(), [this] { setInvateFriends(); });
    }
}

void FacebookInvitationTab::setInvateFriends() {
    pager_->show(paging_.nowPage, paging_.pages());
    rows_->reset();
    for (const PlatformFriend& person : paging_.of(people_)) {
        const EntryRef entry = addRow(person, invitationTarget(person));
        entry->row.addBadge("images/icon/badge_invite.png");
        setInviteButton(
            entry, entry->row.labelledButton(
                       {.face = "button_94x43_green", .text = words::kInvite, .size = 20}, {}));
    }
}

void FacebookInvitationTab::askInvite(const EntryRef& entry) {
    const PlatformFriend& person = entry->person;
    const auto report = reporterFor(entry);
    // Without a bridge there is no platform step, so the confirmed invitation is reported straight
    // to the server under the person's user_id.
    if (!game_.bridge.present()) {
        confirm(words::kAskInvite, *entry,
                [report, id = person.user_id] { report({.target_uid = id}); });
        return;
    }
    const PlatformInvitation invitation{
        .service = person.service,
        .vid = person.vid,
        .target = entry->logKey,
        .message = game_.texts(words::kInvitationMessage, game_.data.player->p_username)};
    // Uses just the first three pieces of the question; the messenger tab asks with all of them.
    confirm(std::span(words::kAskInviteByMessage).first(3), *entry, [this, invitation, report] {
        game_.bridge.zellInvate(visit_.scope(), invitation, [report](const BridgeEvent& event) {
            // If the player cancels, or no user id comes back, nothing is reported. On success the
            // id from the platform is reported, not the one in the list, and a missing media id
            // becomes "1".
            if (event.succeeded() && !event.userid.empty()) {
                report({.target_uid = event.userid, .media_id = event.media_id.value_or("1")});
            }
        });
    });
}

MessengerInvitationTab::MessengerInvitationTab(FriendsVisit& visit)
    : InvitationTab(visit, kRightPanel.bottom - 4) {
    // With 25 invitations this is 2: tiers 1 and 2 get their stamps, and the glow goes to tier 3.
    const int reached = milestonesReached(game_.data.player->p_ruvoz_invites);
    for (int milestone = 1; milestone <= reached; ++milestone) {
        addTierStamp(canvas(), milestone);
    }
    setInviteRewardFx(reached + 1);
    if (game_.bridge.present() && game_.session.ruvozInfo.myInfo.hashed_user_id == "") {
        game_.popups.notice(words::kNoTalkId);
    } else {
        drawInviteList();
    }
}

void MessengerInvitationTab::drawInviteList() {
    rows_->reset();
    for (const PlatformFriend& person : game_.session.ruvozInfo.notAppFriends) {
        const EntryRef entry = addRow(person, person.user_id);
        setInviteButton(entry, entry->row.image("images/button/friend_b_invite.png"));
    }
}

// Keeps a single glow and moves it to the given tier. A milestone past the last tier ends it; when
// every reward was already earned on opening, none was ever made, hence the test before removal.
void MessengerInvitationTab::setInviteRewardFx(int milestone) {
    const Point at = tierCorner(milestone) + kGlowOnTier;
    if (milestone > kRewardTiers) {
        if (inviteFx_) {
            inviteFx_->smoothRemove();
        }
    } else if (inviteFx_) {
        inviteFx_->origin = at;
    } else {
        inviteFx_ =
            newFlow(canvas(), at,
                    {.look = {.imageSheet = wholePicture(game_, "images/effect/glow2_blue.png"),
                              .scale = {0.4, 0.4},
                              .scaleVar = 0.5,
                              .blendMode = Blend::Add,
                              .amount = 0.8},
                     .range = {350, 0},
                     .angle = -90,
                     .randomTurnRange = 10,
                     .offsetAngle = 90,
                     .velocity = 1.5,
                     .life = 15});
        inviteFx_->name = "invite_glow";
    }
}

void MessengerInvitationTab::askInvite(const EntryRef& entry) {
    // Unlike the Facebook list, this one keeps people who block messages, so the player is told on
    // pressing the button.
    if (entry->person.message_blocked) {
        game_.popups.notice(words::kTakesNoMessages);
        return;
    }
    const std::string& id = entry->person.user_id;
    // Copies the id and holds the entry through the reporter, as it runs long after this call has
    // returned.
    const Action report = [send = reporterFor(entry), id] { send({.target_uid = id}); };
    // Here no message is sent; confirming only reports the invitation to the server.
    if (!game_.build.gameReal || !game_.bridge.present()) {
        confirm(words::kAskInvite, *entry, report);
    } else {
        confirm(words::kAskInviteByMessage, *entry, [this, id, report] {
            // The report is passed as onSent, so the server hears of the invitation only when the
            // message went out.
            sendRuvozTalk(game_, visit_.scope(), Talk::Invitation, id, report);
        });
    }
}

void MessengerInvitationTab::milestoneReached(int milestone) {
    // Stamps the tier just earned, shrinking from 1.5 times its size, and then moves the glow on
    // to the next one.
    scope().tween(addTierStamp(canvas(), milestone),
                  {.scale = 1.5F, .time = kStampTime, .ease = Ease::InBack, .from = true});
    setInviteRewardFx(milestone + 1);
}

}  // namespace brimhold::social
