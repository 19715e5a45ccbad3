#include "combat/presentation/pets/cooldown_button.h"

#include <cmath>

#include "combat/combat_engine.h"
#include "combat/presentation/sprites.h"
#include "engine/input/touch.h"

namespace brimhold::combat {
namespace {

constexpr float kIconSide = 54;
constexpr float kFrameSide = kIconSide * 1.7F;
constexpr float kPulseStep = 0.1F;
constexpr float kFlashScale = 0.7F;

constexpr float kFillScale = 0.63F;
constexpr Point kFillStart{-kIconSide * (1 - kFillScale) / 2, -1};
constexpr Point kLevelPlace{-18, 0};
constexpr float kLevelSize = 12;
constexpr float kLevelWidth = 14;

}  // namespace

CooldownButton::CooldownButton(CombatEngine& engine, CooldownButtonOptions options)
    : engine_(engine), scope_(engine.scope().clock(), *this), func_(std::move(options.func)) {
    addIcon(options.button);
    cover_ = add<CircularGauge>(engine.game(), options.size, options.maskscale);
    cover_->setPercentage(0);
    addAttackBar();
    setPetLv(options.pet_lv);
    addFrame(options.frame);
}

// A pet without a skill has no icon.
void CooldownButton::addIcon(const std::string& iconName) {
    if (iconName.empty()) {
        return;
    }
    const Handle<Image> icon = engine_.art().serverImage(*this, iconName);
    icon->name = "pet_skill";
    icon->setSize({kIconSide, kIconSide});
    icon->onTouch([this](const Touch& touch) {
        if (touch.ended()) {
            push();
        }
        return false;
    });
}

void CooldownButton::addAttackBar() {
    const Canvas bar(engine_.game(), addGroup());
    const Handle<Image> frame = engine_.art().image(*bar, "images/layer/bar_frame_02.png");
    frame->setScale(kIconSide / std::max(frame->width(), 1.0F));
    bar->y = -(kIconSide + frame->bounds().height()) / 2;
    barFill_ =
        engine_.art().image(*bar, "images/icon/baracp.png",
                            {.at = kFillStart, .scale = kFillScale, .anchor = anchor::kLeft});
    level_ = bar.text("", kLevelPlace, {.size = kLevelSize, .bold = true, .maxWidth = kLevelWidth});
}

void CooldownButton::addFrame(const std::string& path) {
    if (path.empty()) {
        return;
    }
    const Handle<Image> frame = engine_.art().image(*this, path, {.alpha = 0});
    frame->setSize({kFrameSide, kFrameSide});
    scope_.eachFrame([this, frame, phase = 0.0]() mutable {
        phase += kPulseStep;
        frame->alpha = active_ ? static_cast<float>(0.6 + 0.4 * std::cos(phase)) : 0;
    });
}

void CooldownButton::push() {
    if (!active_) {
        return;
    }
    if (func_()) {
        pushani();
    } else {
        engine_.ePlay("Error");
    }
}

void CooldownButton::pushani() {
    playRun(engine_, *this, kSkillSelectRun, {.look = {.scale = kFlashScale}});
    engine_.ePlay("Skill");
}

void CooldownButton::setAttackGaugeRate(double rate) {
    barFill_->setWidth(kIconSide * static_cast<float>(std::clamp(rate, 0.0, 1.0)));
}

void CooldownButton::setPetLv(int level) {
    level_->setText(std::to_string(level));
}

}  // namespace brimhold::combat
