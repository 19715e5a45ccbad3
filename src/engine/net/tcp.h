// TCP connections that never block a frame.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/time/task.h"

namespace brimhold {

// One connection, with the no-delay option. It must not outlive the Tcp that made it.
class TcpSocket {
public:
    enum class Status : std::uint8_t {
        Connecting,
        Open,
        // It never came about: no such host, refused, or timed out.
        Failed,
        // It was open, and either side has ended it.
        Closed,
    };

    virtual ~TcpSocket() = default;

    virtual Status status() const = 0;
    // Why it failed or closed.
    virtual const std::string& error() const = 0;

    // Queues the bytes, also while connecting. False when the connection has failed or closed, or
    // the peer has long stopped reading.
    virtual bool write(std::string_view bytes) = 0;
    // What has arrived since the last call, in whatever pieces; also after the peer has closed.
    virtual std::string read() = 0;
    virtual void close() = 0;
};

class Tcp {
public:
    Tcp();
    ~Tcp();

    // The socket closes when the last copy is gone. `timeout` is in real time, and covers looking
    // up the host.
    std::shared_ptr<TcpSocket> connect(const std::string& host, int port, Millis timeout = 10'000);

    // Moves the bytes of every socket.
    void poll();

    // For whoever keeps a virtual clock: blocks while a socket is connecting or sending, and gives
    // a peer that was just written to up to `patience` of real time to answer.
    void waitUntilIdle(Millis patience);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace brimhold
