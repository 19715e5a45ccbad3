/*
 * Shows page buttons with the page numbers between them. The numbers have a group of their own, so
 * show can clear and redraw them without touching the buttons. The pager keeps no page count: the
 * caller turns the page in onTurn and then calls show.
 */
#include "common/widgets/pager.h"

#include <fmt/core.h>

#include "shell/toolkit/sheets.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold {
namespace {

constexpr float kDigitPitch = 20;
constexpr float kNumberBesideSlash = 34;

void addNumber(const Canvas& parent, int number, float x, std::string_view stem) {
    // A centred number stands half a digit to the right of its position.
    getBitmapNumber(parent, number, {x - kDigitPitch / 2, 0},
                    {.base = Digits::Yellow, .gap = kDigitPitch})
        ->name = fmt::format("{}_{}", stem, number);
}

}  // namespace

Pager::Pager(Game& game, Point at, const std::function<void(int)>& onTurn, const PagerStyle& style)
    : Widget(game, at), style_(style.numbers) {
    name = "pager";
    for (const PageButton& button : style.buttons) {
        // onTurn and the step are copied into the handler, because the style and the callback are
        // only references here.
        canvas().imageButton(button.image, {button.x, 0},
                             [onTurn, step = button.step] { onTurn(step); }, {.name = button.name});
    }
    numbers_ = canvas().group();
}

void Pager::show(int page, int pages) {
    numbers_->removeChildren();
    if (style_ == PagerStyle::Numbers::Text) {
        numbers_.text(fmt::format("{} / {}", page, pages), {},
                      {.size = text_size::kBody, .bold = true, .fill = palette::kCream});
        return;
    }
    addNumber(numbers_, page, -kNumberBesideSlash, "page");
    numbers_.image("images/icon/number_white_slash.png");
    addNumber(numbers_, pages, kNumberBesideSlash, "pages");
}

}  // namespace brimhold
