/*
 * Opens confirm popups, modals, help, the loading panel and banners, closes them by button, key or
 * page move, and checks which actions ran. Actions are usually made by note(), so noted() shows
 * both what ran and in which order, and heard() shows the clicks. Confirm popups take the scope of
 * the page that asks, which ties their actions to the life of that page, while modals and banners
 * are watched through their handles.
 */
#include "shell/popups/banners.h"
#include "shell/popups/help_popup.h"
#include "shell/popups/loading_panel.h"
#include "shell/popups/modal.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

using PopupsTest = ShellTest;
using Type = ConfirmOptions::Type;

// For a Normal popup, OK and Enter run the action, or the cancel action if there is none. The back
// key runs the action too, unless isNotCancellable is set, and then the popup closes without
// running anything. A Confirm popup without an action runs nothing on OK, while its cancel button
// and the back key run the cancel action.
TEST_F(PopupsTest, EachWayOfClosingRunsItsAction) {
    struct Case {
        Type type;
        bool withAction;
        bool isNotCancellable;
        std::string close;
        std::vector<std::string> ran;
    };
    const Case cases[] = {
        {Type::Normal, true, false, "button_ok", {"action"}},
        {Type::Normal, true, false, "back", {"action"}},
        {Type::Normal, true, true, "back", {}},
        {Type::Normal, true, true, "Enter", {"action"}},
        {Type::Normal, false, false, "Enter", {"cancel"}},
        {Type::Normal, false, false, "button_ok", {"cancel"}},
        {Type::Normal, false, false, "back", {}},
        {Type::Confirm, true, false, "button_ok", {"action"}},
        {Type::Confirm, false, false, "button_ok", {}},
        {Type::Confirm, true, false, "button_cancel", {"cancel"}},
        {Type::Confirm, true, false, "back", {"cancel"}},
    };
    for (const Case& each : cases) {
        // The trace is the index of the row, found by pointer difference. This works because each
        // is a reference into the array and not a copy.
        SCOPED_TRACE(&each - cases);
        game().popups.confirmCheck(scope(), {.msg = "Well?",
                                             .type = each.type,
                                             .action = each.withAction ? note("action") : Action(),
                                             .cancelAction = note("cancel"),
                                             .isNotCancellable = each.isNotCancellable});
        if (each.close == "back") {
            driver().back();
        } else if (each.close == "Enter") {
            engine().input.press(EditKey::Enter);
        } else {
            driver().tap(each.close);
        }
        EXPECT_EQ(noted(), each.ran);
        // Buttons and Enter make one click, the back key none. Reading the sounds also clears them
        // for the next row.
        EXPECT_EQ(heard().size(), each.close == "back" ? 0 : 1);
        EXPECT_FALSE(game().popups.isOpen());
    }
}

// A question with two answers has no obvious default, so Enter neither picks one nor closes the
// popup.
TEST_F(PopupsTest, EnterLeavesAChoiceToThePlayer) {
    game().popups.confirm(scope(), "Buy?", note("bought"), note("kept"));
    engine().input.press(EditKey::Enter);
    EXPECT_THAT(noted(), IsEmpty());
    EXPECT_TRUE(game().popups.isOpen());
}

TEST_F(PopupsTest, EnterPressesTheOnlyButtonOnceNothingCoversIt) {
    const auto popup = openModal(game(), {.onClose = note("read")});
    // soleCloser() marks this as the one button of the modal, which is what lets Enter press it.
    popup->window().labelledButton({.text = "OK"}, {}, popup->soleCloser());
    game().popups.confirm(scope(), "Buy?", note("bought"), note("kept"));
    // The question lies above the modal, so Enter reaches neither. Once the back key has cancelled
    // the question, the same key closes the modal.
    engine().input.press(EditKey::Enter);
    EXPECT_THAT(noted(), IsEmpty());
    driver().back();
    engine().input.press(EditKey::Enter);
    EXPECT_THAT(noted(), ElementsAre("kept", "read"));
}

// A choice needs a press that both begins and ends on the same button while the popup is open.
TEST_F(PopupsTest, AFingerThatWasDownBeforeOrSlidesAlongChoosesNothing) {
    const auto ask = [this] { game().popups.confirm(scope(), "Buy?", note("bought")); };
    ask();
    // The position is measured while the first popup is open. The second has the same text and so
    // the same layout, which lets the finger go down there before it exists.
    const Point ok = driver().find("button_ok")->contentBounds().center();
    driver().drag(driver().find("button_cancel")->contentBounds().center(), ok);
    // No cancel action was given, so closing by the back key notes nothing that could hide a wrong
    // choice.
    driver().back();

    engine().input.touchDown(ok);
    ask();
    engine().input.touchUp(ok);
    EXPECT_THAT(noted(), IsEmpty());
    EXPECT_TRUE(game().popups.isOpen());
}

TEST_F(PopupsTest, AnActionMayOpenTheNextPopup) {
    Popups& popups = game().popups;
    popups.notice(scope(), "First", [&] { popups.notice(scope(), "Second", note("second")); });
    driver().tap("button_ok");
    EXPECT_EQ(driver().textOf("message"), "Second");

    // A newer popup counts as the back key, even when that opens yet another.
    popups.notice(scope(), "Third", [&] { popups.notice(scope(), "Fourth", note("fourth")); });
    // Opening the fifth closes the third, whose action opens the fourth, and that is closed in
    // turn before the fifth stays. The word "second" was noted earlier, when the third replaced
    // the second.
    popups.notice("Fifth");
    EXPECT_THAT(noted(), ElementsAre("second", "fourth"));
    EXPECT_EQ(game().layers.rootPopupLayer->numChildren(), 1);
    EXPECT_EQ(driver().textOf("message"), "Fifth");
}

// The popup outlives the page that opened it and can still be tapped, but the action is bound to
// the scope of that page, which ended with the move.
TEST_F(PopupsTest, TheActionOfAPageThatIsGoneDoesNotRun) {
    game().popups.notice(scope(), "Late", note("action"));
    visit("arena");
    driver().tap("button_ok");
    EXPECT_THAT(noted(), IsEmpty());
}

// Neither another fatal message nor a notice replaces the first one, and the game ends when that
// one is dismissed, not when it appears.
TEST_F(PopupsTest, AFatalPopupStaysUntilItIsRead) {
    game().popups.fatal("Broken");
    game().popups.fatal("Broken again");
    game().popups.notice("By the way");
    EXPECT_FALSE(driver().ended());
    EXPECT_EQ(driver().textOf("message"), "Broken");
    EXPECT_TRUE(game().popups.dismiss());
    EXPECT_TRUE(driver().ended());
}

// Forty lines are more than fit comfortably, so the layout must keep the text below the top edge
// and clear of the button.
TEST_F(PopupsTest, ALongMessageStaysOnTheScreenAboveItsButton) {
    game().popups.notice(std::vector<std::string>(40, "A line of a long message"));
    const Box message = driver().find("message")->contentBounds();
    EXPECT_GE(message.top, 0);
    EXPECT_LE(message.bottom, driver().find("button_ok")->contentBounds().top);
    EXPECT_TRUE(driver().canTap("button_ok"));
}

TEST_F(PopupsTest, ModalsCloseOnceAndFromTheTop) {
    const auto lower = openModal(game(), {.onClose = note("lower")});
    const auto upper = openModal(game(), {.closeButton = true, .onClose = note("upper")});
    upper->close();
    // Closing again has no effect: "upper" is noted once.
    upper->close();
    driver().back();
    EXPECT_THAT(noted(), ElementsAre("upper", "lower"));

    const auto stubborn =
        openModal(game(), {.back = ModalOptions::Back::Ignored, .onClose = note("stubborn")});
    // The presses are swallowed. They do not close the modal, and they do not pass through it to
    // open the offer to quit.
    driver().back();
    driver().back();
    EXPECT_TRUE(stubborn);
    EXPECT_EQ(game().popups.confirmCount(), 0);
    // A page move removes the modal without running onClose, so onClose cannot be relied on for
    // cleaning up.
    visit("market");
    EXPECT_FALSE(stubborn);
    EXPECT_THAT(noted(), IsEmpty());
}

TEST_F(PopupsTest, HelpListsTheLinesOfItsTopic) {
    // A topic without an entry opens nothing, rather than an empty popup.
    helpInfofcn(game(), static_cast<HelpTopic>(38));
    EXPECT_FALSE(driver().showsNode("help_popup"));

    helpInfofcn(game(), HelpTopic::Arena);
    EXPECT_EQ(driver().textOf("help_popup/title"), "Arena");
    EXPECT_TRUE(driver().showsText("- " + game().data.guidance.helpInfo(13).at(0)));
    driver().back();
    EXPECT_FALSE(driver().showsNode("help_popup"));
}

TEST_F(PopupsTest, ALoadingPanelRepeatsThePickOfAnother) {
    auto first = gameLoading(game());
    const std::string words = driver().textOf("loading_panel");
    const route::LoadingPick pick = first->pick();
    EXPECT_TRUE(driver().showsNode("text_loading"));
    // The first panel has to go before the next is made, since the texts below are looked up by
    // name and both panels use the same names.
    first.remove();

    gameLoading(game(), {.pick = pick, .loading = false});
    EXPECT_THAT(words, testing::HasSubstr(driver().textOf("hero_name")));
    EXPECT_EQ(driver().textOf("loading_panel"), words);
    EXPECT_FALSE(driver().showsNode("text_loading"));

    const auto bare = gameLoading(game(), {.pick = route::LoadingPick{999, 0}});
    // The search starts at this panel and not at the screen, because the panel before it is still
    // there with a hero name of its own. A pick that matches no hero leaves the name out.
    EXPECT_FALSE(bare->find("hero_name"));
}

TEST_F(PopupsTest, AChangeOfGoldShowsItsBannerForNinetyFrames) {
    for (const auto& [change, words] : {std::pair{1500, "+1,500 Gold"}, {-200, "-200 Gold"}}) {
        game().data.player.personalSet(
            [by = change](Personal& personal) { personal.p_gold += by; });
        // The banner is still up after 89 steps and gone after 92. The second change then starts
        // with no banner showing.
        steps(89);
        EXPECT_EQ(driver().textOf("gold_banner"), words);
        // These are two comparisons, y < 0 and change > 0: the gold picture sits above the zero
        // line for a gain and not for a loss.
        EXPECT_EQ(driver().find("gold_banner/gold")->y<0, change> 0);
        steps(3);
        EXPECT_FALSE(driver().showsNode("gold_banner"));
    }
}

// The banner belongs to no page, so the move leaves it in place and it keeps the new page's close
// button out of reach until its time is over.
TEST_F(PopupsTest, TheSuccessBannerBlocksForASecondEvenAcrossAMove) {
    const auto banner = completeMsg(game(), Success::Hired);
    visit("giftBox");
    EXPECT_FALSE(driver().canTap("button_close"));
    driver().wait(1000);
    EXPECT_FALSE(banner);
}

}  // namespace
}  // namespace brimhold
