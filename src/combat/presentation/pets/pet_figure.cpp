/*
 * Shows a pet as a stack of pictures of which one is visible, and turns its attack table into
 * timed callbacks. Once a frame update advances the clock; during an attack stepAttack moves from
 * picture to picture, leaveFrame reacts to the marked frames, and after the last one the figure
 * returns to idle. strike empties onHit as it takes it, so that several paths may ask for the hit
 * and it still lands once.
 */
#include "combat/presentation/pets/pet_figure.h"

#include <fmt/core.h>

#include <cmath>
#include <utility>

#include "combat/combat_engine.h"
#include "data/specs/unit_specs.h"
#include "engine/screen.h"
#include "shell/game.h"

namespace brimhold::combat {
namespace {

constexpr int kDragonGroup = 6;
constexpr Size kDragonSize{574, 339};
constexpr float kNarrowScreenRatio = 1.4F;
constexpr float kNarrowScreenLift = 50;
constexpr Size kShadowSize{120, 60};
constexpr Point kFeet{0.5, 0.8};

constexpr double kIdlePace = 0.05;
constexpr double kBasicDragonPace = 2;
constexpr double kBreathPace = 0.2;
constexpr double kPaceRecovery = 1.02;
// A whelp's frame times are milliseconds, and its clock counts frames of this length.
constexpr Millis kClockUnit = 16;

}  // namespace

PetFigure::PetFigure(CombatEngine& engine, const PetSpec& pet, const ActionGroup& motions,
                     float scale)
    : type(pet.action_grp == kDragonGroup ? PetType::Dragon : PetType::Normal),
      attackFrames_(motions.attack),
      idleFrame_(motions.idle.startFrame) {
    touchable = false;
    if (isDragon()) {
        breath_ = engine.layers().top->add<DragonBreath>(engine, *this, pet.pet_index);
    } else {
        engine.art().image(*this, "images/icon/shadow_2.png")->setSize(kShadowSize);
    }
    addPoses(engine, pet, scale);
    show(idleFrame_);
}

void PetFigure::addPoses(CombatEngine& engine, const PetSpec& pet, float scale) {
    const Screen& screen = engine.game().screen;
    const bool isNarrow = screen.smw / screen.smh < kNarrowScreenRatio;
    const Look look = isDragon() ? Look{.at = {0, isNarrow ? -kNarrowScreenLift : 0}}
                                 : Look{.scale = scale, .anchor = kFeet};
    for (int n = 1; n <= pet.img_num; ++n) {
        const Handle<Image> image =
            engine.art().serverImage(*this, fmt::format("{}_{}.png", pet.img, n), look);
        if (isDragon()) {
            image->setSize(kDragonSize);
        }
        image->visible = false;
        poses_.push_back(image);
    }
}

// A number beyond the pictures gets the nearest one.
Image* PetFigure::pose(int frame) const {
    if (poses_.empty()) {
        return nullptr;
    }
    return poses_[std::clamp(frame, 1, static_cast<int>(poses_.size())) - 1].get();
}

// Hides before it shows, because two numbers may be clamped to the same picture. frame_ keeps the
// unclamped number, and is set even without pictures, so an attack keeps its timing in that case
// too.
void PetFigure::show(int frame) {
    if (Image* previous = pose(frame_)) {
        previous->visible = false;
        pose(frame)->visible = true;
    }
    frame_ = frame;
}

void PetFigure::idle() {
    show(idleFrame_);
    attacking_ = false;
    attack_ = {};
}

void PetFigure::attack(PetAttack attack) {
    show(attackFrames_.startFrame);
    attacking_ = true;
    attack_ = std::move(attack);
}

void PetFigure::setApposite() {
    if (breath_) {
        breath_->mirror();
    }
}

void PetFigure::update(double speed, double breathing) {
    frameClock_ += speed * pace_ * (isDragon() && attack_.basic ? kBasicDragonPace : 1);
    if (breath_) {
        breath_->exhale(speed);
    }
    if (attacking_) {
        stepAttack();
        return;
    }
    idlePhase_ += kIdlePace * speed;
    if (isDragon()) {
        sway();
    } else {
        yScale = static_cast<float>(breathing);
    }
}

void PetFigure::sway() {
    const double p = idlePhase_;
    if (Image* image = pose(frame_)) {
        image->corners = {Point{2 * std::cos(p), 0},
                          Point{5 * std::cos(1.5 * p), 5 * std::sin(1.5 * p)},
                          Point{0, 5 * std::sin(p + 1.5)}, Point{}};
    }
}

void PetFigure::stepAttack() {
    // From 0.2 it takes 82 calls to climb past 1, and the next call sets exactly 1. The growth is
    // per frame and does not depend on the battle speed.
    pace_ = pace_ < 1 ? pace_ * kPaceRecovery : 1;
    // A whelp's frame of 160 ms ends when the clock reaches 10; a dragon's durations are compared
    // as they are.
    if (frameClock_ < attackFrames_.durationOf(frame_) / (isDragon() ? 1 : kClockUnit)) {
        return;
    }
    frameClock_ = 0;
    if (frame_ < attackFrames_.endFrame) {
        leaveFrame();
        show(frame_ + 1);
        return;
    }
    // A table whose hit frame was never passed must not swallow the hit.
    strike();
    // onEnd is taken out before idle clears attack_, and runs last, so that it can begin another
    // attack without idle undoing it.
    const Action onEnd = std::move(attack_.onEnd);
    idle();
    if (onEnd) {
        onEnd();
    }
}

// A dragon's table names the frame of its breath, then that of its hit.
void PetFigure::leaveFrame() {
    const std::vector<int>& marks = attackFrames_.fcFrame;
    if (marks.empty()) {
        return;
    }
    // With marks 5 and 9, a dragon's skill starts the breath on leaving 5 and strikes on leaving
    // 9. If there is a single mark, it starts the breath, and the hit comes from the end of the
    // table.
    if (breath_ && frame_ == marks.front() && !attack_.basic) {
        pace_ *= kBreathPace;
        breath_->start();
    } else if (frame_ == marks.back()) {
        strike();
    }
}

void PetFigure::strike() {
    if (const Action onHit = std::exchange(attack_.onHit, {})) {
        onHit();
    }
}

}  // namespace brimhold::combat
