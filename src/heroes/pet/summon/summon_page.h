// The overlay in which eggs are bought and hatched.
#pragma once

#include "heroes/pet/pet_overlay.h"
#include "heroes/pet/rules.h"

namespace brimhold::heroes {

class SummonPage : public PetOverlay {
public:
    using PetOverlay::PetOverlay;

    void create() override;

private:
    void showTickets();
    void confirm(const SummonOffer& offer, Draw draw);
    void summon(const SummonOffer& offer, Draw draw);
    bool canPayFor(const PetGachaSpec& offer, Draw draw);
    void hatch(Egg egg, const std::vector<Pet>& pets, bool batch);

    Canvas tickets_;
};

}  // namespace brimhold::heroes
