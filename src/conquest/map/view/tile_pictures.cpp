/*
 * Loads the pictures of castles and land once, in the constructor, and afterwards only hands out
 * references to them. The pictures are grouped by tile type, and a draw seeded with the cell
 * chooses among the looks of one type.
 */
#include "conquest/map/view/tile_pictures.h"

#include <fmt/core.h>

#include <bit>

#include "core/random.h"
#include "shell/toolkit/resources.h"

namespace brimhold::conquest {
namespace {

struct Terrain {
    TileType type;
    std::string_view file;
    int looks;
};

constexpr std::array<Terrain, 6> kTerrains{{{TileType::ClearSpace, "clear_space", 2},
                                            {TileType::Forest, "forest", 4},
                                            {TileType::Grass, "grass", 16},
                                            {TileType::Lake, "lake", 2},
                                            {TileType::StoneMountain, "stone_mountain", 3},
                                            {TileType::Swamp, "swamp", 1}}};

// Grass fills four of the six places, so an even draw gives it two times in three.
constexpr std::array kUnloadedLand{TileType::Forest, TileType::Lake,  TileType::Grass,
                                   TileType::Grass,  TileType::Grass, TileType::Grass};

}  // namespace

TilePictures::TilePictures(const Resources& resources, Random& random) : random_(random) {
    const auto load = [&](TileType type, const std::string& name) {
        looks_[type].push_back(resources.picture(fmt::format("images/ctfsprite/{}.png", name)));
    };
    // File numbers run one ahead of wall levels: level 0 loads castle_01.
    for (int wall = 0; wall <= kTopLevel; ++wall) {
        load(castleType(wall), fmt::format("castle_{:02}", wall + 1));
    }
    for (const Terrain& land : kTerrains) {
        load(land.type, std::string(land.file));
        // The first look has no number in its name, so grass loads "grass" and then "grass_2" to
        // "grass_16".
        for (int look = 2; look <= land.looks; ++look) {
            load(land.type, fmt::format("{}_{}", land.file, look));
        }
    }
}

const TextureRef& TilePictures::pick(TileType type, Cell cell) {
    Random ofCell(std::bit_cast<std::uint64_t>(cell));
    // The substitute land comes from the shared generator and can differ from call to call,
    // whereas the look depends on the cell alone.
    return ofCell.pick(looks_.at(type == TileType::Unloaded ? random_.pick(kUnloadedLand) : type));
}

}  // namespace brimhold::conquest
