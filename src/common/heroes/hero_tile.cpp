/*
 * Draws the parts that show a hero in small: tile, portrait, class stars, evolution marks, job
 * symbols and selection frame. addHeroTile() puts most of them together around the tile's middle,
 * from the hero's fields and the caller's options, while the single parts can also be placed
 * alone. Star counts and stone ranks come from the shared hero rules, and the pictures' file names
 * are formed from those results.
 */
#include "common/heroes/hero_tile.h"

#include <fmt/core.h>

#include "common/heroes/hero_rules.h"
#include "common/widgets/badges.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/toolkit/character_position.h"

namespace brimhold {
namespace {

constexpr float kStarPitch = 23;
constexpr float kSmallStarPitch = 11;
constexpr float kLargeBadgeScale = 0.8F;
constexpr Fill kEvolutionGradient{Color::hex(0xc8f55a), Color::hex(0x5af0f0), Direction::Up};

// The offsets below count from the tile's middle, so this portrait reaches 42 to each side.
constexpr Size kPortraitSize{84, 84};
// Lets the yellow frame of a party member show around it.
constexpr float kEvolutionFrameScale = 0.92F;
constexpr Point kLevelStrip{0, 32};
constexpr Point kBadge{29, -35};
// Tiles use the small stars, aligned left. Four of them, the most there are, stand at x -35, -24,
// -13 and -2, which stays left of the badge at 29.
constexpr Point kStars{-35, -35};

constexpr float kSymbolPitch = 25;
constexpr float kSymbolScale = 0.7F;

// Some steps have none.
void addEvolutionFrame(const Canvas& tile, int step) {
    // The rank picks the picture: a step that takes stone 1627 has rank 2 and gets
    // frame_evolve2.png. Rank 0 means the step has no stone, and no frame is drawn.
    if (const int rank = evolutionRank(tile.game().data.specs, step); rank > 0) {
        tile.image(fmt::format("images/layer/frame_evolve{}.png", rank), {},
                   {.scale = kEvolutionFrameScale});
    }
}

}  // namespace

// A `pitch` of 0 or less in the options stands for the usual one of the star's size.
Canvas addClassStars(const Canvas& parent, int heroOrPetClass, Point at,
                     const StarOptions& options) {
    const ClassStars stars = classStars(heroOrPetClass);
    const std::string image = fmt::format("images/icon/icon_{}star{}.png", stars.gold ? "gold" : "",
                                          options.small ? "_small" : "");
    const float usualPitch = options.small ? kSmallStarPitch : kStarPitch;
    const float pitch = options.pitch > 0 ? options.pitch : usualPitch;
    // Centres the row on `at` unless it is aligned left: three stars at pitch 23 stand at -23, 0
    // and 23. Both ways count from the middle of a star, so with left alignment the first star is
    // centred on `at`.
    const float first = options.align == Align::Left ? 0 : -pitch * (stars.count - 1) / 2;
    const Canvas row = parent.group(at, "stars");
    for (int star = 0; star < stars.count; ++star) {
        row.image(image, {first + star * pitch, 0});
    }
    return row;
}

Canvas addEvolutionBadge(const Canvas& parent, int step, Point at, BadgeSize size) {
    // A hero that hasn't evolved gets no badge, and the returned canvas is empty, so callers must
    // not draw on it unchecked.
    if (step <= 0) {
        return {};
    }
    const Canvas badge = parent.group(at, "evolution");
    const bool small = size == BadgeSize::Small;
    if (small) {
        badge.image("images/icon/box_evolve_level_02.png");
    } else {
        badge.image("images/icon/box_evolve_level.png", {}, {.scale = kLargeBadgeScale});
    }
    // English is drawn smaller than other languages, which this label is too small for.
    const float textSize = (small ? 15 : 16) / parent.game().texts.scale();
    badge.text(fmt::format("E{}", step), {},
               {.size = textSize, .bold = true, .fill = kEvolutionGradient});
    return badge;
}

// The letters are in the order of the job codes and are indexed by the code less 1, which relies
// on Warrior being 1 and Cleric 4. The clamp keeps other codes within the table: 0 shows the
// Warrior's symbol and 9 the Cleric's.
std::string jobSymbol(Job job) {
    constexpr std::string_view kLetters[] = {"W", "M", "Ht", "H"};
    const int known = std::clamp(codeOf(job), codeOf(Job::Warrior), codeOf(Job::Cleric));
    return fmt::format("images/icon/symbol_{}.png", kLetters[known - 1]);
}

// Stacks the symbols downwards from `at`, 25 apart; `at` is a copy, so the caller's point stays as
// it was.
void addJobSymbols(const Canvas& tile, std::span<const Job> jobs, Point at) {
    for (const Job job : jobs) {
        tile.image(jobSymbol(job), at, {.scale = kSymbolScale});
        at.y += kSymbolPitch;
    }
}

Handle<Image> addPortrait(const Canvas& parent, std::string_view image, Point at,
                          const ImageOptions& options) {
    return parent.serverImage(fmt::format("S_{}.png", image), at, options);
}

Handle<Image> addHeroFigure(const Canvas& parent, const std::string& s_img, Point bottom,
                            float scale) {
    const Point lowered{0, getCharacterPosition(s_img).character_y};
    return parent.serverImage(s_img + "_1.png", bottom + lowered,
                              {.scale = scale, .anchor = anchor::kBottom});
}

// Without a name in the options the group is called after the hero, such as hero_12 for unit 12.
// Level and stars can be switched off, but the evolution frame and badge depend on `u_buildup_lv`
// alone.
Canvas addHeroTile(const Canvas& parent, const Hero& hero, Point at,
                   const HeroTileOptions& options) {
    const Canvas tile = parent.group(
        at, options.name.empty() ? fmt::format("hero_{}", hero.unit_idx) : options.name);
    // The yellow frame needs both the option and `isbattle`, which is only as fresh as the last
    // refreshBattleFlags() before the hero was copied.
    tile.image(options.showParty && hero.isbattle ? "images/icon/frame_yellow.png"
                                                  : "images/icon/frame_hero_img_ia.png");
    addPortrait(tile, hero.s_img, {}, {.size = kPortraitSize});
    if (options.level) {
        addCaptionStrip(tile, fmt::format("Lv. {}", hero.u_lev), kLevelStrip);
    }
    addEvolutionFrame(tile, hero.u_buildup_lv);
    addEvolutionBadge(tile, hero.u_buildup_lv, kBadge);
    if (options.stars) {
        addClassStars(tile, hero.s_class, kStars, {.small = true, .align = Align::Left});
    }
    return tile;
}

Handle<Image> addSelectionFrame(const Canvas& parent, Point at) {
    const auto frame = parent.image("images/icon/frame_hero.png", at);
    // The frame lies over the tile it marks, so it must not take the taps meant for that tile.
    frame->touchable = false;
    return frame;
}

}  // namespace brimhold
