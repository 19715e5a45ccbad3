/*
 * Shows a building's level, and either the time left of its upgrade or the marker that an upgrade
 * can start. The marker's visibility is also the state behind getUpgradable: setData sets it and
 * the touch handler asks for it. Nothing here counts down by itself, so the owner has to call
 * setData again to renew the time.
 */
#include "conquest/castle/widgets/info_button.h"

#include <fmt/core.h>

#include "common/widgets/press.h"
#include "conquest/war/war_rules.h"
#include "shell/time/server_clock.h"
#include "shell/time/time_forms.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold::conquest {
namespace {

// Shares of the art's height.
constexpr float kLevelAbove = 0.6F;
// For art 100 high, the level sits 60 above the middle and the countdown 65 below it.
constexpr float kCountdownBelow = 0.65F;
constexpr Point kBuildMarker{-65, 0};
constexpr Size kBuildMarkerSize{44, 44};
constexpr float kTextRoom = 52;

}  // namespace

InfoButton::InfoButton(Game& game, Point at, std::string_view art, Action upgrade)
    : Widget(game, at) {
    const float height = canvas().image(art)->height();
    TextOptions style{
        .size = text_size::kNote, .bold = true, .maxWidth = kTextRoom, .name = "level"};

    const Canvas levelBox = canvas().group({0, -kLevelAbove * height});
    levelBox.image("images/castle/box_level.png");
    level_ = newShadowText(levelBox, "", {}, style);

    // The level has its copy of the style already, so the changes reach only the countdown.
    style.fill = palette::kRed;
    style.name = "countdown";
    countdownBox_ = canvas().group({0, kCountdownBelow * height});
    countdownBox_.image("images/castle/box_time.png");
    countdown_ = newShadowText(countdownBox_, "", {}, style);
    countdownBox_->visible = false;

    buildMarker_ =
        canvas().image("images/button/icon_build.png", kBuildMarker, {.size = kBuildMarkerSize});
    // Until the first setData the marker is hidden, so a touch does not run the upgrade.
    buildMarker_->visible = false;

    onPress(*this, [this, upgrade = std::move(upgrade)] {
        if (getUpgradable()) {
            upgrade();
        }
    });
}

void InfoButton::setData(int level, EndTime upgradeEnd) {
    // One reading of the clock serves both the countdown and the marker, so they cannot disagree
    // about the second.
    const std::int64_t now = game_.serverClock.t();
    const std::int64_t left = secondsLeft(upgradeEnd, now);
    level_->setText(fmt::format("lv. {}", level));
    countdown_->setText(timeForm(left));
    countdownBox_->visible = left > 0;
    buildMarker_->visible = canUpgrade(level, upgradeEnd, now);
}

}  // namespace brimhold::conquest
