// A button that steps through a few texts, one for each tap.
#pragma once

#include <vector>

#include "conquest/castle/widgets/shadow_text.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

struct CycleButtonOptions {
    Box box;
    std::vector<std::string> texts;
    // Gets the new phase, from 1. When it answers false the phase moves on but the text stays.
    std::function<bool(int phase)> onChange;
    std::string name;
};

class CycleButton : public Widget {
public:
    CycleButton(Game& game, CycleButtonOptions options);

    // Does not call the handler. A phase without a text leaves the one that shows.
    void setPhase(int phase);
    int getPhase() const { return phase_; }

private:
    void togglefunction();

    CycleButtonOptions options_;
    Handle<ShadowText> label_;
    int phase_ = 1;
};

}  // namespace brimhold::conquest
