// The items that leap out of a dying monster and fall to the ground.
#pragma once

#include <string_view>
#include <vector>

#include "battle/scene/battle_settings.h"
#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

class DropIcons : public Widget {
public:
    DropIcons(Game& game, DropStyle style);

    // `number` counts the monster's drops, from 1.
    void toss(std::string_view item_image, Point from, int number);

private:
    struct Icon {
        Handle<Node> image;
        int speed = 0;
        double drift = 0;
        float landingLine = 0;
        int age = 1;  // Frames.
    };

    // Moves the icon on. True once it has come to rest.
    bool land(Icon& icon);

    DropStyle style_;
    Random random_;
    std::vector<Icon> icons_;
};

}  // namespace brimhold::battle
