// The tile that stands for a hero in lists, the marks that it is made of, and the whole figure.
#pragma once

#include "data/player/heroes.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

struct StarOptions {
    bool small = false;
    float pitch = 0;              // 0 takes 23, or 11 for small stars.
    Align align = Align::Center;  // Left puts the first star at the position.
};

// The stars of a hero's or a pet's class.
Canvas addClassStars(const Canvas& parent, int heroOrPetClass, Point at,
                     const StarOptions& options = {});

// Small goes on a tile, Large beside a figure.
enum class BadgeSize { Small, Large };

// "E3". Empty for step 0.
Canvas addEvolutionBadge(const Canvas& parent, int step, Point at,
                         BadgeSize size = BadgeSize::Small);

// The path of the job's symbol.
std::string jobSymbol(Job job);
// Small symbols that tell which jobs a design is for. The first stands at `at`, the others below.
void addJobSymbols(const Canvas& tile, std::span<const Job> jobs, Point at);

// "S_" + image + ".png", of a hero, a pet or a monster.
Handle<Image> addPortrait(const Canvas& parent, std::string_view image, Point at = {},
                          const ImageOptions& options = {});

// A hero at full length. `bottom` is the middle of the picture's lower edge, which lies a little
// below the feet.
Handle<Image> addHeroFigure(const Canvas& parent, const std::string& s_img, Point bottom,
                            float scale = 1);

struct HeroTileOptions {
    bool showParty = true;  // A hero with `isbattle` stands on the yellow frame.
    bool level = true;
    bool stars = true;
    std::string name;  // Else "hero_" and its unit_idx.
};

// Frame, portrait, level, evolution frame and badge, and stars, around the position.
Canvas addHeroTile(const Canvas& parent, const Hero& hero, Point at = {},
                   const HeroTileOptions& options = {});

// The frame around the chosen tile.
Handle<Image> addSelectionFrame(const Canvas& parent, Point at = {});

}  // namespace brimhold
