/*
 * Draws the experience and level-up labels over the player's side after a battle and refreshes the
 * level figures shown on the field. Each label passes through addRising(), which moves a group
 * upwards in the engine's top layer and removes it when the motion ends, so callers have nothing
 * to clean up. Heroes are matched to the gains by unit_idx and the pet by up_index. A rise is
 * judged against the data of the fighters themselves, which the code here does not write.
 */
#include "battle/result/growth_show.h"

#include <algorithm>

#include "combat/combat_engine.h"
#include "combat/pets/pet_fighter.h"
#include "combat/units/unit.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::battle {
namespace {

using combat::CombatEngine;
using combat::PetFighter;
using combat::Side;
using combat::Unit;

constexpr float kRise = 50;
constexpr Millis kRiseTime = 1000;
constexpr Point kAboveDragon{0, -350};
constexpr Point kAboveBars{0, -58};
constexpr Point kExpLabel{-30, 0};
constexpr Point kExpFigure{-4, 0};
constexpr Point kExpBadge{-84, 0};
constexpr float kDigitPitch = 20;
constexpr float kExpScale = 0.8F;

// Screen y grows downwards, so rising means subtracting: a group that starts at y = -58 ends at
// -108. The tween is set up before the caller fills the returned group.
Canvas addRising(CombatEngine& engine, Point from, Millis time, std::string name) {
    Canvas group = engine.layers().top.group(from, std::move(name));
    engine.scope().tween(
        group, {.y = from.y - kRise, .time = time, .ease = Ease::OutElastic, .removeAtEnd = true});
    return group;
}

void addExperience(CombatEngine& engine, Point at, const Earning& experience, Millis time,
                   float scale = 1) {
    // Two groups are nested. The outer one carries the rise and the caller's scale, the inner one
    // its own scale and centring, so neither setting overwrites the other.
    const Canvas rising = addRising(engine, at, time, "experience");
    rising->setScale(scale);
    const Canvas group = rising.group();
    group.image("images/icon/battle_i_text_exp.png", kExpLabel);
    getBitmapNumber(group, experience.total, kExpFigure,
                    {.base = Digits::Experience, .align = Align::Left, .gap = kDigitPitch});
    if (experience.bonus != 0) {
        group.image("images/icon/item_50per_EXP.png", kExpBadge);
    }
    // Centred as a whole, so that a long figure stays on the screen.
    group->setScale(kExpScale);
    // The bounds are measured before scaling, hence the factor: a row whose centre lies at x = -20
    // moves right by 16. This has to follow the last image, because the badge shifts the centre
    // too.
    group->x -= kExpScale * group->localBounds().center().x;
}

void addLevelUp(CombatEngine& engine, Point at, float scale = 1) {
    const Canvas rising = addRising(engine, at, kRiseTime, "level_up");
    rising.image("images/icon/battle_i_level_up.png", {}, {.scale = scale});
}

// Null unless the reply names the pet that fought.
PetFighter* petThatGained(const CombatEngine& engine, const BattleGains& gains) {
    // gains.pet is tested before it is read, so gains without a pet match nobody. A non-null
    // result therefore proves that gains.pet is set, and showPetLevelUp() relies on that.
    const auto pet = std::ranges::find_if(engine.pets(), [&](const PetFighter* each) {
        return each->side == Side::Player && gains.pet &&
               each->mypetdata.up_index == gains.pet->up_index;
    });
    return pet == engine.pets().end() ? nullptr : *pet;
}

Point placeAbove(const PetFighter& pet) {
    const bool flies = pet.getPetType() == combat::PetType::Dragon;
    return pet.view().position() + (flies ? kAboveDragon : Point{});
}

}  // namespace

void showExperience(CombatEngine& engine, const BattleGains& gains, const Earning& experience,
                    Millis heroRiseTime) {
    showHeroExperience(engine, experience, heroRiseTime);
    showPetExperience(engine, gains, experience);
}

void showHeroExperience(CombatEngine& engine, const Earning& experience, Millis riseTime,
                        float scale) {
    for (const Unit* hero : engine.living(Side::Player)) {
        // The lift shrinks with the scale: at 0.55 a label starts about 32 above the hero instead
        // of 58.
        addExperience(engine, hero->position() + kAboveBars * scale, experience, riseTime, scale);
    }
    engine.ePlay("Hero_Levelup");
}

void showPetExperience(CombatEngine& engine, const BattleGains& gains, const Earning& experience) {
    if (const PetFighter* pet = petThatGained(engine, gains)) {
        addExperience(engine, placeAbove(*pet), experience, kRiseTime);
    }
}

bool showLevelUps(CombatEngine& engine, const BattleGains& gains) {
    // Both results are stored before they are combined. In a single `||` expression a hero's rise
    // would skip the pet's show.
    const bool heroRose = showHeroLevelUps(engine, gains);
    const bool petRose = showPetLevelUp(engine, gains);
    return heroRose || petRose;
}

bool showHeroLevelUps(CombatEngine& engine, const BattleGains& gains, float scale) {
    bool heroRose = false;
    for (const Unit* hero : engine.living(Side::Player)) {
        const auto now = std::ranges::find(gains.unit, hero->data.unit_idx, &Hero::unit_idx);
        // A hero that the gains do not list is passed over. Any difference in level counts, not
        // just a higher one.
        if (now != gains.unit.end() && now->u_lev != hero->data.u_lev) {
            addLevelUp(engine, hero->position(), scale);
            hero->view().statusBar().setLevel(now->u_lev);
            heroRose = true;
        }
    }
    if (heroRose) {
        engine.ePlay("Hero_Levelup");
    }
    return heroRose;
}

bool showPetLevelUp(CombatEngine& engine, const BattleGains& gains) {
    PetFighter* pet = petThatGained(engine, gains);
    const bool petRose = pet != nullptr && pet->mypetdata.pet_lv != gains.pet->pet_lv;
    if (petRose) {
        addLevelUp(engine, placeAbove(*pet));
        pet->setPetLvText(gains.pet->pet_lv);
    }
    return petRose;
}

}  // namespace brimhold::battle
