/*
 * Sends a gift note, a friend request or an invitation through the bridge, and handles the answer:
 * the caller's follow-up runs on success, a popup chosen by the answer's state appears on failure.
 * canMessage is a separate check for callers; sending does not repeat it.
 */
#include "social/friends/messenger.h"

#include "data/player_data.h"
#include "shell/bridge/bridge.h"
#include "shell/env.h"
#include "shell/game.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/session.h"
#include "shell/popups/popups.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

// By the state with which the bridge answers.
constexpr std::pair<int, TextId> kFailures[] = {
    {4, words::kTalkCancelled},       {8, words::kTalkUnknownError},
    {10, words::kTalkNotInstalled},   {-9798, words::kTalkMaintenance},
    {-1000, words::kTalkSignedOut},   {-500, words::kTalkServerError},
    {-451, words::kTalkTooYoung},     {-400, words::kTalkSessionOver},
    {-200, words::kTalkNoPermission}, {-100, words::kTalkBadRequest},
    {-32, words::kTalkDailyLimit},    {-31, words::kTalkTooSoon},
    {-17, words::kTalkBlocked},       {-16, words::kTalkBlocked},
    {-14, words::kTalkBlocked},       {-13, words::kTalkNotFriend},
    {-12, words::kTalkUnsupported},   {-11, words::kTalkReceiverLeft},
    {-10, words::kTalkNoAccount},
};

// State -32 gives the text about the daily limit; a state outside the table, such as -5, ends in
// the general failure text.
TextId failureText(int state) {
    for (const auto& [code, text] : kFailures) {
        if (code == state) {
            return text;
        }
    }
    return words::kTalkFailed;
}

MessengerMessage messageFor(Game& game, Talk talk, const std::string& user_id) {
    auto& templates = game.env.ruvozMsg;
    if (talk == Talk::Invitation) {
        return {.user_id = user_id,
                .text = templates["invite"],
                .codes = {2, 2, 0},
                .senderName = game.data.player->p_username,
                .templateId = game.env.ruvozInviteTemplateId};
    }
    // Gifts and friend requests differ only in their template text. Neither carries the sender's
    // name or a template id, as an invitation does.
    return {.user_id = user_id,
            .text = templates[talk == Talk::Gift ? "sendBp" : "reqFr"],
            .codes = {1, 1}};
}

}  // namespace

void sendRuvozTalk(Game& game, Scope& scope, Talk talk, const std::string& user_id, Action onSent) {
    if (talk == Talk::Gift) {
        game.loadingOverlay.show();
    }
    // onSent moves into the callback, because this function's parameter is gone when a later
    // answer arrives.
    game.bridge.sendRuvozTalk(scope, messageFor(game, talk, user_id),
                              [&game, onSent = std::move(onSent)](const BridgeEvent& event) {
                                  // The overlay goes before the popup or the follow-up comes, so
                                  // neither appears beneath it.
                                  game.loadingOverlay.hide();
                                  if (!event.succeeded()) {
                                      game.popups.notice(failureText(event.state));
                                  } else if (onSent) {
                                      onSent();
                                  }
                              });
}

bool canMessage(const Game& game, const std::string& user_id) {
    // Somebody who is not among the app friends gives null, so the null test must stay ahead of
    // message_blocked.
    const PlatformFriend* person = game.session.ruvozInfo.findAppFriend(user_id);
    return game.bridge.present() && person != nullptr && !person->message_blocked;
}

}  // namespace brimhold::social
