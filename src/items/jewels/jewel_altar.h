// The left half of the jewel workbench: the target above, and three places for its materials below.
#pragma once

#include "items/jewels/jewel_choice.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

class JewelAltar : public Widget {
public:
    static constexpr Millis kMergeTime = 1500;

    // These run when the player taps the target or the pick in a place, from 0.
    JewelAltar(Game& game, Action onTarget, std::function<void(int place)> onPick);

    void show(const JewelChoice& choice);
    // The materials burn away while the target sparkles.
    void merge();

private:
    void addTarget(const Item& jewel);
    void addPick(const Item& jewel, int place);
    void light(bool lit);

    Action onTarget_;
    std::function<void(int)> onPick_;
    Handle<Image> glow_;
    bool lit_ = false;
    Canvas jewels_;
    Canvas effects_;
    std::vector<Handle<Image>> materials_;
};

}  // namespace brimhold::items
