// What the rest of the game knows of the conquest war, and what that keeps on the device for each
// game server.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/json.h"
#include "data/player/formations.h"

namespace brimhold {

class Fields;

// A party that the player has prepared for sieges.
struct SiegePreset {
    PartySlots positionArr{};
    Id petIdx = 0;
    int positionNum = 1;  // The formation.

    void fields(Fields& f);
    bool operator==(const SiegePreset&) const = default;
};

// The territories of a day's ranking, as the server sent them.
struct TerritoryMap {
    std::string version;  // The day.
    Json content;
};

class ConquestCache {
public:
    explicit ConquestCache(LocalStore& store) : store_(store) {}

    // The pets in the player's castles, 0 for a castle without one, as the war was last seen since
    // the login.
    std::vector<Id> guards;

    std::optional<TerritoryMap> battleMap() const;
    void setBattleMap(const TerritoryMap& map);

    // Empty until presets have been stored for this server.
    std::vector<SiegePreset> guildPosition() const;
    void setGuildPosition(const std::vector<SiegePreset>& presets);

private:
    LocalStore& store_;
};

}  // namespace brimhold
