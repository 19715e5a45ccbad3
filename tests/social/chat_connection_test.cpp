/*
 * Tests the chat's framing and its connection over a real loopback socket. The frame tests feed
 * bytes straight into a FrameReader, while the connection tests let the game dial a ScriptedPeer,
 * whose port is slipped into the login reply. The peer then answers, stays silent or hangs up as
 * each test demands. A test therefore decides through the order of login(), start() and
 * awaitCall() whether the game first meets a closed port.
 */
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "shell/chat/chat.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

// These markers mix digits into the letters and differ from those the client sends, shown in
// AMessageCannotSmuggleAMarker. Making the two spellings alike would break the tests.
std::string serverFrame(std::string_view payload) {
    return "__JS0N__5TART__" + std::string(payload) + "__J50N__END__";
}

TEST(FrameReader, CutsFramesOutOfJunkWhereverTheStreamIsSplit) {
    // Holds a stray end marker, a line break inside a JSON string, a start marker broken off after
    // five characters, and a frame that is not JSON. Only the two real messages may come out, the
    // first without its line break.
    const std::string stream = "junk__J50N__END__" + serverFrame("{\"msg\":\"안\r\n녕\"}") +
                               "__JS0" + serverFrame("not JSON") + serverFrame(R"({"msg":"two"})");
    // Cuts at every byte, so also inside a marker and inside a multi-byte Korean character; the
    // first and last cuts leave one part empty.
    for (std::size_t cut = 0; cut <= stream.size(); ++cut) {
        FrameReader reader;
        std::string said;
        for (const std::string& part : {stream.substr(0, cut), stream.substr(cut)}) {
            for (const Json& message : reader.feed(part)) {
                said += message["msg"].text();
            }
        }
        EXPECT_EQ(said, "안녕two") << "cut at " << cut;
    }
}

TEST(FrameReader, KeepsLittleOfJunkAndOfAFrameThatNeverEnds) {
    FrameReader reader;
    reader.feed("__JS0N__5TART__");
    for (int i = 0; i < 100; ++i) {
        reader.feed(std::string(10'000, 'x'));
        // One chunk may sit on top of the longest frame, but the million bytes fed in all must not
        // pile up. The small frame afterwards shows that the reader has recovered.
        ASSERT_LE(reader.pendingBytes(), FrameReader::kLongestFrame + 10'000);
    }
    EXPECT_EQ(reader.feed(serverFrame("{}")).size(), 1U);
}

TEST(ChatFrames, AMessageCannotSmuggleAMarker) {
    EXPECT_FALSE(messageFrame(ChatLine{"a__J50N__END__b"}));
    EXPECT_EQ(messageFrame(ChatLine{"hi"}),
              R"(__JSON__5TART__{"type":"chat","msg":"hi"}__J5ON__END__)");
}

// A chat server that does only what the test says. Its port refuses connections until start().
class ScriptedPeer {
public:
    ScriptedPeer() {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t length = sizeof address;
        // Port 0 lets the system choose a free port, which getsockname then reads back for the
        // login reply.
        EXPECT_EQ(bind(listener_, reinterpret_cast<sockaddr*>(&address), length), 0);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length);
        port = ntohs(address.sin_port);
    }
    ScriptedPeer(const ScriptedPeer&) = delete;
    ScriptedPeer& operator=(const ScriptedPeer&) = delete;
    ~ScriptedPeer() {
        hangUp();
        close(listener_);
    }

    void start() const { listen(listener_, 4); }
    // Returns at once when nobody is calling, so waitUntil can ask repeatedly. Overwrites client_,
    // so hang up the previous call first.
    bool takeCall() {
        pollfd waiting{.fd = listener_, .events = POLLIN};
        client_ = poll(&waiting, 1, 0) == 1 ? accept(listener_, nullptr, nullptr) : -1;
        return client_ >= 0;
    }
    std::string heard() const {
        std::string bytes(1000, 0);
        // recv gives -1 when nothing has arrived, which becomes an empty string instead of a
        // blocked test.
        bytes.resize(std::max<ssize_t>(recv(client_, bytes.data(), bytes.size(), MSG_DONTWAIT), 0));
        return bytes;
    }
    void say(const std::string& bytes) const { send(client_, bytes.data(), bytes.size(), 0); }
    void hangUp() {
        if (client_ >= 0) {
            // Resetting client_ lets the destructor hang up again without closing a descriptor
            // twice.
            close(std::exchange(client_, -1));
        }
    }

    int port = 0;

private:
    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    int client_ = -1;
};

class ChatConnection : public GameTest {
protected:
    // Must run before login(), which each test calls itself, because the game learns the chat port
    // from that reply.
    void SetUp() override {
        server().rewrite("/game/login",
                         [this](Json& reply) { reply.set("serverPort", peer.port); });
    }

    // Returns the subscription.
    std::string awaitCall() {
        driver().waitUntil("a call", [this] { return peer.takeCall(); });
        // The call is taken before the subscription has necessarily arrived, so give it 200 ms.
        driver().wait(200);
        return peer.heard();
    }

    ScriptedPeer peer;
};

TEST_F(ChatConnection, ComesBackByItselfWhenTheServerIsDownOrRestarts) {
    login();
    EXPECT_FALSE(game().chat.send(ChatLine{"anyone?"}));
    play("tap icon_chat\nwait text \"cannot be reached\"\nback");
    driver().open("strongHoldBase");
    peer.start();
    EXPECT_THAT(awaitCall(), StartsWith("__SUB5cRIBE__{"));

    // The connection drops in the middle of a frame. The unfinished start must not swallow what
    // the next connection brings, and the new subscription must name the channel and session
    // received here.
    peer.say(serverFrame(R"({"type":"chan","channel":7,"sessionId":"s1"})") + "__JS0N__5TART__{");
    peer.hangUp();
    EXPECT_THAT(awaitCall(), HasSubstr(R"("channel":7,"sessionId":"s1")"));
    peer.hangUp();
    awaitCall();
    peer.say(serverFrame(R"({"type":"noti","msg":"back"})"));
    driver().waitText("back");
    // One notice for all vain attempts, the channel, one notice for both losses, and the news.
    EXPECT_EQ(game().chat.chatStack().size(), 4U);
}

TEST_F(ChatConnection, ATypedMessageStaysInItsFieldUntilItCanBeSent) {
    login();
    play("tap icon_chat\ntap chat_field\ntype \"hello\\n\"");
    EXPECT_EQ(driver().textOf("chat_field"), "hello");
    peer.start();
    awaitCall();
    // The first Enter found no connection and left the text in place; this one sends it, and the
    // field falls back to its prompt.
    driver().type("\n");
    EXPECT_THAT(peer.heard(), HasSubstr("hello"));
    EXPECT_EQ(driver().textOf("chat_field"), "Say something...");
}

TEST_F(ChatConnection, StopsSendingToAPeerThatNeverReads) {
    peer.start();
    login();
    awaitCall();
    const ChatLine line{std::string(100'000, 'x')};
    int sent = 0;
    // A thousand lines would be about 100 MB, more than the socket buffers take in, so send() has
    // to report failure at some point rather than block or queue without end.
    while (sent < 1000 && game().chat.send(line)) {
        ++sent;
    }
    EXPECT_LT(sent, 1000);
}

}  // namespace
}  // namespace brimhold
