// The two pages in the running client: their starts, their switches and the bar of offers.
#include <gmock/gmock.h>

#include "core/json.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "proto/pages.h"
#include "proto/rules/casts.h"
#include "proto/scenes/offer_button.h"
#include "proto/scenes/stage_battle_page.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "tests/support/game_test.h"
#include "texts/battle.h"
#include "tools/drive/samples/sample_party.h"

namespace brimhold::proto {
namespace {

using testing::HasSubstr;

// Runs both battle pages in the whole client, where the test shapes the server's replies and the
// driver opens pages, taps controls and passes time. Tests of a running battle call begin, which
// waits for the field to exist, and often becalm after it, so that what follows comes from the
// test's own taps. Battle time is not real time: at the usual speed of 1.4, a cycle of 5000 battle
// milliseconds takes about 3571 real ones.
constexpr const char* kStage = "normalBattle_renew";
constexpr const char* kGolem = "golemBattle_renew";
constexpr const char* kStageStart = "/game/battle/dungeonSet_new";
constexpr const char* kGolemStart = "/game/nineDungeon/nineMonsterRaid";

class Scenes : public GameTest {
protected:
    void SetUp() override { login(); }

    // Null while the page is still waiting for its art. On a page of another kind the cast throws,
    // so call it just when a battle page is open.
    Field* field() { return dynamic_cast<FieldPage&>(*engine().pages.page()).field(); }

    void begin(const std::string& page) {
        driver().open(page);
        driver().waitUntil("the field", [this] { return field() != nullptr; });
    }

    // Nobody gets a turn unless the test sees to it.
    void becalm() {
        // The braces copy both lists, but these hold pointers, so the changes reach the fighters
        // on the field. A turn that had already begun still runs to its end, which is why the wait
        // comes last.
        for (const Fighters& side : {field()->roster().heroes, field()->roster().monsters}) {
            for (Fighter* fighter : side) {
                fighter->cur_acp = fighter->acpgen = fighter->static_acpgen = 0;
                fighter->setAuto(false);
            }
        }
        driver().waitUntil("the turn's end", [this] { return !field()->turns().locked; });
    }

    // Battle time per real time over one driver step. The clock counts in frame units, so the
    // difference is turned into milliseconds before it is divided by the length of the step: 0
    // during a pause, 1.4 at the usual speed.
    double speed() {
        const double before = field()->turns().clock;
        driver().step();
        return (field()->turns().clock - before) * kFrameUnit / kStepTime;
    }

    // Places count from 1. The result is empty when no offer stands there.
    std::optional<Offer> offerAt(int place) {
        return dynamic_cast<OfferButton&>(*driver().find("place_" + std::to_string(place))).offer();
    }

    int offerCount() {
        int count = 0;
        for (int place = 1; place <= 8; ++place) {
            count += offerAt(place).has_value();
        }
        return count;
    }

    // Returns the real time that it took.
    Millis awaitOffers(bool any = true) {
        const Millis since = engine().clock.now();
        // With any set, one offer is enough to end the wait. With any false, all eight places have
        // to be empty.
        driver().waitUntil("the offers", [&] { return (offerCount() > 0) == any; });
        return engine().clock.now() - since;
    }
};

TEST_F(Scenes, TheFieldWaitsForItsArtAndTakesFourMonsters) {
    const int ap = player().p_ap_point;
    driver().open(kStage);
    EXPECT_THAT(server().lastRequest(kStageStart), HasSubstr("c=19&s=5&unitArr="));
    EXPECT_EQ(player().p_ap_point, ap - 1);
    EXPECT_TRUE(driver().showsNode("download"));
    EXPECT_EQ(field(), nullptr);

    driver().waitNode("hero_4");
    // The clock has barely started when the heroes appear, so the time spent on loading did not
    // count as battle time.
    EXPECT_LT(field()->turns().clock, 10);
    const Fighters& monsters = field()->roster().monsters;
    ASSERT_EQ(monsters.size(), 4);
    EXPECT_EQ(monsters.back()->position, 4);
    EXPECT_TRUE(monsters.back()->isAuto);
    EXPECT_FALSE(field()->roster().heroes.front()->isAuto);
}

TEST_F(Scenes, ARefusedOrEmptyStartGivesAMessageAndAWayOn) {
    drive::ensureSampleNine(game());
    // Both starts go through the same four failures: a refusal, then a reply whose monsters are
    // null, an empty list, or a single object in place of a list. Each round ends on the base
    // page, from which the next one starts.
    for (const auto& [path, launch] :
         {std::pair{kStageStart, &openNormalBattleRenew}, {kGolemStart, &openGolemBattleRenew}}) {
        server().spoil(path, standin::Spoil::Refuse);
        launch(game(), engine().pages.page()->scope());
        driver().tap("button_ok");
        EXPECT_EQ(driver().page(), "base");

        for (const Json& monster : {Json(), Json::list(), Json::object({{"s_img", "M_T_1"}})}) {
            // The lambda holds its own copy of the monsters, as it is called later, when the reply
            // is made.
            server().rewrite(path, [monster](Json& reply) { reply.set("monster", monster); });
            launch(game(), engine().pages.page()->scope());
            driver().waitText(game().texts(text::battle::kBattleGone));
            driver().tap("button_ok");
            driver().waitPage("base");
        }
    }
}

TEST_F(Scenes, WithoutAHeroTheBattleIsOverAtOnce) {
    begin(kStage);
    // The party is emptied once a battle has been opened, and the page is then entered by its
    // route directly, so the field is built without heroes. The wait covers the fade of 200 ms.
    data().formations.setParty({});
    game().navigation.movePage(route::NormalBattleRenew{19}, fade(200));
    driver().wait(1000);
    EXPECT_TRUE(field()->turns().over);
    EXPECT_EQ(driver().textOf("time"), "TIME : 0");
}

TEST_F(Scenes, TheSpeedThatIsChosenDuringAPauseHoldsAfterIt) {
    begin(kStage);
    becalm();
    // The first row fixes the type for the rest: its 0.0 makes the second member a double, which
    // the 1.4 in the last row needs. A tap on x10 during a pause leaves the speed at 0 and shows
    // its result when the pause ends. A second tap on it goes back to 1.4.
    for (const auto& [control, expected] : {std::pair{"pause", 0.0},
                                            {"x10", 0},
                                            {"pause", 10},
                                            {"pause", 0},
                                            {"x10", 0},
                                            {"pause", 1.4}}) {
        driver().tap(control);
        EXPECT_NEAR(speed(), expected, 1e-6);
    }
}

TEST_F(Scenes, ATappedSkillIsCast) {
    begin(kStage);
    becalm();
    // Bars and skills are counted from 1 and the list from 0, so skill_bar_2 belongs to
    // heroes.at(1). With auto off the tap is what casts, and the first skill's cooldown stays at
    // 0.
    Fighter& hero = *field()->roster().heroes.at(1);
    driver().tap("skill_bar_2/skill_2");
    driver().wait(100);
    EXPECT_EQ(hero.cooldown(1), 0);
    EXPECT_GT(hero.cooldown(2), 0);
}

TEST_F(Scenes, TheCornerFreezesTheFieldAndItsTimerEndsWithThePage) {
    begin(kStage);
    becalm();
    EXPECT_EQ(game().lifecycle.absence, Absence::Reminds);
    driver().tap("leave");
    EXPECT_EQ(speed(), 0);
    // More than a second passes in the frozen field without a change of page. The same is checked
    // after leaving for another page, where a timer left over from the battle would show as an
    // unwanted move.
    driver().wait(1100);
    EXPECT_EQ(driver().page(), kStage);

    driver().open("forgeSetting");
    driver().wait(2000);
    EXPECT_EQ(driver().page(), "forgeSetting");
    EXPECT_EQ(game().lifecycle.absence, Absence::EndsSession);
}

TEST_F(Scenes, ATappedOfferIsCastOnceAndBeginsTheNextCycle) {
    begin(kGolem);
    EXPECT_THAT(server().lastRequest(kGolemStart), HasSubstr("idx=6&unitArr="));
    EXPECT_TRUE(field()->roster().monsters.at(0)->isImmunedCharacter);
    const Millis began = engine().clock.now();
    becalm();
    awaitOffers();
    // Counted in real time, 5000 / 1.4 is about 3571 ms. The margin takes in what passes between
    // begin and the first reading, and the length of a step.
    EXPECT_NEAR(engine().clock.now() - began, 5000 / 1.4, 120);
    // Copies, because the places are empty later on while the casters and slots are still checked.
    const Offer first = offerAt(1).value();
    const Offer other = offerAt(3).value();

    driver().wait(300);
    driver().tapAt(driver().find("place_1/offer")->localToContent());
    EXPECT_FALSE(driver().showsNode("offer_flash")) << "it is still sliding in";

    // Now 500 ms after the offers came, the slide is over and a tap is accepted. The first tap
    // casts even during the pause. The second comes after the choice is made, so its skill is
    // neither activated nor put on cooldown.
    driver().wait(200);
    driver().tap("pause");
    driver().tap("place_1/offer");
    driver().tap("place_3/offer");
    EXPECT_GT(first.caster->cooldown(first.slot), 0);
    EXPECT_FALSE(other.caster->getSkillActivate(other.slot));
    EXPECT_EQ(other.caster->cooldown(other.slot), 0);
    EXPECT_LE(awaitOffers(false), 400) << "the flash does not wait for the pause";

    driver().tap("pause");
    // The full 5000 battle milliseconds are waited for again after the pause, so the next cycle
    // gets no head start from the time spent in it.
    EXPECT_NEAR(awaitOffers(), 5000 / 1.4, 120);
    EXPECT_FALSE(first.caster->getSkillActivate(first.slot));
}

TEST_F(Scenes, ALapsedOfferGoesAndWhenAllHaveANewCycleBegins) {
    const Skill stun{.skill_img = 10, .con = 60, .stat_idx = {StatCode::Stun}};
    begin(kGolem);
    becalm();
    awaitOffers();
    gettingSpellEffect(*offerAt(1).value().caster, stun);
    // Six real seconds are longer than a whole cycle of about 3571 ms. The stunned caster's offer
    // is gone, yet place 3 still holds its own, so no new cycle has replaced it.
    driver().wait(6000);
    EXPECT_FALSE(offerAt(1));
    EXPECT_TRUE(offerAt(3));

    // Stunning every hero makes the remaining offers lapse too. The next ones come a full cycle
    // after the last has gone.
    for (Fighter* hero : field()->roster().heroes) {
        gettingSpellEffect(*hero, stun);
    }
    awaitOffers(false);
    EXPECT_NEAR(awaitOffers(), 5000 / 1.4, 50);
}

}  // namespace
}  // namespace brimhold::proto
