#include "proto/looks/unit_sprite.h"

#include "common/widgets/frame_animation.h"
#include "proto/looks/vectors.h"
#include "proto/looks/workshop.h"
#include "shell/build.h"

namespace brimhold::proto {
namespace {

constexpr Point kShadow{0, 65};
constexpr int kLatestBreath = 100;
constexpr double kBreathRate = 6;  // Degrees in a frame unit.
constexpr float kBreathDepth = 0.015F;
constexpr float kBlurSize = 12;
constexpr Millis kDeathTime = 1000;

// A single number is the time of all frames together.
Millis holdTimeOf(const ActionFrames& action, int entry) {
    const int sharers = action.speedFrame.size() == 1 ? std::max(1, action.endFrame) : 1;
    return action.durationOf(entry) / sharers;
}

}  // namespace

UnitSprite::UnitSprite(Workshop& workshop, std::string_view s_img, int frameCount,
                       ActionGroup actiondata)
    : Widget(workshop.game),
      actiondata_(std::move(actiondata)),
      breath_(workshop.random.between(1, kLatestBreath)) {
    workshop.art.image(*this, "images/layer/shadow.png", {.at = kShadow});
    for (const std::string& file : poseNames(s_img, std::max(1, frameCount))) {
        frames_.push_back(workshop.art.serverImage(*this, file));
        frames_.back()->visible = false;
    }
    show(actiondata_.idle.startFrame);
}

const ActionFrames& UnitSprite::framesOf(Pose pose) const {
    switch (pose) {
        case Pose::Attack:
            return actiondata_.attack;
        case Pose::Skill:
            return actiondata_.skill;
        case Pose::Move:
            return actiondata_.move;
        default:
            return actiondata_.idle;
    }
}

// The nearest frame stands in for one that the figure lacks.
Image& UnitSprite::picture(int frame) const {
    return *frames_[std::clamp(frame, 1, static_cast<int>(frames_.size())) - 1];
}

void UnitSprite::show(int frame) {
    picture(frame_).visible = false;
    frame_ = frame;
    picture(frame_).visible = true;
}

void UnitSprite::start(Pose pose, SpriteCallbacks callbacks) {
    pose_ = pose;
    breath_ = 0;
    hold_ = 0;
    show(framesOf(pose).startFrame);
    // The first frame is held for the list's first entry, whichever number it has.
    holdTime_ = holdTimeOf(framesOf(pose), 1);
    if (callbacks.onStart) {
        callbacks.onStart();
    }
    onEnd_ = std::move(callbacks.onEnd);
}

void UnitSprite::dead(SpriteCallbacks callbacks) {
    if (callbacks.onStart) {
        callbacks.onStart();
    }
    pose_ = Pose::Dead;
    hold_ = 0;
    onEnd_ = std::move(callbacks.onEnd);
}

void UnitSprite::update(Step step) {
    breath_ += step.frames;
    hold_ += step.ms;
    switch (pose_) {
        case Pose::Attack:
        case Pose::Skill:
            advance();
            break;
        case Pose::Idle:
            breathe();
            break;
        case Pose::Move:
            if (game_.build.shaderOn()) {
                picture(frame_).setHorizontalBlur(kBlurSize);
            }
            break;
        case Pose::Dead:
            fadeOut();
            break;
    }
}

// One frame at most: what is left of a long step is dropped.
void UnitSprite::advance() {
    if (hold_ < holdTime_) {
        return;
    }
    hold_ = 0;
    if (frame_ >= framesOf(pose_).endFrame) {
        callEnd();
        return;
    }
    show(frame_ + 1);
    holdTime_ = holdTimeOf(framesOf(pose_), frame_);
}

// The lower edge stays where it is.
void UnitSprite::breathe() const {
    Image& still = getIdleFrame();
    const float height = still.naturalSize().height;
    const float rise = DEGSIN(std::fmod(kBreathRate * breath_, 360)) * kBreathDepth * height;
    still.setHeight((1 - kBreathDepth) * height + rise);
    still.y = -rise / 2;
}

void UnitSprite::fadeOut() {
    alpha = static_cast<float>(std::max(0.0, 1 - hold_ / kDeathTime));
    if (hold_ > kDeathTime) {
        callEnd();
        idle();
    }
}

// On a copy, since the callback starts the next action.
void UnitSprite::callEnd() const {
    if (const Action onEnd = onEnd_) {
        onEnd();
    }
}

}  // namespace brimhold::proto
