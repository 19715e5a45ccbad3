#include "battle/api.h"
#include "combat/rules/specials.h"
#include "common/flows/start_battle.h"
#include "data/specs/story_rules.h"
#include "shell/popups/popups.h"
#include "shell/routes/lobbies.h"
#include "shell/sound/sound.h"
#include "shell/top_bar/top_bar.h"
#include "tests/battle/battle_test.h"

namespace brimhold::battle {
namespace {

using Stage = route::MovepageScene::Stage;
using standin::Spoil;

constexpr const char* kStart = "/game/battle/dungeonSet_new";
constexpr const char* kWin = "/game/battle/getData_new";
constexpr const char* kFail = "/game/battle/getData_fail";
constexpr const char* kRevival = "/game/dungeon/revival";

class StageTest : public BattleTest {
protected:
    void SetUp() override { login(); }
};

TEST_F(StageTest, AWinIsStoredAndLeadsToTheNextStage) {
    begin({Stage{19, 5}});
    // Hero and pet are copied, not referred to, because the win overwrites the stored ones they
    // are compared with.
    const Hero before = data().heroes.all().front();
    const std::int64_t gold = data().player->p_gold;
    const Pet pet = *data().pets.find(data().formations.party().pet);
    // A max_exp of 0 stands for a fully grown pet, which the pet book must then note.
    plainWin(kWin, [](Json& reply) { reply.edit("pet").set("pet_lv", 30).set("max_exp", 0); });
    fell(Side::Enemy);
    // The enemies of the next round can be felled only once the fight is released; doing it
    // earlier would not end that round.
    driver().waitUntil("the champion's round", [this] { return !fight().getGstop(); });
    fell(Side::Enemy);
    driver().waitNode("level_up");
    driver().waitNode("result");

    EXPECT_GT(data().player->p_gold, gold);
    EXPECT_NE(data().heroes.find(before.unit_idx)->u_exp, before.u_exp);
    EXPECT_EQ(data().pets.find(pet.up_index)->pet_lv, 30);
    EXPECT_TRUE(data().pets.bookEntry(pet.pet_index)->max_yn);
    EXPECT_EQ(data().progress.stagesCleared(19), 5);

    driver().tap("next");
    // Moving on drops the record of the finished battle, so the next stage has to start with its
    // own.
    EXPECT_FALSE(data().battle.startRecord());
    driver().waitText("The Winter Palace - 6");
}

TEST_F(StageTest, ABattleNeedsNoMoreThanItsMonsters) {
    server().rewrite(kStart, [](Json& reply) {
        // Everything but the monsters is taken out of the reply, so each other field must have a
        // usable default. The monsters are copied before the reply is overwritten.
        reply = Json::object({{"monster", Json(reply["monster"])}});
    });
    begin({Stage{2, 1}});
    EXPECT_TRUE(driver().showsNode("stage_Act2"));
}

TEST_F(StageTest, TheFallOfTheLastBossIsCelebrated) {
    server().withAccount([](standin::Context& c) {
        c.account.stagesCleared.assign(kLastChapter, kStagesInChapter);
        // One stage short of the end, so that this win is the first of the last stage and counts
        // as finishing the chapter.
        c.account.stagesCleared.back() = kStagesInChapter - 1;
    });
    begin({Stage{kLastChapter, kStagesInChapter}});
    plainWin(kWin);
    fell(Side::Enemy);
    driver().waitNode("boss_warning");
    driver().waitUntil("the second round", [this] { return !fight().getGstop(); });
    fell(Side::Enemy);
    driver().waitNode("result");
    // A first win over a chapter's boss offers no retry; a repeated one does, as the next test
    // shows.
    EXPECT_FALSE(driver().showsNode("retry"));
    play("tap leave\nwait node chapter_clear\ntap confirm\nwait no node chapter_clear");
    EXPECT_EQ(driver().page(), "dungeon");
}

TEST_F(StageTest, ABossThatFellBeforeEndsNoChapterAgain) {
    server().withAccount([](standin::Context& c) {
        c.account.stagesCleared.assign(kLastChapter, kStagesInChapter);
    });
    for (const int chapter : {19, kLastChapter}) {
        begin({Stage{chapter, kStagesInChapter}});
        plainWin(kWin, [](Json& reply) {
            // The reply claims a cleared chapter although the stage had been won before. The
            // client must not celebrate again, yet it has to pass on the raid boss.
            reply.edit("setting").set("clear", true);
            reply.set("raidBoss", Json::object({{"r_uid", 5}, {"s_img", "M_T_1"}}));
        });
        fell(Side::Enemy);
        driver().waitNode("boss_warning");
        driver().waitUntil("the second round", [this] { return !fight().getGstop(); });
        fell(Side::Enemy);
        driver().waitNode("result");
        EXPECT_TRUE(driver().showsNode("retry"));
        const auto news = routeAfterTap("leave").as<route::Dungeon>().news;
        // An empty image means there is no chapter end to show.
        EXPECT_EQ(news.img, "");
        EXPECT_TRUE(news.raidBoss);
    }
}

TEST_F(StageTest, TheBossRoundKeepsTheHeroesAndOpensTheNextChapter) {
    // Nine stages won makes the tenth a first win, which opens the next chapter.
    server().withAccount([](standin::Context& c) { c.account.stagesCleared.back() = 9; });
    begin({Stage{19, 10}});
    // The pointers are compared later: the second round must go on with the same units, not with
    // new ones built from the party.
    const std::vector<combat::Unit*> heroes = fight().living(Side::Player);
    fell(Side::Enemy);
    driver().waitNode("boss_warning");
    driver().waitUntil("the second round", [this] { return !fight().getGstop(); });
    // The end of the first round is not yet a win and must not be reported.
    EXPECT_EQ(server().requestCount(kWin), 0);
    EXPECT_EQ(fight().living(Side::Player), heroes);
    EXPECT_EQ(fight().living(Side::Enemy).front()->data.s_img, "B_FrostQueen");

    server().rewrite(kWin, [](Json& reply) {
        // Numbers come both as strings and as plain numbers here, and both must be read. The first
        // entry is the one granted, so the third box shows 77 Rubies too.
        reply.set("treasure_box", *Json::parse(R"([{"reward_type": "5", "reward_amount": "77"},
            {"reward_type": 1, "reward_amount": 2}, {"reward_type": 4, "reward_amount": 3}])"));
    });
    fell(Side::Enemy);
    driver().waitNode("box_3");
    driver().tap("box_3");
    driver().wait(1000);
    EXPECT_EQ(driver().textOf("won"), "77 Rubies");

    driver().waitNode("result");
    // Chapter 19 is finished, so leaving is the way on, and chapter 20 raises the open chapters to
    // 20.
    EXPECT_FALSE(driver().showsNode("retry") || driver().showsNode("next"));
    EXPECT_EQ(data().progress.openChapters().size(), 20U);
    EXPECT_EQ(routeAfterTap("leave").as<route::Dungeon>().news.img, "B_FrostQueen_1");
}

TEST_F(StageTest, ManySpoilsStayOnTheirBoard) {
    server().rewrite(kStart, [image = data().specs.itemInfo(1)->item_image](Json& reply) {
        const Json drop = Json::object({{"item", Json::object({{"item_image", image}})}});
        // The parentheses matter: they ask for eleven copies of the drop, where braces could be
        // read as a list of two elements.
        reply.edit("monster").editItems().front().set("drop_item", Json(Json::List(11, drop)));
    });
    begin({Stage{2, 1}});
    plainWin(kWin);
    fell(Side::Enemy);
    driver().waitNode("result");
    // The spoils need time to take their places before their bounds mean anything.
    driver().wait(1500);
    const Box board = driver().find("battle_l_bg_take")->contentBounds();
    const Box spoils = driver().find("spoils")->contentBounds();
    EXPECT_GT(spoils.left, board.left);
    EXPECT_LT(spoils.right, board.right);
}

TEST_F(StageTest, ADroppedPieceOfGearCanBeLookedAt) {
    const ItemSpec kind = *data().specs.itemInfo(2);
    Json piece;
    server().withAccount([&](standin::Context& c) {
        // The server rolls the piece itself and puts it into its own reply form, so the card gets
        // a complete item to show.
        piece = standin::wire(c, standin::rollItem(c, kind.item_idx, 3));
    });
    piece.set("item_image", kind.item_image);
    server().rewrite(kStart, [piece](Json& reply) {
        for (Json& monster : reply.edit("monster").editItems()) {
            // Every monster drops it, so the result shows a drop whichever of them is looked at.
            monster.set("drop_item", Json::list({Json::object({{"item", piece}})}));
        }
    });
    begin({Stage{3, 1}});
    plainWin(kWin);
    fell(Side::Enemy);
    driver().waitNode("result");
    driver().tap("drop");
    EXPECT_EQ(driver().textOf("drop_card/title"), "[Rare] " + kind.name);
    driver().tap("close_drop");
    EXPECT_FALSE(driver().showsNode("drop_card"));
}

TEST_F(StageTest, AWokenRaidBossComesBeforeTheNextStage) {
    begin({Stage{3, 1}});
    plainWin(kWin, [](Json& reply) {
        reply.set("raidBoss", Json::object({{"r_uid", 5}, {"s_img", "M_T_1"}}));
    });
    fell(Side::Enemy);
    driver().waitNode("result");
    // The next stage was asked for, but the route leads to the chapter with the boss as news.
    EXPECT_TRUE(routeAfterTap("next").as<route::Dungeon>().news.raidBoss);
}

TEST_F(StageTest, OnlyGrantedRevivalsCountAndTheLossIsReportedOnLeaving) {
    begin({Stage{19, 5}});
    const int rubies = data().player->p_ruby;
    fell(Side::Player);
    // The refused attempt must cost neither a revival nor rubies: the loop below still starts at
    // 3.
    server().spoil(kRevival, Spoil::Refuse);
    play("tap revive\nwait text \"That cannot be done\"\nback");

    // Runs for 3, 2 and 1. Each pass revives the whole party of four, switches the music back and
    // loses again.
    for (int left = 3; left > 0; --left) {
        driver().waitText("Revivals left: " + std::to_string(left));
        EXPECT_EQ(game().sound.getBgmArr(), std::vector{Bgm::Lose});
        play("tap revive\nwait no node result");
        EXPECT_EQ(game().sound.getBgmArr(), std::vector{Bgm::NormalBattle});
        awaitFight();
        EXPECT_EQ(fight().living(Side::Player).size(), 4U);
        fell(Side::Player);
    }
    driver().waitNode("result");
    EXPECT_FALSE(driver().showsNode("revive"));
    // Three granted revivals at 10 rubies make 30.
    EXPECT_EQ(data().player->p_ruby, rubies - 30);
    // A loss that may still be undone by a revival is kept back until the player leaves.
    EXPECT_EQ(server().requestCount(kFail), 0);

    EXPECT_EQ(routeAfterTap("leave").as<route::Dungeon>().news.win, false);
    // Leaving does not wait for the report, so the request needs time to go out before it is
    // counted.
    driver().settle();
    EXPECT_EQ(server().requestCount(kFail), 1);
}

TEST_F(StageTest, ARevivalMayBeFree) {
    // A price of 0 must not be taken for a missing one, and the server is still asked for the
    // revival.
    server().rewrite(kStart, [](Json& reply) { reply.set("r_ruby", 0); });
    begin({Stage{19, 5}});
    fell(Side::Player);
    driver().tap("revive");
    awaitFight();
    EXPECT_EQ(server().requestCount(kRevival), 1);
}

TEST_F(StageTest, AThirdSkillGetsAButtonOnItsPanel) {
    // Each hero is changed as a copy and written back, since the store takes changes through
    // setUnit.
    for (Hero hero : data().heroes.all()) {
        hero.skills[2] = hero.skills[0];
        data().heroes.setUnit(hero);
    }
    begin({Stage{19, 5}});
    // The third button must still end within the right edge of the panel's skill box.
    EXPECT_LE(driver().find("panel_1/skill_3")->contentBounds().right,
              driver().find("panel_1/box_hero_skill")->contentBounds().right);
}

// It finds its earlier effect only if the game data gives its skill its own number as image.
TEST_F(StageTest, TheFuryAccessoryRenewsItsEffectAndDoesNotStack) {
    constexpr int kFury = 5;
    const ItemSpecialSpec& fury = *data().specs.getItemSpecial(kFury);
    const combat::AccessorySpecial special{*data().specs.skillInfo(fury.skill_index, fury.skill_lv),
                                           fury.effect_type, 100};
    combat::Fighter hero({.s_hp = {10, 10}}, Side::Player, 1, combat::StatType::Ordinary);
    for (int hit = 0; hit < 3; ++hit) {
        combat::fireSpecial(special, hero, {&hero}, game().random);
    }
    // Exactly one effect is expected: none would mean that nothing took hold, three that the hits
    // stacked.
    EXPECT_EQ(hero.ab.size(), 1U);
}

TEST_F(StageTest, AnotherBattleAsksAboutShortApAndAnOverfullBag) {
    begin({Stage{19, 5}});
    fell(Side::Player);
    driver().waitNode("result");
    const auto setPoints = [this](int ap) {
        data().player.edit([&](Personal& p) {
            p.p_ap_point = ap;
            // The next point is 1000 away, so none arrives while the test runs.
            p.ap_time = server().time() + 1000;
            // A bag with a single place is overfull with what the account already holds.
            p.p_inventory = 1;
        });
    };
    // Both reasons apply here, and AP is named first. With one point the check passes and the bag
    // comes up.
    setPoints(0);
    play("tap retry\nwait text \"not have enough AP\"\nback");
    setPoints(1);
    play("tap retry\nwait text \"Your bag is full\"\nback");
    // Turning the question down must keep the battle's record, as the result is still open.
    EXPECT_TRUE(data().battle.startRecord());
}

TEST_F(StageTest, ARevivalWithoutRubiesOffersTheShopAndARetryReportsNoLoss) {
    begin({Stage{19, 5}});
    fell(Side::Player);
    driver().waitNode("result");
    // One ruby short of the price of 10. The shop is offered without asking the server.
    data().player.edit([](Personal& p) { p.p_ruby = 9; });
    play("tap revive\ntap button_ok\nwait page market\ntap button_close\nwait page normalBattle");
    driver().wait(1000);
    EXPECT_TRUE(game().topBar.isShown());
    EXPECT_EQ(server().requestCount(kRevival), 0);

    driver().tap("retry");
    awaitFight();
    // A retry replaces the lost battle and so sends no loss report, unlike leaving.
    EXPECT_EQ(server().requestCount(kFail), 0);
}

TEST_F(StageTest, FailuresShowTheirMessageAndLeadToTheChapter) {
    // The common way out of a failure: a message, one step back, the chapter page, and no loading
    // panel left on top.
    const auto expectWayOut = [this] {
        driver().waitUntil("a message", [this] { return game().popups.isOpen(); });
        driver().back();
        driver().waitPage("dungeon");
        EXPECT_FALSE(driver().showsNode("loading_panel"));
    };
    drive::ensureSampleParty(game());

    server().spoil(kStart, Spoil::Refuse);
    game().navigation.movePage(route::MovepageScene{Stage{2, 1}}, fade(200));
    expectWayOut();
    EXPECT_FALSE(data().battle.startRecord());

    // There is no record at this point, as checked just above, so the page goes to the base.
    game().navigation.movePage(route::NormalBattle{.chapter = 2, .stage = 1}, fade(200));
    driver().waitPage("base");

    // A record without monsters does exist, but no fight can be built from it, so this failure has
    // a message.
    data().battle.battleSetting(*Json::parse(R"({"chapter": 2, "monster": []})"));
    game().navigation.movePage(route::NormalBattle{.chapter = 2, .stage = 1}, fade(200));
    expectWayOut();

    begin({Stage{2, 1}});
    const std::int64_t gold = data().player->p_gold;
    server().spoil(kWin, Spoil::Refuse);
    fell(Side::Enemy);
    expectWayOut();
    // The rewards belong to the server's reply, so a refused win must not pay anything.
    EXPECT_EQ(data().player->p_gold, gold);

    // A hero that fought at another level than the stored one voids the result.
    begin({Stage{2, 1}});
    ++fight().living(Side::Player).front()->data.u_lev;
    fell(Side::Enemy);
    expectWayOut();
    // The one request is the refused win from before; the changed level stopped this one before it
    // was sent.
    EXPECT_EQ(server().requestCount(kWin), 1);
}

TEST_F(BattleTest, ATutorialThatHasLostItsBattleGoesOnBeyondIt) {
    // Uses the plain fixture, because the other one has already logged in by the time a test could
    // choose a new account.
    start({.account = standin::AccountKind::New});
    login();
    game().navigation.movePage(route::NormalBattle{}, fade(200));
    driver().waitPage("base");
    // The lost battle counts as done, so the guidance continues behind it instead of sending the
    // player back to a battle that cannot open.
    EXPECT_EQ(data().guidance.lastMainStepDone(), 5);
}

TEST_F(StageTest, TheTutorialsBattleOffersNoRevivalAndIsNotReported) {
    begin({Stage{1, 0}});
    // The tutorial opens it without a price.
    game().navigation.movePage(route::NormalBattle{}, fade(200));
    awaitFight();
    fell(Side::Player);
    driver().waitNode("result");
    EXPECT_FALSE(driver().showsNode("revive"));

    driver().tap("retry");
    awaitFight();
    fell(Side::Enemy);
    play("wait node result\ntap leave\nwait page base");
    // Neither the loss nor the win of this battle goes to the server, and its record stays in
    // place.
    EXPECT_EQ(server().requestCount(kWin), 0);
    EXPECT_TRUE(data().battle.startRecord());
}

TEST_F(StageTest, TheServerChargesForOpenStagesOnlyAndPaysOnce) {
    const int ap = data().player->p_ap_point;
    begin({Stage{18, 10}});
    EXPECT_EQ(data().player->p_ap_point, ap - 2);

    Scope scope(engine().clock);
    int paid = 0;
    // Claims the same battle twice. The first claim pays and uses it up; the second is refused,
    // and the empty handler swallows its message. Settling in between makes them arrive one after
    // the other.
    for (int claim = 0; claim < 2; ++claim) {
        api::getData(game(), scope, {[&] { ++paid; }, {.onRefused = [](const std::string&) {}}});
        driver().settle();
    }
    EXPECT_EQ(paid, 1);

    // Stage 5 of this chapter has not been won here, so stage 6 is still closed.
    startBattle(game(), scope, Stage{19, 6});
    driver().waitText("That is not open yet.");
}

TEST_F(StageTest, LeavingInMidBattleLeavesNothingRunning) {
    const auto pendingAtRest = [this] {
        // Both counts are taken on the same quiet page, so a difference can only come from the
        // battle played in between.
        game().navigation.movePage(route::MovepageScene2{}, fade(100));
        driver().waitPage("movepageScene2");
        return engine().clock.pending();
    };
    // The login leaves short timers of its own behind.
    driver().wait(5000);
    const std::size_t before = pendingAtRest();
    // Auto play brings on a cast without a tap, and the battle is then left while that cast is
    // still running, when its timers are at work.
    data().battle.setAutoPlay(true);
    begin({Stage{19, 5}});
    driver().waitNode("cast_banner");
    driver().wait(700);
    EXPECT_EQ(pendingAtRest(), before);
}

}  // namespace
}  // namespace brimhold::battle
