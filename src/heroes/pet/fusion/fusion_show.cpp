/*
 * Lets two tiles drift together and fade under a flickering glow, then flashes and hands control
 * back. The constructor of Melting blocks input and starts one animation, which feeds melt() and
 * ends in burst(). After a short wait burst() lifts the block, removes the widget and calls onEnd.
 */
#include "heroes/pet/fusion/fusion_show.h"

#include "common/widgets/reveal.h"
#include "common/widgets/twinkles.h"
#include "core/random.h"
#include "shell/game.h"
#include "shell/toolkit/widget.h"

namespace brimhold::heroes {
namespace {

constexpr Millis kMeltTime = 2000;
constexpr double kBrightest = 1.2;  // The glow is full before the end.
constexpr float kPetFade = 0.005F;  // In each frame.
constexpr FallingSparkles kSparkles{.area = {-160, -70, 160, 70},
                                    .shortestFall = 40,
                                    .longestFall = 50,
                                    .perFrame = 2,
                                    .frames = 120};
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
        glow_ = canvas().image("images/layer/frame_icon_composite_02.png", {}, {.alpha = 0});
        addFallingSparkles(canvas(), {}, kSparkles);
        scope().animate({.time = kMeltTime,
                         .onValue = [this](float share) { melt(share); },
                         .onComplete = [this] { burst(); }});
    }

private:
    void melt(float share) {
        drift(show_.left, 1);
        drift(show_.right, -1);
        // The level reaches 1 at a share of 1 / 1.2, after about 1.67 of the 2 seconds, and is
        // held there.
        const double level = std::min(share * kBrightest, 1.0);
        // A new random offset for each value makes the glow flicker: between 0 and 0.5 at the
        // start, between 0.5 and 1 at full level.
        glow_->alpha =
            static_cast<float>(std::clamp(level + game_.random.real(-0.5, 0.5), 0.0, 1.0));
    }

    static void drift(const Handle<Node>& tile, float direction) {
        // A tile may be missing, and the other still moves. The steps are fixed for each call and
        // don't follow the share: 120 calls move a tile by 120 and take 0.6 from its alpha.
        if (tile) {
            tile->x += direction;
            tile->alpha -= kPetFade;
        }
    }

    void burst() {
        glow_.remove();
        // Put on the page and not on this widget, which is removed 200 ms later.
        playFlash(page_, show_.center);
        scope().after(kAfterBurst, [this] {
            blocker_.remove();
            remove();
            show_.onEnd();
        });
    }

    Canvas page_;
    FusionShow show_;
    Handle<Group> blocker_;
    Handle<Image> glow_;
};

}  // namespace

void playFusionShow(const Canvas& page, const FusionShow& show) {
    page->add<Melting>(page, show);
}

}  // namespace brimhold::heroes
