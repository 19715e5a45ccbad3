/*
 * Shows the skills on offer as icons over fixed slot frames and turns a tap or an automatic pick
 * into a cast. draw() fills icons_ and raises isUp_, refresh() takes out single icons that no
 * longer stand, and flyAway() lowers isUp_ but leaves icons_ filled until the next draw. The bar
 * does not take itself down after a cast; its owner calls flyAway() for that. Frames, icons and
 * combo marks have a group each, so that a draw can empty the last two without touching the
 * frames.
 */
#include "battle/nine/skill_offer_bar.h"

#include <fmt/format.h>

#include "battle/rules/skill_state.h"
#include "combat/combat_engine.h"
#include "combat/presentation/sprites.h"
#include "combat/units/unit.h"
#include "engine/screen.h"
#include "shell/sound/sound.h"

namespace brimhold::battle {
namespace {

using combat::Side;

constexpr Point kOrigin{15, 260};  // Below the middle of the screen.
constexpr float kColumnPitch = 210;
constexpr float kSlotPitch = 95;
constexpr Point kComboMark{0, -60};
constexpr std::array<std::string_view, kOfferColumns> kJobLetters{"W", "M", "Ht", "H"};

constexpr Millis kFramePopTime = 500;
constexpr Millis kFrameStagger = 50;
constexpr Millis kFlyInTime = 300;
constexpr Millis kColumnStagger = 100;
constexpr float kFlyInScale = 1.5F;
constexpr float kFlyInTilt = 30;
constexpr Millis kFlyAwayTime = 300;
constexpr Millis kFlyAwayStagger = 50;
constexpr Millis kLapseTime = 200;
constexpr float kFallDepth = 500;
constexpr Millis kComboPopTime = 500;
constexpr combat::FrameRun kFlashRun{combat::kSkillSelectSheet, 1, 6, 200};

// Slots count from 0 and lie one pitch in from the column's left edge: column 0 has x 95 and 190
// for its first two, and column 1 begins again at 210 + 95 = 305.
Point slotPlace(int column, int slot) {
    return {kColumnPitch * column + kSlotPitch * (slot + 1), 0};
}

Point placeOf(const Offer& offer) {
    return slotPlace(offer.column, offer.slot);
}

}  // namespace

SkillOfferBar::SkillOfferBar(Game& game, combat::CombatEngine& engine)
    : Widget(game, kOrigin + Point{0, game.screen.scy}),
      engine_(engine),
      frames_(canvas().group()),
      images_(canvas().group()),
      combos_(canvas().group()) {
    name = "offers";
    // The marks overlap the icons and must not catch the taps meant for them.
    combos_->touchable = false;
}

void SkillOfferBar::showSlotFrames() {
    for (int column = 0; column < kOfferColumns; ++column) {
        const auto path = fmt::format("images/icon/bg_skill_worldboss_{}.png", kJobLetters[column]);
        for (int slot = 0; slot < kOffersInColumn; ++slot) {
            // The frames of one column pop up together, column 0 after 50 ms and column 3 after
            // 200.
            scope().tween(frames_.image(path, slotPlace(column, slot), {.scale = 0.1F}),
                          {.scale = 1,
                           .time = kFramePopTime,
                           .delay = kFrameStagger * (column + 1),
                           .ease = Ease::OutBounce});
        }
    }
}

bool SkillOfferBar::draw(Action onLanded) {
    icons_.clear();
    images_->removeChildren();
    combos_->removeChildren();

    const std::vector<combat::Unit*> heroes = engine_.living(Side::Player);
    const std::vector<Offer> offers = drawOffers({heroes.begin(), heroes.end()}, engine_.chance());
    isUp_ = !offers.empty();
    for (const Offer& offer : offers) {
        addIcon(offer);
    }
    if (isUp_) {
        // The last offer stands for the latest landing, which relies on drawOffers() giving the
        // columns in rising order. If the last is in column 3, the wait is 100 * 3 + 300 = 600 ms,
        // just when its own flight ends.
        scope().after(kColumnStagger * offers.back().column + kFlyInTime, std::move(onLanded));
    }
    return isUp_;
}

void SkillOfferBar::addIcon(const Offer& offer) {
    const Point at = placeOf(offer);
    const auto image = images_.serverImage(combat::skillIconName(combat::imageOf(*offer.skill)), at,
                                           {.scale = kFlyInScale});
    image->rotation = kFlyInTilt;
    // Hidden until its column's turn comes, or the enlarged, tilted icon would sit in its slot
    // during the delay.
    image->visible = false;
    // A press must not bounce it, which would end at the size that it had in mid-flight.
    images_.button(image, [this, offer] { cast(offer); },
                   {.bounce = false, .name = fmt::format("offer_{}", icons_.size() + 1)});

    const auto combo = combos_.image("images/icon/icon_combo.png", at + kComboMark);
    combo->visible = combat::inComboWindow(*offer.hero);
    icons_.push_back({offer, image, combo});

    const auto land = [this, at] {
        flash(at);
        game_.sound.ePlay("vek_break");
    };
    scope().tween(image, {.scale = 1,
                          .rotation = 0,
                          .time = kFlyInTime,
                          .delay = kColumnStagger * offer.column,
                          .ease = Ease::InExpo,
                          .onStart = [image] { image->visible = true; },
                          .onComplete = land});
}

void SkillOfferBar::flash(Point at) {
    combat::playRun(engine_, *this, kFlashRun, {.look = {.at = at}});
}

void SkillOfferBar::cast(const Offer& offer) {
    // An icon can outlast the moment when its skill could be cast, so the state is worked out anew
    // at each press. clickSkill() can still refuse, and then the icon stays and only the error
    // sound plays.
    const bool usable =
        skillState(*offer.skill, *offer.hero, engine_.scene().getDelay(Side::Player)).usable;
    if (!usable || !combat::Unit::of(*offer.hero).clickSkill(*offer.skill)) {
        game_.sound.ePlay("Error");
        return;
    }
    flash(placeOf(offer));
    game_.sound.ePlay("Skill");
}

void SkillOfferBar::castOne(AutoPick style) {
    std::vector<Offer> offers;
    // The offers are copied out, so the one being cast stays valid even if the cast leads to a
    // refresh() that erases from icons_.
    std::ranges::transform(icons_, std::back_inserter(offers), &Icon::offer);
    if (!offers.empty()) {
        cast(offers[pickOffer(offers, style, engine_.fighters(), engine_.chance())]);
    }
}

// The icons drop one after another, the first at once and the third after 100 ms, while the marks
// jump out of sight without a tween. icons_ stays filled, which is what lets castOne() still
// choose from it.
void SkillOfferBar::flyAway() {
    Millis delay = 0;
    for (const Icon& icon : icons_) {
        scope().tween(icon.image,
                      {.y = kFallDepth, .rotation = 360, .time = kFlyAwayTime, .delay = delay});
        icon.combo->y += kFallDepth;
        delay += kFlyAwayStagger;
    }
    isUp_ = false;
}

void SkillOfferBar::close() {
    flyAway();
    scope().tween(frames_, {.alpha = 0, .time = kFramePopTime});
}

void SkillOfferBar::refresh(const combat::Fighter& hero) {
    // Only the icons of this hero are looked at, matched by address; those of the others keep
    // their place and state.
    std::erase_if(icons_, [&](const Icon& icon) {
        if (icon.offer.hero != &hero) {
            return false;
        }
        if (stillStands(icon.offer)) {
            showCombo(icon);
            return false;
        }
        spinAway(icon);
        return true;
    });
    // This can lower isUp_ but never raise it: after flyAway() icons may remain in icons_, and
    // they must not make the bar count as up again.
    isUp_ = isUp_ && !icons_.empty();
}

void SkillOfferBar::showCombo(const Icon& icon) {
    const bool shows = combat::inComboWindow(*icon.offer.hero);
    // The pop plays only when the mark goes from hidden to shown, so repeated refreshes within one
    // combo window do not restart it.
    if (shows && !icon.combo->visible) {
        icon.combo->setScale(0.1F);
        scope().tween(icon.combo, {.scale = 1, .time = kComboPopTime, .ease = Ease::OutElastic});
    }
    icon.combo->visible = shows;
}

// A copy falls, since the next draw may clear the icons in the very next frame.
void SkillOfferBar::spinAway(const Icon& icon) {
    // The copy hangs on the bar's own canvas and not on images_, whose children draw() removes.
    const auto copy = canvas().serverImage(
        combat::skillIconName(combat::imageOf(*icon.offer.skill)), icon.image->position());
    scope().tween(
        copy,
        {.y = copy->y + kFallDepth, .rotation = 360, .time = kLapseTime, .removeAtEnd = true});
    icon.image->remove();
    icon.combo->remove();
}

}  // namespace brimhold::battle
