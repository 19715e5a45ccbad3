// The compendium: every kind of pet by class, and the rubies for raising one to its top level.
#pragma once

#include "common/widgets/tap_list.h"
#include "heroes/pet/pet_overlay.h"
#include "heroes/pet/rules.h"

namespace brimhold::heroes {

class BookPage : public PetOverlay {
public:
    using PetOverlay::PetOverlay;

    void create() override;

private:
    void showSections();
    void addCell(const Canvas& cell, const PetSpec& kind, BookState state);
    void addRewardButton(const Canvas& cell, int pet_index);
    void pop(const Handle<Node>& node, float from, float to);
    void showDetails(const PetSpec& kind);
    void claim(int pet_index);

    Handle<TapList> list_;
};

}  // namespace brimhold::heroes
