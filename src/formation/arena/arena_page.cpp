/*
 * Runs the arena lobby around one request. create() draws the fixed scenery and calls load(),
 * whose reply goes to show(); that keeps the standings, sets the season's times, builds the team,
 * ranking and standing panel, and starts a watch that runs each frame. The watch counts down and
 * redraws the panels when the season ends, then opens the lobby anew for the next one. An opened
 * overlay stops the watch, and closing it loads everything again, which restarts the watch.
 */
#include "formation/arena/arena_page.h"

#include "common/flows/offer_shop.h"
#include "common/flows/start_battle.h"
#include "common/widgets/corner_buttons.h"
#include "data/player_data.h"
#include "formation/api.h"
#include "formation/arena/arena_ranking.h"
#include "formation/arena/defence_view.h"
#include "formation/arena/standing_panel.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/home.h"
#include "shell/time/server_clock.h"
#include "shell/tutorial/tutorial.h"
#include "texts/arena.h"

namespace brimhold::formation {
namespace {

namespace words = text::arena;

constexpr Point kTitle{660, 82};
constexpr float kSceneryAlpha = 0.8F;
constexpr Millis kPageFade = 100;
constexpr Millis kOverlaySlide = 200;
constexpr std::int64_t kShortestReload = 5;  // Seconds.

}  // namespace

void ArenaPage::create() {
    canvas().dim(1);
    canvas().serverBackground("PVP.jpg")->alpha = kSceneryAlpha;
    canvas().image("images/menu/arena_m_title.png", kTitle);
    addCornerButtons(canvas(), HelpTopic::Arena, kPageFade);
    content_ = canvas().group();
    load();
}

void ArenaPage::enter() {
    game_.tutorial.check(TutorialArea::Arena);
}

// Without this the watch could raise the season's notice or change the page while an overlay is
// open.
void ArenaPage::overlayOpened() {
    watch_.cancel();
}

// The overlay may have changed the defence team, so the whole page is fetched again. The watch
// resumes only when the reply reaches show().
void ArenaPage::overlayClosed() {
    load();
}

void ArenaPage::load() {
    // Sets the arena's tutorial aside before leaving, as its page is being given up.
    // refreshRanking passes no such way out, since its page is already filled.
    const auto turnBack = [this] {
        game_.tutorial.setAside(TutorialArea::Arena);
        goHome();
    };
    api::arenaMain(
        game_, scope(),
        {[this](const ArenaStandings& standings) { show(standings); }, {.wayOn = turnBack}});
}

void ArenaPage::refreshRanking() {
    api::arenaMain(game_, scope(), [this](const ArenaStandings& standings) {
        // Only these two fields are replaced, so the season's times and the team stay as they
        // were. myrank is kept too because battle() passes its rank on.
        standings_.rank = standings.rank;
        standings_.myrank = standings.myrank;
        showRanking();
    });
}

void ArenaPage::show(const ArenaStandings& standings) {
    standings_ = standings;
    const std::int64_t now = game_.serverClock.t();
    // A season that is said to begin at once must not reload the lobby without end.
    const std::int64_t reset = std::max(standings.remain_reset_time, kShortestReload);
    // With now at 1000 and both remaining times 0, the season ends at 1000 and the reset is set to
    // 1005. The times must be set before the panels are drawn, because showRanking and
    // showStanding ask isOver().
    season_.setTimes(now + standings.remain_end_time, now + reset);
    // Rank 0 means that there is no last season to report.
    if (standings.prev_myrank.rank != 0) {
        announceLastSeason(standings.prev_myrank.rank);
    }

    team_.remove();
    team_ = addDefenceView(content_);
    showRanking();
    showStanding();
    watch_.cancel();
    // Started last, because watchSeason writes the time left into standing_, which showStanding
    // has just built.
    watch_ = scope().eachFrame([this] { watchSeason(); });
}

void ArenaPage::announceLastSeason(int rank) {
    const Texts& texts = game_.texts;
    game_.popups.notice(std::vector{texts(words::kNewSeason),
                                    texts(words::kLastRank) + texts(words::kRank, rank),
                                    texts(words::kRewardMailed)});
}

// The ranking is built once and then refilled, which lets its list keep the scrolled place. It is
// hidden only when the season runs and no ranks came; after the season it stays visible for its
// note.
void ArenaPage::showRanking() {
    if (!ranking_) {
        ranking_ = content_->add<ArenaRanking>(game_);
    }
    ranking_->visible = standings_.rank || season_.isOver();
    ranking_->show(standings_, season_.isOver());
}

void ArenaPage::showStanding() {
    const auto editTeam = [this] {
        game_.navigation.openOverlay(route::BattlePosition{}, slideUp(kOverlaySlide));
    };
    standing_.remove();
    standing_ = content_->add<StandingPanel>(game_, editTeam);
    // Only the panel of a running season is given the way to battle().
    if (season_.isOver()) {
        standing_->showSeasonOver();
    } else {
        standing_->showSeason(standings_.myrank, [this] { battle(); });
    }
}

void ArenaPage::watchSeason() {
    const std::int64_t now = game_.serverClock.t();
    switch (season_.step(now)) {
        case SeasonWatch::News::Running:
            // remainEndTimer() is the moment of the end, not a duration: an end at 1300 with now
            // at 1240 shows 60 seconds.
            standing_->showTimeLeft(season_.remainEndTimer() - now);
            break;
        case SeasonWatch::News::JustEnded:
            game_.popups.notice(words::kSeasonJustEnded);
            [[fallthrough]];
        case SeasonWatch::News::WasOver:
            showRanking();
            showStanding();
            break;
        case SeasonWatch::News::Waiting:
            break;
        case SeasonWatch::News::NextSeason:
            // Cancelled before the page changes, so that later frames of the fade do not ask for
            // the same change again.
            watch_.cancel();
            game_.navigation.movePage(route::MovepageScene{route::MovepageScene::ArenaLobby{}},
                                      fade(kPageFade));
            break;
    }
}

void ArenaPage::battle() {
    // A hero with s_num 0 stands in no defence slot. One defender is enough to go on, and the
    // price is looked at only after this check.
    if (std::ranges::none_of(game_.data.heroes.all(),
                             [](const Hero& hero) { return hero.s_num != 0; })) {
        game_.popups.notice(words::kNoTeam);
    } else if (affordOrOfferShop(game_, scope(), kArenaPrice,
                                 std::array{words::kNotEnoughBp, words::kGoToShop},
                                 kOverlaySlide)) {
        startBattle(game_, scope(), ArenaStart{standings_.myrank.rank, season_.remainEndTimer()});
    }
}

void ArenaPage::goHome() {
    game_.navigation.movePage(route::Base{}, fade(kPageFade));
}

}  // namespace brimhold::formation
