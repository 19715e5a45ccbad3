#include "data/player/conquest_cache.h"

#include "data/store/local_store.h"
#include "data/wire.h"

namespace brimhold {
namespace {

Json contentOf(const Json& row) {
    return Json::parse(row["content"].text()).value_or(Json());
}

}  // namespace

void SiegePreset::fields(Fields& f){BRIMHOLD_EACH_FIELD(f, positionArr, petIdx, positionNum)}

std::optional<TerritoryMap> ConquestCache::battleMap() const {
    const Json row = store_.battleMap.row({{"server", store_.server()}});
    if (row.isNull()) {
        return std::nullopt;
    }
    return TerritoryMap{.version = row["version"].asText(), .content = contentOf(row)};
}

void ConquestCache::setBattleMap(const TerritoryMap& map) {
    const int server = store_.server();
    store_.battleMap.replace({{"server", server}}, Json::object({{"server", server},
                                                                 {"version", map.version},
                                                                 {"content", map.content.dump()}}));
}

std::vector<SiegePreset> ConquestCache::guildPosition() const {
    const Json row = store_.siegePresets.row({{"server", store_.server()}});
    return readLeniently<std::vector<SiegePreset>>(contentOf(row), "the siege presets");
}

void ConquestCache::setGuildPosition(const std::vector<SiegePreset>& presets) {
    const int server = store_.server();
    store_.siegePresets.replace({{"server", server}},
                                Json::object({{"server", server}, {"content", toJson(presets)}}));
}

}  // namespace brimhold
