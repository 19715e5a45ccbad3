// The buffs of a formation's slots: how they read, and what raising and rerolling them costs.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>

#include "data/player/formations.h"
#include "data/specs/specs.h"

namespace brimhold::formation {

// The slots that a reroll leaves alone.
using Locks = std::array<bool, kPartySize>;

// "6.9%" for a fraction. A flat amount follows `flatPrefix`.
std::string buffValue(const SlotBuff& buff, std::string_view flatPrefix = {});

// The gold for the next level. None at the top, and for a level that the table lacks.
std::optional<int> levelUpGold(std::span<const PositionLevelSpec> levels, int p_level);

// False, with nothing changed, when that would lock every slot.
bool toggleLock(Locks& locks, int slot);
Price rerollPrice(const Locks& locks, const FormationSettings& settings);
// Whether a reroll would throw away a buff of the best grade.
bool risksBestGrade(const Formation& formation, const Locks& locks);

// None for a player who has all that can be had.
std::optional<Price> nextFormationPrice(const FormationSettings& settings, int owned);

// The first moment after `now` on the daily grid of `resetTime`; none while that is not past.
std::optional<ServerSeconds> nextFreeRerollReset(ServerSeconds resetTime, ServerSeconds now);
// Gives the free reroll back once a new day has begun.
void renewFreeReroll(Formations& formations, ServerSeconds now);

}  // namespace brimhold::formation
