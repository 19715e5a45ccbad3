// The journeys, played against a server whose replies are correctly signed but spoiled.
#include <gtest/gtest.h>

#include <iostream>
#include <set>

#include "core/storage/files.h"
#include "tests/game/loose_journey.h"
#include "tests/game/request_watch.h"
#include "tests/game/run_length.h"
#include "tests/game/saboteur.h"
#include "tests/game/way_on.h"

namespace brimhold {
namespace {

namespace fs = std::filesystem;

const fs::path kJourneys = BRIMHOLD_JOURNEYS;
// A spoiled reply often hides the rest of a journey, so some pass unharmed, and most logins do.
constexpr double kSpoiledReplyChance = 0.6;
constexpr double kSpoiledLoginChance = 0.4;
constexpr int kPagesAfterwards = 3;
constexpr auto kRanking = "/game/conquer/rank";

// When it is set, every reply of the paths that begin so is spoiled, and no other.
const std::string kOnlyPaths = textFromEnvironment("BRIMHOLD_HOSTILE_PATHS");

std::vector<std::string> scriptsIn(const std::string& folder) {
    std::vector<std::string> names = files::list(kJourneys / folder);
    std::erase_if(names, [](const std::string& name) { return !name.ends_with(".drive"); });
    return names;
}

std::vector<std::string> journeyFolders() {
    std::vector<std::string> folders = files::list(kJourneys);
    std::erase_if(folders, [](const std::string& folder) { return scriptsIn(folder).empty(); });
    return folders;
}

// So deep that no climbing name gets out of `root`.
fs::path deepBelow(fs::path root) {
    for (int i = 0; i < Saboteur::kFoldersClimbed; ++i) {
        root /= "below";
    }
    return root;
}

void expectNothingBeside(fs::path dataFolder) {
    for (int i = 0; i < Saboteur::kFoldersClimbed; ++i) {
        dataFolder = dataFolder.parent_path();
        EXPECT_EQ(files::list(dataFolder), std::vector<std::string>{"below"});
    }
}

// Unless it is singled out, an endpoint is spoiled at most once in a play, so that trying again is
// a way on.
void playSpoiled(drive::Driver& driver, const LooseJourney& journey, Saboteur& saboteur,
                 Random random, bool spoilsLogin) {
    bool armed = spoilsLogin;
    std::set<std::string> asked;
    const auto watch = watchRequests([&](const std::string& path) {
        const bool isFirst = armed && asked.insert(path).second;
        if (kOnlyPaths.empty() ? isFirst && random.chance(kSpoiledReplyChance)
                               : path.starts_with(kOnlyPaths)) {
            driver.server().rewrite(
                path, [&saboteur, path](Json& reply) { saboteur.spoil(path, reply); });
        }
    });
    journey.play(driver, [&armed] { armed = true; });
    findWayHome(driver);
    if (asked.contains(kRanking)) {
        strayOnTerritoryMap(driver);
        findWayHome(driver);
    }
    // What a reply has left in the player's data may do its harm on any other page.
    const std::vector<std::string> pages = driver.pageNames();
    for (int i = 0; i < kPagesAfterwards && kOnlyPaths.empty(); ++i) {
        strayOn(driver, random.pick(pages));
        findWayHome(driver);
    }
}

void expectToSurvive(const LooseJourney& journey, Saboteur& saboteur, std::uint64_t seed,
                     bool spoilsLogin) {
    const files::ScratchFolder scratch;
    drive::DriverOptions options = journey.options();
    options.dataDir = deepBelow(scratch.path());
    options.seed = seed;
    drive::Driver driver(options);
    try {
        try {
            playSpoiled(driver, journey, saboteur, Random(seed), spoilsLogin);
        } catch (const EndlessBattle& battle) {
            // The server is free to send monsters that neither fall nor hurt.
            std::cout << "  " << battle.what() << std::endl;
        }
        // What was stored of the replies must not keep the game from starting.
        driver.restartClient();
        findWayHome(driver);
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what() << '\n' << driver.tree();
    }
    expectNothingBeside(options.dataDir);
}

using HostileReplies = testing::TestWithParam<std::string>;

TEST_P(HostileReplies, NeverCrashHangOrWriteElsewhere) {
    const std::string& folder = GetParam();
    std::vector<std::string> scripts = scriptsIn(folder);
    Random random(std::hash<std::string>()(folder) + static_cast<std::uint64_t>(firstSeed()));
    Saboteur saboteur(random.next(), fromEnvironment("BRIMHOLD_HOSTILE_FIELDS", 6));

    const int plays = fromEnvironment("BRIMHOLD_HOSTILE_PLAYS", 5);
    for (int play = 0; play < plays && !scripts.empty(); ++play) {
        const std::string script =
            scripts[static_cast<std::size_t>(firstSeed() + play) % scripts.size()];
        std::cout << "play " << play << ": " << script << std::endl;
        const bool spoilsLogin = folder == "login" || random.chance(kSpoiledLoginChance);
        const std::size_t triedBefore = saboteur.casesTried();
        expectToSurvive(LooseJourney(kJourneys / folder / script), saboteur, random.next(),
                        spoilsLogin);
        if (!kOnlyPaths.empty() && saboteur.casesTried() == triedBefore) {
            std::erase(scripts, script);
        }
    }
    if (!kOnlyPaths.empty() && saboteur.casesTried() == 0) {
        GTEST_SKIP() << "No play of this folder asked for " << kOnlyPaths;
    }
    EXPECT_GT(saboteur.casesTried(), 0);
    std::cout << folder << ": " << saboteur.summary() << '\n';
}

INSTANTIATE_TEST_SUITE_P(Journeys, HostileReplies, testing::ValuesIn(journeyFolders()),
                         [](const auto& folder) { return folder.param; });

}  // namespace
}  // namespace brimhold
