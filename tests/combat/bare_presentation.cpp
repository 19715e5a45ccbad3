/*
 * Stands in for the battle's shows with plain timers, so that the engine can run without drawing.
 * Casts and impacts turn into callbacks on the engine's scope, after times scaled to its speed.
 * Pet attacks count their own clock in update, and pet buttons only keep whether they can be
 * pushed. Callers get all this through makeBarePresentation, and the engine must outlive what it
 * returns.
 */
#include "tests/combat/bare_presentation.h"

#include <utility>

#include "combat/combat_engine.h"
#include "combat/units/unit.h"

namespace brimhold::combat {
namespace {

constexpr Millis kTargetInterval = 100;
constexpr Millis kImpactTime = 500;
// Counted in speed per update, not in milliseconds: at speed 1 the hit comes with the 20th update,
// at speed 10 with the 2nd.
constexpr double kPetHitTime = 20;
constexpr double kPetAttackTime = 40;

class BareVisual : public StatusVisual {
public:
    void stepFrame() override {}
};

class BarePet : public PetAnimation {
public:
    PetType type() const override { return PetType::Normal; }
    void idle() override {}
    void setApposite() override {}

    void attack(PetAttack attack) override {
        attack_ = std::move(attack);
        clock_ = 0;
    }

    void update(double speed, double) override {
        clock_ += speed;
        if (attack_.onHit && clock_ >= kPetHitTime) {
            // The callback is emptied before it is called, so it fires once, and an attack that it
            // starts keeps its own callbacks.
            std::exchange(attack_.onHit, nullptr)();
        }
        if (attack_.onEnd && clock_ >= kPetAttackTime) {
            std::exchange(attack_.onEnd, nullptr)();
        }
    }

private:
    PetAttack attack_;
    double clock_ = 0;
};

class BareButton : public PetButton {
public:
    explicit BareButton(PetButtonOptions options) : func_(std::move(options.func)) {}

    void setActive(bool active) override { active_ = active; }
    // An inactive button does not call func_. An active one stays active if func_ returns false
    // and goes out if it returns true.
    void push() override { active_ = active_ && !func_(); }
    void update(double) override {}
    void setAttackGaugeRate(double) override {}
    void setPetLv(int) override {}

private:
    std::function<bool()> func_;
    bool active_ = false;
};

class BarePresentation : public Presentation {
public:
    explicit BarePresentation(CombatEngine& engine) : engine_(engine) {}

    void skillDirection(Travel travel) override {
        const int count = static_cast<int>(travel.targets.size());
        travel.fc(1, count == 1);
        for (int k = 2; k <= count; ++k) {
            // With three targets at speed 1, the calls come at 0, 100 and 200 ms, and only the
            // third is told that it is the last. The lambda copies fc because travel is gone by
            // then.
            engine_.scope().after(engine_.scaled(kTargetInterval) * (k - 1),
                                  [fc = travel.fc, k, count] { fc(k, k == count); });
        }
    }

    void skill(Impact impact) override {
        impact.start();
        engine_.scope().after(engine_.scaled(kImpactTime), impact.fc);
    }

    void particle(int, Actor&, ParticleGroup&) override {}
    void skillSound(int) override {}

    Handle<StatusVisual> statusVisual(const StatusLook&, Unit& unit) override {
        return unit.view().statusVisualGroup().add<BareVisual>();
    }

    Handle<PetAnimation> newFrameAnimation(Group& parent, const PetSpec&, const ActionGroup&,
                                           float) override {
        return parent.add<BarePet>();
    }

    Handle<PetButton> newPetButton(Group& parent, PetButtonOptions options) override {
        return parent.add<BareButton>(std::move(options));
    }

private:
    CombatEngine& engine_;
};

}  // namespace

std::unique_ptr<Presentation> makeBarePresentation(CombatEngine& engine) {
    return std::make_unique<BarePresentation>(engine);
}

}  // namespace brimhold::combat
