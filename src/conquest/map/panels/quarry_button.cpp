/*
 * Shows the quarry's button with a countdown under it and a mark for when the wait is over. The
 * text and the mark are worked out anew in each frame from the war state's end time and the
 * server's clock, so a changed end time needs no notice to this widget.
 */
#include "conquest/map/panels/quarry_button.h"

#include "conquest/map/panels/quarry_popup.h"
#include "conquest/map/panels/wait_text.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold::conquest {
namespace {

// From the middle of the button.
constexpr Point kReadyMark{32, -34};
constexpr Point kWaitBox{0, 64};
constexpr float kWaitWidth = 104;

}  // namespace

QuarryButton::QuarryButton(Game& game, Point at, WarState& war, const Canvas& popupLayer)
    : Widget(game, at), war_(war) {
    // The layer is captured as a copy because the parameter is a reference that may be gone by the
    // time of a press. The game and the war state are captured by reference and have to outlive
    // the button.
    canvas().imageButton("images/button/icon_quarry.png", {},
                         [&game, &war, popupLayer] { popupLayer->add<QuarryPopup>(game, war); },
                         {.name = "quarry"});
    readyMark_ = canvas().image("images/icon/icon_exclamation.png", kReadyMark);
    canvas().image("images/layer/box_quarry_wait.png", kWaitBox);
    wait_ = canvas().text(
        "", kWaitBox,
        {.size = text_size::kLabel, .bold = true, .maxWidth = kWaitWidth, .name = "quarry_wait"});
    showWait();
    scope().eachFrame([this] { showWait(); });
}

void QuarryButton::showWait() {
    const std::int64_t left = secondsLeft(war_.quarryWaitEnd, game_.serverClock.t());
    wait_->setText(quarryWaitText(game_.texts, left));
    wait_->fill = left > 0 ? palette::kCream : palette::kGreen;
    // Tests for exactly 0, so it relies on secondsLeft to stop there once the end has passed.
    readyMark_->visible = left == 0;
}

}  // namespace brimhold::conquest
