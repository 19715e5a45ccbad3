// The world boss in its lobby: it breathes, and now and then strikes or roars.
#pragma once

#include <string>
#include <vector>

#include "common/widgets/frame_animation.h"
#include "data/specs/actions.h"
#include "shell/toolkit/widget.h"

namespace brimhold::lobbies {

std::vector<std::string> bossPoses(const std::string& img);

class BossFigure : public Widget {
public:
    BossFigure(Game& game, const std::string& img, Point position);

    void comeAlive();

private:
    void idle();
    void act();

    ActionGroup actions_;
    Handle<FrameAnimation> poses_;
    int framesAtRest_ = 1;
};

}  // namespace brimhold::lobbies
