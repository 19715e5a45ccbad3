/*
 * Keeps the layers and slot points that the boards share, and the targets that lie over the slots
 * while a hero is being placed. openTargets() has the derived class fill each target through
 * addTarget(), and closeTargets() takes them away together with their blinking. Taps leave through
 * onPlace and onRemove.
 */
#include "formation/editor/slot_board.h"

#include <fmt/format.h>

#include "common/heroes/hero_tile.h"
#include "engine/screen.h"

namespace brimhold::formation {
namespace {

// The lower edge of a figure's picture lies this far below its feet.
constexpr float kFigureDrop = 20;
constexpr Millis kBlinkTime = 500;

}  // namespace

SlotBoard::SlotBoard(Game& game, std::span<const Point> offsets)
    : Widget(game),
      bases_(canvas().group()),
      drawings_(canvas().group()),
      figures_(drawings_.group()),
      plates_(drawings_.group()) {
    name = "board";
    for (const Point offset : offsets) {
        points_.push_back(kContentCenter + offset);
    }
}

void SlotBoard::openTargets(const Draft& draft, Id selectedUnitIdx) {
    // Choosing another hero replaces the targets, so neither old ones nor their timers pile up.
    closeTargets();
    targets_ = canvas().group({}, "targets");
    for (int slot = 0; slot < slotCount(); ++slot) {
        addTarget(targets_.group(slotPoint(slot)), slot, draft.heroes[slot] == selectedUnitIdx);
    }
}

void SlotBoard::closeTargets() {
    targets_.remove();
    // The timers hold the removed nodes, so they have to stop as well.
    blinking_.cancelAll();
    blinked_ = false;
}

Handle<Image> SlotBoard::addFigure(const Canvas& place, const Hero& hero, float scale) const {
    return addHeroFigure(place, hero.s_img, {0, kFigureDrop}, scale);
}

Handle<Rect> SlotBoard::addPlaceArea(const Canvas& target, int slot, Box area) {
    const auto node = target.area(area.center(), area.size());
    target.button(
        node, [this, slot] { onPlace(slot); },
        {.sound = Click::Equip, .bounce = false, .name = fmt::format("target_{}", slot + 1)});
    return node;
}

Action SlotBoard::remover(int slot) {
    // Reads onRemove only at the tap, so the owner can set it after the board is built.
    return [this, slot] { onRemove(slot); };
}

void SlotBoard::blink(const Handle<Node>& node) {
    blinking_.every(kBlinkTime, [this, node] {
        node->visible = !node->visible;
        blinked_ = true;
    });
}

}  // namespace brimhold::formation
