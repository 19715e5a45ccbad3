/*
 * Draws the variant of a socket's frame whose file name ends in 2, so that a.png becomes a2.png;
 * an empty frame name ends it early.
 */
#include "common/items/socket_icon.h"

#include "common/items/item_tile.h"
#include "core/text/text.h"

namespace brimhold {

bool addSocketIcon(const Canvas& parent, SocketShape shape, Point at) {
    const std::string frame = socketFrame(shape);
    if (frame.empty()) {
        return false;
    }
    parent.image(replaceAll(frame, ".png", "2.png"), at,
                 {.size = Size{kSocketIconSide, kSocketIconSide}, .name = "socket"});
    return true;
}

}  // namespace brimhold
