#include "common/widgets/badges.h"

namespace brimhold {
namespace {

constexpr Point kMarkInset{-12, 12};
constexpr float kTextMargin = 8;
constexpr float kCaptionSize = 19;

}  // namespace

Handle<Image> addNewMark(const Canvas& parent, const Node& icon, float scale) {
    const Box box = icon.bounds();
    const auto mark = parent.image("images/icon/mark.png", Point{box.right, box.top} + kMarkInset,
                                   {.scale = scale});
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
    plate->xScale = options.mirrored ? -1 : 1;
    badge.text(count, {},
               {.size = options.textSize,
                .bold = true,
                .maxWidth = plate->width() - kTextMargin,
                .outline = 1.5F});
    return badge;
}

Canvas addCaptionStrip(const Canvas& parent, const Words& caption, Point at, Size size,
                       float opacity) {
    const Canvas strip = parent.group(at);
    strip.rect({}, size, kBlack, {.alpha = opacity});
    strip.text(caption, {},
               {.size = kCaptionSize, .bold = true, .maxWidth = size.width, .outline = 1});
    return strip;
}

}  // namespace brimhold
