/*
 * Owns the units and pets of a battle and advances them frame by frame. Owning lists keep every
 * fighter made here, while separate lists of pointers say who still takes part; dismissing a side
 * shortens only the latter. Everything is drawn in groups of the engine's own inside the scene's
 * layers, which the destructor removes together.
 */
#include "combat/combat_engine.h"

#include <algorithm>

#include "combat/pets/pet_fighter.h"
#include "combat/presentation/skills/skill_looks.h"
#include "combat/rules/choices/targets.h"
#include "combat/units/unit.h"
#include "engine/engine.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

// Indexed by SpeedMode; a new engine starts with the first entry.
constexpr std::array<double, 3> kSpeedOfMode{1.4, 1.6, 10};

// A group of the engine's own in each of the scene's, so that all it drew can go at once.
BattleLayers groupsWithin(const BattleLayers& layers) {
    return {.characterBackGroup = layers.characterBackGroup.group(),
            .units = layers.units.group(),
            .pets = layers.pets.group(),
            .effects = layers.effects.group(),
            .top = layers.top.group()};
}

}  // namespace

// The scope and the floor particles use layers_, so layers_ must be declared before them. chance_
// and random_ are separate forks, so draws from one do not shift the other's sequence.
CombatEngine::CombatEngine(Game& game, BattleScene& scene, const BattleLayers& layers,
                           BattleType battleType, const Presentation& presentation)
    : battleType(battleType),
      presentation(presentation),
      game_(game),
      scene_(scene),
      layers_(groupsWithin(layers)),
      chance_(game.random.fork()),
      random_(game.random.fork()),
      art_(game),
      scope_(game.engine.clock, *layers_.units),
      floorParticles_(layers_.characterBackGroup->add<ParticleGroup>(random_.fork())),
      speed_(kSpeedOfMode.front()) {}

CombatEngine::~CombatEngine() {
    // The scope closes while the groups still exist, and only then are they removed.
    scope_.close();
    for (Canvas* layer : {&layers_.characterBackGroup, &layers_.units, &layers_.pets,
                          &layers_.effects, &layers_.top}) {
        layer->remove();
    }
}

// The unit lives behind a unique_ptr, so its address holds as the list grows and the other two
// lists can keep plain pointers.
Unit& CombatEngine::set(UnitOptions options) {
    Unit& unit = *ownedUnits_.emplace_back(std::make_unique<Unit>(*this, std::move(options)));
    units_.push_back(&unit);
    fighters_.push_back(&unit);
    return unit;
}

PetFighter& CombatEngine::petSet(const PetOptions& options) {
    PetFighter& pet = *ownedPets_.emplace_back(std::make_unique<PetFighter>(*this, options));
    pets_.push_back(&pet);
    return pet;
}

void CombatEngine::dismissUnits(Side side) {
    const auto isOfSide = [side](const Fighter* fighter) { return fighter->side == side; };
    for (Unit* unit : units_) {
        if (isOfSide(unit)) {
            unit->dismiss();
        }
    }
    // Only the pointers go. The objects stay in ownedUnits_, so a step that is still walking its
    // copied list does not meet a destroyed unit.
    std::erase_if(units_, isOfSide);
    std::erase_if(fighters_, isOfSide);
    skillQueue(side).reset();
}

void CombatEngine::dismissPet(Side side) {
    for (PetFighter* pet : pets_) {
        if (pet->side == side) {
            pet->dismiss();
        }
    }
    std::erase_if(pets_, [side](const PetFighter* pet) { return pet->side == side; });
}

// The cast back to Unit holds because set() puts nothing but units into fighters_.
std::vector<Unit*> CombatEngine::living(Side side) const {
    std::vector<Unit*> units;
    for (Fighter* fighter : livingOf(fighters_, side)) {
        units.push_back(&Unit::of(*fighter));
    }
    return units;
}

void CombatEngine::unitSort() {
    // Heights of 300, 100 and 200 become 100, 200, 300, and the unit at 300 is raised last and
    // ends in front. The stable sort keeps units of equal height from swapping places.
    std::ranges::stable_sort(units_, {}, [](const Unit* unit) { return unit->position().y; });
    for (Unit* unit : units_) {
        unit->view().toFront();
    }
}

void CombatEngine::step() {
    turns.beginFrame();
    floorParticles_->step();
    // These are copies, because a step may sort the units or make the scene replace a side.
    for (Unit* unit : std::vector(units_)) {
        // A unit added during this loop is not in the copy and gets its first update in the next
        // step.
        unit->update();
    }
    for (PetFighter* pet : std::vector(pets_)) {
        pet->update();
    }
}

bool CombatEngine::isPetActing() const {
    // Pets are matched by num against the attacker, so a dismissed pet no longer counts.
    return std::ranges::find(pets_, turns.attacking(), &PetFighter::num) != pets_.end();
}

double CombatEngine::skip(SpeedMode mode) {
    // The value 2 selects a speed of 10; at() throws for a mode beyond the table.
    speed_ = kSpeedOfMode.at(static_cast<std::size_t>(mode));
    return speed_;
}

const SkillLooks& CombatEngine::looks() const {
    return kSkillLooks;
}

}  // namespace brimhold::combat
