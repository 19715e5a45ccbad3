/*
 * Tosses gold coins from a point, lets them fall and sends them to the top of the screen. drop()
 * spreads the tosses over time, each toss adds a coin to falling_, and step() moves the coins in
 * that list by one frame. A landed coin leaves the list, and its own tween removes the picture.
 */
#include "combat/units/coins.h"

#include <algorithm>

#include "combat/combat_engine.h"
#include "core/numbers.h"
#include "engine/screen.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

constexpr double kGoldPerCoin = 20;
constexpr int kMostCoins = 10;
constexpr Millis kTossInterval = 10;

constexpr double kScatter = 25;
constexpr float kStartY = -30;
constexpr float kGroundY = 50;
constexpr double kSideSpeed = 0.9;
constexpr int kSlowestToss = 13;
constexpr int kFastestToss = 17;
constexpr float kGravity = 0.7F;
constexpr float kSpinStep = 0.1F;
constexpr float kFlattest = 0.2F;

constexpr Millis kRestTime = 1000;
constexpr Millis kFlightTime = 500;
constexpr float kPurseY = -100;

}  // namespace

void Coins::drop(Point from, double gold) {
    // Rounded up and capped: 45 gold gives 3 coins, 500 gives 10 and 0 gives none.
    const int count = std::min(kMostCoins, ceilToInt(gold / kGoldPerCoin));
    if (count > 0) {
        // The repeated toss holds this object, which must outlive it.
        engine_.scope().every(
            engine_.scaled(kTossInterval), [this, from] { toss(from); }, count);
    }
}

void Coins::toss(Point from) {
    Random& random = engine_.random();
    const Look look{.at = from + Point{random.real(-kScatter, kScatter), kStartY},
                    .rotation = random.real(0, 360)};
    falling_.push_back({.image = engine_.art().image(*this, "images/icon/gold.png", look),
                        .velocity = {random.real(-kSideSpeed, kSideSpeed),
                                     -random.between(kSlowestToss, kFastestToss)},
                        .ground = from.y + kGroundY,
                        .spinStep = -kSpinStep});
}

void Coins::step() {
    // The test does the moving as well: a coin is erased in the frame it lands.
    std::erase_if(falling_, [this](Coin& coin) { return !fall(coin); });
}

bool Coins::fall(Coin& coin) {
    // Up is negative. A coin tossed at -14 climbs for about 20 frames before it falls.
    coin.velocity.y += kGravity;
    coin.image->moveBy(coin.velocity);
    coin.image->yScale = coin.spin;
    coin.spin += coin.spinStep;
    // The half step absorbs rounding, so the spin turns at 0.2 and at 1.
    if (coin.spin < kFlattest + kSpinStep / 2 || coin.spin > 1 - kSpinStep / 2) {
        coin.spinStep = -coin.spinStep;
    }
    if (coin.image->y <= coin.ground) {
        return true;
    }
    land(coin.image);
    return false;
}

void Coins::land(const Handle<Node>& image) {
    engine_.ePlay("Coin");
    // The rest on the ground keeps its length at any battle speed; only the flight is scaled.
    engine_.scope().tween(image, {.x = engine_.game().screen.scx,
                                  .y = kPurseY,
                                  .time = engine_.scaled(kFlightTime),
                                  .delay = kRestTime,
                                  .removeAtEnd = true});
}

void Coins::dropFalling() {
    for (Coin& coin : falling_) {
        // Coins that have landed are no longer in the list and finish their flight.
        coin.image.remove();
    }
    falling_.clear();
}

}  // namespace brimhold::combat
