// The picture of the whole world with a pixel for each cell, and the file that keeps it for a day.
#pragma once

#include <array>
#include <filesystem>
#include <optional>
#include <span>
#include <string_view>

#include "conquest/reports/territories.h"
#include "engine/render/texture.h"

namespace brimhold {
struct Game;
}

namespace brimhold::conquest {

inline constexpr std::array<Color, kLeadingGuilds> kGuildColours{
    Color::hex(0xffcc00), Color::hex(0xff7e00), Color::hex(0xbaff00), Color::hex(0xf55bff),
    Color::hex(0x6ed4fe), Color::hex(0x0021eb), Color::hex(0x7b65ff), Color::hex(0xff0000),
    Color::hex(0x00f9b0), Color::hex(0x891435)};

// The green square, quartered by two lines.
Pixels bareWorld(int side);
// Castles that lie beyond the picture are left out.
void plotCastles(Pixels& world, std::span<const Territories::Cell> castles, Color colour);

// In the temporary folder, for the present game server. Nothing when the server's date cannot be
// part of a file name.
std::optional<std::filesystem::path> territoryFile(const Game& game, std::string_view date);

}  // namespace brimhold::conquest
