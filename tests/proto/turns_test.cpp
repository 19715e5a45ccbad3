// Who may act, the battle's clock, and which skill is offered.
#include "proto/rules/turns.h"

#include <gmock/gmock.h>

#include <set>

#include "core/random.h"
#include "proto/rules/offers.h"
#include "tests/proto/fighters.h"

namespace brimhold::proto {
namespace {

class TurnOrder : public testing::Test {
protected:
    // Null when nobody was approved.
    Fighter* step(double ms = kFrameUnit) {
        // The end is checked first, so a fallen side stops both the turns and the clock within the
        // same step.
        checkEnd(turns, roster);
        stepTurns(turns, roster, Step(ms), random);
        for (Fighter* fighter : {&first, &second, &monster}) {
            // Both flags are taken back, so an approval is reported once and the fighter no longer
            // counts as ready. The lock on the turns stays until endTurnAndStep() lifts it.
            if (std::exchange(fighter->attackApproved, false)) {
                fighter->attackready = false;
                return fighter;
            }
        }
        return nullptr;
    }

    Fighter* endTurnAndStep(double ms = kFrameUnit) {
        turns.locked = false;
        return step(ms);
    }

    Random random;
    Dummy first;
    Dummy second;
    Dummy monster;
    Roster roster{.heroes = {&first, &second}, .monsters = {&monster}};
    Turns turns;
};

TEST_F(TurnOrder, OneActsAtATimeAndTheClockWaits) {
    EXPECT_EQ(step(), nullptr);
    first.attackready = second.attackready = monster.attackready = true;
    EXPECT_EQ(step(), &first);
    EXPECT_EQ(step(), nullptr);
    EXPECT_EQ(endTurnAndStep(), &second);
    EXPECT_EQ(endTurnAndStep(), &monster);
    // The first step, with nobody ready, moved the clock; it stood still through the three turns
    // and the locked step.
    EXPECT_EQ(turns.clock, 1);
}

TEST_F(TurnOrder, ASkillAtTheGateHoldsBackTheHeroesBehindItButNotTheMonsters) {
    first.attackready = true;
    first.skillReady = monster.skillReady = 1;
    EXPECT_EQ(step(400), &first);
    first.attackready = second.attackready = monster.attackready = true;
    // The first hero's skill shut the gate one step ago. Its next skill waits there and the second
    // hero waits behind it, while the monster passes although it has a skill too. After 200 ms
    // more the gate is still shut, and one further frame unit opens it.
    EXPECT_EQ(endTurnAndStep(400), &monster);
    EXPECT_EQ(endTurnAndStep(200), nullptr);
    EXPECT_EQ(step(), &first);
}

TEST_F(TurnOrder, NobodyActsOnceASideHasFallen) {
    first.attackready = true;
    monster.live = false;
    EXPECT_EQ(step(), nullptr);
    EXPECT_EQ(turns.clock, 0);
}

TEST_F(TurnOrder, AnOfferIsOneOfTheFirstTwoSkillsThatIsReadyAndNotYetTaken) {
    for (Dummy* hero : {&first, &second}) {
        for (int i = 0; i < 3; ++i) {
            teach(*hero, {});
        }
        hero->addSkillSwitches();
        hero->setAuto(false);
    }
    second.job_type = Job::Thief;
    const auto slotsOffered = [&](std::optional<Offer> beside) {
        std::set<int> slots;
        for (int i = 0; i < 50; ++i) {
            const std::optional<Offer> offer = drawOffer(roster, Job::Thief, beside, random);
            EXPECT_TRUE(!offer || offer->caster == &second);
            slots.insert(offer ? offer->slot : 0);
        }
        return slots;
    };
    EXPECT_EQ(slotsOffered({}), (std::set{0}));
    step();
    EXPECT_EQ(slotsOffered({}), (std::set{1, 2}));
    // A draw that hits the taken slot gives no offer instead of turning to the other one, hence
    // the 0 beside the 2.
    EXPECT_EQ(slotsOffered(Offer{&second, 1}), (std::set{0, 2}));
    second.setSkillActivate(2);
    EXPECT_EQ(slotsOffered({}), (std::set{0, 1}));
}

TEST(BattleTime, AStallIsCutShortAndTheLabelKeepsTwoDecimals) {
    EXPECT_EQ(Speed{.fast = true}.stepAfter(5000).ms, 1000);
    EXPECT_EQ(timeLabel(63), "TIME : 1.05 sec");
    // At 60 frame units per second, 750.5 are 12.508 seconds. The label cuts off the rest, where
    // rounding would give 12.51.
    EXPECT_EQ(timeLabel(750.5), "TIME : 12.50 sec");
}

}  // namespace
}  // namespace brimhold::proto
