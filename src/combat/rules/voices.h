// Which sound a fighter makes when it is hurt, casts or dies, and what its weapon sounds like.
// An empty key is silence.
#pragma once

#include <string>

#include "combat/rules/codes.h"
#include "data/codes.h"

namespace brimhold::combat {

enum class Cry { Hurt, Cast, Death };

// Hurt and cast voices come in this many takes, counted from 1.
inline constexpr int kVoiceTakes = 3;

// A fighter of no known sex is the world boss.
std::string voiceOf(Sex sex, Job job, Cry cry, int take);
std::string impactSound(AttackType type, bool critical);

}  // namespace brimhold::combat
