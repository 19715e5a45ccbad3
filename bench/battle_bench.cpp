// Whole battles: each iteration is one frame's logic and draw list, without rasterising.
//
// `real_time` is how many times faster than the clock the battle runs; it should be 100 or more
// for a stage. `p99_ms` is the 99th percentile of a frame; it should stay below 2.08, an eighth of
// a frame, for nine heroes at tenfold speed.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <optional>

#include "engine/render/draw_list.h"
#include "tests/combat/battle_client.h"
#include "tests/combat/random_parties.h"

namespace brimhold::combat {
namespace {

// Five minutes of play.
constexpr int kFrames = 5 * 60 * kStepsPerSecond;

struct Lineups {
    BattleType type;
    SpeedMode speed;
    PartyPlan heroes;
    PartyPlan enemies;
};

void reportFrames(benchmark::State& state, std::vector<double> seconds) {
    double total = 0;
    for (const double frame : seconds) {
        total += frame;
    }
    std::ranges::sort(seconds);
    state.counters["real_time"] = static_cast<double>(seconds.size()) / kStepsPerSecond / total;
    state.counters["p99_ms"] = seconds[seconds.size() * 99 / 100] * 1000;
    state.counters["worst_ms"] = seconds.back() * 1000;
}

// Setting a battle up happens behind the loading panel, and is not timed.
void fight(benchmark::State& state, const Lineups& lineups) {
    BattleClient client;
    Random random(1);
    DrawList list;
    std::optional<TestBattle> battle;
    std::vector<double> seconds;
    for ([[maybe_unused]] auto frame : state) {
        if (!battle || battle->engine.phase == Phase::Decided) {
            battle.emplace(client.game(), lineups.type, Presentation{});
            battle->engine.skip(lineups.speed);
            addRandomParty(*battle, Side::Player, lineups.heroes, client.specs(), random);
            addRandomParty(*battle, Side::Enemy, lineups.enemies, client.specs(), random);
        }
        const auto start = std::chrono::steady_clock::now();
        battle->step();
        list.reset(client.game().screen.area());
        client.engine().stage.draw(list, {});
        const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
        state.SetIterationTime(took.count());
        seconds.push_back(took.count());
    }
    reportFrames(state, std::move(seconds));
}

void stage(benchmark::State& state) {
    fight(state, {.type = BattleType::Stage,
                  .speed = SpeedMode::Normal,
                  .heroes = {},
                  .enemies = {.hasPet = false}});
}

void nineHeroes(benchmark::State& state) {
    fight(state, {.type = BattleType::Ruins,
                  .speed = SpeedMode::Tenfold,
                  .heroes = {.size = 9, .scale = 0.7F},
                  .enemies = {.size = 1,
                              .toughness = 30,
                              .statType = StatType::Boss,
                              .scale = 1.3F,
                              .hasPet = false}});
}

BENCHMARK(stage)->Name("battle/stage")->Iterations(kFrames)->UseManualTime();
BENCHMARK(nineHeroes)->Name("battle/nine_heroes_x10")->Iterations(kFrames)->UseManualTime();

}  // namespace
}  // namespace brimhold::combat
