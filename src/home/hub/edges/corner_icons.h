// The icons at the upper left: the platform's game services, its promotions, and the conquest war.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::home {

class CornerIcons : public Widget {
public:
    // The war's loading panel goes on `popupLayer`.
    CornerIcons(Game& game, const Canvas& popupLayer);

private:
    void addGameServices();
    void toggleGameServices();

    Canvas services_;
    Task slide_;
};

}  // namespace brimhold::home
