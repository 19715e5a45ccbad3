// The place of an editor where the party's pet stands: locked, empty, or the pet's card.
#pragma once

#include <array>
#include <functional>

#include "core/numbers.h"
#include "shell/toolkit/widget.h"

namespace brimhold::formation {

struct PetSlotOptions {
    Point at;
    std::array<Words, 2> captions;  // The two lines on the empty box.
    Words locked;
    Words offerSummon;          // For a player without any pet.
    bool summonAsPage = false;  // The summoning replaces the lobby too, not only the editor.
};

class PetSlot : public Widget {
public:
    using OnChange = std::function<void(Id up_index)>;

    PetSlot(Game& game, PetSlotOptions options, OnChange onChange);

    // 0 shows the empty box.
    void show(Id up_index);

private:
    void addEmptyBox();
    void choose(Id petInUse);

    PetSlotOptions options_;
    OnChange onChange_;
};

// The box of a player to whom pets have not come yet. A tap tells when they do.
void addLockedPetBox(const Canvas& parent, const Words& message);

}  // namespace brimhold::formation
