#include "common/flows/found_castle.h"

#include "common/flows/war_map.h"
#include "common/text/duration_text.h"
#include "common/widgets/countdowns.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/time/server_clock.h"
#include "texts/base.h"

namespace brimhold {
namespace {

namespace words = text::base;

// From the middle of the window.
constexpr Size kWindowSize{780, 470};
constexpr Point kSteward{-240, 48};
constexpr Point kGreeting{-90, -178};
constexpr float kLinePitch = 30;
constexpr float kLineWidth = 440;
constexpr Point kCastle{-10, 118};
constexpr Point kTimeBar{220, 92};
constexpr float kTimeWidth = 250;
constexpr Point kFoundButton{220, 160};

constexpr std::array kLetter{words::kWarGreeting, words::kWarRivals, words::kWarInvitation,
                             words::kWarWarning,  words::kWarAdvice, words::kWarQuestion};
constexpr TextId kWarning = words::kWarWarning;

class FoundCastlePopup : public Modal {
public:
    FoundCastlePopup(Game& game, std::int64_t remainTime,
                     std::function<void(const WarEntry&)> onFounded, Action onDeclined)
        : Modal(game, {.frame = "images/layer/popup_flag_modify.png",
                       .size = kWindowSize,
                       .closeButton = true,
                       .dim = 0.3F,
                       .onClose = std::move(onDeclined),
                       .name = "found_castle"}),
          onFounded_(std::move(onFounded)) {
        window().image("images/tutorial/t_char_1_1.png", kSteward);
        addLetter();
        window().image("images/ctfsprite/castle.png", kCastle);
        window().image("images/menu/bg_text_blue.png", kTimeBar);
        countDown(game_.serverClock.t() + remainTime);
        window().labelledButton({.face = "button_157x43_green", .text = words::kMakeCastle},
                                kFoundButton, [this] { found(); }, {.name = "make_castle"});
    }

private:
    void addLetter() {
        window().text("To. " + game_.data.player->p_username, kGreeting,
                      {.size = 26, .bold = true, .align = Align::Left, .fill = palette::kGold});
        Point place = kGreeting + Point{0, kLinePitch / 3};
        for (const TextId line : kLetter) {
            place.y += kLinePitch;
            window().text(line, place,
                          {.size = 21,
                           .align = Align::Left,
                           .fill = line == kWarning ? palette::kRed : palette::kCream,
                           .maxWidth = kLineWidth});
        }
    }

    void countDown(std::int64_t seasonEnd) {
        const auto label = window().text(
            {}, kTimeBar, {.size = 20, .bold = true, .maxWidth = kTimeWidth, .name = "time_left"});
        const auto format = [this](std::int64_t left) {
            return game_.texts(words::kWarRemainTime) + " " + shortDuration(game_.texts, left);
        };
        const auto seasonOver = [this] { tellSeasonIsOver(game_, scope(), closer()); };
        addCountdown(window(),
                     {.end = seasonEnd, .label = label, .format = format, .onExpiry = seasonOver});
    }

    void found() {
        const auto founded = [this](const WarEntry& entry) {
            remove();
            onFounded_(entry);
        };
        joinWar(game_, scope(), {founded, {.wayOn = closer()}});
    }

    std::function<void(const WarEntry&)> onFounded_;
};

}  // namespace

void offerCastle(Game& game, std::int64_t remainTime, std::function<void(const WarEntry&)> founded,
                 Action declined) {
    openPopup<FoundCastlePopup>(game, remainTime, std::move(founded), std::move(declined));
}

}  // namespace brimhold
