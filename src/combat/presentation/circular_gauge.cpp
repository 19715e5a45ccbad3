/*
 * Draws a square shade cut to shape by a mask, and covers as much of it as the percentage says.
 */
#include "combat/presentation/circular_gauge.h"

#include "engine/display/image.h"
#include "shell/game.h"
#include "shell/toolkit/resources.h"

namespace brimhold::combat {

CircularGauge::CircularGauge(Game& game, float size, float maskScale)
    : fill_(
          add<Image>(game.resources.picture("c_gauge/quadframe2.png"), Point{}, Size{size, size})) {
    touchable = false;
    // The wipe grows upwards, so a falling percentage lowers the shade's upper edge.
    fill_->wipe = {.kind = Wipe::Kind::Linear, .direction = Direction::Up};
    fill_->setMask({.texture = game.resources.picture("c_gauge/mask.png"),
                    .xScale = maskScale,
                    .yScale = maskScale});
}

void CircularGauge::setPercentage(double percent) {
    // Written so that not-a-number counts as 0.
    percent_ = percent > 0 ? std::min(percent, 100.0) : 0;
    // At 0 the whole group is hidden. 40 gives a progress of 0.4.
    visible = percent_ > 0;
    fill_->wipe.progress = static_cast<float>(percent_ / 100);
}

}  // namespace brimhold::combat
