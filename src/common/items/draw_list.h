// The popup that lists the prizes of ten draws.
#pragma once

#include <vector>

#include "data/codes.h"
#include "shell/popups/modal.h"

namespace brimhold {

struct DrawnPrize {
    // Server art by its bare name, or else a shipped picture by its path.
    std::string picture;
    bool isServerArt = true;
    float scale = 0.45F;
    float x = -170;  // Of the picture, from the middle of the window.
    std::string text;
    Fill fill = palette::kCream;
    std::vector<SocketShape> sockets;  // The first two follow the text.
};

struct DrawListOptions {
    std::vector<DrawnPrize> prizes;
    float width = 450;
    Action onClose;
};

// OK and the back key close it.
void openDrawList(const Canvas& parent, const DrawListOptions& options);

}  // namespace brimhold
