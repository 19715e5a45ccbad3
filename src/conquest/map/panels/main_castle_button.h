// The button that leads back to the main castle. It rests after each press, as a jump loads
// sectors.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class MainCastleButton : public Widget {
public:
    MainCastleButton(Game& game, Point at, Action onPress);

private:
    void pressed();

    Action onPress_;
    Handle<Image> cover_;
    Task cooldown_;
};

}  // namespace brimhold::conquest
