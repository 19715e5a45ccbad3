// The overlay in which one pet, the base, is enhanced by using up another, the material.
#pragma once

#include "core/numbers.h"
#include "heroes/pet/enhance/enhance_panel.h"
#include "heroes/pet/pet_overlay.h"
#include "heroes/pet/widgets/pet_grid.h"
#include "shell/routes/heroes.h"

namespace brimhold::heroes {

class EnhancePage : public PetOverlay {
public:
    EnhancePage(Game& game, route::PetUpgrade route) : PetOverlay(game), route_(route) {}

    void create() override;

private:
    void showPets();
    void tapped(const Pet& pet);
    void offerAsBase(const Pet& pet);
    void takeBack();
    void confirm();
    void send(const Pet& base, Id material, int price);
    void reveal(const Pet& base, bool success);
    void showOutcome(Id up_index);
    void close();

    route::PetUpgrade route_;
    // There is no material without a base.
    std::optional<Pet> base_;
    std::optional<Pet> material_;
    Handle<EnhancePanel> panel_;
    Handle<PetGrid> grid_;
};

}  // namespace brimhold::heroes
