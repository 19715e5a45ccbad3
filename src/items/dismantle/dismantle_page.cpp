/*
 * Turns the shared gear bench into one that breaks an item into materials. The item passes through
 * work, which asks first if it holds something worth keeping, and then goes to the server by its
 * idx. The reply's drops reach crumble, which blocks input and lets sparkles fall over the slot;
 * only then is the slot emptied, the list shown again and the yield laid out. The drops stay on
 * the bench until the next dismantling clears them.
 */
#include "items/dismantle/dismantle_page.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "common/widgets/reveal.h"
#include "common/widgets/twinkles.h"
#include "data/player_data.h"
#include "engine/time/timeline.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "texts/item_dismantle.h"

namespace brimhold::items {
namespace {

namespace label = text::item_dismantle;

constexpr Point kSparkleCorner{200, 210};
constexpr FallingSparkles kSparkles{
    .area = {1, 1, 90, 90}, .shortestFall = 80, .longestFall = 90, .frames = 61};

constexpr Point kYieldCaption{243, 502};
constexpr Point kFirstDrop{86, 556};
constexpr float kDropPitch = 200;
// From a drop's picture.
constexpr Point kDropName{46, -14};
constexpr Point kDropCount{46, 14};
constexpr float kDropNameWidth = 108;

// Multiplied by the drop's number: the first starts to shrink after 100 ms, the third after 300
// ms, which ends at 600 ms.
constexpr Millis kDropStagger = 100;
constexpr Millis kDropShrinkTime = 300;
// Counted from when the drops are added, so input comes back while they may still be shrinking.
constexpr Millis kBusyAfterDrops = 100;

// Asked before dismantling. The warnings in benchSetup are a separate set, for selling.
constexpr SaleWarning kQuestions[] = {{SaleRisk::Jewel, label::kAskJewelled},
                                      {SaleRisk::Enhanced, label::kAskEnhanced}};

GearBenchSetup benchSetup() {
    return {.look = {.workPanel = "images/layer/win_dismantle.png",
                     .titleImage = "images/menu/title_dismatle.png",
                     .help = HelpTopic::ItemDismantle},
            .slotFrame = "images/layer/frame_icon_apart.png",
            .lowestClass = ItemClass::Blue,
            .work = label::kDismantle,
            .noGear = label::kNoGear,
            .totalPrice = label::kTotalPrice,
            .saleWarnings = {{SaleRisk::Jewel, label::kHoldsJewel},
                             {SaleRisk::None, label::kHoldsRare}},
            .stock = {.selectSell = label::kSelectSell,
                      .sell = label::kSell,
                      .cancel = label::kCancel,
                      .nothingSelected = label::kNothingSelected}};
}

}  // namespace

DismantlePage::DismantlePage(Game& game, const route::ItemDismantle& route)
    : GearBench(game, benchSetup(), route.item, route.itemUp) {}

void DismantlePage::create() {
    const Canvas bench = addGearBench();
    bench.image("images/icon/text_dismantle_yield.png", kYieldCaption);
    drops_ = bench.group(kFirstDrop, "drops");
    sparkles_ = bench.group(kSparkleCorner);
    // Comes last, when the two groups that crumble draws into exist.
    start();
}

void DismantlePage::work(const Item& item) {
    // Keeps the idx and not the item, since the call may wait for the player's answer and `item`
    // is only a reference.
    const auto dismantle = [this, idx = item.idx] {
        api::itemDismantle(game_, scope(), idx,
                           [this](const DismantleReply& reply) { crumble(reply.drop); });
    };
    const TextId question = saleWarning({&item, 1}, kQuestions);
    // An empty TextId means that there is nothing to ask, and the request goes out at once.
    if (question == TextId()) {
        dismantle();
    } else {
        game_.popups.confirm(scope(), question, dismantle);
    }
}

void DismantlePage::crumble(const std::vector<DismantleReply::Drop>& drops) {
    game_.sound.ePlay("Torvel_focus");
    workButton_.enable(false);
    // Clears the yield of the previous item, so that old and new drops do not overlap.
    drops_->removeChildren();
    addFallingSparkles(sparkles_, {}, kSparkles);
    // The predicate turns true on its 61st call, the same count that the sparkles are given.
    // blockInput runs while this chain is being built, so input is blocked from the start and
    // freed by the last step.
    Timeline(scope())
        .until([frames = 0]() mutable { return ++frames == kSparkles.frames; })
        .then([this, drops] {
            // The drops were copied into this step, because the reply does not last as long as the
            // show.
            emptySlot();
            showList();
            showDrops(drops);
        })
        .wait(kBusyAfterDrops)
        .then([blocker = blockInput(game_)]() mutable { blocker.remove(); })
        .play();
}

void DismantlePage::showDrops(const std::vector<DismantleReply::Drop>& drops) {
    for (int place = 0; place < std::ssize(drops); ++place) {
        addDrop(drops[place], place);
        game_.sound.ePlay("Made_option");
    }
    // With two or more drops the sound comes once more, after the time that one drop takes to
    // shrink. A single drop sounds once.
    if (drops.size() > 1) {
        scope().after(kDropShrinkTime, [this] { game_.sound.ePlay("Made_option"); });
    }
}

void DismantlePage::addDrop(const DismantleReply::Drop& drop, int place) {
    const ItemSpec* kind = game_.data.specs.itemInfo(drop.id);
    // An unknown kind is left out, but its place stays empty: the next drop still stands 200
    // further right.
    if (kind == nullptr) {
        return;
    }
    const Canvas entry = drops_.group({kDropPitch * place, 0}, fmt::format("drop_{}", place + 1));
    // The picture starts at one and a half times its size and shrinks to normal.
    scope().tween(addItemImage(entry, kind->item_image, {}, 1.5F),
                  {.scale = 1,
                   .time = kDropShrinkTime,
                   .delay = kDropStagger * (place + 1),
                   .ease = Ease::OutExpo});
    // These are small enough, so English is not drawn smaller here.
    const float scale = game_.texts.scale();
    // Dividing cancels the language's scale: at 0.8 the size asked for is 18.75, which is drawn as
    // 15.
    entry.text(kind->name, kDropName,
               {.size = 15 / scale,
                .align = Align::Left,
                .fill = palette::kCream,
                .maxWidth = kDropNameWidth});
    entry.text(fmt::format("x{}", drop.num), kDropCount,
               {.size = 17 / scale, .bold = true, .align = Align::Left, .fill = palette::kGold});
}

}  // namespace brimhold::items
