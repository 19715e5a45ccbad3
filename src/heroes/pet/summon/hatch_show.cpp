/*
 * Plays the hatching as a modal popup in two parts. A single animated value counts the phases up
 * to kPhases and drives shake, and its completion calls open, which swaps the egg picture and runs
 * a timeline of flash, white light and fade. The caller's action sits between the two fades of
 * that timeline, and the popup removes itself at the end.
 */
#include "heroes/pet/summon/hatch_show.h"

#include <fmt/core.h>

#include <cmath>

#include "common/widgets/reveal.h"
#include "core/random.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/popups/modal.h"

namespace brimhold::heroes {
namespace {

// The egg rests in the odd phases and shakes in the even ones.
constexpr int kPhases = 9;
constexpr Millis kHatchTime = 3000;
// The largest tilt to either side, since the sine it is multiplied by stays within 1.
constexpr double kWidestTilt = 5;
constexpr float kFirstCrack = 0.02F;
constexpr Point kStand{0, 104};
constexpr float kStandScale = 1.5F;
constexpr Point kEggFoot{0, 112};
constexpr Millis kOpenEggTime = 200;
constexpr Millis kWhiteTime = 400;

class Hatching : public Modal {
public:
    Hatching(Game& game, Egg egg, Action onWhite)
        : Modal(game, {.dim = 0.9F, .back = ModalOptions::Back::Ignored, .name = "hatch_show"}),
          type_(codeOf(egg)),
          onWhite_(std::move(onWhite)) {
        window().image(fmt::format("images/layer/image_egg_bottom_0{}.png", type_), kStand,
                       {.scale = kStandScale});
        // The group holds both the egg and its crack, so they tilt as one and disappear together
        // in open.
        egg_ = window().group(kEggFoot);
        egg_.image(fmt::format("images/layer/dragon_egg0{}.png", type_), {},
                   {.anchor = anchor::kBottom});
        crack_ = egg_.image("images/layer/dragon_egg_effect.png", {}, {.anchor = anchor::kBottom});
        // A sliver of the crack shows from the start. The wipe moves on when shake raises it.
        crack_->wipe = {Wipe::Kind::Linear, kFirstCrack};
        scope().animate({.to = kPhases,
                         .time = kHatchTime,
                         .onValue = [this](float phases) { shake(static_cast<int>(phases)); },
                         .onComplete = [this] { open(); }});
    }

private:
    void shake(int phasesOver) {
        // An odd count sets a new tilt on each call and leaves the crack alone. An even count
        // keeps the last tilt and widens the crack: a count of 4 gives 4 / 9, about 0.44, and the
        // last even count, 8, gives about 0.89.
        if (phasesOver % 2 == 1) {
            egg_->rotation = static_cast<float>(kWidestTilt * std::sin(game_.random.unit() * 3.14));
        } else if (phasesOver > 0) {
            crack_->wipe.progress = static_cast<float>(phasesOver) / kPhases;
        }
    }

    void open() {
        egg_.remove();
        window().image(fmt::format("images/layer/dragon_egg0{}_2.png", type_), kEggFoot,
                       {.anchor = anchor::kBottom});
        const auto white = window().rect({}, game_.screen.size(), kWhite, {.alpha = 0});
        // The order matters: onWhite_ may only run once the white has reached full alpha, and
        // removing the popup has to come last because the earlier steps use its members.
        Timeline(scope())
            .wait(kOpenEggTime)
            .then([this] { playFlash(window(), {}, {.fromScale = 1}); })
            .tween(white, {.alpha = 1, .time = kWhiteTime, .ease = Ease::OutExpo})
            .then(onWhite_)
            .tween(*this, {.alpha = 0, .time = kWhiteTime, .removeAtEnd = true})
            .play();
    }

    // Picks the pictures of the egg, first whole and later open.
    int type_;
    Action onWhite_;
    Canvas egg_;
    Handle<Image> crack_;
};

}  // namespace

void playHatchShow(Game& game, Egg egg, Action onWhite) {
    openPopup<Hatching>(game, egg, std::move(onWhite));
}

}  // namespace brimhold::heroes
