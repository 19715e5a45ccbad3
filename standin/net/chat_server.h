// The chat: relays what players say to their channel, where a few computer players answer.
#pragma once

#include <cstdint>
#include <memory>

namespace brimhold {
class Json;
}

namespace brimhold::standin {

class Tables;

class ChatServer {
public:
    // Listens on a free port of loopback, on a thread of its own.
    ChatServer(const Tables& tables, std::uint64_t seed);
    ~ChatServer();

    int port() const;
    // May be called from any thread. See ChatRooms::tell.
    void tell(int p_idx, const Json& message);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace brimhold::standin
