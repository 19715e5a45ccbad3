// When the small marks of the home screen say that something waits.
#pragma once

#include <span>

#include "data/codes.h"

namespace brimhold {
struct ChapterProgress;
struct Hero;
struct Personal;
struct UnitSpec;
}  // namespace brimhold

namespace brimhold::home {

// Whether there is a kind of hero that the player lacks, may hire and can pay for.
bool canHireSomeone(const Personal& personal, std::span<const UnitSpec> kinds,
                    std::span<const Hero> heroes, std::span<const ChapterProgress> chapters);

// The rubies of the monthly pass are fetched on the page of the daily missions.
bool monthlyRewardWaits(const Personal& personal, ServerSeconds now);

// The free draw comes back at the device's midnight.
bool hasFreeDraw(const Personal& personal, ServerSeconds now);

}  // namespace brimhold::home
