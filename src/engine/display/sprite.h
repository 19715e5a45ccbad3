// An image that plays some frames of a sheet.
#pragma once

#include "engine/display/image.h"
#include "engine/time/scope.h"

namespace brimhold {

struct Sequence {
    int start = 1;
    int count = 1;
    Millis time = 0;  // of them all; 0 shows a new frame at every step
    bool repeats = false;
};

class Sprite : public Image {
public:
    // Shows the first frame, and waits for play().
    Sprite(Clock& clock, SheetRef sheet, Sequence sequence, Point position = {});

    // From the first frame.
    void play();

    // Runs when the last frame has had its time, unless the sequence repeats.
    Action onEnd;

private:
    void advance();

    Scope scope_;
    SheetRef sheet_;
    Sequence sequence_;
    Millis elapsed_ = 0;
    Task playing_;
};

}  // namespace brimhold
