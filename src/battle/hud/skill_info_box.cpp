/*
 * Shows one skill description at a time. show() replaces whatever is there, builds the box in the
 * form that the layout asks for, lets it spring into place and sets a timer that takes it away.
 * The layout also decides the height, the starting offset and how long the box stays.
 */
#include "battle/hud/skill_info_box.h"

#include <algorithm>

#include "core/text/text.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/toolkit/palette.h"

namespace brimhold::battle {
namespace {

constexpr float kAboveBottom = 120;  // Between the front fighters' feet and the skills.
constexpr Size kBoxSize{440, 54};
constexpr Size kTextSize{390, 46};
constexpr Size kLineBoxSize{620, 34};
constexpr float kLineWidth = 590;
constexpr float kFontSize = 19;
// What a line needs beyond its half of the text, because it can only break between words.
constexpr float kBreakRoom = 50;
constexpr Millis kRiseTime = 500;

std::string_view boxOf(combat::SkillOwner owner) {
    switch (owner) {
        case combat::SkillOwner::Hero:
            return "images/layer/box_skill_info.png";
        case combat::SkillOwner::Pet:
            return "images/layer/box_skill_info_03.png";
        default:
            return "images/layer/box_skill_info_02.png";
    }
}

// A text that needs two lines is broken near its middle, so that no word stands alone.
float lineWidth(const Canvas& box, const std::string& description) {
    // The text is laid out once just to measure it. A width of 380 fits on one line and gets the
    // full 390; 600 gets 350, which breaks it into two similar lines; 700 would get 400 and is
    // held to 390.
    auto unbroken = box.text(description, {}, {.size = kFontSize});
    const float width = unbroken->width();
    unbroken.remove();
    return width <= kTextSize.width ? kTextSize.width
                                    : std::min(kTextSize.width, width / 2 + kBreakRoom);
}

}  // namespace

SkillInfoBox::SkillInfoBox(Game& game, const SkillInfoLayout& layout)
    : Widget(game, {game.screen.scx, game.screen.sh - kAboveBottom - layout.lift}),
      layout_(layout) {
    touchable = false;
}

void SkillInfoBox::show(const std::string& description, combat::SkillOwner owner) {
    // Without this the old box would stay under the new one until its own timer ran out. On the
    // first call box_ is still empty, so remove() has to cope with that.
    clear();
    box_ = canvas().group({0, layout_.rise}, "skill_info");
    if (layout_.oneLine) {
        box_.image(boxOf(owner), {}, {.size = kLineBoxSize});
        // Line breaks become spaces here, as this form has room for a single line.
        box_.text(replaceAll(description, "\n", " "), {},
                  {.size = kFontSize, .fill = palette::kCream, .maxWidth = kLineWidth});
    } else {
        box_.image(boxOf(owner), {}, {.size = kBoxSize});
        const auto label = box_.text(description, {},
                                     {.size = kFontSize,
                                      .fill = palette::kCream,
                                      .width = lineWidth(box_, description),
                                      .fixedAlign = true});
        // A text that still needs more than two lines is held to the height of the box.
        limitHeight(*label, kTextSize.height);
    }
    scope().tween(box_, {.y = 0, .time = kRiseTime, .ease = Ease::OutElastic});
    // The timer holds its own box and not the member. If a second description comes before the
    // first one's time is up, the first timer cannot take the new box away.
    scope().after(layout_.time, [box = box_]() mutable { box.remove(); });
}

}  // namespace brimhold::battle
