/*
 * Drives the shared widgets as a player would, with taps, drags, keys and waits, and checks what
 * they show and which callbacks ran. The fixture logs a client in and supplies an empty layer to
 * draw into, and its teardown also fails a test if any content was found missing. Cells and
 * buttons record themselves in one list of taps, so a single comparison covers both which touches
 * counted and in what order.
 */
#include <cmath>

#include "common/flows/offer_shop.h"
#include "common/text/duration_text.h"
#include "common/widgets/countdowns.h"
#include "common/widgets/drop_list.h"
#include "common/widgets/ranking.h"
#include "common/widgets/reveal.h"
#include "common/widgets/reward_popup.h"
#include "common/widgets/tap_list.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "tests/common/view_test.h"

namespace brimhold {
namespace {

// Tests of lists and touches share the recorded taps, which start empty for each test because the
// fixture is built anew.
class WidgetsTest : public ViewTest {
protected:
    // Two columns of 60-pixel squares, of which the first is at (150, 150).
    Handle<TapList> addGrid() {
        const auto list = layer->add<TapList>(
            game(), TapListOptions{.area = {100, 100, 300, 400}, .pitch = {100, 100}, .lanes = 2});
        for (int number = 1; number <= 20; ++number) {
            list->onTap(list->addCell().rect({}, {60, 60}),
                        [this, number] { taps.push_back(number); });
        }
        return list;
    }

    std::vector<int> taps;
};

TEST_F(WidgetsTest, AListActsOnTapsAndScrollsOnDrags) {
    const auto list = addGrid();
    // The drag ends 30 pixels to the side, still on the first cell, and counts as a tap. The point
    // (200, 200) lies in the gap between cells and adds nothing.
    play("tap cell_2\n drag 150 150 180 155\n tap 200 200");
    EXPECT_EQ(taps, (std::vector{2, 1}));
    play("drag 150 150 250 155\n drag 150 150 200 155");
    EXPECT_EQ(taps.size(), 2U) << "the finger has left the cell";

    // The wait lets the list coast to rest. The tap is at x = 200, between the two columns, so it
    // can hit no cell wherever the rows have stopped.
    play("drag 150 350 150 250\n wait 1000\n tap 200 200");
    EXPECT_EQ(taps.size(), 2U);
    EXPECT_LT(list->offset(), -50);

    // Positions count from 0, so 19 is the last cell, in the tenth row. Its row would need an
    // offset of -900 to reach the top, but the list stops at -700, where the last 300 of its 1000
    // pixels fill the area.
    list->reveal(19);
    EXPECT_EQ(list->offset(), -700);
    list->reveal(2);
    EXPECT_EQ(list->offset(), -100);
}

TEST_F(WidgetsTest, ATouchOnACoastingListOnlyStopsIt) {
    const auto list = addGrid();
    Input& input = engine().input;
    input.touchDown({150, 350});
    // The steps of 30 pixels in 17 ms give the list speed at release, so it is still moving 100 ms
    // later.
    for (const float y : {320, 290, 260}) {
        input.touchMove({150, y});
        driver().wait(17);
    }
    input.touchUp({150, 260});
    driver().wait(100);
    const float stopped = list->offset();
    // The touch has to land on a cell, or the empty tap list would prove nothing. Row centres lie
    // at 150 plus multiples of 100 plus the offset: at -130 the remainder is -30, and y = 320 is a
    // centre.
    const Point cell{150, 350 + std::fmod(stopped, 100.0F)};
    input.touchDown(cell);
    input.touchUp(cell);
    driver().wait(500);
    EXPECT_EQ(list->offset(), stopped);
    EXPECT_TRUE(taps.empty());
}

TEST_F(WidgetsTest, ATouchOutsideClosesADropListAndGoesOnUnlessItIsModal) {
    const Canvas owner = layer.group();
    const auto open = [&](bool modal) {
        return openDropList(owner, {.top = {200, 100},
                                    .entries = {{"One"}, {"Two"}},
                                    .modal = modal,
                                    .onChoose = [this](int entry) { taps.push_back(entry); }});
    };
    // It lies above the list's owner.
    layer.button(layer.area({600, 300}, {80, 80}), [this] { taps.push_back(9); });
    // Both lists close, but only the tap beside the one that is not modal also reaches the button,
    // which is why a single 9 is recorded.
    for (const bool modal : {true, false}) {
        const auto list = open(modal);
        play("tap 600 300");
        EXPECT_FALSE(list);
    }
    open(true);
    play("tap entry_2");
    EXPECT_EQ(taps, (std::vector{9, 1}));

    const auto list = open(true);
    // A list must not outlive its owner, even when nobody has chosen or closed it.
    owner->remove();
    play("wait 50");
    EXPECT_FALSE(list);
}

TEST_F(WidgetsTest, CountdownsExpireOnceAndOutliveNeitherLabelNorRebuild) {
    std::int64_t now = 100;
    Countdowns countdowns(scope(), [&now] { return now; });
    const auto label = layer.text("");
    auto removed = layer.text("");
    int expiries = 0;
    // Clearing from inside the expiry callback is what a page does when it rebuilds itself, so the
    // countdowns must bear being emptied while they run.
    const Action rebuild = [&] {
        ++expiries;
        countdowns.clear();
    };
    countdowns.add({.end = 165, .label = label, .format = timeForm, .onExpiry = rebuild});
    countdowns.add({.end = 110, .label = removed, .onExpiry = rebuild});
    EXPECT_EQ(label->text(), "01:05");

    // This countdown ends at 110, but with its label gone its callback must not run at 164.
    removed.remove();
    now = 164;
    driver().wait(100);
    EXPECT_EQ(label->text(), "00:01");
    EXPECT_EQ(expiries, 0);

    // Five seconds past the end the label still reads zero, not a negative time.
    now = 170;
    driver().wait(100);
    EXPECT_EQ(label->text(), "00:00");
    EXPECT_EQ(expiries, 1);
}

TEST_F(WidgetsTest, DurationsShowTheUnitsThatMatter) {
    // 90061 seconds are one day, hour, minute and second. The long form stops after three units,
    // the short one after two, and the short form drops the seconds at 400 but keeps them at 340.
    // Zero and negative times give an empty text.
    const std::tuple<int, bool, const char*> cases[] = {
        {90061, false, "1d 1h 1m "}, {90061, true, "1d 1h "}, {3661, true, "1h 1m "},
        {400, false, "6m 40s "},     {400, true, "6m "},      {340, true, "5m 40s "},
        {59, false, "59s "},         {0, false, ""},          {-5, false, ""}};
    for (const auto& [seconds, shortForm, text] : cases) {
        EXPECT_EQ(getDuration(game().texts, seconds, shortForm), text) << seconds;
    }
}

TEST_F(WidgetsTest, TheBlockerHoldsOffTouchesAndTheBackKeyUntilItIsRemoved) {
    addGrid();
    auto blocker = blockInput(game());
    play("tap 150 150\n back\n back");
    EXPECT_TRUE(taps.empty());
    EXPECT_EQ(game().popups.confirmCount(), 0);

    blocker.remove();
    play("tap 150 150");
    EXPECT_EQ(taps, std::vector{1});
}

TEST_F(WidgetsTest, TheShopIsOfferedOnlyBelowThePrice) {
    // Having exactly the price is enough; one gold more brings the offer.
    const std::int64_t gold = balance(data().player.getPersonal(), Currency::Gold);
    EXPECT_TRUE(affordOrOfferShop(game(), scope(), {Currency::Gold, gold}, "Short"));
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_FALSE(affordOrOfferShop(game(), scope(), {Currency::Gold, gold + 1}, "Short"));
    EXPECT_TRUE(driver().showsText("Short"));
}

TEST_F(WidgetsTest, TheRewardPopupHasAPictureForEveryType) {
    int closed = 0;
    for (const RewardArt art : {RewardArt::Small, RewardArt::Large, RewardArt::Calendar}) {
        // The options are built afresh for each art, so the rewards do not pile up from one popup
        // to the next.
        RewardPopupOptions options{.art = art, .onClose = [&closed] { ++closed; }};
        for (int type = 0; type <= codeOf(RewardType::Spirit) + 1; ++type) {
            options.rewards.push_back(
                {.type = static_cast<RewardType>(type), .amount = 5, .itemId = 1});
        }
        openRewardPopup(game(), options);
        play("wait 3500\n tap ok");
    }
    EXPECT_EQ(closed, 3);
    EXPECT_EQ(rewardLabel(game(), {.type = RewardType::Item, .itemId = -1}), "Rubies");
}

TEST_F(WidgetsTest, TwelveRewardBracketsStayAboveTheirNote) {
    openRankRewards(game(), {.title = "Rewards",
                             .note = "Paid when the season ends.",
                             .ok = "OK",
                             .rows = std::vector(12, RankReward{"11 - 20", 500, 120'000})});
    driver().wait(500);
    // Both are checked so that the test holds whether the twelve stand in one column or in two of
    // six.
    for (const char* last : {"bracket_6", "bracket_12"}) {
        EXPECT_LT(driver().find(last)->bounds().bottom, driver().find("note")->bounds().top);
    }
}

}  // namespace
}  // namespace brimhold
