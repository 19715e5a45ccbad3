/*
 * Shows stacked pictures one at a time, for one or more passes. play turns the run into a list of
 * times and hands startPlaying a callback that owns the run's Progress. Each call of animation
 * shows the current position and moves on once its time has passed. After the last pass finish
 * shows the closing frame, ends the playing and calls back.
 */
#include "legacy/effects/effect_player.h"

#include <cmath>
#include <utility>

namespace brimhold::legacy {

EffectPlayer::EffectPlayer(Game& game, Group& img, std::optional<Blend> blend) : FlipBook(game) {
    for (const Handle<Node>& picture : img.children()) {
        picture->blend = blend.value_or(picture->blend);
        picture->setPosition({});
        picture->setScale(1);
        picture->rotation = 0;
        addPose(*picture);
    }
    show(1);
}

void EffectPlayer::play(EffectRun run) {
    playEnd();
    // Frames 3 to 6 are 4 positions, so a total of 100 gives each 25. With a list this count is
    // ignored.
    std::vector<Millis> frameTime = timeOfEachStep(run.speed, run.endFrame - run.startFrame + 1);
    if (frameTime.empty()) {
        return;
    }
    Progress progress{
        .run = std::move(run), .frameTime = std::move(frameTime), .startTime = runningTime()};
    startPlaying([this, progress = std::move(progress)]() mutable { animation(progress); });
}

Millis EffectPlayer::runningTime() {
    return std::ceil(scope().clock().now());
}

// A position's time counts from the frame in which the one before ended. It shows a frame later.
void EffectPlayer::animation(Progress& progress) {
    EffectRun& run = progress.run;
    show(run.startFrame + progress.loopnum - 1);
    if (runningTime() - progress.startTime < progress.frameTime[progress.loopnum - 1]) {
        return;
    }
    if (progress.loopnum == run.action.startFrame && !goesOnAfter(run.action.startfc)) {
        return;
    }
    progress.startTime = runningTime();
    if (++progress.loopnum <= std::ssize(progress.frameTime)) {
        return;
    }
    progress.loopnum = 1;
    // A loop of 2 is 1 after the first pass and 0 after the second, which finishes. One that
    // starts below 1 is not counted down.
    if (run.loop > 0 && --run.loop == 0) {
        finish(run);
    }
}

void EffectPlayer::finish(const EffectRun& run) {
    show(run.f ? run.finishFrame.value_or(0) : run.startFrame);
    playEnd();
    if (run.action.fc) {
        run.action.fc();
    }
    if (run.action.remove.has_value()) {
        remove();
    }
}

}  // namespace brimhold::legacy
