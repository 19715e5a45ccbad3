// The order in which the workbenches list the bag, and what a sale from it brings and costs.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "data/player/item.h"
#include "shell/language/text_id.h"

namespace brimhold::items {

// The gear of that class or a higher one, the best class first. All keys compare as texts, so the
// levels run 9, 45, 12.
std::vector<Item> listGear(std::vector<Item> gear, ItemClass lowest);

// A reason to think twice before a piece is gone.
enum class SaleRisk { None, Jewel, Rare, Enhanced };

// What a screen says of a risk.
struct SaleWarning {
    SaleRisk risk = SaleRisk::None;
    TextId text;
};

bool isAtRisk(const Item& item, SaleRisk risk);
// The first of them that holds for any of the goods. SaleRisk::None holds always, and comes last.
TextId saleWarning(std::span<const Item> goods, std::span<const SaleWarning> warnings);
// Stacks count whole.
std::int64_t saleTotal(std::span<const Item> goods);

}  // namespace brimhold::items
