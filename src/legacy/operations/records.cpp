/*
 * Answers questions from the player's records without changing them. itemDropPc() only plans where
 * drops would go and leaves the carrying out to its caller; compare() lists the same stats for
 * both items and subtracts them in pairs. The language helpers number the rows of a plain text and
 * look for a pack's file.
 */
#include "legacy/operations/records.h"

#include <algorithm>

#include "core/json.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "texts/lib_item.h"

namespace brimhold::legacy {
namespace {

constexpr std::size_t kPlainPackNilRow = 27;

// compare() pairs two of these lists by index, so the lines must have a fixed number and order.
// `att` counts in both damages: mindmg 10, maxdmg 14 and att 5 give 15 and 19.
std::vector<StatLine> linesOf(const Item& item, const Texts& texts) {
    namespace label = text::lib_item;
    const auto line = [](const std::string& name, double stat) { return StatLine{name, stat}; };
    return {line(texts(label::kMinDamage), item.mindmg + item.att),
            line(texts(label::kMaxDamage), item.maxdmg + item.att),
            line(texts(label::kDefence), item.def + item.odef),
            line(texts(label::kCritical), item.cri),
            line(texts(label::kCriticalDamage), item.fatal),
            line(texts(label::kDodge), item.dodge),
            line("HP", item.hp),
            line("MP", item.mp),
            line(texts(label::kSpeed), item.acp),
            line(texts(label::kAccuracy), item.hit)};
}

}  // namespace

int newItemCheck(const Items& items) {
    return items.loose(InventoryTab::Equipment).empty() ? 1 : 2;
}

DropPlan itemDropPc(const PlayerData& data, std::vector<Item> dropped) {
    DropPlan plan;
    // A full bag gives an empty plan: nothing is inserted and nothing stacked.
    if (data.items.isBagFull()) {
        return plan;
    }
    std::vector<Item> bag = data.items.loose();
    // Largest piles first, so the search below meets the fullest one with room: at a maximum of
    // 99, piles of 99, 40 and 7 give the 40.
    std::ranges::stable_sort(bag, std::greater{}, &Item::item_num);
    for (Item& drop : dropped) {
        const ItemSpec* kind = data.specs.getItemSpec(drop.id);
        const auto stack = std::ranges::find_if(bag, [&](const Item& item) {
            return kind != nullptr && item.id == drop.id && item.item_num < kind->item_max_num;
        });
        if (stack != bag.end()) {
            plan.update.push_back({.id = drop.id, .num = 1, .idx = stack->idx > 0 ? drop.idx : 0});
        } else {
            // Copied before the move below takes its contents, so that a later drop of the same
            // kind can find it.
            bag.push_back(drop);
            plan.insert.push_back(std::move(drop));
        }
    }
    return plan;
}

std::vector<StatLine> compare(const Item& a, const Item& b, const Texts& texts) {
    std::vector<StatLine> differences = linesOf(a, texts);
    const std::vector<StatLine> subtracted = linesOf(b, texts);
    for (std::size_t i = 0; i < differences.size(); ++i) {
        differences[i].stat -= subtracted[i].stat;
    }
    std::erase_if(differences, [](const StatLine& line) { return line.stat == 0; });
    return differences;
}

Json getArray(const Json& records, std::string_view field, const Json& value) {
    const auto wanted = value.number();
    // A `value` that gives no number matches nothing, not even a record whose field gives none
    // either.
    const auto record = std::ranges::find_if(records.items(), [&](const Json& candidate) {
        return wanted && candidate[field].number() == wanted;
    });
    return record == records.items().end() ? Json() : *record;
}

std::vector<std::string> parsePlainPack(std::string_view text) {
    if (text.ends_with('\n')) {
        text.remove_suffix(1);
    }
    std::vector<std::string> rows = explode("\n", text);
    // The empty row 0 makes the first line row 1. A text of two lines fills rows 1 and 2, leaves 3
    // to 26 empty and gets "NIL" in 27; a longer text has its own row 27 overwritten.
    rows.emplace(rows.begin());
    rows.resize(std::max(rows.size(), kPlainPackNilRow + 1));
    rows[kPlainPackNilRow] = "NIL";
    return rows;
}

bool checkLanguageData(const LanguagePack& pack, Language language) {
    return files::exists(pack.fileOf(language));
}

}  // namespace brimhold::legacy
