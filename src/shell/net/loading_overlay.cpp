/*
 * Draws a turning arrow over a dimmed screen, with an optional text bubble, and keeps one handle
 * to it. That handle alone tells whether the overlay is shown, so a second show() adds nothing.
 */
#include "shell/net/loading_overlay.h"

#include "engine/engine.h"
#include "shell/toolkit/widget.h"

namespace brimhold {
namespace {

constexpr float kDim = 0.1F;
constexpr float kDiscRadius = 42;  // keeps the arrow visible on any picture
constexpr float kDegreesPerFrame = 5;
constexpr Point kBubbleOffset{0, 100};
constexpr Size kBubbleMargin{40, 20};
constexpr float kBubbleRadius = 20;
constexpr Fill kBubbleFill{{0.7, 0.7, 0.7}, {0.6, 0.6, 0.6}};

class Spinner : public Widget {
public:
    Spinner(Game& game, const std::string& text) : Widget(game, game.screen.center()) {
        name = "loading";
        canvas().dim(kDim);
        canvas().circle({}, kDiscRadius, palette::kInk, {.alpha = 0.75F});
        const auto arrow = canvas().image("images/icon/arrow.png");
        // At 5 degrees a frame, a full turn takes 72 frames.
        scope().eachFrame([arrow] { arrow->rotation += kDegreesPerFrame; });
        if (!text.empty()) {
            addBubble(text);
        }
    }

private:
    void addBubble(const std::string& text) {
        // The label is made first because the bubble takes its size from it: a text of 100 by 24
        // gets a bubble of 140 by 44. The bubble then lies over the label until toFront().
        const auto label = canvas().text(text, kBubbleOffset, {.size = 24, .fill = kBlack});
        const Size size{label->width() + kBubbleMargin.width,
                        label->height() + kBubbleMargin.height};
        canvas().rect(kBubbleOffset, size, kBubbleFill,
                      {.alpha = 0.9F, .cornerRadius = kBubbleRadius});
        label->toFront();
    }
};

}  // namespace

void LoadingOverlay::show(const std::string& text) {
    if (!view_) {
        view_ = game_.engine.stage.add<Spinner>(game_, text);
    }
}

void LoadingOverlay::hide() {
    view_.remove();
}

}  // namespace brimhold
