/*
 * Builds a popup whose parts are all created at once and then brought in by one timeline: burst
 * and banner, the two figures, the drops, and last the OK button. Each of the add functions draws
 * its own nodes and appends its steps to the shared Timeline, so the order of the calls in
 * openSweepResult is the order seen on the screen. The steps only start with play(), after the
 * last of them has been added.
 */
#include "formation/sweep_result.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/time/timeline.h"
#include "shell/popups/modal.h"
#include "shell/sound/sound.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

constexpr Point kTitle{0, -166};
constexpr Point kBanner{0, -84};
constexpr Point kExperience{-140, -18};
constexpr Point kGold{140, -18};
constexpr Point kIconInBlock{-74, 0};
constexpr Point kFigureInBlock{-42, 0};
constexpr Point kBadgeInBlock{90, -2};
constexpr Point kDividerStart{-270, 26};
constexpr float kDropsY = 96;
constexpr float kDropPitch = 112;
constexpr Point kOkButton{0, 184};

constexpr Millis kPopTime = 100;
constexpr Millis kBlockInterval = 100;
constexpr Millis kDropInterval = 110;
constexpr Millis kBurstTurn = 10'000;

// Gives back the same handle, so that a node can be made and hidden in one expression.
Handle<Node> hidden(const Handle<Node>& node) {
    node->visible = false;
    return node;
}

// Shows the node, shrinking to its size.
void pop(Scope& scope, const Handle<Node>& node) {
    node->visible = true;
    node->setScale(1.5F);
    scope.tween(node, {.scale = 1, .time = kPopTime});
}

// The badge is drawn only when `buffed` is set, so `badge` can be filled in without looking at the
// buff first.
struct Gain {
    std::string name;
    std::string_view icon;
    double amount = 0;
    std::string_view badge;
    bool buffed = false;
};

Canvas addGain(const Canvas& window, Point at, const Gain& gain) {
    const Canvas block = window.group(at, gain.name);
    block.image("images/icon/box_sweep_gain.png");
    block.image(gain.icon, kIconInBlock);
    block.text(
        numberFormat(gain.amount), kFigureInBlock,
        {.size = 28, .bold = true, .align = Align::Left, .fill = palette::kCream, .maxWidth = 104});
    if (gain.buffed) {
        block.image(gain.badge, kBadgeInBlock);
    }
    return block;
}

// The burst goes into `light`, which lies beneath the title, while the banner goes into the window
// itself.
void addOpening(Timeline& show, const Handle<Modal>& popup, const Canvas& light) {
    const auto flash = light.image("images/temp/sweep_burst_1.png", kTitle, {.scale = 1.2F});
    const auto rays = hidden(light.image("images/temp/sweep_burst_2.png", kTitle));
    const Canvas banner = popup->window().group(kBanner);
    banner.image("images/temp/sweep_banner.png");
    banner.text(text::battle_position::kRewards, {},
                {.size = 24, .bold = true, .fill = palette::kCream, .outline = 2});
    // Transparent rather than hidden, because it is faded in by a tween on alpha.
    banner->alpha = 0;

    show.tween(flash, {.scale = 0.1F, .time = 1000, .ease = Ease::InElastic})
        .then([popup, flash, rays] {
            // The rays take the place of the flash. They turn in the popup's scope and not as a
            // step of the timeline, because an endless tween would never let the banner and the
            // steps after it begin.
            flash->remove();
            rays->visible = true;
            popup->scope().tween(rays,
                                 {.rotation = 360, .time = kBurstTurn, .iterations = kEndless});
        })
        .tween(banner, {.alpha = 1, .time = 300});
}

// Each figure is the sum of two parts of the reply, so 120 and 30 are shown as 150. The badges
// follow the buffs in the player's data, not the reply.
void addFigures(Timeline& show, const Handle<Modal>& popup, const SweepReply& gains) {
    const Canvas window = popup->window();
    const Personal& player = window.game().data.player.getPersonal();
    const Handle<Node> blocks[] = {
        addGain(window, kExperience,
                {"experience", "images/icon/battle_i_text_exp.png", gains.exp1 + gains.exp2,
                 "images/icon/item_50per_EXP.png", player.exp_buff != 0}),
        addGain(window, kGold,
                {"gold", "images/icon/icon_gold.png", gains.gold1 + gains.gold2,
                 "images/icon/item_100per_GOLD.png", player.gold_buff != 0})};
    for (const Handle<Node>& block : blocks) {
        hidden(block);
        // The step runs after this function has returned, so it holds copies of the handles and
        // not references to the local array.
        show.wait(kBlockInterval).then([popup, block] { pop(popup->scope(), block); });
    }

    const auto divider =
        window.image("images/temp/sweep_line.png", kDividerStart, {.anchor = anchor::kLeft});
    divider->xScale = 0;
    // Waits until the second block has finished its pop, then draws the line out from its left
    // end, where it is anchored.
    show.wait(kPopTime).tween(divider, {.xScale = 1, .time = 250});
}

void addDrops(Timeline& show, const Handle<Modal>& popup, std::span<const SweepReply::Drop> drops) {
    // Centres the row: three drops start at -112 * 2 / 2 = -112 and stand at -112, 0 and 112. A
    // single drop stands at 0.
    Point at{-kDropPitch * static_cast<float>(std::ssize(drops) - 1) / 2, kDropsY};
    int number = 0;
    for (const SweepReply::Drop& drop : drops) {
        const Canvas tile = popup->window().group(at, fmt::format("drop_{}", ++number));
        tile.image("images/icon/box_sweep_drop.png");
        addFramedItem(tile, drop.images, drop.itemClass);
        hidden(tile);
        show.wait(kDropInterval).then([popup, tile] { pop(popup->scope(), tile); });
        at.x += kDropPitch;
    }
    // pop() only starts a tween and the timeline does not wait for it. Without this pause the OK
    // button would appear while the last tile is still shrinking.
    if (!drops.empty()) {
        show.wait(kPopTime);
    }
}

}  // namespace

void openSweepResult(Game& game, const SweepReply& gains, Action onClose) {
    game.sound.ePlay("Popup");
    const auto popup = openModal(game, {.frame = "images/temp/popup_sweep.png",
                                        .dim = 0.3F,
                                        .onClose = std::move(onClose),
                                        .name = "sweep_result"});
    const Canvas window = popup->window();
    // Made before the title so that it lies behind it, although addOpening() fills it only later.
    const Canvas light = window.group();
    window.image("images/temp/text_sweep_success.png", kTitle);
    const auto ok = hidden(window.labelledButton({.text = text::battle_position::kOk}, kOkButton,
                                                 popup->closer(), {.name = "ok"}));

    Timeline show(popup->scope());
    addOpening(show, popup, light);
    addFigures(show, popup, gains);
    addDrops(show, popup, gains.dropItem);
    show.then([ok] { ok->visible = true; }).play();
}

}  // namespace brimhold::formation
