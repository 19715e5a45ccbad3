#include "data/player/item.h"

#include "core/log.h"
#include "data/specs/specs.h"
#include "data/wire.h"

namespace brimhold {
namespace {

// Only a record that says so lies in the bag.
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
    std::string digits = time.text();
    std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
    return time.asInt64(parseInt64(digits).value_or(0));
}

void socketFields(Fields& f, Item& item) {
    f("j_item_index", item.j_item_index);
    wire::commaList(f, "j_limit", item.j_limit);
    wire::commaList(f, "j_list", item.j_list);
}

}  // namespace

// Fields are found quickest in the order in which they come, so each form has its own list.
void Item::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, idx, unit_index, id)
    f("class", item_class);
    BRIMHOLD_EACH_FIELD(f, mindmg, maxdmg, def, cri, fatal, dodge, acp, att, odef, hp, mp)
    const bool isReply = f.isReading() && f.find("b_min").isNull();
    if (isReply) {
        BRIMHOLD_EACH_FIELD(f, hit, upgrade)
        update_date = sortableTime(f.find("update_date"));
        f("item_num", item_num);
        socketFields(f, *this);
        f("d_mindmg", b_min);
        f("d_maxdmg", b_max);
        f("d_def", b_def);
    } else {
        BRIMHOLD_EACH_FIELD(f, upgrade, update_date, item_num, name, item_image, item_price,
                            item_level, item_kind_type, item_put_type, item_type, item_inven_type,
                            isnew)
        f("num", item_num);
        f("item_limit", item_limit);
        socketFields(f, *this);
        BRIMHOLD_EACH_FIELD(f, item_jc, item_content, hit, b_min, b_max, b_def)
    }
    BRIMHOLD_EACH_FIELD(f, special, i_hp)
}

Item readBareItem(const Json& record) {
    Item item = wire::readLeniently<Item>(record, "an item");
    if (!record.has("unit_index")) {
        item.unit_index = kUnknownWearer;
    }
    return item;
}

Item readItem(const Json& record, const Specs& specs) {
    Item item = readBareItem(record);
    completeItem(item, specs);
    return item;
}

std::vector<Item> readItems(const Json& records, const Specs& specs) {
    std::vector<Item> items;
    for (const Json& record : wire::recordsOf(records)) {
        items.push_back(readItem(record, specs));
    }
    return items;
}

void completeItem(Item& item, const Specs& specs) {
    if (const auto u_increase = specs.getGradeSpec(item.item_class, item.upgrade)) {
        item.mindmg = scaleByGrade(item.mindmg, *u_increase);
        item.maxdmg = scaleByGrade(item.maxdmg, *u_increase);
        item.def = scaleByGrade(item.def, *u_increase);
    }
    if (const ItemSpec* kind = specs.getItemSpec(item.id)) {
        copyKind(item, *kind);
    } else {
        log::warn("the game data has no item {}", item.id);
    }
}

int scaleByGrade(double base, double u_increase) {
    // The quotient is formed first; the other order rounds some products differently.
    const double factor = u_increase / 100;
    return ceilToInt(base * factor);
}

int gradeHp(const Item& item, const Specs& specs) {
    return scaleByGrade(item.i_hp, specs.getGradeSpec(item.item_class, item.upgrade).value_or(0));
}

bool allowsJob(std::string_view item_limit, Job job) {
    return contains(item_limit, std::to_string(codeOf(job)));
}

}  // namespace brimhold
