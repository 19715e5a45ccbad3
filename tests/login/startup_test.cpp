/*
 * Follows the client from its logos to the title page and through restarts, with damaged, outdated
 * or unwritable files in its folders. The tests alter the files behind the client's back, restart
 * it and then count requests or look at the load request: one that starts with ver=0 asks for the
 * data from scratch. What belongs to the player has to survive a change of language and the loss
 * of the documents or temporary folder, while language packs and server data may be fetched again.
 */
#include "core/storage/data_folder.h"
#include "core/storage/database.h"
#include "core/storage/files.h"
#include "core/storage/signed_files.h"
#include "data/player_data.h"
#include "shell/env.h"
#include "shell/popups/popups.h"
#include "tests/login/login_test.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

using standin::Spoil;

constexpr const char* kPackPath = "/lang_localization/brimhold_en.xml";

class StartupTest : public LoginFixture {
protected:
    std::filesystem::path pack() { return game().folder.documents() / "brimhold.xml"; }
};

TEST_F(StartupTest, OnlyTheStudiosLogoCanBeCutShort) {
    // The tap on the first logo changes nothing even after a long wait, whereas the same tap on
    // the second one leaves it within 250.
    play("wait 100\ntap 480 320\nwait 2000");
    EXPECT_EQ(driver().page(), "logo");
    play("wait page logo_tovik\ntap 480 320\nwait 250");
    EXPECT_NE(driver().page(), "logo_tovik");
}

TEST_F(StartupTest, APackThatDidNotArriveWholeIsNotKept) {
    // One kind of damage is queued for each of the three attempts below, so the fourth request
    // gets the whole pack.
    for (const Spoil how : {Spoil::Drop, Spoil::ErrorPage, Spoil::HalfFile}) {
        server().spoil(kPackPath, how);
    }
    for (int attempt = 1; attempt <= 3; ++attempt) {
        play("wait node retry\nwait 5000");
        // The count still equals the attempt after the long wait, so the client does not repeat
        // the download until the player taps OK.
        EXPECT_EQ(server().requestCount(kPackPath), attempt);
        EXPECT_FALSE(files::exists(pack()));
        driver().tapText("OK");
    }
    reachStart();
}

TEST_F(StartupTest, AStoredPackIsUsedUnlessItIsDamaged) {
    reachStart();
    play("restart\nwait node start");
    EXPECT_EQ(server().requestCount(kPackPath), 1);

    // The first 900 bytes look like the start of a real pack, so a check for the file's existence
    // alone would accept it.
    files::write(pack(), files::read(pack())->substr(0, 900));
    play("restart\nwait node start");
    EXPECT_EQ(server().requestCount(kPackPath), 2);
    EXPECT_TRUE(driver().showsText("START GAME"));
}

TEST_F(StartupTest, AnotherDeviceLanguageKeepsWhatIsThePlayersOwn) {
    std::string language = "fr";
    // The language is captured by reference and the settings are edited again at a restart, so
    // assigning to it later changes the device language of the next run.
    start({.editSettings = [&language](Settings& settings) { settings.language = language; }});
    login();
    const std::string device = engine().device.id();
    Party party = data().formations.party();
    // The order is reversed so that the stored party differs from the one the login gave.
    std::ranges::reverse(party.heroes);
    data().formations.setParty(party);
    const RaidSlots raidParty{party.heroes[0]};
    data().formations.setRaidParty(raidParty);
    data().battle.setAutoPlay(true);
    saveGameSetting(data().ownFiles(), {.bgm = false});
    const auto art = game().folder.temporary() / "old.png";
    files::write(art, "art");
    play("restart\nlogin");
    // A restart in the same language is the control: the temporary art stays and the load does not
    // begin at version 0.
    EXPECT_TRUE(files::exists(art));
    EXPECT_THAT(server().lastRequest(kLoadPath), Not(testing::StartsWith("ver=0&")));

    language = "de";
    play("restart\nlogin");
    EXPECT_FALSE(files::exists(art));
    EXPECT_THAT(server().lastRequest(kLoadPath), testing::StartsWith("ver=0&"));
    EXPECT_EQ(engine().device.id(), device);
    EXPECT_EQ(data().formations.party(), party);
    EXPECT_EQ(data().formations.raidParty(), raidParty);
    EXPECT_TRUE(data().battle.autoPlay());
    EXPECT_FALSE(game().env.gameSetting.bgm);
}

// Puts the player's own back among the server's files, where earlier versions kept it.
void layOutAsEarlier(const std::filesystem::path& client, const std::string& setting) {
    const auto documents = client / "documents";
    // The setting has to be moved out first, because the next line deletes the whole player
    // folder.
    files::move(client / "player" / setting, documents / setting);
    std::filesystem::remove_all(client / "player");
    // The rows hold the values the test expects later: p1 to p4 become the heroes 0, 12, 0, 4, and
    // auto 1 becomes auto play. Of the two guild rows, the one of server 1 has the list with hero
    // 12.
    Database::open(documents / "mydata.db").execute(R"(
        CREATE TABLE varn_login_id (id INTEGER PRIMARY KEY, "content");
        CREATE TABLE varn_etc (id INTEGER PRIMARY KEY, "auto", "inven", "speed");
        CREATE TABLE varn_guild_position (id INTEGER PRIMARY KEY, "server", "content");
        CREATE TABLE varn_battle_position_1 (id INTEGER PRIMARY KEY, "p1", "p2", "p3", "p4",
            "lv1", "lv2", "lv3", "lv4", "pet", "is_battle", "is_arena");
        CREATE TABLE varn_help (id INTEGER PRIMARY KEY, "contents");
        INSERT INTO varn_login_id VALUES (1, 'of the other server');
        INSERT INTO varn_etc VALUES (1, '1', '0', '0');
        INSERT INTO varn_guild_position VALUES (1, '0', '0');
        INSERT INTO varn_guild_position VALUES (2, '1', '[{"positionArr":[12],"petIdx":0}]');
        INSERT INTO varn_battle_position_1
            VALUES (1, '0', '12', '0', '4', '0', '0', '0', '0', '0', '0', '1');)");
}

// The test makes its own clients on a scratch folder, because the files have to outlast the first
// client. The inner block ends that client before its files are rearranged.
TEST(SavedGame, IsTakenOverFromEarlierVersionsAndAWipeTakesNothingOfThePlayers) {
    const files::ScratchFolder saved;
    std::string setting;
    {
        drive::Driver earlier({.dataDir = saved.path()});
        earlier.login();
        SignedFiles& own = earlier.game().data.ownFiles();
        saveGameSetting(own, {.bgm = false});
        setting = own.pathOf("gameSetting").filename();
    }
    layOutAsEarlier(saved.path() / "client", setting);

    drive::Driver client({.dataDir = saved.path()});
    const auto expectAll = [&client] {
        client.login();
        const Game& game = client.game();
        EXPECT_EQ(game.data.formations.party(), (Party{.heroes = {0, 12, 0, 4}, .is_arena = 1}));
        EXPECT_EQ(game.data.conquest.guildPosition().at(0).positionArr, PartySlots{12});
        EXPECT_TRUE(game.data.battle.autoPlay());
        EXPECT_FALSE(game.env.gameSetting.bgm);
        EXPECT_FALSE(game.data.guidance.helpInfo(1).empty());
    };
    expectAll();
    // The first login has already taken the old data over. Wiping a folder and checking again
    // shows that nothing of the player's still depends on what was there.
    for (const char* folder : {"documents", "temporary"}) {
        files::wipe(saved.path() / "client" / folder);
        client.restartClient();
        expectAll();
    }
}

// A folder in its place keeps a file from being written, as a full disk does.
void block(const std::filesystem::path& file) {
    // A folder cannot be made where a file stands, so the file goes first. The inner folder keeps
    // the outer one from being empty, so a plain remove cannot clear the way.
    files::remove(file);
    std::filesystem::create_directories(file / "full");
}

TEST_F(StartupTest, AFullDiskIsCalledByItsName) {
    play("wait page logo");
    // The pack is blocked while the first logo shows, before the title page needs it. This failure
    // can be repeated once there is room again.
    block(pack());
    play("wait node retry\nwait text \"disk is full\"");
    std::filesystem::remove_all(pack());
    driver().tapText("OK");
    reachStart();

    // A data file that cannot be written during the login is final: the message's button asks the
    // device to exit.
    block(data().files().pathOf("dataSpecUnit"));
    driver().tap("start");
    waitFor(text::lib_net::kDiskFull);
    driver().tap("button_ok");
    EXPECT_TRUE(engine().device.exitRequested());
}

TEST_F(StartupTest, AFullDiskIsReportedOnceWhileThePlayerGoesOn) {
    login();
    block(data().ownFiles().pathOf("gameSetting"));
    saveGameSetting(data().ownFiles(), {.bgm = false});
    answer(text::lib_net::kDiskFull);
    // This save fails like the one before, but the popup has been shown once and must not open
    // again within the wait.
    saveGameSetting(data().ownFiles(), {.sound = false});
    driver().wait(2000);
    EXPECT_FALSE(game().popups.isOpen());
}

TEST_F(StartupTest, TheChinesePackComesWithTheClient) {
    start({.language = "zh-Hant"}).waitPage("login_zell");
    EXPECT_EQ(game().texts(text::login::kStart), "開始遊戲");
    // The Chinese texts are in use although no pack was written to the documents folder.
    EXPECT_FALSE(files::exists(pack()));
}

TEST_F(StartupTest, DamagedFilesAndADamagedDatabaseAreFetchedAgain) {
    login();
    const std::vector<Hero> heroes = data().heroes.all();
    const auto documents = game().folder.documents();
    play("restart");
    for (const std::string& name : files::list(documents)) {
        // The language file stays whole, so the fresh load has to come from the damage and not
        // from an apparent change of language.
        if (name != "client_language.dat") {
            files::write(documents / name, "moth-eaten");
        }
    }
    play("restart\nlogin");
    EXPECT_THAT(server().lastRequest(kLoadPath), testing::StartsWith("ver=0&"));
    EXPECT_EQ(data().heroes.all(), heroes);
    EXPECT_FALSE(data().specs.getItemSpecial().empty());
}

TEST_F(StartupTest, ThePackOfAnotherBuildIsFetchedAgain) {
    constexpr auto kPack = "/lang_localization/brimhold_en.xml";
    play("login\nrestart\nlogin");
    EXPECT_EQ(server().requestCount(kPack), 1);
    // The pack itself is untouched. A different edition beside it is enough to have it fetched
    // again.
    files::write(game().folder.documents() / "brimhold.edition", "older");
    play("restart\nlogin");
    EXPECT_EQ(server().requestCount(kPack), 2);
}

}  // namespace
}  // namespace brimhold::login
