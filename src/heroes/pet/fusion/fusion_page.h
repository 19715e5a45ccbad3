// The overlay in which two fully grown pets of one class become a new pet.
#pragma once

#include "heroes/pet/pet_overlay.h"
#include "heroes/pet/widgets/pet_grid.h"
#include "heroes/pet/widgets/pet_tile.h"
#include "shell/routes/heroes.h"

namespace brimhold::heroes {

class FusionPage : public PetOverlay {
public:
    FusionPage(Game& game, route::PetCompose route) : PetOverlay(game), route_(route) {}

    void create() override;

private:
    void addPanel(const Canvas& window);
    void showPets();
    void startAnew();
    void sortListed();
    void tapped(const Pet& pet);
    void chooseFirst(const Pet& pet);
    void place(const Pet& pet);
    void takeBack();
    int price() const;
    void confirm();
    void send();
    void reveal(const Pet& newPet);
    void present(const Pet& newPet);

    route::PetCompose route_;
    std::vector<Pet> chosen_;  // None, the first, or both. They are never listed.
    std::vector<Pet> listed_;
    std::array<Handle<PetSlot>, 2> slots_;
    Handle<PetGrid> grid_;
    Handle<Text> price_;
    Handle<Node> button_;
};

}  // namespace brimhold::heroes
