/*
 * Draws the friends in the session as rows and carries out the two actions on them, giving BP and
 * removing a friend. Each action asks in a popup, calls the server and then changes the row in its
 * answer handler. A row's parts live in a shared Entry, which the button callbacks hold across
 * those steps. A gift button and its countdown take turns in one place, depending on the end of
 * the gift cooldown. Redrawing the list builds all rows and entries anew.
 */
#include "social/friends/tabs/friend_list_tab.h"

#include <fmt/core.h>

#include "common/text/duration_text.h"
#include "data/player_data.h"
#include "shell/build.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_row.h"
#include "social/friends/messenger.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

constexpr Point kFriendCount{58, 160};
constexpr Point kGiftsLeft{902, 160};
constexpr Box kList{42, 186, 918, 606};
// Ends with the sixth row: a sliver of the next one would look like a flaw.
constexpr Box kRows{kList.left, kList.top, kList.right, kList.bottom - 5};
constexpr float kNameWidth = 280;
// Above the note that the list is empty.
constexpr Point kWatermark{480, 302};
constexpr float kWatermarkScale = 0.7F;
constexpr float kWatermarkAlpha = 0.12F;

// From a row's right edge.
constexpr float kLastLoginEnd = 276;
constexpr float kGiftButton = 194;
constexpr float kViewButton = 92;
constexpr float kDeleteButton = 36;

// A line whose middle piece stands out.
Canvas addFigure(const Canvas& parent, Point at, const Words& before, const Words& figure,
                 const Words& after) {
    return makeMultiTextGroup(parent,
                              {{.text = before, .fill = palette::kCream},
                               {.text = figure, .size = 22, .bold = true, .fill = palette::kGold},
                               {.text = after, .fill = palette::kCream}},
                              at);
}

struct Absence {
    std::string text;
    Color color;
};

// Shows two neighbouring units and drops the smaller ones: an absence of 1 day, 2 hours and 30
// minutes reads as 1 day and 2 hours. The color goes by the larger unit, from green for under an
// hour through brown to muted from a day on.
Absence absence(const Texts& texts, std::int64_t seconds) {
    const TimeParts time = timeFormD(seconds);
    const auto pair = [&](int large, TextId largeUnit, int small, TextId smallUnit) {
        return fmt::format("{}{}{}{}", large, texts(largeUnit), small, texts(smallUnit));
    };
    if (time.day > 0) {
        return {pair(time.day, words::kDays, time.h, words::kHoursAgo), palette::kMuted};
    }
    if (time.h > 0) {
        return {pair(time.h, words::kHours, time.min, words::kMinutesAgo), palette::kBrown};
    }
    return {pair(time.min, words::kMinutes, time.sec, words::kSecondsAgo), palette::kGreen};
}

}  // namespace

// Sets up the frame, an empty list and both figures. The rows come with drawList.
FriendListTab::FriendListTab(FriendsVisit& visit)
    : Widget(visit.game()), visit_(visit), countdowns_(game_, scope()) {
    canvas().image("images/layer/win_in.png", kList.center(), {.size = kList.size()});
    watermark_ = canvas().image("images/icon/friend_i_empty.png", kWatermark,
                                {.scale = kWatermarkScale, .alpha = kWatermarkAlpha});
    rows_ = add<FriendRows>(game_, kRows, "friend_list", words::kNoFriends);
    refreshCurFriendsText();
    refreshSendBpRemainText();
}

void FriendListTab::refreshCurFriendsText() {
    const Texts& texts = game_.texts;
    const auto& parts = words::kCurFriendsNum;
    // The line is built as a new group each time, so the old one has to go first or the two would
    // overlap.
    friendCount_.remove();
    friendCount_ =
        addFigure(canvas(), kFriendCount, parts[0],
                  std::to_string(game_.session.gameFriends.size()) + texts(parts[1]),
                  joinAround(texts(parts[2]), std::to_string(kFriendCap), texts(parts[3])));
    friendCount_->name = "friend_count";
}

void FriendListTab::refreshSendBpRemainText() {
    const auto& parts = words::kSendBpRemainNum;
    const std::string left = std::to_string(game_.data.player->p_bp_rem);
    giftsLeft_.remove();
    giftsLeft_ = addFigure(canvas(), kGiftsLeft, parts[0],
                           joinAround("", left, game_.texts(parts[1])), parts[2]);
    // Moves the line left by its own width so that it ends at kGiftsLeft: a width of 150 puts x at
    // 752. It has to follow the building, as the width changes with the number.
    giftsLeft_->x -= giftsLeft_->width();
    giftsLeft_->name = "gifts_left";
}

void FriendListTab::drawList() {
    refreshCurFriendsText();
    // Read before the reset and restored once the rows are back, so a redraw keeps the player's
    // place in the list.
    const float offset = rows_->offset();
    rows_->reset();
    for (const GameFriend& player : game_.session.gameFriends) {
        addRow(player);
    }
    rows_->scrollTo(offset);
    watermark_->visible = rows_->cellCount() == 0;
}

void FriendListTab::addRow(const GameFriend& player) {
    // Null for a friend without a platform record, so each use below has to allow for that.
    const PlatformFriend* person = appFriendRecord(game_, player);
    const FriendRow row = rows_->addRow({.name = shownName(game_, player),
                                         .picture = friendPicture(player, person),
                                         .nameWidth = kNameWidth});
    if (person != nullptr && !person->hashed_user_id.empty()) {
        row.setSecondLine(person->nickname);
    }
    if (visit_.onMessenger() && game_.build.isPlatformMarket() &&
        game_.session.ruvozInfo.findAppFriend(player.p_user_id) != nullptr) {
        row.addBadge("images/icon/badge_ruvoz.png");
    }
    addLastLogin(row, player);

    // Made before the buttons because their callbacks capture it; the handles are filled in
    // afterwards, and the callbacks see them through the shared pointer. It holds a copy of the
    // player, so a popup or answer does not depend on the session's list staying unchanged.
    const auto entry = std::make_shared<Entry>(Entry{.player = player, .row = row});
    entry->giftButton = rows_->addIconButton(row, "images/button/friend_b_send_bp.png", kGiftButton,
                                             "gift", [this, entry] { askSendBp(entry); });
    // Stands empty in the gift button's place until awaitNextGift swaps the two.
    entry->countdown =
        row.text({}, row.fromRight(kGiftButton),
                 {.size = 20, .bold = true, .fill = palette::kSky, .name = "countdown"});
    rows_->addViewButton(row, kViewButton, player.p_idx, {}, player.p_username);
    entry->deleteButton =
        rows_->addIconButton(row, "images/button/friend_b_delete.png", kDeleteButton, "delete",
                             [this, entry] { askDelete(entry); });
    // A cooldown that ends exactly now counts as over, and the button stays.
    if (player.bp_cooltime_at > game_.serverClock.t()) {
        awaitNextGift(*entry, player.bp_cooltime_at);
    }
}

void FriendListTab::addLastLogin(const FriendRow& row, const GameFriend& player) {
    // Measured against the server's clock, so a wrong clock on the device does not distort it.
    const Absence away = absence(game_.texts, game_.serverClock.t() - player.p_lastlogin_time);
    const Point end = row.fromRight(kLastLoginEnd);
    row.text(words::kLastSeen, end + Point{0, -13},
             {.size = 15, .align = Align::Right, .fill = palette::kMuted});
    row.text(away.text, end + Point{0, 10},
             {.size = 19,
              .bold = true,
              .align = Align::Right,
              .fill = away.color,
              .name = "last_login"});
}

// Swaps the button for the countdown, and back on expiry. Called for a cooldown still running when
// the row is drawn, and again after a successful gift.
void FriendListTab::awaitNextGift(const Entry& entry, std::int64_t end) {
    entry.giftButton->visible = false;
    entry.countdown->visible = true;
    countdowns_.add(
        {.end = end,
         .label = entry.countdown,
         .format = [this](std::int64_t left) { return shortDuration(game_.texts, left); },
         .onExpiry =
             [button = entry.giftButton, label = entry.countdown] {
                 button->visible = true;
                 label->visible = false;
             }});
}

void FriendListTab::askSendBp(const EntryRef& entry) {
    const GameFriend& player = entry->player;
    if (player.p_del) {
        game_.popups.notice(words::kFriendWithdrew);
        return;
    }
    // Settled before the popup opens and passed on to the answer, so that the message goes by the
    // same decision as the wording of the question.
    const bool withMessage = canMessage(game_, player.p_user_id) && !player.block_state;
    std::span<const TextId> question = words::kAskGift;
    // Only an app friend gets a question that speaks of the message; for others the plain one
    // stays.
    if (game_.session.ruvozInfo.findAppFriend(player.p_user_id) != nullptr) {
        question = withMessage ? words::kAskGiftWithMessage : words::kAskGiftWithoutMessage;
    }
    game_.popups.confirm(scope(), visit_.sentence(question, player.p_username), [=, this] {
        api::sendBp(
            game_, scope(), entry->player, !visit_.onMessenger(),
            [=, this](const GiftReply& reply) { giftAnswered(*entry, reply, withMessage); });
    });
}

void FriendListTab::giftAnswered(Entry& entry, const GiftReply& reply, bool withMessage) {
    if (reply.done()) {
        awaitNextGift(entry, reply.nextGiftAt());
        // Being able to message the person is not enough: the note goes out only in the messenger
        // edition, and only after the server has accepted the gift. It runs in the visit's scope,
        // so it is not tied to this tab's.
        if (withMessage && visit_.onMessenger()) {
            sendRuvozTalk(game_, visit_.scope(), Talk::Gift, entry.player.p_user_id);
        }
        game_.sound.ePlay("AP_BP");
    } else if (reply.hasMessage()) {
        // After a refusal with a message the button is gone until the list is redrawn. An answer
        // that is neither done nor has a message leaves the button as it was.
        entry.giftButton.remove();
        showMsg(game_, reply);
    }
    // Runs for every outcome, so the figure follows whatever the player data now holds.
    refreshSendBpRemainText();
}

void FriendListTab::askDelete(const EntryRef& entry) {
    const auto question = visit_.sentence(words::kAskRemove, entry->player.p_username);
    game_.popups.confirm(scope(), question, [this, entry] {
        // Marked before the request goes out, so the mark stands even if the answer never reaches
        // this tab.
        visit_.markStale();
        api::deleteFriend(
            game_, scope(), entry->player.p_idx,
            [this, entry](const StateReply& reply) { deleteAnswered(*entry, reply); });
    });
}

void FriendListTab::deleteAnswered(Entry& entry, const StateReply& reply) {
    if (reply.done()) {
        // The row stays in place, greyed out and without its gift and delete controls, so the list
        // does not jump under the player's finger.
        entry.deleteButton.remove();
        entry.giftButton.remove();
        entry.countdown.remove();
        entry.row.greyOut();
        refreshCurFriendsText();
        game_.sound.ePlay("Menu_x");
    }
    showMsg(game_, reply);
    // Outside the messenger edition the friends are loaded and drawn again, whether the removal
    // succeeded or not. In the messenger edition the greyed row remains until the next drawList.
    if (!visit_.onMessenger()) {
        visit_.load(scope(), [this] { drawList(); });
    }
}

}  // namespace brimhold::social
