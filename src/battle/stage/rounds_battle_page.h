// What the stage and the tower battles share: the party of four against rounds of monsters, who
// carry gold, experience and items.
#pragma once

#include "battle/scene/battle_page.h"

namespace brimhold::battle {

class RoundsBattlePage : public BattlePage {
public:
    using BattlePage::BattlePage;

protected:
    bool readRecord(const Json& record) override;
    void setUpSides() override;
    void open() override;
    void finish(Outcome outcome) final;

    // The last round is won, or the party has fallen.
    virtual void win() = 0;
    virtual void lose() = 0;

    // Brings the whole party back, fresh, against the monsters that are left.
    void revive();
    // The top bar takes the name tag's place above a result.
    void showTopBar(bool show);
    // The result of a win with its gold and items. `stamped` lets them land one after another.
    Canvas showSpoils(bool stamped);

    std::vector<Enemy> enemies_;
    Earning gold_;
    Earning experience_;
    Canvas nameTag_;

private:
    void addRound();
    void startNextRound();
    // None after the last.
    std::optional<int> roundAfter(int round) const;

    int round_ = 0;
};

}  // namespace brimhold::battle
