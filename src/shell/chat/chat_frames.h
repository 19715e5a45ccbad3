// The framing of the chat connection: JSON objects between an opening and a closing marker.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "shell/chat/notices.h"

namespace brimhold {

std::string subscribeFrame(const Json& identity);
// Nothing when the message holds a marker, which would let its text pass for a frame.
std::optional<std::string> messageFrame(ChatNotice notice);

// Cuts the server's messages out of the byte stream of one connection.
class FrameReader {
public:
    // A frame that has not ended after this many bytes is given up.
    static constexpr std::size_t kLongestFrame = 64 * 1024;

    // The messages that these bytes complete. Whatever is not a JSON object in a frame is dropped.
    std::vector<Json> feed(std::string_view bytes);

    std::size_t pendingBytes() const { return buffer_.size(); }

private:
    std::string buffer_;
};

}  // namespace brimhold
