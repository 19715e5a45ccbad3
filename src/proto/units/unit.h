// A fighter on the field. Its scene steps it each frame and approves its actions; the unit plays
// them, and ends each with one call of `stageTurnEndFunc`.
#pragma once

#include "proto/rules/targets.h"
#include "proto/units/unit_view.h"

namespace brimhold::proto {

class BattleTexts;
class SkillBar;
class Unit;

// Times are battle milliseconds.
struct BallFlight {
    Unit* target = nullptr;
    Unit* shooter = nullptr;
    Millis pumpInterval = 0;  // Between two puffs of its trail.
    Action onHit;
    Millis startDelay = 0;
    Action onDone;  // May launch the next flight.
    Millis afterDelay = 0;
};

// What the units of a battle share, and what they ask of its scene.
struct Battleground {
    explicit Battleground(Game& game) : workshop(game), chance(game.random.fork()) {}

    Workshop workshop;
    Random chance;  // For the rules.
    Roster roster;
    Handle<BattleTexts> texts;
    Action stageTurnEndFunc;
    std::function<void(BallFlight)> magicball_function;
};

class Unit : public Fighter {
public:
    // It stands at `home` in the layer `row`. All layers of a field share one origin.
    Unit(Battleground& ground, const UnitData& data, Group& row, Point home);

    void addSkillBar(Group& layer, int slot);
    void hideSkillbar();
    void setUIscale(float scale) { view_->statusBar().setScale(scale); }
    void setCharacterScale(float scale) { view_->setCharacterScale(scale); }
    // Turns it to the right.
    void flipY();

    void update(Step step);

    // A unit that has fallen by its own hand plays nothing more. These then go on at once, so that
    // its turn still ends.
    void idle();
    void swing(Action onEnd);
    void moveTo(Point destination, Action onArrival);
    // With sound and dust, until `gap` pixels are left.
    void dashAt(const Unit& target, float gap, Action onArrival);

    void aimAt(Unit& target);
    void hitFx(const Unit& attacker) { view_->hitFx(attacker, attacker.normal_); }

    Battleground& ground() const { return ground_; }
    UnitView& view() const { return *view_; }
    Point place() const { return view_->position(); }
    // Whether a point lies on the half of the field where this unit's opponents stand.
    bool isAcrossMiddle(Point point) const;

    void showAmount(Change change, double amount) override;
    void onEffectAdded(const Effect& effect) override { view_->addEffect(effect); }
    void onEffectRemoved(const Effect& effect) override { view_->removeEffect(effect); }
    void onDeath() override { view_->fadeAway(); }

    const Point initPos;
    const Handle<Group> originalGroup;

private:
    void startAction();
    void stepMove(double frames);

    Battleground& ground_;
    std::string s_img_;
    SplintDust dust_;
    Handle<UnitView> view_;
    Handle<SkillBar> skillBarView_;

    Unit* currentTarget_ = nullptr;
    Point normal_;
    std::optional<Point> attackPos_;  // Of the move under way.
    Action movingEndFunc_;
    double battletext_variance_ = 0;  // How far from the unit its next number may appear.
};

// For the fighters of a roster, which are units.
inline Unit& unitOf(Fighter& fighter) {
    return dynamic_cast<Unit&>(fighter);
}

// A basic attack, which its target may answer. Then the one who answers ends the turn.
void basicAttack(Unit& attacker);
// Casts the slot that the unit is ready for, up to the end of the turn. The gauge stays as it is.
void skillCast(Unit& caster);

}  // namespace brimhold::proto
