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

}  // namespace

DropIcons::DropIcons(Game& game) : Widget(game), random_(game.random.fork()) {
    name = "drops";
}

void DropIcons::toss(std::string_view item_image, Point from) {
    flying_.push_back({.image = addItemImage(canvas(), item_image, from, kIconScale),
                       .speed = random_.between(kSlowest, kFastest),
                       .drift = random_.between(0, kMostDrift),
                       .landingLine = std::min(from.y + kFallDepth, kLowestLine)});
}

void DropIcons::step() {
    std::erase_if(flying_, [this](Icon& icon) { return !fly(icon); });
}

bool DropIcons::fly(Icon& icon) {
    icon.image->moveBy({icon.speed * std::cos(kTossAngle) + icon.drift,
                        icon.speed * std::sin(kTossAngle) + kGravity * icon.age - kLift});
    icon.image->rotation += static_cast<float>(icon.speed);
    ++icon.age;
    if (icon.image->y < icon.landingLine) {
        return true;
    }
    scope().tween(icon.image, {.x = game_.screen.scx,
                               .y = kAboveScreen,
                               .time = kFlightTime,
                               .delay = kRestTime,
                               .removeAtEnd = true});
    return false;
}

}  // namespace brimhold::battle
