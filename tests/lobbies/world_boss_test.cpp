/*
 * Follows the world boss from the lobby to the formation page and to the end of the race. Each
 * test sets the race's times on the server relative to its present time, and then opens the lobby.
 * Since the clocks run on during a script, the waits decide which state the page is in at each
 * tap.
 */
#include "standin/game/battles/world_boss.h"

#include "shell/routes/formation.h"
#include "tests/lobbies/lobby_test.h"

namespace brimhold::lobbies {
namespace {

using standin::BossRace;

constexpr auto kRaceEnd = "/game/raid/setWorldBossEnd";

class WorldBossTest : public LobbyTest {
protected:
    // Changes the race first and opens the page second. The three seconds of waiting count against
    // the times that were set.
    void openRace(const std::function<void(BossRace&, ServerSeconds now)>& change) {
        server().withAccount([&](standin::Context& c) { change(c.state<BossRace>(), c.now); });
        play("open worldBoss\nwait 3000");
    }
};

TEST_F(WorldBossTest, EntryWaitsForTheStartAndThenForTheRest) {
    openRace([](BossRace& race, ServerSeconds now) {
        // The lobby passes through three states: before the arrival, the rest until second 40, and
        // then free entry.
        race.opensAt = now + 10;
        race.readyAt = now + 40;
    });
    play(R"(tap blocked_entry
            wait text "not arrived yet"
            tap button_ok
            wait text "has arrived"
            tap button_ok
            wait text "The boss leaves in"
            tap blocked_entry
            wait text "catching their breath"
            tap button_ok
            wait no node cooldown
            tap entry
            wait page worldBossPosition)");
}

TEST_F(WorldBossTest, TheEndOfTheRaceReportsTheRankAndMailsItsPrize) {
    const int mail = player().mailCount;
    openRace([](BossRace& race, ServerSeconds now) {
        race.closesAt = now + 10;
        // More than 32 bits can hold, so the damage must be kept in a wider type.
        race.damage = 5'000'000'000;
    });
    EXPECT_TRUE(driver().textOf("own_rank").ends_with(player().p_username));
    play(
        "tap entry\nwait text \"Your final rank: 1\"\nwait 1000\ntap button_ok\nwait page "
        "base");
    EXPECT_EQ(server().requestCount(kRaceEnd), 1);
    // Two mails come with the end of the race. Opening the page again afterwards must not bring
    // them a second time.
    EXPECT_EQ(player().mailCount, mail + 2);

    // The boss is gone until the next day.
    play("open worldBoss\nwait page base");
    EXPECT_EQ(player().mailCount, mail + 2);
}

TEST_F(WorldBossTest, TimeSpentInTheLobbyIsTakenOffTheBattlesClock) {
    openRace([](BossRace& race, ServerSeconds now) { race.closesAt = now + 600; });
    play("wait 30000\ntap entry\nwait page worldBossPosition");
    const auto editor = game().navigation.current_scene().back().as<route::WorldBossPosition>();
    // Of 600 seconds, 3 pass on opening and 30 in the lobby, which leaves about 567. The range
    // from 560 to 570 leaves room for the page changes.
    EXPECT_NEAR(std::get<route::WorldBossEntry>(editor.entry).bossTimer, 565, 5);
}

TEST_F(WorldBossTest, ARefusedEndStillLeadsHome) {
    server().spoil(kRaceEnd, standin::Spoil::Refuse);
    openRace([](BossRace& race, ServerSeconds now) { race.closesAt = now + 6; });
    play("wait node button_ok\ntap button_ok\nwait page base");
}

TEST_F(WorldBossTest, RubiesEndTheRestOnceTheirButtonIsShown) {
    openRace([](BossRace& race, ServerSeconds now) { race.readyAt = now + 300; });
    EXPECT_FALSE(driver().showsNode("reset_cooldown"));
    // The page keeps this button hidden, so the test makes all parts of the cooldown group visible
    // by hand in order to tap it.
    for (const auto& child : dynamic_cast<Group&>(*driver().find("cooldown")).children()) {
        child->visible = true;
    }
    const auto rubies = player().p_ruby;
    play("tap reset_cooldown\ntap button_ok\nwait 500\ntap entry");
    // The price is 5 rubies, and the tap on entry comes after the rest has been bought off.
    EXPECT_EQ(player().p_ruby, rubies - 5);
}

}  // namespace
}  // namespace brimhold::lobbies
