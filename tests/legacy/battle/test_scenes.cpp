/*
 * Puts either engine on a bare field and plays the part of the battle around it. The field hooks
 * updateAll to the game's clock, so each step that runUntil makes also updates the units of the
 * scene. The engines call back into the scene for targets and drawing order, and the scenes answer
 * from their own lists of units. Tests add units, change their records and then step until a
 * condition holds.
 */
#include "tests/legacy/battle/test_scenes.h"

#include <algorithm>

#include "tests/support/count_drawn.h"

namespace brimhold::legacy::battle {
namespace {

// The player's places; the enemy's are mirrored across the width. There are four, so a side holds
// at most four units.
constexpr Point kSpots[] = {{620, 350}, {730, 250}, {750, 480}, {860, 350}};
constexpr Point kPetSpot{890, 560};

template <class AnyUnit>
std::vector<AnyUnit*> livingOf(std::vector<AnyUnit*> units, Side side) {
    std::erase_if(units, [side](const AnyUnit* unit) { return !unit->live || unit->side != side; });
    return units;
}

template <class AnyUnit>
void stack(std::vector<AnyUnit*> units) {
    // Units lower on the screen come to the front last and cover the others; equal heights keep
    // their order. Only a copy of the list is sorted, since places and updates follow the
    // original.
    std::ranges::stable_sort(units, {}, [](const AnyUnit* unit) { return unit->position().y; });
    for (AnyUnit* unit : units) {
        unit->view().toFront();
    }
}

}  // namespace

Point spotOf(Side side, int place) {
    const Point spot = kSpots[place];
    return side == Side::Player ? spot : Point{kContentSize.width - spot.x, spot.y};
}

TestField::TestField(Game& game)
    : field(game, game.engine.stage.addGroup()), scope_(game.engine.clock) {
    field.serverBackground("stage_Act1.jpg");
    // The hook calls the derived scene's updateAll, so the clock must not step before that scene
    // is fully built.
    scope_.eachFrame([this] { updateAll(); });
}

TestField::~TestField() {
    field.remove();
}

void TestField::run(int frames) {
    runUntil([] { return false; }, frames);
}

int TestField::runUntil(const std::function<bool()>& condition, int limit) {
    for (int frames = 0; frames < limit; ++frames) {
        // Asked before each step: 0 means it held already, and -1 that the limit ran out.
        if (condition()) {
            return frames;
        }
        field.game().engine.step();
    }
    return -1;
}

std::size_t TestField::drawn() const {
    return countDrawn(*field);
}

TurnScene::TurnScene(Game& game, const Edition& edition)
    : TestField(game), engine(field, *this, edition) {}

Unit& TurnScene::add(Side side, UnitData data) {
    // Counted before the unit joins the list, so the first of a side gets place 0 and number 1.
    const auto place = static_cast<int>(std::ranges::count(units, side, &Unit::side));
    Unit& unit = *units.emplace_back(&engine.set(std::move(data), side, place + 1));
    unit.placeAt(spotOf(side, place));
    unit.data.s_acp.gauge = 0;
    return unit;
}

PetCombatant& TurnScene::addPet(PetSkill skill, double p_att, double speed) {
    pet_ = &engine.petSet({"D_Ember", 6, skill, p_att, {.speed = speed}});
    pet_->view().setPosition(kPetSpot);
    return *pet_;
}

Skill& TurnScene::tap(Unit& caster, const Skill& skill) {
    delay(caster.side).current = kSideDelay;
    // A skill of the same number is replaced, so repeated taps do not pile up copies. The returned
    // reference lasts until the caster's list changes again.
    std::erase_if(caster.data.skillU,
                  [&skill](const Skill& known) { return known.s_skill == skill.s_skill; });
    Skill& learnt = caster.data.skillU.emplace_back(skill);
    caster.clickSkill(learnt);
    return learnt;
}

int TurnScene::runAction() {
    const auto plays = [this] { return engine.holds(Lock::Attack) || engine.holds(Lock::Skill); };
    // Ten frames for an action to begin, then the frames until both locks are free.
    return runUntil(plays, 10) < 0 ? -1 : runUntil(std::not_fn(plays));
}

std::vector<Unit*> TurnScene::getTarget(Side side) {
    return livingOf(units, opposite(side));
}

void TurnScene::unitSort() {
    stack(units);
}

void TurnScene::checkBattle() {
    if (getTarget(Side::Player).empty() || getTarget(Side::Enemy).empty()) {
        engine.isstop(true);
        over = true;
    }
}

void TurnScene::updateAll() {
    // The gauges fill first, so the units see this frame's value.
    for (combat::SideDelay& gauge : delays_) {
        gauge.current += fillsDelays ? engine.getSpeed() : 0;
    }
    for (Unit* unit : units) {
        unit->update();
    }
    if (pet_) {
        pet_->update();
    }
}

RealTimeUnit& BrawlScene::add(Side side, Point at, UnitData data) {
    const UnitType type = side == Side::Player ? UnitType::Ordinary : UnitType::Giant;
    // Numbers run on across both sides here, unlike in the turn-based scene.
    const int num = static_cast<int>(units.size()) + 1;
    RealTimeUnit& unit = *units.emplace_back(&engine.set(std::move(data), side, num, type));
    unit.view().setPosition(at);
    unit.data.s_acp.gauge = 0;
    return unit;
}

std::vector<RealTimeUnit*> BrawlScene::findUnit(UnitType unitType) {
    // Ordinary units stand on the player's side, so asking for them gives the living enemies, and
    // the other way round.
    return getTarget(unitType == UnitType::Ordinary ? Side::Player : Side::Enemy);
}

std::vector<RealTimeUnit*> BrawlScene::getTarget(Side side) {
    return livingOf(units, opposite(side));
}

void BrawlScene::unitSort() {
    stack(units);
}

void BrawlScene::updateAll() {
    for (RealTimeUnit* unit : units) {
        unit->update();
    }
    // Worked out anew each frame, after all units have moved, so it is also true while a side has
    // no units yet.
    over = getTarget(Side::Player).empty() || getTarget(Side::Enemy).empty();
}

}  // namespace brimhold::legacy::battle
