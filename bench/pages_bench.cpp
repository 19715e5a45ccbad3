// Opens every page for a veteran with 120 items in the bag, in a client that has just logged in.
//
// The time is that of the longest frame from the call until the page has settled: logic and draw
// list, in processor time. It should stay below 50 ms, three frames. `pictures_ms` is the most that
// one frame spends besides on decoding pictures that it is the first to show.

#include <benchmark/benchmark.h>

#include <set>

#include "app/page_list.h"
#include "bench/processor_time.h"
#include "engine/engine.h"
#include "engine/render/draw_list.h"
#include "shell/game.h"
#include "shell/navigation/page_table.h"
#include "standin/area.h"
#include "tools/drive/driver.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold {
namespace {

constexpr int kItemsInBag = 120;
constexpr int kGearLevel = 30;
// Long enough for the loading page to hand over to a battle, and for the battle to begin.
constexpr int kFramesWatched = 8 * kStepsPerSecond;

void fillBag(standin::Context& c) {
    const std::vector<int> gear = standin::ordinaryGear(c.tables, kGearLevel);
    while (c.account.p_inventory - standin::freeBagPlaces(c.account) < kItemsInBag) {
        standin::giveItems(c, c.random.pick(gear), 1);
    }
}

// Does what the window does for a frame, short of rasterising.
class Painter {
public:
    explicit Painter(Engine& engine) : engine_(engine) {}

    void compose() {
        engine_.fonts.trim();
        list_.reset(engine_.screen.area());
        engine_.stage.draw(list_, {});
    }

    void decodeNewPictures() {
        for (const DrawList::Batch& batch : list_.batches()) {
            const Material& material = batch.material;
            if (material.texture != nullptr && material.texture->pixels().empty() &&
                decoded_.emplace(material.texture->shared_from_this(), material.detail).second) {
                benchmark::DoNotOptimize(material.texture->read(material.detail));
            }
        }
    }

private:
    Engine& engine_;
    DrawList list_;
    std::set<std::pair<TextureRef, Detail>> decoded_;
};

drive::Driver& freshClient() {
    // One server and one download serve all pages.
    static drive::Driver driver;
    driver.server().withAccount(fillBag);
    driver.restartClient();
    driver.login();
    return driver;
}

void openPage(benchmark::State& state, const std::string& page) {
    for ([[maybe_unused]] auto opening : state) {
        drive::Driver& driver = freshClient();
        Painter painter(driver.engine());
        painter.compose();
        painter.decodeNewPictures();

        double longest = 0;
        double pictures = 0;
        for (int frame = 0; frame < kFramesWatched; ++frame) {
            const double took = processorSeconds([&] {
                if (frame == 0) {
                    drive::openSample(driver.game(), page);
                }
                driver.step();
                painter.compose();
            });
            longest = std::max(longest, took);
            pictures = std::max(pictures, processorSeconds([&] { painter.decodeNewPictures(); }));
        }
        state.SetIterationTime(longest);
        state.counters["pictures_ms"] = pictures * 1000;
    }
}

bool registerPages() {
    PageTable table;
    app::registerAllPages(table);
    for (const std::string& page : table.names()) {
        benchmark::RegisterBenchmark(("page/" + page).c_str(), openPage, page)
            ->Iterations(1)
            ->UseManualTime()
            ->Unit(benchmark::kMillisecond);
    }
    return true;
}

[[maybe_unused]] const bool kRegistered = registerPages();

}  // namespace
}  // namespace brimhold
