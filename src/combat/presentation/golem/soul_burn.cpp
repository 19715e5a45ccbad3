// Circles that open under the heroes, and draw a ghost out of each.
#include "combat/combat_engine.h"
#include "combat/presentation/golem_skill.h"
#include "combat/presentation/spray.h"
#include "combat/units/unit.h"

namespace brimhold::combat {
namespace {

constexpr Point kCirclePlace{0, 50};  // From the unit.
constexpr float kCircleScale = 0.5F;
constexpr float kCircleFlattening = 0.5F;
constexpr double kFastestSpin = 5;

// Heights above the circle.
constexpr float kGhostStart = 100;
constexpr float kGhostHover = 120;
constexpr float kGhostEnd = 200;
// The ghosts move by tweens, for which a time unit is this long.
constexpr Millis kUnitTime = 16;
constexpr double kSwirlShare = 0.9;

class SoulBurn : public GolemSkill {
public:
    using GolemSkill::GolemSkill;

    void setfloorgroup(Group& floor) override {
        while (circles_.size() < kMostTargets) {
            const Handle<Group> base = floor.addGroup();
            base->yScale = kCircleFlattening;
            base->visible = false;
            // The mask is on the group, so that it stands still while the runes turn.
            base->setMask({.texture = engine_.art().texture("images/effect/spinmask.png")});
            circles_.push_back(
                {.base = base,
                 .runes = engine_.art().image(*base, picture::kInnerCircle,
                                              {.scale = kCircleScale, .alpha = 0.85}),
                 .spin = engine_.random().real(0, kFastestSpin)});
        }
    }

    void setTarget(const std::vector<Unit*>& units) override {
        for (std::size_t i = 0; i < std::min(units.size(), circles_.size()); ++i) {
            SoulCircle& circle = circles_[i];
            circle.base->setPosition(units[i]->position() + kCirclePlace);
            circle.base->visible = true;
            circle.base->alpha = 0;
            // A cast that was cut short has left its ghost.
            circle.ghost.remove();
            circle.ghost =
                engine_.art().serverImage(*this, units[i]->data.s_img + "_1.png",
                                          {.at = circle.base->position() - Point{0, kGhostStart},
                                           .scale = 0.6,
                                           .alpha = 0.8,
                                           .blend = Blend::Add});
        }
    }

private:
    struct SoulCircle {
        Handle<Group> base;
        Handle<Image> runes;
        double spin;  // Degrees in a time unit.
        Handle<Image> ghost{};
    };

    void beginCharge(double length) override {
        for (const SoulCircle& circle : circles_) {
            if (circle.ghost) {
                engine_.scope().tween(
                    circle.ghost, {.y = circle.base->y - kGhostHover, .time = length * kUnitTime});
            }
        }
    }

    void beginRelease(double length) override {
        for (const SoulCircle& circle : circles_) {
            if (circle.ghost) {
                burn(circle.ghost, circle.base->y - kGhostEnd, length * kUnitTime);
            }
        }
    }

    void burn(const Handle<Image>& ghost, float endY, Millis time) {
        Scope& scope = engine_.scope();
        scope.cancelTweens(ghost);
        scope.animate(ghost, {.time = time * kSwirlShare,
                              .onValue = [ghost](float swirl) { ghost->swirl = swirl; }});
        scope.tween(ghost, {.y = endY, .alpha = 0, .time = time, .removeAtEnd = true});
    }

    void showCharge(float progress) override { fadeCircles(progress); }
    void showRelease(float progress) override { fadeCircles(1 - progress); }

    void fadeCircles(float opacity) {
        for (const SoulCircle& circle : circles_) {
            circle.base->alpha = opacity;
        }
    }

    void endRelease() override {
        for (const SoulCircle& circle : circles_) {
            circle.base->visible = false;
        }
    }

    void stepParts() override {
        for (const SoulCircle& circle : circles_) {
            circle.runes->rotation += static_cast<float>(circle.spin * dt());
        }
    }

    std::vector<SoulCircle> circles_;
};

}  // namespace

Handle<GolemSkill> getSoulBurn(CombatEngine& engine, Group& parent) {
    return parent.add<SoulBurn>(engine);
}

}  // namespace brimhold::combat
