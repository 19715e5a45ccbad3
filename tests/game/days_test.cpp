// A player lives through nights and through clocks that are set, and must come out of them with all
// that was theirs and with nothing on the screen that is no longer true.
#include <gmock/gmock.h>

#include "core/seconds.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "standin/area.h"
#include "standin/game/battles/ruins.h"
#include "standin/game/guilds.h"
#include "standin/game/war/war.h"
#include "tests/game/holdings.h"
#include "tests/game/war_holdings.h"
#include "tests/support/game_test.h"
#include "texts/single_raid.h"

namespace brimhold {
namespace {

using standin::Context;

constexpr int kStones = 70;
constexpr int kStonesADay = 50;

// Without the stones, of which a fellow may have sent some.
WarHoldings::Lines castlesOf(drive::Driver& client) {
    WarHoldings::Lines lines = WarHoldings::fetchedBy(client).castles.value();
    std::erase_if(lines, [](const std::string& line) { return contains(line, "stones"); });
    return lines;
}

class DaysTest : public GameTest {
protected:
    void change(const std::function<void(Context&)>& edit) { server().withAccount(edit); }

    // Late in the morning the game is still open. No frame is late enough to pass for an absence.
    void leaveOpenOvernight() {
        ServerSeconds morning = 0;
        change([&](Context& c) { morning = c.midnight() + 9 * kHour; });
        while (game().serverClock.t() < morning) {
            driver().sleep(50);
        }
    }

    void restart() {
        driver().restartClient();
        login();
    }

    void joinWar() {
        change([](Context& c) {
            standin::Guilds guilds(c);
            standin::Guild guild = guilds.all().back();
            guild.members.push_back({c.account.p_idx, standin::Grade::Member, c.now});
            guilds.save(guild);
            standin::foundMainCastle(c);
            standin::warOf(c).stones = kStones;
        });
    }
};

TEST_F(DaysTest, AGameLeftOpenOvernightKnowsTheNewDay) {
    joinWar();
    login();
    const auto useUpTheDay = [this] {
        change([](Context& c) {
            c.state<standin::RuinsEntries>().left = 0;
            standin::warOf(c).stonesSent = kStonesADay;
            for (const standin::Row& mission : c.tables["DailyMission"]) {
                c.account.deedsToday[mission.text("deed")] = 9;
            }
        });
    };
    const auto takeGift = [this] {
        play("wait node attendance\ntap close_attendance\nwait no node attendance");
    };
    useUpTheDay();
    restart();

    play("open singleRaid\ntap enter_1");
    driver().waitText("Come back tomorrow");
    driver().back();
    leaveOpenOvernight();
    driver().waitText(game().texts(text::single_raid::kEntriesLeft, standin::RuinsEntries{}.left));
    play("tap enter_1\nwait page worldBossPosition\nback\nback\nwait page base");
    takeGift();

    // Nothing is taken out of the player's hands.
    play("tap firePointPlus\nwait node legend_box");
    leaveOpenOvernight();
    EXPECT_TRUE(driver().showsNode("legend_box"));
    driver().back();
    takeGift();

    useUpTheDay();
    play("open dayMision\nwait node cell_1/claim");
    leaveOpenOvernight();
    play("wait text \"( 0 / 7 )\"\nwait no node claim\nback\nwait page base");
    takeGift();

    useUpTheDay();
    driver().endGuideOfWar();
    play("open ctfBattle\ntap icon_resource_transport\nwait node allowance");
    EXPECT_EQ(driver().textOf("allowance"), "0");
    leaveOpenOvernight();
    EXPECT_EQ(driver().textOf("allowance"), std::to_string(kStonesADay));
    play("tap more\ntap recipient\ntap entry_1\ntap send\ntap button_ok\nwait text \"45\"");
}

// The PC's date is wrong for a while: in a game that is open, and then for a whole visit.
TEST_F(DaysTest, AClockThatIsSetCostsNothing) {
    joinWar();
    login();
    const Holdings held = holdingsOf(data());
    const WarHoldings::Lines castles = castlesOf(driver());

    for (const std::int64_t jump : {-5 * kHour, 5 * kHour, -kDay, kDay, -365 * kDay, 365 * kDay}) {
        SCOPED_TRACE(jump);
        play("tap icon_chat\ntap chat_field\ntype \"Good evening\\n\"");
        Clock& clock = engine().clock;
        clock.setDate(clock.settableDate() + static_cast<double>(jump));
        play("wait 3000\ntype \"Good night\\n\"\nwait 100");
        EXPECT_FALSE(game().popups.isOpen());
        play("back\nwait no node chat_window");
        driver().suspend(10);
        EXPECT_EQ(driver().page(), "base");
        change([this](const Context& c) { EXPECT_NEAR(game().serverClock.t(), c.now, 1); });

        server().advanceTime(jump);
        restart();
        server().advanceTime(-jump);
        restart();
        EXPECT_THAT(holdingsOf(data()).lines, testing::IsSupersetOf(held.lines));
        EXPECT_EQ(castlesOf(driver()), castles);
        change([](Context& c) { EXPECT_GE(standin::warOf(c).stones, kStones); });
        // Whoever explores is back as soon as on any other day.
        for (const Hero& hero : data().heroes.all()) {
            EXPECT_LE(hero.inquiry_finish, game().serverClock.t() + kDay);
        }
    }
    leaveOpenOvernight();
    change([this](const Context& c) { EXPECT_NEAR(game().serverClock.t(), c.now, 1); });
}

}  // namespace
}  // namespace brimhold
