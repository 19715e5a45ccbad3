/*
 * Builds a panel for each hero that is added and keeps its skills in step with the battle.
 * addPanel() creates the nodes and stores their handles; refresh() then takes a unit, finds its
 * panel and either covers it or updates its gauges, frames and combo marks. A tap works out the
 * skill's state afresh before the skill goes to the hero. Panels and buttons point at the heroes
 * and skills without owning them, so those must outlive the panels.
 */
#include "battle/hud/hero_panels.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/rules/skill_state.h"
#include "combat/combat_engine.h"
#include "combat/presentation/circular_gauge.h"
#include "combat/presentation/sprites.h"
#include "combat/rules/skills.h"
#include "combat/units/unit.h"
#include "common/heroes/hero_tile.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/sound/sound.h"

namespace brimhold::battle {
namespace {

using combat::CircularGauge;
using combat::Side;
using combat::Unit;

constexpr float kAboveBottom = 48;
constexpr float kPanelPitch = 240;
// From the middle of a panel.
constexpr Point kPortrait{-75, 0};
constexpr float kPortraitScale = 0.74F;
constexpr float kSkillPitch = 75;
constexpr float kSkillScale = 0.85F;
constexpr Point kComboMark{10, -34};
constexpr Size kCoverSize{230, 84};
constexpr float kGaugeSize = 64;
constexpr float kFlashScale = 0.6F;
// More skills than two are drawn smaller, so that they stay on their panel.
constexpr int kSkillsAtFullSize = 2;
constexpr float kCrowdedScale = 0.68F;
constexpr Point kCrowdedShift{-15, 0};

// The count rises once for each skill, so this odd period makes a panel's frames pulse in turn.
constexpr int kPulsePeriod = 31;
constexpr float kPulseLow = 0.4F;
constexpr Millis kPulseTime = 300;
constexpr Millis kComboPopTime = 500;

}  // namespace

HeroPanels::HeroPanels(Game& game, const combat::BattleScene& scene, bool coverTakesTaps)
    : Widget(game, {kPanelPitch / 2, game.screen.sh - kAboveBottom}),
      scene_(scene),
      coverTakesTaps_(coverTakesTaps) {}

void HeroPanels::addPanel(Unit& hero) {
    // The place follows from the number of panels so far, which is why the new one is stored only
    // at the end: the middles lie at 120, 360, 600 and so on.
    const Canvas box =
        canvas().group({kPanelPitch * panels_.size(), 0}, fmt::format("panel_{}", hero.num));
    box.image("images/layer/box_hero_skill.png");
    addPortrait(box, hero.data.s_img, kPortrait, {.scale = kPortraitScale});

    Canvas row = box;
    const SkillList& skills = hero.data.skillU;
    // Empty slots do not count. Four slots with one empty make three skills, which is already
    // crowded.
    if (std::ssize(skills) - std::ranges::count(skills, nullptr) > kSkillsAtFullSize) {
        // The skills get a group of their own, so that the portrait and the cover keep their size.
        // Three skills at 0, 75 and 150 in the row end up at -15, 36 and 87 on the panel.
        row = box.group(kCrowdedShift);
        row->setScale(kCrowdedScale);
    }
    Panel panel{.hero = &hero};
    for (const auto& skill : skills) {
        if (skill) {
            // Numbering by the skills stored so far closes the gaps that empty slots would leave.
            // It starts at 1 because place 0 would be the portrait.
            panel.skills.push_back(addSkill(row, hero, *skill, panel.skills.size() + 1));
        }
    }
    panel.cover =
        box.rect({}, kCoverSize, kBlack, {.alpha = 0.5F, .cornerRadius = 12, .name = "cover"});
    panel.cover->visible = false;
    if (coverTakesTaps_) {
        panel.cover->swallowTouches();
    }
    // Each mark was drawn with its own skill, so the skills after it lie higher. This lifts the
    // marks to the top of their group.
    for (const SkillButton& button : panel.skills) {
        button.combo->toFront();
    }
    // The vector may move its panels when it grows. The tap handlers therefore hold the hero and
    // the skill, not the panel.
    panels_.push_back(std::move(panel));
}

HeroPanels::SkillButton HeroPanels::addSkill(const Canvas& panel, Unit& hero, BattleSkill& skill,
                                             std::size_t place) {
    const Point at = kPortrait + Point{kSkillPitch * place, 0};
    const auto icon = panel.serverImage(combat::skillIconName(combat::imageOf(skill)), at,
                                        {.scale = kSkillScale});
    panel.button(
        icon,
        [this, &hero, &skill, flashAt = panel->position() + at] { tap(hero, skill, flashAt); },
        {.name = fmt::format("skill_{}", place)});

    const auto addGauge = [&] {
        const auto gauge = panel->add<CircularGauge>(game_, kGaugeSize);
        gauge->setPosition(at);
        gauge->setPercentage(0);
        return gauge;
    };
    // The members are initialised in the order written, and that is also the drawing order: the
    // cooldown lies under the yellow frame, the delay over it and the combo mark on top.
    const SkillButton button{
        .skill = &skill,
        .cooldown = addGauge(),
        .usableFrame =
            panel.image("images/icon/frame_yellow_skill.png", at, {.scale = kSkillScale}),
        .delay = addGauge(),
        .combo = panel.image("images/icon/icon_combo.png", at + kComboMark, {.name = "combo"})};
    button.combo->visible = false;
    return button;
}

void HeroPanels::clear() {
    panels_.clear();
    removeChildren();
}

void HeroPanels::refresh(const Unit& unit) {
    // Compares addresses, so only the very unit that was added finds its panel.
    const auto panel = std::ranges::find(panels_, &unit, &Panel::hero);
    if (panel == panels_.end()) {
        return;
    }
    panel->cover->visible = !unit.canCast();
    if (panel->cover->visible) {
        for (const SkillButton& button : panel->skills) {
            button.combo->visible = false;
        }
        // A covered panel keeps its gauges as they were, and the delay on the other panels is not
        // updated by this call either.
        return;
    }
    // The delay belongs to the whole side, so a refresh of one hero sets it on every panel.
    const double delayPercent = delayCoverPercent(scene_.getDelay(Side::Player));
    for (const Panel& each : panels_) {
        for (const SkillButton& button : each.skills) {
            button.delay->setPercentage(delayPercent);
        }
    }
    for (const SkillButton& button : panel->skills) {
        refreshSkill(*panel, button);
    }
}

void HeroPanels::refreshSkill(Panel& panel, const SkillButton& button) {
    const SkillState state = skillState(*button.skill, *panel.hero, scene_.getDelay(Side::Player));
    button.cooldown->setPercentage(state.coverPercent);
    button.usableFrame->visible = state.usable;
    // The mark pops up only when it was hidden until now. This has to be asked before the line
    // below changes its visibility, or the pop would never start.
    if (state.combo && !button.combo->visible) {
        button.combo->setScale(0.1F);
        scope().tween(button.combo, {.scale = 1, .time = kComboPopTime, .ease = Ease::OutElastic});
    }
    button.combo->visible = state.combo;

    // With two skills, the 31st count falls on the first skill and the 62nd on the second, so they
    // take turns. An even period would pick the same one each time.
    if (++panel.pulse == kPulsePeriod) {
        panel.pulse = 0;
        // A frame at full strength fades to 0.4, and a dimmer one returns to 1.
        const float target = button.usableFrame->alpha < 1 ? 1 : kPulseLow;
        scope().tween(button.usableFrame, {.alpha = target, .time = kPulseTime});
    }
}

void HeroPanels::tap(Unit& hero, BattleSkill& skill, Point at) {
    // The frame on screen may be older than the tap, so the state is worked out again. Even a
    // usable skill can still be refused by clickSkill(), and both cases end in the error sound.
    const bool usable = skillState(skill, hero, scene_.getDelay(Side::Player)).usable;
    if (!usable || !hero.clickSkill(skill)) {
        game_.sound.ePlay("Error");
        return;
    }
    combat::playRun(hero.engine(), *this, combat::kSkillSelectRun,
                    {.look = {.at = at, .scale = kFlashScale}});
    game_.sound.ePlay("Skill");
}

}  // namespace brimhold::battle
