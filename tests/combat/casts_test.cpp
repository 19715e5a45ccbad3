// Skills and pets on a running engine.

#include <map>

#include "combat/pets/pet_strikes.h"
#include "combat/rules/choices/auto_play.h"
#include "combat/rules/effects.h"
#include "combat/units/actions/hits.h"
#include "common/heroes/pet_skill_text.h"
#include "tests/combat/battle_fixture.h"

namespace brimhold::combat {
namespace {

using testing::ElementsAre;
using CastsTest = BattleFixture;

TEST_F(CastsTest, ATapWaitsForTheSideDelayThenPaysAndHitsEachTarget) {
    Unit& hero = add(Side::Player);
    Unit& front = add(Side::Enemy);
    Unit& back = add(Side::Enemy);
    hero.data.s_acp.gauge = 50;
    SkillSpec volley = damageSkill();
    // Asks for three targets where only two stand, so the cast has to make do with fewer.
    volley.s_targetnum = 3;
    volley.s_num = 3;
    volley.s_mp = 500;
    volley.s_stat_idx = {18};
    // Starts the side's delay, which the tap must sit out: nothing is cast for 171 steps, and the
    // 172nd begins it.
    battle().set_delay(Side::Player);
    const BattleSkill& skill = tap(hero, volley);
    battle().run(171);
    EXPECT_EQ(attacking(), 0);
    battle().run(1);
    EXPECT_EQ(attacking(), 1);
    // The price is paid and a new side delay begun as the cast starts, before a hit has landed.
    EXPECT_EQ(hero.data.s_mp.current, 0);
    EXPECT_EQ(skill.s_copy_delay, 0.01);
    EXPECT_FALSE(battle().getDelay(Side::Player).ready());

    ASSERT_TRUE(battle().runAction());
    // Of 1000 each, the front enemy loses 300 and the back one 150.
    EXPECT_EQ(hp(front), 700);
    EXPECT_EQ(hp(back), 850);
    // A cast leaves the gauge as it was, so it does not cost the hero his ordinary turn.
    EXPECT_EQ(hero.data.s_acp.gauge, 50);
    EXPECT_FALSE(engine().skillQueue(Side::Player));
}

TEST_F(CastsTest, ASkillThatIsTappedDuringACastIsCastNext) {
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    tap(hero, damageSkill());
    battle().run(1);
    ASSERT_EQ(attacking(), 1);
    // The first cast is still running, so this tap can only be queued. The first action ends at
    // 900 hp, and the second cast takes the next 100.
    tap(hero, damageSkill());
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(hp(monster), 900);
    EXPECT_TRUE(battle().runUntil([&] { return hp(monster) == 800; }));
}

TEST_F(CastsTest, ADisabledHeroCannotTapAndLosesAnEarlierPick) {
    Unit& hero = add(Side::Player);
    add(Side::Player);
    add(Side::Enemy);
    tap(hero, damageSkill());
    // The effect comes after the tap, so the pick is already queued and has to be dropped by the
    // next step.
    hero.addEffect(lasting({StatCode::Silence}));
    battle().run(1);
    EXPECT_EQ(attacking(), 0);
    EXPECT_FALSE(engine().skillQueue(Side::Player));
    // This tap comes while he is silenced and must not enter the queue at all.
    tap(hero, damageSkill());
    EXPECT_FALSE(engine().skillQueue(Side::Player));
    EXPECT_TRUE(battle().casts.empty());
}

TEST_F(CastsTest, ACastByHandInTheWindowIsFollowedByAComboStrike) {
    const struct {
        double gauge;
        bool sceneAuto;
        double damage;
    } cases[] = {{133, false, 100}, {135, false, 250}, {180, false, 250}, {135, true, 200}};
    for (const auto& c : cases) {
        // A new battle for each case, so totalDmg starts from nothing and no earlier hero takes
        // part.
        start().isAuto = c.sceneAuto;
        Unit& hero = add(Side::Player);
        add(Side::Enemy);
        hero.data.s_acp.gauge = c.gauge;
        tap(hero, damageSkill());
        battle().run(400);
        EXPECT_EQ(engine().totalDmg, c.damage) << "gauge " << c.gauge;
        EXPECT_FALSE(hero.combo);
    }
}

TEST_F(CastsTest, AnEffectShowsUntilItRunsOutOrIsCleansed) {
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    const auto shown = [&] {
        // Each look also checks the icons, of which there are two for each effect on the monster.
        EXPECT_EQ(monster.view().effectIcons().numChildren(), 2 * monster.ab.size());
        return monster.view().statusVisualGroup().numChildren();
    };
    SkillSpec poison = effectSkill(category::kDebuff, {});
    poison.s_skill_img = "5";
    poison.s_dot = 10;
    poison.s_dmg = 20;
    // The damage part adds a newer effect, to which the poison's visual must not attach itself.
    monster.specialAttack = {{effectSkill(category::kSelfBuff, {3}), SpecialTrigger::OnHit, 100}};
    monster.specialAttack[0].skill.s_skill = 9;
    monster.specialAttack[0].skill.s_skill_img = "9";
    // Lasts far beyond the test, so only the poison can run out.
    monster.specialAttack[0].skill.s_con = 1e6;
    tap(hero, poison);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(shown(), 2U);
    battle().run(140);
    EXPECT_EQ(shown(), 1U);
    // 20 from the hit and four ticks of 10 leave 940.
    EXPECT_EQ(hp(monster), 1000 - 20 - 4 * 10);

    // Now the poison cannot run out either, so the cure must be what removes it.
    poison.s_con = 1e6;
    tap(hero, poison);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(shown(), 2U);
    SkillSpec cure = skillOfKind(category::kHeal);
    cure.s_stat_idx = {13};
    tap(monster, cure);
    ASSERT_TRUE(battle().runAction());
    EXPECT_EQ(shown(), 1U);
    // The heal of 100 more than makes up for the loss, and it stops at the full 1000.
    EXPECT_EQ(hp(monster), 1000);
}

TEST_F(CastsTest, AResistedEarlyTargetDoesNotEndTheCast) {
    start(BattleType::Ruins);
    Unit& hero = add(Side::Player);
    for (int i = 0; i < 6; ++i) {
        add(Side::Enemy);
    }
    SkillSpec stun = effectSkill(category::kDisable, {9}, 100);
    stun.s_targetnum = 6;
    stun.s_dmg = 10;
    tap(hero, stun);
    ASSERT_TRUE(battle().runAction());
    // 10 from each of the six targets, so the impact reached them all, whoever resisted the stun.
    EXPECT_EQ(engine().totalDmg, 60);
    EXPECT_TRUE(engine().living(Side::Enemy).back()->ab.empty());
}

TEST_F(CastsTest, AnImpactThatOutlastsItsCastLeavesTheNextAttackAlone) {
    Unit& hero = add(Side::Player);
    Unit& front = add(Side::Enemy);
    add(Side::Enemy).data.s_dodge = 2000;
    SkillSpec sweep = damageSkill();
    sweep.s_targetnum = 2;
    tap(hero, sweep);
    battle().run(1);
    hero.counter = 100;  // It will run up without the delay of the turn flash.
    // Puts the hero in line at once, so that his attack follows while the sweep's last impact is
    // still playing.
    engine().turns.insertWait(hero.num);

    float nearest = hero.home.x;
    // Checked at each step: he runs towards smaller x, so a larger x would mean that the older
    // impact moved him home. The front enemy is at 800 after 100 from the sweep and 100 from the
    // attack.
    ASSERT_TRUE(battle().runUntil([&] {
        EXPECT_LE(hero.position().x, nearest) << "it was pulled back";
        nearest = hero.position().x;
        return hp(front) == 800;
    }));
    EXPECT_TRUE(battle().runAction());
}

TEST_F(CastsTest, ACureLiftsTheCurseBeforeItHeals) {
    Unit& hero = add(Side::Player);
    SkillSpec cure = skillOfKind(category::kHeal);
    cure.s_stat_idx = {13};
    SkillSpec ward = effectSkill({1, 3}, {13});
    ward.s_dmg = 100;
    // A plain heal and an effect that also heals take different ways, and both must lift the curse
    // first.
    for (const SkillSpec& skill : {cure, ward}) {
        // The same hero serves both rounds, so his hp is set back.
        hero.data.s_hp.current = 500;
        hero.addEffect({.category = category::kDebuff,
                        .image = skill_image::kHealReversal,
                        .duration = 1e6,
                        .interval = 1e6});
        battle().run(2);
        // Makes sure that the curse is at work, for otherwise the heal would reach 600 in whatever
        // order the two were done.
        ASSERT_TRUE(hero.now.reverseHeal);
        tap(hero, skill);
        ASSERT_TRUE(battle().runAction());
        EXPECT_EQ(hp(hero), 600);
    }
}

// The texts count the ticks.
TEST_F(CastsTest, ALastingEffectTicksEquallyOftenAtEverySpeed) {
    std::map<std::string, ActiveEffect> effects;
    for (const SkillSpec& skill : client.specs().specSkillInfo()) {
        // Only skills that tick are kept. Those that share a name share an entry, and the last one
        // counts.
        if (skill.s_dot_per > 0) {
            effects[skill.s_name] = effectOf(skill);
        }
    }
    for (const PetSpec& pet : client.specs().getPetInfo()) {
        const PetSkillSpec& skill = *client.specs().getPetSkill(1, pet.skill1);
        if (skill.dot > 0) {
            effects[skill.skill_name] = {.duration = skill.con, .interval = skill.acp};
        }
    }
    for (auto& [name, effect] : effects) {
        // Gives each effect something to tick with, as those of the pets are built without an
        // amount.
        effect.s_hpDot = 1;
        std::set<int> counts;
        for (const double speed : {1.3, 1.4, 1.6, 10.0}) {
            // A fresh carrier for each speed, so no time is left over from the last run.
            Fighter carrier(plainStats(), Side::Player, 1, StatType::Ordinary);
            carrier.addEffect(effect);
            int ticks = 0;
            while (!carrier.ab.empty()) {
                stepEffects(carrier, speed, [&ticks](Vital, double, int) { ++ticks; });
            }
            counts.insert(ticks);
        }
        // The set keeps different counts only: 5 ticks at all four speeds leave one entry, while 5
        // at one and 4 at another leave two and fail.
        EXPECT_EQ(counts.size(), 1U) << name;
    }
}

// A boon waits until somebody is half down, and that boss never is.
TEST_F(CastsTest, TheWorldBossCastsAllItsSkillsUnhurt) {
    Unit& boss = add(Side::Enemy);
    std::set<int> picked;
    for (const int number : {201, 202, 203}) {
        boss.data.skillU.push_back(getSkillSpec(client.specs(), {number, 1}));
    }
    // The choice is drawn by chance, so it is repeated until each skill has had ample opportunity.
    // Nothing is cast, so the boss stays unhurt.
    for (int i = 0; i < 100; ++i) {
        if (const auto choice = chooseAutoSkill(boss, engine().fighters(), engine().chance())) {
            picked.insert(choice->pick.skill->s_skill);
        }
    }
    EXPECT_THAT(picked, ElementsAre(201, 202, 203));
}

TEST_F(CastsTest, OnlyTheHurtCryOut) {
    Unit& hero = add(Side::Player);
    // Ends the connection with the test, since the handler refers to a local counter.
    Scope scope(client.engine().clock);
    int cries = 0;
    client.engine().audio.onEffect.connect(scope, [&](const std::filesystem::path&) { ++cries; });
    const SkillSpec skill = skillOfKind(category::kHeal);
    // Negative damage is a heal and passes through the same hit, but must stay silent.
    hit(hero, {.attacker = hero, .dmg = -10, .skill = &skill});
    EXPECT_EQ(cries, 0);
    hit(hero, {.attacker = hero, .dmg = 10, .skill = &skill});
    EXPECT_EQ(cries, 1);
}

// Writes target counts and lengths into one list in the order of the calls, so a single comparison
// checks both values and order.
class RecordingGolem : public GolemSkill {
public:
    using GolemSkill::GolemSkill;

    void setTarget(const std::vector<Unit*>& units) override { calls.push_back(units.size()); }
    void beginCharge(double length) override { calls.push_back(length); }
    void beginRelease(double length) override { calls.push_back(length); }

    std::vector<double> calls;
};

TEST_F(CastsTest, AGolemSkillDrivesTheScenesEffect) {
    add(Side::Player);
    add(Side::Player);
    Unit& golem = add(Side::Enemy);
    const auto effect = battle().field->add<RecordingGolem>(engine());
    battle().golemSkill = effect;
    engine().skip(SpeedMode::Tenfold);
    SkillSpec skill = damageSkill();
    // More targets than there are heroes, so the recorded count is 2.
    skill.s_targetnum = 9;
    for (const int number : {2, 133, 134}) {
        skill.s_skill = number;
        tap(golem, skill);
        ASSERT_TRUE(battle().runAction());
    }
    // Each run through the effect leaves three entries: targets, charge and release. Six entries
    // for three casts mean that one of the skills does not touch the effect.
    EXPECT_THAT(effect->calls, ElementsAre(2, 10, 6, 2, 10, 1));
}

class PetsTest : public BattleFixture {
protected:
    // The game's first pet whose skill is of that kind.
    PetFighter& addPet(Side side, Category kind, bool isAuto) {
        for (const PetSpec& pet : client.specs().getPetInfo()) {
            // Kept in the member as well, so that a test can work out expected values from the
            // skill of the pet it got.
            skill = client.specs().getPetSkill(1, pet.skill1);
            if (Category{skill->cate1, skill->cate2} == kind && skill->skill_type != 4) {
                return battle().addPet(side, pet, {.pet_lv = 1}, isAuto);
            }
        }
        throw std::logic_error("no such pet");
    }

    // Adding these two starts the default battle before the test body runs. Calling start in a
    // test would leave both references dangling.
    Unit& hero = add(Side::Player);
    Unit& monster = add(Side::Enemy);
    const PetSkillSpec* skill = nullptr;
};

TEST_F(PetsTest, APetStrikesByItselfAndCastsWhenPushed) {
    // Enough hp to outlive the strikes and the skill, so the damage is counted in full.
    monster.data.s_hp = {1e6, 1e6};
    PetFighter& pet = addPet(Side::Player, {2, 7}, false);
    ASSERT_TRUE(battle().runUntil([&] { return attacking() == pet.num; }));
    EXPECT_TRUE(engine().isPetActing());
    // Pushed in the middle of an attack. The steps after the action show that it was not kept for
    // later.
    pet.button().push();
    ASSERT_TRUE(battle().runAction());
    // The strike varies by up to a tenth above the pet's damage.
    EXPECT_GE(engine().totalDmg, pet.damage());
    EXPECT_LE(engine().totalDmg, pet.damage() * 1.1);
    battle().run(5);
    EXPECT_EQ(attacking(), 0) << "a push during the attack does not count";

    // Cleared so that only the skill's damage is counted from here.
    engine().totalDmg = 0;
    pet.button().push();
    ASSERT_TRUE(battle().runAction());
    EXPECT_FALSE(engine().isPetActing());
    ASSERT_EQ(battle().descriptions.size(), 1U);
    EXPECT_EQ(battle().descriptions[0].second, SkillOwner::Pet);
    // A leftover "@@" would be a placeholder that was not filled in.
    EXPECT_THAT(battle().descriptions[0].first, testing::Not(testing::HasSubstr("@@")));
    // The action is over before all hits have landed, so the battle runs on until the skill has
    // struck num times.
    battle().run(13 * skill->num);
    EXPECT_GE(engine().totalDmg, skill->fixed_dmg * skill->num);
}

TEST_F(PetsTest, AnAutoHealerWaitsUntilItsOwnSideIsBelowHalf) {
    // The hero is at 40 percent, which must not tempt a healer of the other side.
    hero.data.s_hp = {4e5, 1e6};
    // 500 of 1000 is exactly half and not yet below it, so the pet waits; 499 is enough.
    monster.data.s_hp.current = 500;
    const PetFighter& pet = addPet(Side::Enemy, category::kHeal, true);
    EXPECT_EQ(pet.view().x, 120);
    battle().run(300);
    EXPECT_TRUE(battle().casts.empty());
    monster.data.s_hp.current = 499;
    const EffectId curse = monster.addEffect(lasting({}, 0, skill_image::kHealReversal));
    battle().run(200);
    EXPECT_TRUE(battle().casts.empty()) << "a heal would hurt";
    // Lets the curse run out, after which the wounded monster gets its heal.
    monster.findEffect(curse)->left = 0;
    battle().run(200);
    EXPECT_EQ(hp(monster), 499 + skill->fixed_dmg);
    EXPECT_EQ(battle().descriptions.at(0).second, SkillOwner::EnemyPet);
}

TEST_F(PetsTest, EverySkillGrowsWithItsPet) {
    for (const PetSpec& pet : client.specs().getPetInfo()) {
        const std::string young = string_change(client.specs(), {pet.skill1, 1});
        // The text is made for the same skill at levels 1 and 10 and has to differ.
        EXPECT_NE(string_change(client.specs(), {pet.skill1, 10}), young);
    }
}

TEST_F(PetsTest, AnEffectCastByAPetEndsItsActionWithTheLastTarget) {
    PetFighter& pet = addPet(Side::Player, {2, 7}, false);
    const SkillSpec curse = effectSkill(category::kDebuff, {2});
    const ActionId action = engine().turns.beginAction(pet.num);
    // The flag says whether this is the last target. With false the action is still open 60 steps
    // later; the call with true lets it end.
    buffbyPet(pet, curse, hero, false, action);
    battle().run(60);
    EXPECT_EQ(engine().turns.action(), action);
    buffbyPet(pet, curse, monster, true, action);
    EXPECT_TRUE(battle().runAction());
    EXPECT_EQ(monster.ab.size(), 1U);
}

TEST_F(PetsTest, APetNeverKeepsATurnThatItCannotUse) {
    PetSpec unskilled = client.specs().getPetInfo().front();
    // No skill has this number, so the pet can do nothing but strike.
    unskilled.skill1 = 999;
    const PetFighter& pet = battle().addPet(Side::Player, unskilled, {.pet_lv = 1});

    // With nothing to do.
    engine().turns.insertWait(pet.num);
    battle().run(1);
    // One step is enough to give up a useless turn: nobody waits and nobody attacks. The pet's own
    // attack then comes as usual.
    EXPECT_TRUE(engine().turns.wait().empty() && attacking() == 0);
    ASSERT_TRUE(battle().runAction());
    EXPECT_LT(hp(monster), 1000);

    // When it is dismissed in the middle of its attack.
    ASSERT_TRUE(battle().runUntil([&] { return attacking() == pet.num; }));
    engine().dismissPet(Side::Player);
    // The hero can act only if the dismissed pet no longer holds the turn.
    giveTurn(hero);
    EXPECT_TRUE(battle().runAction());
}

}  // namespace
}  // namespace brimhold::combat
