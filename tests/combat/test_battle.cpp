/*
 * Drives a combat engine from the game clock and answers the engine's callbacks itself. Each
 * client frame started by step() reaches frameLoop(), which advances the delay gauges, the engine
 * and the golem skill. The run helpers are built on step(), so a test waits for a state or a
 * number of frames.
 */
#include "tests/combat/test_battle.h"

#include <algorithm>

#include "engine/engine.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

// The player's; the enemy's are their mirror images.
constexpr Point kSpots[] = {{600, 330}, {700, 240}, {720, 430}, {830, 320}, {580, 200},
                            {590, 460}, {860, 180}, {880, 470}, {740, 330}};
constexpr Point kPetSpot{840, 520};

BattleLayers layersIn(const Canvas& field) {
    return {field.group(), field.group(), field.group(), field.group(), field.group()};
}

}  // namespace

// The engine is built on the groups of the field, so the field must be declared before it. The
// scope is declared last and so goes first, before the engine that its callback uses.
TestBattle::TestBattle(Game& game, BattleType type, const Presentation& presentation)
    : field(game, game.engine.stage.addGroup()),
      engine(game, *this, layersIn(field), type, presentation),
      scope_(game.engine.clock) {
    scope_.eachFrame([this] { frameLoop(); });
}

TestBattle::~TestBattle() {
    field.remove();
}

Unit& TestBattle::add(Side side, UnitOptions options) {
    // Counted before the unit joins, so the first player gets place 0 and number 1, the second
    // enemy place 1 and number 200. The place must stay below the nine spots.
    const auto place =
        static_cast<int>(std::ranges::count(engine.fighters(), side, &Fighter::side));
    options.side = side;
    options.num = side == Side::Player ? place + 1 : 100 * (place + 1);
    options.home = kSpots[place];
    if (side == Side::Enemy) {
        options.home.x = kContentSize.width - options.home.x;
    }
    return engine.set(std::move(options));
}

PetFighter& TestBattle::addPet(Side side, const PetSpec& kind, Pet pet, bool isAuto) {
    return engine.petSet(
        {.petspec = kind, .pet = pet, .side = side, .home = kPetSpot, .isAuto = isAuto});
}

void TestBattle::frameLoop() {
    for (SideDelay& delay : delays_) {
        delay.current += engine.getSpeed();
    }
    engine.step();
    if (golemSkill) {
        golemSkill->update(engine.getSpeed());
    }
}

void TestBattle::step() {
    engine.game().engine.step();
}

void TestBattle::run(int frames) {
    runUntil([] { return false; }, frames);
}

// The condition is tested before each frame and once after the last, so one that already holds
// costs no frame.
bool TestBattle::runUntil(const std::function<bool()>& condition, int frames) {
    for (; frames > 0 && !condition(); --frames) {
        step();
    }
    return condition();
}

bool TestBattle::runAction() {
    if (!runUntil([this] { return engine.turns.attacking() != 0; })) {
        return false;
    }
    // The id is kept because another action may follow at once, with attacking() never seen at
    // zero. If an action is already running, this waits for the end of that one.
    const ActionId action = engine.turns.action();
    return runUntil([this, action] { return engine.turns.action() != action; });
}

void TestBattle::skillWaitView(const SkillSpec& skill, SkillOwner kind) {
    // A unit on auto asks anew in every frame in which it waits.
    if (descriptions.empty() || descriptions.back().first != skill.s_content) {
        descriptions.emplace_back(skill.s_content, kind);
    }
}

void TestBattle::checkBattle() {
    ++endChecks;
    if (engine.living(Side::Player).empty() || engine.living(Side::Enemy).empty()) {
        engine.phase = Phase::Decided;
    }
}

}  // namespace brimhold::combat
