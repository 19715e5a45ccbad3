// Threads of light that are drawn out of the heroes into one core, which then bursts.
#include <cmath>
#include <numbers>

#include "combat/combat_engine.h"
#include "combat/presentation/golem_skill.h"
#include "combat/presentation/sprites.h"
#include "combat/units/unit.h"
#include "engine/screen.h"

namespace brimhold::combat {
namespace {

constexpr Point kCentre{kContentCenter.x, 350};
constexpr Scale kWidestRing{5, 1.5};
constexpr FrameRun kBlastRun{kCommonEffectSheet, 21, 9, 400};

constexpr std::string_view kGlow = "images/effect/effect_me_turn.png";
constexpr Look kUnlit{.at = kCentre, .alpha = 0, .blend = Blend::Add};
constexpr Size kHeadSize{10, 10};
constexpr double kTrailLife = 20;
constexpr double kTrailWidth = 5;

// A node with the time that it has left.
template <class T>
struct Fading {
    float lifeLeft() const { return live > 0 ? static_cast<float>(live / maxlive) : 0; }

    Handle<T> node;
    double live = 0;
    double maxlive = 0;
};

class MagneticBlast : public GolemSkill {
public:
    explicit MagneticBlast(CombatEngine& engine)
        : GolemSkill(engine),
          ring_(engine.art().image(*this, "images/effect/hit_circle.png",
                                   {.at = kCentre, .alpha = 0})),
          lineLayer_(addGroup()) {
        for (Fading<Image>& core : cores_) {
            core.node = engine.art().image(*this, kGlow, kUnlit);
        }
        for (Head& head : heads_) {
            head.node = engine.art().image(*this, kGlow, kUnlit);
            head.node->setSize(kHeadSize);
        }
    }

    // Heads beyond the targets keep the places of an earlier cast.
    void setTarget(const std::vector<Unit*>& units) override {
        for (std::size_t i = 0; i < std::min(units.size(), heads_.size()); ++i) {
            heads_[i].offset = units[i]->position() - kCentre;
            heads_[i].node->setPosition(units[i]->position());
            heads_[i].node->alpha = 1;
        }
    }

private:
    struct Head {
        Handle<Image> node;
        Point offset;
    };

    void showCharge(float progress) override {
        Fading<Image>& core = engine_.random().pick(cores_);
        core.maxlive = engine_.random().between(5, 20);
        core.live = core.maxlive;
        for (const Head& head : heads_) {
            const Point to = kCentre + head.offset * (1 - progress);
            if (to != head.node->position()) {
                trails_.push_back(
                    {lineLayer_->add<Line>(to, head.node->position()), kTrailLife, kTrailLife});
                head.node->setPosition(to);
            }
        }
    }

    void beginRelease(double /*length*/) override {
        playRun(engine_, *lineLayer_, kBlastRun, {.look = {.at = kCentre, .scale = 2}});
    }

    void showRelease(float progress) override {
        ring_->alpha = 1 - progress;
        ring_->xScale = kWidestRing.x * progress;
        ring_->yScale = kWidestRing.y * progress;
    }

    void endRelease() override {
        ring_->alpha = 0;
        for (const Head& head : heads_) {
            head.node->alpha = 0;
        }
    }

    void stepParts() override {
        for (Fading<Image>& core : cores_) {
            stepCore(core);
        }
        for (Fading<Line>& trail : trails_) {
            stepTrail(trail);
        }
        std::erase_if(trails_, [](const Fading<Line>& trail) { return !trail.node; });
    }

    void stepCore(Fading<Image>& core) {
        if (core.live <= 0) {
            return;
        }
        Random& random = engine_.random();
        core.node->rotation = static_cast<float>(random.real(0, 180));
        core.node->setScale(static_cast<float>(0.8 * (1 - core.lifeLeft()) + random.real(0, 0.2)));
        core.live -= dt();
        core.node->alpha = core.live > 0 ? static_cast<float>(random.unit()) : 0;
    }

    void stepTrail(Fading<Line>& trail) const {
        if (trail.live <= 0) {
            trail.node.remove();
            return;
        }
        trail.node->alpha = trail.lifeLeft();
        trail.node->strokeWidth =
            static_cast<float>(kTrailWidth * std::sin(trail.lifeLeft() * std::numbers::pi / 2));
        trail.live -= dt();
    }

    Handle<Image> ring_;
    Handle<Group> lineLayer_;
    std::array<Fading<Image>, 3> cores_;
    std::array<Head, kMostTargets> heads_;
    std::vector<Fading<Line>> trails_;
};

}  // namespace

Handle<GolemSkill> getEMP(CombatEngine& engine, Group& parent) {
    return parent.add<MagneticBlast>(engine);
}

}  // namespace brimhold::combat
