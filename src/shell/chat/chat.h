// The connection to the chat server, which lasts from a login until the game is left.
//     game.chat.send(UpgradeNotice{.itemId = 12, .itemName = name, ...});
// The window and the ticker belong to the social feature, which listens to the signals here.
#pragma once

#include <deque>
#include <memory>

#include "engine/time/signal.h"
#include "shell/chat/chat_frames.h"
#include "shell/chat/chat_message.h"
#include "shell/language/text_id.h"
#include "shell/net/session.h"

namespace brimhold {

class Engine;
class TcpSocket;
struct Game;

class Chat {
public:
    // The list is trimmed to this length before a message is added, so it holds one more.
    static constexpr std::size_t kMaxLines = 100;

    Chat(Game& game, Engine& engine);
    ~Chat();

    // Follows the logins and logouts from now on. Call it once, when `game` is filled in.
    void followSession();

    // False when nothing was sent. A notice is not worth a popup: callers need not look.
    bool send(const ChatNotice& notice);
    // Tells the player's friends, and the player, that this boss came out.
    void announceRaid(std::string bName);

    // Stores a message and has it shown.
    void addChatData(ChatMessage message);

    bool entered() const { return state_ == State::Entered; }
    // Empty without a login. Its channel is the one that the server named last.
    const std::optional<ChatLogin>& userInfo() const { return userInfo_; }
    // Oldest first.
    const std::deque<ChatMessage>& chatStack() const { return chatStack_; }

    Signal<> onOldestDropped;
    Signal<const ChatMessage&> onMessage;
    Signal<> onChannelChanged;
    Signal<> onDestroy;

private:
    enum class State : std::uint8_t { Idle, Connecting, Entered, WaitingToRetry };

    // Keeps the first address and identity until destroy(), and connects until it is in.
    void init(const ChatLogin& login);
    // Closes the connection, and forgets the messages and the identity.
    void destroy();
    void connect();
    void exitChannel();
    void poll();
    void subscribe();
    void readMessages();
    void receive(const Json& json);
    void connectionLost();
    void announceLoss(TextId words);
    void retryLater();

    Game& game_;
    Engine& engine_;
    std::optional<ChatLogin> userInfo_;
    Json sessionId_;
    State state_ = State::Idle;
    std::shared_ptr<TcpSocket> socket_;
    FrameReader reader_;
    int frameCount_ = 0;
    Millis enteredAt_ = 0;
    bool lossAnnounced_ = false;
    std::deque<ChatMessage> chatStack_;
    Scope scope_;
    Scope connectionScope_;
};

}  // namespace brimhold
