/*
 * Shows one column for each party slot, with the stat's name above its bonus. The constructor
 * builds the labels with dashes, and setPositionInfo fills them by index, so entry 0 of the buffs
 * goes to the first column.
 */
#include "conquest/castle/side_menu/position_info.h"

#include <fmt/core.h>

#include "formation/rules/buff_rules.h"
#include "shell/language/texts.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

constexpr float kLinePitch = 19;
constexpr float kTextSize = 16;
constexpr float kColumnGap = 5;

}  // namespace

PositionInfo::PositionInfo(Game& game, Point at, float pitch) : Widget(game, at) {
    for (std::size_t i = 0; i < columns_.size(); ++i) {
        // A pitch of 60 leaves 55 for the text, which keeps neighbouring columns apart.
        TextOptions style{.size = kTextSize, .bold = true, .maxWidth = pitch - kColumnGap};
        style.name = fmt::format("stat_{}", i + 1);
        // The two lines sit half a pitch above and below the origin, at -9.5 and 9.5.
        columns_[i].stat = newShadowText(canvas(), "-", {pitch * i, -kLinePitch / 2}, style);
        style.name = fmt::format("bonus_{}", i + 1);
        style.fill = palette::kSky;
        columns_[i].bonus = newShadowText(canvas(), "-", {pitch * i, kLinePitch / 2}, style);
    }
}

void PositionInfo::setPositionInfo(const std::array<SlotBuff, kPartySize>& buffs) {
    for (std::size_t i = 0; i < columns_.size(); ++i) {
        columns_[i].stat->setText(
            game_.texts.nth(text::module_ctfmenu::kStat, codeOf(buffs[i].position_stat)));
        columns_[i].bonus->setText("+ " + formation::buffValue(buffs[i]));
    }
}

}  // namespace brimhold::conquest
