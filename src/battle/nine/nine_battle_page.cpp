/*
 * Drives a battle of up to nine heroes against a single foe. readRecord() has to succeed first,
 * because setUpSides() builds the units from foe_ and makes the bar and the damage box that the
 * later hooks use without a test. From then on the battle is a cycle: stepMode() draws an offer
 * when one is due, the engine stands paused while the icons land, a tap or the repeating auto
 * timer picks one, and set_delay() for the player's side sends the icons away so that another
 * offer can come.
 */
#include "battle/nine/nine_battle_page.h"

#include <algorithm>

#include "battle/hud/counter_box.h"
#include "battle/nine/skill_offer_bar.h"
#include "combat/pets/pet_fighter.h"
#include "combat/units/unit.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/particles/particles.h"
#include "shell/toolkit/sheets.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

using combat::Side;

// Homes in three ranks going away from the foe, each with one hero in front and two behind it, 70
// above and 70 below. With x at 500 or more they all stand to the right of kFoeSlot.
constexpr std::array<Point, kRaidPartySize> kNineSlots{{{500, 350},
                                                        {650, 280},
                                                        {650, 420},
                                                        {700, 350},
                                                        {750, 280},
                                                        {750, 420},
                                                        {800, 350},
                                                        {850, 280},
                                                        {850, 420}}};
constexpr float kHeroScale = 0.7F;
constexpr Point kFoeSlot{260, 380};
constexpr float kFoeScale = 1.3F;
constexpr float kAshBandHeight = 60;
// The player may still tap an icon of their own choice in this time.
constexpr Millis kAutoPickDelay = 101 * 1000.0 / 60;

}  // namespace

NineBattlePage::NineBattlePage(Game& game, const Mode& mode)
    : BattlePage(game, {.battleType = mode.battleType,
                        .playerDelay = {180, 180},
                        .enemyDelay = {0, 600},
                        .battlefield = mode.battlefield,
                        .loadingBackground = mode.battlefield,
                        .loading = mode.loading,
                        .openingDelay = 300,
                        .heroPanels = false,
                        .infoBox = {.time = 2000, .rise = 130, .lift = 28, .oneLine = true},
                        .earlyControls = false,
                        .controlsLift = 40,
                        .drops = DropStyle::Lying}),
      autoPick_(mode.autoPick) {}

Lineup NineBattlePage::nineLineup() const {
    return battleUnitSet(game_.data, game_.data.formations.raidParty());
}

bool NineBattlePage::readRecord() {
    std::optional<Enemy> foe = readFoe(game_.data);
    if (!foe) {
        return false;
    }
    foe_ = std::move(*foe);
    // A lineup can have empty places, so one hero is enough to fight; with none the record counts
    // as unusable.
    return std::ranges::any_of(nineLineup(), [](const auto& hero) { return hero.has_value(); });
}

// damageBox_ exists by the time setUpFoe() runs, so a mode's override can already reach it.
void NineBattlePage::setUpSides() {
    offers_ = hud_->add<SkillOfferBar>(game_, engine());
    offers_->toBack();
    damageBox_ = hud_->add<CounterBox>(game_, text::battle::kTotalDamage, Point{}, "damage");
    addPartyPet();
    setUpFoe();
    addHeroes(nineLineup(), kNineSlots, kHeroScale);
}

void NineBattlePage::addFoe(combat::StatType statType, double hp) {
    addEnemy(foe_, {.home = kFoeSlot, .statType = statType, .scale = kFoeScale, .hp = hp});
}

void NineBattlePage::open() {
    offers_->showSlotFrames();
    showReadyBanner();
    addAshAndDust();
}

void NineBattlePage::addAshAndDust() {
    const Screen& screen = game_.screen;
    const Canvas air = hud_.group();
    // The dust spreads over the whole screen, so this layer has to let taps through to the icons.
    air->touchable = false;
    // The centre lies half a band above the bottom edge, at sh - 30, so that the band of 60 just
    // fills the strip along that edge.
    newFlow(air, {screen.scx, screen.sh - kAshBandHeight / 2},
            {.look = {.imageSheet = wholePicture(game_, "images/effect/ash.png"),
                      .scale = {0.2, 0.2},
                      .scaleVar = 1.5F,
                      .blendMode = Blend::Add,
                      .amount = 0.2},
             .range = {screen.smw, kAshBandHeight},
             .angle = -90,
             .randomTurnRange = 20,
             .offsetAngle = 90,
             .velocity = 15,
             .life = 300,
             .screenClip = true});
    newFlow(air, screen.center(),
            {.look = {.imageSheet = wholePicture(game_, "images/effect/glow2_yellow.png"),
                      .scale = {0.3, 0.3},
                      .scaleVar = 0.5F,
                      .blendMode = Blend::Add,
                      .amount = 1},
             .range = screen.size(),
             .angle = 180,
             .randomTurnRange = 30,
             .velocity = 1,
             .randomVelocity = 0.5F,
             .life = 20,
             .screenClip = true});
}

void NineBattlePage::stepMode() {
    // isUp() keeps a new draw from replacing icons that can still be picked, and isDecided() keeps
    // a finished battle from being paused for another offer.
    if (!isDecided() && !offers_->isUp() && isOfferDue(getDelay(Side::Player))) {
        offerSkills();
    }
}

// The battle holds its breath while the icons fly in.
void NineBattlePage::offerSkills() {
    // When nobody can cast, this leaves before the pause: startFight() runs only after icons have
    // landed, so no landing would follow to end it.
    if (!offers_->draw([this] { startFight(); })) {
        return;
    }
    engine().phase = combat::Phase::Paused;
    pendingPick_.cancel();
    // The time runs from the draw. Of its 1683 ms (101 * 1000 / 60), the flight takes up to 600
    // when column 3 is filled.
    pendingPick_ = scope().every(kAutoPickDelay, [this] { pickForPlayer(); });
}

// This comes again, because a pick is lost when its hero falls or is stunned before casting it.
void NineBattlePage::pickForPlayer() {
    // While a skill of the player's side is still queued the timer holds back, and its next round
    // tries again.
    if (isAuto && offers_->isUp() && !engine().skillQueue(Side::Player)) {
        offers_->castOne(autoPick_);
    }
}

void NineBattlePage::onDecided() {
    pendingPick_.cancel();
    offers_->close();
}

// The heroes never choose for themselves here: the scene picks from the offer for them.
void NineBattlePage::applyAuto(bool on) {
    isAuto = on;
    if (on) {
        // Turning auto on casts at once and at random, whatever autoPick_ holds; the mode's own
        // style applies to the timer's picks.
        offers_->castOne(AutoPick::AtRandom);
    }
    if (combat::PetFighter* pet = ownPet()) {
        pet->setAuto(on);
    }
}

void NineBattlePage::set_delay(Side side) {
    // A delay set for the player's side ends the offer: isUp() turns false, and stepMode() may
    // draw again once the delay makes one due. The foe's delay leaves the icons alone.
    BattlePage::set_delay(side);
    if (side == Side::Player) {
        offers_->flyAway();
    }
}

void NineBattlePage::skillBar(combat::Unit& unit) {
    offers_->refresh(unit);
}

void NineBattlePage::getDmg(double totalDmg) {
    damageBox_->stamp(totalDmg);
}

}  // namespace brimhold::battle
