/*
 * Turns an item's record into the words and numbers of its card. cardValues() sorts the item into
 * weapon, accessory or armour, and the matching helper fills the label, the main line and the base
 * line, while a Comparison decides which numbers are marked as better. cardOptions() lists what
 * the main line leaves out, so the two must agree on which sort of item shows which value. The
 * remaining functions put class, kind and wearer into words.
 */
#include "common/items/card_values.h"

#include <fmt/core.h>

#include "data/player/item.h"
#include "data/specs/specs.h"
#include "shell/language/texts.h"
#include "texts/lib_item.h"

namespace brimhold {
namespace {

namespace label = text::lib_item;

constexpr int kLastWeaponKind = 5;
constexpr int kNecklaceKind = 16;
constexpr int kRingKind = 17;

// What of an item beats another.
class Comparison {
public:
    // Holds references alone, so it must not outlive the two items; cardValues() keeps it for a
    // single call.
    Comparison(const Specs& specs, const Item& item, const Item& other)
        : specs_(specs), item_(item), other_(other) {}

    // Strictly greater, so equal values give no mark, and neither does an item set against itself.
    bool higher(int Item::*value) const { return item_.*value > other_.*value; }
    // The same, unless the other item has no value of that kind at all.
    bool higher(int Item::*kind, int Item::*value) const {
        return sharesKind(kind) && higher(value);
    }
    bool higherEnhanced(int Item::*base) const {
        return sharesKind(base) && enhanced(item_, base) > enhanced(other_, base);
    }

    // A grade that the game data lacks changes nothing.
    int enhanced(const Item& item, int Item::*base) const {
        return scaleByGrade(item.*base,
                            specs_.getGradeSpec(item.item_class, item.upgrade).value_or(100));
    }

private:
    // An item with a b_def of 20 does not beat one with 0, which has nothing of that kind to
    // compare. Where the item itself has 0, the check passes and the values decide.
    bool sharesKind(int Item::*kind) const { return item_.*kind == 0 || other_.*kind != 0; }

    const Specs& specs_;
    const Item& item_;
    const Item& other_;
};

CardValues damageValues(const Texts& texts, const Item& item, const Comparison& versus) {
    // A base range needs both ends. With either at 0 there is no base line, and on anything but a
    // weapon no mark on the main line either.
    const bool hasBase = item.b_min != 0 && item.b_max != 0;
    const auto beats = [&](int Item::*value) {
        return isWeapon(item) ? versus.higher(value) : hasBase && versus.higher(value, value);
    };
    CardValues values{.label = texts(label::kAttack),
                      .main = {{"", item.mindmg, beats(&Item::mindmg)},
                               {"~", item.maxdmg, beats(&Item::maxdmg)}}};
    if (hasBase) {
        // The kind is judged by the final damage and not by the base, so a base of 10 is marked
        // against an item that has damage but a base of 0.
        values.base = {
            {texts(label::kBase), item.b_min, versus.higher(&Item::mindmg, &Item::b_min)},
            {"~", item.b_max, versus.higher(&Item::maxdmg, &Item::b_max)}};
    }
    return values;
}

CardValues armourValues(const Texts& texts, const Item& item, const Comparison& versus) {
    // Without a base defence the number still shows, but it gets no mark.
    CardValues values{.label = texts(label::kDefence),
                      .main = {{"", item.def, item.b_def != 0 && versus.higher(&Item::def)}}};
    if (item.b_def != 0) {
        values.base = {
            {texts(label::kBase), item.b_def, versus.higher(&Item::b_def, &Item::b_def)}};
    }
    return values;
}

CardValues accessoryValues(const Texts& texts, const Item& item, const Comparison& versus) {
    // The damage form is the starting point, and its label and main line remain when the item has
    // neither def nor i_hp above 0.
    CardValues values = damageValues(texts, item, versus);
    bool better = false;
    for (const auto base : {&Item::b_def, &Item::i_hp}) {
        if (item.*base != 0) {
            values.base = {{texts(label::kBase), item.*base, versus.higher(base, base)}};
            // The main mark weighs the bases after each item's own grade, while the mark on the
            // base line weighs them bare. A well enhanced item with the lower base can therefore
            // win the first and not the second.
            better = better || versus.higherEnhanced(base);
        }
    }
    if (item.def > 0) {
        values.label = texts(label::kDefence);
        values.main = {{"", item.def, better}};
    } else if (item.i_hp > 0) {
        values.label = "HP";
        // HP is worked out here from base and grade, whereas defence comes ready from the record.
        values.main = {{"", versus.enhanced(item, &Item::i_hp), better}};
    }
    return values;
}

}  // namespace

CardValues cardValues(const Specs& specs, const Texts& texts, const Item& item, const Item& other) {
    const Comparison versus(specs, item, other);
    if (isWeapon(item)) {
        return damageValues(texts, item, versus);
    }
    return isAccessory(item.item_put_type) ? accessoryValues(texts, item, versus)
                                           : armourValues(texts, item, versus);
}

std::vector<StatLine> cardOptions(const Texts& texts, const Item& item) {
    // Values that the main line shows are set to 0 here, so that the loop below drops them. Armour
    // thus lists damage, a weapon lists defence, and an accessory lists neither.
    const bool showsDamage = isWeapon(item) || isAccessory(item.item_put_type);
    const bool showsDefence = !isWeapon(item);
    const std::pair<std::string, int> all[] = {
        {texts(label::kMinDamage), showsDamage ? 0 : item.mindmg},
        {texts(label::kMaxDamage), showsDamage ? 0 : item.maxdmg},
        {texts(label::kBaseDefence), showsDefence ? 0 : item.def},
        {texts(label::kCriticalDamage), item.fatal},
        {texts(label::kCritical), item.cri},
        {texts(label::kDodge), item.dodge},
        {"HP", item.hp},
        {"MP", item.mp},
        {texts(label::kAttackOption), item.att},
        {texts(label::kDefence), item.odef},
        {texts(label::kSpeed), item.acp},
        {texts(label::kAccuracy), item.hit},
    };
    std::vector<StatLine> lines;
    for (const auto& [name, value] : all) {
        // Zero is dropped, but a negative value passes.
        if (value != 0) {
            lines.push_back({name, static_cast<double>(value)});
        }
    }
    return lines;
}

std::string cardTitle(const Texts& texts, const Item& item) {
    // Nothing is put between class and name here, so a gap has to come from the texts themselves.
    const std::string title = texts.nth(label::kClass, codeOf(item.item_class)) + item.name;
    return item.upgrade > 0 ? fmt::format("{} +{}", title, item.upgrade) : title;
}

std::string kindText(const Texts& texts, const Item& item) {
    return texts.nth(label::kItemKindType, item.item_kind_type);
}

std::string jobText(const Texts& texts, const Item& item) {
    const auto allows = [&item](Job job) { return allowsJob(item.item_limit, job); };
    if (isNecklaceOrRing(item)) {
        return texts(label::kForAll);
    }
    // The first match wins, so the order counts: an item for magicians and warriors reads as one
    // for magicians. An item that allows none of the three jobs asked for here reads as one for
    // warriors.
    if (allows(Job::Magician)) {
        return texts(label::kForMagicians);
    }
    if (allows(Job::Thief)) {
        return texts(label::kForThieves);
    }
    if (allows(Job::Cleric)) {
        return texts(allows(Job::Warrior) ? label::kForWarriorsAndClerics : label::kForClerics);
    }
    return texts(label::kForWarriors);
}

bool isWeapon(const Item& item) {
    if (item.item_put_type == EquipSlot::None) {
        // The kind counts only when no slot is recorded; 1 to 5 are weapons then, and 0 is not.
        return item.item_kind_type >= 1 && item.item_kind_type <= kLastWeaponKind;
    }
    return item.item_put_type == EquipSlot::Weapon;
}

bool isNecklaceOrRing(const Item& item) {
    return item.item_kind_type == kNecklaceKind || item.item_kind_type == kRingKind;
}

}  // namespace brimhold
