/*
 * Plays the evolution show in a widget that lives for one timeline and then removes itself.
 * gather() starts a swirl of sparks and the frame's flicker, showOutcome() adds the banner and a
 * flow of sparks, and the caller's onRevealed follows. Input is blocked from construction until
 * both emitters are gone, so it outlasts onRevealed if sparks are still in the air.
 */
#include "heroes/hero/evolution/evolution_show.h"

#include <fmt/core.h>

#include "common/widgets/reveal.h"
#include "core/random.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/particles/particles.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::heroes {
namespace {

// Ends 100 ms before the outcome, so that the frame is fully lit when the banner comes.
constexpr Millis kFlickerTime = 3500;
constexpr Millis kOutcomeAt = 3600;
// Counted from the start, like kOutcomeAt; the timeline therefore waits only the difference, 1300
// ms.
constexpr Millis kRevealedAt = 4900;
// From the middle of the stage, and clear of the hero's face.
constexpr Point kVerdict{0, -50};
// In the order of the ranks, from 1.
constexpr std::string_view kSparkColours[] = {"_green", "_blue", "_purple", ""};

class Performance : public Widget {
public:
    // The blocker is made in the initializers, before the timeline starts. The caller's action
    // runs while this widget still stands, and the end waits for both emitter handles to be empty,
    // or their last sparks would vanish with the widget.
    Performance(Game& game, EvolutionShow show)
        : Widget(game), show_(std::move(show)), blocker_(blockInput(game)) {
        name = "evolution_show";
        Timeline(scope())
            .then([this] { gather(); })
            .wait(kOutcomeAt)
            .then([this] { showOutcome(); })
            .wait(kRevealedAt - kOutcomeAt)
            .then(show_.onRevealed)
            .until([this] { return !swirl_ && !flow_; })
            .then([this] {
                // Removed first, while the widget that holds its handle is still in place.
                blocker_.remove();
                remove();
            })
            .play();
    }

private:
    // The rank must be 1 to 4, as it is used unchecked as an index: 2 gives spark_blue.png.
    SheetRef spark() const {
        return wholePicture(
            game_, fmt::format("images/effect/spark{}.png", kSparkColours[show_.rank - 1]));
    }

    void gather() {
        game_.sound.ePlay(show_.success ? "Enhance" : "Enhance_fail");
        swirl_ = newSwirl(canvas(), show_.center,
                          {.look = {.imageSheet = spark(),
                                    .scale = {0.7, 0.7},
                                    .scaleVar = 1.5F,
                                    .blendMode = Blend::Add,
                                    .amount = 0.5,
                                    .time = 1200},
                           .dist = {400, 300}});
        // Chance moves the alpha by up to a half either way, and the clamp keeps it valid: a share
        // of 0.2 less 0.4 gives 0, and 0.8 plus 0.5 gives 1.
        const auto flicker = [this](float share) {
            show_.stageFrame->alpha =
                std::clamp(share + static_cast<float>(game_.random.real(-0.5, 0.5)), 0.0F, 1.0F);
        };
        // Full for half a second, then gone in another: from 3500 ms to about 4500, which is
        // before onRevealed may throw the frame away.
        const auto fadeAway = [this] {
            show_.stageFrame->alpha = 1;
            scope().tween(show_.stageFrame, {.alpha = 0, .time = 500, .delay = 500});
        };
        scope().animate(show_.stageFrame,
                        {.time = kFlickerTime, .onValue = flicker, .onComplete = fadeAway});
    }

    void showOutcome() {
        if (show_.success) {
            playFlash(canvas(), show_.center);
            game_.sound.ePlay("Enhance_success");
        }
        flow_ = newFlow(canvas(), show_.center,
                        {.look = {.imageSheet = spark(),
                                  .scale = {0.4, 0.4},
                                  .blendMode = Blend::Add,
                                  .amount = 1,
                                  .time = 300},
                         .range = {150, 150},
                         .angle = -90,
                         .randomTurnRange = 60,
                         .velocity = 3,
                         .life = 30});
        // After a failure the flow is hidden and not left out, so both outcomes end through the
        // same wait.
        flow_->visible = show_.success;
        playRisingBanner(canvas(),
                         show_.success ? "images/icon/text_evolve_success.png"
                                       : "images/icon/text_evolve_fail.png",
                         show_.center + kVerdict);
    }

    EvolutionShow show_;
    Handle<Group> blocker_;
    Handle<Emitter> swirl_;
    Handle<Emitter> flow_;
};

}  // namespace

// The widget takes its own copy of the show, so the caller's may end at once.
void playEvolutionShow(const Canvas& page, const EvolutionShow& show) {
    page->add<Performance>(page.game(), show);
}

}  // namespace brimhold::heroes
