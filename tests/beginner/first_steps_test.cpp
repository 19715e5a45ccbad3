// A new player's first quarter of an hour, by taps alone. Its pictures go to build/journeys.
#include <fmt/core.h>
#include <gmock/gmock.h>

#include <gmock/gmock.h>
#include <set>

#include "core/random.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "engine/screen.h"
#include "shell/popups/popups.h"
#include "shell/top_bar/top_bar.h"
#include "shell/tutorial/tutorial.h"
#include "standin/folders.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::Gt;
using testing::IsEmpty;

constexpr int kAldric = 1;
constexpr int kElowen = 2;
constexpr int kMira = 3;
constexpr int kWornSword = 2;
constexpr int kOakheartShield = 482;
constexpr int kBotchedShield = 9;  // Its defence.
// followGuide stops at this step, and a guide that was played through sends as many tutorialSet
// requests.
constexpr int kLastMainStep = 14;
// Turns a guide that is stuck into a failure instead of an endless loop.
constexpr int kMostMoves = 400;
// Long enough for a page to take taps, and for its rings to close in.
constexpr Millis kReadingTime = 1600;
constexpr double kAbsences[] = {2, 60, 4 * 3600};  // In seconds.
constexpr Millis kPauses[] = {0, 100, 700, 2000};
constexpr std::string_view kRing = "tutorial_page/image_circle";

class FirstSteps : public GameTest {
protected:
    // The driver's stand-in keeps its saved games in the same folder.
    void startBothPrograms() {
        // A second call finds what the first one saved. The gold compared after a restart shows
        // that progress survives, though the account kind is New again.
        start({.dataDir = folder_.path(), .account = standin::AccountKind::New});
    }

    void restartBothPrograms() {
        // No login here: the saved one must do, and the game comes back on the base page, wherever
        // it was before.
        startBothPrograms();
        play("wait node start\ntap start\nwait page base");
    }

    void shot(std::string_view name) {
        driver().shot(standin::buildFolder() / "journeys" / fmt::format("beginner-{}.png", name));
    }

    // Call it only while the ring is shown, since the result of find is used unchecked.
    Point ringPlace() { return driver().find(kRing)->contentBounds().center(); }

    // What the guide shows: its words, or the place that it wants tapped. Empty for nothing.
    std::string guidePage() {
        // The ring goes before the words when both are shown. Its key is the page and the rounded
        // place, such as "base 120 340", so two rings at one place on one page count as the same.
        if (driver().showsNode(kRing)) {
            const Point place = ringPlace();
            return fmt::format("{} {:.0f} {:.0f}", driver().page(), place.x, place.y);
        }
        return driver().showsNode("tutorial_text") ? driver().textOf("tutorial_text") : "";
    }

    // Does the obvious thing, if there is one.
    void makeMove() {
        // The order matters: with a ring on show, a tap on the centre would not be where the guide
        // wants it, so the words alone are tapped away last.
        if (game().popups.isOpen()) {
            driver().tap("button_ok");
        } else if (driver().showsNode(kRing)) {
            driver().tapAt(ringPlace());
        } else if (driver().showsNode("tutorial_text")) {
            driver().tapAt(kContentCenter);
        } else {
            // Outside the guide's own pages, in order of preference. If none can be tapped, the
            // move does nothing and followGuide looks again after its wait.
            tapAny({"verdict_ready", "box_1", "leave", "auto_off", "button_close"});
        }
    }

    // Does anything that comes to mind, but for giving up the guide.
    void fidget(Random& random) {
        const Box screen = engine().screen.area();
        const Point anywhere{random.real(screen.left, screen.right),
                             random.real(screen.top, screen.bottom)};
        switch (random.between(1, 5)) {
            case 1:
                // Starting on the ring tries whether a swipe from the wanted place upsets the
                // guide.
                driver().drag(driver().showsNode(kRing) ? ringPlace() : anywhere, anywhere);
                break;
            case 2:
                engine().input.wheel(driver().showsNode(kRing) ? ringPlace() : anywhere, -3);
                break;
            case 3:
                driver().back();
                break;
            case 4:
                driver().suspend(random.pick(kAbsences));
                break;
            default:
                // Half the bar's height below the top edge, so the tap falls on the top bar at a
                // random x.
                driver().tapAt({anywhere.x, screen.top + kTopBarHeight / 2});
        }
        driver().wait(random.pick(kPauses));
        // Declines a question that the move may have raised, so that the guide is not given up by
        // accident.
        tapAny({"button_cancel", "exit_cancel"});
    }

    void tapAny(std::initializer_list<std::string_view> nodes) {
        // At most one node is tapped, the first in the list that can be, and none is no failure.
        const auto node = std::ranges::find_if(nodes, [&](auto n) { return driver().canTap(n); });
        if (node != nodes.end()) {
            driver().tap(*node);
        }
    }

    // Until the main steps are done and the guide is silent. `onPage` hears once of each page, and
    // may restart the game.
    void followGuide(const std::function<void()>& onPage = [] {}) {
        for (int move = 0; move < kMostMoves; ++move) {
            driver().settle();
            // The wait comes before the page is read, so what is read has had time to appear and
            // to take a tap.
            driver().wait(kReadingTime);
            const std::string page = guidePage();
            // Both are needed: the guide may fall silent between two steps, and at the last step
            // it may still have words to show. Once the main steps are done, a later call only
            // clears what the guide says about a new page.
            if (page.empty() && game().tutorial.tutoIng() == kLastMainStep) {
                return;
            }
            // The first sight of a page goes to onPage and makes no move, because a restart there
            // may change what is on screen. The page is read afresh in the next round and, being
            // known by now, is acted on. A new page thus takes two rounds of the 400.
            if (!page.empty() && seen_.insert(page).second) {
                onPage();
            } else {
                makeMove();
            }
        }
        // FAIL leaves only this method, so callers that cannot go on wrap the call in
        // ASSERT_NO_FATAL_FAILURE.
        FAIL() << "the guide is stuck after step " << game().tutorial.tutoIng();
    }

    void expectEveryMainTextRead() {
        for (const TutorialPage& page : data().guidance.tutorialPages()) {
            // Only pages with t_com set and words of their own are looked for. The name is filled
            // in first, because seen_ holds the words as they were shown.
            if (page.t_com && !page.t_text.empty()) {
                EXPECT_THAT(seen_,
                            Contains(replaceAll(page.t_text, "%NAME", data().player->p_username)));
            }
        }
    }

    void expectLessonsLearnt() {
        const int aldric = data().heroes.findKind(kAldric).value().unit_idx;
        EXPECT_THAT(data().items.wornBy(aldric), Contains(Field(&Item::id, kWornSword)));
        // The guide calls it a fine shield, so it must not be the worst of its kind.
        EXPECT_THAT(data().items.ofKind(kOakheartShield),
                    ElementsAre(Field(&Item::def, Gt(kBotchedShield))));
        EXPECT_TRUE(data().heroes.findKind(kMira));
    }

    // The heroes fight by themselves.
    bool winsBattle() {
        // The result stays open afterwards, so the caller picks "next", "leave" or "retry".
        driver().waitPage("normalBattle");
        driver().waitUntil("the battle's end", [this] {
            // The box may come up before the battle can be left, so it is tapped on each look,
            // every half second.
            tapAny({"box_1"});
            driver().wait(500);
            return driver().canTap("leave");
        });
        // A win is told by what is absent: only a lost battle offers to revive.
        return !driver().showsNode("revive");
    }

    void reachFirstBoss() {
        // The battle of the first uncleared stage must already be starting. With stage 1 cleared,
        // the loop wins stages 2 up to the one before the boss. It ends on the way into the boss
        // battle, which the caller judges with winsBattle.
        for (int stage = data().progress.stagesCleared(1) + 1; stage < kStagesInChapter; ++stage) {
            ASSERT_TRUE(winsBattle()) << "stage " << stage;
            play("tap next\nwait page movepageScene");
        }
    }

    // Without this, pages known from an earlier run would not reach onPage again.
    void forgetPages() { seen_.clear(); }

private:
    // Lives as long as the test, so each restart within it finds the same saved games.
    files::ScratchFolder folder_;
    std::set<std::string> seen_;
};

TEST_F(FirstSteps, FromTheFirstStartToTheOpeningOfTheHall) {
    startBothPrograms();
    login();
    ASSERT_NO_FATAL_FAILURE(followGuide());
    expectEveryMainTextRead();
    expectLessonsLearnt();
    EXPECT_EQ(data().items.ofKind(kWornSword).front().upgrade, 1);
    EXPECT_TRUE(driver().showsNode("lock_herohall"));

    play("tap world_map\nwait page map\ntap chapter_1\nwait page dungeon");
    // The main steps are over, so this only reads what the guide says on first coming to the page.
    followGuide();
    play("tap stage_2\nwait page battlePositionCommon");
    followGuide();
    // The node is named after the hero's own index, which is looked up because it differs from the
    // kind.
    driver().tap(fmt::format("hero_{}", data().heroes.findKind(kMira).value().unit_idx));
    play("tap target_2\nwait 1000");
    shot("party");
    driver().tap("start");
    ASSERT_NO_FATAL_FAILURE(reachFirstBoss());
    ASSERT_TRUE(winsBattle());
    driver().tap("leave");

    play("wait node chapter_clear\nwait 1000");
    shot("chapter-clear");
    play("tap confirm\nwait node chapter_opened\nwait 500");
    shot("chapter-opened");
    play("tap button_ok\nwait node unlock_show\nwait node confirm_popup\nwait 500");
    shot("hall-opened");
    play("tap button_ok\nwait node attendance\ntap close_attendance\nwait 500");
    EXPECT_TRUE(driver().canTap("herohall"));
    EXPECT_THAT(driver().missingContent(), IsEmpty());

    // Taken before the restart, to compare with what is loaded after it.
    const auto gold = data().player->p_gold;
    startBothPrograms();
    login();
    EXPECT_EQ(data().player->p_gold, gold);
    expectLessonsLearnt();
    play("tap herohall\nwait page heroTempleSetting2");
    followGuide();
    play("tap icon_menu_hero_hire\nwait page heroHire\ntap kind_2\ntap hire\ntap button_ok");
    driver().waitUntil("Elowen", [this] { return data().heroes.findKind(kElowen).has_value(); });
}

TEST_F(FirstSteps, TheGuideGoesOnAfterARestartAtAnyOfItsPages) {
    startBothPrograms();
    login();
    // Each page brings one restart, for it is known from then on and the guide must lead on from
    // it.
    ASSERT_NO_FATAL_FAILURE(followGuide([this] { restartBothPrograms(); }));
    expectLessonsLearnt();
}

TEST_F(FirstSteps, WhoSwipesLeavesAndOpensWindowsStillReachesTheEnd) {
    for (const int seed : {1, 2, 3}) {
        SCOPED_TRACE(seed);
        Random random(seed);
        // Each seed gets a new game without the shared folder, so its requests are counted from
        // zero.
        start({.account = standin::AccountKind::New});
        login();
        forgetPages();
        ASSERT_NO_FATAL_FAILURE(followGuide([&] {
            for (int i = 0; i < 4; ++i) {
                fidget(random);
            }
        }));
        // A guide that was given up on the way would not have sent one request for each step.
        EXPECT_EQ(server().requestCount("/game/main/tutorialSet"), kLastMainStep) << "skipped";
    }
}

TEST_F(FirstSteps, ARefusalDoesNotHoldUpTheGuide) {
    startBothPrograms();
    login();
    for (const char* path :
         {"/game/battle/dungeonSet_new", "/game/item/wearItemCheck_new",
          "/game/item/upgradeItem_new", "/game/item/makeItem_new", "/game/hero/heroEmploy"}) {
        server().spoil(path, standin::Spoil::Refuse);
    }
    // Not asserted: a stuck guide is still recorded as a failure, and the check below runs all the
    // same.
    followGuide();
    EXPECT_TRUE(data().heroes.findKind(kMira));
}

TEST_F(FirstSteps, WhoSkipsTheGuideIsStoppedByTheFirstBossUntilHeTakesUpTheSword) {
    startBothPrograms();
    login();
    play("tap button_tutorial_skip\ntap button_ok\nwait 1000\nwait page base");
    play("tap world_map\nwait page map\ntap chapter_1\nwait page dungeon");
    // followGuide returns only at the last main step, so this also shows that skipping has moved
    // the guide there.
    followGuide();
    play("tap stage_1\nwait page battlePositionCommon");
    followGuide();
    driver().tap(fmt::format("hero_{}", data().heroes.findKind(kAldric).value().unit_idx));
    // Tapping auto_off lets the heroes fight by themselves, which winsBattle relies on from here
    // on.
    play(
        "tap target_1\ntap start\nwait page normalBattle\nwait node auto_off\nwait 5000\ntap "
        "auto_off");
    ASSERT_NO_FATAL_FAILURE(reachFirstBoss());
    // The boss has to win while the sword is unworn, or the sword would prove nothing.
    ASSERT_FALSE(winsBattle());

    play(
        "tap leave\ntap button_up_equipment\nwait page inventory2\ntap item_grid/cell_1\ntap "
        "\"Equip\"");
    // A unit_index other than 0 means that a hero wears the sword. Leaving earlier could start the
    // battle without it.
    driver().waitUntil("the sword in hand",
                       [this] { return data().items.ofKind(kWornSword).front().unit_index != 0; });
    play("back\nwait page dungeon\ntap stage_10\nwait page battlePositionCommon\ntap start");
    bool isWon = winsBattle();
    // Up to three tries in all, since even with the sword a single battle may be lost.
    for (int attempt = 2; attempt <= 3 && !isWon; ++attempt) {
        driver().tap("retry");
        isWon = winsBattle();
    }
    EXPECT_TRUE(isWon);
}

}  // namespace
}  // namespace brimhold
