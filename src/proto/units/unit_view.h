// All that is drawn of a unit at its place on the field.
#pragma once

#include <map>

#include "proto/looks/battle_effects.h"
#include "proto/looks/buff_visuals.h"
#include "proto/looks/flashes.h"
#include "proto/looks/status_bar.h"
#include "proto/looks/unit_sprite.h"

namespace brimhold::proto {

// What a unit is made from.
struct UnitData {
    CombatStats stats;
    std::optional<int> num{};  // A monster's position number, which holds over `s_num`.
};

struct Yell {
    std::string text;
    float offset = 0;  // It rises from this height to `move`.
    float move = 0;
    double speed = 1;
};

class UnitView : public Widget {
public:
    UnitView(Workshop& workshop, const Fighter& fighter, const UnitData& data);

    UnitSprite& sprite() const { return *sprite_; }
    StatusBar& statusBar() const { return *statusBar_; }

    // Bars that fit the figure stay just above its head.
    void setCharacterScale(float scale) const;
    // Turns the figure and its weapon's flash to the right.
    void flip() const;
    void fadeAway() const;
    void flashTurn(Action onEnd) { turnFlash_->play(std::move(onEnd)); }
    void popSkill(int slot) { skillPops_.at(slot - 1).play(); }
    // These two come when the weapon of a strike that starts now is down.
    void flashWeapon();
    void flashHit();
    // Sparks and a tint. `normal` is the direction of the blow.
    void hitFx(const Fighter& attacker, Point normal);
    void showMiss() const;
    void shout(const Words& words) const;
    void yell(const Yell& yell);

    void addEffect(const Effect& effect);
    void removeEffect(const Effect& effect);

    // A unit moves between these two. The first may start an attack, and the second end one.
    void updateFlashes(Step step);
    void updateFigure(Step step);

private:
    void addPositionLabels(const UnitData& data);

    Workshop& workshop_;
    const Fighter& fighter_;

    BuffLayers buffLayers_;
    Handle<UnitSprite> sprite_;
    Handle<StatusBar> statusBar_;
    bool barsFit_ = false;
    Canvas positionLabels_;
    Handle<SpeechBalloon> speechBubble_;
    Handle<DriftingMark> hitText_;
    // Optional only so that they can be made in the order in which they lie.
    std::optional<SpellFlash> spellFlash_;
    std::optional<WeaponSlash> slash_;
    std::vector<SkillPop> skillPops_;
    std::optional<TurnFlash> turnFlash_;
    std::optional<HitFlash> hitFlash_;
    std::optional<HitSparks> sparks_;

    Fade tintTime_;
    Color tintColor_;
    std::map<int, std::unique_ptr<BuffVisual>> buffs_;  // By guiIndex.
};

}  // namespace brimhold::proto
