// A developer's panel that picks a hero level. It shows only against the development server.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::items {

class LevelPicker : public Widget {
public:
    LevelPicker(Game& game, Point at, std::function<void(int level)> onApply);

private:
    void setLevel(int level);

    int level_ = 1;
    Handle<Text> shown_;
};

}  // namespace brimhold::items
