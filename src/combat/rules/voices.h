// Which sound a fighter makes when it is hurt, casts or dies, and what its weapon sounds like.
// An empty key is silence.
#pragma once

#include <string>

#include "combat/rules/codes.h"
#include "data/codes.h"

namespace brimhold::combat {

// A fighter of no known sex is the world boss.
struct Voice {
    Sex sex = Sex::None;
    Job job = Job::None;
};

// Hurt and cast voices come in this many takes, counted from 1.
inline constexpr int kVoiceTakes = 3;

std::string hurtVoice(Voice voice, int take);
std::string castVoice(Voice voice, int take);
std::string deathVoice(Voice voice);
std::string impactSound(AttackType type, bool critical);

}  // namespace brimhold::combat
