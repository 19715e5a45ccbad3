/*
 * Shows a level with a row of buttons that change it; nothing leaves the panel until Apply hands
 * the level to onApply.
 */
#include "items/inventory/level_picker.h"

#include <fmt/core.h>

namespace brimhold::items {
namespace {

constexpr int kHighestLevel = 90;
constexpr int kSteps[] = {10, -10, 5};
constexpr float kPitch = 78;
constexpr float kScale = 0.55F;

}  // namespace

LevelPicker::LevelPicker(Game& game, Point at, std::function<void(int)> onApply)
    : Widget(game, at) {
    name = "level_picker";
    setScale(kScale);
    shown_ = canvas().text(level_, {}, {.size = 30, .bold = true});
    float x = 0;
    const auto addButton = [&](const std::string& text, Action action) {
        // Moving x first leaves 0 to the level text and puts the buttons at 78, 156 and so on,
        // before scaling.
        x += kPitch;
        canvas().labelledButton({.face = "button_75x43_green", .text = text}, {x, 0},
                                std::move(action), {.name = "level_" + text});
    };
    for (const int step : kSteps) {
        addButton(fmt::format("{:+}", step), [this, step] { setLevel(level_ + step); });
    }
    addButton("=1", [this] { setLevel(1); });
    addButton("Apply", [this, onApply = std::move(onApply)] { onApply(level_); });
}

void LevelPicker::setLevel(int level) {
    // Steps stop at the ends: -10 from 1 stays at 1, and +5 from 88 gives 90.
    level_ = std::clamp(level, 1, kHighestLevel);
    shown_->setText(std::to_string(level_));
}

}  // namespace brimhold::items
