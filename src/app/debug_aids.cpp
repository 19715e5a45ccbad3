/*
 * Adds one widget to the stage that reports memory use and measures drags. A touch area over the
 * whole screen passes touches to measure(), which draws the ruler anew each time. Once a frame
 * refresh() renews the figures and removes the ruler when no finger is down. The two share
 * `ruler_`, which holds one ruler at most.
 */
#include "app/debug_aids.h"

#include <fmt/core.h>
#include <malloc.h>

#include "engine/engine.h"
#include "shell/toolkit/widget.h"

namespace brimhold::app {
namespace {

constexpr Point kReadOutOffset{6, 62};  // from the top left corner, below the top bar
constexpr Point kRulerLabelOffset{0, -16};
const TextOptions kLabelStyle{.size = 16, .fill = palette::kGreen, .outline = 2};
constexpr double kMegabyte = 1 << 20;

class DebugAids : public Widget {
public:
    explicit DebugAids(Game& game) : Widget(game) {
        name = "debug_aids";
        readOut_ =
            canvas().text("", Point{game.screen.sx, game.screen.sy} + kReadOutOffset, kLabelStyle);
        readOut_->anchorX = 0;
        readOut_->name = "memory";
        canvas()
            .area(game.screen.center(), game.screen.size())
            ->onTouch([this](const Touch& touch) {
                measure(touch);
                return false;
            });
        scope().eachFrame([this] { refresh(); });
    }

private:
    void refresh() {
        // Repeated every frame, since whatever joins the stage later would otherwise cover the
        // figures.
        toFront();
        // The first figure is what malloc has handed out from its arenas and not got back, not the
        // size of the process. The second is the engine's own count for its textures.
        readOut_->setText(
            fmt::format("memory {:.1f} MB, textures {:.1f} MB",
                        static_cast<double>(mallinfo2().uordblks) / kMegabyte,
                        static_cast<double>(game_.engine.textures.bytes()) / kMegabyte));
        // A button that takes the focus keeps the end of its touch to itself.
        if (!game_.engine.input.touching()) {
            ruler_.remove();
        }
    }

    void measure(const Touch& touch) {
        ruler_.remove();
        ruler_ = canvas().group({}, "ruler");
        const Point travel = touch.travel();
        // Travel is negative when the finger goes left or up, but a size must not be. From 100,
        // 100 with a travel of -40, 30 the box is 40 x 30, and half the travel puts its centre at
        // 80, 115.
        const Size size{std::abs(travel.x), std::abs(travel.y)};
        ruler_.rect(touch.start + travel * 0.5F, size, palette::kGreen.withAlpha(0.2F),
                    {.strokeWidth = 1, .stroke = palette::kGreen});
        ruler_.text(
            fmt::format("{:.0f}, {:.0f} to {:.0f}, {:.0f}: {:.0f} x {:.0f}", touch.start.x,
                        touch.start.y, touch.position.x, touch.position.y, size.width, size.height),
            touch.position + kRulerLabelOffset, kLabelStyle);
    }

    Handle<Text> readOut_;
    Canvas ruler_;
};

}  // namespace

void showDebugAids(Game& game) {
    game.engine.stage.add<DebugAids>(game);
}

}  // namespace brimhold::app
