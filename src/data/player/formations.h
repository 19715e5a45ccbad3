// The player's formations, each with four buffed slots, and the parties that stand on them.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "data/codes.h"
#include "data/player/price.h"

namespace brimhold {

class Fields;
class LocalStore;
class Specs;

inline constexpr int kPartySize = 4;
inline constexpr int kRaidPartySize = 9;

// The unit_idx of the hero in each slot; 0 for an empty one.
using PartySlots = std::array<Id, kPartySize>;
// The same for the three-by-three party of the world boss and the guardian ruins.
using RaidSlots = std::array<Id, kRaidPartySize>;

struct SlotBuff {
    SlotStat position_stat = SlotStat::None;
    int position_grade = 0;
    int p_level = 0;
    double default_per = 0;
    double level_per = 0;

    // A fraction or a flat amount, according to isFraction(position_stat).
    double strength() const { return p_level * level_per + default_per; }
    void fields(Fields& f);
    bool operator==(const SlotBuff&) const = default;
};

using SlotBuffs = std::array<SlotBuff, kPartySize>;
// The slots that a reply names, by number.
using SlotsInReply = std::array<std::optional<SlotBuff>, kPartySize>;

struct Formation {
    int idx = 0;  // Its number, from 1.
    SlotBuffs position{};
};

struct Party {
    PartySlots heroes{};
    Id pet = 0;         // An up_index; 0 for none.
    int is_battle = 0;  // The formation for battles, counted from 0.
    int is_arena = 0;   // The formation for the arena, counted from 1.

    void fields(Fields& f);
    bool operator==(const Party&) const = default;
};

struct FormationSettings {
    bool is_free = false;            // Today's free reroll is unused.
    int lock_ruby = 0;               // Rubies for each locked slot of a reroll.
    std::vector<Price> extend_cost;  // Of another formation; the first is for owning one.
    int max_cnt = 0;
};

struct ExtensionCost {
    int spend_type = 0;
    std::int64_t spec_amount = 0;

    Price price() const;
    void fields(Fields& f);
};

// The formations as the login data has them.
struct MyPosition {
    int is_arena = 0;
    std::map<int, SlotsInReply> position;  // By the formation's number.
    bool is_free = false;
    int lock_ruby = 0;
    std::vector<ExtensionCost> extend_cost;
    int max_cnt = 0;

    void fields(Fields& f);
};

// Gives a buff the strength that the game data names for its stat and grade, if any.
void completeSlotBuff(SlotBuff& buff, const Specs& specs);
// The buffs of a whole formation, in which those after a missing slot move up.
SlotBuffs withoutGaps(const SlotsInReply& slots);

class Formations {
public:
    Formations(LocalStore& store, const Specs& specs) : store_(store), specs_(specs) {}

    // The parties are kept on the device, one of each kind for each account and game server.
    Party party() const;
    void setParty(const Party& party);
    RaidSlots raidParty() const;
    void setRaidParty(const RaidSlots& heroes);

    std::vector<Formation> getPositionOption() const;
    std::optional<Formation> getPositionOption(int number) const;
    // The formation of that number, or the first when the player has no such formation.
    Formation formationOrFirst(int number) const;
    void setPositionOption(const MyPosition& my_position);
    // Stores one formation; the strength of its slots is taken from the game data.
    void setPositionOption(Formation formation);

    const FormationSettings& getPositionEtc() const { return settings_; }
    void setPositionEtc(const MyPosition& my_position);
    void setFreeReroll(bool isFree) { settings_.is_free = isFree; }

    // When the free reroll comes back.
    ServerSeconds getPositonResetTime() const { return goalTime_; }
    void setPositionResetTime(ServerSeconds limit) { goalTime_ = limit; }

private:
    LocalStore& store_;
    const Specs& specs_;
    FormationSettings settings_;
    ServerSeconds goalTime_ = 0;
};

}  // namespace brimhold
