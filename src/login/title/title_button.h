// A button of the title screen: glowing words on a dark plate.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::login {

class TitleButton : public Widget {
public:
    // It is hidden at first. `action` runs only while it is shown.
    TitleButton(Game& game, Point position, float width, const Words& label, Action action);

    // Makes it breathe while it is shown.
    void pulse();
    Size labelSize() const { return glow_->size(); }

private:
    Canvas words_;
    Handle<Text> glow_;
    int frames_ = 0;
};

}  // namespace brimhold::login
