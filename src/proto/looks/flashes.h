// The lights that tell of a unit's turn, of its skills and of the hits that it takes.
#pragma once

#include <array>

#include "proto/looks/fade.h"
#include "proto/looks/workshop.h"
#include "proto/rules/battle_time.h"
#include "proto/rules/fighter.h"

namespace brimhold::proto {

// A picture that is unseen until it is played.
class Flash {
protected:
    explicit Flash(Handle<Image> image);

    Handle<Image> image_;
    Fade fade_;
};

// Announces a basic attack.
class TurnFlash : Flash {
public:
    TurnFlash(Workshop& workshop, Group& parent);

    void play(Action onEnd);
    void update(Millis ms);

private:
    Action onEnd_;
};

// Comes a moment after a blow in close combat, when the weapon is down.
class HitFlash : Flash {
public:
    HitFlash(Workshop& workshop, Group& parent);

    void play(Millis startdelay);
    void update(Millis ms);
};

class SpellFlash : Flash {
public:
    SpellFlash(Workshop& workshop, Group& parent);

    void play(Random& random);
    void update(Step step);
};

class SkillPop : Flash {
public:
    SkillPop(Workshop& workshop, Group& parent, int skill_img, float y);

    void play();
    void update(Millis ms);
};

class HitSparks {
public:
    HitSparks(Workshop& workshop, Group& parent);

    // `normal` is the direction of the blow.
    void play(Job attackerJob, Point normal, Millis startdelay);
    void update(Millis ms);

private:
    struct Spark {
        Handle<Image> image;
        Fade fade;
    };

    Workshop& workshop_;
    std::array<Spark, 3> sparks_;
};

}  // namespace brimhold::proto
