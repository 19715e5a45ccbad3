// Drags the conquest map across 50 sectors, as fast as it follows a finger. Each iteration is one
// frame's touch, logic and draw list, with the sector replies that arrive in it.
//
// `p99_ms` is the 99th percentile of a frame; it should stay below 2.1. `most_nodes` is the most
// that the map held at once: it follows the castles in the window, not the way travelled.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <vector>

#include "bench/processor_time.h"
#include "engine/engine.h"
#include "engine/render/draw_list.h"
#include "tools/drive/driver.h"

namespace brimhold {
namespace {

// Along the world's x axis, where a sector of 24 cells is 2,281 pixels wide.
constexpr Point kMove{-40, -20};
constexpr int kFrames = 50 * 2281 / 40;
constexpr Point kStrokeStart{800, 500};
constexpr int kMovesInStroke = 12;

std::size_t countNodes(Node& node) {
    std::size_t count = 1;
    if (const Group* group = node.asGroup()) {
        for (std::size_t child = 0; child < group->numChildren(); ++child) {
            count += countNodes(group->child(child));
        }
    }
    return count;
}

void moveFinger(Input& input, int frame) {
    const int move = frame % kMovesInStroke + 1;
    const Point finger = kStrokeStart + kMove * static_cast<float>(move);
    if (move == 1) {
        input.touchDown(kStrokeStart);
    }
    input.touchMove(finger);
    if (move == kMovesInStroke) {
        input.touchUp(finger);
    }
}

void pan(benchmark::State& state) {
    drive::Driver driver({.size = {1920, 1080}});
    driver.login();
    driver.open("ctfBattle");
    Engine& engine = driver.engine();
    const Handle<Node> land = driver.find("land");

    DrawList list;
    std::vector<double> seconds;
    std::size_t mostNodes = 0;
    for ([[maybe_unused]] auto frame : state) {
        seconds.push_back(processorSeconds([&] {
            moveFinger(engine.input, static_cast<int>(seconds.size()));
            driver.step();
            list.reset(engine.screen.area());
            engine.stage.draw(list, {});
        }));
        state.SetIterationTime(seconds.back());
        mostNodes = std::max(mostNodes, countNodes(*land));
    }

    std::ranges::sort(seconds);
    state.counters["p99_ms"] = seconds[seconds.size() * 99 / 100] * 1000;
    state.counters["worst_ms"] = seconds.back() * 1000;
    state.counters["most_nodes"] = static_cast<double>(mostNodes);
    state.counters["requests"] = driver.server().requestCount("/game/conquer/getSellData");
}

BENCHMARK(pan)
    ->Name("conquest/pan")
    ->Iterations(kFrames)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace brimhold
