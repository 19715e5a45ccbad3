/*
 * Draws nine slots in three ranks, each with a hero and a name plate or with a bare silhouette.
 * The bases and the front tag are laid once in their final places, so the inherited arrive() can
 * call back at once, while show() clears and rebuilds what depends on the draft. Tapping a hero or
 * the button on the plate only calls onRemove; the owner then changes the draft and calls show()
 * again.
 */
#include "formation/editor/nine_slot_board.h"

#include <fmt/format.h>

#include "data/player_data.h"
#include "shell/game.h"
#include "texts/world_boss_position.h"

namespace brimhold::formation {
namespace {

// From the middle of the screen: each rank's middle, then above it, then below it.
constexpr Point kSlots[] = {{-200, 20}, {-80, -140}, {-80, 160},  {60, 20},  {120, -140},
                            {120, 160}, {260, 20},   {320, -140}, {320, 160}};

// From a slot's point.
constexpr Point kTag{0, 25};
constexpr Point kLevel{-80, 25};
constexpr Point kName{80, 25};
constexpr float kNameGap = 6;
constexpr Point kClearButton{0, 50};
constexpr Point kFrontTag{0, 80};
constexpr Point kSilhouetteFoot{0, 4};
// Reaches from -47 to 47 across and from -105 to 25 down. It serves both for removing a hero and
// for placing one.
constexpr Box kTarget = Box::around({0, -40}, {94, 130});

// At full size the upper row would reach under the top bar.
constexpr float kFigureScale = 0.68F;

}  // namespace

NineSlotBoard::NineSlotBoard(Game& game) : SlotBoard(game, kSlots) {
    for (int slot = 0; slot < slotCount(); ++slot) {
        bases_.image(
            slot == 0 ? "images/icon/image_nine_box_front.png" : "images/icon/image_nine_box.png",
            slotPoint(slot));
    }
    // Lies in bases_, which show() does not clear, so adding it here once is enough.
    bases_.image("images/icon/tag_front.png", slotPoint(0) + kFrontTag);
}

void NineSlotBoard::show(const Draft& draft) {
    figures_->removeChildren();
    plates_->removeChildren();
    for (int slot = 0; slot < slotCount(); ++slot) {
        if (const auto hero = game_.data.heroes.find(draft.heroes[slot])) {
            addHero(slot, *hero);
        } else {
            figures_.image("images/icon/image_hero_inactive.png", slotPoint(slot) + kSilhouetteFoot,
                           {.anchor = anchor::kBottom});
        }
    }
    // Figures lower on the screen must be drawn over those behind them, but slots are added in
    // another order: slot 0 at y 20 comes before slot 1 at -140.
    figures_->sortChildren([](const Node& a, const Node& b) { return a.y < b.y; });
}

void NineSlotBoard::addHero(int slot, const Hero& hero) {
    const Canvas place = figures_.group(slotPoint(slot));
    addFigure(place, hero, kFigureScale);
    // The pictures have wide empty margins, which would cover the neighbours.
    place.button(place.area(kTarget.center(), kTarget.size()), remover(slot),
                 {.bounce = false, .name = fmt::format("figure_{}", slot + 1)});

    const Canvas plate = plates_.group(slotPoint(slot), fmt::format("slot_{}", slot + 1));
    plate.image("images/icon/box_nine_name.png", kTag);
    const auto level =
        plate.text(fmt::format("Lv. {}", hero.u_lev), kLevel,
                   {.size = 17, .bold = true, .align = Align::Left, .fill = palette::kGold});
    // The name grows leftwards from 80 towards the level at -80. A level 50 wide leaves it 160 -
    // 50 - 6 = 104.
    plate.text(hero.s_name, kName,
               {.size = 18,
                .bold = true,
                .align = Align::Right,
                .fill = palette::kCream,
                .maxWidth = kName.x - kLevel.x - level->width() - kNameGap});
    plate.labelledButton(
        {.face = "button_nine_clear", .text = text::world_boss_position::kRemove, .size = 17},
        kClearButton, remover(slot), {.name = fmt::format("remove_{}", slot + 1)});
}

void NineSlotBoard::addTarget(const Canvas& target, int slot, bool /*holdsSelected*/) {
    // No arrow blinks here, so targetsHaveBlinked() stays false and a change of tab keeps the
    // chosen hero unless dropsSelection is set.
    addPlaceArea(target, slot, kTarget);
}

}  // namespace brimhold::formation
