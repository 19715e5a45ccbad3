/*
 * Runs an action when pressed and then ignores presses for five seconds. A darkened copy of the
 * picture lies over the button, and its radial wipe follows the share of the time that is left.
 */
#include "conquest/map/panels/main_castle_button.h"

namespace brimhold::conquest {
namespace {

constexpr std::string_view kPicture = "images/button/icon_go_castle.png";
constexpr Millis kCooldown = 5000;

}  // namespace

MainCastleButton::MainCastleButton(Game& game, Point at, Action onPress)
    : Widget(game, at), onPress_(std::move(onPress)) {
    canvas().imageButton(kPicture, {}, [this] { pressed(); }, {.name = "main_castle"});
    cover_ = canvas().image(kPicture, {}, {.alpha = 0.5F, .tint = kBlack, .name = "cooldown"});
    // 0 is also the value the cooldown ends on, so the cover looks the same before the first press
    // as after a rest.
    cover_->wipe = {.kind = Wipe::Kind::Radial, .progress = 0};
}

void MainCastleButton::pressed() {
    if (cooldown_.active()) {
        return;
    }
    cooldown_ =
        scope().animate({.from = 1, .to = 0, .time = kCooldown, .onValue = [this](float share) {
                             cover_->wipe.progress = share;
                         }});
    onPress_();
}

}  // namespace brimhold::conquest
