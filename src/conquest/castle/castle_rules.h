// The rules of the castle menus: prices, garrisons and names.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "common/text/text_rules.h"
#include "conquest/war/war_rules.h"
#include "data/player/heroes.h"
#include "data/specs/world_specs.h"

namespace brimhold::conquest {

struct UpgradeCost {
    int gold = 0;
    std::optional<int> stone{};

    bool operator==(const UpgradeCost&) const = default;
};

// What the next level costs; nothing when the table has no row for the present one. The walls'
// table begins with level 0, the quarries' with level 1.
std::optional<UpgradeCost> wallUpgradeCost(std::span<const ConquerWallSpec> walls, int wall_lv);
std::optional<UpgradeCost> quarryUpgradeCost(std::span<const ConquerQuarrySpec> quarries,
                                             int quarry_lv);

// By level, then class, then job, each from the highest.
std::vector<Hero> sortedForDeployment(std::vector<Hero> heroes);

// The monsters leave the castle. A hero or a pet stands in one only, so these leave the others.
void stationIn(std::span<Castle> castles, Id ucc_idx, const Deployment& deployment);
bool isHeroDeployed(std::span<const Castle> castles, Id unit_idx);
bool isPetDeployed(std::span<const Castle> castles, Id up_idx);

TextRules castleNameRules(bool platformMarket);

// "2:05". The minutes are neither padded nor wrapped.
std::string minutesAndSeconds(std::int64_t seconds);

}  // namespace brimhold::conquest
