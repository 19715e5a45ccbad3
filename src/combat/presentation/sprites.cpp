#include "combat/presentation/sprites.h"

#include "combat/combat_engine.h"
#include "engine/display/sprite.h"

namespace brimhold::combat {

Handle<Image> playRun(CombatEngine& engine, Group& parent, const FrameRun& run, Playback playback) {
    const Sequence once{
        .start = run.start, .count = run.count, .time = run.time / playback.speed, .loopCount = 1};
    const Handle<Sprite> sprite = parent.add<Sprite>(
        engine.scope().clock(), engine.art().sheet(run.sheet), std::vector{once});
    playback.look.applyTo(*sprite);
    sprite->touchable = false;
    sprite->onEnd = [&engine, sprite, playback = std::move(playback)] {
        if (playback.afterglow > 0) {
            engine.scope().tween(
                sprite,
                {.alpha = 0.1F, .time = playback.afterglow / playback.speed, .removeAtEnd = true});
        } else {
            sprite->remove();
        }
        if (playback.onEnd) {
            playback.onEnd();
        }
    };
    sprite->play();
    return sprite;
}

}  // namespace brimhold::combat
