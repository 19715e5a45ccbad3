/*
 * Follows a siege from the bombs of the wall to the way back to the map. The first two tests take
 * single steps, the roll of a bomb and the reading of a garrison. The others march on a
 * neighbouring castle through the real pages, end the fight by felling one side or let it run, and
 * then check what the server was told, what the defender heard and what the map's route carries
 * home. Server replies are altered before the march, since the siege reads them on its way in.
 */
#include "combat/pets/pet_fighter.h"
#include "conquest/siege/garrison.h"
#include "conquest/siege/siege_rules.h"
#include "core/random.h"
#include "core/storage/signed_files.h"
#include "data/stats/lineups.h"
#include "shell/sound/sound.h"
#include "tests/conquest/siege_test.h"
#include "texts/ctf_monster_battle.h"

namespace brimhold::conquest {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(WallBombs, EachTakesItsShareOfWhatIsLeft) {
    // Most bounds below are equal, which leaves nothing to chance whatever the seed.
    Random random(1);
    const auto bombs = [](double least, double most) {
        return ConquerWallSpec{.boom_min = least, .boom_max = most};
    };
    EXPECT_EQ(rollWallBomb(bombs(4, 4), 1000, random), 200);
    // The same bomb takes 200 of 1000 but 160 of 800: a fifth of the health that is left, not of
    // the full health.
    EXPECT_EQ(rollWallBomb(bombs(4, 4), 800, random), 160);
    EXPECT_EQ(rollWallBomb(bombs(4, 4), 0, random), 0);
    // Bounds that are the wrong way round, or below 0, neither heal nor crash.
    EXPECT_EQ(rollWallBomb(bombs(4, 1), 1000, random), 200);
    EXPECT_EQ(rollWallBomb(bombs(-4, -1), 1000, random), 0);

    const auto plain = fromJson<ConquerWallSpec>(Json::object({{"wall_lv", 1}}));
    // A row without bounds has defaults that take a hundredth, rounded down: 3 of 300, and nothing
    // of 99.
    EXPECT_EQ(rollWallBomb(plain, 300, random), 3);
    EXPECT_EQ(rollWallBomb(plain, 99, random), 0);
}

class SiegeBattle : public SiegeTest {
protected:
    // With heroes on the first and the third slot.
    void march(standin::Spot castle) {
        prepare({.positionArr = {heroId(0), 0, heroId(1), 0},
                 .petIdx = data().pets.all().front().up_index});
        openFormation(castle);
        play("tap start\nwait page ctfMonsterBattle");
    }

    void fightFor(standin::Spot castle) {
        // march() returns as soon as the battle page is there, which leaves the bombs and banners
        // to be watched. Tests that don't need them go on to the fight here.
        march(castle);
        awaitFight();
    }

    // The argument is the side that loses, so Side::Player means a defeat.
    void decide(Side fallen) {
        fell(fallen);
        driver().waitNode("result");
    }

    std::vector<std::pair<int, float>> numbersAndPlaces(Side side) {
        std::vector<std::pair<int, float>> units;
        // Takes the home place and not the present one, so units that are already on the move
        // don't disturb the comparison.
        for (const combat::Unit* unit : fight().living(side)) {
            units.emplace_back(unit->num, unit->home.x);
        }
        return units;
    }

    // Returns a copy of the route on which the map was opened, with the news that the siege sent
    // along.
    route::CtfBattle leave() {
        play("tap leave\nwait page ctfBattle");
        return game().navigation.current_scene().back().as<route::CtfBattle>();
    }
};

TEST_F(SiegeBattle, AGarrisonIsReadInEveryFormThatTheServerMaySend) {
    const auto read = [this](std::string_view monster) {
        return garrisonOf(data().specs, fromJson<GarrisonRecord>(Json::parse(monster).value()));
    };
    // Here the units are a list and the items an empty list where the next reply has objects. A
    // unit_idx of 0 is an empty place, and a pet that the specs don't know is no pet.
    const Garrison bare = read(R"({"item": [], "pet": {"pet_index": 9999},
        "unit": [{"unit_idx": 0}, {"unit_idx": "5000000000", "u_idx": "1", "u_lev": 10}]})");
    ASSERT_EQ(bare.defenders.size(), 1U);
    EXPECT_FALSE(bare.ofMonsters);
    EXPECT_FALSE(bare.pet);
    const CombatStats& plain = bare.defenders[0].stats;
    // The empty first place still counts, so the defender keeps number 2.
    EXPECT_EQ(plain.s_num, 2);
    EXPECT_EQ(plain.s_image_num, data().specs.getSpecUnit(1)->s_image_num);

    // The same hero as above, now with equipment. The two items add up to 30 + 12 = 42, and the
    // pet's class comes from the specs instead of the reply's 99.
    const Garrison armed = read(R"({"pet": {"pet_index": 1, "pet_class": 99},
        "unit": {"2": {"unit_idx": 5000000000, "u_idx": 1, "u_lev": 10}},
        "item": {"5000000000": {"7": {"mp": 30}, "8": {"mp": "12"}}},
        "jewel": {"5000000000": {"1": "1"}},
        "position": {"2": {"position_stat": 3, "position_grade": 1, "p_level": 5}}})");
    const CombatStats expected =
        conquerCharacterSet(data().specs, {.unit = {.u_idx = 1, .u_lev = 10},
                                           .position = {SlotStat::Hp, 1, 5},
                                           .item = {Item{.mp = 42}},
                                           .jewel = {1}})
            .value();
    const CombatStats& stats = armed.defenders.at(0).stats;
    EXPECT_EQ(std::tie(stats.s_hp, stats.s_mp, stats.s_att_max),
              std::tie(expected.s_hp, expected.s_mp, expected.s_att_max));
    EXPECT_EQ(stats.s_mp.maximum, plain.s_mp.maximum + 42);
    EXPECT_EQ(armed.pet.value().pet_class, data().specs.getPetInfo(1)->pet_class);

    // Monsters bring their own values instead of pointing to a hero's specs. They are numbered in
    // the order of the reply, so the one under "4" becomes 1. The faint value of 50 is not taken
    // over.
    const Garrison monsters = read(R"({"unit": {
        "4": {"s_img": "M_Orc", "s_hp": "70", "s_acp": 3, "s_faint": 50, "s_skill2": 1, "s_skill2_lv": 1},
        "2": {"s_img": "M_Ghost", "s_hp": 80}}})");
    ASSERT_EQ(monsters.defenders.size(), 2U);
    EXPECT_TRUE(monsters.ofMonsters);
    const CombatStats& orc = monsters.defenders[0].stats;
    EXPECT_EQ(std::tuple(orc.s_num, orc.s_hp, orc.s_acp, orc.s_faint, orc.skillU.size()),
              std::tuple(1, StatPool{70, 70}, ActionPace{3, 3}, 0.0, 1U));
    EXPECT_EQ(monsters.defenders[1].stats.s_num, 2);
}

TEST_F(SiegeBattle, ItPlaysByItselfAtTheHighestSpeedWithEveryoneOnTheirOwnSpot) {
    // Turned off on purpose: a siege has to play by itself whatever the player has chosen
    // elsewhere.
    data().battle.setAutoPlay(false);
    server().rewrite(kSiegeStart, [](Json& reply) {
        reply.edit("monster").edit("unit").edit("1").set("unit_idx", 0);
    });
    march(neighbour::kHeroes);
    // Checked while waiting, because a bomb banner that came and went would leave no trace
    // afterwards.
    driver().waitUntil("the banner", [this] {
        EXPECT_FALSE(driver().showsNode("bomb_banner"));
        return driver().showsNode("ready_banner");
    });
    awaitFight();
    EXPECT_EQ(driver().textOf("name_tag"), "Crowkeep");
    // The numbers 1 and 3 are the slots that march() fills, so the gap between them is kept.
    EXPECT_THAT(numbersAndPlaces(Side::Player), ElementsAre(std::pair{1, 620}, std::pair{3, 740}));
    EXPECT_THAT(numbersAndPlaces(Side::Enemy),
                ElementsAre(std::pair{100, 240}, std::pair{200, 240}, std::pair{300, 140}));
    EXPECT_TRUE(fight().living(Side::Player).front()->isAuto);
    EXPECT_FALSE(driver().showsNode("auto"));
    EXPECT_FALSE(driver().canTap("panel_1/skill_1"));
    EXPECT_TRUE(driver().showsNode("sudden_death"));

    EXPECT_EQ(fight().getSpeed(), 10);
    // One step of the game is compared, since the gauge adds a fixed amount per step: 1.4 here,
    // and 10 in the test of the tenfold speed.
    const double delay = battlePage()->getDelay(Side::Enemy).current;
    driver().step();
    EXPECT_DOUBLE_EQ(battlePage()->getDelay(Side::Enemy).current, delay + 1.4);
    // Going back does not leave the fight, which runs on to its result.
    play("back\nwait page ctfMonsterBattle\nwait node result");
}

TEST_F(SiegeBattle, ThePetActsByItselfAndCannotBeTapped) {
    fightFor(neighbour::kHeroes);
    EXPECT_TRUE(driver().showsNode("pet_skill"));
    EXPECT_FALSE(driver().canTap("pet_skill"));
}

TEST_F(SiegeBattle, TheChoiceOfTenfoldSpeedHastensTheDelayGauges) {
    data().battle.buster = true;
    fightFor(neighbour::kHeroes);
    const double delay = battlePage()->getDelay(Side::Enemy).current;
    driver().step();
    EXPECT_DOUBLE_EQ(battlePage()->getDelay(Side::Enemy).current, delay + 10);
}

TEST_F(SiegeBattle, SuddenDeathCutsBothSidesUnlessItsTableIsMissing) {
    constexpr auto kTable = "suddendeath_phasedata";
    // Written before the fight, so that the siege finds this table. Its 30 for defence must then
    // show on both sides.
    data().files().writeFile(kTable, R"({"info": [{"time": 200, "defence": 30, "heal": 10}]})");
    fightFor(neighbour::kHeroes);
    driver().waitNode("explanation");
    for (const Side side : {Side::Player, Side::Enemy}) {
        EXPECT_EQ(fight().living(side).at(0)->nerf.defence, 30);
    }
    decide(Side::Player);
    leave();

    data().files().deleteFile(kTable);
    play("suspend 400");
    fightFor(neighbour::kHeroes);
    EXPECT_FALSE(driver().showsNode("sudden_death"));
    // Nobody is felled this time: without sudden death the fight still has to reach an end of its
    // own.
    driver().waitNode("result");
}

TEST_F(SiegeBattle, BombsWeakenOnlyTheAttackersAndAWinLowersTheWall) {
    // Set up before the march, so that no notice of the siege is missed.
    hearAsDefender();
    march(neighbour::kHeroesBehindWall);
    play("wait node bomb_banner\nwait node ready_banner");
    const ConquerWallSpec& bombs = data().specs.getConquerWall().at(1);
    for (const combat::Unit* unit : fight().units()) {
        const bool struck = unit->side == Side::Player;
        // An attacker's health must lie between the two bounds, while for a defender both are 1,
        // so any loss at all would fail.
        EXPECT_LE(unit->hpRatio(), struck ? 1 - 0.8 * bombs.boom_min : 1);
        EXPECT_GE(unit->hpRatio(), struck ? 1 - bombs.boom_max : 1);
    }
    awaitFight();
    // A copy, because the win changes the stored hero and its experience is compared afterwards.
    const Hero hero = data().heroes.all().front();
    decide(Side::Enemy);
    EXPECT_THAT(server().lastRequest(kSiegeEnd), HasSubstr("&win=1&"));
    EXPECT_EQ(driver().textOf("gain"), "Wall Lv.2 => 1");
    EXPECT_NE(data().heroes.find(hero.unit_idx)->u_exp, hero.u_exp);
    EXPECT_THAT(noticesHeard(), ElementsAre(2));

    const route::CtfBattle map = leave();
    // {16, 490} is the player's own first castle, so the map opens there again.
    EXPECT_EQ(std::tuple(map.fromBattle, map.last_x, map.last_y), std::tuple(true, 16, 490));
    EXPECT_TRUE(map.news.entry.value().cooltime.contains(hero.unit_idx));
}

TEST_F(SiegeBattle, BombsThatLeaveNobodyEndTheSiegeWithoutAFight) {
    hearAsDefender();
    march(neighbour::kHeroesBehindWall);
    driver().waitNode("bombs");
    // Felled while the bombs are still falling, before the fight could begin.
    fell(Side::Player);
    // Goes on step by step, since a ready banner at any moment would mean that a fight had started
    // with nobody to fight it.
    for (int frame = 0; frame < 6 * 60; ++frame) {
        driver().step();
        ASSERT_FALSE(driver().showsNode("ready_banner"));
    }
    EXPECT_TRUE(driver().showsNode("battle_l_losebg"));
    // This castle has an owner, so the defeat is reported, once, and the defender hears of it.
    EXPECT_EQ(server().requestCount(kSiegeEnd), 1);
    EXPECT_THAT(server().lastRequest(kSiegeEnd), HasSubstr("&win=0&"));
    EXPECT_THAT(noticesHeard(), ElementsAre(1));
}

TEST_F(SiegeBattle, MonstersKnowNoSuddenDeathAndTheirCastleAndDropsGoToTheWinner) {
    const auto stones = [this] { return data().items.itemNumCheck(standin::kLuckyStone); };
    const int before = stones();
    fightFor(neighbour::kMonsters);
    EXPECT_FALSE(driver().showsNode("sudden_death"));
    // Only felled, without waiting for the result, because the drops are looked at before it
    // appears.
    fell(Side::Enemy);
    EXPECT_EQ(driver().find("drops")->asGroup()->numChildren(), 1U);
    driver().waitNode("result");
    EXPECT_TRUE(shows(text::ctf_monster_battle::kCaptured));
    EXPECT_EQ(stones(), before + 1);
    // The fresh entry travels with the route and already lists the captured castle beside the
    // first one.
    EXPECT_EQ(leave().news.entry.value().castle.size(), 2U);
}

TEST_F(SiegeBattle, ADefeatBeforeAnOwnerlessCastleIsNotReported) {
    fightFor(neighbour::kMonsters);
    decide(Side::Player);
    // With no owner there is nobody to whom the defeat would matter, so the server is not told.
    EXPECT_EQ(server().requestCount(kSiegeEnd), 0);
    EXPECT_FALSE(driver().showsNode("gain"));
    EXPECT_THAT(game().sound.getBgmArr(), ElementsAre(Bgm::Win));

    // Without the map there is still a way on.
    server().spoil("/game/conquer", standin::Spoil::Refuse);
    // Leaving asks the server for the map's entry. When that is refused, the popup leads to the
    // base instead.
    play("tap leave\ntap button_ok\nwait page base");
}

TEST_F(SiegeBattle, OneThatOutlastsTheSeasonLeadsHome) {
    fightFor(neighbour::kMonsters);
    decide(Side::Player);
    // The player drops out of the war between the fight and the way back, so the entry fetched on
    // leaving can no longer show the map.
    server().withAccount(standin::abandonWar);
    play("tap leave\nwait text \"This season of the war is over\"\nback\nwait page base");
}

TEST_F(SiegeBattle, ARefusedEndOrAGarrisonOfNobodyLeadsBackToTheMap) {
    hearAsDefender();
    fightFor(neighbour::kHeroes);
    server().spoil(kSiegeEnd, standin::Spoil::Refuse);
    // decide() would wait for a result, which does not appear when the server refuses the end.
    fell(Side::Enemy);
    driver().waitNode("button_ok");
    EXPECT_FALSE(driver().showsNode("result"));
    EXPECT_THAT(noticesHeard(), IsEmpty());
    play("tap button_ok\nwait page ctfBattle\nsuspend 400");

    // A garrison without units gives nobody to fight. The page opens all the same, tells the
    // player and returns to the map.
    server().rewrite(kSiegeStart, [](Json& reply) { reply.edit("monster").erase("unit"); });
    march(neighbour::kHeroes);
    play("tap button_ok\nwait page ctfBattle");
    // Still the one refused request from before: the siege without defenders reports no end.
    EXPECT_EQ(server().requestCount(kSiegeEnd), 1);
}

}  // namespace
}  // namespace brimhold::conquest
