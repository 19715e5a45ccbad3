// What a turn-based and a real-time unit have in common: a body on the field, and active effects
// with their icons and status visuals.
#pragma once

#include <map>

#include "combat/presentation/status_visuals.h"
#include "combat/units/effect_icons.h"
#include "legacy/battle/rules/fighter.h"
#include "legacy/battle/view/body.h"
#include "legacy/battle/view/field.h"

namespace brimhold::legacy::battle {

class Combatant : public Fighter, public combat::Bearer {
public:
    Combatant(const Combatant&) = delete;
    Combatant& operator=(const Combatant&) = delete;

    Group& view() const { return *view_; }
    Point position() const override { return view_->position(); }
    bool isAlive() const override { return live; }
    Body& body() const { return *body_; }

    // Adds the effect and its icon.
    EffectId afflict(ActiveEffect effect);
    // Gives the effect its status visual, unless it has ended meanwhile. The visual goes with it.
    void addVisual(EffectId id, const combat::StatusLook& look);
    void faint(const Fighter& attacker);
    // Rebuilds the icons.
    void buffCheck();

    // Clamps HP and MP, redraws the bars, and lets a unit without HP die.
    virtual void updateStat() = 0;
    virtual void blood() = 0;

protected:
    // The gauge starts somewhere between 1 and the unit's speed.
    Combatant(Field& field, UnitData record, Side side, int num);

    // Holds the body and whatever shakes with it.
    Canvas trunk() const { return {field_.game(), trunk_}; }
    // Each engine stacks its layers in an order of its own, and calls these two in their turn.
    void addIconLayer(Point at, std::optional<float> popFrom);
    void addVisualLayer();

    void stepVisuals();
    void removeVisuals();
    // Gives back t_hp and t_mp.
    void regenerate();

    // The steps of the effect at that place in the list. A tick may kill.
    void tickIfDue(std::size_t index);
    void apply(std::size_t index);
    void age(std::size_t index);
    void expire(std::size_t index);

    double breath_;

private:
    Field& field_;
    Handle<Group> view_;
    Handle<Group> trunk_;
    Handle<Body> body_;
    Handle<combat::EffectIcons> icons_;
    Handle<Group> visualLayer_;
    std::map<EffectId, Handle<combat::StatusVisual>> visuals_;
};

}  // namespace brimhold::legacy::battle
