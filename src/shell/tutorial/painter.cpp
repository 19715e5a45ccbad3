/*
 * Builds one tutorial page on the canvas of the widget it is given, and runs the tweens in that
 * widget's scope. draw() picks the parts by page type: a dialogue gets a box and a speaker, a page
 * that points with text gets a box and hands, and a forced tap gets rings and hands. What carries
 * over to the next page is the last portrait, expression and hand place, which decide how the new
 * ones enter.
 */
#include "shell/tutorial/painter.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "texts/lib_tutorial.h"

namespace brimhold {
namespace {

constexpr Size kBoxSize{832, 147};
constexpr float kBoxMargin = 6;
constexpr float kTextWidth = 500;
constexpr float kTextSize = 24;
constexpr float kTallestText = 120;
// From the middle of the box. A dialogue's text makes room for the portrait.
constexpr float kTextLeft = -kTextWidth / 2;
// The text runs from -170 to 330, so it ends short of the rat's middle at 360. Without a portrait
// it runs from -250 to 250.
constexpr float kDialogueTextLeft = -170;
constexpr Point kRat{360, 0};
constexpr float kRatSlide = 60;
constexpr Point kMarkerFromTextEnd{22, -8};

// From the bottom edge, in the middle of the screen.
constexpr Point kPortraitFoot{-330, 0};
constexpr Point kNamePlate{-90, -160};
constexpr float kNameWidth = 150;
constexpr int kWidePortrait = 26;
constexpr float kWidePortraitShift = -60;
constexpr float kPortraitSlide = 50;

// The pages that show a picture of a rat.
constexpr int kRatRunsInPage = 15;
constexpr int kRatAppearsPage = 16;

constexpr Point kFingertip{0.1, 0.08};
// The hand drops by 40 from here, so unless it is mirrored it comes to rest 20 to the right of the
// target and 10 below it.
constexpr Point kHandStart{20, -30};
constexpr float kHandDrop = 40;
constexpr float kHandEdgeMargin = 50;
constexpr float kMirroredHandShift = -40;
constexpr float kHandBounce = 1.2F;
constexpr Millis kDelayBetweenHands = 500;

constexpr std::string_view kNameMark = "%NAME";

// Where the last letter ends, in the coordinates of the text's group.
Point endOf(const Text& text) {
    const auto& letters = text.layout().letters;
    if (letters.empty()) {
        return text.position();
    }
    const Box box = text.bounds();
    return Point{box.left + letters.back().advance, box.top} + letters.back().pen;
}

// Two rings shrink onto the target, from scale 4 to 1.5 and from 5 to 1.8. They start invisible,
// so nothing shows while the delay runs.
void addRings(Widget& sheet, Point target, Millis delay) {
    const auto addRing = [&](float fromScale, Tween closeIn) {
        closeIn.delay = delay;
        closeIn.ease = Ease::InOutExpo;
        const auto ring = sheet.canvas().image("images/icon/image_circle.png", target,
                                               {.scale = fromScale, .alpha = 0});
        sheet.scope().tween(ring, closeIn);
    };
    addRing(4, {.scale = 1.5F, .alpha = 1, .time = 1500});
    addRing(5, {.scale = 1.8F, .alpha = 0.5F, .time = 2500});
}

}  // namespace

void TutorialPainter::draw(Widget& sheet, const TutorialPage& page,
                           const std::vector<Point>& targets) {
    using enum TutorialPageType;
    const bool pointsWithText =
        page.t_type == PointWithTextBelow || page.t_type == PointWithTextAbove;
    if (page.t_type == Dialogue) {
        addDialogue(sheet, page);
    } else if (pointsWithText) {
        addTextBox(sheet, page, boxPlace(page.t_type == PointWithTextAbove), kTextLeft);
    }
    if (pointsWithText || page.t_type == ForcedTap) {
        Millis delay = 0;
        for (const Point target : targets) {
            if (page.t_type == ForcedTap) {
                addRings(sheet, target, delay);
            }
            addHand(sheet, target, delay);
            delay += kDelayBetweenHands;
        }
    }
    // Set only now, since addPortrait() compares with the page before. Pages without a dialogue
    // are recorded as well.
    lastPortrait_ = page.t_img;
    lastExpression_ = page.t_img_type;
}

Point TutorialPainter::boxPlace(bool atTop) const {
    const Screen& screen = game_.screen;
    const float inset = kBoxSize.height / 2 + kBoxMargin;
    return {screen.scx, atTop ? screen.sy + inset : screen.sh - inset};
}

Canvas TutorialPainter::addTextBox(Widget& sheet, const TutorialPage& page, Point at,
                                   float textLeft) const {
    const Canvas box = sheet.canvas().group(at);
    box.image("images/tutorial/bg_tutorial.png", {}, {.size = kBoxSize});
    // The font is chosen by t_text itself, because the mark is gone from the text once the name
    // has replaced it.
    const auto words =
        box.text(replaceAll(page.t_text, kNameMark, game_.data.player->p_username), {textLeft, 0},
                 {.size = kTextSize,
                  .align = Align::Left,
                  .fill = palette::kCream,
                  .width = kTextWidth,
                  .systemFont = contains(page.t_text, kNameMark),
                  .name = "tutorial_text"});
    // Must come before the marker, which is placed where the limited text ends.
    limitHeight(*words, kTallestText);

    const auto marker = box.image("images/tutorial/button_next.png",
                                  endOf(*words) + kMarkerFromTextEnd, {.scale = 2});
    marker->rotation = 30;
    sheet.scope().tween(marker,
                        {.scale = 1, .rotation = 0, .time = 2000, .ease = Ease::OutElastic});
    return box;
}

void TutorialPainter::addDialogue(Widget& sheet, const TutorialPage& page) const {
    const Canvas box = addTextBox(sheet, page, boxPlace(false), kDialogueTextLeft);
    if (page.id == kRatRunsInPage) {
        // With `from` set, the values are where the tween begins: the rat comes in from x 420 and
        // ends at 360.
        sheet.scope().tween(box.image("images/tutorial/rat1.png", kRat), {.x = kRat.x + kRatSlide,
                                                                          .alpha = 0,
                                                                          .time = 500,
                                                                          .ease = Ease::OutQuad,
                                                                          .from = true});
    } else if (page.id == kRatAppearsPage) {
        sheet.scope().tween(box.image("images/tutorial/rat2.png", kRat),
                            {.alpha = 0, .time = 200, .from = true});
    }
    addPortrait(sheet, page);
}

void TutorialPainter::addPortrait(Widget& sheet, const TutorialPage& page) const {
    const Canvas speaker = sheet.canvas().group({game_.screen.scx, game_.screen.sh}, "speaker");
    // Portrait 26 stands at x -390 instead of -330. The name plate does not move with it.
    const Point shift{page.t_img == kWidePortrait ? kWidePortraitShift : 0, 0};
    speaker.image(fmt::format("images/tutorial/t_char_{}_{}.png", page.t_img, page.t_img_type),
                  kPortraitFoot + shift, {.anchor = anchor::kBottom});

    const std::string name = game_.texts.nth(text::lib_tutorial::kCharName, page.t_img);
    if (!name.empty()) {
        speaker.image("images/tutorial/box_tutorial_chracter_name.png", kNamePlate);
        speaker.text(
            name, kNamePlate,
            {.size = 21, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kNameWidth});
    }

    // A new portrait slides in from 50 to the left, while a new expression of the same one only
    // fades in. When both are unchanged, the speaker is there at once.
    if (page.t_img != lastPortrait_) {
        sheet.scope().tween(speaker, {.x = speaker->x - kPortraitSlide,
                                      .alpha = 0.1F,
                                      .time = 500,
                                      .ease = Ease::InOutExpo,
                                      .from = true});
    } else if (page.t_img_type != lastExpression_) {
        sheet.scope().tween(speaker, {.alpha = 0.5F, .time = 200, .from = true});
    }
}

void TutorialPainter::addHand(Widget& sheet, Point target, Millis delay) {
    Point start = target + kHandStart;
    // Near the right edge the hand is turned round and set to the other side of the target. With
    // sw at 960 and a target at 895, start.x is 915, beyond 910, and becomes 875, which is 20 left
    // of the target.
    const bool mirrored = start.x > game_.screen.sw - kHandEdgeMargin;
    const float facing = mirrored ? -1 : 1;
    start.x += mirrored ? kMirroredHandShift : 0;
    const auto hand =
        sheet.canvas().image("images/icon/icon_hand.png", start, {.anchor = kFingertip});
    hand->xScale = facing;

    // Compared exactly and after the mirroring, so a target that has moved at all gets a new
    // entrance. A hand at the same place is put straight where the drop would end, and only
    // springs back from 1.2 times its size.
    if (start == lastHand_) {
        hand->y += kHandDrop;
        hand->xScale *= kHandBounce;
        hand->yScale *= kHandBounce;
        sheet.scope().tween(hand, {.xScale = facing,
                                   .yScale = 1,
                                   .time = 1000,
                                   .delay = delay,
                                   .ease = Ease::OutElastic});
    } else {
        lastHand_ = start;
        hand->alpha = 0;
        sheet.scope().tween(hand, {.y = start.y + kHandDrop,
                                   .alpha = 1,
                                   .time = 400,
                                   .delay = delay,
                                   .ease = Ease::OutQuad});
    }
}

}  // namespace brimhold
