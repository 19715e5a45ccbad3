#include "conquest/reports/territories.h"

#include <algorithm>
#include <cmath>

#include "core/json.h"

namespace brimhold::conquest {
namespace {

// Leaves out the pairs that lack a coordinate.
std::vector<Territories::Cell> readCells(const Json& pairs) {
    std::vector<Territories::Cell> cells;
    for (const Json& pair : pairs.items()) {
        if (pair[0].number() && pair[1].number()) {
            cells.push_back({pair[0].asInt(), pair[1].asInt()});
        }
    }
    return cells;
}

}  // namespace

std::optional<Territories> readTerritories(const Json& record) {
    if (!record.has("ALL") || !record.has("MY")) {
        return std::nullopt;
    }
    Territories territories{.own = readCells(record["MY"])};
    for (const Json& guild : record["ALL"].items()) {
        std::vector<Territories::Cell> castles = readCells(guild["xy"]);
        if (castles.size() != guild["xy"].size()) {
            return std::nullopt;
        }
        if (territories.guilds.size() < kLeadingGuilds) {
            territories.guilds.push_back({guild["ucg_idx"].asInt64(), std::move(castles)});
        }
    }
    return territories;
}

float pannedTo(float place, float step, float limit) {
    if (place >= limit && step >= 0) {
        return limit;
    }
    if (place <= -limit && step <= 0) {
        return -limit;
    }
    return place + step;
}

float zoomedTo(float place, float from, float to, float limit) {
    return std::clamp(std::floor(place * to / from), -limit, limit);
}

}  // namespace brimhold::conquest
