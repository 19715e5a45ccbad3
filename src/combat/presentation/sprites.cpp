/*
 * Plays a run of frames once as a sprite and then disposes of it: the end handler removes the
 * sprite, at once or after a fade, and tells the caller, as long as the stage is still active.
 */
#include "combat/presentation/sprites.h"

#include "combat/presentation/look_stage.h"
#include "engine/display/sprite.h"

namespace brimhold::combat {

Handle<Image> playRun(LookStage& stage, Group& parent, const FrameRun& run, Playback playback) {
    CombatArt& art = stage.art();
    const bool turned = run.hue != 0;
    const SheetRef& sheet =
        turned ? art.turnedFrames(run.sheet, run.start, run.count, run.hue) : art.sheet(run.sheet);
    // Turned frames come as a sheet of their own that begins with the first frame asked for, so
    // the start becomes 1.
    const Sequence once{
        .start = turned ? 1 : run.start, .count = run.count, .time = run.time / playback.speed};
    const Handle<Sprite> sprite = parent.add<Sprite>(stage.scope().clock(), sheet, once);
    playback.look.applyTo(*sprite);
    sprite->touchable = false;
    // The sprite runs on its own time, and its parent may outlive the stage.
    sprite->onEnd = [&stage, staged = stage.scope().token(), sprite,
                     playback = std::move(playback)] {
        if (!staged.active()) {
            sprite->remove();
            return;
        }
        if (playback.afterglow > 0) {
            stage.scope().tween(
                sprite,
                {.alpha = 0.1F, .time = playback.afterglow / playback.speed, .removeAtEnd = true});
        } else {
            sprite->remove();
        }
        // With an afterglow this runs as the fade begins, not when the sprite is gone.
        if (playback.onEnd) {
            playback.onEnd();
        }
    };
    sprite->play();
    return sprite;
}

}  // namespace brimhold::combat
