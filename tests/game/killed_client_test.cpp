// Kills the client's process at random moments, and starts it again on what it left behind.
#include <gmock/gmock.h>

#include <array>
#include <map>

#include "core/random.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "shell/game.h"
#include "tests/game/child_process.h"
#include "tests/game/run_length.h"
#include "tests/game/stone_purchase.h"

namespace brimhold {
namespace {

namespace fs = std::filesystem;
using std::chrono::nanoseconds;
using testing::IsEmpty;

// A part of the client's run, between the arrivals of two requests at the server.
struct Stretch {
    const char* name;
    const char* from;  // null: from the start of the process
    const char* until;
    bool firstStart;
};

constexpr auto kArtCheck = "/game/test/getImageCheck";
constexpr auto kPlayerLoad = "/game/main/varn_init_new";
constexpr auto kShopList = "/game/item/getShopList";

constexpr std::array<Stretch, 5> kStretches{{
    {"LanguageDownload", nullptr, kArtCheck, true},
    {"ArtDownload", kArtCheck, "/game/login", true},
    {"FirstLogin", kPlayerLoad, kShopList, true},
    {"LaterLogin", kPlayerLoad, kShopList, false},
    {"Purchase", kPurchasePath, "/game/main/achList", false},
}};

class KilledClient : public testing::TestWithParam<Stretch> {
protected:
    KilledClient() {
        // The endless wait leaves the end of the process to the test.
        files::write(script_, fmt::format("login\n{}{}{}open achievements\nwait 100000000\n",
                                          kOpenShop, kOrderStone, kTakeStone));
    }

    // Kills the client when it has worked that long in the stretch, or else at the stretch's end.
    // Returns how long it has.
    nanoseconds playAndKill(nanoseconds limit) {
        const Stretch& stretch = GetParam();
        if (stretch.firstStart) {
            fs::remove_all(dataDir_);
        }
        const auto begun = arrivalOf(stretch.from);
        const auto over = arrivalOf(stretch.until);
        ChildProcess client(
            {BRIMHOLD_DRIVE, "--config", server_.clientConfig(), "--data-dir", dataDir_, script_});
        while (client.running() && !begun()) {
            ChildProcess::pause();
        }
        const nanoseconds start = client.processorTime();
        while (client.running() && !over() && client.processorTime() - start < limit) {
            ChildProcess::pause();
        }
        EXPECT_TRUE(client.running()) << "the client ended before it was killed";
        return client.processorTime() - start;
    }

    // Logs in again. Returns the files that the client then has, with the sizes of the downloads.
    std::map<fs::path, std::uintmax_t> recover() {
        drive::Driver client({.config = server_.clientConfig(), .dataDir = dataDir_});
        client.login();
        EXPECT_EQ(Purse::heldBy(client), Purse::keptBy(server_));
        EXPECT_THAT(client.loggedErrors(), IsEmpty());
        EXPECT_THAT(client.missingContent(), IsEmpty());

        std::map<fs::path, std::uintmax_t> sizes;
        for (const auto& entry : fs::recursive_directory_iterator(dataDir_)) {
            const bool isDownload = entry.path().parent_path() == client.game().folder.temporary();
            sizes[entry.path()] = isDownload ? entry.file_size() : 0;
        }
        return sizes;
    }

    files::ScratchFolder scratch_;
    standin::Server server_{{.dataDir = scratch_.path() / "server", .seed = 1}};

private:
    std::function<bool()> arrivalOf(const char* path) const {
        if (path == nullptr) {
            return [] { return true; };
        }
        return [this, path, before = server_.requestCount(path)] {
            return server_.requestCount(path) > before;
        };
    }

    const fs::path dataDir_ = scratch_.path() / "client";
    const fs::path script_ = scratch_.path() / "script.drive";
};

TEST_P(KilledClient, StartsAgainAndHasLostNothing) {
    recover();
    const Purse before = Purse::keptBy(server_);
    const nanoseconds length = playAndKill(nanoseconds::max());
    const auto unharmed = recover();

    Random random(firstSeed());
    const int kills = fromEnvironment("BRIMHOLD_KILLS", 10) / std::ssize(kStretches);
    for (int kill = 0; kill < kills && !HasFailure(); ++kill) {
        // Early moments are likelier, since most is written just after a reply.
        const double share = random.unit() * random.unit();
        SCOPED_TRACE(fmt::format("killed after {:.1f} % of the stretch", share * 100));
        playAndKill(duration_cast<nanoseconds>(length * share));
        // No download is cut short, and nothing half written lies about.
        for (const auto& file : recover()) {
            EXPECT_THAT(unharmed, testing::Contains(file));
        }
    }
    EXPECT_EQ(Purse::keptBy(server_), before.afterBuying(server_.requestCount(kPurchasePath)));
}

INSTANTIATE_TEST_SUITE_P(During, KilledClient, testing::ValuesIn(kStretches),
                         [](const auto& stretch) { return stretch.param.name; });

}  // namespace
}  // namespace brimhold
