/*
 * Throws item pictures into the air and lets them fall to a landing line, where they fly off or
 * stay. toss() sets up an icon and stores it in icons_; a task in the constructor moves each
 * stored icon every frame through land() and forgets it once it is down. After that only a tween,
 * a tap or a timer touches the picture.
 */
#include "battle/scene/drop_icons.h"

#include <cmath>

#include "common/items/item_tile.h"
#include "engine/screen.h"
#include "shell/game.h"

namespace brimhold::battle {
namespace {

constexpr float kIconScale = 0.7F;
constexpr int kSlowest = 7;
constexpr int kFastest = 10;
constexpr int kMostDrift = 3;
constexpr double kTossAngle = 11;  // Radians: almost straight up.
constexpr double kGravity = 0.55;
constexpr double kLift = 3;
constexpr float kFallDepth = 50;
constexpr float kLowestLine = 450;
constexpr Millis kRestTime = 1000;
constexpr Millis kFlightTime = 500;
constexpr float kAboveScreen = -100;
// Of those that stay on the ground.
constexpr float kFloorLine = 500;
constexpr float kFannedScale = 1.5F;
constexpr double kFanStep = -1.2;
constexpr Millis kFannedTime = 4000;

}  // namespace

DropIcons::DropIcons(Game& game, DropStyle style)
    : Widget(game), style_(style), random_(game.random.fork()) {
    name = "drops";
    scope().eachFrame([this] {
        // The handle is tested first, since a tap or the timer can remove a picture in mid-air and
        // land() dereferences it.
        std::erase_if(icons_, [this](Icon& icon) { return !icon.image || land(icon); });
    });
}

void DropIcons::toss(std::string_view item_image, Point from, int number) {
    // A collected item lands 50 below its start but never below 450: from y 350 it falls to 400,
    // from 420 to 450. The other styles replace this line with kFloorLine.
    Icon icon{.image = addItemImage(canvas(), item_image, from, kIconScale),
              .speed = random_.between(kSlowest, kFastest),
              .drift = static_cast<double>(random_.between(0, kMostDrift)),
              .landingLine = std::min(from.y + kFallDepth, kLowestLine)};
    if (style_ != DropStyle::Collected) {
        icon.landingLine = kFloorLine;
        icon.image->setScale(style_ == DropStyle::Fanned ? kFannedScale : 1);
        canvas().button(icon.image, [image = icon.image] { image->remove(); }, {.bounce = false});
    }
    if (style_ == DropStyle::Fanned) {
        // Replaces the random drift, so the first drop moves 1.2 a frame to the left and the third
        // 3.6.
        icon.drift = kFanStep * number;
        // The time runs from the toss, so the flight is part of it.
        scope().after(kFannedTime, [image = icon.image]() mutable { image.remove(); });
    }
    icons_.push_back(icon);
}

bool DropIcons::land(Icon& icon) {
    // The sine of 11 is about -1 and y grows downwards. At speed 10 the first frame moves the icon
    // by -10 + 0.55 - 3 = -12.45, and it starts to fall at age 24, when gravity's share passes 13.
    icon.image->moveBy({icon.speed * std::cos(kTossAngle) + icon.drift,
                        icon.speed * std::sin(kTossAngle) + kGravity * icon.age - kLift});
    icon.image->rotation += static_cast<float>(icon.speed);
    ++icon.age;
    const bool isDown = icon.image->y >= icon.landingLine;
    // This starts once per icon, because returning true takes it off the list.
    if (isDown && style_ == DropStyle::Collected) {
        scope().tween(icon.image, {.x = game_.screen.scx,
                                   .y = kAboveScreen,
                                   .time = kFlightTime,
                                   .delay = kRestTime,
                                   .removeAtEnd = true});
    }
    return isDown;
}

}  // namespace brimhold::battle
