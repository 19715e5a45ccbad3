/*
 * Keeps a list of text rows, oldest first, that scrolls up as it fills. addMsg only appends a row
 * at the group's origin; update gives every row its place, scrolls and drops old rows, so it has
 * to be called repeatedly.
 */
#include "legacy/operations/debug_log.h"

#include "shell/toolkit/resources.h"

namespace brimhold::legacy {
namespace {

constexpr float kRowHeight = 18;
constexpr float kTextSize = 15;
constexpr std::size_t kMostRows = 50;
constexpr Color kBacking{0.1, 0.1, 0.1, 0.5F};
constexpr std::string_view kUsualIcon = "images/icon/icon_bp.png";

}  // namespace

DebugLog::DebugLog(Game& game, Point position, float width, float top, float bottom)
    : Widget(game, position),
      width_(width),
      bottom_(bottom),
      rows_(canvas().group({width / 2, top + kRowHeight / 2})) {}

void DebugLog::addMsg(const std::string& text, Color color, TextureRef icon) {
    const Canvas row = rows_.group();
    row.rect({}, {width_, kRowHeight}, kBacking);
    row.text(text.empty() ? "NULL" : text, {-width_ / 2, 0},
             {.size = kTextSize,
              .bold = true,
              .align = Align::Left,
              .fill = color,
              .maxWidth = width_,
              .systemFont = true});
    // The row's origin is its middle, so in a width of 300 the icon sits at 141 and ends at the
    // right edge, 150.
    row->add<Image>(icon ? icon : game_.resources.picture(kUsualIcon),
                    Point{(width_ - kRowHeight) / 2, 0}, Size{kRowHeight, kRowHeight});
}

void DebugLog::update() {
    const std::size_t count = rows_->numChildren();
    for (std::size_t i = 0; i < count; ++i) {
        Node& row = rows_->child(i);
        row.y = static_cast<float>(i) * kRowHeight + scroll_;
        row.visible = row.y >= 0;
    }
    // Scrolls one row a call, seen at the next one: with bottom_ at 100, a last row at 108 moves
    // to 90. Rows that pass above 0 are hidden.
    if (count > 0 && rows_->child(count - 1).y >= bottom_) {
        scroll_ -= kRowHeight;
    }
    if (count > kMostRows) {
        // One row at most goes in each call. The others move down an index, and the next call
        // places them a row higher.
        rows_->child(0).remove();
    }
}

}  // namespace brimhold::legacy
