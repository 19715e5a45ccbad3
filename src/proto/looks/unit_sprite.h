// A unit's figure: its frames above a shadow, of which one shows at a time. It is stepped by hand,
// so that it follows the battle's speed and pause.
#pragma once

#include <vector>

#include "data/specs/actions.h"
#include "proto/rules/battle_time.h"
#include "shell/toolkit/widget.h"

namespace brimhold::proto {

struct Workshop;

struct SpriteCallbacks {
    Action onStart;
    // An attack or a spell calls it again and again until another action is started.
    Action onEnd;
};

class UnitSprite : public Widget {
public:
    enum class Pose { Idle, Attack, Skill, Move, Dead };

    UnitSprite(Workshop& workshop, std::string_view s_img, int frameCount, ActionGroup actiondata);

    void attack(SpriteCallbacks callbacks = {}) { start(Pose::Attack, std::move(callbacks)); }
    void spell(SpriteCallbacks callbacks = {}) { start(Pose::Skill, std::move(callbacks)); }
    void idle(SpriteCallbacks callbacks = {}) { start(Pose::Idle, std::move(callbacks)); }
    void move(SpriteCallbacks callbacks = {}) { start(Pose::Move, std::move(callbacks)); }
    // Fades out for good.
    void dead(SpriteCallbacks callbacks = {});
    void update(Step step);

    Pose pose() const { return pose_; }
    // From 1.
    int frame() const { return frame_; }
    Image& getIdleFrame() const { return picture(actiondata_.idle.startFrame); }

private:
    const ActionFrames& framesOf(Pose pose) const;
    Image& picture(int frame) const;
    void show(int frame);
    void start(Pose pose, SpriteCallbacks callbacks);
    void advance();
    void breathe() const;
    void fadeOut();
    void callEnd() const;

    ActionGroup actiondata_;
    std::vector<Handle<Image>> frames_;
    Pose pose_ = Pose::Idle;
    int frame_ = 1;
    Millis hold_ = 0;
    Millis holdTime_ = 0;
    double breath_;  // Frame units.
    Action onEnd_;
};

}  // namespace brimhold::proto
