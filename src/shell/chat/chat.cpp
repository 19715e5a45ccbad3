/*
 * Keeps one chat connection going for a login and turns what the server sends into chat lines.
 * `init` stores the login and connects; `poll` then runs each frame, subscribes once the socket is
 * open and passes messages to `receive`, which ends in `addChatData`. A lost connection is opened
 * again, at once or after a pause, until `destroy` clears the login. `connectionScope_` holds
 * either the polling or the retry timer, so `exitChannel` stops whichever is running, while the
 * session's listeners live on in `scope_`.
 */
#include "shell/chat/chat.h"

#include "engine/engine.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/net/net.h"
#include "shell/time/server_clock.h"
#include "texts/lib_chat.h"

namespace brimhold {
namespace {

namespace words = text::lib_chat;

constexpr Millis kRetryDelay = 2000;
constexpr Millis kConnectLimit = 3000;
constexpr int kFramesPerRead = 10;
constexpr Color kLossColor{0.4F, 0.4F, 0.4F};

struct ChannelEntry {
    std::string channel;
    std::string userCount;
    Json sessionId;  // It goes back to the server as it came.
    BRIMHOLD_FIELDS(channel, userCount, sessionId)
};

}  // namespace

Chat::Chat(Game& game, Engine& engine)
    : game_(game), engine_(engine), scope_(engine.clock), connectionScope_(engine.clock) {}

Chat::~Chat() = default;

void Chat::followSession() {
    game_.net.onLogin.connect(scope_, [this](const ChatLogin& login) { init(login); });
    game_.lifecycle.onLeave.connect(scope_, [this] { destroy(); });
}

void Chat::init(const ChatLogin& login) {
    // A login that comes while one is held is ignored, so changing it takes a `destroy` first. An
    // empty address or port 0 means there is no chat to join.
    if (!userInfo_ && !login.serverIp.empty() && login.serverPort != 0) {
        userInfo_ = login;
        connect();
    }
}

void Chat::destroy() {
    if (!userInfo_) {
        return;
    }
    // Emitted first, while the lines and the login are still there for listeners.
    onDestroy.emit();
    exitChannel();
    chatStack_.clear();
    userInfo_.reset();
    // The session outlasts a reconnect but not the login it belongs to.
    sessionId_ = {};
    lossAnnounced_ = false;
}

bool Chat::send(const ChatNotice& notice) {
    const auto frame = messageFrame(notice);
    if (!entered() || !frame) {
        return false;
    }
    // A connection that has closed is found, after its last messages, by the next poll.
    return socket_->write(*frame);
}

void Chat::announceRaid(std::string bName) {
    if (!userInfo_) {
        return;
    }
    RaidNotice notice{.bName = std::move(bName)};
    for (const GameFriend& gameFriend : game_.session.gameFriends) {
        notice.frIdxList.push_back(std::to_string(gameFriend.p_idx));
    }
    // The player's own index goes in as well: two friends make a list of three.
    notice.frIdxList.push_back(std::to_string(userInfo_->p_idx));
    send(notice);
}

void Chat::addChatData(ChatMessage message) {
    while (chatStack_.size() > kMaxLines) {
        chatStack_.pop_front();
        // One signal for each dropped line, ahead of the new line's `onMessage`, so a listener can
        // mirror the list.
        onOldestDropped.emit();
    }
    message.receivedAt = game_.serverClock.t();
    chatStack_.push_back(message);
    onMessage.emit(message);
}

void Chat::connect() {
    exitChannel();
    socket_ = engine_.tcp.connect(userInfo_->serverIp, userInfo_->serverPort, kConnectLimit);
    state_ = State::Connecting;
    connectionScope_.eachFrame([this] { poll(); });
}

void Chat::exitChannel() {
    connectionScope_.cancelAll();
    socket_.reset();
    reader_ = {};
    state_ = State::Idle;
}

void Chat::poll() {
    const TcpSocket::Status status = socket_->status();
    if (status == TcpSocket::Status::Connecting) {
        return;
    }
    if (status == TcpSocket::Status::Failed) {
        announceLoss(words::kUnreachable);
        retryLater();
        // `retryLater` has reset the socket, so nothing below may run.
        return;
    }
    // True once per connection, as `subscribe` moves the state on to `Entered`.
    if (state_ == State::Connecting) {
        subscribe();
    }
    frameCount_ = (frameCount_ + 1) % kFramesPerRead;
    if (frameCount_ != 0) {
        return;
    }
    readMessages();
    // The status was taken before the read, so the last messages of a closed connection are handed
    // out before it is given up. `entered()` is asked afresh because a listener may have left the
    // chat meanwhile.
    if (entered() && status == TcpSocket::Status::Closed) {
        connectionLost();
    }
}

void Chat::subscribe() {
    Json identity = Json::object({{"p_username", userInfo_->p_username},
                                  {"p_idx", userInfo_->p_idx},
                                  {"class", userInfo_->class_}});
    // After a reconnect these repeat the channel and session that the server last gave; on a first
    // connection the session is left out.
    if (userInfo_->channel) {
        identity.set("channel", *userInfo_->channel);
    }
    if (!sessionId_.isNull()) {
        identity.set("sessionId", sessionId_);
    }
    socket_->write(subscribeFrame(identity));
    state_ = State::Entered;
    enteredAt_ = engine_.clock.now();
}

void Chat::readMessages() {
    for (const Json& json : reader_.feed(socket_->read())) {
        // A listener of one message may call `destroy`, which clears the `userInfo_` that
        // `receive` needs; the remaining messages are then skipped.
        if (entered()) {
            receive(json);
        }
    }
}

void Chat::receive(const Json& json) {
    // Any message counts as a sign of life, so the next loss is announced again.
    lossAnnounced_ = false;
    const auto entry = readLeniently<ChannelEntry>(json, "a chat message");
    if (!entry.channel.empty() && !entry.sessionId.isNull()) {
        // A channel that is not a number becomes 0.
        userInfo_->channel = parseInt(entry.channel).value_or(0);
        sessionId_ = entry.sessionId;
        onChannelChanged.emit();
    }
    auto message = readLeniently<ChatMessage>(json, "a chat message");
    // The server's channel entry gets its text here. The loss lines have a colour and go straight
    // to `addChatData`.
    if (message.type == ChatType::Channel && !message.color) {
        message.msg = game_.texts(words::kEnteredChannel, entry.channel) + " " +
                      game_.texts(words::kUserCount, entry.userCount);
    }
    addChatData(std::move(message));
}

// A server that accepts and hangs up again gets a pause.
void Chat::connectionLost() {
    // A connection closed 1500 ms after subscribing waits 2000 ms for the next try; one that
    // lasted 5000 ms is replaced at once.
    if (engine_.clock.now() - enteredAt_ < kRetryDelay) {
        retryLater();
    } else {
        connect();
    }
    announceLoss(words::kConnectionLost);
}

// The player hears of it only once, until the server has spoken again.
void Chat::announceLoss(TextId words) {
    // `exchange` sets the flag and returns its old value, so a row of failed retries adds a single
    // line.
    if (!std::exchange(lossAnnounced_, true)) {
        addChatData({.type = ChatType::Channel, .msg = game_.texts(words), .color = kLossColor});
    }
}

void Chat::retryLater() {
    // Has to come first, as it cancels the scope's timers and sets the state to `Idle`.
    exitChannel();
    state_ = State::WaitingToRetry;
    connectionScope_.after(kRetryDelay, [this] { connect(); });
}

}  // namespace brimhold
