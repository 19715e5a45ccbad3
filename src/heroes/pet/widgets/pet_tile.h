// A pet as it shows in a grid, the slot into which one is put for enhancement or fusion, and the
// boxes for the terms.
#pragma once

#include "data/player/pets.h"
#include "shell/toolkit/widget.h"

namespace brimhold::heroes {

inline constexpr std::string_view kPetTileFrame = "images/icon/frame_brown.png";

// Around the origin. It is named "pet_" and its up_index.
Canvas addPetTile(const Canvas& parent, const Pet& pet);

struct PetSlotOptions {
    std::array<TextId, 2> hint;  // The two lines of an empty slot.
    Color hintColor = palette::kCream;
    Action onTap;  // For a tap on its pet.
    std::string name;
};

class PetSlot : public Widget {
public:
    PetSlot(Game& game, Point at, PetSlotOptions options);

    // Null empties it.
    void show(const Pet* pet);
    // Empty while the slot is.
    Handle<Group> tile() const { return tile_; }

private:
    Action onTap_;
    Canvas hint_;
    Canvas tile_;
};

// A label on a plate, and the text for its value, which is still empty.
Handle<Text> addTermBox(const Canvas& parent, Point at, TextId label, std::string valueName);
// The same for a price in gold.
Handle<Text> addPriceBox(const Canvas& parent, Point at, TextId label);

}  // namespace brimhold::heroes
