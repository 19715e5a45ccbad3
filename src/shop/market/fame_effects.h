// The show after a roll of the fame draw: the amount slams down, the shop shakes, coins fly.
#pragma once

#include <vector>

#include "core/random.h"
#include "shell/toolkit/widget.h"

namespace brimhold::shop {

// It lies above what it shakes, and its coins fly on after the fame draw has closed.
class FameEffects : public Widget {
public:
    FameEffects(Game& game, Handle<Node> shaken);

    void celebrate(int fame, Action onEnd);

private:
    struct Coin {
        Handle<Image> image;
        Point velocity;  // Pixels a frame.
        float spin = 0;
        int framesLeft = 0;
    };

    void shake(Action onEnd);
    void throwCoins(int fame);
    void moveCoins();

    Handle<Node> shaken_;
    Random random_;
    Canvas coinLayer_;
    std::vector<Coin> coins_;
    Task shaking_;
};

}  // namespace brimhold::shop
