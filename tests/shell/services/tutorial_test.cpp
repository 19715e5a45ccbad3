/*
 * Drives the tutorial from tables of TutorialPage rows, in which pages that share a t_num form one
 * step. The first test questions such a table directly. The others install one with setTutorial,
 * call check for an area and play on with taps, targets and keys. Targets are registered with
 * getTarget, and a screen says with goNext that its button was used. Finished main steps are
 * reported to the server under kReport, and tutoIng gives the number of the last one.
 */
#include "engine/engine.h"
#include "shell/popups/popups.h"
#include "shell/tutorial/steps.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

using Type = TutorialPageType;
using Area = TutorialArea;

constexpr std::string_view kReport = "/game/main/tutorialSet";

TutorialPage mainPage(int step, Area area, TutorialPageType type, std::string target = {},
                      std::string text = {}) {
    return {.t_type = type,
            .t_area = codeOf(area),
            .t_img = 1,
            .t_img_type = 1,
            .t_target = std::move(target),
            .t_text = std::move(text),
            .t_num = step,
            .t_com = true};
}

TEST(TutorialSteps, TheLowestPendingStepOfTheAreaAndChapterIsDue) {
    // Step 9 needs stage 5 and step 2, which is done. At stage 4 it drops out and step 10 is
    // found, although it waits for 9: pendingStep leaves that question to awaitsPrerequisite. Step
    // 11 does not wait, since no page has the number 77 it asks for.
    const std::vector<TutorialPage> pages = {
        {.t_area = 13, .t_chapter = 1, .t_done = true, .t_num = 2},
        {.t_area = 13, .t_chapter = 1, .t_num = 10, .t_term = 9},
        {.t_area = 13, .t_chapter = 1, .t_stage = 5, .t_num = 9, .t_term = 2},
        {.t_area = 13, .t_chapter = 2, .t_num = 11, .t_term = 77},
    };
    const auto due = [&](ChapterReached reached) {
        const auto step = pendingStep(pages, Area::Chapter, reached);
        return step.empty() ? 0 : step.front().t_num;
    };
    EXPECT_EQ(due({1, 5}), 9);
    EXPECT_EQ(due({1, 4}), 10);
    EXPECT_EQ(due({3, 9}), 0);
    EXPECT_FALSE(nextMainStep(pages));
    EXPECT_TRUE(awaitsPrerequisite(pages, pages[1]));
    EXPECT_FALSE(awaitsPrerequisite(pages, pages[2]));
    EXPECT_FALSE(awaitsPrerequisite(pages, pages[3]));
}

class TutorialTest : public ShellTest {
protected:
    Tutorial& tutorial() { return game().tutorial; }

    // Down and up follow each other with no frame between, right after the given number of frames,
    // so a limit can be tested to a single frame.
    void tapAfter(int frames, Point at = {480, 300}) {
        steps(frames);
        engine().input.touchDown(at);
        engine().input.touchUp(at);
    }
};

TEST_F(TutorialTest, PagesIgnoreHastyTapsAndTheLastOneReportsTheStep) {
    setTutorial({mainPage(1, Area::Home, Type::Dialogue, "", "Hail %NAME, %NAME!"),
                 mainPage(1, Area::Home, Type::Dialogue, "", "Second"),
                 mainPage(1, Area::Home, Type::PointWithTextAbove, "", "Last")});
    // A percent sign in the name must come out as it stands, in both places.
    game().data.player.edit([](Personal& personal) { personal.p_username = "Kim%1"; });
    tutorial().reset();
    ASSERT_TRUE(tutorial().check(Area::Home));
    // A page takes no tap at first: here one after 58 frames is too early and one after 59 counts,
    // while the next page refuses at 18 and turns at 19.
    tapAfter(58);
    EXPECT_EQ(driver().textOf("tutorial_text"), "Hail Kim%1, Kim%1!");
    tapAfter(1);
    tapAfter(18);
    EXPECT_EQ(driver().textOf("tutorial_text"), "Second");
    EXPECT_EQ(tutorial().tutoIng(), 0);

    tapAfter(1);
    driver().settle();
    // The step counts as done when its last page appears, not when that page is tapped away.
    EXPECT_EQ(tutorial().tutoIng(), 1);
    EXPECT_THAT(server().lastRequest(kReport), testing::StartsWith("t_num=1&t_com=1&"));
    EXPECT_FALSE(driver().showsNode("button_tutorial_skip"));
    tapAfter(20);
    EXPECT_FALSE(tutorial().running());
    EXPECT_FALSE(tutorial().check(Area::Home));
}

TEST_F(TutorialTest, AStepOfWhichAPartWasDoneStillEnds) {
    TutorialPage done = mainPage(1, Area::Home, Type::Dialogue, "", "Done");
    done.t_done = true;
    setTutorial({done, mainPage(1, Area::Home, Type::Dialogue, "", "Pending")});
    // The pending page is both the first and the last to be shown, so the step ends without a tap.
    ASSERT_TRUE(tutorial().check(Area::Home));
    EXPECT_FALSE(tutorial().mainStepDue());
}

TEST_F(TutorialTest, AForcedTapLetsOnlyTheTargetThrough) {
    // No target named absent is registered, so its page is passed over and the guide starts at the
    // door.
    setTutorial({mainPage(1, Area::Home, Type::ForcedTap, "absent"),
                 mainPage(1, Area::Home, Type::ForcedTap, "door"),
                 mainPage(1, Area::Home, Type::Dialogue, "", "Inside"),
                 mainPage(1, Area::Home, Type::Dialogue)});
    const auto door = canvas().group({300, 200}).rect({100, 100}, {300, 300});
    canvas().button(door, [this] { tutorial().goNext("door"); });
    tutorial().getTarget("door", door);
    tutorial().goNext("door");
    tutorial().check(Area::Home);

    // The door is centred on 300 + 100 = 400 and reaches to 550, yet a tap 40 to the right is
    // refused and one at 39 goes through: only a small space around the centre is open.
    tapAfter(60, {440, 300});
    EXPECT_EQ(driver().find("icon_hand")->position(), Point(420, 310));
    EXPECT_FALSE(driver().showsText("Inside"));
    tapAfter(1, {439, 300});
    EXPECT_EQ(driver().textOf("tutorial_text"), "Inside");
}

TEST_F(TutorialTest, ASwipeOnTheTargetIsATapAndDoesNotScrollItAway) {
    setTutorial({mainPage(1, Area::Home, Type::ForcedTap, "row")});
    const auto list = canvas().scrollView({.area = {200, 100, 400, 300}, .contentLength = 900});
    const auto row = canvas().on(list->content()).rect({100, 100}, {200, 80});
    canvas().scrollButton(row, note("row"));
    tutorial().getTarget("row", row);
    tutorial().check(Area::Home);
    driver().settle();
    // This drag starts 60 below the row's centre, outside its height of 80, and must do nothing.
    // The second one starts on the row.
    driver().drag({300, 260}, {300, 120});
    EXPECT_THAT(noted(), IsEmpty());
    driver().drag({300, 200}, {300, 120});
    EXPECT_THAT(noted(), ElementsAre("row"));
    EXPECT_EQ(list->offset(), 0);
}

TEST_F(TutorialTest, WhenATargetIsGoneTheGuidePointsAgainAtTheOneThatLedThere) {
    setTutorial({mainPage(1, Area::Home, Type::ForcedTap, "door"),
                 mainPage(1, Area::Home, Type::ForcedTap, "chest"),
                 mainPage(1, Area::Home, Type::Dialogue, "", "Rich!")});
    Handle<Node> chest;
    auto door = canvas().rect({100, 100}, {50, 50});
    tutorial().getTarget("door", door);
    canvas().button(door, [&] {
        chest = canvas().rect({500, 300}, {50, 50});
        tutorial().getTarget("chest", chest);
        tutorial().goNext("door");
    });
    const auto pointsAt = [this] { return driver().find("image_circle")->position(); };
    tutorial().check(Area::Home);
    // Each round ends where it began, at the door. Four rounds exceed the three fruitless taps
    // that end a guide in the next test, so taps that lead on must not be counted as such.
    for (int round = 0; round < 4; ++round) {
        tapAfter(1, {300, 500});
        tapAfter(1, {100, 100});
        EXPECT_EQ(pointsAt(), Point(500, 300));
        chest.remove();
        steps(1);
        EXPECT_EQ(pointsAt(), Point(100, 100));
    }
    // With both targets gone neither forced tap can be made, and the guide moves on to the
    // dialogue.
    door.remove();
    steps(1);
    EXPECT_EQ(driver().textOf("tutorial_text"), "Rich!");
}

TEST_F(TutorialTest, ATargetThatLeadsNowhereLetsThePlayerGo) {
    setTutorial({mainPage(1, Area::Home, Type::ForcedTap, "sealed")});
    tutorial().getTarget("sealed", canvas().rect({100, 100}, {50, 50}));
    tutorial().check(Area::Home);
    for (int tap = 0; tap < 3; ++tap) {
        tapAfter(60, {100, 100});
        tapAfter(60, {500, 500});
        // The third round without a goNext ends the guide. The step is still reported, once.
        EXPECT_EQ(tutorial().running(), tap < 2);
    }
    driver().settle();
    EXPECT_EQ(server().requestCount(kReport), 1);
}

// Each table with what the rules of the first steps should make of it.
TEST_F(TutorialTest, HeroesAreHeldBackOnlyWhileAStepThatBringsTheSecondIsDue) {
    const auto ends = [](int step) { return mainPage(step, Area::Home, Type::Dialogue); };
    TutorialPage done = ends(5);
    done.t_done = true;
    // A pending step 13 still holds the heroes back, 14 no longer does, and a done step has no
    // say.
    const std::pair<std::vector<TutorialPage>, bool> cases[] = {
        {{}, false}, {{done}, false}, {{done, ends(13)}, true}, {{done, ends(14)}, false}};
    for (const auto& [pages, heldBack] : cases) {
        setTutorial(pages);
        EXPECT_EQ(tutorial().onlyStartingHero(), heldBack) << pages.size();
    }
}

TEST_F(TutorialTest, AHintLeavesTheBackKeyToThePage) {
    TutorialPage hint = mainPage(20, Area::Arena, Type::Dialogue);
    hint.t_com = false;
    setTutorial({hint, hint});
    visit("arena");
    ASSERT_TRUE(tutorial().check(Area::Arena));
    // On a main page the back key brings up the question about skipping; on a hint it must leave
    // the page as usual.
    driver().back();
    driver().waitPage("base");
    EXPECT_FALSE(tutorial().running());
    EXPECT_FALSE(game().popups.isOpen());
}

TEST_F(TutorialTest, AHandNearTheRightEdgeIsMirroredAndOneThatStaysOnlyBounces) {
    setTutorial(std::vector(3, mainPage(1, Area::Home, Type::PointWithTextBelow, "corner")));
    tutorial().getTarget("corner", canvas(), {920, 100});
    tutorial().check(Area::Home);
    driver().wait(500);
    // The hand stands 20 beside and 10 below its target. Here the 20 goes to the left instead of
    // the right, and the scale is negated to match.
    EXPECT_EQ(driver().find("icon_hand")->position(), Point(900, 110));
    EXPECT_EQ(driver().find("icon_hand")->xScale, -1);

    tapAfter(60);
    EXPECT_EQ(driver().find("icon_hand")->position(), Point(900, 110));
    // The next page has the same target, so only the size changes, and the mirrored sign must
    // survive that.
    EXPECT_FLOAT_EQ(driver().find("icon_hand")->xScale, -1.2F);
}

TEST_F(TutorialTest, AJumpEndsItsStepAndAnActionPageRunsTheScreensAction) {
    setTutorial({mainPage(1, Area::Home, Type::Jump, "normalBattle"),
                 mainPage(1, Area::Home, Type::Dialogue),
                 mainPage(2, Area::StageBattle, Type::Dialogue),
                 mainPage(2, Area::StageBattle, Type::Action)});
    tutorial().check(Area::Home);
    // The jump ends step 1 although a dialogue page of that step was still to come.
    driver().waitPage("normalBattle");
    EXPECT_EQ(tutorial().tutoIng(), 1);

    ASSERT_TRUE(tutorial().check(Area::StageBattle));
    // The screen hands over its action while the dialogue is still up. The tap turns to the action
    // page, which runs it at once and ends the step.
    tutorial().goAction(scope(), note("fight"));
    tapAfter(60);
    EXPECT_THAT(noted(), ElementsAre("fight"));
    EXPECT_EQ(tutorial().tutoIng(), 2);
    EXPECT_FALSE(driver().showsNode("tutorial_next"));
}

TEST_F(TutorialTest, OnlyTheHomePageSendsThePlayerToTheNextStep) {
    setTutorial({mainPage(1, Area::Crafting, Type::Dialogue)});
    visit("normalBattle");
    EXPECT_FALSE(tutorial().check(Area::StageBattle));
    driver().wait(500);
    EXPECT_FALSE(driver().showsNode("tutorial_move_notice"));

    visit("arena");
    EXPECT_FALSE(tutorial().check(Area::Arena));
    driver().waitText("Brannoc waits for you");
    driver().wait(1100);
    EXPECT_FALSE(driver().showsNode("tutorial_move_notice"));
    EXPECT_EQ(driver().page(), "arena");

    tutorial().check(Area::Arena);
    visit("base");
    EXPECT_FALSE(driver().showsNode("tutorial_move_notice"));

    tutorial().check(Area::Home);
    driver().waitNode("tutorial_move_notice");
    // The back key does not call off the move: itemCreate opens over forgeSetting all the same.
    engine().input.back();
    driver().waitPage("itemCreate");
    EXPECT_EQ(engine().pages.pageName(), "forgeSetting");

    // The guide is over there, and the key leads back as from anywhere.
    setTutorial({});
    tutorial().reset();
    for (const std::string page : {"forgeSetting", "base"}) {
        driver().back();
        EXPECT_EQ(driver().page(), page);
        EXPECT_EQ(game().popups.confirmCount(), 0);
    }
}

TEST_F(TutorialTest, TheFirstBattleBeginsAnewForWhoLeftIt) {
    setTutorial({mainPage(1, Area::StageBattle, Type::Dialogue)});
    tutorial().check(Area::Home);
    // It asks the server for a battle. An earlier start record is not played again.
    driver().waitPage("movepageScene");
}

TEST_F(TutorialTest, TheSkipCountsOnlyWhenTheServerAgrees) {
    setTutorial({mainPage(1, Area::Arena, Type::Dialogue), mainPage(1, Area::Arena, Type::Dialogue),
                 mainPage(14, Area::Home, Type::Dialogue),
                 mainPage(15, Area::Home, Type::Dialogue)});
    visit("arena");
    tutorial().check(Area::Arena);
    // The first button_ok agrees to the skip, the second closes the refusal, and the guide must
    // then still be running. The refusal holds for one request, so the later try succeeds.
    server().spoil(std::string(kReport), standin::Spoil::Refuse);
    driver().back();
    driver().tap("button_ok");
    driver().settle();
    driver().tap("button_ok");
    EXPECT_TRUE(tutorial().onlyStartingHero());
    EXPECT_TRUE(tutorial().running());

    driver().tap("button_tutorial_skip");
    driver().tap("button_ok");
    driver().waitPage("base");
    // The skip goes from step 1 straight to 14, and not on to 15.
    EXPECT_EQ(tutorial().tutoIng(), 14);
    EXPECT_THAT(server().lastRequest(kReport), testing::StartsWith("t_num=14&t_com=1&"));
    EXPECT_FALSE(tutorial().running());
    EXPECT_TRUE(game().topBar.isShown());
}

TEST_F(TutorialTest, AMainStepThatCanNeverStartCanStillBeSkipped) {
    TutorialPage waitsForItself = mainPage(99, Area::Arena, Type::Dialogue);
    // A step that waits for itself can never meet its own condition, so check does not start it.
    waitsForItself.t_term = 99;
    setTutorial({waitsForItself});
    visit("arena");
    EXPECT_FALSE(tutorial().check(Area::Arena));

    driver().tap("button_tutorial_skip");
    driver().tap("button_ok");
    driver().waitPage("base");
    EXPECT_FALSE(nextMainStep(data().guidance.tutorialPages()));
}

}  // namespace
}  // namespace brimhold
