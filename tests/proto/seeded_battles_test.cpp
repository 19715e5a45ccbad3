// Many whole battles of fighters drawn by lot. BRIMHOLD_BATTLES in the environment sets how many.
#include <cmath>

#include "data/player_data.h"
#include "tests/game/run_length.h"
#include "tests/proto/field_test.h"

namespace brimhold::proto {
namespace {

// Plays whole battles between random sides and checks that each one ends in a consistent state.
// The seed drives everything: play draws the fighters, fight steps the field while meddle acts as
// the player, and the battle's clock at the end serves as the digest. Because all draws come from
// one sequence, adding, removing or moving a draw changes the battles that the seeds stand for.
constexpr int kBattles = 60;
// Battle milliseconds. An attack and its answer stay well below the first.
constexpr double kLongestAction = 15'000;
constexpr double kLongestBattle = 60 * 60'000;
// One in so many skills gets a code that the game data seldom or never has.
constexpr double kOddSkillChance = 0.3;
constexpr std::array kOddCodes{9, 15, 17, 19, 20};

class SeededBattles : public FieldTest {
protected:
    // Returns a digest of how it went.
    double play(int seed) {
        random_ = Random(seed);
        // The game's own generator is forked from the seeded one before the field is made, so the
        // rules draw from the seed as well.
        game().random = random_.fork();
        newField();
        const int heroes = random_.between(1, 9);
        for (int slot = 1; slot <= heroes; ++slot) {
            field->addHero(drawStats(slot), slot, random_.pick(kSpotsOfFour)).counterChance =
                random_.chance(0.3);
        }
        for (int place = random_.between(1, 4); place > 0; --place) {
            Unit& monster = field->addMonster({drawStats(place)}, random_.pick(kSpotsOfFour));
            monster.counterChance = random_.chance(0.3);
            monster.isImmunedCharacter = random_.chance(0.2);
        }
        // Every fourth seed plays at the slower speed.
        speed_ = {.fast = seed % 4 != 0};
        fight();
        return field->turns().clock;
    }

private:
    CombatStats drawStats(int position) {
        const Specs& specs = data().specs;
        CombatStats stats = plainStats(position, static_cast<AttackType>(random_.between(0, 6)));
        stats.s_job = static_cast<Job>(random_.between(0, 4));
        stats.action_grp = random_.between(0, 4);
        // The minimum stays at the 100 of plainStats, so the maximum cannot fall below it.
        stats.s_att_max = random_.real(150, 400);
        stats.s_def = random_.between(0, 200);
        stats.s_dodge = random_.between(0, 300);
        // Plain fighters have a gauge that does not fill. Without a speed here nobody would get a
        // turn.
        stats.s_acp.speed = random_.between(80, 150);
        stats.t_hp = random_.between(0, 10);
        stats.t_mp = random_.between(0, 3);
        for (int count = random_.between(0, 3); count > 0; --count) {
            // A copy, so the odd codes below do not reach the game's own data.
            SkillSpec skill = random_.pick(specs.specSkillInfo());
            if (random_.chance(kOddSkillChance)) {
                skill.s_skill = random_.chance(0.3) ? 39 : skill.s_skill;
                skill.s_cate1 = random_.between(1, 4);
                skill.s_stat_idx = {random_.pick(kOddCodes)};
                skill.s_con = random_.between(0, 300);
                skill.p_eff = random_.between(0, 8);
            }
            stats.skillU.push_back(std::make_shared<BattleSkill>(skill));
        }
        return stats;
    }

    // As a restless player would.
    void meddle() {
        if (random_.chance(0.01)) {
            field->setAuto(random_.chance(0.6));
        }
        // A pause starts in about one step of a hundred and goes on with a chance of 0.7, so it
        // lasts 1 / 0.3, or about three steps on average.
        speed_.paused = random_.chance(speed_.paused ? 0.7 : 0.01);
        if (random_.chance(0.05)) {
            // The hero may have fallen or have no such skill, since between 0 and 3 are drawn.
            // Such taps have to be harmless too.
            random_.pick(field->roster().heroes)->skillbar->tap(random_.between(1, 2));
        }
    }

    void fight() {
        const Turns& turns = field->turns();
        double actionTime = 0;
        // Wraps the handler to watch each turn's end. The old handler is copied into the lambda
        // before the assignment; by reference the lambda would call itself. It also refers to
        // locals of fight, so no turn may end after fight has returned.
        field->ground().stageTurnEndFunc = [&, end = field->ground().stageTurnEndFunc] {
            EXPECT_TRUE(turns.locked) << "a turn has ended twice";
            actionTime = 0;
            end();
        };
        // The end of the battle can come in the middle of an action, so the loop goes on until
        // that action has released its lock.
        for (double time = 0; !turns.over || turns.locked;) {
            meddle();
            // One step in a hundred is a jump of 500 ms, as when the client stalls. Both limits
            // count the scaled time of the step.
            const Step step = speed_.stepAfter(random_.chance(0.01) ? 500 : kStepTime);
            field->step(step);
            time += step.ms;
            actionTime += turns.locked ? step.ms : 0;
            ASSERT_LT(actionTime, kLongestAction) << "an action hangs";
            ASSERT_LT(time, kLongestBattle) << "the battle does not end";
        }
        // The fade of a death takes a second, so after three more seconds the fallen must be fully
        // gone from view.
        for (int i = 0; i < 3; ++i) {
            field->step(Step(1000));
        }
        for (const Fighters& side : {field->roster().heroes, field->roster().monsters}) {
            for (Fighter* fighter : side) {
                EXPECT_EQ(fighter->live, fighter->cur_hp > 0);
                EXPECT_EQ(unitOf(*fighter).view().sprite().alpha, fighter->live ? 1 : 0);
            }
        }
    }

    Random random_;
    Speed speed_;
};

TEST_F(SeededBattles, AllReachTheirEnd) {
    const int battles = fromEnvironment("BRIMHOLD_BATTLES", kBattles);
    // Stops at the first seed that fails. This check is needed because an ASSERT in fight leaves
    // that function alone, and play still returns a clock. The trace names the seed, which is
    // enough to repeat the battle.
    for (int seed = 1; seed <= battles && !HasFailure(); ++seed) {
        SCOPED_TRACE(testing::Message() << "seed " << seed);
        play(seed);
    }
}

TEST_F(SeededBattles, AreTheSameWithTheSameSeed) {
    const double first = play(3);
    EXPECT_NE(play(5), first);
    // Seed 3 is played again after another battle, so anything that carried over from one field to
    // the next would show. The comparison with seed 5 rules out a digest that is the same for
    // every battle.
    EXPECT_EQ(play(3), first);
}

}  // namespace
}  // namespace brimhold::proto
