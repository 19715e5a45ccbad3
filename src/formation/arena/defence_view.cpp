/*
 * Draws the player's arena team as it is stored at the moment of the call: four stands, the heroes
 * on them with their name plates, and the pet. Nothing here follows later changes; the caller gets
 * the whole view as one group, which ArenaPage removes and builds again after each load.
 */
#include "formation/arena/defence_view.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/heroes/pet_card.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "formation/pets/pet_slot.h"
#include "formation/rules/party_rules.h"
#include "shell/game.h"
#include "texts/arena.h"

namespace brimhold::formation {
namespace {

// From the middle of the screen, from the back to the front.
struct Stand {
    // Compared with Hero::s_num, so it counts from 1.
    int slot = 0;
    Point base;
    Point stand;
};
// Slot 2 at height 0 is drawn first and slot 3 at 160 last, so that nearer heroes cover those
// behind.
constexpr std::array<Stand, kPartySize> kStands{{{2, {180, 0}, {180, 0}},
                                                 {1, {50, 80}, {50, 50}},
                                                 {4, {310, 80}, {310, 50}},
                                                 {3, {180, 160}, {180, 130}}}};
constexpr Point kPet{412, 150};
constexpr float kPetScale = 0.85F;
constexpr std::string_view kPetBox = "images/icon/box_arrange_summons.png";

// For slot 3, with its base at {180, 160}, the plate lies at {180, -11}, close to the base of slot
// 2 at {180, 0}.
constexpr Point kNamePlate{0, -171};  // From a hero's base.
constexpr Size kNamePlateSize{164, 26};
constexpr float kLevelRight = -32;
constexpr float kNameLeft = -27;
// The name runs from -27 to 75 at most, inside the plate's right edge at 82.
constexpr float kNameWidth = 102;
// Points at the head below, since the plate of the front hero lies at the feet of the back one.
constexpr Point kPointer{0, 17};
constexpr float kPointerScale = 0.55F;

void addNamePlate(const Canvas& plate, const Hero& hero) {
    // Drawn before the plate, which covers its upper part.
    plate.image("images/tutorial/button_next.png", kPointer, {.scale = kPointerScale});
    plate.image("images/menu/box_hero_name_level.png", {}, {.size = kNamePlateSize});
    plate.text(fmt::format("Lv.{}", hero.u_lev), {kLevelRight, 0},
               {.size = 16, .align = Align::Right, .fill = palette::kYellow});
    plate.text(hero.s_name, {kNameLeft, 0},
               {.size = 18, .bold = true, .align = Align::Left, .maxWidth = kNameWidth});
}

void addPet(const Canvas& slot) {
    const PlayerData& data = slot.game().data;
    slot->setScale(kPetScale);
    // The lock is checked first, so a marked arena pet does not show while the slot is locked.
    if (!isPetSlotOpen(data)) {
        addLockedPetBox(slot, text::arena::kPetLocked);
    } else if (const std::optional<Pet> pet = data.pets.arenaPet()) {
        petImgMake(slot, *pet);
    } else {
        slot.image(kPetBox);
    }
}

}  // namespace

Canvas addDefenceView(const Canvas& parent) {
    Canvas view = parent.group(parent.game().screen.center(), "team");
    // Stands and figures get their own groups before the loop, and the plates join the view after
    // them. So no figure covers a plate and no stand covers a figure, whatever the slot.
    const Canvas stands = view.group();
    const Canvas figures = view.group();
    const std::vector<Hero> heroes = parent.game().data.heroes.all();
    for (const Stand& place : kStands) {
        stands.image("images/menu/image_arena_arrange.png", place.stand);
        const auto hero = std::ranges::find(heroes, place.slot, &Hero::s_num);
        // A slot without a hero shows its bare stand.
        if (hero != heroes.end()) {
            addHeroFigure(figures, hero->s_img, place.base);
            addNamePlate(
                view.group(place.base + kNamePlate, fmt::format("defender_{}", place.slot)), *hero);
        }
    }
    addPet(view.group(kPet, "arena_pet"));
    return view;
}

}  // namespace brimhold::formation
