// A scrolling list of messages to lay over a battle, for whoever is chasing a fault.
#pragma once

#include <string>

#include "shell/toolkit/widget.h"

namespace brimhold::legacy {

class DebugLog : public Widget {
public:
    // The rows start at `top`, and scroll once the newest lies `bottom` below that.
    DebugLog(Game& game, Point position, float width, float top, float bottom);

    // Without an icon the row gets the usual one.
    void addMsg(const std::string& text, Color color = kWhite, TextureRef icon = nullptr);
    // For every frame: lays the rows out, scrolls by at most one and drops the oldest of too many.
    void update();
    void clear() { rows_->removeChildren(); }

private:
    float width_;
    float bottom_;
    float scroll_ = 0;
    Canvas rows_;
};

}  // namespace brimhold::legacy
