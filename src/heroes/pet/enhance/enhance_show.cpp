/*
 * Plays out an attempt whose result is already known, as a row of segments that fills with growing
 * delays. The constructor of Gauge blocks input and starts a single timeline: it adds the
 * segments, tells the outcome through onOutcome, rests full or drains, and ends in finish(). There
 * the block is lifted, the widget removes itself and onEnd is called.
 */
#include "heroes/pet/enhance/enhance_show.h"

#include "common/widgets/reveal.h"
#include "engine/time/timeline.h"
#include "heroes/pet/enhance/enhance_panel.h"
#include "shell/particles/particles.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::heroes {
namespace {

// The wait before each segment: ever longer, to draw out the suspense.
constexpr Millis kSegmentWaits[] = {100, 110, 120, 130, 140, 240, 340, 440, 540, 640, 1140};
// The number of waits sets the number of segments, here 11, so a longer list also makes a wider
// gauge.
constexpr int kSegments = std::size(kSegmentWaits);
constexpr float kSegmentPitch = 22;
constexpr float kMaterialFade = 0.8F;
constexpr Millis kFullGaugeTime = 1000;
constexpr Millis kDrainStep = 50;
constexpr Millis kEmptyGaugeTime = 100;

class Gauge : public Widget {
public:
    Gauge(const Canvas& page, EnhanceShow show)
        : Widget(page.game()), page_(page), show_(std::move(show)), blocker_(blockInput(game_)) {
        name = "enhance_show";
        game_.sound.ePlay(show_.success ? "Enhance" : "Enhance_fail");
        canvas().image("images/icon/bg_gauge_bar_02.png", kGauge);
        startSwirl();
        schedule().play();
    }

private:
    Timeline schedule() {
        // A failure stops one segment short. It shows 10 segments after 2800 ms, where a success
        // shows 11 after 3940 ms, so the last and longest wait belongs to a success alone.
        const int target = show_.success ? kSegments : kSegments - 1;
        Timeline steps(scope());
        for (int segment = 0; segment < target; ++segment) {
            steps.wait(kSegmentWaits[segment]).then([this] { addSegment(); });
        }
        steps.then([this] { showOutcome(); });
        if (show_.success) {
            steps.wait(kFullGaugeTime);
        } else {
            // Drains from the last segment to the first, 10 steps of 50 ms. The handles stay in
            // segments_ after their pictures are gone, so the indices keep their meaning.
            for (int segment = target - 1; segment >= 0; --segment) {
                steps.wait(kDrainStep).then([this, segment] { segments_[segment].remove(); });
            }
            steps.wait(kEmptyGaugeTime);
        }
        return steps.then([this] { finish(); });
    }

    void startSwirl() {
        // The amount grows with the enhancement before the attempt: 0.1 + 0.7 * 10 / 15, about
        // 0.57, at 0, and 0.8 at 5.
        newSwirl(page_, kBaseSlot,
                 {.look = {.imageSheet = wholePicture(game_, "images/effect/spark_green.png"),
                           .scale = {0.7, 0.7},
                           .scaleVar = 1.5F,
                           .blendMode = Blend::Add,
                           .amount = 0.1 + 0.7 * (show_.upgrade + 10) / 15,
                           .time = 1200},
                  .dist = {300, 200}});
    }

    void addSegment() {
        // Counted before the new segment is stored, so the first is 0 - 5 = -5 steps from the
        // middle, at x -110, the sixth is in the middle and the eleventh at 110.
        const float fromMiddle = static_cast<float>(segments_.size()) - (kSegments - 1) / 2.0F;
        segments_.push_back(canvas().image("images/icon/guage_one_02.png",
                                           kGauge + Point{fromMiddle * kSegmentPitch, 0}));
        // Each segment leaves 0.8 of the remaining alpha, so a full tile is at about 0.11 after 10
        // segments and 0.09 after 11.
        if (show_.material) {
            show_.material->alpha *= kMaterialFade;
        }
    }

    // The flash and the words belong to the page, because they outlast the gauge.
    void showOutcome() {
        if (show_.success) {
            game_.sound.ePlay("Enhance_success");
            playFlash(page_, kBetweenSlots, {.time = 1500});
        }
        playRisingBanner(page_,
                         show_.success ? "images/icon/text_reinforce_success.png"
                                       : "images/icon/text_reinforce_fail.png",
                         kBetweenSlots + Point{0, 30},
                         {.time = 2000, .ease = Ease::OutBack, .removeAtEnd = true});
        // Comes before the gauge rests or drains, with input still blocked. Work that must wait
        // for the end of the show belongs in onEnd.
        show_.onOutcome();
    }

    void finish() {
        // The block goes first, so that onEnd finds input free again.
        blocker_.remove();
        remove();
        show_.onEnd();
    }

    Canvas page_;
    EnhanceShow show_;
    Handle<Group> blocker_;
    std::vector<Handle<Image>> segments_;
};

}  // namespace

void playEnhanceShow(const Canvas& page, const EnhanceShow& show) {
    page->add<Gauge>(page, show);
}

}  // namespace brimhold::heroes
