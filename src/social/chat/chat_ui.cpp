/*
 * Connects the chat's events to what is on the screen, and friend requests to the names in the
 * window. Whether window_ is set decides the path of a message: an open window hears it by itself,
 * otherwise announce() swings the icon and hands the text to the ticker. A tapped name comes back
 * from the window and passes through a question to requestFriendship().
 */
#include "social/chat/chat_ui.h"

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/chat/chat.h"
#include "shell/language/texts.h"
#include "shell/navigation/layers.h"
#include "shell/popups/popups.h"
#include "shell/top_bar/top_bar.h"
#include "social/chat/chat_ticker.h"
#include "social/chat/chat_window.h"
#include "social/friends/api.h"
#include "social/friends/rules.h"
#include "texts/lib_chat.h"

namespace brimhold::social {
namespace {

namespace words = text::lib_chat;

constexpr float kSwingAngle = -15;
constexpr Millis kSwingTime = 800;

}  // namespace

ChatUi::ChatUi(Game& game) : game_(game), scope_(game.engine.clock) {
    game.topBar.onChatTapped.connect(scope_, [this] { showUI(); });
    game.chat.onMessage.connect(scope_, [this](const ChatMessage& message) { announce(message); });
    // The ticker goes too; announce() makes another when the next message comes.
    game.chat.onDestroy.connect(scope_, [this] {
        hideUI();
        ticker_.remove();
    });
}

void ChatUi::showUI() {
    if (window_) {
        return;
    }
    if (game_.session.isGuest) {
        game_.popups.notice(words::kMembersOnly);
        return;
    }
    game_.engine.input.setEditor(nullptr);
    window_ = game_.layers.rootPopupLayer->add<ChatWindow>(
        game_, [this] { hideUI(); },
        [this](const ChatMessage& message) { inviteToGameFriend(message); });
}

void ChatUi::hideUI() {
    if (window_) {
        // The editor may be one of the window's own fields, so it is let go before they are
        // removed.
        game_.engine.input.setEditor(nullptr);
        window_.remove();
    }
}

void ChatUi::announce(const ChatMessage& message) {
    if (window_) {
        return;
    }
    swingIcon();
    // Made for the first message that needs it, then kept and used again.
    if (!ticker_) {
        // Above every page, but under the popups and the tutorial.
        ticker_ = game_.layers.topBarLayer->add<ChatTicker>(game_);
    }
    ticker_->showSimpleChat(message);
}

void ChatUi::swingIcon() {
    const Handle<Image> icon = game_.topBar.chatIcon();
    if (!icon || !icon->shown()) {
        return;
    }
    // A swing still running would go on turning the icon, so it is stopped before the icon is set
    // back to its starting angle.
    swing_.cancel();
    icon->rotation = kSwingAngle;
    swing_ = scope_.tween(icon, {.rotation = 0, .time = kSwingTime, .ease = Ease::OutElastic});
}

void ChatUi::inviteToGameFriend(const ChatMessage& touchUser) {
    // Both fields may be missing and are read below, so they are tested first. Players cannot
    // invite themselves.
    if (!touchUser.p_idx || !touchUser.p_username ||
        touchUser.p_username == game_.data.player->p_username) {
        return;
    }
    const std::vector<std::string> question{game_.texts(words::kAskPlayer, *touchUser.p_username),
                                            game_.texts(words::kFriendRequest)};
    // The id is copied into the action, since the message need not exist any more when the player
    // answers.
    game_.popups.confirm(scope_, question,
                         [this, p_idx = *touchUser.p_idx] { requestFriendship(p_idx); });
}

// The full list is tested first, so a player with no room left hears of that even when the other
// is already a friend.
void ChatUi::requestFriendship(Id p_idx) {
    const std::vector<GameFriend>& friends = game_.session.gameFriends;
    if (isFull(friends)) {
        game_.popups.notice(game_.texts(words::kYouHave) + std::to_string(friends.size()) +
                            game_.texts(words::kFriendsFull));
    } else if (holdsPlayer(friends, p_idx)) {
        game_.popups.notice(words::kAlreadyFriends);
    } else {
        requestFriend(game_, scope_, {.p_idx = p_idx},
                      [this](const StateReply& reply) { showMsg(game_, reply); });
    }
}

}  // namespace brimhold::social
