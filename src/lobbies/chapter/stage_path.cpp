/*
 * Draws a chapter's ten stages as a winding path, and below it a row of boxes with what the
 * chapter drops. addStagePath derives each stage's state from the one number stagesCleared and
 * passes presses to the caller's onStage. addDropRow and addMaterialPointer share dropBoxPlace, so
 * the arrow stays over its box when the row is moved. No state is kept here; what is drawn belongs
 * to the parent canvas.
 */
#include "lobbies/chapter/stage_path.h"

#include <fmt/core.h>

#include <cmath>

#include "lobbies/lobby_parts.h"
#include "lobbies/story.h"
#include "shell/game.h"
#include "shell/tutorial/tutorial.h"
#include "texts/dungeon.h"

namespace brimhold::lobbies {
namespace {

// Stage n stands at index n - 1, and the last place is the boss's, above which the price is drawn.
constexpr std::array<Point, kStagesInChapter> kStagePlaces{{
    {88, 410},
    {172, 318},
    {266, 404},
    {350, 300},
    {446, 384},
    {530, 284},
    {622, 384},
    {700, 284},
    {788, 378},
    {868, 262},
}};
constexpr Point kClearTagOffset{0, 36};
constexpr Point kBossPriceOffset{0, -66};
constexpr float kBossScale = 1.25F;

constexpr Point kFirstDropBox{300, 500};
constexpr float kDropBoxPitch = 180;
constexpr Point kDropIcon{-56, 0};
constexpr Point kDropLabel{22, 0};
constexpr float kPointerAboveBox = 46;

constexpr PlaceGlow kPresentStageGlow{.image = "images/effect/hitFx1.png",
                                      .rotateSpeed = 0.5F,
                                      .life = 20,
                                      .amount = 1,
                                      .scale = 0.5F,
                                      .scaleVar = 0.1F,
                                      .maxAlpha = 0.7F};

void addSegment(const Canvas& parent, Point from, Point to, bool travelled) {
    const Point way = to - from;
    // The picture is placed at the midpoint, then stretched and turned to reach both ends. From
    // {88, 410} to {172, 318} the way is {84, -92}: the middle is {130, 364}, the length about 125
    // and the angle about -48 degrees.
    const auto line = parent.image("images/icon/line_dungeon_02.png", from + way * 0.5F,
                                   {.alpha = travelled ? 1 : 0.55F});
    line->setWidth(way.length());
    line->rotation = degrees(std::atan2(way.y, way.x));
}

void drawStage(const Canvas& place, int stage, bool open) {
    // The boss keeps its own picture when closed, greyed and under a lock, while other closed
    // stages switch to a locked picture without a number.
    if (stage == kStagesInChapter) {
        place.image("images/icon/button_boss.png", {},
                    {.scale = kBossScale, .tint = open ? kWhite : palette::kGrey});
        if (!open) {
            place.image(kLockIcon);
        }
    } else if (open) {
        place.image("images/icon/button_normal.png");
        place.text(stage, {0, -2},
                   {.size = 36, .bold = true, .fill = palette::kGoldGradient, .outline = 2});
    } else {
        place.image("images/icon/button_normal_lock.png");
    }
}

void addStage(const Canvas& parent, const StagePath& path, int stage) {
    const Point at = kStagePlaces[stage - 1];
    const Canvas place = parent.group(at, fmt::format("stage_{}", stage));
    // The stage after the last cleared one is open too. With 3 cleared, stages 1 to 3 carry the
    // clear tag, 4 can be played, and 5 to 10 are locked and get no button.
    const bool open = stage <= path.stagesCleared + 1;
    drawStage(place, stage, open);
    if (open) {
        // onStage is copied, because path may be a temporary of the caller that ends long before a
        // press.
        parent.button(place, [onStage = path.onStage, stage] { onStage(stage); },
                      {.sound = stage == kStagesInChapter ? Click::Open : Click::DungeonOpen});
    }
    if (stage == 1) {
        parent.game().tutorial.getTarget("Icon_1stage", place);
    }
    if (stage <= path.stagesCleared) {
        parent.image("images/icon/tag_dungeon_clear.png", at + kClearTagOffset, {.scale = 0.65F});
    }
}

Point dropBoxPlace(int index) {
    return kFirstDropBox + Point{kDropBoxPitch * index, 0};
}

// Returns the box so that the caller can lay its own icon over the light at kDropIcon.
Canvas addDropBox(const Canvas& parent, int index, TextId label) {
    const Canvas box = parent.group(dropBoxPlace(index));
    box.image("images/icon/bg_drop_item_01.png");
    box.image("images/icon/bg_drop_light.png", kDropIcon);
    box.text(label, kDropLabel, {.size = 20, .fill = palette::kCream, .maxWidth = 108});
    return box;
}

}  // namespace

void addStagePath(const Canvas& parent, const StagePath& path) {
    // The lines get their own group, made first, so that they lie beneath the stages although both
    // are filled in the same loop.
    const Canvas lines = parent.group();
    const Canvas stages = parent.group();
    for (int stage = 1; stage <= kStagesInChapter; ++stage) {
        // Nine lines join ten stages, so the last stage starts none; without this check the index
        // would run past the array. A line is bright once the stage it leaves from is cleared.
        if (stage < kStagesInChapter) {
            addSegment(lines, kStagePlaces[stage - 1], kStagePlaces[stage],
                       stage <= path.stagesCleared);
        }
        addStage(stages, path, stage);
    }
    if (path.glows) {
        // With all 10 stages cleared the next would be 11, so the clamp keeps the glow on the boss
        // and the index within the array.
        const int present = std::clamp(path.stagesCleared + 1, 1, kStagesInChapter);
        addPlaceGlow(stages, kStagePlaces[present - 1], kPresentStageGlow);
    }

    const Canvas price = parent.group(kStagePlaces.back() + kBossPriceOffset, "boss_price");
    price.image("images/icon/box_ap_02.png");
    price.image("images/icon/box_ap_ea.png", {-16, 0});
    price.text(path.bossAp, {16, 0}, {.size = 22, .bold = true});
}

void addDropRow(const Canvas& parent, int chapter) {
    int index = 0;
    for (const std::string_view material : chapterFacts(chapter).materials) {
        addDropBox(parent, index++, text::dungeon::kMaterial)
            .serverImage(fmt::format("{}.png", material), kDropIcon, {.scale = 0.5F});
    }
    // index now equals the number of materials, so the design's box follows directly after them:
    // with two materials it is the third, at x 660.
    addDropBox(parent, index, text::dungeon::kDesign)
        .image("images/icon/icon_plan_a.png", kDropIcon);
}

Handle<Node> addMaterialPointer(const Canvas& parent, bool atFirst) {
    // Box 0 gives {244, 454} and box 1 gives {424, 454}, 46 above the icon. The second place
    // assumes a chapter with at least two materials if the arrow is to point at one.
    const Point at = dropBoxPlace(atFirst ? 0 : 1) + kDropIcon - Point{0, kPointerAboveBox};
    return parent.image("images/icon/heroadmin_i_arrow.png", at, {.name = "material_pointer"});
}

}  // namespace brimhold::lobbies
