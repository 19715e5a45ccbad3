/*
 * Builds the layers that a battle draws on, from back to front, steps the floor particles in each
 * frame, and starts tweens that take their node away when they end.
 */
#include "legacy/battle/view/field.h"

#include "engine/engine.h"
#include "shell/game.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/motion.h"

namespace brimhold::legacy::battle {

// Members are set up in the order of their declaration: random_ has to come before
// floorParticles_, which forks from it.
Field::Field(const Canvas& parent, double speed)
    : speed_(speed),
      root_(parent.group()),
      chance_(parent.game().random.fork()),
      random_(parent.game().random.fork()),
      art_(parent.game()),
      scope_(parent.game().engine.clock, *root_),
      floorParticles_(root_->add<combat::ParticleGroup>(random_.fork())),
      units_(root_->addGroup()),
      effects_(root_->addGroup()),
      top_(root_->addGroup()) {
    scope_.eachFrame([this] { floorParticles_->step(); });
}

Field::~Field() {
    root_.remove();
}

void Field::play(const Handle<Node>& node, Tween tween) {
    tween.removeAtEnd = true;
    scope_.tween(node, std::move(tween));
}

void Field::spring(const Handle<Node>& node, Tween tween) {
    tween.ease = Ease::OutElastic;
    play(node, std::move(tween));
}

void Field::fly(Node& node, Point to, double pace, Action onArrival) {
    // `pace` is in pixels a tick, so a pace of 6 at speed 2 covers 12 pixels a frame.
    game().motion.move(
        scope_, node,
        {.to = to, .speed = static_cast<float>(pace * speed_), .onComplete = std::move(onArrival)});
}

void Field::ePlay(std::string_view key) const {
    game().sound.ePlay(key);
}

}  // namespace brimhold::legacy::battle
