// A hero or a monster of the turn-based engine: its frame step, its bars and its death. Its actions
// are in actions.h.
#pragma once

#include "legacy/battle/turns/unit_engine.h"
#include "legacy/battle/view/bars.h"
#include "legacy/battle/view/combatant.h"
#include "legacy/battle/view/debris.h"
#include "legacy/battle/view/signs.h"

namespace brimhold::legacy::battle {

class Unit final : public Combatant {
public:
    Unit(UnitEngine& engine, UnitData record, Side side, int num);

    // Puts the unit where it stands between its attacks.
    void placeAt(Point place);
    Point home() const { return home_; }
    void stepHome() { view().x = home_.x; }
    // 1 on the player's side, which looks left, and -1 on the other.
    float facing() const { return side == Side::Player ? 1 : -1; }
    float imageWidth() const override { return shadowWidth_; }
    UnitEngine& engine() const { return engine_; }
    // For the scene's marks on a unit that the player leads. Auto-play keeps it empty.
    Group& autoLayer() const { return *autoLayer_; }

    // Once a frame, for the dead too.
    void update();
    void updateStat() override;

    // Both queue one of data.skillU. A tap is not asked about cooldown or MP.
    void clickSkill(Skill& skill);
    void checkSkill();

    void boom(Boom kind) { debris_.boom(kind, position()); }
    void blood() override { debris_.blood(side, position()); }
    void hillUp(Action done = {}, Crosses crosses = Crosses::White);
    // The red tint and the tremor of a wound.
    void wave();
    // `onWord` runs when the word is gone, and `onRecovered` when the unit has its size again.
    void showMiss(Action onWord, Action onRecovered = {});
    void showCounterWord(Action onGone);

    bool isAuto = false;  // Queues its own skills.
    // Which hit of this frame its next one is. Each lifts its number higher than the one before.
    int attacknum = 1;

private:
    void addShadow();
    void stepClocks();
    void stepEffects();
    void fireQueuedSkill();
    void stepGauge();
    void queue(Skill& skill);
    void unitDead();
    void raiseWord(std::string_view path, Action onGone);

    UnitEngine& engine_;
    Plate plate_;
    Debris debris_;
    Handle<Group> autoLayer_;
    Point home_;
    float shadowWidth_ = 0;
    Task tremor_;
    // The clocks of the steady MP gain and of regeneration.
    double gi_ = 1;
    double gi2_ = 1;
};

}  // namespace brimhold::legacy::battle
