/*
 * Lets the player choose a piece of gear, shows the price and gain of its next grade, and carries
 * out the attempt. choose() sets `price_`, work() checks it against the player's gold and asks for
 * the upgrade, and the reply starts the show through playUpgradeRun(). Input stays blocked from
 * the reply until finishUpgrade() begins to put the item back on the bench in its new state.
 * Whether a stone is to be used is recorded nowhere but in the visibility of `stoneMark_`.
 */
#include "items/enhance/enhance_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/items/item_tile.h"
#include "common/widgets/reveal.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "items/enhance/rules.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/shop.h"
#include "shell/tutorial/tutorial.h"
#include "texts/item_upgrade.h"

namespace brimhold::items {
namespace {

namespace label = text::item_upgrade;

constexpr Point kStoneBox{72, 176};
constexpr Point kStoneCheck{100, 150};
constexpr Point kStoneName{72, 230};
constexpr Point kStoneCount{72, 256};
constexpr Point kCoin{kWorkX - 42, 498};
constexpr Point kOutlook{kWorkX, 564};

// From the middle of the outlook.
constexpr Point kStatName{0, -21};
constexpr Point kArrow{0, 14};
constexpr Point kValueNow{-108, 14};
constexpr Point kValueNext{108, 14};
constexpr float kValueWidth = 160;

constexpr int kLuckyStone = 308;

GearBenchSetup benchSetup() {
    return {.look = {.workPanel = "images/layer/win_upgrade.png",
                     .titleImage = "images/menu/title_upgrade.png",
                     .help = HelpTopic::ItemUpgrade},
            .slotFrame = "images/layer/frame_icon_reinforce.png",
            .cardOffersSale = true,
            .work = label::kEnhance,
            .noGear = label::kNoGear,
            .totalPrice = label::kTotalPrice,
            .saleWarnings = {{SaleRisk::Jewel, label::kHoldsJewel},
                             {SaleRisk::Rare, label::kHoldsRare},
                             {SaleRisk::Enhanced, label::kHoldsEnhanced},
                             {SaleRisk::None, label::kSellQuestion}},
            .stock = {.selectSell = label::kSelectSell,
                      .sell = label::kSell,
                      .cancel = label::kCancel,
                      .nothingSelected = label::kNothingSelected}};
}

Words statName(StatPreview::Stat stat) {
    // The order must follow that of StatPreview::Stat, whose code is the index.
    const Words names[] = {label::kAttack, label::kDefence, "HP"};
    return names[codeOf(stat)];
}

std::string bonusText(const Texts& texts, const EnhanceReply& reply) {
    const Words names[] = {label::kCritical, label::kCriticalDamage, label::kDodge, label::kSpeed,
                           label::kAttack,   label::kDefence,        "MP + ",       "HP + ",
                           label::kAccuracy};
    // `addStat` counts from 1: 1 names the critical option and 9 the accuracy. Anything outside
    // that range gives an empty text, which the run takes to mean that there is no bonus to show.
    const bool known = reply.addStat >= 1 && reply.addStat <= std::ssize(names);
    return known ? names[reply.addStat - 1].in(texts) + reply.addVal : "";
}

}  // namespace

EnhancePage::EnhancePage(Game& game, const route::ItemUpgrade& route)
    : GearBench(game, benchSetup(), route.item, route.itemUp) {}

// showList() and clearChoice() use the stone count and `run_` without checking them, so both are
// made before start().
void EnhancePage::create() {
    const Canvas bench = addGearBench();
    addLuckyStone(bench);
    run_ = bench->add<EnhanceRun>(game_, kSlot);
    start();

    game_.tutorial.check(TutorialArea::Enhancement);
}

void EnhancePage::addLuckyStone(const Canvas& bench) {
    bench.imageButton("images/icon/box_lucky_stone.png", kStoneBox, [this] { toggleLuckyStone(); });
    bench.image("images/icon/text_lucky_stone.png", kStoneName);
    stoneCount_ = bench.text("", kStoneCount,
                             {.size = 20, .bold = true, .outline = 2, .name = "stone_count"});
    stoneMark_ = bench.group({}, "stone_mark");
    stoneMark_.image("images/icon/box_lucky_stone_select.png", kStoneBox);
    stoneMark_.image("images/icon/icon_check.png", kStoneCheck);
    stoneMark_->visible = false;
}

int EnhancePage::luckyStones() const {
    return game_.data.items.itemNumCheck(kLuckyStone);
}

void EnhancePage::toggleLuckyStone() {
    // A mark can be taken off even when no stones are left; setting it needs at least one, or the
    // shop is offered instead.
    if (stoneMark_->visible || luckyStones() > 0) {
        stoneMark_->visible = !stoneMark_->visible;
    } else {
        offerShopAndReturn(ShopTab::Items, label::kNotEnoughluckyArr);
    }
}

void EnhancePage::showList() {
    GearBench::showList();
    stock_->scrollToTop();
    // The count is read anew with the list, so a stone spent in an attempt is gone from it once
    // finishUpgrade() shows the list again.
    stoneCount_->setText(fmt::format("x {}", luckyStones()));
}

void EnhancePage::choose(const Item& item) {
    const Specs& specs = game_.data.specs;
    // The present grade's entry holds the price of the attempt and the present increase; the next
    // grade's serves the preview alone. At grade 14 the entry for 15 is looked up, while at 15
    // nothing is.
    const ItemUpgradeSpec* grade = specs.itemUpgradeSetting(item.item_class, item.upgrade);
    // An item for which the game data has no next grade cannot rise either.
    const auto next = item.upgrade < kTopGrade
                          ? specs.getGradeSpec(item.item_class, item.upgrade + 1)
                          : std::nullopt;
    // finishUpgrade() comes through here as well, so an item that has just reached the top grade
    // brings up this notice and is no longer chosen.
    if (grade == nullptr || !next) {
        game_.popups.notice(label::kTopGrade);
        clearChoice();
        return;
    }
    GearBench::choose(item);
    // Kept for work(), which has to check the same sum that the panel shows.
    price_ = grade->u_gold;
    addGoldPrice(choicePanel(), numberFormat(price_), kCoin, 23, palette::kGold);
    addOutlook(previewStat(item, grade->u_increase, *next));
    // Without an item the button does nothing.
    game_.tutorial.getTarget("Icon_Upgrade02", choicePanel(), kWorkButton);
}

void EnhancePage::addOutlook(const StatPreview& preview) {
    const Canvas outlook = choicePanel().group(kOutlook);
    outlook.image("images/icon/box_reinforce_a.png");
    outlook.text(statName(preview.stat), kStatName, {.size = 20, .fill = palette::kMuted});
    outlook.image("images/icon/icon_arrow_green_right.png", kArrow);
    outlook.text(preview.now, kValueNow,
                 {.size = 24, .bold = true, .maxWidth = kValueWidth, .name = "value_now"});
    outlook.text(preview.next, kValueNext,
                 {.size = 24,
                  .bold = true,
                  .fill = palette::kGreen,
                  .maxWidth = kValueWidth,
                  .name = "value_next"});
}

void EnhancePage::clearChoice() {
    GearBench::clearChoice();
    run_->showGauge(false);
}

void EnhancePage::work(const Item& item) {
    // The gauge starts out empty, and its segments light up only once the reply has started the
    // run.
    run_->showGauge(true);
    if (!canAfford(game_, {Currency::Gold, price_})) {
        offerShopAndReturn(ShopTab::Gold, label::kNotEnoughGold);
        return;
    }
    // The item is captured by value, since the reply comes later and the run needs the state from
    // before the attempt to tell how many grades were gained.
    api::upgradeItem(game_, scope(), item.idx, stoneMark_->visible,
                     [this, item](const EnhanceReply& reply) { playUpgradeRun(item, reply); });
}

void EnhancePage::offerShopAndReturn(ShopTab tab, const Words& question) {
    game_.popups.confirm(scope(), question, [this, tab] {
        game_.navigation.openOverlay(
            route::Market{
                .tabidx = tab, .endgo = route::Market::EndGo::ItemUpgrade, .item = kLuckyStone},
            slideUp(kShopSlideTime));
    });
}

void EnhancePage::playUpgradeRun(const Item& before, const EnhanceReply& reply) {
    blocker_ = blockInput(game_);
    // The choice of a stone holds for one attempt; the next one starts without it, whatever the
    // outcome.
    stoneMark_->visible = false;
    // The item is looked up again by its `idx` to get its state after the attempt. If it cannot be
    // found, the old copy stands in for it, so no grade counts as gained and the run plays as a
    // failure.
    const Item after = game_.data.items.find(before.idx).value_or(before);
    run_->play({.before = before, .after = after, .bonus = bonusText(game_.texts, reply)},
               [this, after] { finishUpgrade(after); });
}

// On a success the run calls this before its banner and burst, so the panel already shows the new
// grade and price while they play. On a failure it comes once the gauge has drained.
void EnhancePage::finishUpgrade(const Item& after) {
    blocker_.remove();
    // Choosing the item again renews the price and the outlook, which still belong to the grade it
    // had before.
    choose(after);
    showList();
    game_.tutorial.goNext("Icon_Upgrade02");
    run_->showGauge(false);
}

void EnhancePage::close() {
    game_.tutorial.goNext("close_button");
    GearBench::close();
}

}  // namespace brimhold::items
