/*
 * Checks the pet rules as plain functions on hand-made values, without a client or a server. The
 * initializers name the fields that matter to a case and leave the others at their defaults, so a
 * zero or a missing currency is often part of the test.
 */
#include <gmock/gmock.h>

#include "heroes/pet/rules.h"

namespace brimhold::heroes {
namespace {

using testing::ElementsAre;

TEST(PetRules, TheFourOrdersWeighKindLevelAndUpgradeDifferently) {
    const auto sorted = [](PetOrder order) {
        // Here up_index serves as the name of a pet in the expected lists. Pets 2 and 3 share
        // class and level, so the kind or the upgrade has to separate them: by kind 3 goes first
        // (5 over 4), by upgrade 2 does (1 over 0). Higher values come first in each order.
        std::vector<Pet> pets{
            {.pet_index = 9, .pet_lv = 9, .up_index = 1, .pet_class = 2},
            {.pet_index = 4, .pet_lv = 10, .upgrade = 1, .up_index = 2, .pet_class = 2},
            {.pet_index = 5, .pet_lv = 10, .up_index = 3, .pet_class = 2},
            {.pet_index = 1, .pet_lv = 30, .up_index = 4, .pet_class = 1}};
        sortPets(pets, order);
        std::vector<int> ids;
        std::ranges::transform(pets, std::back_inserter(ids), &Pet::up_index);
        return ids;
    };
    EXPECT_THAT(sorted(PetOrder::ClassKindLevel), ElementsAre(1, 3, 2, 4));
    EXPECT_THAT(sorted(PetOrder::LevelClassKind), ElementsAre(4, 3, 2, 1));
    EXPECT_THAT(sorted(PetOrder::ClassLevelUpgrade), ElementsAre(2, 3, 1, 4));
    EXPECT_THAT(sorted(PetOrder::LevelClassUpgrade), ElementsAre(4, 2, 3, 1));
}

TEST(PetRules, CapacityGrowsByRowsAndSetsThePriceOfAnExtension) {
    // Slots come first, then pets. The larger of the two is rounded up to rows of four: 17 pets in
    // 16 slots show 20 places, and so do 18 slots with 17 pets. Negative slots give 0, and an
    // absurd number is held below 10,000.
    EXPECT_EQ(shownCapacity(16, 16), 16);
    EXPECT_EQ(shownCapacity(16, 17), 20);
    EXPECT_EQ(shownCapacity(18, 17), 20);
    EXPECT_EQ(shownCapacity(-5, 0), 0);
    EXPECT_LT(shownCapacity(2'000'000'000, 3), 10'000);

    // The figures fit 5 for each row of four beyond 12 slots: 16 gives 5, and 96 gives 21 rows or
    // 105. With 22 slots, whole rows count 20 and give 10, while the proportional price is 10 / 4
    // * 5 = 12.5. Below 12 the price stays at 0.
    EXPECT_EQ(extensionPrice(16, ExtensionPricing::WholeRows), 5);
    EXPECT_EQ(extensionPrice(96, ExtensionPricing::WholeRows), 105);
    EXPECT_EQ(extensionPrice(22, ExtensionPricing::WholeRows), 10);
    EXPECT_EQ(extensionPrice(22, ExtensionPricing::Proportional), 12.5);
    EXPECT_EQ(extensionPrice(4, ExtensionPricing::WholeRows), 0);
}

TEST(PetRules, ExperienceSurvivesAZeroDivisor) {
    // 240 of 600 is 40%, and the number in brackets is what is still missing.
    EXPECT_EQ(experienceOf(Pet{.pet_exp = 240, .pet_lv = 1, .max_exp = 600}).text, "40% (360)");
    EXPECT_EQ(experienceOf(Pet{.pet_lv = 30}).text, "Max");
    EXPECT_EQ(experienceOf(Pet{.pet_lv = 1}).percent, 0);
}

TEST(PetRules, TheLastMatchingRowGivesTheTermsOfAnEnhancement) {
    // The first two rows both fit a class 2 base with a class 1 material, and the later one wins
    // with 200. The third has the classes swapped and would give 300 if base and material were
    // confused. No row fits upgrade 1, which yields a price of 0.
    const PetEnhanceSpec rows[] = {{0, 2, 1, 50, 100}, {0, 2, 1, 60, 200}, {0, 1, 2, 100, 300}};
    EXPECT_EQ(enhancementTerms(rows, {.pet_class = 2}, {.pet_class = 1}).price, 200);
    EXPECT_EQ(enhancementTerms(rows, {.upgrade = 1, .pet_class = 2}, {.pet_class = 1}).price, 0);
}

TEST(PetRules, AHiddenOfferStillCountsForTheEggs) {
    // Sorted by `sort` the offers run 1, 2, 3, and 2 is not open. Offer 3 is therefore second in
    // the result, yet its egg is chosen by its third place among them all.
    const auto offers = summonOffers({{.g_index = 3, .open_yn = true, .sort = 30},
                                      {.g_index = 2, .sort = 20},
                                      {.g_index = 1, .open_yn = true, .sort = 4}});
    ASSERT_EQ(offers.size(), 2);
    EXPECT_EQ(offers[1].spec.g_index, 3);
    EXPECT_EQ(offers[1].egg(), Egg::Pale);
}

TEST(PetRules, EachDrawIsPricedInItsOwnCurrency) {
    PetGachaSpec offer{.spend_type = RewardType::Honor,
                       .spend_amount = 7,
                       .ten_type = RewardType::Spirit,
                       .ten_amount = 60};
    EXPECT_EQ(drawPrice(offer, {}), (Price{Currency::Honor, 7}));
    EXPECT_EQ(drawPrice(offer, {.eggs = kEggsInBatch}), (Price{Currency::Spirit, 60}));
    // A batch without a currency has no price at all, which differs from a price of zero.
    offer.ten_type = RewardType::None;
    EXPECT_FALSE(drawPrice(offer, {.eggs = kEggsInBatch}));
}

}  // namespace
}  // namespace brimhold::heroes
