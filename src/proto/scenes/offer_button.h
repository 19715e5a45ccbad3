// A place of the offer bar: a job's frame, into which a skill's icon slides from below the screen.
#pragma once

#include "engine/display/sprite.h"
#include "proto/looks/fade.h"
#include "proto/looks/workshop.h"
#include "proto/rules/offers.h"

namespace brimhold::proto {

// Times are battle milliseconds.
class OfferButton : public Group {
public:
    // `onTap` runs for a tap on an icon that is at rest.
    OfferButton(Workshop& workshop, Job job, Point at, Action onTap);

    void show(const Offer& offer, Millis time);
    void hide(Millis time);
    // Plays in real time, whatever the battle's speed or pause.
    void flash(Action onEnd) const;
    void update(Millis ms);

    const std::optional<Offer>& offer() const { return offer_; }
    // Empty, and at rest below the screen.
    bool isIdle() const { return !offer_ && slide_.isOver(); }

    const Job job;

private:
    void slideTo(float y, Millis time);

    combat::CombatArt& art_;
    Handle<Group> icon_;
    Handle<Sprite> flash_;
    std::optional<Offer> offer_;
    Fade slide_;
    float from_ = 0;
    float to_ = 0;
};

}  // namespace brimhold::proto
