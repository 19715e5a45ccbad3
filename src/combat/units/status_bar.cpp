/*
 * Builds one of three bars by the fighter's kind and keeps the widths of its strips in line with
 * the fighter's ratios. Each build function sets the full width and fills only the handles that
 * its kind has; the later updates test a handle before using it, so the same calls work for all
 * kinds. HP has two strips: redraw() sets the front one at once, and trail() lets the one behind
 * follow later, so a caller that changes HP needs both.
 */
#include "combat/units/status_bar.h"

#include <algorithm>

#include "combat/combat_engine.h"

namespace brimhold::combat {
namespace {

constexpr float kOrdinaryWidth = 68;
constexpr Point kOrdinaryFrame{0, 36};
constexpr Point kOrdinaryHp{30, 12};
constexpr Point kOrdinaryMp{30, 18};
constexpr Point kOrdinaryGauge{30, 25};
constexpr Point kOrdinaryLevel{15, 23};
constexpr float kOrdinaryLevelSize = 12;
constexpr Point kOrdinarySymbol{112, 18};

constexpr float kBossWidth = 99;
constexpr float kBossFrameScale = 0.8F;
constexpr Point kBossFrame{40, 0};
constexpr Point kBossHp{7, -3};
constexpr Point kBossGauge{7, 9};
constexpr Point kBossLevel{-8, 13};
constexpr float kBossLevelSize = 25;
constexpr Point kBossSymbol{120, -2};

constexpr float kWorldBossWidth = 248;
constexpr Point kWorldBossFrame{10, 0};
constexpr Point kWorldBossHp{-113, 0};
constexpr Point kWorldBossSymbol{148, -2};

constexpr float kSymbolScale = 0.7F;
constexpr Millis kTrailDelay = 500;
constexpr Millis kTrailTime = 300;

constexpr std::pair<Job, std::string_view> kJobSymbols[] = {
    {Job::Warrior, "images/icon/symbol_W.png"},
    {Job::Magician, "images/icon/symbol_M.png"},
    {Job::Thief, "images/icon/symbol_Ht.png"},
    {Job::Cleric, "images/icon/symbol_H.png"},
};

}  // namespace

StatusBar::StatusBar(CombatEngine& engine, const Fighter& fighter, double bossHp)
    : engine_(engine) {
    if (fighter.statType == StatType::Ordinary) {
        buildOrdinary(fighter);
        addJobSymbol(fighter.data.s_job, kOrdinarySymbol);
    } else if (fighter.statType == StatType::Dragon) {
        buildWorldBoss(bossHp);
        addJobSymbol(fighter.data.s_job, kWorldBossSymbol);
    } else {
        buildBoss();
        addJobSymbol(fighter.data.s_job, kBossSymbol);
    }
    // Must come after the build, which sets the full width and the handles. The trailing strip is
    // set directly, so a new bar opens without an animation.
    redraw(fighter);
    setTrail(fighter.hpRatio());
}

void StatusBar::buildOrdinary(const Fighter& fighter) {
    fullWidth_ = kOrdinaryWidth;
    addBar("images/icon/bar_frame.png", kOrdinaryFrame);
    // Added before hp_ at the same place, so it lies underneath and shows only where hp_ has
    // become shorter.
    trailingHp_ = addBar("images/icon/barhps.png", kOrdinaryHp);
    hp_ = addBar("images/icon/barhp.png", kOrdinaryHp);
    mp_ = addBar("images/icon/barmp.png", kOrdinaryMp);
    gauge_ = addBar("images/icon/baracp.png", kOrdinaryGauge);
    addLevel(std::to_string(fighter.data.u_lev), kOrdinaryLevel, kOrdinaryLevelSize);
}

void StatusBar::buildBoss() {
    // No MP strip is made, so mp_ stays unset and redraw() passes over it.
    fullWidth_ = kBossWidth;
    engine_.art().image(*this, "images/icon/bar_frame_boss.png",
                        {.at = kBossFrame, .scale = kBossFrameScale});
    trailingHp_ = addBar("images/icon/bar_reds_boss.png", kBossHp);
    hp_ = addBar("images/icon/bar_red_boss.png", kBossHp);
    gauge_ = addBar("images/icon/bar_green_boss.png", kBossGauge);
    // The player sees a question mark in place of the boss's level.
    addLevel("?", kBossLevel, kBossLevelSize);
}

// `bossHp` is a share from 0 to 1, and 0.5 draws a strip 124 wide. The strip is not kept in a
// handle, so its width is fixed here, and redraw(), trail() and setLevel() change nothing on this
// bar.
void StatusBar::buildWorldBoss(double bossHp) {
    fullWidth_ = kWorldBossWidth;
    engine_.art().image(*this, "images/icon/frame_hp_worldboss.png",
                        {.at = kWorldBossFrame, .scale = kBossFrameScale});
    engine_.art()
        .image(*this, "images/icon/hp_worldboss.png", {.at = kWorldBossHp, .anchor = anchor::kLeft})
        ->setWidth(widthAt(bossHp));
}

Handle<Image> StatusBar::addBar(std::string_view path, Point at) {
    // Anchored on the left, so a change of width moves only the right end.
    return engine_.art().image(*this, path, {.at = at, .anchor = anchor::kBottomLeft});
}

void StatusBar::addLevel(const std::string& text, Point at, float size) {
    level_ = Canvas(engine_.game(), *this).text(text, at, {.size = size, .bold = true});
    level_->anchorY = 1;
}

void StatusBar::addJobSymbol(Job job, Point at) {
    // A job that is not in the table gets no symbol.
    for (const auto& [symbolJob, path] : kJobSymbols) {
        if (symbolJob == job) {
            engine_.art().image(*this, path, {.at = at, .scale = kSymbolScale});
        }
    }
}

float StatusBar::widthAt(double ratio) const {
    // The clamp keeps a strip inside its frame: a ratio of 1.2 gives the full width and a negative
    // one gives 0. For an ordinary bar, 0.25 gives 68 * 0.25 = 17.
    return fullWidth_ * static_cast<float>(std::clamp(ratio, 0.0, 1.0));
}

void StatusBar::redraw(const Fighter& fighter) {
    // The trailing strip is left alone here, so that the loss stays visible until trail() or
    // setTrail() moves it.
    if (hp_) {
        hp_->setWidth(widthAt(fighter.hpRatio()));
    }
    if (mp_) {
        mp_->setWidth(widthAt(fighter.mpRatio()));
    }
    if (gauge_) {
        gauge_->setWidth(widthAt(fighter.gaugeRatio()));
    }
}

void StatusBar::trail(double hpRatio) {
    if (trailingHp_) {
        // Waits 500 ms and then takes 300 ms to close the gap. Neither time is scaled to the
        // battle speed.
        engine_.scope().tween(
            trailingHp_, {.width = widthAt(hpRatio), .time = kTrailTime, .delay = kTrailDelay});
    }
}

void StatusBar::setTrail(double hpRatio) {
    // Jumps to the width at once, for when no loss is to be shown.
    if (trailingHp_) {
        trailingHp_->setWidth(widthAt(hpRatio));
    }
}

void StatusBar::setLevel(int level) {
    // Ordinary and boss bars have a level text; on a boss bar the number would replace the
    // question mark.
    if (level_) {
        level_->setText(std::to_string(level));
    }
}

}  // namespace brimhold::combat
