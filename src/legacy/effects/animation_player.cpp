/*
 * Plays named animations over pictures that are made one after another. The constructor makes the
 * first, and each schedules the next until loading ends. play() then finds an animation by its
 * key, works out the times of its steps and has animation() start a run, which step() carries
 * forward and finish() closes with the end frame.
 */
#include "legacy/effects/animation_player.h"

#include <utility>

namespace brimhold::legacy {

AnimationPlayer::AnimationPlayer(Game& game, AnimationPlayerOptions options, Point position)
    : FlipBook(game, position), options_(std::move(options)) {
    if (!imgLoadingEnd()) {
        makePicture();
        show(1);
    }
}

void AnimationPlayer::makePicture() {
    // The number of poses made so far is the index of the next picture.
    const std::string& file = options_.img[poses().size()];
    const Handle<Image> picture =
        options_.type == "system" ? canvas().serverImage(file) : canvas().image(file);
    picture->blend = options_.blend;
    addPose(*picture);
    if (!imgLoadingEnd()) {
        scope().after(0, [this] { makePicture(); });
    }
}

bool AnimationPlayer::play(const std::string& key, Action frameFc, Action endFc) {
    stop();
    // True means that pictures are still loading and nothing plays; an unknown key gives false,
    // just like a started animation.
    if (!imgLoadingEnd()) {
        return true;
    }
    const auto found = options_.fc.find(key);
    if (found == options_.fc.end()) {
        return false;
    }
    NamedAnimation& named = found->second;
    if (named.endFrame) {
        // animation() plays from a list of times and nothing else, so speedFrame is replaced by
        // one. An earlier run may point into this entry, which is why stop() comes first.
        named.speedFrame = timeOfEachStep(named.speedFrame, *named.endFrame);
        animation(key, std::move(frameFc), std::move(endFc));
    } else {
        show(named.startFrame);
    }
    return false;
}

void AnimationPlayer::animation(const std::string& key, Action frameFc, Action endFc) {
    const auto found = options_.fc.find(key);
    if (found == options_.fc.end()) {
        return;
    }
    const NamedAnimation& named = found->second;
    const auto* times = std::get_if<std::vector<Millis>>(&named.speedFrame);
    if (!times) {
        return;
    }
    stop();
    show(named.startFrame);
    startPlaying([this, run = Run{&named, times, std::move(frameFc), std::move(endFc)}]() mutable {
        step(run);
    });
}

void AnimationPlayer::stop() {
    playEnd();
    // Otherwise a delayed end frame could break into the next animation.
    ending_.cancel();
}

void AnimationPlayer::step(Run& run) {
    const auto steps = std::ssize(*run.times);
    // Steps count from 1. With three times, showing step 3 sets run.step to 4, and the end is
    // handled in the same call.
    if (run.step <= steps && outlasts((*run.times)[run.step - 1])) {
        if (run.step == run.animation->fcFrame && !goesOnAfter(run.frameFc)) {
            return;
        }
        show(run.step++);
    }
    if (run.step > steps && goesOnAfter(run.endFc)) {
        finish(*run.animation);
    }
}

void AnimationPlayer::finish(const NamedAnimation& animation) {
    // `animation` lies in options_ and not in the run, so it can still be read after this.
    playEnd();
    const Action showEnd = [this, frame = animation.endImgFrame.value_or(0)] { show(frame); };
    if (animation.endDelay) {
        ending_ = scope().after(*animation.endDelay, showEnd);
    } else {
        showEnd();
    }
}

}  // namespace brimhold::legacy
