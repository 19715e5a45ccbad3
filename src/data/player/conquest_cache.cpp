/*
 * Keeps the territory map and the siege presets apart for each game server, and the presets for
 * each account as well.
 */
#include "data/player/conquest_cache.h"

#include "core/storage/signed_files.h"
#include "data/store/local_store.h"
#include "data/wire.h"

namespace brimhold {

void SiegePreset::fields(Fields& f){BRIMHOLD_EACH_FIELD(f, positionArr, petIdx, positionNum)}

std::string ConquestCache::mapFile() const {
    return fmt::format("varn_battle_map_{}", store_.server());
}

std::optional<TerritoryMap> ConquestCache::battleMap() const {
    const Json stored = files_.readJson(mapFile());
    return stored.isNull() ? std::nullopt : tryFromJson<TerritoryMap>(stored, "the territory map");
}

void ConquestCache::setBattleMap(const TerritoryMap& map) {
    files_.writeJson(mapFile(), toJson(map));
}

std::vector<SiegePreset> ConquestCache::guildPosition() const {
    // The row is found by the same two columns that setGuildPosition() writes, so a change of the
    // key has to be made in both places.
    const Json row =
        store_.siegePresets.row({{"p_idx", store_.account()}, {"server", store_.server()}});
    const Json presets = Json::parse(row["content"].text()).value_or(Json());
    return readLeniently<std::vector<SiegePreset>>(presets, "the siege presets");
}

void ConquestCache::setGuildPosition(const std::vector<SiegePreset>& presets) {
    const Json account = store_.account();
    const Json server = store_.server();
    // The key picks the row to replace, and its two values are repeated in the record so that the
    // next lookup finds it.
    store_.siegePresets.replace(
        {{"p_idx", account}, {"server", server}},
        Json::object({{"p_idx", account}, {"server", server}, {"content", toJson(presets)}}));
}

}  // namespace brimhold
