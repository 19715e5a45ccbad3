/*
 * Builds the small pieces of the pet screens: a pet's tile, a slot that holds either such a tile
 * or a hint of two lines, and plates with a label and a value. PetSlot makes its tile with
 * addPetTile, and addPriceBox is addTermBox with a coin added. The boxes return the text of the
 * value, which the caller has to fill.
 */
#include "heroes/pet/widgets/pet_tile.h"

#include <fmt/core.h>

#include "common/heroes/pet_card.h"
#include "data/player_data.h"

namespace brimhold::heroes {
namespace {

constexpr Point kHintLine{0, 13};
constexpr float kHintWidth = 104;

// Within a box.
constexpr Point kTermLabel{-86, 0};
constexpr float kTermLabelWidth = 90;
constexpr Point kTermEnd{86, 0};
constexpr Point kCoin{-12, 0};

}  // namespace

Canvas addPetTile(const Canvas& parent, const Pet& pet) {
    // A copy, because the class of the specs replaces the one in the pet. An unknown kind keeps
    // the class it came with.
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
        // The button sits on the tile just made, so each new pet needs its own. onTap_ is not
        // moved from, as the next pet uses it again.
        canvas().button(tile_, onTap_, {.bounce = false});
    }
}

Handle<Text> addTermBox(const Canvas& parent, Point at, TextId label, std::string valueName) {
    parent.image("images/icon/box_pet_term.png", at);
    parent.text(
        label, at + kTermLabel,
        {.size = 20, .align = Align::Left, .fill = palette::kMuted, .maxWidth = kTermLabelWidth});
    // Aligned to the right, the value keeps its end at 86 and grows towards the label.
    return parent.text("", at + kTermEnd,
                       {.size = 23,
                        .bold = true,
                        .align = Align::Right,
                        .fill = palette::kGold,
                        .name = std::move(valueName)});
}

Handle<Text> addPriceBox(const Canvas& parent, Point at, TextId label) {
    const Handle<Text> price = addTermBox(parent, at, label, "price");
    parent.image("images/icon/box_gold.png", at + kCoin);
    return price;
}

}  // namespace brimhold::heroes
