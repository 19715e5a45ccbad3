/*
 * Runs each connection as a chain of asynchronous operations on one io_context, whose handlers run
 * inside poll() and waitUntilIdle(), on the caller's thread. Connecting goes from the resolver
 * through connectTo() to opened(), which starts the read loop and sends what was queued meanwhile.
 * Outgoing bytes pass from queued_ to sending_, incoming ones from chunk_ to received_. Errors,
 * the deadline and close() all end in shut(). Tcp::State keeps weak pointers, so users and pending
 * operations decide how long a link lives.
 */
#include "engine/net/tcp.h"

#include <algorithm>
#include <array>
#include <asio/connect.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>
#include <chrono>

namespace brimhold {
namespace {

using asio::ip::tcp;
using RealClock = std::chrono::steady_clock;
using Status = TcpSocket::Status;

// Bytes that wait for either side may not pile up without end.
constexpr std::size_t kMaxQueuedBytes = std::size_t{4} << 20;
constexpr std::size_t kReadBytes = 16384;
constexpr std::chrono::milliseconds kWaitSlice{1};

RealClock::duration realTime(Millis time) {
    return std::chrono::duration_cast<RealClock::duration>(
        std::chrono::duration<Millis, std::milli>(time));
}

// Shared with the operations that are under way, which may end after its user has let it go.
class Link final : public TcpSocket, public std::enable_shared_from_this<Link> {
public:
    explicit Link(asio::io_context& io) : resolver_(io), socket_(io), deadline_(io) {}

    void connect(const std::string& host, int port, Millis timeout) {
        deadline_.expires_after(realTime(timeout));
        // Cancelling the timer cannot recall a handler that is already due, so the status is
        // tested too. Otherwise a link that opened just in time could still be shut.
        deadline_.async_wait([self = shared_from_this()](std::error_code cancelled) {
            if (!cancelled && self->status_ == Status::Connecting) {
                self->shut("Connection timed out");
            }
        });
        resolver_.async_resolve(host, std::to_string(port),
                                then([this](const auto& addresses) { connectTo(addresses); }));
    }

    bool write(std::string_view bytes) override {
        // The bytes are taken whole or not at all: with 3 MiB queued, 2 MiB more are refused and
        // queued_ stays as it was. Bytes already in sending_ do not count.
        if (!alive() || queued_.size() + bytes.size() > kMaxQueuedBytes) {
            return false;
        }
        queued_ += bytes;
        unanswered_ = true;
        send();
        return true;
    }

    Status status() const override { return status_; }
    const std::string& error() const override { return error_; }
    std::string read() override { return std::exchange(received_, {}); }
    void close() override { shut("Closed"); }

    // queued_ needs no test: on an open link, send() leaves bytes there only while sending_ is in
    // use.
    bool working() const { return status_ == Status::Connecting || (alive() && !sending_.empty()); }
    bool unanswered() const { return alive() && unanswered_; }
    void expectNoAnswer() { unanswered_ = false; }

private:
    bool alive() const { return status_ == Status::Connecting || status_ == Status::Open; }

    // The first reason stays. Closing the socket aborts the pending operations, whose handlers
    // come back here later, find the link no longer alive and change nothing.
    void shut(std::string reason) {
        if (!alive()) {
            return;
        }
        // A link that is closed while still connecting ends as Failed, because it was never open.
        status_ = status_ == Status::Open ? Status::Closed : Status::Failed;
        error_ = std::move(reason);
        std::error_code ignored;
        socket_.close(ignored);
        resolver_.cancel();
        deadline_.cancel();
    }

    // The handler of an operation: `next` runs when it went well and the link is still wanted.
    template <class Next>
    struct Then {
        // Keeps the buffers, and the bare `this` inside `next`, valid until the operation has
        // ended.
        std::shared_ptr<Link> link;
        Next next;

        template <class Result>
        void operator()(std::error_code error, const Result& result) {
            // The peer's orderly end arrives here too, as the end-of-file error of the pending
            // read.
            if (error) {
                link->shut(error.message());
            } else if (link->alive()) {
                next(result);
            }
        }
    };

    template <class Next>
    Then<Next> then(Next next) {
        return {shared_from_this(), std::move(next)};
    }

    void connectTo(const tcp::resolver::results_type& addresses) {
        asio::async_connect(socket_, addresses, then([this](const auto&) { opened(); }));
    }

    void opened() {
        status_ = Status::Open;
        deadline_.cancel();
        std::error_code ignored;
        socket_.set_option(tcp::no_delay(true), ignored);
        receive();
        send();
    }

    // Only one write is under way at a time, since overlapping ones could mix their bytes. Its
    // buffer must stay untouched until the handler runs, so later bytes collect in queued_: when
    // "b" and "c" are written during the sending of "a", "bc" goes out next.
    void send() {
        if (status_ != Status::Open || !sending_.empty() || queued_.empty()) {
            return;
        }
        sending_.swap(queued_);
        asio::async_write(socket_, asio::buffer(sending_), then([this](std::size_t) {
                              sending_.clear();
                              send();
                          }));
    }

    void receive() {
        socket_.async_read_some(asio::buffer(chunk_), then([this](std::size_t count) {
                                    received_.append(chunk_.data(), count);
                                    unanswered_ = false;
                                    // Only read() empties received_, so a user who leaves more
                                    // than 4 MiB lying there loses the connection. What has
                                    // arrived can still be read.
                                    if (received_.size() > kMaxQueuedBytes) {
                                        shut("The peer sent too much");
                                    } else {
                                        receive();
                                    }
                                }));
    }

    tcp::resolver resolver_;
    tcp::socket socket_;
    asio::steady_timer deadline_;
    Status status_ = Status::Connecting;
    std::string error_;
    std::string queued_;
    std::string sending_;
    std::string received_;
    std::array<char, kReadBytes> chunk_{};
    bool unanswered_ = false;
};

}  // namespace

struct Tcp::State {
    bool any(bool (Link::*test)() const) const {
        return std::ranges::any_of(links, [test](const std::weak_ptr<Link>& weak) {
            const auto link = weak.lock();
            return link && (*link.*test)();
        });
    }

    void runFor(RealClock::duration time) {
        // An io_context that has run out of work stays stopped, and without a restart would return
        // at once.
        io.restart();
        io.run_one_for(time);
    }

    asio::io_context io;
    std::vector<std::weak_ptr<Link>> links;
};

Tcp::Tcp() : state_(std::make_unique<State>()) {}

Tcp::~Tcp() = default;

// The returned pointer has a count of its own, apart from the one that pending operations share.
// Otherwise the read that waits on an open link would keep it open after its last user has gone.
std::shared_ptr<TcpSocket> Tcp::connect(const std::string& host, int port, Millis timeout) {
    const auto link = std::make_shared<Link>(state_->io);
    link->connect(host, port, timeout);
    state_->links.push_back(link);
    // It holds the link for as long as it has users, and then closes it.
    return {link.get(), [link](TcpSocket* socket) { socket->close(); }};
}

void Tcp::poll() {
    // A dropped link expires only once the handlers of its aborted operations are gone, so it is
    // still polled until then.
    std::erase_if(state_->links, [](const auto& link) { return link.expired(); });
    if (!state_->links.empty()) {
        state_->io.restart();
        state_->io.poll();
    }
}

// Waits in two stages, and `patience` starts to count only when nothing is connecting or sending
// any more.
void Tcp::waitUntilIdle(Millis patience) {
    while (state_->any(&Link::working)) {
        state_->runFor(kWaitSlice);
    }
    if (!state_->any(&Link::unanswered)) {
        return;
    }
    const auto giveUp = RealClock::now() + realTime(patience);
    while (state_->any(&Link::unanswered) && RealClock::now() < giveUp) {
        state_->runFor(kWaitSlice);
    }
    // Clears the marks, so that a silent peer costs the patience once per write and not again at
    // each call.
    for (const auto& weak : state_->links) {
        if (const auto link = weak.lock()) {
            link->expectNoAnswer();
        }
    }
}

}  // namespace brimhold
