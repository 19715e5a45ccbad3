// What floats above a unit: its HP, MP and gauge, its job and level, and an icon for each effect.
#pragma once

#include <vector>

#include "data/codes.h"
#include "shell/toolkit/widget.h"

namespace brimhold::proto {

struct Workshop;

// Darkens from below as its effect runs out.
class EffectIcon : public Group {
public:
    EffectIcon(Workshop& workshop, int skill_img);

    void setSide(float side);
    void setRatio(double ratio);

private:
    Handle<Image> picture_;
    Handle<Image> cover_;
};

class StatusBar : public Widget {
public:
    // A level below 1 shows as "?".
    StatusBar(Workshop& workshop, Job job, int level);

    void hide(Millis time);
    void setRatio(double hp, double mp, double gauge);
    void addEffectIcon(int skill_img, int index);
    // These two pass over an index that no icon has.
    void removeEffectIcon(int index);
    void updateEffectIcon(int index, double ratio);
    // Lets the trail of lost HP close in, and lays out the icons.
    void update(double frames);

private:
    Handle<Image> addBar(std::string_view path, float y);
    void moveTrail(double frames) const;
    void layOutIcons() const;

    Workshop& workshop_;
    Handle<Image> trail_;
    Handle<Image> hp_;
    Handle<Image> mp_;
    Handle<Image> gauge_;
    std::map<int, Handle<EffectIcon>> icons_;  // By index, which grows from effect to effect.
};

}  // namespace brimhold::proto
