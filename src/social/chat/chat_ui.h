// What the player sees of the chat: the window behind the top bar's icon, or else the ticker.
// The application keeps one for the whole run.
#pragma once

#include "core/numbers.h"
#include "engine/time/scope.h"

namespace brimhold {
struct ChatMessage;
struct Game;
}  // namespace brimhold

namespace brimhold::social {

class ChatTicker;
class ChatWindow;

class ChatUi {
public:
    explicit ChatUi(Game& game);

private:
    void showUI();
    void hideUI();
    void announce(const ChatMessage& message);
    void swingIcon();
    void inviteToGameFriend(const ChatMessage& touchUser);
    void requestFriendship(Id p_idx);

    Game& game_;
    Handle<ChatWindow> window_;
    Handle<ChatTicker> ticker_;
    Task swing_;
    Scope scope_;
};

}  // namespace brimhold::social
