// Two buttons for each job. Some seconds into a cycle they fill with ready skills, and a tap orders
// one. The next cycle begins when that is done, or when every offer has lapsed.
#pragma once

#include "proto/scenes/offer_button.h"
#include "proto/units/unit.h"

namespace brimhold::proto {

class OfferBar : public Widget {
public:
    explicit OfferBar(Battleground& ground);

    void update(Step step, const Speed& speed);

private:
    void withdrawLapsed(Millis ms);
    void makeOffers(Millis slideTime);
    void tap(const OfferButton& button);
    void startNextCycle();

    Battleground& ground_;
    // The two of a job are neighbours.
    std::vector<Handle<OfferButton>> buttons_;
    Millis cycleTime_ = 0;
    bool offerMade_ = false;
    bool tapLock_ = false;  // While the flash of a tapped offer plays.
};

}  // namespace brimhold::proto
