#include "heroes/pet/widgets/pet_tile.h"

#include <fmt/core.h>

#include "common/heroes/pet_card.h"
#include "data/player_data.h"
#include "heroes/pet/rules.h"

namespace brimhold::heroes {
namespace {

constexpr Point kTeamTag{-33, 23};
// Each of two tags moves this far aside.
constexpr Point kTagShift{0, 10};
constexpr Point kNewTag{33, 36};  // Below the tick of a marked tile.
constexpr Point kHintLine{0, 13};
constexpr float kHintWidth = 104;

}  // namespace

Canvas addPetTile(const Canvas& parent, const Pet& pet) {
    Pet shown = pet;
    if (const PetSpec* kind = parent.game().data.specs.getPetInfo(pet.pet_index)) {
        shown.pet_class = kind->pet_class;
    }
    return petImgMake(parent, shown, {},
                      {.box = std::string(kPetTileFrame),
                       .inUse = false,
                       .levelLabel = "Lv. ",
                       .name = fmt::format("pet_{}", pet.up_index)});
}

void addPetTags(const Canvas& tile, const Pet& pet) {
    const bool inParty = isFormationPet(tile.game().data, pet);
    const Point shift = inParty && pet.is_arena ? kTagShift : Point{};
    if (inParty) {
        tile.image("images/icon/text_arrange_battle.png", kTeamTag - shift);
    }
    if (pet.is_arena) {
        tile.image("images/icon/text_arrange_arena.png", kTeamTag + shift);
    }
    if (pet.isnew) {
        tile.image("images/icon/text_new.png", kNewTag);
    }
}

PetSlot::PetSlot(Game& game, Point at, PetSlotOptions options)
    : Widget(game, at), onTap_(std::move(options.onTap)) {
    name = options.name;
    canvas().image("images/icon/box_pet_slot.png");
    hint_ = canvas().group({}, "hint");
    const TextOptions line{
        .size = 21, .bold = true, .fill = options.hintColor, .maxWidth = kHintWidth};
    hint_.text(options.hint[0], kHintLine * -1, line);
    hint_.text(options.hint[1], kHintLine, line);
}

void PetSlot::show(const Pet* pet) {
    tile_.remove();
    hint_->visible = pet == nullptr;
    if (pet != nullptr) {
        tile_ = addPetTile(canvas(), *pet);
        canvas().button(tile_, onTap_, {.bounce = false});
    }
}

}  // namespace brimhold::heroes
