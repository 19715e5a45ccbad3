// The anvil and the hammer of the forging show. Its origin is where the hammer lands.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::items {

class Anvil : public Widget {
public:
    static constexpr Millis kSwingTime = 500;
    static constexpr Millis kLandsAfter = 200;
    static constexpr Millis kRaiseTime = 600;

    Anvil(Game& game, Point at);

    void swing();
    // The clang, the sparks and the shaking.
    void land();
    void raise();

private:
    void throwSparks();

    Handle<Image> anvil_;
    Handle<Image> pick_;
    Handle<Image> puff_;
    Handle<Image> hammer_;
    Handle<Image> flash_;
    Handle<Group> sparks_;
};

}  // namespace brimhold::items
