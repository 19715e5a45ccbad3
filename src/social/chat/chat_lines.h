// How each kind of chat message reads: as the pieces of a line in the window, and in the ticker.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/numbers.h"
#include "shell/chat/chat_message.h"

namespace brimhold {
class Texts;
}

namespace brimhold::social {

struct LinePiece {
    std::string text;
    float size = 20;
    bool bold = false;
    bool systemFont = false;
    Fill fill;
    float width = 0;  // It wraps at this width.
    bool isSpeechIcon = false;
    bool tappable = false;  // A name that can be asked for friendship.
};

// Empty when the message lacks what its line needs.
std::vector<LinePiece> linePieces(const Texts& texts, const ChatMessage& message, Id ownIdx);

struct TickerText {
    std::string text;
    Color color;
    bool withBanner = false;
};

std::optional<TickerText> tickerText(const Texts& texts, const ChatMessage& message);

std::string channelTitle(const Texts& texts, std::optional<int> channel);
// The channel that the player typed, if it is one.
std::optional<int> parseChannel(const std::string& typed);

}  // namespace brimhold::social
