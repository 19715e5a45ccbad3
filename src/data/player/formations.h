// The player's formations, each with four buffed slots, and the parties that stand on them.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "data/codes.h"
#include "data/player/price.h"

namespace brimhold {

class Fields;
class Json;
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

struct Formation {
    int idx = 0;  // Its number, from 1.
    std::array<SlotBuff, kPartySize> position{};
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

// Reads a slot buff of a reply and takes its strength from the game data.
SlotBuff readSlotBuff(const Json& record, const Specs& specs);
// Gives a buff the strength that the game data names for its stat and grade, if any.
void completeSlotBuff(SlotBuff& buff, const Specs& specs);
// Reads a list of slot buffs, or a record of them under the keys "1" to "4". Those
// after a missing slot move up, so this is for whole formations only.
std::array<SlotBuff, kPartySize> readSlotBuffs(const Json& slots, const Specs& specs);

class Formations {
public:
    Formations(LocalStore& store, const Specs& specs) : store_(store), specs_(specs) {}

    // The parties are kept on the device, one of each kind for each game server.
    Party party() const;
    void setParty(const Party& party);
    RaidSlots raidParty() const;
    void setRaidParty(const RaidSlots& heroes);

    std::vector<Formation> getPositionOption() const;
    std::optional<Formation> getPositionOption(int number) const;
    // The formation of that number, or the first when the player has no such formation.
    Formation formationOrFirst(int number) const;
    // Stores the formations under a reply's key `position`.
    void setPositionOption(const Json& my_position);
    // Stores one formation; the strength of its slots is taken from the game data.
    void setPositionOption(Formation formation);

    const FormationSettings& getPositionEtc() const { return settings_; }
    // Takes all settings from the login data.
    void setPositionEtc(const Json& my_position);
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
