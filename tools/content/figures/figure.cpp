/*
 * Reads a figure from its row and answers questions about its parts. The parts column is cut at
 * spaces into names with optional values; style and colourOf cut such a value further only when
 * asked. The place of the row is kept, so that a failure during drawing can still name it.
 */
#include "tools/content/figures/figure.h"

#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"

namespace brimhold::content::figures {
namespace {

Colour readColour(const Row& row, const std::string& text) {
    constexpr std::size_t kLength = 7;
    // Capitals and short forms are refused: "#e2543a" passes, "#E2543A" and "#fff" do not.
    if (text.size() != kLength || text[0] != '#' ||
        text.find_first_not_of("0123456789abcdef", 1) != std::string::npos) {
        row.fail("\"" + text + "\" is not a colour of the form #rrggbb");
    }
    return text;
}

}  // namespace

Figure::Figure(const Row& row)
    : body(row.text("body")),
      scale(row.number("scale")),
      skin(readColour(row, row.text("skin"))),
      main(readColour(row, row.text("main"))),
      trim(readColour(row, row.text("trim"))),
      accent(readColour(row, row.text("accent"))),
      where_(row.where()) {
    for (const std::string& word : words(row.optional("parts"))) {
        const auto equals = word.find('=');
        // Without "=" the length is npos, so the whole word becomes the name and the value stays
        // empty. A part that is named twice keeps its last value.
        parts_[word.substr(0, equals)] = equals == std::string::npos ? "" : word.substr(equals + 1);
    }
    if (has("fierce")) {
        mood = Mood::Angry;
    }
}

bool Figure::has(std::string_view part) const {
    return parts_.contains(part);
}

std::string Figure::style(std::string_view part) const {
    const auto found = parts_.find(part);
    // Without a colon the whole value is the style.
    return found == parts_.end() ? "" : found->second.substr(0, found->second.find(':'));
}

Colour Figure::colourOf(std::string_view part, const Colour& otherwise) const {
    const auto found = parts_.find(part);
    if (found == parts_.end() || found->second.find('#') == std::string::npos) {
        return otherwise;
    }
    return found->second.substr(found->second.find('#'));
}

void Figure::fail(std::string_view reason) const {
    throw Mistake(where_, reason);
}

void drawPart(Ink& ink, const Figure& figure, std::string_view part, const Styles& styles) {
    // Null means that the figure lacks the part. A style missing from the map fails inside choose
    // instead of being skipped.
    if (const auto* draw = figure.choose(part, styles)) {
        (*draw)(ink, figure);
    }
}

}  // namespace brimhold::content::figures
