// The items that leap out of a dying monster, lie on the ground for a moment and fly off.
#pragma once

#include <string_view>
#include <vector>

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

class DropIcons : public Widget {
public:
    explicit DropIcons(Game& game);

    void toss(std::string_view item_image, Point from);
    // Once a frame.
    void step();

private:
    struct Icon {
        Handle<Node> image;
        int speed = 0;
        int drift = 0;
        float landingLine = 0;
        int age = 1;  // Frames.
    };

    // False once the icon has landed.
    bool fly(Icon& icon);

    Random random_;
    std::vector<Icon> flying_;
};

}  // namespace brimhold::battle
