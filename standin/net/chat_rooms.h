// Who is in which channel of the chat, and who hears what. It knows frames but no sockets.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/json.h"
#include "core/random.h"

namespace brimhold::standin {

class Tables;

class ChatRooms {
public:
    using Writer = std::function<void(std::string_view frame)>;

    ChatRooms(const Tables& tables, Random random) : tables_(tables), random_(random) {}

    // Returns the id of the new connection.
    int connect(Writer write);
    // Takes bytes as they come: parts of frames, or several at once. False when they do not begin
    // as a client's do, and the connection should be closed: any web page can send some here.
    bool receive(int id, std::string_view bytes);
    void disconnect(int id);

    // Sends a player a message. One who is not there hears the last of them on entering.
    void tell(int p_idx, const Json& message);

private:
    struct Member {
        int id = 0;
        Writer write;
        std::string pending;
        Json user;  // null until it has subscribed
        int channel = 0;
        int answers = 0;  // how often a computer player has answered it
    };

    void enter(Member& member, int channel);
    void relay(Member& sender, Json message);
    void speak(const Member& listener, std::string_view occasion, int turn);

    const Tables& tables_;
    Random random_;
    std::map<int, Member> members_;
    std::map<int, std::string> missed_;  // frames, by p_idx
    int lastId_ = 0;
};

}  // namespace brimhold::standin
