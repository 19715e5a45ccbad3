#include "common/widgets/reward_popup.h"

#include "common/widgets/twinkles.h"

namespace brimhold {
namespace {

constexpr Size kPanelSize{348, 376};
constexpr Point kTitle{0, -130};
constexpr Point kOk{0, 130};
constexpr float kTitleWidth = 290;
constexpr float kPrizePitch = 140;
constexpr float kAmountBelowPrize = 68;
constexpr Millis kSlowestOfSeveral = 6000;
constexpr float kGlowScale = 0.9F;
constexpr Fill kTitleGradient{kWhite, palette::kYellow};

void addPrize(const Canvas& prize, const Reward& reward, const RewardPopupOptions& options) {
    if (!options.prizeFrame.empty()) {
        prize.image(options.prizeFrame);
    }
    addRewardIcon(prize, reward, {}, options.art, options.iconScale);
    prize.text(reward.amount, {0, kAmountBelowPrize},
               {.size = 24,
                .bold = true,
                .fill = palette::kGoldGradient,
                .maxWidth = kPrizePitch,
                .outline = 2});
}

void addOk(const Canvas& window, const Words& label, const Action& close) {
    const ButtonOptions button{.sound = Click::Out, .name = "ok"};
    if (label.empty()) {
        window.imageButton("images/button/button_ok.png", kOk, close, button);
    } else {
        window.labelledButton({.text = label, .size = 20}, kOk, close, button);
    }
}

}  // namespace

Handle<Modal> openRewardPopup(Game& game, RewardPopupOptions options) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_guide_reward.png",
                                        .size = kPanelSize,
                                        .dim = options.dim,
                                        .back = options.back,
                                        .onClose = std::move(options.onClose),
                                        .name = "reward_popup"});
    const Canvas window = popup->window();
    addTurningGlow(window, {}, {.scale = kGlowScale});
    if (options.titleImage.empty()) {
        window.text(options.title, kTitle,
                    {.size = 24,
                     .bold = true,
                     .fill = kTitleGradient,
                     .maxWidth = kTitleWidth,
                     .outline = 2,
                     .name = "title"});
    } else {
        window.image(options.titleImage, kTitle);
    }
    const bool several = options.rewards.size() > 1;
    float x = -kPrizePitch * (static_cast<float>(options.rewards.size()) - 1) / 2;
    for (const Reward& reward : options.rewards) {
        addPrize(window.group({x, 0}), reward, options);
        if (several) {
            addFadingTwinkles(window, {x, 0}, {.longest = kSlowestOfSeveral});
        }
        x += kPrizePitch;
    }
    if (!several) {
        addFadingTwinkles(window, {});
    }
    addOk(window, options.okText, popup->soleCloser());
    return popup;
}

}  // namespace brimhold
