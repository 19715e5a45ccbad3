/*
 * Joins the interface through which a battle asks for its looks to the functions and nodes that
 * make them. Each call is passed on together with the engine, and descriptions taken by value are
 * moved along, so that their callbacks are handed over and not kept here. No state is held between
 * calls apart from the reference to the engine.
 */
#include "combat/presentation/presentation.h"

#include "combat/combat_engine.h"
#include "combat/presentation/pets/cooldown_button.h"
#include "combat/presentation/pets/pet_figure.h"
#include "combat/presentation/skills/bursts.h"
#include "combat/presentation/skills/impacts.h"
#include "combat/presentation/skills/skill_sounds.h"
#include "combat/presentation/skills/travels.h"
#include "combat/presentation/status_visuals.h"
#include "combat/units/unit.h"

namespace brimhold::combat {
namespace {

class FullPresentation : public Presentation {
public:
    explicit FullPresentation(CombatEngine& engine) : engine_(engine) {}

    void skillDirection(Travel travel) override { playTravel(engine_, std::move(travel)); }
    void skill(Impact impact) override { playImpact(engine_, std::move(impact)); }
    void particle(int image, Actor& unit, ParticleGroup& into) override {
        playBurst(engine_, image, unit, into);
    }
    void skillSound(int s_skill) override { playSkillSound(engine_, s_skill); }

    Handle<StatusVisual> statusVisual(const StatusLook& look, Unit& unit) override {
        const UnitView& view = unit.view();
        // The layer follows from the look alone, so a new look needs no change here as long as
        // liesOnGround knows it.
        Group& layer = liesOnGround(look) ? view.backEffectGroup() : view.statusVisualGroup();
        return addStatusVisual(engine_, look, unit, layer);
    }

    Handle<PetAnimation> newFrameAnimation(Group& parent, const PetSpec& pet,
                                           const ActionGroup& motions, float scale) override {
        return parent.add<PetFigure>(engine_, pet, motions, scale);
    }

    Handle<PetButton> newPetButton(Group& parent, PetButtonOptions options) override {
        return parent.add<CooldownButton>(engine_, std::move(options));
    }

private:
    CombatEngine& engine_;
};

}  // namespace

// The result keeps a reference to the engine and must not outlive it.
std::unique_ptr<Presentation> makePresentation(CombatEngine& engine) {
    return std::make_unique<FullPresentation>(engine);
}

}  // namespace brimhold::combat
