/*
 * Runs the HTTP and TCP clients against real peers on the loopback address, inside the test
 * process. The HTTP tests talk to a server on a thread of its own, whose routes give whole,
 * broken, slow or compressed answers; the TCP tests play the peer by hand with blocking calls.
 * Answers are handed over during poll(), so a test starts a request, lets it end and polls before
 * it looks at what record() has collected. Two atomic flags let a test and the slow route wait for
 * each other across threads.
 */
#include <gmock/gmock.h>
#include <httplib.h>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/read.hpp>
#include <asio/write.hpp>
#include <atomic>
#include <thread>

#include "core/storage/files.h"
#include "engine/net/http.h"
#include "engine/net/tcp.h"
#include "engine/time/scope.h"

namespace brimhold {
namespace {

using namespace std::chrono_literals;
using namespace std::string_view_literals;
using testing::ElementsAre;

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        using httplib::Request;
        using httplib::Response;
        // Joins header and body with a blank, so one comparison proves that both arrived: "abc"
        // and "a=1" come back as "abc a=1".
        server_.Post("/echo", [](const Request& request, Response& response) {
            response.set_content(request.get_header_value("Hash") + ' ' + request.body,
                                 "text/plain");
        });
        // Blocks its server thread until letSlowAnswer() is called. If that has happened already,
        // wait(false) returns at once.
        server_.Post("/slow", [this](const Request&, Response&) {
            asked_ = true;
            mayAnswer_.wait(false);
        });
        server_.Get("/whole", [](const Request&, Response& response) {
            response.set_content("new picture", "image/png");
        });
        // As some servers keep their files, whatever the client has asked for.
        server_.Get("/packed", [](const Request&, Response& response) {
            // The sv suffix keeps the full length; taken as a plain C string, the data would end
            // at its first zero byte.
            constexpr std::string_view kGzip =
                "\x1f\x8b\x08\x00\x00\x00\x00\x00\x02\xff\xcb\x4b\x2d\x57\x28\xc8\x4c\x2e\x29\x2d"
                "\x4a"
                "\x05\x00\x5b\x9f\xe8\xb8\x0b\x00\x00\x00"sv;
            response.set_header("Content-Encoding", "gzip");
            response.set_content(std::string(kGzip), "image/png");
        });
        server_.Get("/error", [](const Request&, Response& response) {
            response.status = 500;
            response.set_content("<html>", "text/html");
        });
        server_.Get("/half", [](const Request&, Response& response) {
            // Promises 8 bytes, delivers 4 and gives up, so the client sees a body that breaks off
            // under a good status.
            response.set_content_provider(8, "image/png",
                                          [](size_t, size_t, httplib::DataSink& sink) {
                                              sink.write("half", 4);
                                              return false;
                                          });
        });
        // The port is bound before the thread starts, so the address is known and usable by then.
        url_ = "http://127.0.0.1:" + std::to_string(server_.bind_to_any_port("127.0.0.1"));
        thread_ = std::thread([this] { server_.listen_after_bind(); });
        // A test may end at once, and stop() has to find a server that is already listening, or
        // join() could wait for ever.
        while (!server_.is_running()) {
            std::this_thread::yield();
        }
    }

    ~HttpTest() override {
        // A handler of "/slow" may still be blocked, and the server cannot end before it returns.
        letSlowAnswer();
        // An open connection would keep the server waiting.
        http_.reset();
        server_.stop();
        thread_.join();
    }

    HttpHandler record() {
        return [this](const HttpResponse& response) { responses_.push_back(response); };
    }

    void letSlowAnswer() {
        mayAnswer_ = true;
        mayAnswer_.notify_all();
    }

    void finish() {
        // Waiting ends the transfers but calls no handler; the poll after it does that.
        http_->waitUntilIdle();
        http_->poll();
    }

    std::atomic<bool> asked_ = false;
    std::atomic<bool> mayAnswer_ = false;
    httplib::Server server_;
    std::thread thread_;
    std::string url_;
    Clock clock_;
    Scope scope_{clock_};
    // Optional so that the destructor can end the client while the server is still running.
    std::optional<Http> http_{std::in_place};
    std::vector<HttpResponse> responses_;
    files::ScratchFolder folder_;
};

TEST_F(HttpTest, PostsHeadersAndBodyAndAnswersOnlyWhenPolled) {
    http_->post(
        scope_,
        {.url = url_ + "/echo", .headers = {{"Hash", "abc"}}, .body = "a=1", .onDone = record()});
    http_->waitUntilIdle();
    // The transfer is over by now, yet the handler has not been called.
    EXPECT_TRUE(responses_.empty());
    http_->poll();
    ASSERT_EQ(responses_.size(), 1U);
    EXPECT_TRUE(responses_[0].ok());
    EXPECT_EQ(responses_[0].body, "abc a=1");
}

TEST_F(HttpTest, AnAddressMayHoldBlanks) {
    // Sent as it stands, the blank would end the target within the request line, and the line feed
    // would end the line itself.
    http_->download(scope_, folder_.path() / "art.png",
                    {.url = url_ + "/whole?a=b c\n", .onDone = record()});
    finish();
    EXPECT_TRUE(responses_.at(0).ok());
}

TEST_F(HttpTest, FailsOnATimeOutAndOnAnythingButTheWeb) {
    // The file exists, so the second request can fail only because of its scheme, not because
    // there is nothing to read.
    files::write(folder_.path() / "secret", "x");
    http_->post(scope_, {.url = url_ + "/slow", .timeout = 20, .onDone = record()});
    http_->download(scope_, folder_.path() / "copy",
                    {.url = "file://" + (folder_.path() / "secret").string(), .onDone = record()});
    finish();
    ASSERT_EQ(responses_.size(), 2U);
    EXPECT_TRUE(responses_[0].failed());
    EXPECT_TRUE(responses_[1].failed());
}

TEST_F(HttpTest, AnAnswerThatCameWhileTheGameWasSuspendedIsNoTimeOut) {
    // The answer comes within the limit of 1500, but the test then sleeps for 1600 without
    // polling. Measured at the next poll, the request would look too late.
    http_->post(scope_, {.url = url_ + "/slow", .timeout = 1500, .onDone = record()});
    // Polls until the server holds the request; busy() ends the loop if the request fails before
    // it gets there.
    while (!asked_ && http_->busy()) {
        http_->poll();
    }
    letSlowAnswer();
    std::this_thread::sleep_for(1600ms);
    finish();
    ASSERT_EQ(responses_.size(), 1U);
    EXPECT_TRUE(responses_[0].ok());
}

TEST_F(HttpTest, AHandlerMayCancelAnAnswerThatHasAlreadyArrived) {
    // Both answers are in before the poll. The first handler cancels the scope that the second
    // belongs to, so the download must neither call its handler nor leave a file.
    http_->post(scope_,
                {.url = url_ + "/echo", .onDone = [&](const auto&) { scope_.cancelAll(); }});
    http_->download(scope_, folder_.path() / "art.png",
                    {.url = url_ + "/whole", .onDone = record()});
    finish();
    EXPECT_TRUE(responses_.empty());
    EXPECT_TRUE(files::list(folder_.path()).empty());
}

TEST_F(HttpTest, OnlyAWholeDownloadReplacesTheFile) {
    const auto file = folder_.path() / "art.png";
    files::write(file, "old picture");
    // A status of 500, a body cut short and a route that does not exist, which gives 404: three
    // ways to fail, after which the old file must be untouched.
    for (const char* path : {"/error", "/half", "/missing"}) {
        http_->download(scope_, file, {.url = url_ + path, .onDone = record()});
        finish();
        EXPECT_FALSE(responses_.back().ok()) << path;
        EXPECT_EQ(files::read(file), "old picture") << path;
    }
    HttpProgress progress;
    http_->download(
        scope_, file,
        {.url = url_ + "/whole", .onProgress = [&](const HttpProgress& now) { progress = now; }});
    finish();
    EXPECT_EQ(files::read(file), "new picture");
    // "new picture" has 11 bytes, and the last progress report has to cover them all.
    EXPECT_EQ(progress.received, 11);
    EXPECT_EQ(progress.total, 11);
    // Nothing else may be left in the folder, such as a partly written file from the failed
    // attempts.
    EXPECT_THAT(files::list(folder_.path()), ElementsAre("art.png"));
}

TEST_F(HttpTest, UnpacksWhatTheServerHasCompressed) {
    const auto file = folder_.path() / "art.png";
    http_->download(scope_, file, {.url = url_ + "/packed"});
    finish();
    EXPECT_EQ(files::read(file), "new picture");
}

class TcpTest : public testing::Test {
protected:
    void pollWhile(const TcpSocket& socket, TcpSocket::Status status) {
        // Gives up after 5000 rounds of at least a millisecond, so a socket that is stuck fails
        // the test instead of hanging it.
        for (int i = 0; i < 5000 && socket.status() == status; ++i) {
            tcp_.poll();
            std::this_thread::sleep_for(1ms);
        }
    }

    asio::io_context io_;
    // Port 0 lets the system choose a free one. The acceptor listens from here on, so a connection
    // can open before accept() is called.
    asio::ip::tcp::acceptor acceptor_{io_, {asio::ip::address_v4::loopback(), 0}};
    const int port_ = acceptor_.local_endpoint().port();
    Tcp tcp_;
};

TEST_F(TcpTest, SendsWhatWasQueuedWhileConnectingAndKeepsThePeersLastWords) {
    const auto socket = tcp_.connect("127.0.0.1", port_);
    EXPECT_TRUE(socket->write("hel"));
    EXPECT_TRUE(socket->write("lo"));
    tcp_.waitUntilIdle(0);
    ASSERT_EQ(socket->status(), TcpSocket::Status::Open);

    auto peer = acceptor_.accept();
    std::string heard(5, ' ');
    // Blocks until all five bytes are there, however the two writes were split on the way.
    asio::read(peer, asio::buffer(heard));
    EXPECT_EQ(heard, "hello");
    asio::write(peer, asio::buffer(std::string_view("bye")));
    peer.close();

    // The peer has closed right after its last write. The socket must report Closed and still hand
    // out what came before the end.
    pollWhile(*socket, TcpSocket::Status::Open);
    EXPECT_EQ(socket->status(), TcpSocket::Status::Closed);
    EXPECT_EQ(socket->read(), "bye");
    EXPECT_FALSE(socket->write("again"));
}

TEST_F(TcpTest, ARefusedConnectionFailsAndADroppedOneIsForgotten) {
    // Gives up the socket while it is still connecting; the polls further down must cope with
    // that.
    tcp_.connect("127.0.0.1", port_).reset();
    acceptor_.close();
    const auto socket = tcp_.connect("127.0.0.1", port_);
    pollWhile(*socket, TcpSocket::Status::Connecting);
    EXPECT_EQ(socket->status(), TcpSocket::Status::Failed);
    EXPECT_FALSE(socket->error().empty());
}

}  // namespace
}  // namespace brimhold
