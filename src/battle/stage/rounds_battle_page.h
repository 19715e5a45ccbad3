// What the stage and the tower battles share: the party of four against rounds of monsters, who
// carry gold, experience and items.
#pragma once

#include "battle/scene/battle_page.h"

namespace brimhold::battle {

// From the middle of the screen.
inline constexpr float kDefeatButtonsY = -20;

class RoundsBattlePage : public BattlePage {
public:
    using BattlePage::BattlePage;

protected:
    bool readRecord() override;
    void setUpSides() override;
    void open() override;
    void finish(Outcome outcome) final;

    // The last round is won, or the party has fallen.
    virtual void win() = 0;
    virtual void lose() = 0;
    // The player has tapped one of the spoils.
    virtual void showDrop(const Drop& /*drop*/) {}

    // Brings the whole party back, fresh, against the monsters that are left.
    void revive();
    // The top bar takes the name tag's place above a result.
    void showBarForTag(bool show);
    // The result of a win with its gold and items. `stamped` lets them land one after another.
    Canvas showSpoils(bool stamped);
    // The result of a loss, with a board for buttons at kDefeatButtonsY.
    Canvas showDefeat(bool stamped);

    RoundsRecord record_;
    Canvas nameTag_;

private:
    void addRound();
    void startNextRound();
    // None after the last.
    std::optional<int> roundAfter(int round) const;

    int round_ = 0;
};

}  // namespace brimhold::battle
