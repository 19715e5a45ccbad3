// The three counters under the top bar: the player's castles, conquest points and stones.
#pragma once

#include "data/player/war_entry.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class HoldingsBar : public Widget {
public:
    // `at` is the middle of the last counter.
    HoldingsBar(Game& game, Point at);

    void setTopNumberdata(const ConquerRecord& conquer);

private:
    Handle<Text> addCounter(int placesFromEnd, std::string_view icon, std::string name);

    Handle<Text> castles_;
    Handle<Text> points_;
    Handle<Text> stones_;
};

}  // namespace brimhold::conquest
