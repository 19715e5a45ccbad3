// The bar along the bottom of a battle of nine, into which the skills on offer fly. The heroes of
// such a battle cast nothing else.
#pragma once

#include <vector>

#include "battle/rules/skill_offers.h"
#include "shell/toolkit/widget.h"

namespace brimhold::combat {
class CombatEngine;
}

namespace brimhold::battle {

class SkillOfferBar : public Widget {
public:
    SkillOfferBar(Game& game, combat::CombatEngine& engine);

    void showSlotFrames();

    // From a draw that placed icons until a cast, or until the last of them has lapsed.
    bool isUp() const { return isUp_; }
    // Replaces the icons by a new offer. False when nobody can cast; `onLanded` does not run then.
    bool draw(Action onLanded);
    // A hero has begun to cast.
    void flyAway();
    // The battle is over: the slot frames go too, to make room for the result's buttons.
    void close();
    // Keeps that hero's icons in step with it.
    void refresh(const combat::Fighter& hero);

    // Casts one of the icons, if there is any. Those that have flown away still count.
    void castOne(AutoPick style);

private:
    struct Icon {
        Offer offer;
        Handle<Node> image;
        Handle<Node> combo;
    };

    void addIcon(const Offer& offer);
    void cast(const Offer& offer);
    void flash(Point at);
    void spinAway(const Icon& icon);
    void showCombo(const Icon& icon);

    combat::CombatEngine& engine_;
    Canvas frames_;
    Canvas images_;
    Canvas combos_;
    std::vector<Icon> icons_;
    bool isUp_ = false;
};

}  // namespace brimhold::battle
