/*
 * Makes the world's picture in memory and names the file for it. bareWorld gives the ground on
 * which plotCastles then colours cells, one call for each set of castles that share a colour; a
 * later call paints over an earlier one.
 */
#include "conquest/reports/territory_picture.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "data/player_data.h"
#include "data/store/local_store.h"
#include "engine/render/draw_list.h"
#include "shell/game.h"

namespace brimhold::conquest {
namespace {

constexpr Color kGround = Color::hex(0x007800);
constexpr Color kLine = Color::hex(0x3a963a);

// Makes no check of its own, so callers must keep x and y inside the picture.
void put(Pixels& picture, int x, int y, const std::array<std::uint8_t, 4>& pixel) {
    std::ranges::copy(pixel, picture.at(x, y));
}

}  // namespace

Pixels bareWorld(int side) {
    // Each line is two pixels thick: with a side of 984 they are 491 and 492.
    const auto isOnLine = [side](int place) { return place == side / 2 || place == side / 2 - 1; };
    const auto ground = toBytes(kGround);
    const auto line = toBytes(kLine);
    Pixels world(side, side);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            put(world, x, y, isOnLine(x) || isOnLine(y) ? line : ground);
        }
    }
    return world;
}

void plotCastles(Pixels& world, std::span<const Territories::Cell> castles, Color colour) {
    const auto pixel = toBytes(colour);
    // The cells of the far edges share the last row and column of pixels with their neighbours.
    for (const auto [x, y] : castles) {
        // Coordinates may equal the side: at 984, an x of 984 is drawn on pixel 983, while 985 is
        // skipped.
        if (x >= 0 && x <= world.width && y >= 0 && y <= world.height) {
            put(world, std::min(x, world.width - 1), std::min(y, world.height - 1), pixel);
        }
    }
}

std::optional<std::filesystem::path> territoryFile(const Game& game, std::string_view date) {
    return files::inFolder(game.folder.temporary(),
                           fmt::format("territory_{}_{}.png", game.data.store().server(), date));
}

}  // namespace brimhold::conquest
