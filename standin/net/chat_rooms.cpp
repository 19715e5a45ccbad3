/*
 * Runs the chat over raw bytes that may arrive in pieces. receive() gathers them for each member
 * and cuts out whole frames: a subscription says who the member is and puts them on a channel, and
 * later messages go through relay() to that channel or to one addressee. Computer players answer
 * through speak(). tell() sends a message from the server itself and keeps it for a player who is
 * not there.
 */
#include "standin/net/chat_rooms.h"

#include "core/text/placeholders.h"
#include "standin/game/computer_players.h"

namespace brimhold::standin {
namespace {

struct Markers {
    std::string_view opening;
    std::string_view closing;
};

// The pairs differ in a few characters only, and a closing marker does not mirror its opening.
// Both sides have to spell them exactly alike.
constexpr Markers kSubscription{"__SUB5cRIBE__", "__ENDSUB5CR1BE__"};
constexpr Markers kFromClient{"__JSON__5TART__", "__J5ON__END__"};
constexpr Markers kToClient{"__JS0N__5TART__", "__J50N__END__"};

constexpr int kLastChannel = 999;
constexpr int kComputerMembers = 12;
constexpr std::size_t kLongestFrame = 1 << 16;

// Takes the first whole frame of a kind out of the text. A payload that is not JSON is null.
std::optional<Json> takeFrame(std::string& text, const Markers& markers) {
    const std::size_t start = text.find(markers.opening);
    // Without an opening marker this sum wraps around, but it is then not used.
    const std::size_t payload = start + markers.opening.size();
    const std::size_t end =
        start == std::string::npos ? start : text.find(markers.closing, payload);
    if (end == std::string::npos) {
        return std::nullopt;
    }
    const Json value = Json::parse(text.substr(payload, end - payload)).value_or(Json());
    text.erase(start, end + markers.closing.size() - start);
    return value;
}

std::string frameOf(const Json& message) {
    return fmt::format("{}{}{}", kToClient.opening, message.dump(), kToClient.closing);
}

}  // namespace

int ChatRooms::connect(Writer write) {
    ++lastId_;
    members_[lastId_] = {.id = lastId_, .write = std::move(write)};
    return lastId_;
}

void ChatRooms::disconnect(int id) {
    members_.erase(id);
}

bool ChatRooms::receive(int id, std::string_view bytes) {
    Member& member = members_.at(id);
    member.pending += bytes;
    const std::string_view opening = kSubscription.opening;
    // The bytes so far may be shorter than the marker: "__SU" passes and waits for more, while
    // "GET" fails at once. After the subscription this is no longer asked.
    if (member.user.isNull() && !opening.starts_with(member.pending.substr(0, opening.size()))) {
        return false;
    }
    if (const auto user = takeFrame(member.pending, kSubscription); user && user->isObject()) {
        member.user = *user;
        // The user is set first because enter() counts the members that have one, this member
        // included.
        enter(member, member.user["channel"].asInt(1));
        // enter() hands out a `sessionId`; a subscription that already carries one gets no
        // greeting.
        if (!member.user.has("sessionId")) {
            speak(member, "greeting", random_.between(0, kIntLimit));
        }
        // Taken out of the map as it is read, so it is delivered once.
        if (const auto missed = missed_.extract(member.user["p_idx"].asInt())) {
            member.write(missed.mapped());
        }
    }
    while (const auto message = takeFrame(member.pending, kFromClient)) {
        // Messages sent before a subscription are taken out of the text and dropped.
        if (!member.user.isNull()) {
            relay(member, *message);
        }
    }
    // Whole frames are gone by now, so only an unfinished rest counts. Past 65536 bytes it is
    // thrown away, and the member stays connected.
    if (member.pending.size() > kLongestFrame) {
        member.pending.clear();
    }
    return true;
}

void ChatRooms::tell(int p_idx, const Json& message) {
    const std::string frame = frameOf(message);
    bool heard = false;
    // A player may be connected more than once; each connection gets the frame.
    for (const auto& [id, member] : members_) {
        if (member.user["p_idx"].asInt() == p_idx) {
            member.write(frame);
            heard = true;
        }
    }
    if (!heard) {
        // One frame is kept per player, and a later one takes its place.
        missed_[p_idx] = frame;
    }
}

void ChatRooms::enter(Member& member, int channel) {
    // A request for channel 1500 ends up on 999. Two players there are shown as 14, with the
    // computer members.
    member.channel = std::clamp(channel, 0, kLastChannel);
    const auto present = std::ranges::count_if(members_, [&](const auto& entry) {
        return !entry.second.user.isNull() && entry.second.channel == member.channel;
    });
    member.write(frameOf(Json::object({{"type", "chan"},
                                       {"channel", member.channel},
                                       {"userCount", present + kComputerMembers},
                                       {"sessionId", member.id}})));
}

void ChatRooms::relay(Member& sender, Json message) {
    const std::string type = message["type"].text();
    if (type == "toCh") {
        enter(sender, message["channel"].asInt(sender.channel));
        return;
    }
    const bool isPublic = type == "chat" || type == "upg" || type == "reci" || type == "raid";
    // Other types leave this at 0 and, unless they are public, reach nobody. A private message
    // finds its addressee on any channel and is not echoed to the sender.
    const int addressee = type == "whisp"   ? message["frIdx"].asInt()
                          : type == "arena" ? message["tarIdx"].asInt()
                                            : 0;
    // Who speaks, and whether a channel changes, is for the server to say.
    message.erase("sessionId");
    message.set("p_idx", sender.user["p_idx"]).set("p_username", sender.user["p_username"]);
    message.set("class", sender.user["class"].asInt()).set("attName", sender.user["p_username"]);
    for (const auto& [id, member] : members_) {
        const bool hears = isPublic ? member.channel == sender.channel
                                    : addressee != 0 && member.user["p_idx"].asInt() == addressee;
        if (hears && !member.user.isNull()) {
            member.write(frameOf(message));
        }
    }
    if (isPublic) {
        // The count moves on with each public message, so the answers go through the lines in
        // turn. Only the sender sees them.
        speak(sender, type == "chat" && message.has("recallType") ? "pet" : type, sender.answers++);
    }
}

void ChatRooms::speak(const Member& listener, std::string_view occasion, int turn) {
    const auto lines =
        tables_["ChatLine"].where([&](const Row& row) { return row.text("occasion") == occasion; });
    if (lines.empty()) {
        return;
    }
    // Wraps around: with three lines, turn 7 takes the second. `turn` must not be negative.
    const Row& line = *lines[turn % lines.size()];
    // Counted from 1, both as the row of the player's name and, less 1, as the distance from the
    // first computer player's p_idx.
    const int speaker = line.integer("speaker");
    // A type that the client does not know reaches its chat window, but not the ticker: a greeting
    // should not lie over the first screen of every visit.
    listener.write(frameOf(Json::object({
        {"type", occasion == "greeting" ? "greeting" : "chat"},
        {"msg", fillText(line.text("text"), listener.user["p_username"].asText())},
        {"p_username", tables_["ComputerPlayer"].at(speaker).text("name")},
        {"p_idx", kFirstComputerPlayer + speaker - 1},
        {"class", 0},
    })));
}

}  // namespace brimhold::standin
