/*
 * Holds one optional offer and slides its icon between a hidden place and a shown one. show and
 * hide set the offer and start the slide, while update does the moving and has to be called on
 * each step. hide empties the offer at once, yet the button is not idle until the slide is over as
 * well. The flash runs on the engine's clock, apart from update.
 */
#include "proto/scenes/offer_button.h"

#include <fmt/core.h>
#include <cmath>

#include "common/widgets/press.h"
#include "engine/engine.h"

namespace brimhold::proto {
namespace {

constexpr std::array kJobSuffixes{"W", "M", "Ht", "H"};
constexpr Size kIconSize{78, 78};
constexpr float kShownY = 0;
constexpr float kHiddenY = 200;
constexpr float kSlideTilt = 40;

constexpr int kFlashFrames = 6;
constexpr Millis kFlashTime = 400;
constexpr float kFlashScale = 1.1F;

}  // namespace

OfferButton::OfferButton(Workshop& workshop, Job job, Point at, Action onTap)
    : Group(at), job(job), art_(workshop.art) {
    art_.image(*this, fmt::format("images/icon/bg_skill_worldboss_{}.png",
                                  kJobSuffixes.at(codeOf(job) - 1)));
    icon_ = addGroup({0, kHiddenY}, "offer");
    icon_->visible = false;
    onRelease(*icon_, [this, onTap = std::move(onTap)] {
        if (offer_ && slide_.isOver()) {
            onTap();
        }
    });

    const Sequence once{.count = kFlashFrames, .time = kFlashTime};
    flash_ = add<Sprite>(workshop.game.engine.clock, art_.sheet(combat::kSkillSelectSheet), once);
    flash_->name = "offer_flash";
    flash_->setScale(kFlashScale);
    flash_->visible = false;
}

void OfferButton::show(const Offer& offer, Millis time) {
    offer_ = offer;
    const int image = offer.caster->skill(offer.slot).skill_img;
    // The group is used again for each offer, so the last icon has to go first.
    icon_->removeChildren();
    art_.serverImage(*icon_, combat::skillIconName(image))->setSize(kIconSize);
    icon_->visible = true;
    slideTo(kShownY, time);
}

void OfferButton::hide(Millis time) {
    offer_.reset();
    slideTo(kHiddenY, time);
}

void OfferButton::slideTo(float y, Millis time) {
    // Starting from where the icon is now lets a hide cut into a show without a jump.
    from_ = icon_->y;
    to_ = y;
    slide_.play(time);
}

void OfferButton::flash(Action onEnd) const {
    flash_->onEnd = [this, onEnd = std::move(onEnd)] {
        flash_->visible = false;
        onEnd();
    };
    flash_->visible = true;
    flash_->play();
}

// The icon starts slowly, and straightens as it arrives.
void OfferButton::update(Millis ms) {
    if (slide_.isOver()) {
        return;
    }
    const float elapsed = 1 - slide_.step(ms);
    // The share of time gone is squared: half way through it is 0.25, so an icon rising from 200
    // to 0 stands at 150, tilted by 30 degrees. The last step sets 1 outright, so the icon ends
    // exactly at its goal.
    const float progress = slide_.isOver() ? 1 : elapsed * elapsed;
    icon_->y = std::lerp(from_, to_, progress);
    icon_->rotation = (1 - progress) * kSlideTilt;
    // Holds at the end of a hide but not of a show, which leaves an offer set.
    if (isIdle()) {
        icon_->visible = false;
    }
}

}  // namespace brimhold::proto
