// The plate above a unit: HP, MP, action gauge, level and job.
#pragma once

#include "combat/rules/fighter.h"
#include "engine/display/group.h"
#include "engine/display/image.h"
#include "engine/display/text.h"

namespace brimhold::combat {

class CombatEngine;

class StatusBar : public Group {
public:
    // `bossHp` is how full the world boss's bar is drawn, whatever its HP.
    StatusBar(CombatEngine& engine, const Fighter& fighter, double bossHp);

    void redraw(const Fighter& fighter);
    // The bar behind the HP follows a change late, so that the eye sees how much it was.
    void trail(double hpRatio);
    // Moves that bar at once, after the scene itself has changed the HP.
    void setTrail(double hpRatio);
    void setLevel(int level);

private:
    void buildOrdinary(const Fighter& fighter);
    void buildBoss();
    void buildWorldBoss(double bossHp);
    Handle<Image> addBar(std::string_view path, Point at);
    void addLevel(const std::string& text, Point at, float size);
    void addJobSymbol(Job job, Point at);
    float widthAt(double ratio) const;

    CombatEngine& engine_;
    float fullWidth_ = 0;
    // Empty where the layout has none.
    Handle<Image> trailingHp_;
    Handle<Image> hp_;
    Handle<Image> mp_;
    Handle<Image> gauge_;
    Handle<Text> level_;
};

}  // namespace brimhold::combat
