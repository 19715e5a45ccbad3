/*
 * Makes items from their table rows and moves them into and out of the bag. rollItem() makes a
 * piece that belongs to nobody; giveItem() adds it to an open stack or gives it a number of its
 * own. Taking goes through removeItem(), which also keeps gear and the jewels set in it in step.
 * Both ways change the account's list of items, so a reference to an item should not be kept
 * across them.
 */
#include "standin/game/inventory.h"

#include "core/text/text.h"

namespace brimhold::standin {
namespace {

constexpr int kSocketShapes = 4;

int rollValue(Context& c, const Row& kind, std::string_view range, const Row& grade) {
    // The range "dmg_min" reads the columns item_dmg_min_min and item_dmg_min_max. A draw of 15
    // with a factor of 1.5 gives 22, as fractions are dropped.
    const int low = kind.integer(fmt::format("item_{}_min", range));
    const int high = kind.integer(fmt::format("item_{}_max", range));
    return floorToInt(c.random.between(low, high) * grade.number("factor"));
}

void rollGear(Context& c, const Row& kind, OwnedItem& item) {
    const Row& grade = c.tables["ItemClass"].at(item.itemClass);
    item.mindmg = rollValue(c, kind, "dmg_min", grade);
    item.maxdmg = rollValue(c, kind, "dmg_max", grade);
    item.def = rollValue(c, kind, "pdef", grade);
    item.i_hp = rollValue(c, kind, "hp", grade);
    item.special = kind.integer("special");
    // addRandomOption() may raise an option that is already there, which does not lengthen the
    // list, so this can take more rounds than there are options to add. The grade must not ask for
    // more options than kItemOptions has, or the loop would not end.
    while (std::ssize(item.options) < grade.integer("options")) {
        addRandomOption(c, item);
    }
    const bool isCharm = isAccessory(EquipSlot(kind.integer("item_put_type")));
    for (int left = grade.integer(isCharm ? "charm_sockets" : "sockets"); left > 0; --left) {
        // The two lists run in parallel, one entry for each socket: the shape it takes, and the
        // number of the jewel in it, with 0 for an empty one.
        item.j_limit.push_back(c.random.between(1, kSocketShapes));
        item.j_list.push_back(0);
    }
}

}  // namespace

const Row& pickByWeight(Random& random, const std::vector<const Row*>& rows,
                        std::string_view column) {
    double total = 0;
    for (const Row* row : rows) {
        total += row->number(column);
    }
    // With weights 1, 2 and 1 and a draw of 2.5, the first row leaves 1.5 and the second goes
    // below 0, so the second is picked. A row of weight 0 takes nothing away and is passed over.
    double draw = random.real(0, total);
    for (const Row* row : rows) {
        draw -= row->number(column);
        if (draw < 0) {
            return *row;
        }
    }
    // Reached when rounding leaves a trace of the draw, or when all weights are 0. With no rows at
    // all, at() throws.
    return *rows.at(0);
}

const Row& pickByWeight(Random& random, const Table& table, std::string_view column) {
    return pickByWeight(random, table.where([](const Row&) { return true; }), column);
}

OwnedItem rollItem(Context& c, int id, int itemClass) {
    const Row& kind = c.tables["Item"].at(id);
    OwnedItem item{.id = id, .itemClass = itemClass != 0 ? itemClass : kind.integer("class")};
    // The caller's class goes first, then the kind's own. A class is rolled only when both are 0.
    if (item.itemClass == 0) {
        item.itemClass = pickByWeight(c.random, c.tables["ItemClass"], "chance").integer("class");
    }
    if (ItemType(kind.integer("item_type")) == ItemType::Equipment) {
        rollGear(c, kind, item);
    }
    return item;
}

std::pair<int, int> addRandomOption(Context& c, OwnedItem& item) {
    const int position = c.random.between(0, kItemOptions.size() - 1);
    const Row& option = *c.tables["ItemOption"].findText("option", kItemOptions[position]);
    // With a base of 2, 0.5 per level and an item of level 10, the most is 7. The draw then lies
    // between 3.5 and 7 and is rounded up, which gives 4 to 7.
    const double most =
        option.number("base") + option.number("per_level") * c.kindOf(item).number("item_level");
    const int value = ceilToInt(c.random.real(most / 2, most));
    item.options[kItemOptions[position]] += value;
    return {position, value};
}

std::vector<int> ordinaryGear(const Tables& tables, int level) {
    const Table& items = tables["Item"];
    const std::size_t classColumn = items.column("class");
    std::vector<int> ids;
    int best = 0;
    for (const Row& kind : items) {
        // Kinds with a class of their own are not ordinary gear.
        if (kind.cell(classColumn).number != 0) {
            continue;
        }
        const int needed = kind.integer("item_level");
        // A higher level that still fits throws away what was gathered so far. For kinds of level
        // 1, 5, 5 and 10 and a limit of 7, the two of level 5 remain.
        if (needed > best && needed <= std::max(1, level)) {
            best = needed;
            ids.clear();
        }
        if (needed == best) {
            ids.push_back(kind.integer("item_idx"));
        }
    }
    return ids;
}

int jewelId(const Tables& tables, JewelStat stat, int level) {
    for (const Row& kind : tables["Item"]) {
        const int jewel = kind.integer("item_jc");
        if (jewel != 0 && kind.integer("item_level") == level &&
            JewelStat(tables["Jewel"].at(jewel).integer("j_stat")) == stat) {
            return kind.integer("item_idx");
        }
    }
    throw BadRequest(fmt::format("there is no jewel of level {}", level));
}

OwnedItem* openStackFor(Context& c, const OwnedItem& item) {
    const int fullStack = c.kindOf(item).integer("item_max_num");
    const auto stack = std::ranges::find_if(c.account.items, [&](const OwnedItem& other) {
        // Worn gear and set jewels neither join a stack nor serve as one. The pieces must fit as a
        // whole, since they are not split between stacks.
        return other.id == item.id && other.isLoose() && item.isLoose() &&
               other.item_num + item.item_num <= fullStack;
    });
    return stack == c.account.items.end() ? nullptr : &*stack;
}

OwnedItem& giveItem(Context& c, OwnedItem item) {
    if (OwnedItem* stack = openStackFor(c, item)) {
        stack->item_num += item.item_num;
        stack->update_date = c.now;
        return *stack;
    }
    item.idx = c.account.nextId();
    item.update_date = c.now;
    return c.account.items.emplace_back(std::move(item));
}

void giveItems(Context& c, int id, int number, int itemClass) {
    const int fullStack = c.tables["Item"].at(id).integer("item_max_num");
    while (number > 0) {
        OwnedItem& stack = giveItem(c, rollItem(c, id, itemClass));
        // Say 150 pieces are given, a full stack is 99 and an open one holds 40. The first round
        // adds 1 and then 58 more, and the second starts a new stack with 91. Where a full stack
        // is 1, `more` is 0 and each piece gets its own roll.
        const int more = std::min(number - 1, fullStack - stack.item_num);
        stack.item_num += more;
        number -= 1 + more;
    }
}

int countItems(const Account& account, int id) {
    int number = 0;
    for (const OwnedItem& item : account.items) {
        number += item.id == id && item.isLoose() ? item.item_num : 0;
    }
    return number;
}

void takeItems(Context& c, int id, int number) {
    while (number > 0) {
        const auto stack = std::ranges::find_if(c.account.items, [&](const OwnedItem& item) {
            return item.id == id && item.isLoose();
        });
        if (stack == c.account.items.end()) {
            c.refuse("tooFew", c.tables["Item"].at(id).text("name", c.language));
        }
        // This must be worked out before removeItem(), which may erase the stack. Taking 5 from
        // stacks of 3 and 4 empties the first and leaves 2 in the second.
        const int taken = std::min(number, stack->item_num);
        removeItem(c, stack->idx, taken);
        number -= taken;
    }
}

void removeItem(Context& c, int idx, int number) {
    OwnedItem& item = c.item(idx);
    if (number < 1 || number > item.item_num) {
        c.refuse("tooFew", c.kindOf(item).text("name", c.language));
    }
    item.item_num -= number;
    if (item.item_num > 0) {
        return;
    }
    // Jewels set in the piece go with it, as their j_item_index names it.
    std::erase_if(c.account.items, [&](const OwnedItem& other) {
        return other.idx == idx || other.j_item_index == idx;
    });
    // If the piece was itself a set jewel, its socket becomes empty again instead of naming an
    // item that is gone.
    for (OwnedItem& gear : c.account.items) {
        std::ranges::replace(gear.j_list, idx, 0);
    }
}

void loosenJewel(Context& c, int idx) {
    // A copy is needed, because removeItem() erases the original and clears its socket. Once
    // j_item_index is 0 the copy counts as loose, so giveItem() can stack it.
    OwnedItem jewel = c.item(idx);
    removeItem(c, idx);
    jewel.j_item_index = 0;
    giveItem(c, std::move(jewel));
}

int freeBagPlaces(const Account& account) {
    // Worn gear and set jewels take up no place. The bag may hold more than its size, and then the
    // result is 0, not negative.
    const auto taken = std::ranges::count_if(account.items, &OwnedItem::isLoose);
    return std::max(0, account.p_inventory - static_cast<int>(taken));
}

void requireBagPlaces(const Context& c, int places) {
    if (freeBagPlaces(c.account) < places) {
        c.refuse("bagFull");
    }
}

bool canWear(const Context& c, const OwnedHero& hero, const Row& itemKind) {
    return itemKind.integer("item_level") <= hero.u_lev &&
           contains(itemKind.text("item_limit"), c.kindOf(hero).text("s_job"));
}

void outfit(Context& c, const OwnedHero& hero, int itemClass, int upgrade) {
    for (const int id : ordinaryGear(c.tables, hero.u_lev)) {
        if (canWear(c, hero, c.tables["Item"].at(id))) {
            OwnedItem item = rollItem(c, id, itemClass);
            item.upgrade = upgrade;
            // Set before giveItem(), so that the piece counts as worn and is not put on a stack in
            // the bag.
            item.unit_index = hero.unit_idx;
            giveItem(c, std::move(item));
        }
    }
}

}  // namespace brimhold::standin
