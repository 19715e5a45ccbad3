// A popup that fetches the server's notices and shows them one below the other.
#pragma once

#include "legacy/screens/api.h"
#include "shell/popups/modal.h"

namespace brimhold::legacy {

// The pieces between the separators, without an empty first or last one.
std::vector<std::string> splitLines(std::string_view text, std::string_view separator);
// White unless `hex` is "#" and six hexadecimal digits.
Color convertHexToRGB(std::string_view hex);

// It belongs to no page, and stays until it is closed.
class NoticeBoard {
public:
    explicit NoticeBoard(Game& game) : game_(game) {}

    // Replaces a board that is open.
    void init();
    void remove() { popup_.remove(); }

private:
    Game& game_;
    Handle<Modal> popup_;
};

}  // namespace brimhold::legacy
