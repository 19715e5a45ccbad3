// Plays the same tour again and again, and watches the heap.
#include <gtest/gtest.h>
#include <malloc.h>

#include <algorithm>
#include <iostream>

#include "engine/engine.h"
#include "engine/render/draw_list.h"
#include "standin/area.h"
#include "tests/game/run_length.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

constexpr std::int64_t kMostGrowth = 2'000'000;  // bytes
constexpr int kLongRun = 200;                    // tours
// The caches of pictures, letters and game data have nearly filled by then.
constexpr int kWarmUpTours = 20;

// Of the whole process, and so of the stand-in server too.
std::int64_t heapInUse() {
    const auto heap = mallinfo2();
    return static_cast<std::int64_t>(heap.uordblks + heap.hblkhd);
}

class Heap : public GameTest {
protected:
    void tour() {
        server().withAccount([](standin::Context& c) {
            c.account.ap.points = c.account.ap.maximum;
            c.account.p_inventory += 10;
        });
        Scope painter(engine().clock);
        painter.eachFrame([this] { draw(); });
        play("open base\nopen map\nopen normalBattle\nwait node auto\ntap x10");
        driver().waitUntil("the battle's end", [this] {
            return driver().showsNode("result") || driver().canTap("box_1");
        });
        if (driver().canTap("box_1")) {
            play("tap box_1\nwait node result");
        }
        play("open base\nopen inventory2");
    }

private:
    // As the window would, since drawing is what fills the atlas of letters.
    void draw() {
        engine().fonts.trim();
        list_.reset(engine().screen.area());
        engine().stage.draw(list_, {});
    }

    DrawList list_;
};

TEST_F(Heap, DoesNotGrowWithEveryTour) {
    login();
    if (heapInUse() == 0) {
        GTEST_SKIP() << "The sanitizers keep a heap of their own.";
    }
    for (int i = 0; i < kWarmUpTours; ++i) {
        tour();
    }
    const std::int64_t warm = heapInUse();
    const int tours = fromEnvironment("BRIMHOLD_TOURS", 35);
    std::vector<std::int64_t> gains;
    for (int i = kWarmUpTours; i < tours; ++i) {
        const std::int64_t before = heapInUse();
        tour();
        gains.push_back(heapInUse() - before);
    }
    const std::int64_t growth = heapInUse() - warm;
    std::cout << fmt::format("{} kB after tour {}, {:+} kB after tour {}\n", warm / 1000,
                             kWarmUpTours, growth / 1000, tours);
    EXPECT_LT(growth, kMostGrowth);
    // A cache grows now and then, a leak with every tour, the leanest too. So a short run shows it.
    std::ranges::sort(gains);
    EXPECT_LT(gains.at(gains.size() / 4), kMostGrowth / (kLongRun - kWarmUpTours));
}

}  // namespace
}  // namespace brimhold
