/*
 * Draws the two panels that TowerPage switches between, from a Tower that is read and not changed.
 * Both use the same box, title and drawFloor(); one sets the present floor between its neighbours,
 * the other lists the checkpoints in a scrolling strip. Choices leave through the caller's
 * callbacks, and the returned canvas lets the caller remove the panel. Parts are added in the
 * order in which they overlap, from the box upwards.
 */
#include "lobbies/tower/tower_panels.h"

#include <fmt/core.h>

#include "common/widgets/tap_list.h"
#include "lobbies/lobby_parts.h"
#include "shell/game.h"
#include "texts/hero_tower.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kPanel{480, 432};
constexpr Size kPanelSize{924, 185};
constexpr Point kTitle{480, 340};
constexpr float kFloorsY = 426;
constexpr float kFloorPitch = 150;
// On each side of the present floor. With a pitch of 150, the outermost slots are centred 300 from
// the middle.
constexpr int kNeighbours = 2;
constexpr float kShadeFromMiddle = 380;
constexpr Point kHalfLine{0, 22};
constexpr Point kFloorPrice{480, 498};
constexpr Point kBossLabel{150, 222};
constexpr Point kDrops{150, 290};
constexpr Box kStrip = Box::around({480, 438}, {760, 120});
constexpr Point kAdvice{480, 250};
constexpr Point kCancelButton{480, 572};

constexpr PlaceGlow kPresentFloorGlow{.image = "images/effect/hitFx2.png",
                                      .rotateSpeed = 0.1F,
                                      .life = 40,
                                      .amount = 0.3,
                                      .scale = 0.55F,
                                      .scaleVar = 0.2F,
                                      .maxAlpha = 0.7F};

void addBox(const Canvas& panel) {
    panel.image("images/layer/herotower_l_box_hero_tower.png", kPanel, {.size = kPanelSize});
}

void addTitle(const Canvas& panel, std::string_view words) {
    panel.image("images/layer/tltlebox_hero_tower.png", kTitle);
    panel.image(words, kTitle);
}

// Shared by both panels. The caller decides what counts as locked, since the floor view asks
// hidesFloor() and the checkpoint list isLocked(). A locked slot shows the lock without its
// number.
void drawFloor(const Canvas& slot, int floor, bool locked) {
    slot->name = fmt::format("floor_{}", floor);
    slot.image("images/icon/herotower_i_button_red.png");
    if (locked) {
        slot.image(kLockIcon);
        return;
    }
    const auto number = slot.text(floor, {},
                                  {.size = 42,
                                   .bold = true,
                                   .align = Align::Right,
                                   .fill = palette::kGoldGradient,
                                   .outline = 2});
    const auto suffix = slot.text(
        text::hero_tower::kFloor, {0, 5},
        {.size = 22, .bold = true, .align = Align::Left, .fill = palette::kCream, .outline = 2});
    // The number ends at x and the suffix starts there, so a common x joins them, and half the
    // difference in width centres the pair: widths of 40 and 20 give x 10, and the whole runs from
    // -30 to 30.
    number->x = suffix->x = (number->width() - suffix->width()) / 2;
}

void addDrops(const Canvas& panel, Scope& scope, const Tower& tower) {
    const TextOptions line{.size = 20, .bold = true, .fill = palette::kYellow, .maxWidth = 170};
    // With 100 floors a finished tower stands at 101, which is neither a boss floor nor short of
    // the end, so no drops are shown.
    if (tower.isBossFloor()) {
        const auto label = panel.image("images/icon/text_boss_top.png", kBossLabel);
        scope.tween(label, {.alpha = 0.1F, .time = 3000, .iterations = kEndless});
        panel.image("images/icon/bg_drop_item_03.png", kDrops);
        panel.text(text::hero_tower::kEvolutionStone, kDrops - Point{0, 14}, line);
        panel.text(text::hero_tower::kHeroDesign, kDrops + Point{0, 14}, line);
    } else if (!tower.isAllCleared()) {
        panel.image("images/icon/bg_drop_item_01.png", kDrops, {.size = Size{240, 54}});
        panel.image("images/icon/item_hero_material.png", kDrops - Point{90, 0});
        panel.text(text::hero_tower::kDesignMaterial, kDrops + Point{22, 0}, line);
    }
}

void addAllCleared(const Canvas& panel) {
    const Point at{kPanel.x, kFloorsY};
    panel.rect(at, {620, 96}, kBlack, {.alpha = 0.4F, .cornerRadius = 14});
    // One line above the panel's rule, and one below.
    const TextOptions line{.size = 26, .fill = palette::kCream, .maxWidth = 600};
    panel.text(text::hero_tower::kAllCleared, at - kHalfLine, line);
    panel.text(text::hero_tower::kResetToGoOn, at + kHalfLine, line);
}

void addFloors(const Canvas& panel, const Tower& tower, Action onFloor) {
    const Canvas floors = panel.group({kPanel.x, kFloorsY});
    // Places are counted from the present floor, which therefore stays in the middle. At floor 1
    // the row has nothing on its left: floors 1, 2 and 3 stand at x 0, 150 and 300.
    for (int floor = std::max(1, tower.floor - kNeighbours); floor <= tower.floor + kNeighbours;
         ++floor) {
        const Canvas slot = floors.group({kFloorPitch * (floor - tower.floor), 0});
        // At floor 24 with 23 cleared, 25 and 26 show locks. After a reset to 6, floors 7 and 8
        // show their numbers, because they were won before.
        drawFloor(slot, floor, tower.hidesFloor(floor));
        // The present floor alone becomes a button; its neighbours are made smaller and duller to
        // set it off.
        if (floor == tower.floor) {
            floors.button(slot, onFloor, {.name = "present_floor"});
        } else {
            slot->setScale(0.8F);
            slot->tint = palette::kMuted;
        }
    }
    addPlaceGlow(floors, {0, -3}, kPresentFloorGlow);
}

}  // namespace

Canvas addFloorView(const Canvas& parent, Scope& scope, const Tower& tower, Action onFloor) {
    const Canvas panel = parent.group({}, "floor_view");
    addBox(panel);
    panel.image("images/layer/herotower_l_box_hero_tower2.png", {kPanel.x, kFloorsY});
    // onFloor is passed on while there are floors to fight. A finished tower gets two lines of
    // text instead, with nothing to tap.
    if (tower.isAllCleared()) {
        addAllCleared(panel);
    } else {
        addFloors(panel, tower, std::move(onFloor));
    }
    // Added after the floors, so that the shades lie over the ends of the row. One image serves
    // both sides: the left has an xScale of 1, the right -1, which mirrors it.
    for (const float side : {-1.0F, 1.0F}) {
        const Point at = kPanel + Point{side * kShadeFromMiddle, 0};
        panel.image("images/layer/herotower_l_shade_hero_tower.png", at)->xScale = -side;
    }
    addTitle(panel, "images/menu/herotower_m_text_hero_tower_02.png");
    panel.image("images/icon/herotower_i_ap.png", kFloorPrice);
    panel.text(tower.floorAp, kFloorPrice + Point{14, 0},
               {.size = 22, .bold = true, .name = "floor_ap"});
    addDrops(panel, scope, tower);
    return panel;
}

Canvas addCheckpointList(const Canvas& parent, const Tower& tower,
                         const std::function<void(int floor)>& onChosen, Action onCancel) {
    const Canvas panel = parent.group({}, "checkpoints");
    addBox(panel);
    addTitle(panel, "images/menu/herotower_m_text_hero_tower_01.png");
    const auto band = panel.image("images/layer/battle_l_bg_take.png", kAdvice);
    band->xScale = 0.8F;
    band->yScale = 0.5F;
    panel.image("images/menu/herotower_m_text_hero_tower_03.png", kAdvice);
    panel.image("images/button/bg_button.png", kCancelButton);
    panel.imageButton("images/button/button_cancel.png", kCancelButton, std::move(onCancel),
                      {.sound = Click::Out, .name = "cancel_reset"});

    const auto strip =
        panel->add<TapList>(parent.game(), TapListOptions{.area = kStrip,
                                                          .axis = Axis::Horizontal,
                                                          .pitch = {kFloorPitch, 0},
                                                          .tolerance = Size{10, 10}});
    // Locked checkpoints get a cell too, though no tap, so that a cell's place in the strip
    // matches the place that bestCheckpoint() returns.
    for (const int floor : tower.checkpoints()) {
        const Canvas slot = strip->addCell();
        drawFloor(slot, floor, tower.isLocked(floor));
        if (!tower.isLocked(floor)) {
            // onChosen comes in by reference and may be a temporary, as it is in TowerPage, so
            // each handler keeps a copy.
            strip->onTap(slot, [onChosen, floor] { onChosen(floor); });
        }
    }
    // Brings the last open checkpoint to the middle of the strip, and so has to wait until the
    // cells are there. With 23 cleared, bestCheckpoint() is 22 / 5 = 4, which is floor 21; if that
    // cell is centred at x 675, the offset is 380 - 675 = -295.
    strip->view()->scrollTo(kStrip.width() / 2 - strip->cellCenter(tower.bestCheckpoint()).x, 150);
    return panel;
}

}  // namespace brimhold::lobbies
