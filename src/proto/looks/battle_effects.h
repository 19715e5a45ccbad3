// Small pieces that a unit keeps for its whole life and plays again and again: the flash of its
// weapon, the dust of its dash, its shout and the mark of a miss.
#pragma once

#include "proto/looks/fade.h"
#include "proto/looks/workshop.h"
#include "proto/rules/fighter.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::proto {

class WeaponSlash {
public:
    // It lies before a unit that faces left.
    WeaponSlash(Workshop& workshop, Group& parent, AttackType type);

    void play(Millis life, Millis startdelay) { fade_.play(life, startdelay); }
    void update(Millis ms);
    Image& image() const { return *image_; }

private:
    Handle<Image> image_;
    Fade fade_;
    Size first_;
    Size last_;
};

class SplintDust {
public:
    SplintDust(Workshop& workshop, Group& parent);

    void play(Point at);
    void update(Millis ms);
    Image& image() const { return *image_; }

private:
    SheetRef sheet_;
    Handle<Image> image_;
    Millis left_ = 0;
};

// Drifts away from its parent's origin while it fades.
class DriftingMark : public Group {
public:
    DriftingMark() { alpha = 0; }

    void show(Millis time, Point drift);
    void update(Millis ms);

private:
    Fade fade_;
    Point drift_;
};

class SpeechBalloon : public DriftingMark {
public:
    explicit SpeechBalloon(Game& game);

    void show(Millis time, Point drift, std::string text);

private:
    Handle<Text> text_;
};

Handle<DriftingMark> addMissMark(const Canvas& parent);

// A text on the ribbon that shouts are written on.
Handle<Text> addShout(const Canvas& parent, const Words& words, Fill fill = kWhite);

}  // namespace brimhold::proto
