// Random input on every page, with absences and failing requests in between.
#include <gmock/gmock.h>

#include <array>
#include <iostream>
#include <regex>
#include <set>

#include "core/random.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "standin/area.h"
#include "standin/game/war/history.h"
#include "standin/game/war/war.h"
#include "tests/game/holdings.h"
#include "tests/game/request_watch.h"
#include "tests/game/run_length.h"
#include "tests/game/war_holdings.h"
#include "tests/game/way_on.h"
#include "tests/support/game_test.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold {
namespace {

using standin::Spoil;

constexpr int kInputsOnAPage = 25;
constexpr int kPagesBetweenLogins = 10;
constexpr int kBeginnerEvery = 4;
constexpr Millis kOpeningTime = 1000;

constexpr double kSpoilChance = 0.25;
constexpr double kSuspendChance = 0.015;
// A garbled reply is left out: the client treats it as it does an error page, but cannot know what
// the server has done.
constexpr std::array kSpoils{Spoil::Refuse, Spoil::Refuse,   Spoil::Refuse,   Spoil::Drop,
                             Spoil::Drop,   Spoil::HalfFile, Spoil::ErrorPage};
// The last outlasts the session, and the day.
constexpr std::array kSecondsAway{1, 5, 20, 60, 200, 290, 90'000};

std::vector<std::string> onlyIn(const Holdings& these, const Holdings& others, bool withWearers) {
    std::vector<std::string> lines;
    std::ranges::set_difference(these.lines, others.lines, std::back_inserter(lines));
    std::erase_if(lines,
                  [&](const auto& line) { return !withWearers && line.starts_with("wear"); });
    return lines;
}

class Monkey : public GameTest, public testing::WithParamInterface<int> {
protected:
    void playOn(const std::string& page) {
        std::cout << "monkey on " << page << std::endl;
        const Id holder = player().p_idx;
        WarTurn turn;
        try {
            const auto watch = watchRequests([this](const std::string& path) {
                if (random_.chance(kSpoilChance)) {
                    server().spoil(path, random_.pick(kSpoils));
                }
            });
            drive::openSample(game(), page);
            driver().wait(kOpeningTime);
            turn = warTurn();
            for (int i = 0; i < kInputsOnAPage; ++i) {
                makeOneInput();
            }
        } catch (const drive::ClientEnded&) {
            // An error page ends the game after its message.
        }
        if (driver().ended()) {
            expectTheSameAfterALogin();
        } else {
            expectTheSameWarAfterALogin(holder, turn);
        }
        findWayHome(driver());
    }

    void expectTheSameAfterALogin() {
        const Holdings held = holdingsOf(game().data);
        const bool wasLoggedIn = !game().data.heroes.all().empty();
        // Who wears what reaches the server only with the next request.
        const bool withWearers = game().data.equipmentChanges.report().empty();
        driver().restartClient();
        playOnUntil(driver(), [this] { return driver().page() == route::Base::kPage; });
        const Holdings fresh = holdingsOf(game().data);
        // The monkey may have deleted its account.
        if (wasLoggedIn && fresh.player == held.player) {
            EXPECT_EQ(onlyIn(held, fresh, withWearers), onlyIn(fresh, held, withWearers));
        }
    }

    std::set<std::string> pagesSeen_;
    int castlesCompared_ = 0;
    int guildsCompared_ = 0;

private:
    // The season, and the last move of the rivals. Either changes castles behind the player's back.
    using WarTurn = std::pair<int, ServerSeconds>;

    WarTurn warTurn() {
        WarTurn turn;
        server().withAccount([&turn](standin::Context& c) {
            turn = {standin::warOf(c).season, c.state<standin::WarHistory>().lastRivalMove};
        });
        return turn;
    }

    bool awaitsNothing() {
        return !engine().http.busy() && !engine().pages.moving() &&
               !game().loadingOverlay.isShown() && game().popups.confirmCount() == 0;
    }

    // The client forgets the war when the map is left, so this cannot wait for the home page.
    void expectTheSameWarAfterALogin(Id holder, WarTurn turnAtOpening) {
        playOnUntil(driver(), [this] { return awaitsNothing(); });
        const WarHoldings held = WarHoldings::heldBy(driver());
        if (!held.castles && !held.guild) {
            return;
        }
        expectTheSameAfterALogin();
        findWayHome(driver());
        // The monkey may have gone on with another account.
        if (player().p_idx != holder) {
            return;
        }
        const WarHoldings fresh = WarHoldings::fetchedBy(driver());
        if (held.castles && warTurn() == turnAtOpening) {
            EXPECT_EQ(held.castles, fresh.castles);
            ++castlesCompared_;
        }
        if (held.guild) {
            EXPECT_EQ(held.guild, fresh.guild);
            ++guildsCompared_;
        }
    }

    void makeOneInput() {
        if (random_.chance(kSuspendChance)) {
            driver().suspend(random_.pick(kSecondsAway));
        }
        driver().monkey(1);
        pagesSeen_.insert(driver().page());
    }

    Random random_{static_cast<std::uint64_t>(GetParam())};
};

TEST_P(Monkey, AlwaysFindsAWayOnAndLosesNothing) {
    const int seed = GetParam();
    const bool beginner = seed % kBeginnerEvery == 0;
    start({.account = beginner ? standin::AccountKind::New : standin::AccountKind::Veteran,
           .seed = static_cast<std::uint64_t>(seed),
           .editSettings = [](Settings& settings) { settings.show_war = true; }});
    login();

    // Each seed begins at the page where the one before it stopped.
    std::vector<std::string> pages = driver().pageNames();
    const std::regex wanted(textFromEnvironment("BRIMHOLD_MONKEY_PAGES"));
    std::erase_if(pages, [&](const auto& page) { return !std::regex_search(page, wanted); });
    ASSERT_FALSE(pages.empty());
    Random().shuffle(pages);
    const int visits = fromEnvironment("BRIMHOLD_MONKEY_INPUTS", 1600) / kInputsOnAPage;
    for (int visit = 1; visit <= visits && !HasFailure(); ++visit) {
        playOn(pages[static_cast<std::size_t>(seed * visits + visit) % pages.size()]);
        if (visit % kPagesBetweenLogins == 0 || visit == visits) {
            expectTheSameAfterALogin();
            findWayHome(driver());
        }
    }
    EXPECT_THAT(driver().missingContent(), testing::IsEmpty());
    std::cout << fmt::format(
        "seed {} saw {} of {} pages, and compared castles {} and guilds {} times\n", seed,
        pagesSeen_.size(), driver().pageNames().size(), castlesCompared_, guildsCompared_);
}

INSTANTIATE_TEST_SUITE_P(Seeds, Monkey,
                         testing::Range(firstSeed(),
                                        firstSeed() + fromEnvironment("BRIMHOLD_MONKEY_SEEDS", 4)),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace brimhold
