/*
 * Works out how slot buffs read, what levels, rerolls and further formations cost, and when the
 * free reroll returns. Nothing is kept here between calls: toggleLock() changes the caller's
 * locks, renewFreeReroll() the caller's formations, and the rest only compute.
 */
#include "formation/rules/buff_rules.h"

#include <algorithm>

#include "core/numbers.h"
#include "core/seconds.h"

namespace brimhold::formation {
namespace {

constexpr int kBestGrade = 2;
constexpr int kRerollRubies = 5;

}  // namespace

std::string buffValue(const SlotBuff& buff, std::string_view flatPrefix) {
    if (isFraction(buff.position_stat)) {
        return numberText(buff.strength() * 100) + "%";
    }
    return std::string(flatPrefix) + numberText(buff.strength());
}

std::optional<int> levelUpGold(std::span<const PositionLevelSpec> levels, int p_level) {
    std::optional<int> gold;
    std::optional<int> topLevel;
    for (const PositionLevelSpec& row : levels) {
        if (row.p_level == p_level) {
            gold = row.upgrade_gold;
        }
        // A price of 0 marks the top level. With rows of 100, 200 and 0 gold for levels 1 to 3,
        // level 2 gives 200 and level 3 gives none.
        if (row.upgrade_gold == 0) {
            topLevel = row.p_level;
        }
    }
    return topLevel == p_level ? std::nullopt : gold;
}

bool toggleLock(Locks& locks, int slot) {
    // Only locking can be refused; unlocking goes through.
    if (!locks[slot] && std::ranges::count(locks, false) == 1) {
        return false;
    }
    locks[slot] = !locks[slot];
    return true;
}

Price rerollPrice(const Locks& locks, const FormationSettings& settings) {
    // With a lock_ruby of 3, two locks cost 2 * 3 + 5 = 11 rubies.
    return {Currency::Ruby, std::ranges::count(locks, true) * settings.lock_ruby + kRerollRubies};
}

bool risksBestGrade(const Formation& formation, const Locks& locks) {
    for (int slot = 0; slot < kPartySize; ++slot) {
        if (!locks[slot] && formation.position[slot].position_grade == kBestGrade) {
            return true;
        }
    }
    return false;
}

std::optional<Price> nextFormationPrice(const FormationSettings& settings, int owned) {
    // Owning one formation reads entry 0, so the last test keeps the index inside the list.
    if (owned < 1 || owned >= settings.max_cnt || owned > std::ssize(settings.extend_cost)) {
        return std::nullopt;
    }
    return settings.extend_cost[owned - 1];
}

std::optional<ServerSeconds> nextFreeRerollReset(ServerSeconds resetTime, ServerSeconds now) {
    if (now <= resetTime) {
        return std::nullopt;
    }
    if (now <= resetTime + kDay) {
        return resetTime + kDay;
    }
    // The division drops the part of a day: two and a half days past resetTime gives 2, and so a
    // reset three days past it.
    return resetTime + ((now - resetTime) / kDay + 1) * kDay;
}

void renewFreeReroll(Formations& formations, ServerSeconds now) {
    // An unused free reroll is not added to, and the reset time stays.
    if (formations.getPositionEtc().is_free) {
        return;
    }
    if (const auto next = nextFreeRerollReset(formations.getPositonResetTime(), now)) {
        formations.setFreeReroll(true);
        formations.setPositionResetTime(*next);
    }
}

}  // namespace brimhold::formation
