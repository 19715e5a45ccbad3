#include "engine/display/text_layout.h"

#include "core/text/utf8.h"
#include "engine/display/line_breaks.h"
#include "engine/render/fonts.h"

namespace brimhold {
namespace {

using Letters = std::vector<TextLayout::Letter>;
using Breaks = std::vector<LineBreak>;

// A text that is too tall for its box shrinks in these steps, down to this share of its size.
constexpr float kShrinkStep = 0.95F;
constexpr float kSmallestShare = 0.6F;
// Lets a text fit a box that was made from its own measured size.
constexpr float kSlack = 0.01F;
// Of a text that fills its last line, in font sizes.
constexpr float kShortestLastLine = 4;
// A line gives up this many letters at most, and no more than half, to end with a whole word.
constexpr std::size_t kMostGivenUp = 8;

struct Row {
    std::size_t begin;
    std::size_t end;
    float width;  // in font sizes
};

Letters measureLetters(Fonts& fonts, std::string_view text, const TextStyle& style) {
    Face& face = fonts.face(style.font, style.bold);
    Letters letters;
    for (char32_t code : utf8::decode(text)) {
        if (code == U'\t') {
            code = U' ';
        }
        const Fonts::Metrics metrics =
            code < U' ' ? Fonts::Metrics{.code = code} : fonts.measure(face, code);
        letters.push_back({metrics.code, metrics.face, {}, metrics.advance});
    }
    return letters;
}

// A wrapped row is as wide as it looks, without the blanks at its end.
Row measureRow(const Letters& letters, std::size_t begin, std::size_t end, bool wrapped) {
    std::size_t last = end;
    while (wrapped && last > begin && letters[last - 1].code <= U' ') {
        --last;
    }
    float width = 0;
    for (std::size_t i = begin; i < last; ++i) {
        width += letters[i].advance;
    }
    return {begin, end, width};
}

// Empty for a text that fits into one line of that width, in font sizes.
Breaks findBreaks(const Letters& letters, float limit) {
    if (limit == 0 || measureRow(letters, 0, letters.size(), false).width <= limit) {
        return {};
    }
    std::u32string codes;
    for (const TextLayout::Letter& letter : letters) {
        codes += letter.code;
    }
    return findLineBreaks(codes);
}

// Where the row ends that has no room for the letter `next`.
std::size_t endOfRow(const Breaks& breaks, std::size_t begin, std::size_t next) {
    const std::size_t furthest = next - std::min(kMostGivenUp, (next - begin + 1) / 2);
    std::size_t end = next;
    while (end > furthest && breaks[end] != LineBreak::Good) {
        --end;
    }
    if (breaks[end] == LineBreak::Good) {
        return end;
    }
    for (end = next; end > begin; --end) {
        if (breaks[end] != LineBreak::None) {
            return end;
        }
    }
    return next;
}

// `limit` is in font sizes; 0 breaks at line feeds only.
std::vector<Row> breakRows(const Letters& letters, const Breaks& breaks, float limit) {
    std::vector<Row> rows;
    std::size_t begin = 0;
    const auto finishRow = [&](std::size_t end) {
        rows.push_back(measureRow(letters, begin, end, limit > 0));
        begin = end;
    };
    float width = 0;
    for (std::size_t i = 0; i < letters.size();) {
        const char32_t code = letters[i].code;
        width += letters[i].advance;
        const bool overflows = limit > 0 && width > limit + kSlack && i > begin && code != U' ';
        if (code == U'\n') {
            finishRow(i + 1);
        } else if (overflows) {
            finishRow(endOfRow(breaks, begin, i));
        } else {
            ++i;
            continue;
        }
        i = begin;
        width = 0;
    }
    finishRow(letters.size());
    return rows;
}

// The row above stays the longer one.
void fillLastRow(const Letters& letters, const Breaks& breaks, Row& above, Row& last) {
    for (std::size_t start = last.begin - 1; start > above.begin && last.width < kShortestLastLine;
         --start) {
        if (breaks[start] == LineBreak::None || breaks[start] < breaks[last.begin]) {
            continue;
        }
        const Row shortened = measureRow(letters, above.begin, start, true);
        const Row filled = measureRow(letters, start, last.end, true);
        if (filled.width > shortened.width) {
            return;
        }
        above = shortened;
        last = filled;
    }
}

void fillLastRows(const Letters& letters, const Breaks& breaks, std::vector<Row>& rows) {
    const auto endsParagraph = [&](const Row& row) {
        return row.end == letters.size() || letters[row.end - 1].code == U'\n';
    };
    for (std::size_t i = 1; i < rows.size(); ++i) {
        if (endsParagraph(rows[i]) && !endsParagraph(rows[i - 1])) {
            fillLastRow(letters, breaks, rows[i - 1], rows[i]);
        }
    }
}

// The height that the letters take: the last line needs no gap below it.
float inkHeight(const std::vector<Row>& rows, float fontSize) {
    return (static_cast<float>(rows.size() - 1) * kLineHeight + 1) * fontSize;
}

}  // namespace

TextLayout layOutText(Fonts& fonts, std::string_view text, const TextStyle& style) {
    TextLayout layout{.letters = measureLetters(fonts, text, style)};
    float size = std::max(style.size, 1.0F);
    const Breaks breaks = findBreaks(layout.letters, style.box.width / size);
    std::vector<Row> rows = breakRows(layout.letters, breaks, style.box.width / size);
    while (style.box.height > 0 && inkHeight(rows, size) > style.box.height + kSlack &&
           size > std::max(style.size * kSmallestShare, 1.0F)) {
        size *= kShrinkStep;
        rows = breakRows(layout.letters, breaks, style.box.width / size);
    }
    if (style.fillsLastLine) {
        fillLastRows(layout.letters, breaks, rows);
    }
    const float widest = std::ranges::max(rows, {}, &Row::width).width;
    if (style.maxWidth > 0 && widest * size > style.maxWidth) {
        size = style.maxWidth / widest;
    }

    layout.fontSize = size;
    layout.size = {style.box.width > 0 ? style.box.width : widest * size,
                   style.box.height > 0 ? style.box.height : rows.size() * kLineHeight * size};
    const float alignment = style.align == Align::Left ? 0 : style.align == Align::Right ? 1 : 0.5F;
    Point pen{0, kBaseline * size};
    for (const Row& row : rows) {
        pen.x = (layout.size.width - row.width * size) * alignment;
        for (std::size_t i = row.begin; i < row.end; ++i) {
            TextLayout::Letter& letter = layout.letters[i];
            letter.pen = pen;
            letter.advance *= size;
            pen.x += letter.advance;
        }
        pen.y += kLineHeight * size;
    }
    return layout;
}

}  // namespace brimhold
