#include "home/hub/war_entry.h"

#include "common/flows/war_map.h"
#include "common/text/duration_text.h"
#include "common/widgets/countdowns.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/loading_panel.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

constexpr int kFirstWarChapter = 19;
constexpr Millis kFadeTime = 100;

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

void tellSeasonIsOver(Game& game) {
    game.popups.notice(game.texts(words::kWarSeasonOver) + "\n\n" +
                       game.texts(words::kWarRestHint));
}

class FoundCastlePopup : public Modal {
public:
    FoundCastlePopup(Game& game, std::int64_t seasonEnd)
        : Modal(game, {.frame = "images/layer/popup_flag_modify.png",
                       .size = kWindowSize,
                       .closeButton = true,
                       .dim = 0.3F,
                       .name = "found_castle"}) {
        window().image("images/tutorial/t_char_1_1.png", kSteward);
        addLetter();
        window().image("images/ctfsprite/castle.png", kCastle);
        window().image("images/menu/bg_text_blue.png", kTimeBar);
        addTimeLeft(seasonEnd);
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

    void addTimeLeft(std::int64_t seasonEnd) {
        const auto label = window().text(
            {}, kTimeBar,
            {.size = 20, .bold = true, .maxWidth = kTimeWidth, .name = "war_time_left"});
        const auto format = [this](std::int64_t left) {
            return game_.texts(words::kWarRemainTime) + " " + shortDuration(game_.texts, left);
        };
        const auto seasonOver = [this] {
            close();
            tellSeasonIsOver(game_);
        };
        addCountdown(window(),
                     {.end = seasonEnd, .label = label, .format = format, .onExpiry = seasonOver});
    }

    void found() {
        const auto openMap = [this](const WarEntry& entry) {
            close();
            game_.navigation.movePage(route::CtfBattle{.news = {.entry = entry}}, fade(kFadeTime));
        };
        joinWar(game_, scope(), {openMap, {.wayOn = closer()}});
    }
};

void openBehindPanel(const Canvas& layer, const WarEntry& entry) {
    Game& game = layer.game();
    const auto panel = gameLoading(game, {.bg = "Occupycombat"});
    layer->insert(*panel);
    panel->swallowTouches();
    game.navigation.movePage(route::CtfBattle{.news = {.entry = entry, .loading = panel->pick()}},
                             fade(kFadeTime));
}

}  // namespace

void enterWar(const Canvas& layer, Scope& scope) {
    Game& game = layer.game();
    if (game.data.player->last_chapter < kFirstWarChapter) {
        game.popups.notice(words::kWarChapter);
        return;
    }
    requestWarEntry(game, scope, [&game, layer](const WarEntry& war) {
        if (war.remain_time <= 0) {
            tellSeasonIsOver(game);
        } else if (war.joined()) {
            openBehindPanel(layer, war);
        } else {
            openPopup<FoundCastlePopup>(game, game.serverClock.t() + war.remain_time);
        }
    });
}

}  // namespace brimhold::home
