// Random input on every page, with absences and failing requests in between.
#include <gmock/gmock.h>

#include <array>
#include <iostream>
#include <set>

#include "core/random.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/routes/home.h"
#include "tests/game/holdings.h"
#include "tests/game/request_watch.h"
#include "tests/game/run_length.h"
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
        try {
            const auto watch = watchRequests([this](const std::string& path) {
                if (random_.chance(kSpoilChance)) {
                    server().spoil(path, random_.pick(kSpoils));
                }
            });
            drive::openSample(game(), page);
            driver().wait(kOpeningTime);
            for (int i = 0; i < kInputsOnAPage; ++i) {
                makeOneInput();
            }
        } catch (const drive::ClientEnded&) {
            // An error page ends the game after its message.
        }
        if (driver().ended()) {
            expectTheSameAfterALogin();
        }
        findWayHome(driver());
    }

    void expectTheSameAfterALogin() {
        const Holdings held = holdingsOf(game().data);
        const bool wasLoggedIn = !game().data.heroes.all().empty();
        // Who wears what reaches the server only with the next request.
        const bool withWearers = !game().data.equipmentChanges.report();
        driver().restartClient();
        playOnUntil(driver(), [this] { return driver().page() == route::Base::kPage; });
        const Holdings fresh = holdingsOf(game().data);
        // The monkey may have deleted its account.
        if (wasLoggedIn && fresh.player == held.player) {
            EXPECT_EQ(onlyIn(held, fresh, withWearers), onlyIn(fresh, held, withWearers));
        }
    }

    std::set<std::string> pagesSeen_;

private:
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
           .seed = static_cast<std::uint64_t>(seed)});
    login();

    // Each seed begins at the page where the one before it stopped.
    std::vector<std::string> pages = driver().pageNames();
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
    std::cout << fmt::format("seed {} saw {} of {} pages\n", seed, pagesSeen_.size(), pages.size());
}

INSTANTIATE_TEST_SUITE_P(Seeds, Monkey,
                         testing::Range(firstSeed(),
                                        firstSeed() + fromEnvironment("BRIMHOLD_MONKEY_SEEDS", 4)),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace brimhold
