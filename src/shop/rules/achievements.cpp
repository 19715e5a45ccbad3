/*
 * Sorts the two achievement lists and works out progress and reward for a single record. The sorts
 * take their list by value and return it, so the caller's own list keeps its order unless it is
 * moved in.
 */
#include "shop/rules/achievements.h"

#include <algorithm>
#include <tuple>

namespace brimhold::shop {

std::vector<AchievementRecord> orderInProgress(std::vector<AchievementRecord> list) {
    std::ranges::stable_sort(list, {}, [](const AchievementRecord& each) {
        // Reached ones share one key, so the stable sort leaves them in the order they came, and
        // false puts them before the rest.
        return each.isReached() ? std::tuple(false, 0, 0)
                                : std::tuple(true, each.a_cate1, each.a_cate2);
    });
    return list;
}

std::vector<AchievementRecord> orderCompleted(std::vector<AchievementRecord> list) {
    std::ranges::stable_sort(list, {}, [](const AchievementRecord& each) {
        return std::tuple(each.a_cate1, each.a_cate2, each.a_lev);
    });
    return list;
}

float progressShare(const AchievementRecord& achievement) {
    if (achievement.isReached()) {
        return 1;
    }
    if (achievement.ma_num <= 0) {
        return 0;
    }
    // The target is above zero here: progress is positive and still below it. A target of 0 with
    // no progress counted as reached above.
    return static_cast<float>(achievement.ma_num) / static_cast<float>(achievement.a_anum);
}

Reward rewardOf(const AchievementRecord& achievement) {
    switch (achievement.a_cp1) {
        case AchievementPay::Gold:
            return {RewardType::Gold, achievement.a_num1};
        case AchievementPay::Honor:
            return {RewardType::Honor, achievement.a_num1};
        case AchievementPay::Ruby:
            return {RewardType::Ruby, achievement.a_num1};
        default:
            return {RewardType::Item, achievement.a_num1};
    }
}

}  // namespace brimhold::shop
