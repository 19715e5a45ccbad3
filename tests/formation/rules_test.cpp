/*
 * Checks the rules for parties and position buffs by calling them directly on values built in
 * place, so no game or server has to run. Party slots are counted from 0, and a 0 in a slot means
 * that nobody stands there. Where a rule has no answer, the tests expect std::nullopt.
 */
#include <gmock/gmock.h>

#include "formation/rules/buff_rules.h"
#include "formation/rules/party_rules.h"

namespace brimhold::formation {
namespace {

// From {1, 2, 3, 0}, hero 2 leaves a 0 behind on moving to the empty slot 3, and swaps with hero 3
// on slot 2. Newcomer 9 puts hero 1 out.
TEST(PartyRules, AMemberTradesPlacesAndANewcomerReplaces) {
    const struct {
        int hero;
        int slot;
        PartySlots after;
    } cases[] = {
        {2, 3, {1, 0, 3, 2}}, {2, 2, {1, 3, 2, 0}}, {9, 0, {9, 2, 3, 0}}, {2, 1, {1, 2, 3, 0}}};
    for (const auto& [hero, slot, after] : cases) {
        PartySlots party{1, 2, 3, 0};
        placeHero(party, hero, slot);
        EXPECT_EQ(party, after) << "hero " << hero << " on slot " << slot;
    }
}

TEST(PartyRules, TheHintNeedsAnEmptySlotAndASpareHero) {
    EXPECT_EQ(slotToFill(PartySlots{1, 0, 2, 0}, 5), 1);
    EXPECT_EQ(slotToFill(PartySlots{1, 0, 2, 0}, 2), std::nullopt);
    EXPECT_EQ(slotToFill(PartySlots{1, 2, 3, 4}, 5), std::nullopt);
}

TEST(PartyRules, TheDefenceTeamIgnoresNumbersThatAreNoSlot) {
    const std::vector<Hero> heroes{{.unit_idx = 1, .s_num = 3},
                                   {.unit_idx = 2, .s_num = 5},
                                   {.unit_idx = 3, .s_num = 0},
                                   {.unit_idx = 4, .s_num = 3}};
    // s_num counts from 1, so 3 is index 2. Heroes 1 and 4 both claim it and the later one stays;
    // 5 and 0 are outside the four slots.
    EXPECT_EQ(defenceTeam(heroes), (PartySlots{0, 0, 4, 0}));
}

TEST(PartyRules, TheChooserLeadsWithThePetInUse) {
    std::vector<Pet> pets{{.pet_index = 3, .pet_lv = 10, .up_index = 2, .pet_class = 5},
                          {.pet_index = 3, .pet_lv = 12, .up_index = 3, .pet_class = 5},
                          {.pet_index = 7, .up_index = 1, .pet_class = 2},
                          {.pet_index = 9, .up_index = 4, .pet_class = 5}};
    // Pet 1 leads in spite of its lower class. Then pet_index 9 comes before 3, and level 12
    // before level 10.
    sortForChooser(pets, 1);
    const auto is = [](int up_index) { return testing::Field(&Pet::up_index, up_index); };
    EXPECT_THAT(pets, testing::ElementsAre(is(1), is(4), is(3), is(2)));
}

TEST(BuffRules, ValuesShowNoRoundingNoise) {
    // 0.02 + 7 * 0.007 gives 0.069. Speed shows it as a percentage without the prefix, Critical as
    // a plain number with it.
    SlotBuff buff{SlotStat::Speed, 0, 7, 0.02, 0.007};
    EXPECT_EQ(buffValue(buff, "+ "), "6.9%");
    buff.position_stat = SlotStat::Critical;
    EXPECT_EQ(buffValue(buff, "+ "), "+ 0.069");
}

TEST(BuffRules, TheTopLevelAndAnUnknownOneCannotBeRaised) {
    const std::vector<PositionLevelSpec> levels{{0, 100}, {1, 250}, {2, 0}};
    EXPECT_EQ(levelUpGold(levels, 1), 250);
    EXPECT_EQ(levelUpGold(levels, 2), std::nullopt);
    EXPECT_EQ(levelUpGold(levels, 3), std::nullopt);
}

TEST(BuffRules, LocksCostRubiesProtectTheBestGradeAndStopAtThree) {
    const FormationSettings settings{.lock_ruby = 10};
    Formation formation;
    formation.position[1].position_grade = 2;
    Locks locks{};
    // It is 5 without a lock and 35 with three: each lock adds lock_ruby, here 10.
    EXPECT_EQ(rerollPrice(locks, settings).amount, 5);
    EXPECT_TRUE(risksBestGrade(formation, locks));

    for (const int slot : {0, 1, 2}) {
        EXPECT_TRUE(toggleLock(locks, slot));
    }
    EXPECT_FALSE(toggleLock(locks, 3));
    EXPECT_EQ(rerollPrice(locks, settings).amount, 35);
    EXPECT_FALSE(risksBestGrade(formation, locks));
    // Unlocking still works at the limit, or three locks could not be undone.
    EXPECT_TRUE(toggleLock(locks, 0));
}

TEST(BuffRules, AFormationWithoutAPriceIsNotForSale) {
    const FormationSettings settings{.extend_cost = {{Currency::Gold, 9}, {Currency::Ruby, 300}},
                                     .max_cnt = 5};
    EXPECT_EQ(nextFormationPrice(settings, 2), (Price{Currency::Ruby, 300}));
    // max_cnt would allow 5, but the list ends after two prices, and that decides.
    EXPECT_EQ(nextFormationPrice(settings, 3), std::nullopt);
}

TEST(BuffRules, TheResetMovesOnByWholeDays) {
    constexpr ServerSeconds kReset = 1000;
    constexpr ServerSeconds kDay = 86'400;
    EXPECT_EQ(nextFreeRerollReset(kReset, kReset), std::nullopt);
    EXPECT_EQ(nextFreeRerollReset(kReset, kReset + 1), kReset + kDay);
    EXPECT_EQ(nextFreeRerollReset(kReset, kReset + kDay), kReset + kDay);
    // Three and a half days late rounds up to four, while a time exactly on a reset keeps that
    // reset.
    EXPECT_EQ(nextFreeRerollReset(kReset, kReset + kDay * 7 / 2), kReset + 4 * kDay);
}

}  // namespace
}  // namespace brimhold::formation
