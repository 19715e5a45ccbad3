// The quarry at the right edge of the map: its button, and the time until it has stones again.
#pragma once

#include "conquest/war/war_state.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class QuarryButton : public Widget {
public:
    // The quarry's popup opens on `popupLayer`.
    QuarryButton(Game& game, Point at, WarState& war, const Canvas& popupLayer);

private:
    void showWait();

    const WarState& war_;
    Handle<Text> wait_;
    Handle<Image> readyMark_;
};

}  // namespace brimhold::conquest
