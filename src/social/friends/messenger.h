// The messages that the messenger edition sends to the player's friends outside the game.
#pragma once

#include <string>

#include "engine/time/scope.h"

namespace brimhold {
struct Game;
}

namespace brimhold::social {

enum class Talk : std::uint8_t { Gift, FriendRequest, Invitation };

// Tells the player why, when it does not go out. Only call it with a bridge.
void sendRuvozTalk(Game& game, Scope& scope, Talk talk, const std::string& user_id,
                   Action onSent = {});

// Whether there is a bridge, and the person takes messages.
bool canMessage(const Game& game, const std::string& user_id);

}  // namespace brimhold::social
