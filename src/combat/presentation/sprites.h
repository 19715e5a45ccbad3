// Runs of a sheet's frames that play once.
#pragma once

#include "combat/combat_art.h"
#include "engine/time/task.h"

namespace brimhold::combat {

class LookStage;

struct FrameRun {
    std::string_view sheet;
    int start = 1;
    int count = 1;
    Millis time = 500;
    float hue = 0;  // Turned by this many degrees.
};

inline constexpr FrameRun kSkillSelectRun{kSkillSelectSheet, 1, 6, 400};
inline constexpr FrameRun kFireballRun{kCommonEffectSheet, 42, 11, 400};
// Two forks of lightning.
inline constexpr FrameRun kForkRun{kSkillEffectSheet, 79, 2, 300};

struct Playback {
    Look look{};
    double speed = 1;
    Action onEnd{};
    // After its last frame it fades for this long before it goes.
    Millis afterglow = 0;
};

// Adds a sprite to `parent` that removes itself when it has played.
Handle<Image> playRun(LookStage& stage, Group& parent, const FrameRun& run, Playback playback = {});

}  // namespace brimhold::combat
