/*
 * Filters and sorts gear for the workbench lists, and works out the warning and the price for a
 * set of goods. The functions keep no state and work on what they are given; saleWarning() relies
 * on isAtRisk() for each pair of warning and item.
 */
#include "items/workbench/stock.h"

#include <algorithm>
#include <tuple>

#include "core/numbers.h"

namespace brimhold::items {
namespace {

// Classes and levels descend, so the other item's stand in their place.
auto orderKey(const Item& item, const Item& other) {
    using std::to_string;
    // Upgrades rise, but as texts, so +10 comes before +2. The class is compared by its own value.
    return std::tuple(other.item_class, to_string(other.item_level), to_string(item.item_kind_type),
                      to_string(item.upgrade), to_string(item.update_date));
}

}  // namespace

std::vector<Item> listGear(std::vector<Item> gear, ItemClass lowest) {
    std::erase_if(gear, [lowest](const Item& item) { return item.item_class < lowest; });
    // The comparison builds both keys with the items swapped, so a class 3 piece precedes a class
    // 2 one. Pieces equal in all five keys keep their incoming order.
    std::ranges::stable_sort(
        gear, [](const Item& a, const Item& b) { return orderKey(a, b) < orderKey(b, a); });
    return gear;
}

bool isAtRisk(const Item& item, SaleRisk risk) {
    switch (risk) {
        case SaleRisk::Jewel:
            return std::ranges::any_of(item.j_list, [](Id jewel) { return jewel > 0; });
        case SaleRisk::Rare:
            return item.item_class >= ItemClass::Blue;
        case SaleRisk::Enhanced:
            return item.upgrade > 0;
        case SaleRisk::None:
            break;
    }
    return true;
}

// The order of the warnings decides, not that of the goods: with Jewel listed before Rare, one
// jewelled piece among rare ones gives the jewel text. Without goods nothing matches, not even
// None, and the result is an empty TextId.
TextId saleWarning(std::span<const Item> goods, std::span<const SaleWarning> warnings) {
    const auto warning = std::ranges::find_if(warnings, [goods](const SaleWarning& candidate) {
        return std::ranges::any_of(
            goods, [&](const Item& item) { return isAtRisk(item, candidate.risk); });
    });
    return warning != warnings.end() ? warning->text : TextId();
}

std::int64_t saleTotal(std::span<const Item> goods) {
    double total = 0;
    for (const Item& item : goods) {
        // A stack of 3 at price 50 adds 150. Equipment adds its price once, whatever item_num
        // says.
        const bool isStack = item.item_inven_type != InventoryTab::Equipment;
        total += static_cast<double>(item.item_price) * (isStack ? item.item_num : 1);
    }
    return toInt64(total);
}

}  // namespace brimhold::items
