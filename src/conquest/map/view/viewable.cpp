/*
 * Draws one cell in layers: the picture of its castle or land, a light for the highlight, the
 * signs of its owner, and the portraits of its defenders in a separate layer. Each call to show
 * compares the new type, cell and markers with the remembered ones and rebuilds only the layers
 * concerned. Since the portraits are not children of the viewable, place has to move and hide them
 * along with it.
 */
#include "conquest/map/view/viewable.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/widgets/guild_flag.h"
#include "conquest/map/view/camera.h"
#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold::conquest {
namespace {

// From the middle of the cell.
constexpr Point kPictureFoot{0, 48};
constexpr Point kDove{-26.88, 11.52};
constexpr Point kHammer{26.88, 11.52};
constexpr Point kRing{0, 11.52};
constexpr Point kFlag{23.04, -44.16};
constexpr std::array<Point, 4> kMonsters{
    {{-49.92, -44.16}, {-49.92, -3.84}, {49.92, -44.16}, {49.92, -3.84}}};
constexpr std::array<Point, 4> kHeroes{{{-50, -40}, {-50, 0}, {50, -40}, {50, 0}}};

constexpr Point kPoleBelowFlag{0, 10};

constexpr float kSignScale = 0.4F;
constexpr float kRingScale = 1.2F;
constexpr float kFlagTilt = -6;
constexpr std::string_view kBacking = "images/button/bg_button_73x73.png";

struct Ring {
    std::string_view file;
    std::string_view name;
};

// In the order of the owner types.
constexpr std::array<Ring, 4> kRings{{{"images/icon/icon_circle_blue.png", "own_castle"},
                                      {"images/icon/icon_circle_red.png", "rival_castle"},
                                      {"images/icon/icon_circle_green.png", "guild_castle"},
                                      {"images/icon/icon_circle_yellow.png", "free_castle"}}};

struct HighlightLook {
    Color tint;
    std::string_view light;  // Laid over the tinted cell, which would only look dark without it.
    float strength = 1;
};

// In the order of the highlights.
constexpr std::array<HighlightLook, 4> kHighlightLooks{
    {{kWhite, ""},
     {{1, 0.1, 0.1}, "images/ctfsprite/cell_selected.png"},
     {{0.4, 0.4, 1}, "images/ctfsprite/cell_in_range.png"},
     {{0.7, 0.7, 1}, "images/ctfsprite/cell_in_range.png", 0.7F}}};

}  // namespace

Viewable::Viewable(Game& game, TilePictures& pictures, Canvas heroLayer)
    : canvas_(game, *this), pictures_(pictures), heroLayer_(std::move(heroLayer)) {
    touchable = false;
    base_ = add<Image>(nullptr, kPictureFoot);
    // The anchor is the middle of the lower edge, so a taller picture rises from the same foot.
    base_->setAnchor(0.5F, 1);
}

// Call this before setHighlight: a new picture resets the highlight, and the attack icon depends
// on the markers stored here.
void Viewable::show(Cell cell, const Tile& tile, const Markers& markers) {
    const bool moved = cell != cell_;
    // The level comes from the markers and not from the tile, because for the player's own castles
    // markersOf takes it from the war state. A raised wall thus changes the type and with it the
    // picture.
    const TileType type = tile.castle ? castleType(markers.wall_lv) : tile.terrain;
    // Until a cell has shown something, it does not make up land that is still on its way.
    if (type != type_ || (moved && base_->texture())) {
        type_ = type;
        base_->setTexture(pictures_.pick(type_, cell));
        // The old highlight belonged to what stood here before. Whoever highlights cells must set
        // it again after such a change.
        setHighlight(Highlight::Plain);
        name = tile.castle ? fmt::format("castle_{}_{}", tile.castle->ucc_x, tile.castle->ucc_y)
                           : std::string();
    }
    cell_ = cell;
    // Signs and portraits are rebuilt together, even if only one marker differs. Moving to a cell
    // with equal markers keeps both.
    if (markers != markers_) {
        markers_ = markers;
        showMarkers();
        showHeroes();
    }
}

void Viewable::place(Point at, bool onScreen) {
    setPosition(at);
    visible = onScreen;
    if (heroes_) {
        heroes_->setPosition(at);
        heroes_->visible = onScreen;
    }
}

void Viewable::setHighlight(Highlight highlight, bool target) {
    highlight_ = highlight;
    const HighlightLook& look = kHighlightLooks.at(static_cast<std::size_t>(highlight));
    base_->tint = look.tint;
    // The old light goes first, so that repeated calls do not pile up lights.
    light_.remove();
    // Without a light the tint is the whole highlight, and `target` has no effect.
    if (look.light.empty()) {
        return;
    }
    light_ = canvas_.group();
    // Index 1 is just above the picture, which the constructor added first. Appended at the end,
    // the light would cover the signs.
    insert(1, *light_);
    light_.image(look.light, {}, {.alpha = look.strength});
    if (target && !markers_.showDove) {
        light_.image("images/ctfsprite/target_glow.png");
        light_.image("images/icon/icon_attack.png");
    }
}

Box Viewable::localBounds() const {
    return Box::around({}, kCellSize);
}

void Viewable::showMarkers() {
    // Removing the group takes the garrison and the flag with it, as they are drawn inside it.
    // Land without an owner then stays bare.
    signs_.remove();
    if (markers_.ownertype == OwnerType::Terrain) {
        return;
    }
    signs_ = canvas_.group();
    if (markers_.showDove) {
        signs_.image("images/button/icon_dove.png", kDove, {.scale = kSignScale});
    }
    if (markers_.showBuild) {
        signs_.image("images/button/icon_build.png", kHammer, {.scale = kSignScale});
    }
    // Terrain has no ring and has already returned, hence the minus one: owner type 1 takes entry
    // 0, the blue ring. A new owner type needs an entry here, or `at` throws.
    const Ring& ring = kRings.at(static_cast<std::size_t>(markers_.ownertype) - 1);
    signs_.image(ring.file, kRing, {.scale = kRingScale, .name = std::string(ring.name)});
    if (markers_.scgf_idx > 0) {
        const Canvas flag = signs_.group(kFlag);
        flag->rotation = kFlagTilt;
        flag.image("images/ctfsprite/flag_pole.png", kPoleBelowFlag);
        addGuildFlag(flag, {}, markers_.scgf_idx, {.scale = 0.5F, .patternScale = 0.6F});
    }
    addGarrison(markers_.showMonster);
}

void Viewable::addGarrison(int md_idx) {
    const auto* party = monsterParty(canvas_.game().data.specs.getConquerMonsterDepoly(), md_idx);
    // An index without a party draws nothing, not even the backings.
    if (party == nullptr) {
        return;
    }
    const Canvas garrison = signs_.group({}, "garrison");
    for (std::size_t slot = 0; slot < kMonsters.size(); ++slot) {
        garrison.image(kBacking, kMonsters[slot], {.scale = 0.48F, .alpha = 0.65F});
        garrison.serverImage(party->images[slot] + ".png", kMonsters[slot], {.scale = 0.43F});
    }
}

void Viewable::showHeroes() {
    heroes_.remove();
    std::size_t shown = 0;
    for (const Id unit_idx : markers_.heroes) {
        // Empty places and heroes missing from the player's data are both skipped.
        const auto hero = unit_idx != 0 ? canvas_.game().data.heroes.find(unit_idx) : std::nullopt;
        if (!hero) {
            continue;
        }
        // The group is made with the first hero found, so cells without defenders add nothing to
        // the shared layer. It starts at the viewable's position, and place moves it from then on.
        if (!heroes_) {
            heroes_ = heroLayer_.group(position(), "defenders");
        }
        // Counts the heroes drawn, not the slots, so gaps close up: units 0, 7, 0, 9 take places 0
        // and 1.
        const Point at = kHeroes.at(shown++);
        heroes_.image(kBacking, at, {.size = Size{45, 45}, .alpha = 0.7F});
        addPortrait(heroes_, hero->s_img, at, {.size = Size{38, 38}, .alpha = 0.9F});
    }
}

}  // namespace brimhold::conquest
