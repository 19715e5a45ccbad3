// The order in which the workbenches list the bag, and what a sale from it comes to.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "data/player/item.h"

namespace brimhold::items {

// The gear of that class or a higher one, the best class first. All keys compare as texts, so the
// levels run 9, 45, 12.
std::vector<Item> listGear(std::vector<Item> gear, ItemClass lowest);

// The weightiest reason to think twice before selling.
enum class SaleRisk { Jewel, Rare, Enhanced, None };

SaleRisk saleRisk(std::span<const Item> goods);
// Stacks count whole.
std::int64_t saleTotal(std::span<const Item> goods);

}  // namespace brimhold::items
