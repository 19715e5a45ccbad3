/*
 * Draws gear by weighted odds and words the result for the client. drawGear puts the item into the
 * account at once, prizeOf describes an item, and drawBundle repeats whatever draw its caller
 * passes in.
 */
#include "standin/game/draws.h"

#include "standin/game/inventory.h"
#include "standin/game/wire.h"

namespace brimhold::standin {
namespace {

GearSort sortOf(const Row& kind) {
    const auto slot = EquipSlot(kind.integer("item_put_type"));
    if (slot == EquipSlot::Weapon) {
        return GearSort::Weapons;
    }
    return isAccessory(slot) ? GearSort::Charms : GearSort::Armour;
}

// Starts at 1, so an account without heroes still gets a valid level.
int highestLevel(const Account& account) {
    int level = 1;
    for (const OwnedHero& hero : account.heroes) {
        level = std::max(level, hero.u_lev);
    }
    return level;
}

}  // namespace

OwnedItem drawGear(Context& c, std::string_view odds, GearSort sort) {
    // The strongest hero sets the range of gear. Something of the wanted sort must remain after
    // the filter, or there is no index to draw.
    std::vector<int> ids = ordinaryGear(c.tables, highestLevel(c.account));
    std::erase_if(ids, [&](int id) {
        return sort != GearSort::Any && sortOf(c.tables["Item"].at(id)) != sort;
    });
    const int id = ids.at(c.random.between(0, static_cast<int>(ids.size()) - 1));
    // The kind is drawn evenly, but the grade by the weights in the column that `odds` names.
    const Row& grade = pickByWeight(c.random, c.tables["ItemClass"], odds);
    return giveItem(c, rollItem(c, id, grade.integer("class")));
}

Json prizeOf(const Context& c, const OwnedItem& item) {
    const Row& kind = c.kindOf(item);
    std::string name = kind.text("name", c.language);
    if (ItemType(kind.integer("item_type")) == ItemType::Equipment) {
        // Equipment shows its grade in front, as in "[Rare] Sword"; other items keep the plain
        // name.
        name = fmt::format("[{}] {}",
                           c.tables["ItemClass"].at(item.itemClass).text("name", c.language), name);
    }
    return Json::object({{"item", wire(c, item)},
                         {"img", kind.text("item_image")},
                         {"imgType", "s"},
                         {"msg", name}});
}

Json drawBundle(Context& c, const std::function<Json()>& drawOne) {
    Json reply = Json::object();
    for (int draw = 0; draw < kDrawsInBundle; ++draw) {
        reply.set(std::to_string(draw), drawOne());
    }
    // Added after the last draw, so that it reflects what the draws have changed. The draws
    // themselves are keyed "0", "1" and so on.
    reply.set("personal", personal(c));
    return reply;
}

}  // namespace brimhold::standin
