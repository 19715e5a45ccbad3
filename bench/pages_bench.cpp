// Opens every page for a veteran with 120 items in the bag, in a client that has just logged in.
//
// The time is that of the longest frame from the call until the page has settled: logic, draw list,
// and the decoding of the pictures that it is the first to show. It should stay below 16.7 ms.
// `pictures_ms` is the most that one frame spends on decoding. A battle counts from the moment its
// cover has gone. Decoding, on several processors, is timed by the clock; the rest in processor
// time, since the driver's steps wait for the server.
//
// `page/` draws as a window of 960 x 640 does, and `page1080/` as one of 1920 x 1080.

#include <benchmark/benchmark.h>

#include <chrono>
#include <set>

#include "app/page_list.h"
#include "bench/processor_time.h"
#include "engine/engine.h"
#include "engine/render/side_by_side.h"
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
// Long enough for most fights to come to their result.
constexpr int kFightFrames = 180 * kStepsPerSecond;
constexpr std::pair<const char*, float> kWindows[]{{"page/", 1}, {"page1080/", 1080.0F / 640}};

void fillBag(standin::Context& c) {
    const std::vector<int> gear = standin::ordinaryGear(c.tables, kGearLevel);
    c.account.p_inventory = kItemsInBag;
    while (standin::freeBagPlaces(c.account) > 0) {
        standin::giveItems(c, c.random.pick(gear), 1);
    }
}

// Does what the window does for a frame, short of rasterising.
class Painter {
public:
    Painter(Engine& engine, float magnification)
        : engine_(engine), toPixels_(Transform::of({}, 0, magnification, magnification)) {}

    void compose() {
        engine_.fonts.trim();
        list_.reset(toPixels_(engine_.screen.area()));
        engine_.stage.draw(list_, {.transform = toPixels_});
    }

    // Gives the seconds that it takes.
    double decodeNewPictures() {
        std::vector<Material> unread;
        const auto want = [&](const Material& material) {
            if (material.texture != nullptr && material.texture->pixels().empty() &&
                decoded_.emplace(material.texture->shared_from_this(), material.detail).second) {
                unread.push_back(material);
            }
        };
        for (const DrawList::Batch& batch : list_.batches()) {
            want(batch.material);
        }
        std::ranges::for_each(list_.keptReady(), want);
        const auto start = std::chrono::steady_clock::now();
        readSideBySide(std::move(unread), [](const Material&, const Pixels& pixels) {
            benchmark::DoNotOptimize(pixels.bytes.data());
        });
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }

private:
    Engine& engine_;
    Transform toPixels_;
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

bool isBattle(Engine& engine) {
    return static_cast<bool>(engine.stage.find("field"));
}

bool isCovered(Engine& engine) {
    return engine.stage.find("loading_panel") || engine.stage.find("versus");
}

void openPage(benchmark::State& state, const std::string& page, float magnification) {
    for ([[maybe_unused]] auto opening : state) {
        drive::Driver& driver = freshClient();
        Painter painter(driver.engine(), magnification);
        painter.compose();
        painter.decodeNewPictures();

        double longest = 0;
        double pictures = 0;
        for (int frame = 0, last = kFramesWatched; frame < last; ++frame) {
            const double took = processorSeconds([&] {
                if (frame == 0) {
                    drive::openSample(driver.game(), page);
                }
                driver.step();
                painter.compose();
            });
            const double decoding = painter.decodeNewPictures();
            longest = std::max(longest, took + decoding);
            pictures = std::max(pictures, decoding);
            if (isBattle(driver.engine()) && isCovered(driver.engine())) {
                longest = pictures = 0;
                last = frame + kFightFrames;
            }
        }
        state.SetIterationTime(longest);
        state.counters["pictures_ms"] = pictures * 1000;
    }
}

bool registerPages() {
    PageTable table;
    app::registerAllPages(table);
    for (const std::string& page : table.names()) {
        for (const auto& [prefix, magnification] : kWindows) {
            benchmark::RegisterBenchmark((prefix + page).c_str(), openPage, page, magnification)
                ->Iterations(1)
                ->UseManualTime()
                ->Unit(benchmark::kMillisecond);
        }
    }
    return true;
}

[[maybe_unused]] const bool kRegistered = registerPages();

}  // namespace
}  // namespace brimhold
