/*
 * Builds three counters, each a bar picture with an icon and a number, in a row that ends at the
 * widget's own position, and keeps a handle to each number. The numbers are empty until
 * setTopNumberdata is given a record, and each call rewrites all three.
 */
#include "conquest/map/panels/holdings_bar.h"

#include "core/text/text.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold::conquest {
namespace {

constexpr float kCounterPitch = 146;
// From the middle of a counter.
constexpr Point kIcon{-50, 0};
constexpr Size kIconSize{38, 38};
constexpr Point kNumberEnd{52, 0};
constexpr float kNumberWidth = 80;

}  // namespace

HoldingsBar::HoldingsBar(Game& game, Point at)
    : Widget(game, at),
      castles_(addCounter(2, "images/icon/icon_castle_count.png", "castle_cnt")),
      points_(addCounter(1, "images/icon/icon_conquest_point.png", "c_point")),
      stones_(addCounter(0, "images/icon/icon_stone.png", "s_cnt")) {}

void HoldingsBar::setTopNumberdata(const ConquerRecord& conquer) {
    castles_->setText(numberFormat(conquer.castle_cnt));
    points_->setText(numberFormat(conquer.c_point));
    stones_->setText(numberFormat(conquer.s_cnt));
}

// Places are counted leftwards: 0 sits on the widget's position, and 2 lies 2 * 146 = 292 to the
// left of it. The number ends at a fixed point, so it grows to the left as digits are added.
Handle<Text> HoldingsBar::addCounter(int placesFromEnd, std::string_view icon, std::string name) {
    const Canvas counter = canvas().group(Point{-kCounterPitch, 0} * placesFromEnd);
    counter.image("images/layer/bar_holding.png", {}, {.swallow = true});
    counter.image(icon, kIcon, {.size = kIconSize});
    return counter.text("", kNumberEnd,
                        {.size = text_size::kBody,
                         .bold = true,
                         .align = Align::Right,
                         .fill = palette::kCream,
                         .maxWidth = kNumberWidth,
                         .name = std::move(name)});
}

}  // namespace brimhold::conquest
