/*
 * Wraps outgoing JSON in text markers and cuts incoming JSON out of a byte stream that may split a
 * frame anywhere. Subscribing, client messages and server messages have a pair of markers each.
 * FrameReader carries an unfinished tail from one feed to the next, so bytes must arrive in stream
 * order.
 */
#include "shell/chat/chat_frames.h"

#include <algorithm>
#include <array>

namespace brimhold {
namespace {

// The markers differ in single symbols: O against 0, S against 5, I against 1.
constexpr std::string_view kSubscribeOpen = "__SUB5cRIBE__";
constexpr std::string_view kSubscribeClose = "__ENDSUB5CR1BE__";
constexpr std::string_view kClientOpen = "__JSON__5TART__";
constexpr std::string_view kClientClose = "__J5ON__END__";
constexpr std::string_view kServerOpen = "__JS0N__5TART__";
constexpr std::string_view kServerClose = "__J50N__END__";
constexpr std::array kMarkers{kSubscribeOpen, kSubscribeClose, kClientOpen,
                              kClientClose,   kServerOpen,     kServerClose};

std::string frame(std::string_view open, const std::string& payload, std::string_view close) {
    return std::string(open).append(payload).append(close);
}

// Of text without a frame, only an end that may be the beginning of a marker is worth keeping.
std::string_view possibleMarkerStart(std::string_view text) {
    // The server's opening has 15 characters, so at most 14 are kept: of 20 bytes the first 6 go,
    // while a text of 9 stays whole.
    return text.substr(text.size() - std::min(text.size(), kServerOpen.size() - 1));
}

}  // namespace

std::string subscribeFrame(const Json& identity) {
    return frame(kSubscribeOpen, identity.dump(), kSubscribeClose);
}

std::optional<std::string> messageFrame(ChatNotice notice) {
    Json message = Json::object();
    const auto write = [&message]<class Notice>(Notice& kind) {
        message.set("type", Notice::kType);
        Fields fields = Fields::writing(message);
        kind.fields(fields);
    };
    std::visit(write, notice);
    const std::string payload = message.dump();
    const auto inPayload = [&](std::string_view marker) {
        return payload.find(marker) != std::string::npos;
    };
    // JSON needs no escapes for the characters of a marker, so one inside a chat line would reach
    // the payload unchanged.
    if (std::ranges::any_of(kMarkers, inPayload)) {
        return std::nullopt;
    }
    return frame(kClientOpen, payload, kClientClose);
}

std::vector<Json> FrameReader::feed(std::string_view bytes) {
    // Line breaks go before the search, so one inside a marker cannot hide it. JSON strings hold
    // theirs as escapes, so no text is lost.
    std::ranges::copy_if(bytes, std::back_inserter(buffer_),
                         [](char byte) { return byte != '\r' && byte != '\n'; });

    std::vector<Json> messages;
    std::string_view rest = buffer_;
    while (true) {
        const std::size_t open = rest.find(kServerOpen);
        if (open == std::string_view::npos) {
            rest = possibleMarkerStart(rest);
            break;
        }
        rest.remove_prefix(open);
        // The search starts behind the opening, because its last two underscores could otherwise
        // count as the first two of a closing marker.
        const std::size_t close = rest.find(kServerClose, kServerOpen.size());
        if (close == std::string_view::npos) {
            // Up to the limit, the open frame waits for more bytes. Beyond it, at least the 15
            // characters of this opening are removed, so the loop always advances.
            if (rest.size() <= kLongestFrame) {
                break;
            }
            // Only the last opening can still become a frame.
            rest.remove_prefix(std::max(rest.rfind(kServerOpen), kServerOpen.size()));
            continue;
        }
        // A frame that never ended must not take the one after it along.
        const std::string_view cut = rest.substr(0, close);
        auto message = Json::parse(cut.substr(cut.rfind(kServerOpen) + kServerOpen.size()));
        if (message && message->isObject()) {
            messages.push_back(std::move(*message));
        }
        rest.remove_prefix(close + kServerClose.size());
    }
    // `rest` points into buffer_, so it is copied before the old text is replaced.
    buffer_ = std::string(rest);
    return messages;
}

}  // namespace brimhold
