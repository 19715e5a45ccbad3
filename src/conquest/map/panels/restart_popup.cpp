/*
 * Takes the player through a restart in steps. offerRestart shows a notice and stops if the wait
 * is not over; otherwise it asks for a confirmation, which opens a popup with three crosses. Once
 * each cross has been tapped the OK button appears, and it sends the request. The popup closes and
 * the caller's action runs only when the request calls back.
 */
#include "conquest/map/panels/restart_popup.h"

#include <fmt/core.h>

#include "conquest/map/api.h"
#include "conquest/map/panels/wait_text.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/ctf_battle.h"

namespace brimhold::conquest {
namespace {

namespace words = text::ctf_battle;

// From the middle of the window.
constexpr Point kQuestion{0, -92};
constexpr Size kQuestionSize{490, 56};
constexpr Point kMiddleCross{0, -4};
constexpr float kCrossPitch = 120;
constexpr Point kOkButton{-90, 94};
constexpr Point kCancelButton{90, 94};

constexpr std::array kWarning{words::kRestartQuestion, words::kRestartLoss, words::kRestartFinal};

// OK appears only when all three crosses have been turned into circles.
class RestartPopup : public Modal {
public:
    // The question has a fixed width and is then limited in height, so a long translation has to
    // fit a box of 490 by 56.
    RestartPopup(Game& game, Action onRestarted)
        : Modal(game,
                {.frame = "images/layer/win_popup.png", .dim = 0.5F, .name = "restart_popup"}),
          onRestarted_(std::move(onRestarted)) {
        const auto question = window().text(words::kRestartCrosses, kQuestion,
                                            {.size = text_size::kLead,
                                             .bold = true,
                                             .fill = palette::kGold,
                                             .width = kQuestionSize.width,
                                             .fixedAlign = true});
        limitHeight(*question, kQuestionSize.height);
        for (int index = 0; index < std::ssize(circles_); ++index) {
            addCross(index);
        }
        // The words on these two buttons are part of the pictures, so the language's suffix
        // selects the file.
        const std::string suffix = game_.texts.suffix();
        ok_ = window().imageButton(fmt::format("images/button/button_ok{}.png", suffix), kOkButton,
                                   [this] { restart(); }, {.name = "restart_ok"});
        ok_->visible = false;
        window().imageButton(fmt::format("images/button/button_cancel{}.png", suffix),
                             kCancelButton, closer(),
                             {.sound = Click::Out, .name = "restart_cancel"});
    }

private:
    void addCross(int index) {
        // Indexes 0, 1 and 2 give offsets of -120, 0 and 120. Subtracting 1 centres the row only
        // for three crosses, so another number of circles needs another offset.
        const Point at = kMiddleCross + Point{kCrossPitch, 0} * (index - 1);
        window().imageButton("images/button/button_X_n.png", at, [this, index] { agree(index); },
                             {.bounce = false, .name = fmt::format("cross_{}", index + 1)});
        // Added after the cross and in the same place, so it covers the cross as soon as it is
        // visible.
        circles_.at(index) = window().image("images/button/button_O_n.png", at);
        circles_.at(index)->visible = false;
    }

    // The visible circles are the only record of what has been agreed to. A circle is never hidden
    // again, so a second tap on the same cross changes nothing, and two circles out of three leave
    // OK hidden.
    void agree(int index) {
        circles_.at(index)->visible = true;
        ok_->visible =
            std::ranges::all_of(circles_, [](const auto& circle) { return circle->visible; });
    }

    void restart() {
        api::restart(game_, scope(), [this] {
            close();
            onRestarted_();
        });
    }

    Action onRestarted_;
    std::array<Handle<Image>, 3> circles_;
    Handle<Image> ok_;
};

}  // namespace

// The wait is checked once, at the moment of the call, against the server's clock. With any time
// left the function ends after the notice, and neither the confirmation nor the popup is offered.
void offerRestart(const Canvas& popupLayer, Scope& scope, EndTime waitEnd, Action onRestarted) {
    Game& game = popupLayer.game();
    if (const std::int64_t left = secondsLeft(waitEnd, game.serverClock.t()); left > 0) {
        game.popups.notice(game.texts(words::kRestartTooSoon) + "\n" +
                           game.texts(words::kRestartWait) + waitText(game.texts, left));
        return;
    }
    // The layer is copied and the action moved into the lambda, since both have to last until the
    // player answers, long after this function has returned. The popup gets a copy of the action,
    // as the lambda's own is const.
    game.popups.confirm(scope, kWarning, [&game, popupLayer, onRestarted = std::move(onRestarted)] {
        popupLayer->add<RestartPopup>(game, onRestarted);
    });
}

}  // namespace brimhold::conquest
