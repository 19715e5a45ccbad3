// How a unit looks: its figure on a shadow, its bars and effect icons, and the ways that it moves
// on its spot. What is added to it lies above all of these.
#pragma once

#include "combat/presentation/look_stage.h"
#include "combat/rules/fighter.h"
#include "combat/units/effect_icons.h"
#include "combat/units/status_bar.h"
#include "data/specs/actions.h"
#include "engine/display/group.h"
#include "engine/time/task.h"

namespace brimhold {
class FrameAnimation;
}

namespace brimhold::combat {

class CombatEngine;

class UnitView : public Group {
public:
    // `bossHp` is how full the world boss's bar is drawn.
    UnitView(CombatEngine& engine, const Fighter& fighter, double bossHp);

    // An attack or a skill plays once and calls `fc` at its strike, unless another pose cuts in.
    void ani(Pose pose, Action fc = {});
    bool imgLoadingEnd() const;

    // For status visuals: behind the shadow, and above the bars.
    Group& backEffectGroup() const { return *backEffects_; }
    Group& statusVisualGroup() const { return *statusVisuals_; }
    // The horizontal scale of the shadow, by which status visuals size themselves.
    float imageWidth() const { return imageWidth_; }
    StatusBar& statusBar() const { return *statusBar_; }
    EffectIcons& effectIcons() const { return *effectIcons_; }

    // These leave the view's own position and scale alone, so they mix with a run or a return.
    void wave();
    void jumpByWave();
    void springBack();

    void breathe(double breath);
    // Tints the figure for good.
    void enrage();
    // Blinks, and then hides the whole view. `onFirstBlink` is the moment for the death cry.
    void blinkOut(Action onFirstBlink);

private:
    void addShadow(const Fighter& fighter);
    void addFigure(const Fighter& fighter, float offsetY);
    void playOnce(const ActionFrames& frames, Action fc);

    CombatEngine& engine_;
    const ActionGroup*
        motions_;  // Null when the game data lacks the group: the figure stands still.
    bool breathes_;
    float imageWidth_ = 0;
    Color restingTint_;

    Handle<Group> swaying_;  // All of the below.
    Handle<Group> body_;
    Handle<Group> backEffects_;
    Handle<FrameAnimation> figure_;
    Handle<StatusBar> statusBar_;
    Handle<EffectIcons> effectIcons_;
    Handle<Group> statusVisuals_;
    Task tremor_;
};

// The vertical scale of a figure at that phase of its breathing.
double breathingScale(double breath);

}  // namespace brimhold::combat
