// What a pet's basic hit and its skill do. Pets pass by the hit resolution of heroes and monsters:
// nothing they do is critical, blocked, reflected or countered.
#pragma once

#include "combat/rules/effects.h"
#include "combat/rules/fighter.h"

namespace brimhold::combat {

// The HP that a basic hit takes: the pet's attack and up to a tenth more, through defence.
double petBasicDamage(double attack, const Fighter& target, Random& random);

// The hits that follow a cast, 300 ms apart, s_num of them.
enum class PetHits {
    None,
    ManaDrain,  // At the same pace whatever the battle speed.
    Barrage,    // Through defence, with sparks and a tremor.
    Quiet,      // Without an animation of their own.
    Piercing,   // Ignoring defence.
};

// What a pet's skill does to one candidate. The lasting effect is on it already; the HP and MP are
// the caller's to change.
struct PetStrike {
    Fighter* target = nullptr;
    std::vector<Resistance> resistances{};  // One for each test that the target won.
    bool sparkle = false;
    Vital vital = Vital::Hp;
    std::optional<double> loss{};  // At once; negative for a gain.
    PetHits hits = PetHits::None;
    EffectId effect = EffectId::None;
    int visual = 0;         // The image number of the effect's status visual; 0 for none.
    bool animated = false;  // The skill's impact plays on the target at once.
};

struct PetCast {
    const SkillSpec& skill;
    int pet_index = 0;
    Side side = Side::Player;
    BattleType battleType = BattleType::Stage;
};

std::vector<PetStrike> castPetSkill(const PetCast& cast, const Fighters& everyone, Random& random);

// Some pet skills borrow the looks of a hero's skill: the image of that one, or else `own`.
int borrowedImage(int s_skill, int own);

// What one of the later hits takes from the target as it then stands.
double petHitLoss(PetHits hits, const SkillSpec& skill, const Fighter& target);

}  // namespace brimhold::combat
