/*
 * Runs the chat's sockets on one thread of its own. An acceptor turns each client into a
 * Connection, which hands the bytes it reads to the shared ChatRooms and sends the frames that the
 * rooms pass to its writer. Nothing locks the rooms: once the thread runs, they are used from that
 * thread alone, and tell() gets there by posting.
 */
#include "standin/net/chat_server.h"

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/write.hpp>
#include <thread>

#include "standin/net/chat_rooms.h"

namespace brimhold::standin {
namespace {

using asio::ip::tcp;

class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(tcp::socket socket, ChatRooms& rooms) : socket_(std::move(socket)), rooms_(rooms) {}

    void start() {
        asio::error_code ignored;
        socket_.set_option(tcp::no_delay(true), ignored);
        socket_.non_blocking(true, ignored);
        // The writer holds a bare `this`. The pending read's `self` keeps the object alive, and
        // the rooms are told to disconnect before that last hold goes.
        id_ = rooms_.connect([this](std::string_view frame) { write(frame); });
        read();
    }

private:
    void read() {
        socket_.async_read_some(asio::buffer(buffer_),
                                [self = shared_from_this()](auto error, std::size_t size) {
                                    const std::string_view bytes(self->buffer_.data(), size);
                                    if (error || !self->rooms_.receive(self->id_, bytes)) {
                                        self->rooms_.disconnect(self->id_);
                                        return;
                                    }
                                    self->read();
                                });
    }

    // A client that has stopped reading is dropped rather than waited for.
    void write(std::string_view frame) {
        asio::error_code error;
        // The socket is non-blocking, so a full send buffer fails at once and does not hold up the
        // thread that all clients share. After the close, the pending or next read fails, and its
        // handler disconnects the member.
        asio::write(socket_, asio::buffer(frame.data(), frame.size()), error);
        if (error) {
            socket_.close(error);
        }
    }

    tcp::socket socket_;
    ChatRooms& rooms_;
    int id_ = 0;
    std::array<char, 4096> buffer_{};
};

}  // namespace

struct ChatServer::Parts {
    Parts(const Tables& tables, std::uint64_t seed) : rooms(tables, Random(seed)) {}

    void accept() {
        acceptor.async_accept([this](asio::error_code error, tcp::socket socket) {
            if (!error) {
                std::make_shared<Connection>(std::move(socket), rooms)->start();
            }
            accept();
        });
    }

    // Declared before `events`, and so destroyed after it: handlers still waiting there own
    // connections that refer to the rooms.
    ChatRooms rooms;
    asio::io_context events;
    tcp::acceptor acceptor{events, {asio::ip::address_v4::loopback(), 0}};
    const int port = acceptor.local_endpoint().port();
    std::thread thread;
};

ChatServer::ChatServer(const Tables& tables, std::uint64_t seed)
    : parts_(std::make_unique<Parts>(tables, seed)) {
    // The first accept must be waiting before run(), which returns as soon as it has no work.
    parts_->accept();
    parts_->thread = std::thread([this] { parts_->events.run(); });
}

ChatServer::~ChatServer() {
    parts_->events.stop();
    parts_->thread.join();
}

int ChatServer::port() const {
    return parts_->port;
}

void ChatServer::tell(int p_idx, const Json& message) {
    asio::post(parts_->events, [this, p_idx, message] { parts_->rooms.tell(p_idx, message); });
}

}  // namespace brimhold::standin
