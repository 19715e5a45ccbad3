// All that the looks of skills and status effects know of a battle: the stage on which they play,
// and the actors whom they play on. Any engine that offers these can show them.
#pragma once

#include <string_view>

#include "combat/battle_scene.h"
#include "combat/combat_art.h"
#include "combat/particles.h"
#include "engine/time/scope.h"

namespace brimhold::combat {

struct SkillLooks;

// Enough of a stage for status visuals, sprays and runs of frames.
class LookStage {
public:
    virtual ~LookStage() = default;

    // Owns every timer and tween of the looks.
    virtual Scope& scope() = 0;
    virtual CombatArt& art() = 0;
    virtual Random& random() = 0;
    // Particles on the ground that outlive their maker.
    virtual ParticleGroup& floorParticles() const = 0;
};

// The stage of travels, impacts and bursts.
class SkillStage : public LookStage {
public:
    virtual Game& game() const = 0;
    virtual const SkillLooks& looks() const = 0;
    virtual double getSpeed() const = 0;
    virtual void shake(Shake shake) = 0;
    // Both have the coordinates of the field; the second lies above the first.
    virtual Group& effectLayer() const = 0;
    virtual Group& topLayer() const = 0;

    // How long a show of that length at speed 1 takes now.
    Millis scaled(Millis time) const { return time / getSpeed(); }
    // An empty key is silence.
    void ePlay(std::string_view key) const;
};

// Enough of an actor to carry status visuals. It has to outlive them.
class Bearer {
public:
    virtual ~Bearer() = default;

    // On the field: the middle of the figure, about 100 px above its feet.
    virtual Point position() const = 0;
    virtual bool isAlive() const = 0;
    // The horizontal scale of its shadow, by which status visuals size themselves.
    virtual float imageWidth() const = 0;
};

enum class Pose { Attack, Skill, Move, Idle };

// A caster or a target of skills. It stays valid, with its view, while the stage's scope runs.
class Actor : public Bearer {
public:
    // The node to move and to draw into.
    virtual Group& view() const = 0;
    virtual Side team() const = 0;
    // Its particles, in the coordinates of the field. The actor steps them.
    virtual ParticleGroup& hitEffectGroup() const = 0;
    virtual void strikePose(Pose pose) = 0;

    Point position() const final { return view().position(); }
    // The horizontal scale of its figure: 1 for the player's side, which looks left, else -1.
    float facing() const { return team() == Side::Player ? 1 : -1; }
};

}  // namespace brimhold::combat
