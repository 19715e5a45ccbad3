// What both kinds of legacy engine draw on and draw with.
#pragma once

#include "combat/presentation/look_stage.h"
#include "core/random.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::legacy::battle {

using combat::kCommonEffectSheet;
using combat::Look;

// What things fade to before they are removed.
inline constexpr float kFaintAlpha = 0.1F;

// Destroying it ends every timer and tween of the battle and removes all that it drew. Do not do so
// from within one of its callbacks.
class Field : public combat::LookStage {
public:
    Field(const Canvas& parent, double speed);
    ~Field() override;

    Game& game() const { return root_.game(); }
    Scope& scope() override { return scope_; }
    combat::CombatArt& art() override { return art_; }
    // The speed step: the ticks that pass in one frame.
    double getSpeed() const { return speed_; }
    // How long a show of that length at speed 1 takes now.
    Millis scaled(Millis time) const { return time / speed_; }

    // The rules draw from the first source, the looks from the second.
    Random& chance() { return chance_; }
    Random& random() override { return random_; }

    // From back to front, all with the parent's origin.
    combat::ParticleGroup& floorParticles() const override { return *floorParticles_; }
    Group& unitLayer() const { return *units_; }
    Group& effectLayer() const { return *effects_; }
    Group& topLayer() const { return *top_; }

    // Plays the tween and removes the node. spring() does so along the elastic curve.
    void play(const Handle<Node>& node, Tween tween);
    void spring(const Handle<Node>& node, Tween tween);
    // Flies at that many pixels a tick. It ends the node's earlier flight, whose `onArrival` never
    // comes.
    void fly(Node& node, Point to, double pace, Action onArrival);
    // A key that names no effect is silence.
    void ePlay(std::string_view key) const;

protected:
    double speed_;

private:
    Canvas root_;
    Random chance_;
    Random random_;
    combat::CombatArt art_;
    Scope scope_;
    Handle<combat::ParticleGroup> floorParticles_;
    Handle<Group> units_;
    Handle<Group> effects_;
    Handle<Group> top_;
};

}  // namespace brimhold::legacy::battle
