// The earlier presentation of skills. It plays the looks of combat/presentation on a stage of its
// own, with a few differences, for any engine whose units are actors. Dormant: nothing calls it.
#pragma once

#include "combat/presentation/presentation.h"
#include "shell/toolkit/widget.h"

namespace brimhold::legacy {

// It is itself the layer of all that flies, so add it above the field and at the field's origin.
// Removing it ends every cast, without callbacks.
class SkillMaker final : public Widget, private combat::SkillStage {
public:
    explicit SkillMaker(Game& game);

    // The scene that shakes. It has to outlive the casts.
    void setS(combat::BattleScene& scene) { scene_ = &scene; }
    // Positive. It holds for the tweens and timers that start from now on.
    void setSpeed(double speed) { speed_ = speed; }
    // The layer of frost and falling rocks.
    void setGroup(Group& group) { sgr = group; }

    // Once for each cast; it does nothing without a target. The dashes of images 480000, 570000 and
    // 580000 call every target the last.
    void skillDirection(combat::Travel travel);
    // Once for each target: the skill's sound and its look.
    void skill(combat::Impact impact);
    // From within the impact's `start`.
    void particle(int image, combat::Actor& unit, combat::ParticleGroup& into);
    void skillSound(int s_skill);

    Scope& scope() override { return Widget::scope(); }

    Handle<Group> sgr;

private:
    combat::CombatArt& art() override { return art_; }
    Random& random() override { return random_; }
    combat::ParticleGroup& floorParticles() const override { return *floorParticles_; }
    Game& game() const override { return game_; }
    const combat::SkillLooks& looks() const override;
    double getSpeed() const override { return speed_; }
    void shake(combat::Shake shake) override;
    Group& effectLayer() const override { return sgr ? *sgr : *top_; }
    Group& topLayer() const override { return *top_; }

    combat::CombatArt art_;
    Random random_;
    combat::BattleScene* scene_ = nullptr;
    double speed_ = 1.4;
    Handle<combat::ParticleGroup> floorParticles_;
    Handle<Group> top_;
};

}  // namespace brimhold::legacy
