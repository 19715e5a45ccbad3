/*
 * Two lists hold at most one entry for each item, its first known wearer and its latest, and
 * report() gives the latest entries that have no equal among the first.
 */
#include "data/player/equipment_changes.h"

#include <algorithm>

namespace brimhold {

void EquipmentChanges::addItemBeforeInfo(Wearer before) {
    if (std::ranges::find(changeBefore_, before.idx, &Wearer::idx) == changeBefore_.end()) {
        changeBefore_.push_back(before);
    }
}

void EquipmentChanges::addItemInfo(Wearer now) {
    const auto known = std::ranges::find(changeItem_, now.idx, &Wearer::idx);
    if (known == changeItem_.end()) {
        changeItem_.push_back(now);
    } else {
        *known = now;
    }
}

Json EquipmentChanges::report() const {
    Json changes = Json::list();
    for (const Wearer& now : changeItem_) {
        // Whole entries are compared. Item 7 moved from unit 1 to 2 and back to 1 equals its first
        // note and is left out; an item without a first note is reported.
        if (std::ranges::find(changeBefore_, now) == changeBefore_.end()) {
            changes.push(Json::object({{"idx", now.idx}, {"unit_index", now.unit_index}}));
        }
    }
    return changes;
}

void EquipmentChanges::clear() {
    changeItem_.clear();
    changeBefore_.clear();
}

}  // namespace brimhold
