/*
 * Works out from a short table of series which items, designs and pictures make up a collection
 * group, and reads the server's records against them. A group is built on demand from its list and
 * number, and its entries carry the keys under which their records are found. Progress and payment
 * are counted from the records at each call, so no totals have to be kept in step.
 */
#include "items/collection/collection_book.h"

#include <fmt/core.h>

#include <algorithm>

#include "data/codes.h"

namespace brimhold::items {
namespace {

// The pictures of a set's pieces, before the number of its look.
constexpr std::string_view kStems[kGroupSize] = {
    "A_Wp_Dg", "A_Wp_Sw", "A_Wp_Mc", "A_Wp_St", "Wp_sh", "Ar_WH", "Ar_WA",
    "Ar_WS",   "Ar_HH",   "Ar_HA",   "Ar_HS",   "Ar_MH", "Ar_MA", "Ar_Ms"};

// Sets that follow one another in their looks, their item ids and their designs' ids.
struct Series {
    CollectionList list;
    int sets;
    // The number in the first set's pictures; each later set adds one.
    int look;
    int firstItem;
    int firstDesign;
    int rubies;
};

// Group numbers run on through the rows of a list in this order: Rare 14 is the first set of the
// second row. Reordering rows would tie the server's records to other items.
constexpr Series kSeries[] = {
    {CollectionList::Rare, 13, 21, 478, 716, 30},
    {CollectionList::Rare, 10, 34, 994, 1139, 30},
    {CollectionList::Epic, 3, 44, 660, 898, 60},
    {CollectionList::Epic, 1, 47, 1279, 1293, 60},
    {CollectionList::Legendary, 1, 48, 702, 940, 120},
    {CollectionList::Legendary, 1, 49, 1307, 1321, 120},
};

// `set` counts from 0 within its series. Piece 3 of set 2 in the first row has place 2 * 14 + 3 =
// 31, hence item 509, design 747 and picture A_Wp_St_23.
std::vector<CollectionEntry> entriesOf(const Series& series, int set, int firstKey) {
    std::vector<CollectionEntry> entries;
    for (int piece = 0; piece < kGroupSize; ++piece) {
        const int place = set * kGroupSize + piece;
        entries.push_back({.s_idx = firstKey + piece,
                           .c_title = fmt::format("{}_{}", kStems[piece], series.look + set),
                           .c_item_idx = series.firstItem + place,
                           .c_make_idx = series.firstDesign + place,
                           .c_reward = series.rubies});
    }
    return entries;
}

template <class Value>
Value entryOf(const std::map<int, Value>& level, int key) {
    // Looks up without operator[], which would add missing keys and cannot be used on a const map.
    const auto found = level.find(key);
    return found == level.end() ? Value{} : found->second;
}

}  // namespace

double CollectionGroup::reward() const {
    double sum = 0;
    for (const CollectionEntry& entry : entries) {
        sum += entry.c_reward;
    }
    return sum / kGroupSize;
}

int groupCount(CollectionList list) {
    int groups = 0;
    for (const Series& series : kSeries) {
        groups += series.list == list ? series.sets : 0;
    }
    return groups;
}

CollectionGroup collectionGroup(CollectionList list, int number) {
    int set = number - 1;
    for (const Series& series : kSeries) {
        if (series.list != list) {
            continue;
        }
        if (set < series.sets) {
            return {list, number, entriesOf(series, set, (number - 1) * kGroupSize + 1)};
        }
        set -= series.sets;
    }
    // Past the last set the group has no entries, so its reward is 0 and its state Incomplete.
    return {list, number};
}

void CollectionStatus::fields(Fields& f) {
    for (const CollectionList list :
         {CollectionList::Rare, CollectionList::Epic, CollectionList::Legendary}) {
        f(std::to_string(codeOf(list)), records_[codeOf(list)]);
    }
}

std::optional<CollectionStatus::Record> CollectionStatus::record(
    const CollectionGroup& group, const CollectionEntry& entry) const {
    // A missing list or group yields an empty map, so the next lookup simply finds nothing.
    return entryOf(entryOf(entryOf(records_, codeOf(group.list)), group.number), entry.s_idx);
}

bool CollectionStatus::isRecorded(const CollectionGroup& group,
                                  const CollectionEntry& entry) const {
    return record(group, entry).has_value();
}

int CollectionStatus::collected(const CollectionGroup& group) const {
    return static_cast<int>(std::ranges::count_if(group.entries, [&](const CollectionEntry& entry) {
        // A record without c_cnt does not count, while a c_cnt of 0 does.
        return record(group, entry).value_or(Record{}).c_cnt.has_value();
    }));
}

GroupState CollectionStatus::state(const CollectionGroup& group) const {
    double paid = 0;
    for (const CollectionEntry& entry : group.entries) {
        paid += record(group, entry).value_or(Record{}).reward_yn;
    }
    // Fourteen entries with a reward_yn of 1 reach the mark. This comes first because a paid group
    // is usually full as well and would otherwise be claimable again.
    if (paid >= kGroupSize) {
        return GroupState::Paid;
    }
    return collected(group) >= kGroupSize ? GroupState::Claimable : GroupState::Incomplete;
}

}  // namespace brimhold::items
