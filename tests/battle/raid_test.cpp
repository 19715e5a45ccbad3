/*
 * Fights the raid boss that the veteran's account has woken, with and without the opening bombs.
 * The server's copy of the boss is the reference: its HP and identity are read before and after a
 * fight and compared with the damage reported, the result shown and the news handed to the next
 * page. The rest covers how an attempt can fail to start, from a refusal, a boss that is gone or a
 * shortage of BP or gold, and where the player lands then.
 */
#include <gmock/gmock.h>

#include "core/text/text.h"
#include "shell/routes/home.h"
#include "shell/top_bar/top_bar.h"
#include "standin/game/battles/raid_bosses.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using standin::Context;
using standin::WokenBoss;
using standin::WokenBosses;
using testing::StartsWith;

constexpr const char* kEnd = "/game/raid/raidEnd";
constexpr const char* kList = "/game/raid/raidList";

class RaidTest : public BattleTest {
protected:
    void SetUp() override { login(); }

    // The veteran's own boss as the server has it, after `edit`.
    WokenBoss storedBoss(const std::function<void(WokenBoss&)>& edit = [](WokenBoss&) {}) {
        // The caller gets a copy, so HP read before a fight keeps its value when the server
        // changes its boss later.
        WokenBoss boss;
        server().withAccount([&](Context& c) {
            edit(c.state<WokenBosses>().bosses.front());
            boss = c.state<WokenBosses>().bosses.front();
        });
        return boss;
    }

    route::MovepageScene attack(bool bomb) {
        // The boss number is read from the server at the time of the call, so the attack hits the
        // boss the server holds now.
        return {
            route::MovepageScene::Raid{.r_uid = storedBoss().r_uid, .bomb = bomb, .chapter = 1}};
    }

    // Refers to the unit's own HP, so writing to it changes the fight. An enemy must still be
    // alive, or there is no front unit to refer to.
    StatPool& bossHp() { return fight().living(Side::Enemy).front()->data.s_hp; }

    void lose() {
        fell(Side::Player);
        driver().waitNode("result");
    }

    void setGold(std::int64_t gold) {
        // Changes the client's copy alone; the server's account keeps its gold.
        data().player.edit([gold](Personal& personal) { personal.p_gold = gold; });
    }
};

TEST_F(RaidTest, TheBombsArePaidForAndCountAsDamage) {
    // Gold and HP are read before the start, since the price and the bombs' damage are taken by
    // the time the fight runs.
    const std::int64_t gold = data().player->p_gold;
    const double unhurt = storedBoss().r_hp;
    begin(attack(true));
    EXPECT_EQ(data().player->p_gold, gold - standin::bombGold(storedBoss()));
    const StatPool hp = bossHp();
    // Accepts 0.899 to 0.951, so the bombs take roughly 5 to 10 percent of the boss's HP.
    EXPECT_NEAR(hp.current / hp.maximum, 0.925, 0.026);

    lose();
    // The heroes fall before adding any damage, so the result shows the bombs' share: a boss down
    // from 1000 to 925 would give 75.
    EXPECT_TRUE(driver().showsText(numberFormat(unhurt - hp.current) + " damage"));
    EXPECT_EQ(storedBoss().r_hp, hp.current);
    const auto result = routeAfterTap("leave").as<route::Base>().news.raidResult;
    ASSERT_TRUE(result);
    EXPECT_FALSE(result->defeated);
    EXPECT_EQ(result->r_uid, storedBoss().r_uid);
    EXPECT_FALSE(data().battle.startRecord());
}

TEST_F(RaidTest, BombsThatKillTheBossWinWithoutAFight) {
    // 7 HP is less than the bombs take away, so the boss is dead before the fight could open.
    storedBoss([](WokenBoss& boss) { boss.r_hp = 7; });
    drive::ensureSampleParty(game());
    game().navigation.movePage(attack(true), fade(200));
    driver().waitUntil("the result", [this] {
        // Sits inside the condition so that it is checked each time the driver looks, which also
        // catches a banner shown briefly.
        EXPECT_FALSE(driver().showsNode("ready_banner"));
        return driver().showsNode("result");
    });
    // Gives a second report time to go out before the count is checked.
    driver().wait(3000);
    EXPECT_EQ(server().requestCount(kEnd), 1);
    // The damage is limited to the HP the boss had left, however strong the bombs are.
    EXPECT_THAT(server().lastRequest(kEnd), StartsWith("dmg=7&"));
    EXPECT_FALSE(driver().showsNode("retry"));
    EXPECT_TRUE(routeAfterTap("leave").as<route::Base>().news.raidResult.value().defeated);
}

TEST_F(RaidTest, ABossThatHealsIsReportedUnhurtAndARefusalLeadsBack) {
    // Half its HP leaves the boss room to heal below.
    storedBoss([](WokenBoss& boss) { boss.r_hp /= 2; });
    begin(attack(false));
    bossHp().current += 100;
    server().spoil(kEnd, standin::Spoil::Refuse);
    fell(Side::Player);
    // The refusal prevents a result, so the request itself is awaited instead of the result node.
    driver().waitUntil("the report", [this] { return server().requestCount(kEnd) == 1; });
    // The boss ends 100 HP above its start; the difference of -100 is reported as 0.
    EXPECT_THAT(server().lastRequest(kEnd), StartsWith("dmg=0&"));
    play("tap button_ok\nwait page raidList");
}

TEST_F(RaidTest, ARefusedStartLeadsBackToTheRaidList) {
    server().spoil("/game/raid/raidBattle_new", standin::Spoil::Refuse);
    game().navigation.movePage(attack(false), fade(200));
    play("wait node button_ok\ntap button_ok\nwait page raidList");
}

TEST_F(RaidTest, ASkillOfAFallenHeroSoundsRefused) {
    begin(attack(false));
    // With the delay ready, the hero's fall is what remains to turn the tap down.
    driver().waitUntil("a skill", [this] { return battlePage()->getDelay(Side::Player).ready(); });
    combat::Unit& hero = *fight().living(Side::Player).front();
    hero.data.s_hp.current = 0;
    hero.updateStat();
    // Declared before the scope and so destroyed after it, because the handler writes to it by
    // reference.
    std::set<std::string> heard;
    Scope scope(engine().clock);
    engine().audio.onEffect.connect(
        scope, [&](const std::filesystem::path& file) { heard.insert(file.stem()); });
    driver().tap("panel_1/skill_1");
    EXPECT_TRUE(heard.contains("Error"));
    EXPECT_FALSE(heard.contains("Skill"));
    EXPECT_FALSE(fight().skillQueue(Side::Player));
}

TEST_F(RaidTest, ARetryNeedsTheBossAndGoesThroughOnceTheGoldIsThere) {
    begin(attack(false));
    lose();
    server().rewrite(kList, [](Json& reply) { reply.set("list", Json::list()); });
    play("tap retry\nwait text \"boss is gone\"\nback");

    const int price = standin::bombGold(storedBoss());
    // One gold short. The shortage has to be noticed on the client, before the raid list is asked
    // for again.
    setGold(price - 1);
    play("tap retry_bomb\nwait text \"Go to the shop?\"\nback");
    const int asked = server().requestCount(kList);
    play("tap retry_bomb\nwait text \"not have enough gold\"\nback");
    EXPECT_EQ(server().requestCount(kList), asked);

    // Exactly the price is enough.
    setGold(price);
    play("tap retry_bomb\nwait node bomb_banner");
}

TEST_F(RaidTest, EachShortageOffersTheShopAndTheTopBarOutlastsTheVisit) {
    server().withAccount([](Context& c) {
        // The attack uses up this one point, and the next is too far off to arrive during the
        // test.
        c.account.bp.points = 1;
        c.account.bp.nextAt = c.now + 9000;
    });
    begin(attack(false));
    lose();
    play("tap retry\nwait text \"enough BP\"\ntap button_ok\nwait page market");
    play("tap market/button_close\nwait page battleRaid");
    EXPECT_TRUE(game().topBar.isShown());
    play("tap retry\nwait text \"enough BP\"\nback");
    EXPECT_EQ(server().requestCount(kList), 1);

    const auto setBp = [this](int points) {
        data().player.personalSet(Json::object({{"p_bp_point", points}}));
    };
    setBp(1);
    setGold(0);
    play("tap retry_bomb\nwait text \"not have enough gold\"");
    EXPECT_TRUE(driver().showsText("Go to the shop?"));

    // No attempt can do without BP, but one without bombs needs no gold.
    setBp(0);
    // Gold is still 0, so both are short here and BP is the one that is named.
    play("back\ntap retry_bomb\nwait text \"enough BP\"\nback");
    setBp(1);
    play("tap retry\nwait page movepageScene");
}

TEST_F(RaidTest, TheBossDropsItsItemsAndTheyLieForAWhile) {
    const std::string image = data().specs.itemInfo(1)->item_image;
    server().rewrite("/game/raid/raidBattle_new", [image](Json& reply) {
        Json boss = reply["monster"][0];
        // The image stands beside an empty item here, not inside it, and the drop must still be
        // drawn.
        boss.set("drop_item",
                 Json::list({Json::object({{"item", Json::object()}, {"item_image", image}})}));
        reply.set("monster", Json::list({boss}));
    });
    begin(attack(false));
    fell(Side::Enemy);
    driver().wait(1000);
    EXPECT_TRUE(driver().showsNode("drops/" + image));
    driver().wait(3500);
    EXPECT_FALSE(driver().showsNode("drops/" + image));
}

TEST_F(RaidTest, ARecordOfAnotherModeCountsAsMissing) {
    data().battle.battleSetting(Json::object({{"monster", Json::object({{"s_img", "M_T_1"}})}}));
    game().navigation.movePage(route::BattleRaid{route::RaidOrigin::Chapter, 2}, fade(200));
    play("wait text \"boss is gone\"\ntap button_ok\nwait page raidList");
    // The attack came from a chapter, so the raid list opens over the dungeon page.
    EXPECT_EQ(engine().pages.pageName(), "dungeon");
}

}  // namespace
}  // namespace brimhold::battle
