// What can be collected, in groups of fourteen, and how far the player has come with each group.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"

namespace brimhold::items {

inline constexpr int kGroupSize = 14;

enum class CollectionList { Rare = 1, Epic, Legendary };

struct CollectionEntry {
    int s_idx = 0;        // Its key in the status.
    std::string c_title;  // Its picture, without ".png".
    int c_item_idx = 0;
    int c_make_idx = 0;  // The design that makes it.
    int c_reward = 0;    // Rubies.
};

struct CollectionGroup {
    CollectionList list = CollectionList::Rare;
    int number = 0;  // From 1 within its list.
    std::vector<CollectionEntry> entries;

    // The mean of the entries' rubies.
    double reward() const;
};

int groupCount(CollectionList list);
// `number` is at most groupCount().
CollectionGroup collectionGroup(CollectionList list, int number);

enum class GroupState { Incomplete, Claimable, Paid };

// The server's records, by list, group and entry. What it lacks counts as not collected.
class CollectionStatus {
public:
    bool isRecorded(const CollectionGroup& group, const CollectionEntry& entry) const;
    int collected(const CollectionGroup& group) const;
    GroupState state(const CollectionGroup& group) const;
    void fields(Fields& f);

private:
    struct Record {
        std::optional<int> c_cnt;
        double reward_yn = 0;
        BRIMHOLD_FIELDS(c_cnt, reward_yn)
    };
    using Group = std::map<int, std::optional<Record>>;

    std::optional<Record> record(const CollectionGroup& group, const CollectionEntry& entry) const;

    std::map<int, std::map<int, Group>> records_;
};

}  // namespace brimhold::items
