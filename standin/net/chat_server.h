// The chat: relays what players say to their channel, where a few computer players answer.
#pragma once

#include <memory>

namespace brimhold::standin {

class Tables;

class ChatServer {
public:
    // Listens on a free port of loopback, on a thread of its own.
    explicit ChatServer(const Tables& tables);
    ~ChatServer();

    int port() const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace brimhold::standin
