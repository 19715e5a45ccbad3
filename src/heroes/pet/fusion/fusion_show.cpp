#include "heroes/pet/fusion/fusion_show.h"

#include "common/widgets/reveal.h"
#include "core/random.h"
#include "shell/game.h"
#include "shell/toolkit/widget.h"
#include "shell/top_bar/top_bar.h"

namespace brimhold::heroes {
namespace {

constexpr int kGlowFrames = 120;
constexpr double kGlowRise = 0.01;  // in each frame, as are the next two
constexpr float kPetFade = 0.005F;
constexpr int kSparkles = 2;
constexpr Size kSparkleReach{160, 70};
constexpr Millis kSparkleTime = 500;
constexpr Millis kAfterBurst = 200;

class Melting : public Widget {
public:
    Melting(const Canvas& page, FusionShow show)
        : Widget(page.game(), show.center),
          page_(page),
          show_(std::move(show)),
          blocker_(blockInput(game_)) {
        name = "fusion_show";
        blend = Blend::Add;
        game_.topBar.topView(false);
        glow_ = canvas().image("images/layer/frame_icon_composite_02.png", {}, {.alpha = 0});
        frames_ = scope().eachFrame([this] { step(); });
    }

private:
    void step() {
        drift(show_.left, 1);
        drift(show_.right, -1);
        if (++frame_ > kGlowFrames) {
            burst();
            return;
        }
        const double level = std::min(frame_ * kGlowRise, 1.0);
        glow_->alpha =
            static_cast<float>(std::clamp(level + game_.random.real(-0.5, 0.5), 0.0, 1.0));
        for (int sparkle = 0; sparkle < kSparkles; ++sparkle) {
            addSparkle();
        }
    }

    static void drift(const Handle<Node>& tile, float direction) {
        if (tile) {
            tile->x += direction;
            tile->alpha -= kPetFade;
        }
    }

    void addSparkle() {
        const auto between = [this](double low, double high) {
            return static_cast<float>(game_.random.real(low, high));
        };
        const Point at{between(-kSparkleReach.width, kSparkleReach.width),
                       between(-kSparkleReach.height, kSparkleReach.height)};
        const auto sparkle = canvas().image("images/icon/twinkle.png", at);
        sparkle->xScale = between(0.7, 1);
        sparkle->yScale = between(0.7, 1);
        scope().tween(sparkle, {.y = at.y + between(40, 50),
                                .rotation = between(1, 180),
                                .alpha = 0.1F,
                                .time = kSparkleTime,
                                .removeAtEnd = true});
    }

    void burst() {
        frames_.cancel();
        glow_.remove();
        playFlash(page_, show_.center);
        scope().after(kAfterBurst, [this] {
            game_.topBar.topView(true);
            blocker_.remove();
            remove();
            show_.onEnd();
        });
    }

    Canvas page_;
    FusionShow show_;
    Handle<Group> blocker_;
    Handle<Image> glow_;
    Task frames_;
    int frame_ = 0;
};

}  // namespace

void playFusionShow(const Canvas& page, const FusionShow& show) {
    page->add<Melting>(page, show);
}

}  // namespace brimhold::heroes
