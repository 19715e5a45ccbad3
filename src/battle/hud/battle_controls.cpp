/*
 * Draws two switches and carries each tap through to the battle. A switch is a pair of buttons in
 * the same spot, of which one shows at a time. A tap changes the choice in the game's data, and
 * the buttons, the engine and the owner's callback are then set from that data, never from the
 * buttons. The constructor only builds the switches, so applyChoices() has to follow before they
 * match the stored choices.
 */
#include "battle/hud/battle_controls.h"

#include "combat/combat_engine.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/toolkit/palette.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

// From the screen's bottom left corner.
constexpr float kButtonX = 40;
// Negative values lead upwards from the widget's origin, which the constructor's lift raises off
// the bottom edge.
constexpr float kAutoY = -134;
constexpr float kTenfoldY = -202;
constexpr float kButtonScale = 0.8F;
constexpr Point kHint{284, kTenfoldY};
constexpr Size kHintSize{410, 30};
constexpr Fill kHintFill{kWhite, Color{0.6, 0.7, 0.8}};
constexpr Millis kHintTime = 2000;
constexpr Millis kSpeedLockTime = 2000;

}  // namespace

void BattleControls::Switch::show(bool isOn) const {
    on->visible = isOn;
    off->visible = !isOn;
}

BattleControls::BattleControls(Game& game, combat::CombatEngine& engine, float lift,
                               std::function<void(bool)> onAuto)
    : Widget(game, {game.screen.sx, game.screen.sh - lift}),
      engine_(engine),
      onAuto_(std::move(onAuto)) {
    auto_ = addSwitch("images/button/battle_b_auto_on.png", "images/button/battle_b_auto_off.png",
                      kAutoY, "auto", [this] { toggleAuto(); });
    tenfold_ = addSwitch("images/button/button_skip.png", "images/button/button_x10_02.png",
                         kTenfoldY, "x10", [this] { toggleTenfold(); });
    // The target is the off button, which is hidden while auto play is on.
    game.tutorial.getTarget("Icon_Auto", auto_.off);
}

BattleControls::Switch BattleControls::addSwitch(std::string_view onImage,
                                                 std::string_view offImage, float y,
                                                 const std::string& label, const Action& toggle) {
    const Canvas group = canvas().group({kButtonX, y}, label);
    group->setScale(kButtonScale);
    // Both buttons run the same toggle, since it reads the current state from the data.
    return {.on = group.imageButton(onImage, {}, toggle, {.name = label + "_on"}),
            .off = group.imageButton(offImage, {}, toggle, {.name = label + "_off"})};
}

void BattleControls::applyChoices() {
    const bool isAuto = game_.data.battle.autoPlay();
    auto_.show(isAuto);
    onAuto_(isAuto);
    applySpeed();
}

// Tenfold speed takes both the stored wish and the buff. Without the buff the wish stays stored,
// but the battle runs at normal speed.
void BattleControls::applySpeed() {
    const bool isTenfold = game_.data.battle.buster && game_.data.player->skip_buff;
    tenfold_.show(isTenfold);
    engine_.skip(isTenfold ? combat::SpeedMode::Tenfold : combat::SpeedMode::Normal);
}

void BattleControls::toggleAuto() {
    game_.data.battle.setAutoPlay(!game_.data.battle.autoPlay());
    applyChoices();
}

void BattleControls::toggleTenfold() {
    if (speedLock_.active()) {
        return;
    }
    if (!game_.data.player->skip_buff) {
        showSpeedHint();
        return;
    }
    // The task does nothing when it ends; only its active() counts. After a switch at 0 ms, a tap
    // at 1500 ms is ignored and one at 2100 ms works again.
    speedLock_ = scope().after(kSpeedLockTime, [] {});
    game_.data.battle.buster = !game_.data.battle.buster;
    applySpeed();
}

void BattleControls::showSpeedHint() {
    if (hint_) {
        return;
    }
    hint_ = canvas().group(kHint, "x10_hint");
    // A radius of half the height, 15, gives round ends, and the text's limit of 380 keeps it off
    // them.
    hint_.rect({}, kHintSize, kBlack, {.cornerRadius = kHintSize.height / 2});
    hint_.text(text::battle::kSpeedNeedsBuff, {},
               {.size = 20, .fill = kHintFill, .maxWidth = kHintSize.width - kHintSize.height});
    // This goes through the member, because the check at the top relies on hint_ being empty once
    // the hint has gone.
    scope().after(kHintTime, [this] { hint_.remove(); });
}

}  // namespace brimhold::battle
