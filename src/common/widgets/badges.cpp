/*
 * Builds small decorations from images, rectangles and text. The count badge and the caption strip
 * each get a group of their own, so the returned canvas stands for all their parts.
 */
#include "common/widgets/badges.h"

namespace brimhold {
namespace {

constexpr Point kMarkInset{-12, 12};
constexpr float kMarkScale = 0.8F;
constexpr float kCountSize = 20;
constexpr float kTextMargin = 8;
constexpr float kCaptionSize = 19;
constexpr float kStripOpacity = 0.5F;

}  // namespace

Handle<Image> addNewMark(const Canvas& parent, const Node& icon) {
    const Box box = icon.bounds();
    // An icon with its right edge at 100 and its top at 40 gets the mark at (88, 52).
    const auto mark = parent.image("images/icon/mark.png", Point{box.right, box.top} + kMarkInset,
                                   {.scale = kMarkScale});
    // Lets a tap on the mark reach the icon below.
    mark->touchable = false;
    return mark;
}

Canvas addCountBadge(const Canvas& parent, std::int64_t count, Point at,
                     const CountBadgeOptions& options) {
    if (count <= 0) {
        return {};
    }
    const Canvas badge = parent.group(at, options.name);
    const auto plate = badge.image(options.image);
    // Only the plate is flipped, not the group, or the number would be mirrored too.
    plate->xScale = options.mirrored ? -1 : 1;
    badge.text(count, {},
               {.size = kCountSize,
                .bold = true,
                .maxWidth = plate->width() - kTextMargin,
                .outline = 1.5F});
    return badge;
}

Canvas addCaptionStrip(const Canvas& parent, const Words& caption, Point at, Size size) {
    const Canvas strip = parent.group(at);
    // The opacity belongs to the rectangle alone, so the caption stays solid.
    strip.rect({}, size, kBlack, {.alpha = kStripOpacity});
    strip.text(caption, {},
               {.size = kCaptionSize, .bold = true, .maxWidth = size.width, .outline = 1});
    return strip;
}

}  // namespace brimhold
