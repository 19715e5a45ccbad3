// Drawing the territory map: from the server's record of 10,000 castles to the finished picture.
// `save_ms` is what writing it to its file takes besides, once a day.
#include <benchmark/benchmark.h>

#include <chrono>

#include "conquest/reports/territory_picture.h"
#include "core/fields.h"
#include "core/random.h"
#include "core/storage/files.h"
#include "engine/render/picture_file.h"

namespace brimhold::conquest {
namespace {

constexpr int kWorldSide = 984;
constexpr int kCastles = 10'000;

// Shares the castles out evenly among the guilds; the division drops any remainder. Places are
// drawn independently, so two castles may fall on the same cell. The seed is fixed, so every run
// plots the same record.
Json scatteredCastles() {
    Random random(1);
    Json all = Json::list();
    for (int guild = 1; guild <= kLeadingGuilds; ++guild) {
        Json xy = Json::list();
        for (int castle = 0; castle < kCastles / kLeadingGuilds; ++castle) {
            xy.push(Json::list({random.between(1, kWorldSide), random.between(1, kWorldSide)}));
        }
        all.push(Json::object({{"ucg_idx", guild}, {"xy", xy}}));
    }
    return Json::object({{"ALL", all}, {"MY", Json::list()}});
}

void plotTerritories(benchmark::State& state) {
    const Json record = scatteredCastles();
    // Outlives the loop, because the picture of the last iteration is the one saved below.
    Pixels world;
    for ([[maybe_unused]] auto plot : state) {
        // Reading the record is part of the measured time, and so is the fresh bare world.
        const Territories territories = fromJson<Territories>(record);
        world = bareWorld(kWorldSide);
        for (std::size_t i = 0; i < territories.guilds.size(); ++i) {
            // Colours go by position in the list, so there must be at least as many colours as
            // guilds.
            plotCastles(world, territories.guilds[i].xy, kGuildColours[i]);
        }
        benchmark::DoNotOptimize(world.bytes.data());
    }

    // Saving comes after the loop, so it is timed once by itself and adds nothing to the time of
    // an iteration.
    const files::ScratchFolder folder;
    const auto start = std::chrono::steady_clock::now();
    writePng(world, folder.path() / "territory.png");
    const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
    state.counters["save_ms"] = took.count();
}

BENCHMARK(plotTerritories)->Name("conquest/territory")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace brimhold::conquest
