// The flip-book that a skill plays on its target, and the sounds that go with it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "legacy/battle/rules/records.h"

namespace brimhold::legacy::battle {

struct Reel {
    std::vector<std::string> frames;  // Paths. Some images have none.
    double time = 600;                // Milliseconds at speed 1, for all frames together.
    int strikeFrame = 1;              // The skill strikes when this one ends.
};

// "images/effect/skill/s_5_1.png"
std::string skillFrame(int image, int frame = 1);
std::vector<std::string> skillFrames(int image);

// For a skill that only hits, and for one that lasts.
Reel hitReel(const Skill& skill);
Reel buffReel(const Skill& skill);

// By skill number. Empty for silence.
std::string_view hitSound(int s_skill);
std::string_view buffSound(int s_skill);

}  // namespace brimhold::legacy::battle
