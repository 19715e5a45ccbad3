// Prices and rewards, and whether the player can afford something.
#pragma once

#include <cstdint>

#include "data/codes.h"

namespace brimhold {

struct Personal;

// What can be spent. The numbers are those of RewardType.
enum class Currency { Gold = 1, Ap, Bp, Ruby = 5, Honor, Friendship, Spirit };

struct Price {
    Currency currency = Currency::Gold;
    std::int64_t amount = 0;

    bool operator==(const Price&) const = default;
};

struct Reward {
    RewardType type = RewardType::None;
    std::int64_t amount = 0;
    int itemId = 0;  // Which item, when the type is Item.
};

constexpr RewardType rewardTypeOf(Currency currency) {
    return static_cast<RewardType>(currency);
}

// What the player holds. For AP and BP that is the stored value, without what has grown back.
std::int64_t balance(const Personal& personal, Currency currency);

bool canPay(const Personal& personal, const Price& price);

}  // namespace brimhold
