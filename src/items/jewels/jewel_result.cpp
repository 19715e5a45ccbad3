/*
 * Shows how an enhancement ended, with reply.complete deciding the sound, the title and the body
 * of the popup. A success presents the new jewel from the reply among rays and twinkles, with its
 * level and name below. A failure shows the old target's image and one red line. Both bodies share
 * addJewel() and addLine(), which place things from the middle of the window.
 */
#include "items/jewels/jewel_result.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "common/widgets/twinkles.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/sound/sound.h"
#include "texts/jewel_upgrade.h"

namespace brimhold::items {
namespace {

namespace label = text::jewel_upgrade;

// From the middle of the window.
constexpr Point kTitle{0, -112};
// The title starts at -112 and ends at -132.
constexpr float kTitleRise = 20;
constexpr Point kBox{0, -32};
constexpr Box kTwinkleArea{-85, -60, 85, 60};
constexpr Point kFirstLine{0, 50};
constexpr Point kSecondLine{0, 78};
constexpr float kLineWidth = 270;
constexpr Size kLinesGround{286, 64};  // Keeps them readable against the rays.
constexpr Point kOk{0, 136};

void addLine(const Canvas& window, const Words& words, Point at, Color color) {
    window.text(words, at,
                {.size = 20, .bold = true, .fill = color, .maxWidth = kLineWidth, .outline = 2});
}

void addJewel(const Canvas& window, std::string_view item_image) {
    window.image("images/icon/box_take_item.png", kBox);
    addItemImage(window, item_image, kBox);
}

// The order of the calls is the order of the layers: rays at the back, the jewel over them,
// twinkles over the jewel, and the dark ground before the lines it carries.
void addSuccess(const Canvas& window, const JewelReply::Jewel& jewel) {
    // The rays end within the window.
    addTurningGlow(window, kBox,
                   {.image = "images/layer/image_spread_02.png", .scale = 0.9F, .alpha = 0.5F});
    addTurningGlow(window, kBox, {.degreesPerFrame = -0.5F, .scale = 0.85F});
    addJewel(window, jewel.item_image);
    addFadingTwinkles(window, kBox, {.count = 15, .area = kTwinkleArea, .varied = true});
    // Halfway between the lines at 50 and 78 is 64, so a ground 64 high reaches from 32 to 96.
    window.rect((kFirstLine + kSecondLine) * 0.5F, kLinesGround, kBlack,
                {.alpha = 0.6F, .cornerRadius = 10});
    const std::string name = window.game().texts(label::kNamedJewel, jewel.name);
    // Nothing is put between level and name, so a space between them has to come from the
    // kNamedJewel text.
    addLine(window, fmt::format("Lv.{}{}", jewel.item_level, name), kFirstLine, palette::kGreen);
    addLine(window, label::kGained, kSecondLine, palette::kGreen);
}

}  // namespace

void openJewelResult(Game& game, const JewelReply& reply, const Item& target) {
    const auto popup = openModal(
        game,
        {.frame = "images/layer/popup_guide_reward.png", .dim = 0.5F, .name = "jewel_result"});
    const Canvas window = popup->window();
    game.sound.ePlay(reply.complete ? "Enhance_success" : "Clear");
    if (reply.complete) {
        addSuccess(window, reply.get_item);
    } else {
        // The picture comes from the target that was sent in, not from get_item, which only a
        // success uses.
        addJewel(window, target.item_image);
        addLine(window, label::kFailed, kFirstLine, palette::kRed);
    }
    const auto title = window.image(reply.complete ? "images/icon/text_reinforce_success.png"
                                                   : "images/icon/text_reinforce_fail.png",
                                    kTitle);
    // The elastic ease swings past the end point before it settles there.
    popup->scope().tween(title,
                         {.y = kTitle.y - kTitleRise, .time = 500, .ease = Ease::OutElastic});
    window.labelledButton({.text = label::kOk}, kOk, popup->soleCloser(),
                          {.sound = Click::Out, .name = "ok"});
}

}  // namespace brimhold::items
