// The numbers, words and flashes that show on a unit. `unit` is the group that they go into, and
// every time is taken as it is given.
#pragma once

#include "legacy/battle/view/field.h"

namespace brimhold::legacy::battle {

// Where signs come to rest, and the scale from which they grow.
inline constexpr Point kHead{0, -100};
inline constexpr float kSeedScale = 0.1F;

inline constexpr std::string_view kDefenceBreakWord = "images/effect/text_skill_01.png";
inline constexpr std::string_view kFaintWord = "images/effect/text_skill_03.png";
inline constexpr std::string_view kGaugeResetWord = "images/effect/text_skill_04.png";
inline constexpr std::string_view kBolt = "images/effect/effect_me_turn.png";

// A change that time brings: regeneration, or the tick of an effect.
void raiseNumber(Field& field, Group& unit, double change);
// A change on the side of a blow, or a pet's gift. It grows as it flies off by lot.
void tossNumber(Field& field, Group& unit, double change, Millis time, bool blue = false);

// The mark of whoever acts next.
void showTurnSign(Field& field, Group& unit, Millis time, Action onEnd = {});
// A picture that drops on the unit's head from four times its size.
void showStamp(Field& field, Group& unit, std::string_view path, Millis time, Action onEnd = {});
// The swirl and the flash of every blow. Returns the swirl.
Handle<Image> showImpact(Field& field, Group& unit, Millis time);

// Crosses and twinkles that rise from a healed unit. `done` comes when half of them have faded.
enum class Crosses { White, Blue };
void showSparkles(Field& field, Group& unit, Crosses crosses, Action done);

}  // namespace brimhold::legacy::battle
