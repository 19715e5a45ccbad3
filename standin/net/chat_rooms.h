// Who is in which channel of the chat, and who hears what. It knows frames but no sockets.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/json.h"

namespace brimhold::standin {

class Tables;

class ChatRooms {
public:
    using Writer = std::function<void(std::string_view frame)>;

    explicit ChatRooms(const Tables& tables) : tables_(tables) {}

    // Returns the id of the new connection.
    int connect(Writer write);
    // Takes bytes as they come: parts of frames, or several at once. False when they do not begin
    // as a client's do, and the connection should be closed: any web page can send some here.
    bool receive(int id, std::string_view bytes);
    void disconnect(int id);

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
    std::map<int, Member> members_;
    int lastId_ = 0;
};

}  // namespace brimhold::standin
