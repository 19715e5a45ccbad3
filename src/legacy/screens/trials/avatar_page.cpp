/*
 * Puts a figure together from a circle and three rectangles in one group and turns its arm once
 * over two seconds.
 */
#include "legacy/screens/trials/avatar_page.h"

namespace brimhold::legacy {
namespace {

constexpr Point kFigure{300, 100};
constexpr float kHeadRadius = 10;
constexpr Point kArm{-40, 15};
constexpr Size kArmSize{40, 5};
constexpr Point kChest{0, 10};
constexpr Point kLegs{0, 40};
constexpr Size kBlockSize{20, 20};
constexpr float kArmAtRest = -40;
constexpr float kArmSwung = 30;
constexpr Millis kSwingTime = 2000;

}  // namespace

void AvatarPage::create() {
    const Canvas figure = canvas().group(kFigure, "figure");
    figure.circle({}, kHeadRadius);
    const auto arm = figure.rect(kArm, kArmSize, kWhite, {.name = "arm"});
    arm->rotation = kArmAtRest;
    figure.rect(kChest, kBlockSize);
    figure.rect(kLegs, kBlockSize);
    // The tween names only the end, so the rotation set above is its start: from -40 to 30.
    scope().tween(arm, {.rotation = kArmSwung, .time = kSwingTime});
}

}  // namespace brimhold::legacy
