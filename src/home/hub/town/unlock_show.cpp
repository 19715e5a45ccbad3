/*
 * Plays the opening of a building as one timeline: the lock swells, rises and fades, twinkles
 * rain, a message waits for the player, and then the name plate shrinks into place. Input stays
 * blocked from the first moment to the last step. The building must have a lock and a glow group,
 * so one that is always open cannot be passed in.
 */
#include "home/hub/town/unlock_show.h"

#include "common/widgets/reveal.h"
#include "common/widgets/twinkles.h"
#include "core/random.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"

namespace brimhold::home {
namespace {

constexpr Millis kPrelude = 500;
constexpr Millis kBeat = 1000;
constexpr Millis kRainTime = 2000;
constexpr float kSwollen = 1.5F;
constexpr float kFaint = 0.1F;
constexpr float kLockRise = 100;

// Around the middle of the glow.
constexpr Box kRainStart{-100, -150, 100, -50};
constexpr Box kRainEnd{-50, 30, 50, 70};
constexpr int kTwinkles = 40;
constexpr float kTwinkleScale = 0.5F;  // Larger ones merge into a white blot.
constexpr int kShortestFall = 1000;
constexpr int kLongestFall = 3000;

// Yields whole units only, as the edges are cut to int. The braces fix the order of the draws, x
// before y.
Point somewhereIn(const Box& box, Random& random) {
    return {random.between(static_cast<int>(box.left), static_cast<int>(box.right)),
            random.between(static_cast<int>(box.top), static_cast<int>(box.bottom))};
}

void rainTwinkles(const Canvas& place, Scope& scope) {
    // The twinkles draw from a fork and not from the game's own generator.
    Random random = place.game().random.fork();
    for (int i = 0; i < kTwinkles; ++i) {
        const auto twinkle = place.image("images/icon/twinkle.png", somewhereIn(kRainStart, random),
                                         {.scale = kTwinkleScale});
        twinkle->blend = Blend::Add;
        // The end box is half as wide as the start box, so the rain narrows as it falls, by 80 at
        // least (-50 to 30) and 220 at most (-150 to 70).
        const Point end = somewhereIn(kRainEnd, random);
        scope.tween(twinkle,
                    {.x = end.x,
                     .y = end.y,
                     .time = static_cast<Millis>(random.between(kShortestFall, kLongestFall)),
                     .removeAtEnd = true});
    }
}

}  // namespace

void playUnlock(Scope& scope, const BuildingSigns& signs, TextId message, Action then) {
    Game& game = signs.glowPlace.game();
    auto blocker = blockInput(game);
    blocker->name = "unlock_show";
    const auto glow = addTurningGlow(signs.glowPlace, {}, {.blend = Blend::Add});
    game.sound.ePlay("Building_open");

    // `signs` is captured by copy because the steps run after this function has returned; `scope`
    // is held by reference and must last as long as the show.
    Timeline(scope)
        .wait(kPrelude)
        .tween(signs.lock, {.scale = kSwollen, .time = kBeat, .ease = Ease::OutElastic})
        .start(glow, {.alpha = kFaint, .time = kBeat})
        .tween(signs.lock, {.y = signs.lock->y - kLockRise, .alpha = kFaint, .time = kBeat})
        .then([&scope, signs] {
            // Clears the turning glow out of the group before the twinkles go in.
            signs.glowPlace->removeChildren();
            rainTwinkles(signs.glowPlace, scope);
        })
        .wait(kRainTime)
        .await([&game, &scope, signs, message](Action done) {
            // A twinkle may take up to 3000 ms but the rain gets 2000, so those still falling are
            // removed here. The lock was only faded to 0.1 and has to be hidden as well.
            signs.glowPlace->removeChildren();
            signs.lock->visible = false;
            game.popups.notice(scope, message, std::move(done));
        })
        .then([signs] {
            signs.plate->visible = true;
            signs.plate->setScale(kSwollen);
        })
        .tween(signs.plate, {.scale = 1, .time = kBeat, .ease = Ease::InBack})
        .then([blocker, then = std::move(then)]() mutable {
            // The block goes first, so that whatever `then` opens can be touched.
            blocker.remove();
            then();
        })
        .play();
}

}  // namespace brimhold::home
