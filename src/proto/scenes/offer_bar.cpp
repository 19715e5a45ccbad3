/*
 * Runs the cycle of offers: update counts the time, withdraws what has lapsed and fills idle
 * buttons once the interval is over. A tap orders the caster's skill and holds tapLock_ until the
 * flash ends, when startNextCycle clears the buttons and restarts the clock. If the offers lapse
 * without a tap, withdrawLapsed restarts the clock itself.
 */
#include "proto/scenes/offer_bar.h"

#include <fmt/core.h>

#include "engine/screen.h"

namespace brimhold::proto {
namespace {

// Where each job's pair stands, in shares of the visible width from the middle.
constexpr std::pair<Job, float> kPairs[] = {
    {Job::Warrior, -0.3F}, {Job::Magician, -0.1F}, {Job::Thief, 0.1F}, {Job::Cleric, 0.3F}};
constexpr float kHalfPitch = 50;
constexpr float kAboveBottom = 50;

constexpr Millis kOfferInterval = 5000;
constexpr Millis kSlideInTime = 700;  // Divided by the battle's speed.
constexpr int kFastestWithdrawal = 300;
constexpr int kSlowestWithdrawal = 500;
constexpr int kFastestClearing = 200;
constexpr int kSlowestClearing = 700;

}  // namespace

OfferBar::OfferBar(Battleground& ground) : Widget(ground.workshop.game), ground_(ground) {
    const Screen& screen = game_.screen;
    for (const auto& [job, share] : kPairs) {
        // The two buttons of a job are pushed one after the other, which is how makeOffers finds a
        // button's neighbour.
        for (const float side : {-kHalfPitch, kHalfPitch}) {
            const Point at{screen.scx + share * screen.smw + side, screen.sh - kAboveBottom};
            // The handler keeps an index because its button does not exist yet. The size before
            // the push is the place the button will get.
            const auto onTap = [this, index = buttons_.size()] { tap(*buttons_[index]); };
            buttons_.push_back(add<OfferButton>(ground.workshop, job, at, onTap));
            buttons_.back()->name = fmt::format("place_{}", buttons_.size());
        }
    }
}

void OfferBar::update(Step step, const Speed& speed) {
    cycleTime_ += step.ms;
    withdrawLapsed(step.ms);
    // If nothing could be drawn, offerMade_ stays false and each later step tries again without a
    // new wait.
    if (cycleTime_ > kOfferInterval && !offerMade_) {
        makeOffers(kSlideInTime / speed.unpaused());
    }
}

void OfferBar::withdrawLapsed(Millis ms) {
    bool anyLeft = false;
    for (const auto& button : buttons_) {
        if (button->offer() && hasLapsed(*button->offer())) {
            // hide drops the offer at once, so this button no longer counts for anyLeft, though
            // its icon is still sliding.
            button->hide(ground_.workshop.random.between(kFastestWithdrawal, kSlowestWithdrawal));
        }
        button->update(ms);
        anyLeft = anyLeft || button->offer();
    }
    // While a tapped offer flashes, the restart is left to startNextCycle.
    if (offerMade_ && !anyLeft && !tapLock_) {
        cycleTime_ = 0;
        offerMade_ = false;
    }
}

void OfferBar::makeOffers(Millis slideTime) {
    for (std::size_t i = 0; i < buttons_.size(); ++i) {
        OfferButton& button = *buttons_[i];
        if (!button.isIdle()) {
            continue;
        }
        // Indices pair up as 0 and 1, 2 and 3, and so on. As the pair is filled in order, the
        // second draw is given what the first has just received.
        const OfferButton& beside = *buttons_[i % 2 == 0 ? i + 1 : i - 1];
        if (const auto offer =
                drawOffer(ground_.roster, button.job, beside.offer(), ground_.chance)) {
            button.show(*offer, slideTime);
            offerMade_ = true;
        }
    }
}

void OfferBar::tap(const OfferButton& button) {
    // The exchange sets the lock and tells whether it was already set, so a second tap during the
    // flash orders nothing.
    if (std::exchange(tapLock_, true)) {
        return;
    }
    // The button calls its handler only while it holds an offer, so there is one to read here.
    button.offer()->caster->setSkillActivate(button.offer()->slot);
    // The flash plays on when the page is left, and the battle is then no longer to be touched.
    button.flash(scope().guard([this] { startNextCycle(); }));
}

void OfferBar::startNextCycle() {
    tapLock_ = false;
    cycleTime_ = 0;
    offerMade_ = false;
    for (const auto& button : buttons_) {
        // Even the longest clearing, 700, ends well before the 5000 of the next draw, so the
        // buttons are idle again by then.
        button->hide(ground_.workshop.random.between(kFastestClearing, kSlowestClearing));
    }
}

}  // namespace brimhold::proto
