/*
 * Shows a boss that breathes in an endless loop and now and then breaks off for an action.
 * comeAlive() starts the breathing and a frame counter; the counter calls act(), whose animation
 * hands back to idle() through its callback.
 */
#include "lobbies/world_boss/boss_figure.h"

#include "core/random.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/sound/sound.h"

namespace brimhold::lobbies {
namespace {

constexpr int kPoses = 48;
constexpr int kActionGroup = 2;
constexpr int kLastAttackPose = 16;
constexpr int kLastRoarPose = 30;
constexpr int kFramesBetweenActions = 360;
constexpr Millis kBlowLandsAfter = 800;

}  // namespace

std::vector<std::string> bossPoses(const std::string& img) {
    return poseNames(img, kPoses);
}

BossFigure::BossFigure(Game& game, const std::string& img, Point position)
    : Widget(game, position) {
    // Copied into the widget; if the group is not found, actions_ keeps its default values.
    if (const ActionGroup* actions = game.data.specs.actionGroup(kActionGroup)) {
        actions_ = *actions;
    }
    poses_ = add<FrameAnimation>(game, FrameAnimationOptions{.img = bossPoses(img)});
    poses_->xScale = -1;
}

void BossFigure::comeAlive() {
    idle();
    scope().eachFrame([this] {
        // The counter starts at 1 and is back at 1 after an action, so the boss acts on every
        // 361st frame.
        if (framesAtRest_ > kFramesBetweenActions) {
            act();
            framesAtRest_ = 0;
        }
        ++framesAtRest_;
    });
}

void BossFigure::idle() {
    PlayOptions breathing = playOptionsOf(actions_.idle);
    breathing.loop = kEndless;
    poses_->play(std::move(breathing));
}

void BossFigure::act() {
    const bool strikes = game_.random.chance(0.5);
    if (strikes) {
        // The sound of a blow waits 800 ms to meet the strike, while a roar sounds at once.
        scope().after(kBlowLandsAfter, [this] { game_.sound.ePlay("wb_attack"); });
    } else {
        game_.sound.ePlay("wb_roar");
    }
    PlayOptions action = playOptionsOf(strikes ? actions_.attack : actions_.skill);
    action.fcFrame = strikes ? kLastAttackPose : kLastRoarPose;
    action.fc = [this] { idle(); };
    poses_->play(std::move(action));
}

}  // namespace brimhold::lobbies
