// A pet as it shows in a grid, and the slot into which one is put for enhancement or fusion.
#pragma once

#include "data/player/pets.h"
#include "shell/toolkit/widget.h"

namespace brimhold::heroes {

inline constexpr std::string_view kPetTileFrame = "images/icon/frame_brown.png";

// Around the origin. It is named "pet_" and its up_index.
Canvas addPetTile(const Canvas& parent, const Pet& pet);
// Says on a tile that the pet is in the party, in the arena team, or new.
void addPetTags(const Canvas& tile, const Pet& pet);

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

}  // namespace brimhold::heroes
