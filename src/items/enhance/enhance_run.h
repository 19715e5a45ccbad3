// The show of one enhancement: the slot begins to glow, a gauge climbs, and the outcome bursts out.
#pragma once

#include <vector>

#include "core/random.h"
#include "data/player/item.h"
#include "shell/particles/emitter.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

struct Attempt {
    Item before;
    Item after;
    std::string bonus;  // The option that a success added; empty for none.

    std::int64_t gradesGained() const { return std::int64_t{after.upgrade} - before.upgrade; }
};

// It stands in the middle of the slot, above the chosen item.
class EnhanceRun : public Widget {
public:
    EnhanceRun(Game& game, Point at);

    // Shows the gauge without segments, or hides it.
    void showGauge(bool show);
    // Calls `finish` once: just before a success is shown, or when a failure has drained the gauge.
    void play(Attempt attempt, Action finish);

private:
    void startGlow();
    void startSwirl();
    void fillSegment(int segment);
    void succeed();
    void fail();
    void calmDown();
    void showBanner(std::string_view image);
    void showBonus();
    void burst();

    Random random_;
    Handle<Image> glow_;
    Handle<Image> secondGlow_;
    Canvas gauge_;
    std::vector<Handle<Image>> segments_;
    Handle<Emitter> swirl_;
    Handle<Emitter> burst_;
    Task flicker_;

    Attempt attempt_;
    Action finish_;
    int jitter_ = 0;
};

}  // namespace brimhold::items
