/*
 * Plays the show for a win on a layer of its own. celebrate runs a timeline: label and amount slam
 * in from opposite sides, coins are thrown, the shop shakes, the figure goes and onEnd is called.
 * The coins live apart from that timeline: throwCoins adds them to coins_, and a frame task
 * started in the constructor moves and removes them, so onEnd does not wait for them to land.
 */
#include "shop/market/fame_effects.h"

#include <cmath>
#include <numbers>

#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::shop {
namespace {

// The win figure, from the middle of the screen.
constexpr float kFigureY = -58;
constexpr float kFigureStartX = 250;
constexpr float kFigureRestX = 70;
constexpr float kShortAmountShift = 30;
constexpr float kLongAmountShift = 60;
constexpr int kLargestShortAmount = 999;
constexpr float kDigitPitch = 20;
// A bitmap number stands half a digit right of its place.
constexpr Point kAmountInGroup{-kDigitPitch / 2, 0};
constexpr float kStartScale = 10;
constexpr float kRestScale = 2;
constexpr Millis kSlamTime = 100;

constexpr int kShakeFrames = 30;
constexpr double kShakePerFrameLeft = 0.2;

constexpr int kFamePerCoin = 20;
constexpr int kMostCoins = 500;
constexpr int kCoinFrames = 120;
constexpr float kPull = 0.3F;

Tween slamTo(float x) {
    return {.x = x, .scale = kRestScale, .time = kSlamTime, .ease = Ease::InExpo};
}

}  // namespace

FameEffects::FameEffects(Game& game, Handle<Node> shaken)
    : Widget(game, game.screen.center()), shaken_(std::move(shaken)), random_(game.random.fork()) {
    // The layer lies over the shop's buttons and must not catch their taps.
    touchable = false;
    coinLayer_ = canvas().group({}, "coins");
    scope().eachFrame([this] { moveCoins(); });
}

void FameEffects::celebrate(int fame, Action onEnd) {
    game_.sound.ePlay("Gacha_2");
    Canvas figure = canvas().group({0, kFigureY}, "win_figure");
    const auto label =
        figure.image("images/icon/text_take.png", {kFigureStartX, 0}, {.scale = kStartScale});
    const Canvas amount = figure.group({-kFigureStartX, 0});
    getBitmapNumber(amount, fame, kAmountInGroup, {.base = Digits::Experience, .gap = kDigitPitch});
    amount->setScale(kStartScale);
    // A longer number needs more room on the left: 999 comes to rest at -70 - 30 = -100, and 1000
    // at -70 - 60 = -130.
    const float shift = fame > kLargestShortAmount ? kLongAmountShift : kShortAmountShift;

    Timeline(scope())
        .start(label, slamTo(kFigureRestX))
        .tween(amount, slamTo(-kFigureRestX - shift))
        .then([this, fame] { throwCoins(fame); })
        .await([this](Action done) { shake(std::move(done)); })
        .then([figure]() mutable { figure.remove(); })
        .then(std::move(onEnd))
        .play();
}

void FameEffects::shake(Action onEnd) {
    // The resting place is read once, at the start. A second shake must not begin while one runs,
    // or it would take a displaced point for the resting place; FameDraw keeps to this by blocking
    // input until onEnd.
    shaking_ = scope().eachFrame([this, rest = shaken_->position(), onEnd = std::move(onEnd),
                                  framesLeft = kShakeFrames]() mutable {
        // The reach starts at 0.2 * 30 = 6 pixels and loses 0.2 with each frame. On the 31st frame
        // it is 0, which puts the node exactly back in place before the end is reported.
        const double reach = kShakePerFrameLeft * framesLeft;
        shaken_->setPosition(rest + Point{static_cast<float>(reach * random_.unit()),
                                          static_cast<float>(reach * random_.unit())});
        if (framesLeft-- == 0) {
            shaking_.cancel();
            onEnd();
        }
    });
}

void FameEffects::throwCoins(int fame) {
    // One coin for every 20 fame, rounded up: 30 gives (30 + 19) / 20 = 2, and 0 gives none. The
    // cap is applied first, so 10000 and anything above give 500.
    const int count = (std::min(fame, kMostCoins * kFamePerCoin) + kFamePerCoin - 1) / kFamePerCoin;
    for (int coin = 0; coin < count; ++coin) {
        const double speed = random_.real(7, 11);
        // y grows downwards, so 270 degrees points straight up and the coins fan out by 30 degrees
        // to either side.
        const double direction = random_.between(240, 300) * std::numbers::pi / 180;
        coins_.push_back({.image = coinLayer_.image("images/icon/item_5_honor.png"),
                          .velocity = {static_cast<float>(std::cos(direction) * speed),
                                       static_cast<float>(std::sin(direction) * speed) + kPull},
                          .spin = static_cast<float>(random_.between(10, 30)),
                          .framesLeft = kCoinFrames});
    }
}

void FameEffects::moveCoins() {
    for (Coin& coin : coins_) {
        // The pull bends the flight into an arc. A coin thrown straight up at 9 starts with -9 +
        // 0.3 = -8.7, comes to a halt after 29 frames and then falls.
        coin.velocity.y += kPull;
        coin.image->moveBy(coin.velocity);
        coin.image->rotation += coin.spin;
        if (--coin.framesLeft == 0) {
            coin.image.remove();
        }
    }
    // Erased after the loop, because erasing inside it would upset the iteration. The images of
    // these coins have been removed by then.
    std::erase_if(coins_, [](const Coin& coin) { return coin.framesLeft == 0; });
}

}  // namespace brimhold::shop
