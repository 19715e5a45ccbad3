// What the rest of the game knows of the conquest war, and what that keeps on the device for each
// game server: the player's own presets, and a map that the server can send again.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"
#include "data/player/formations.h"

namespace brimhold {

class SignedFiles;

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

    BRIMHOLD_FIELDS(version, content)
};

class ConquestCache {
public:
    ConquestCache(LocalStore& store, SignedFiles& files) : store_(store), files_(files) {}

    // The pets in the player's castles, 0 for a castle without one, as the war was last seen since
    // the login.
    std::vector<Id> guards;

    std::optional<TerritoryMap> battleMap() const;
    void setBattleMap(const TerritoryMap& map);

    // Empty until this account has stored presets on this server.
    std::vector<SiegePreset> guildPosition() const;
    void setGuildPosition(const std::vector<SiegePreset>& presets);

private:
    std::string mapFile() const;

    LocalStore& store_;
    SignedFiles& files_;
};

}  // namespace brimhold
