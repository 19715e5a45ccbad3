// Attacks, counter-attacks and casts as they play on a field.
#include <gmock/gmock.h>

#include "proto/rules/casts.h"
#include "tests/proto/field_test.h"

namespace brimhold::proto {
namespace {

constexpr AttackType kBow{6};
constexpr std::array kAttackTypes{AttackType::Slash, AttackType::Spell, AttackType::Thrust,
                                  AttackType::Blunt, AttackType::Gun,   kBow};
// An action gets this many frames in full, so a counter-attack or a second end of the turn that
// comes late is still seen.
constexpr int kLongestAction = 1000;

// Sets one hero against one monster and plays a single turn of the hero. A test calls meet for the
// field, may then change the units, and calls act, which checks the end of the turn itself. Slot 0
// is the plain attack and slot 1 the skill given to meet.
class Actions : public FieldTest {
protected:
    // The hero stands in the back row, and the monster in the front row.
    void meet(AttackType heroType, AttackType monsterType = AttackType::Slash,
              std::optional<SkillSpec> skill = {}) {
        // A new field for each meeting keeps wounds, spells and positions of one loop round out of
        // the next.
        newField();
        CombatStats stats = plainStats(1, heroType);
        if (skill) {
            skill->s_skill_img = "2";
            stats.skillU = {std::make_shared<BattleSkill>(*skill)};
        }
        hero = &field->addHero(stats, 1, kSpotsOfFour[1]);
        // The hero must not choose for itself, because act decides when it attacks and with which
        // slot.
        hero->setAuto(false);
        monster = &field->addMonster({plainStats(1, monsterType)}, kSpotsOfFour[2]);
        // Gauges at 50 show both outcomes: an action that spends the gauge leaves 0, one that
        // spares it leaves 50.
        monster->cur_acp = 50;
        hero->cur_acp = 50;
    }

    // Plays the hero's turn, which has to end exactly once, and what follows it.
    void act(
        int slot = 0, const Action& eachFrame = [] {}) {
        int ends = 0;
        const Action endTurn = field->ground().stageTurnEndFunc;
        // The field's own function is still called after the counting, since the turn would
        // otherwise never be released.
        field->ground().stageTurnEndFunc = [&ends, endTurn] {
            ++ends;
            endTurn();
        };
        hero->attackready = true;
        hero->skillReady = slot;
        for (int frame = 0; frame < kLongestAction; ++frame) {
            field->step(Step(kFrameUnit));
            eachFrame();
        }
        EXPECT_EQ(ends, 1);
        EXPECT_FALSE(field->turns().locked);
        EXPECT_FALSE(hero->attackready);
    }

    static bool isAtHome(const Unit& unit) {
        // Being home takes three things: a place within 5 of the start, the unit's own row as
        // parent again and the idle pose. A unit that returned but stayed in the other row would
        // be drawn at the wrong depth.
        return (unit.place() - unit.initPos).length() <= 5 &&
               unit.view().parent() == unit.originalGroup.get() &&
               unit.view().sprite().pose() == UnitSprite::Pose::Idle;
    }

    float gap() const { return (hero->place() - monster->place()).length(); }

    Unit* hero = nullptr;
    Unit* monster = nullptr;
};

TEST_F(Actions, EveryAttackHitsOnceAndOnlyCloseCombatGetsTheBonus) {
    // The spell adds 50 percent to the attack and lasts longer than the test.
    const Skill prayer{.skill_img = 7, .con = 9999, .stat_idx{StatCode::AttackUp}, .stat_per = 50};
    for (const AttackType type : kAttackTypes) {
        SCOPED_TRACE(codeOf(type));
        const bool melee = type != AttackType::Spell && type != AttackType::Gun && type != kBow;
        meet(type);
        gettingSpellEffect(*hero, prayer);
        field->step(Step(kFrameUnit));
        float closest = gap();
        bool changedRow = false;
        Color tint;
        act(0, [&] {
            closest = std::min(closest, gap());
            changedRow |= hero->view().parent() == monster->originalGroup.get();
            const Color now = monster->view().sprite().getIdleFrame().tint;
            // The tint lasts only some frames, so the last colour that was not white is kept.
            tint = now == kWhite ? tint : now;
        });
        // A plain hit takes 100 of 1000. With the bonus it takes 150, which leaves 850, and a
        // second hit would show in either number.
        EXPECT_EQ(monster->cur_hp, melee ? 850 : 900);
        // The units start 500 apart. Close combat runs up to about 82.5, and the other types never
        // leave their place.
        EXPECT_NEAR(closest, melee ? 82.5 : 500, 2.5);
        EXPECT_EQ(changedRow, melee);
        EXPECT_EQ(tint, (type == AttackType::Spell ? Color{0, 0, 1} : Color{1, 0, 0}));
        EXPECT_EQ(hero->cur_acp, 0);
        EXPECT_TRUE(isAtHome(*hero));
    }
}

TEST_F(Actions, AMissIsMarkedAndEveryKindOfCounterAttackEndsTheTurn) {
    for (const AttackType attack : {AttackType::Slash, AttackType::Spell, AttackType::Gun}) {
        for (const AttackType answer : kAttackTypes) {
            SCOPED_TRACE(testing::Message() << codeOf(attack) << " by " << codeOf(answer));
            meet(attack, answer);
            monster->counterChance = true;
            // This rate makes the attack miss, so the monster keeps its 1000 while its answer
            // takes 100 from the hero.
            monster->dodge_rate = 1000;
            bool marked = false;
            bool shouted = false;
            act(0, [&] {
                marked |= monster->view().find("miss")->alpha > 0;
                shouted |= monster->view().find("shout")->alpha > 0;
            });
            EXPECT_TRUE(marked && shouted);
            EXPECT_EQ(monster->cur_hp, 1000);
            EXPECT_EQ(hero->cur_hp, 900);
            // The bow is not among these: its counter-attack empties the gauge like those of close
            // combat.
            const bool fromAfar = answer == AttackType::Spell || answer == AttackType::Gun;
            EXPECT_EQ(monster->cur_acp, fromAfar ? 50 : 0);
            EXPECT_TRUE(isAtHome(*monster));
        }
    }
}

TEST_F(Actions, TheFallenDoNotAnswer) {
    meet(AttackType::Slash);
    monster->counterChance = true;
    // The hit kills before the counter-attack could begin, so the hero has to stay unhurt in spite
    // of the counterChance.
    monster->cur_hp = 1;
    act();
    EXPECT_EQ(hero->cur_hp, 1000);
    EXPECT_EQ(monster->view().sprite().alpha, 0);
    EXPECT_FALSE(monster->view().find("position")->visible);
}

TEST_F(Actions, AUnitThatKillsItselfFadesAndItsTurnEnds) {
    // Confusion turns the hero's blow on itself, and with 1 point of life left any hit is deadly.
    // The turn still has to end once, which act checks.
    const Skill bewilder{.skill_img = 37, .con = 9999, .stat_idx = {StatCode::Confusion}};
    const auto expectSuicide = [&](AttackType type, int slot, int skill = 2) {
        SCOPED_TRACE(testing::Message() << codeOf(type) << ", " << slot << ", " << skill);
        meet(type, AttackType::Slash,
             SkillSpec{.s_skill = skill, .s_targetnum = 1, .s_num = 1, .s_dmg = 100});
        hero->cur_hp = 1;
        gettingSpellEffect(*hero, bewilder);
        act(slot);
        EXPECT_FALSE(hero->live);
        EXPECT_EQ(hero->view().sprite().alpha, 0);
    };
    for (const AttackType type : kAttackTypes) {
        expectSuicide(type, 0);
    }
    // Casts are tried with both skills, because 2 is cast from the hero's place and 39 runs to the
    // target, as the next test measures.
    expectSuicide(AttackType::Slash, 1);
    expectSuicide(AttackType::Slash, 1, 39);
}

TEST_F(Actions, ACastPaysItsMpLeavesTheGaugeAndRunsOnlyForACharge) {
    for (const auto& [skill, nearest] : {std::pair{2, 500.0}, {39, 72.5}}) {
        meet(AttackType::Spell, AttackType::Slash,
             SkillSpec{.s_skill = skill,
                       .s_targetnum = 1,
                       .s_num = 2,
                       .s_dmg = 150,
                       .s_mp = 90,
                       .s_delay = 5000});
        float closest = gap();
        double leastMp = hero->cur_mp;
        // The lowest value is kept frame by frame, so MP that refills afterwards cannot hide the
        // price: 100 - 90 leaves 10.
        act(1, [&] {
            closest = std::min(closest, gap());
            leastMp = std::min(leastMp, hero->cur_mp);
        });
        // Two times 150 takes 300 from 1000.
        EXPECT_EQ(monster->cur_hp, 700);
        EXPECT_NEAR(closest, nearest, 2.5);
        EXPECT_EQ(leastMp, 10);
        // Unlike a plain attack, a cast leaves the gauge at 50.
        EXPECT_EQ(hero->cur_acp, 50);
        EXPECT_GT(hero->cooldown(1), 4000);
        EXPECT_EQ(hero->skillReady, 0);
        EXPECT_TRUE(isAtHome(*hero));
    }
}

TEST_F(Actions, WithoutATargetTheTurnEndsAndNothingIsPaid) {
    for (const int slot : {0, 1}) {
        meet(AttackType::Slash, AttackType::Slash, SkillSpec{.s_skill = 2, .s_mp = 90});
        // The monster falls between the approval and the action.
        act(slot, [&] { monster->live = false; });
        // The price of 90 would have left 10, so the full 100 shows that the cast was given up
        // before payment.
        EXPECT_EQ(hero->cur_mp, 100);
        EXPECT_EQ(hero->place(), hero->initPos);
    }
}

}  // namespace
}  // namespace brimhold::proto
