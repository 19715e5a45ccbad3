// Where one stage's skills may look and sound unlike another's. The defaults are those of the game,
// so a variant names only its differences.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "combat/presentation/look_table.h"
#include "combat/rules/codes.h"
#include "engine/time/easing.h"
#include "engine/time/task.h"

namespace brimhold::combat {

struct SoundRow {
    std::string_view key;
    Numbers numbers;  // Skills.
};

// What a pillar of fire is made of.
struct Puff {
    std::string_view picture;
    float hue = 0;
};

struct SkillCurves {
    Ease dashDust = Ease::OutQuad;
    Ease dashRun = Ease::InQuad;
    Ease landingDust = Ease::Linear;
    Ease meteorTrail = Ease::Linear;
    Ease twisterColumn = Ease::OutQuad;
    Ease lineFlash = Ease::OutQuad;
    Ease lightColumn = Ease::InQuad;
};

struct SkillLooks {
    // Besides the sounds that every presentation has. Without a value they are the game's.
    std::optional<std::span<const SoundRow>> sounds{};
    // Skills that sound once for the whole cast, which the engine sees to.
    Numbers soundOnce{skill_number::kMudWave, skill_number::kSoulBurn,
                      skill_number::kMagneticBlast};

    // Images whose dash reports every target as the last.
    Numbers everyTargetIsLast{};
    // Images whose burst is left out.
    Numbers withoutBurst{};

    Millis quakeTick = 16;
    bool quakeFollowsSpeed = false;
    Puff manaBlast{"images/effect/puff_blue.png"};
    SkillCurves curves{};
};

inline constexpr SkillLooks kSkillLooks{};

// A key of the sound table; empty for a skill that is silent, or sounds only on its way.
std::string_view soundOfSkill(int s_skill, const SkillLooks& looks = kSkillLooks);

}  // namespace brimhold::combat
