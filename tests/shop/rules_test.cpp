/*
 * Calls the shop's rule functions with small hand-made records and compares the results, without
 * starting a game or a server. Time, bag room and progress go in as plain arguments. Many inputs
 * sit exactly on a boundary, so a comparison changed from < to <= shows up here.
 */
#include <gmock/gmock.h>

#include <limits>

#include "shop/rules/achievements.h"
#include "shop/rules/mails.h"
#include "shop/rules/missions.h"
#include "shop/rules/products.h"
#include "tests/support/each.h"

namespace brimhold::shop {
namespace {

using testing::ElementsAre;

TEST(Products, ASaleHoldsStrictlyWithinItsWindowAndOnlyOnceListed) {
    const ShopProduct product{.s_price = 30,
                              .s_sale_price = 20,
                              .s_price_type = PriceType::Gold,
                              .s_tag = Tag::Sale,
                              .s_dt_start = 100,
                              .s_dt_end = 200};
    struct Case {
        ServerSeconds listed, now;
        int total;
    };
    // The window is checked twice, at listing and at pricing. Listed at 100, exactly the start,
    // four cost 4 * 30 = 120 even at 150; listed at 101 and priced at 199 they cost 4 * 20 = 80.
    for (const Case& test :
         {Case{100, 150, 120}, {101, 199, 80}, {150, 200, 120}, {200, 200, 120}}) {
        const ShopProduct listed = listProducts({product}, test.listed).front();
        EXPECT_EQ(priceOf(listed, test.now, 4), (Price{Currency::Gold, test.total})) << test.listed;
    }
}

TEST(Products, TheQuantityStaysBetweenOneAndTheMaximum) {
    int quantity = 1;
    // Each step starts from the last result: 1 - 1 is held at 1, 1 + 5 gives 6, and 6 + 5 is cut
    // to 7.
    for (const auto& [step, expected] : {std::pair{-1, 1}, {5, 6}, {5, 7}, {10, 7}, {-1, 6}}) {
        quantity = stepQuantity(quantity, step, 7);
        EXPECT_EQ(quantity, expected);
    }
}

TEST(Mails, ItemsAreTakenOnlyWhileTheBagHasRoom) {
    const std::vector<Mail> mails{{.m_idx = 1, .gift_type = RewardType::Item},
                                  {.m_idx = 2, .gift_type = RewardType::Item},
                                  {.m_idx = 3, .gift_type = RewardType::Gold}};
    // Only items use up room, so the gold behind the refused second item still gets through.
    EXPECT_THAT(each(receivable(mails, 1), &Mail::m_idx), ElementsAre(Json(1), Json(3)));
    EXPECT_THAT(each(receivable(mails, 0), &Mail::m_idx), ElementsAre(Json(3)));
}

TEST(Mails, PagesStayWithinTheBoxWhateverItClaimsToHold) {
    constexpr int kHuge = std::numeric_limits<int>::max();
    EXPECT_EQ(turnPage({.total = 8, .page = 2}, 5), 7);
    EXPECT_EQ(turnPage({.total = 8, .page = 2}, -5), 1);
    EXPECT_EQ(turnPage({.total = 0, .page = 1}, 1), 1);
    // The page must be limited without computing kHuge + 5, which would overflow int.
    EXPECT_EQ(turnPage({.total = 8, .page = kHuge}, 5), 8);

    // Ten mails fill a page, so 11 need two. An empty box still has page 1, and total caps the
    // result.
    EXPECT_EQ(lastFilledPage({.count = 0, .total = 2}), 1);
    EXPECT_EQ(lastFilledPage({.count = 10, .total = 2}), 1);
    EXPECT_EQ(lastFilledPage({.count = 11, .total = 2}), 2);
    EXPECT_EQ(lastFilledPage({.count = kHuge, .total = 3}), 3);
}

TEST(Achievements, WhatCanBeClaimedComesFirstAndTheRestByCategory) {
    const std::vector<AchievementRecord> list{
        {.ma_idx = 1, .a_anum = 5, .a_cate1 = 10, .a_cate2 = 2, .a_lev = 2},
        {.ma_idx = 2, .ma_num = 9, .a_anum = 5, .a_cate1 = 11},
        {.ma_idx = 3, .a_anum = 5, .a_cate1 = 10, .a_cate2 = 1},
        {.ma_idx = 4, .ma_num = 5, .a_anum = 5, .a_cate1 = 10, .a_cate2 = 2, .a_lev = 1},
        {.ma_idx = 5, .a_anum = 5, .a_cate1 = 9}};
    // Records 2 and 4 have reached a_anum and lead; the rest follow by a_cate1, then a_cate2. The
    // completed order ignores progress and also uses a_lev, which puts 4 before 1.
    EXPECT_THAT(each(orderInProgress(list), &AchievementRecord::ma_idx),
                ElementsAre(2, 4, 5, 3, 1));
    EXPECT_THAT(each(orderCompleted(list), &AchievementRecord::ma_idx), ElementsAre(5, 3, 4, 1, 2));
}

TEST(Achievements, TheBarStaysInItsTroughWhateverTheTarget) {
    // A target of 0 must not lead to a division: the share is 1 for progress 0 and 0 for negative
    // progress.
    EXPECT_EQ(progressShare({.ma_num = 0, .a_anum = 0}), 1);
    EXPECT_EQ(progressShare({.ma_num = -3, .a_anum = 0}), 0);
    EXPECT_EQ(progressShare({.ma_num = 9, .a_anum = 4}), 1);
    EXPECT_EQ(progressShare({.ma_num = 1, .a_anum = 4}), 0.25F);
}

TEST(Missions, TheRewardForAllWaitsUntilEachHasBeenTaken) {
    DailyMissionState state;
    state.missions.fill({.count = 7, .taken = 1});
    // Mission numbers start at 1, hence the - 1 for the array index.
    state.missions[kAllClear - 1].taken = 0;
    EXPECT_EQ(claimState(state, kAllClear, 7), ClaimState::Claimable);
    EXPECT_EQ(claimState(state, kAllClear, 8), ClaimState::Open);

    state.missions[kMissionCount - 1].taken = 0;
    EXPECT_EQ(claimState(state, kAllClear, 7), ClaimState::Open);
    EXPECT_EQ(claimState(state, kMissionCount, 3), ClaimState::Claimable);
}

}  // namespace
}  // namespace brimhold::shop
