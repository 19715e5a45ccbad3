/*
 * Reads and writes item records and works out the values that depend on the game data. Reading
 * only takes over what the record says; completeItem then scales three stats by grade and copies
 * the descriptive fields of the item's kind. It must run just once on an item as a reply has it,
 * because it overwrites the stats in place and a second run would scale them again.
 */
#include "data/player/item.h"

#include "core/log.h"
#include "data/specs/specs.h"
#include "data/wire.h"

namespace brimhold {
namespace {

// A record that is only shown lies in the bag only if it says so.
constexpr Id kUnknownWearer = -1;

void copyKind(Item& item, const ItemSpec& kind) {
    item.name = kind.name;
    item.item_image = kind.item_image;
    item.item_price = kind.item_price;
    item.item_level = kind.item_level;
    item.item_kind_type = kind.item_kind_type;
    item.item_put_type = kind.item_put_type;
    item.item_type = kind.item_type;
    item.item_inven_type = kind.item_inven_type;
    item.item_limit = kind.item_limit;
    item.item_jc = kind.item_jc;
    item.item_content = kind.item_content;
}

// Seconds, or the digits of a date such as "2015-04-10 12:00:00".
std::int64_t sortableTime(const Json& time) {
    // The example date becomes 20150410120000, so a later date is also the higher number. Digits
    // that cannot be parsed count as 0.
    std::string digits = time.text();
    std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
    return time.asInt64(parseInt64(digits).value_or(0));
}

}  // namespace

void Item::fields(Fields& f) {
    if (f.isReading()) {
        // Set before the fields are read, so that a record without unit_index keeps -1 and
        // isLoose() is false for it.
        unit_index = kUnknownWearer;
        update_date = sortableTime(f.find("update_date"));
    }
    f.required("idx", idx);
    f("unit_index", unit_index);
    f.required("id", id);
    f("class", item_class);
    BRIMHOLD_EACH_FIELD(f, mindmg, maxdmg, def, cri, fatal, dodge, acp, att, odef, hp, mp, upgrade)
    f.writeOnly("update_date", update_date);
    f.required("item_num", item_num);
    BRIMHOLD_EACH_FIELD(f, name, item_image, item_price, item_level, item_kind_type, item_put_type,
                        item_type, item_inven_type, isnew)
    f.writeOnly("num", item_num);
    BRIMHOLD_EACH_FIELD(f, item_limit, j_item_index)
    wire::commaList(f, "j_limit", j_limit);
    wire::commaList(f, "j_list", j_list);
    BRIMHOLD_EACH_FIELD(f, item_jc, item_content, hit, b_min, b_max, b_def, special, i_hp)
    f.alias("d_mindmg", b_min);
    f.alias("d_maxdmg", b_max);
    f.alias("d_def", b_def);
}

Item completed(Item item, const Specs& specs) {
    completeItem(item, specs);
    return item;
}

void completeItem(Item& item, const Specs& specs) {
    // A grade that the game data lacks leaves the three stats unscaled, whereas gradeHp gives 0 in
    // that case.
    if (const auto u_increase = specs.getGradeSpec(item.item_class, item.upgrade)) {
        item.mindmg = scaleByGrade(item.mindmg, *u_increase);
        item.maxdmg = scaleByGrade(item.maxdmg, *u_increase);
        item.def = scaleByGrade(item.def, *u_increase);
    }
    // For an unknown kind the name, price and other fields stay as the record gave them, and the
    // item is kept.
    if (const ItemSpec* kind = specs.getItemSpec(item.id)) {
        copyKind(item, *kind);
    } else {
        log::warn("the game data has no item {}", item.id);
    }
}

int scaleByGrade(double base, double u_increase) {
    // The quotient is formed first; the other order rounds some products differently.
    const double factor = u_increase / 100;
    // 110 / 100 has no exact binary form, so 100 times it lands just above 110 and the ceiling
    // makes 111. Multiplying first would give exactly 110.
    return ceilToInt(base * factor);
}

int gradeHp(const Item& item, const Specs& specs) {
    return scaleByGrade(item.i_hp, specs.getGradeSpec(item.item_class, item.upgrade).value_or(0));
}

bool allowsJob(std::string_view item_limit, Job job) {
    return contains(item_limit, std::to_string(codeOf(job)));
}

}  // namespace brimhold
