/*
 * Decides what the bag holds and in which order, who can wear what, which detail an item gets and
 * what an extension costs. The functions keep no state and return new lists; only sortBag() works
 * in place. The sorts are stable, so items with equal keys stay in the order in which they came.
 */
#include "items/inventory/bag_rules.h"

#include <algorithm>
#include <array>

#include "core/numbers.h"
#include "data/player/heroes.h"
#include "data/player/items.h"
#include "data/specs/specs.h"

namespace brimhold::items {
namespace {

constexpr int kFirstStone = 1626;

constexpr double kSmallestBag = 16;
constexpr double kSlotsOfExtension = 4;
constexpr double kRubiesForEachExtension = 5;

// The group, and then the keys within it. A negated key sorts downwards.
std::array<std::int64_t, 4> sortKey(const Item& item) {
    // Arrays compare from the left and missing elements are 0, so the group decides first. A jewel
    // of level 7 with idx 40 gives {2, -7, 40, 0} and precedes one of level 5, {2, -5, 12, 0}.
    const std::int64_t itemClass = codeOf(item.item_class);
    const std::int64_t level = item.item_level;
    if (item.item_inven_type == InventoryTab::Equipment) {
        return {1, itemClass, level, item.id};
    }
    if (item.item_inven_type == InventoryTab::Jewels) {
        return {2, -level, item.idx};
    }
    if (item.item_type == ItemType::Design) {
        return {3, -itemClass, level};
    }
    return {4, item.id};
}

std::vector<Item> oldestFirst(std::vector<Item> items) {
    std::ranges::stable_sort(items, {}, &Item::update_date);
    return items;
}

}  // namespace

std::vector<Item> bagItems(const Items& items) {
    std::vector<Item> bag = items.loose();
    std::erase_if(bag, [](const Item& item) { return item.item_num <= 0; });
    return oldestFirst(std::move(bag));
}

std::vector<Item> wornItems(const Items& items, const Hero& hero) {
    return oldestFirst(items.wornBy(hero.unit_idx));
}

void sortBag(std::vector<Item>& bag) {
    std::ranges::stable_sort(bag, {}, sortKey);
}

std::vector<Item> jewelsForSocket(const std::vector<Item>& bag, const Specs& specs,
                                  SocketShape shape) {
    std::vector<Item> jewels;
    for (const Item& item : bag) {
        // A jewel that the game data lacks has the shape None, so it is offered only when all
        // shapes are asked for.
        if (item.item_type == ItemType::Jewel &&
            (shape == SocketShape::None || jewelShape(item, specs) == shape)) {
            jewels.push_back(item);
        }
    }
    std::ranges::stable_sort(jewels, std::greater{}, [](const Item& jewel) {
        return std::pair(jewel.item_level, jewel.item_jc);
    });
    return jewels;
}

SocketShape jewelShape(const Item& jewel, const Specs& specs) {
    const JewelSpec* row = specs.jewelInfo(jewel.item_jc);
    return row != nullptr ? row->j_type : SocketShape::None;
}

Wearable wearable(const Item& item, const Hero& hero) {
    // The job is tested first, so an item that fails on both counts reports WrongJob.
    if (!allowsJob(item.item_limit, hero.s_job)) {
        return Wearable::WrongJob;
    }
    return item.item_level <= hero.u_lev ? Wearable::Yes : Wearable::LevelTooLow;
}

DetailCase detailCase(const Item& item) {
    // This must come first, or a worn piece would pass for equipment from the bag.
    if (item.unit_index != 0) {
        return DetailCase::Worn;
    }
    if (item.item_inven_type == InventoryTab::Equipment) {
        return DetailCase::Equipment;
    }
    if (item.item_inven_type == InventoryTab::Jewels) {
        return DetailCase::Jewel;
    }
    if (item.item_type == ItemType::Design) {
        return DetailCase::Design;
    }
    return item.id >= kFirstStone && item.id <= kBestStone ? DetailCase::Stone : DetailCase::Other;
}

int piecesOf(const std::vector<Item>& stacks, int id) {
    double pieces = 0;
    for (const Item& stack : stacks) {
        pieces += stack.id == id ? stack.item_num : 0;
    }
    return toInt(pieces);
}

int extensionCost(int p_inventory) {
    // 16 slots cost 5 rubies, 20 cost 10 and 28 cost 20. Sizes in between round up: 18 gives 7.5
    // and so 8. Below 12 slots the formula turns negative and the result is 0.
    const double extensions = (p_inventory - kSmallestBag) / kSlotsOfExtension + 1;
    return std::max(0, ceilToInt(extensions * kRubiesForEachExtension));
}

}  // namespace brimhold::items
