// An achievement, its progress and reward, and the order of the two lists.
#pragma once

#include <string>
#include <vector>

#include "core/fields.h"
#include "data/player/price.h"

namespace brimhold::shop {

enum class AchievementPay { None, Gold, Honor, Ruby };

struct AchievementRecord {
    Id ma_idx = 0;
    std::int64_t ma_num = 0;  // Progress,
    std::int64_t a_anum = 0;  // and its target.
    int a_cate1 = 0;
    int a_cate2 = 0;
    int a_lev = 0;
    std::string a_subject;
    int a_img = 0;
    AchievementPay a_cp1 = AchievementPay::None;
    std::int64_t a_num1 = 0;
    std::string pgs_idx;      // Its id in the game service of Android,
    std::string pgs_app_idx;  // and in that of any other platform.
    BRIMHOLD_FIELDS(ma_idx, ma_num, a_anum, a_cate1, a_cate2, a_lev, a_subject, a_img, a_cp1,
                    a_num1, pgs_idx, pgs_app_idx)

    bool isReached() const { return ma_num >= a_anum; }
};

// Those that can be claimed, as they came, and then the others by category.
std::vector<AchievementRecord> orderInProgress(std::vector<AchievementRecord> list);
std::vector<AchievementRecord> orderCompleted(std::vector<AchievementRecord> list);

// From 0 to 1.
float progressShare(const AchievementRecord& achievement);

// An unknown kind of pay is some item.
Reward rewardOf(const AchievementRecord& achievement);

}  // namespace brimhold::shop
