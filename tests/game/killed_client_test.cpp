// Kills the client's process at random moments, and starts it again on what it left behind.
#include <gmock/gmock.h>

#include <array>
#include <map>

#include "core/random.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "standin/area.h"
#include "standin/game/guilds.h"
#include "standin/game/war/war.h"
#include "tests/game/child_process.h"
#include "tests/game/run_length.h"
#include "tests/game/stone_purchase.h"
#include "tests/game/war_holdings.h"

namespace brimhold {
namespace {

namespace fs = std::filesystem;
using std::chrono::nanoseconds;
using testing::IsEmpty;

// Something that the client does on the war's map, and the request with which it is granted.
struct WarDeed {
    const char* script;
    const char* path;
};

constexpr WarDeed kDeploy{
    "tap own_castle\ntap hero_1\ntap slot_1\ntap deploy\nwait node hero_1/deployed\n",
    "/game/conquer/deploy"};
constexpr WarDeed kCapture{
    "tap own_castle\ntap castle_popup/attack\ntap castle_16_492\ntap castle_info/attack\n"
    "tap start\nwait text \"The castle is yours!\"\ntap leave\nwait page ctfBattle\n",
    "/game/conquer/battle_end"};
constexpr WarDeed kFounding{
    "tap icon_guild\ntap create_guild\ntap guild_name\ntype \"Lanterns\"\ntap found\n"
    "tap button_ok\nwait page guildMaster\n",
    "/game/guild/guildCreate"};
constexpr std::int64_t kGuildPrice = 100;

// A part of the client's run, between the arrivals of two requests at the server.
struct Stretch {
    const char* name;
    const char* from;  // null: from the start of the process
    const char* until;
    bool firstStart;
    const WarDeed* deed = nullptr;  // null: the client buys a stone
};

constexpr auto kArtCheck = "/game/test/getImageCheck";
constexpr auto kPlayerLoad = "/game/main/varn_init_new";
constexpr auto kShopList = "/game/item/getShopList";
constexpr auto kLastRequest = "/game/main/achList";

constexpr std::array<Stretch, 9> kStretches{{
    {"LanguageDownload", nullptr, kArtCheck, true},
    {"ArtDownload", kArtCheck, "/game/login", true},
    {"FirstLogin", kPlayerLoad, kShopList, true},
    {"LaterLogin", kPlayerLoad, kShopList, false},
    {"Purchase", kPurchasePath, kLastRequest, false},
    {"Deploy", kDeploy.path, kLastRequest, false, &kDeploy},
    {"Siege", "/game/conquer/battle_start", kCapture.path, false, &kCapture},
    {"Capture", kCapture.path, kLastRequest, false, &kCapture},
    {"GuildCreation", kFounding.path, kLastRequest, false, &kFounding},
}};

// What the client has after it has logged in again.
struct Recovery {
    std::map<fs::path, std::uintmax_t> files;  // with the sizes of the downloads
    WarHoldings war;
};

class KilledClient : public testing::TestWithParam<Stretch> {
protected:
    KilledClient() {
        const WarDeed* deed = GetParam().deed;
        const std::string lines = deed != nullptr
                                      ? fmt::format("open ctfBattle\n{}", deed->script)
                                      : fmt::format("{}{}{}", kOpenShop, kOrderStone, kTakeStone);
        // The endless wait leaves the end of the process to the test.
        files::write(script_, fmt::format("login\n{}open achievements\nwait 100000000\n", lines));
    }

    // Leaves the player a main castle and no guild, so that a deed can be done once more.
    void beginWarAnew() {
        server_.withAccount([](standin::Context& c) {
            c.state<standin::War>() = {};
            c.state<standin::GuildLife>() = {};
            standin::foundMainCastle(c);
        });
    }

    // Leaves a party for sieges on the device, and rubies for many guilds on the server.
    void equip() {
        drive::Driver client({.config = server_.clientConfig(), .dataDir = dataDir_});
        client.login();
        PlayerData& data = client.game().data;
        SiegePreset party;
        for (std::size_t slot = 0; slot < party.positionArr.size(); ++slot) {
            party.positionArr[slot] = data.heroes.all().at(slot).unit_idx;
        }
        data.conquest.setGuildPosition({party});
        server_.withAccount([](standin::Context& c) { c.account.ruby = 1000 * kGuildPrice; });
    }

    int deedsGranted() const {
        return GetParam().deed != nullptr ? server_.requestCount(GetParam().deed->path) : 0;
    }

    // Kills the client when it has worked that long in the stretch, or else at the stretch's end.
    // Returns how long it has.
    nanoseconds playAndKill(nanoseconds limit) {
        const Stretch& stretch = GetParam();
        if (stretch.firstStart) {
            fs::remove_all(dataDir_);
        }
        beginWarAnew();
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

    Recovery recover() {
        drive::Driver client({.config = server_.clientConfig(), .dataDir = dataDir_});
        client.login();
        EXPECT_EQ(Purse::heldBy(client), Purse::keptBy(server_));
        EXPECT_THAT(client.loggedErrors(), IsEmpty());
        EXPECT_THAT(client.missingContent(), IsEmpty());

        Recovery found{.war = WarHoldings::fetchedBy(client)};
        for (const auto& entry : fs::recursive_directory_iterator(dataDir_)) {
            const bool isDownload = entry.path().parent_path() == client.game().folder.temporary();
            found.files[entry.path()] = isDownload ? entry.file_size() : 0;
        }
        return found;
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
    equip();
    beginWarAnew();
    const WarHoldings untouched = recover().war;
    const Purse before = Purse::keptBy(server_);
    const nanoseconds length = playAndKill(nanoseconds::max());
    const Recovery unharmed = recover();
    ASSERT_EQ(unharmed.war != untouched, GetParam().deed != nullptr);

    Random random(firstSeed());
    const int kills = fromEnvironment("BRIMHOLD_KILLS", 18) / std::ssize(kStretches);
    for (int kill = 0; kill < kills && !HasFailure(); ++kill) {
        // Early moments are likelier, since most is written just after a reply.
        const double share = random.unit() * random.unit();
        SCOPED_TRACE(fmt::format("killed after {:.1f} % of the stretch", share * 100));
        const int grantedBefore = deedsGranted();
        playAndKill(duration_cast<nanoseconds>(length * share));
        const Recovery found = recover();
        EXPECT_EQ(found.war, deedsGranted() > grantedBefore ? unharmed.war : untouched);
        // No download is cut short, and nothing half written lies about.
        for (const auto& file : found.files) {
            EXPECT_THAT(unharmed.files, testing::Contains(file));
        }
    }
    Purse after = before.afterBuying(server_.requestCount(kPurchasePath));
    after.rubies -= kGuildPrice * server_.requestCount(kFounding.path);
    EXPECT_EQ(Purse::keptBy(server_), after);
}

INSTANTIATE_TEST_SUITE_P(During, KilledClient, testing::ValuesIn(kStretches),
                         [](const auto& stretch) { return stretch.param.name; });

}  // namespace
}  // namespace brimhold
