/*
 * Builds the stat lines of an item by adding the stats of its jewels to its own. itemOption takes
 * equipment through socketBonus and any other item straight through addJewel; both give totals by
 * stat, which optionLines joins with the item's own values in a fixed order. rawItemOption works
 * on that finished list and merges lines that share a name.
 */
#include "common/items/item_options.h"

#include <algorithm>

#include "core/numbers.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "texts/lib_item.h"

namespace brimhold {
namespace {

namespace label = text::lib_item;

// percent decides two things: which column of the jewel's row addJewel reads, and whether the
// shown number ends in a percent sign.
struct JewelLine {
    JewelStat stat;
    TextId label;
    bool percent = false;
};

// Items have no values of their own for these, so each gets a line after the others.
constexpr JewelLine kJewelOnlyLines[] = {
    {JewelStat::GaugeReset, label::kGaugeBreak, true},
    {JewelStat::MpRegeneration, label::kMpRegeneration},
    {JewelStat::HpRegeneration, label::kHpRegeneration},
    {JewelStat::LifeSteal, label::kLifeSteal, true},
    {JewelStat::Stun, label::kStun, true},
    {JewelStat::DefencePiercing, label::kDefenceBreak, true},
    {JewelStat::Counter, label::kCounter, true},
};

using JewelBonus = std::map<JewelStat, double>;

// An item whose item_jc has no jewel row adds nothing. Equal stats add up, so two jewels of
// j_value 5 give 10.
void addJewel(JewelBonus& bonus, const Specs& specs, const Item& jewel) {
    const JewelSpec* row = specs.jewelInfo(jewel.item_jc);
    if (row == nullptr) {
        return;
    }
    const auto* line = std::ranges::find(kJewelOnlyLines, row->j_stat, &JewelLine::stat);
    const bool percent = line != std::end(kJewelOnlyLines) && line->percent;
    bonus[row->j_stat] += percent ? row->j_per : row->j_value;
}

// No value means that a jewel could not be found. An empty map is a valid result: equipment whose
// sockets are all bare, each marked by an idx of 0.
std::optional<JewelBonus> socketBonus(const PlayerData& data, const Item& item) {
    JewelBonus bonus;
    for (const Id idx : item.j_list) {
        if (idx == 0) {
            continue;
        }
        const std::optional<Item> jewel = data.items.find(idx);
        if (!jewel) {
            return {};
        }
        addJewel(bonus, data.specs, *jewel);
    }
    return bonus;
}

// bonus is a copy because reading it with [] inserts a zero for each absent stat; add then drops
// the lines that come to zero.
std::vector<ItemOption> optionLines(const Specs& specs, const Texts& texts, const Item& item,
                                    JewelBonus bonus) {
    std::vector<ItemOption> lines;
    const auto add = [&lines](const std::string& name, double stat, bool percent = false) {
        if (stat != 0) {
            lines.push_back({name, stat, percent});
        }
    };

    const bool accessory = isAccessory(item.item_put_type);
    if (accessory) {
        add("HP", gradeHp(item, specs));
    }
    const double attack = item.att + bonus[JewelStat::Attack];
    // Attack raises both ends of a damage range: mindmg 10, maxdmg 14, att 3 and a jewel's 2 give
    // 15 and 19. An accessory has a range only if i_hp is 0 and mindmg is not.
    if (item.item_put_type == EquipSlot::Weapon ||
        (accessory && item.i_hp == 0 && item.mindmg != 0)) {
        add(texts(label::kMinDamage), item.mindmg + attack);
        add(texts(label::kMaxDamage), item.maxdmg + attack);
    } else {
        add(texts(label::kAttack), attack);
    }
    add(texts(label::kDefence), bonus[JewelStat::Defence] + item.def + item.odef);
    add(texts(label::kCritical), item.cri + bonus[JewelStat::Critical]);
    add(texts(label::kCriticalDamage), item.fatal + bonus[JewelStat::CriticalDamage]);
    add(texts(label::kDodge), item.dodge + bonus[JewelStat::Dodge]);
    add("HP", item.hp + bonus[JewelStat::Hp]);
    add("MP", item.mp + bonus[JewelStat::Mp]);
    add(texts(label::kSpeed), item.acp + bonus[JewelStat::Speed]);
    add(texts(label::kAccuracy), item.hit + bonus[JewelStat::Accuracy]);
    for (const JewelLine& line : kJewelOnlyLines) {
        add(texts(line.label), bonus[line.stat], line.percent);
    }
    return lines;
}

}  // namespace

std::string ItemOption::statText() const {
    return numberText(stat) + (percent ? "%" : "");
}

std::vector<ItemOption> itemOption(const PlayerData& data, const Texts& texts, const Item& item) {
    if (item.item_inven_type != InventoryTab::Equipment) {
        // A loose jewel reads like a blank piece of armour that holds it.
        JewelBonus own;
        addJewel(own, data.specs, item);
        return optionLines(data.specs, texts, Item{}, own);
    }
    const std::optional<JewelBonus> bonus = socketBonus(data, item);
    return bonus ? optionLines(data.specs, texts, item, *bonus) : std::vector<ItemOption>{};
}

// HP 40 from gradeHp and HP 15 from the accessory with its jewels become one line of 55, in the
// place of the first. The percent flag is dropped.
std::vector<StatLine> rawItemOption(const PlayerData& data, const Texts& texts, const Item& item) {
    std::vector<StatLine> lines;
    for (const ItemOption& option : itemOption(data, texts, item)) {
        const auto line = std::ranges::find(lines, option.s_name, &StatLine::s_name);
        if (line == lines.end()) {
            lines.push_back({option.s_name, option.stat});
        } else {
            line->stat += option.stat;
        }
    }
    return lines;
}

}  // namespace brimhold
