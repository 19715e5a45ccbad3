// The orders in which skills take their targets.
#pragma once

#include "combat/rules/formulas.h"

namespace brimhold::combat {

// The order in which a skill takes its candidates (s_first_unit). Other codes keep slot order.
enum class Priority {
    Caster = 1,
    Front = 2,
    Back = 3,
    MostHp = 4,
    HighestAttack = 5,
    HighestDefence = 6,
    Fastest = 7,
    FullestGauge = 8,
    MostWounded = 9,
    AtRandom = 10,
    LeastMp = 11,
    MostMp = 13,
    LowestDefence = 14,
    MostDebuffed = 15,
};

// The lowest key comes first. Codes that go by no stat give everybody the same.
template <class AnyFighter>
double priorityKey(Priority priority, const AnyFighter& fighter) {
    switch (priority) {
        case Priority::Back:
            return -fighter.num;
        case Priority::MostHp:
            return -fighter.data.s_hp.current;
        case Priority::HighestAttack:
            return -fighter.now.dmgMax;
        case Priority::HighestDefence:
            return -fighter.now.def;
        case Priority::Fastest:
            return -fighter.data.s_acp.speed;
        case Priority::FullestGauge:
            return -ratio(fighter.data.s_acp.gauge, fighter.data.s_acp.speed);
        case Priority::MostWounded:
            return fighter.hpRatio();
        case Priority::LeastMp:
            return fighter.data.s_mp.current;
        case Priority::MostMp:
            return -fighter.data.s_mp.current;
        case Priority::LowestDefence:
            return fighter.now.def;
        default:
            return 0;
    }
}

}  // namespace brimhold::combat
