// A labelled box with red digits in the top left corner of a boss battle: damage dealt, or time.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::battle {

// How far a box has to stand from the top of the screen to stay clear of the top bar.
inline constexpr float kBelowTopBar = 56;

class CounterBox : public Widget {
public:
    static constexpr Size kSize{290, 44};

    // `inset` leads from the screen's corner to that of the box.
    CounterBox(Game& game, TextId label, Point inset, std::string nodeName);

    // The figure lands in a puff of light.
    void stamp(double figure);
    // 0 leaves the box empty.
    void show(int figure);

private:
    Canvas digits_;
    int shown_ = 0;
};

}  // namespace brimhold::battle
