/*
 * Places the units on their rows, lists them by side in the roster and drives them, the ball, the
 * texts and the turns step by step. The units belong to units_, while the roster keeps plain
 * pointers to them. The turn lock is released through a callback that the field puts into its
 * ground.
 */
#include "proto/scenes/field.h"

#include <fmt/core.h>

#include "engine/screen.h"
#include "proto/looks/battle_texts.h"

namespace brimhold::proto {
namespace {

constexpr std::array<float, 3> kRowY{280, 350, 420};
constexpr float kRightwards = 1;
constexpr float kLeftwards = -1;

}  // namespace

// ball_ is built from ground_ and the back row, so both have to be declared before it.
Field::Field(Game& game, const FieldLayers& layers)
    : ground_(game),
      rows_{layers.rows->addGroup({}, "back_row"), layers.rows->addGroup({}, "middle_row"),
            layers.rows->addGroup({}, "front_row")},
      skillBars_(layers.skillBars),
      ball_(ground_.workshop, *rows_.front()) {
    ground_.texts = layers.texts->add<BattleTexts>(game);
    // Both callbacks hold this, so the field must stay where it was built.
    ground_.stageTurnEndFunc = [this] { turns_.locked = false; };
    ground_.magicball_function = [this](BallFlight flight) { ball_.launch(std::move(flight)); };
}

Unit& Field::addUnit(const UnitData& data, Spot spot, float direction) {
    const Screen& screen = ground_.workshop.game.screen;
    const int row = codeOf(spot.row);
    // On a visible width of 1000, a share of 0.25 puts a hero 250 to the right of the middle and a
    // monster 250 to the left.
    const Point home{screen.scx + direction * spot.fromMiddle * screen.smw, kRowY.at(row)};
    // Each unit is allocated by itself, so the pointers in the roster survive the growth of
    // units_.
    return *units_.emplace_back(std::make_unique<Unit>(ground_, data, *rows_.at(row), home));
}

Unit& Field::addHero(const CombatStats& stats, int slot, Spot spot) {
    Unit& hero = addUnit({stats}, spot, kRightwards);
    ground_.roster.heroes.push_back(&hero);
    hero.view().name = fmt::format("hero_{}", slot);
    hero.addSkillBar(*skillBars_, slot);
    hero.idle();
    return hero;
}

Unit& Field::addMonster(const UnitData& data, Spot spot) {
    Unit& monster = addUnit(data, spot, kLeftwards);
    ground_.roster.monsters.push_back(&monster);
    // Counted after the push, so the first is monster_1.
    monster.view().name = fmt::format("monster_{}", ground_.roster.monsters.size());
    monster.isMonster = true;
    monster.flipY();
    return monster;
}

void Field::step(Step step) {
    checkEnd(turns_, roster());
    for (const auto& unit : units_) {
        unit->update(step);
    }
    ball_.update(step);
    ground_.texts->update(step);
    // Comes after the updates, so a lock released during them lets the next fighter be approved in
    // the same step.
    stepTurns(turns_, roster(), step, ground_.chance);
}

void Field::setAuto(bool on) {
    for (Fighter* hero : roster().heroes) {
        hero->setAuto(on);
    }
}

}  // namespace brimhold::proto
