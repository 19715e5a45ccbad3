// The nest: all the player's pets, one of them in detail, and their sale.
#pragma once

#include "heroes/pet/pet_overlay.h"
#include "heroes/pet/widgets/pet_grid.h"

namespace brimhold::heroes {

class NestPage : public PetOverlay {
public:
    using PetOverlay::PetOverlay;

    void create() override;

private:
    void showPets();
    void tapped(const Pet& pet);
    void showDetail(const Pet& pet);
    void addActions(const Pet& pet);
    void setMarking(bool marking);
    void fuse(const Pet& pet);
    void sellMarked();
    void offerSale(const std::vector<Pet>& pets);

    PetOrder order_ = PetOrder::ClassKindLevel;
    bool marking_ = false;  // A tap marks a pet for sale instead of showing it.
    Handle<PetGrid> grid_;
    Canvas detail_;
    Canvas saleButtons_;
};

}  // namespace brimhold::heroes
