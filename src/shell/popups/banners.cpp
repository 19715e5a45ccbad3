/*
 * Shows two short-lived banners in the middle of the screen, both opened as popups: a tumbling
 * coin with the change in gold, and a picture that announces a success. Neither needs its caller
 * to close it, as the first counts frames and the second ends with a tween.
 */
#include "shell/popups/banners.h"

#include <fmt/core.h>

#include "core/random.h"
#include "core/text/text.h"
#include "data/codes.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/sound/sound.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

constexpr int kGoldBannerFrames = 90;
constexpr float kCoinGravity = 0.3F;  // Pixels a frame, each frame.
constexpr float kCoinSpin = 0.1F;
constexpr float kCoinEdgeOn = 0.2F;
constexpr Size kLabelPadding{44, 16};
constexpr Color kGainColor = Color::hex(0x17501f);
constexpr Color kLossColor = Color::hex(0x6b1519);

// Moves its coin by hand in step(), while the label's scale is left to a tween. Both run in the
// widget's own scope.
class GoldBanner : public Widget {
public:
    GoldBanner(Game& game, std::int64_t change) : Widget(game, game.screen.center()) {
        name = "gold_banner";
        // Its own chance, so that a banner does not change the draws of a battle.
        Random random(static_cast<std::uint64_t>(scope().clock().frame()));
        coin_ = canvas().image("images/icon/gold.png");
        coin_->rotation = static_cast<float>(random.between(0, 360));
        // A gain swoops up to the top bar; a loss is tossed and falls.
        if (change > 0) {
            // Starts downwards at 5 and loses 0.3 a frame, so the coin turns upwards in the 17th
            // frame.
            speed_ = {4, 5};
            gravity_ = -kCoinGravity;
        } else {
            // Starts upwards at 7 to 8 and gains 0.3 a frame, so the coin begins to fall after 24
            // to 27 frames.
            speed_ = {random.real(-0.9, 0.9), random.between(-8, -7)};
        }
        addLabel(change);
        game.sound.ePlay("Sale");
        scope().eachFrame([this] { step(); });
    }

private:
    void addLabel(std::int64_t change) {
        const bool gain = change > 0;
        // Only the plus is added here, because a negative number brings its own sign. A change of
        // 0 gets neither, and the colour of a loss.
        const std::string words =
            fmt::format("{}{} {}", gain ? "+" : "", numberFormat(std::to_string(change)),
                        game_.texts(text::lib_tovik::kGold));
        const Canvas label = canvas().group();
        // The text is made first, since the box is measured from it. That is why the box has to be
        // sent to the back afterwards.
        const Size size = label.text(words, {}, {.size = 23, .bold = true})->size();
        const Size box{size.width + kLabelPadding.width, size.height + kLabelPadding.height};
        label
            .rect({}, box, (gain ? kGainColor : kLossColor).withAlpha(0.92F),
                  {.cornerRadius = box.height / 2, .strokeWidth = 2})
            ->toBack();
        label->setScale(2);
        scope().tween(label, {.scale = 1, .time = 1000, .ease = Ease::OutElastic});
    }

    void step() {
        speed_.y += gravity_;
        coin_->moveBy(speed_);
        coin_->yScale += spin_;
        // Half a step of slack keeps rounding in the repeated sums from missing an end. From a
        // scale of 1 the coin narrows to about 0.2, which is below 0.25, and turns back; near 1,
        // above 0.95, it turns again.
        const float slack = kCoinSpin / 2;
        if (coin_->yScale < kCoinEdgeOn + slack || coin_->yScale > 1 - slack) {
            spin_ = -spin_;
        }
        // The banner goes in its 91st frame, wherever the coin is by then.
        if (++frames_ > kGoldBannerFrames) {
            remove();
        }
    }

    Handle<Image> coin_;
    Point speed_;
    float gravity_ = kCoinGravity;
    float spin_ = -kCoinSpin;
    int frames_ = 0;
};

// In the order of Success.
constexpr std::string_view kSuccessWords[] = {"images/menu/text_hire_success2.png",
                                              "images/menu/text_start_explore.png",
                                              "images/menu/text_making_success.png"};

}  // namespace

void itemSellEff(Game& game, std::int64_t goldChange) {
    openPopup<GoldBanner>(game, goldChange);
}

// The handle is for a banner that removes itself after a second, so a caller should not count on
// it for longer.
Handle<Group> completeMsg(Game& game, Success kind) {
    const auto banner = openPopup<Widget>(game, game.screen.center());
    banner->name = "success_banner";
    const Canvas canvas = banner->canvas();
    canvas.dim(0);
    canvas.image("images/icon/text_bg_making_success.png");
    const auto glow =
        canvas.image("images/icon/text_bg_making_success_02.png", {}, {.scale = 1.2F});
    // The codes of Success start at 1 and the array at 0. A new kind needs its picture at the
    // matching place, or this reads past the end.
    const auto words = canvas.image(kSuccessWords[codeOf(kind) - 1], {}, {.scale = 1.5F});

    // This tween also sets how long the banner lives. Its 1000 ms must stay above the 800 ms of
    // the words, or they are cut off before they settle.
    banner->scope().tween(
        glow, {.scale = 0.1F, .time = 1000, .ease = Ease::InElastic, .onComplete = [banner] {
                   banner->remove();
               }});
    banner->scope().tween(words, {.scale = 1, .time = 800, .ease = Ease::OutElastic});
    game.sound.ePlay("Popup");
    return banner;
}

}  // namespace brimhold
