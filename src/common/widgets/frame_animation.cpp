/*
 * Plays a range of poses, each for its own time. play bounds the range, works out the times and
 * starts step, which waits for the present pose to run out, then queues fc and moves on, loops or
 * finishes. finish stops the play and leaves the removal and endFc to a short delay.
 */
#include "common/widgets/frame_animation.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <fmt/core.h>

#include "data/specs/actions.h"
#include "shell/build.h"

namespace brimhold {
namespace {

constexpr float kBlurSize = 12;
constexpr Millis kCallbackDelay = 10;
// Pose counts and numbers come from the server; no figure has nearly this many.
constexpr int kMostPoses = 200;

// One time for each pose from 1 on, up to the end of the range at least.
std::vector<Millis> poseTimes(const PlayOptions& options) {
    // A single time is shared out over the poses: 1000 ms at speed 2 with endFrame 8 gives 62.5,
    // rounded up to 63 for each. play returns early for an endFrame of 0 or less, so the division
    // by it holds, but speed must not be 0.
    std::vector<Millis> times = options.speedFrame;
    const bool isTotal = times.size() == 1;
    for (Millis& time : times) {
        time = std::ceil(time / options.speed / (isTotal ? options.endFrame : 1));
    }
    const auto needed = static_cast<std::size_t>(std::max(options.startFrame, options.endFrame));
    times.resize(std::max(times.size(), needed), times.empty() ? 0 : times.back());
    return times;
}

}  // namespace

std::vector<std::string> poseNames(std::string_view stem, int count) {
    std::vector<std::string> names;
    for (int pose = 1; pose <= std::min(count, kMostPoses); ++pose) {
        names.push_back(fmt::format("{}_{}.png", stem, pose));
    }
    return names;
}

PlayOptions playOptionsOf(const ActionFrames& frames) {
    return {.startFrame = frames.startFrame,
            .endFrame = frames.endFrame,
            .speedFrame = frames.speedFrame,
            .endImgFrame = frames.endImgFrame,
            .fcFrame = frames.fcFrame.empty() ? 0 : frames.fcFrame.front()};
}

FrameAnimation::FrameAnimation(Game& game, const FrameAnimationOptions& options, Point position)
    : FlipBook(game, position) {
    blend = options.blend;
    for (const std::string& file : options.img) {
        const Handle<Image> picture =
            options.shipped ? canvas().image(file) : canvas().serverImage(file);
        addPose(*picture);
        // The size just after adding is the new pose's number, counted from 1, so the default
        // shader of 0 blurs none.
        if (game.build.shaderOn() && std::cmp_equal(poses().size(), options.shader)) {
            picture->setHorizontalBlur(kBlurSize);
        }
    }
    if (options.standsOnOrigin) {
        const float lift = height() / 2;
        for (const Handle<Node>& pose : poses()) {
            pose->y = -lift;
        }
    }
    show(1);
}

void FrameAnimation::play(PlayOptions options) {
    playEnd();
    options_ = std::move(options);
    // Poses count from 1 and step subtracts 1 to index times_, so a lower start must not get
    // through.
    options_.startFrame = std::clamp(options_.startFrame, 1, kMostPoses);
    options_.endFrame = std::min(options_.endFrame, kMostPoses);
    show(options_.startFrame);
    if (options_.endFrame <= 0) {
        return;
    }
    times_ = poseTimes(options_);
    current_ = options_.startFrame;
    // The pass that starts now is already taken off: loop 3 leaves 2 more.
    passesLeft_ = options_.loop - 1;
    startPlaying([this] { step(); });
}

void FrameAnimation::step() {
    const int lastTimed = static_cast<int>(times_.size());
    // current_ can pass the last time. An endless loop from 5 to 5 has five times but moves on to
    // 6, which then uses the fifth.
    if (!outlasts(times_[std::min(current_, lastTimed) - 1])) {
        return;
    }
    if (current_ == options_.fcFrame && options_.fc) {
        // The delay runs fc outside this step, so it can call play without upsetting the lines
        // below.
        scope().after(kCallbackDelay, options_.fc);
    }

    bool finished = false;
    if (current_ >= lastTimed) {
        if (options_.loop == kEndless) {
            current_ = options_.startFrame;
        } else if (passesLeft_ > 0) {
            --passesLeft_;
            current_ = 0;
        } else {
            finished = true;
        }
    }
    ++current_;
    // A speedFrame longer than endFrame keeps the pass going. With endFrame 4 and six times, poses
    // 5 and 6 still take their time but show endImgFrame or nothing.
    show(current_ > options_.endFrame ? options_.endImgFrame.value_or(0) : current_);
    if (finished) {
        finish();
    }
}

void FrameAnimation::finish() {
    playEnd();
    if (options_.remove) {
        // The removal has to wait for the callbacks, which end with the animation.
        visible = false;
    }
    // endFc and remove are copied because a play called during the delay would overwrite options_.
    scope().after(kCallbackDelay, [this, endFc = options_.endFc, removes = options_.remove] {
        if (removes) {
            remove();
        }
        if (endFc) {
            endFc();
        }
    });
}

}  // namespace brimhold
