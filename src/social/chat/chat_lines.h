// How each kind of chat message reads: as the pieces of a line in the window, and in the ticker.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "shell/chat/chat_message.h"
#include "shell/toolkit/text_row.h"

namespace brimhold::social {

// Empty when the message lacks what its line needs. `onName` hears the touches on the name of a
// player who can be asked for friendship.
std::vector<RowPiece> linePieces(const Texts& texts, const ChatMessage& message, Id ownIdx,
                                 const TouchListener& onName);

struct TickerText {
    std::string text;
    Color color;
    bool withBanner = false;
};

std::optional<TickerText> tickerText(const Texts& texts, const ChatMessage& message);

}  // namespace brimhold::social
