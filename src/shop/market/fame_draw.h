// The fame draw: a first roll wins honor for rubies, and a second multiplies it.
#pragma once

#include "shell/popups/modal.h"
#include "shop/market/fame_effects.h"
#include "shop/market/reel.h"
#include "shop/market/shortage.h"

namespace brimhold::shop {

class FameDraw : public Modal {
public:
    struct Options {
        Handle<FameEffects> effects;
        ShowTab showTab;
        Action onRolled;  // When the show of a roll is over.
    };

    FameDraw(Game& game, Options options);

private:
    void addButtons();
    void rollHonor();
    void rollMultiplier();
    void celebrate(int fame, int toHold);

    Options options_;
    Handle<Reel> honorReel_;
    Handle<Reel> multiplierReel_;
    Canvas cover_;           // Over the button of the second roll.
    int held_ = 0;           // What the first roll won, while it can still be multiplied.
    Handle<Group> blocker_;  // While a roll runs.
};

}  // namespace brimhold::shop
