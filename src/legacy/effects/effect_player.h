// A frame player for pictures that its caller has made. It is told each run as it plays it, and can
// repeat it. Dormant: nothing calls it.
#pragma once

#include <optional>
#include <vector>

#include "common/widgets/flip_book.h"
#include "legacy/effects/step_times.h"

namespace brimhold::legacy {

struct EffectAction {
    int startFrame = 0;  // A position within the run, from 1.
    Action startfc;      // When that position has had its time, in every pass.
    Action fc;           // After the last pass, when the final frame shows.
    // With any value, false too, the player removes itself after the last pass.
    std::optional<bool> remove;
};

struct EffectRun {
    int startFrame = 1;
    int endFrame = 0;  // Only for a total time: a list has as many positions as entries.
    StepTimes speed;
    int loop = kEndless;  // Passes. Less than one is without end.
    // With `f`, finishFrame shows after the last pass, or nothing; else startFrame does.
    bool f = false;
    std::optional<int> finishFrame;
    EffectAction action;
};

class EffectPlayer : public FlipBook {
public:
    // Takes all the children out of `img`, and stacks them on its own origin.
    EffectPlayer(Game& game, Group& img, std::optional<Blend> blend = {});

    // A run under way ends without callbacks. A run without positions plays nothing.
    void play(EffectRun run);

private:
    struct Progress {
        EffectRun run;  // Its `loop` counts down.
        std::vector<Millis> frameTime;
        int loopnum = 1;  // The position.
        Millis startTime = 0;
    };

    Millis runningTime();
    void animation(Progress& progress);
    void finish(const EffectRun& run);
};

}  // namespace brimhold::legacy
