/*
 * Turns one row into many by cutting the key cell at its braces and counting through the
 * combinations of the values found there. parsePattern and parseRange do the cutting, advance
 * moves a list of steps with one index for each range, and fill and withValues write the cells for
 * the current steps. The last range turns fastest, so {1..2}{a,b} gives 1a, 1b, 2a and 2b.
 */
#include "tools/content/base/ranges.h"

#include <fmt/core.h>

#include <algorithm>

#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

using Values = std::vector<std::string>;

// A cell cut at its ranges: there is one more text than there are ranges.
struct Pattern {
    std::vector<std::string> texts;
    std::vector<Values> ranges;
};

Values parseRange(const Row& row, const std::string& range) {
    const auto dots = range.find("..");
    if (dots == range.npos) {
        return explode(",", range);
    }
    const auto first = parseNumber(range.substr(0, dots));
    const auto last = parseNumber(range.substr(dots + 2));
    // Equal ends pass, so {3..3} gives one value, while a falling range such as {9..1} stops the
    // build.
    if (!first || !last || *last < *first) {
        row.fail(fmt::format("{{{}}} is not a range such as {{1..9}}", range));
    }
    Values values;
    for (int i = static_cast<int>(*first); i <= *last; ++i) {
        // The position of the dots is the length of the first number, so {01..12} is padded to two
        // digits. Without a leading zero the width is 1, which pads nothing.
        values.push_back(fmt::format("{:0{}}", i, range.starts_with('0') ? dots : 1));
    }
    return values;
}

Pattern parsePattern(const Row& row, std::string cell) {
    Pattern pattern;
    for (auto open = cell.find('{'); open != cell.npos; open = cell.find('{')) {
        const auto close = cell.find('}', open);
        if (close == cell.npos) {
            row.fail("} is missing");
        }
        pattern.texts.push_back(cell.substr(0, open));
        pattern.ranges.push_back(parseRange(row, cell.substr(open + 1, close - open - 1)));
        // Dropping what has been read lets the next search start at the front. What is left after
        // the last range becomes the final text, even when it is empty.
        cell.erase(0, close + 1);
    }
    pattern.texts.push_back(cell);
    return pattern;
}

std::string fill(const Pattern& pattern, const std::vector<std::size_t>& steps) {
    std::string text = pattern.texts.front();
    for (std::size_t i = 0; i < pattern.ranges.size(); ++i) {
        const Values& values = pattern.ranges[i];
        // The key cell has a step for each of its ranges. Other cells get only the first step,
        // which min then uses for all their ranges, and the remainder wraps the shorter ones: step
        // 4 of three values yields the second.
        text += values[steps[std::min(i, steps.size() - 1)] % values.size()] + pattern.texts[i + 1];
    }
    return text;
}

// Counts like an odometer; false after the last combination.
bool advance(std::vector<std::size_t>& steps, const Pattern& pattern) {
    for (std::size_t i = steps.size(); i-- > 0;) {
        if (++steps[i] < pattern.ranges[i].size()) {
            return true;
        }
        // This wheel has run over, so it starts again and the one before it moves on.
        steps[i] = 0;
    }
    return false;
}

std::string withValues(std::string cell, const Pattern& key,
                       const std::vector<std::size_t>& steps) {
    for (std::size_t i = 0; i < steps.size(); ++i) {
        cell = replaceAll(cell, fmt::format("${}", i + 1), key.ranges[i][steps[i]]);
    }
    // At least 1, so that a last range with one value gives 0.000 instead of a division by zero.
    // Five values give 0.000, 0.250, 0.500, 0.750 and 1.000.
    const double last = std::max<std::size_t>(key.ranges.back().size() - 1, 1);
    return replaceAll(cell, "$t", fmt::format("{:.3f}", steps.back() / last));
}

}  // namespace

Table expandRanges(const Row& row, std::string_view column) {
    const Pattern key = parsePattern(row, row.text(column));
    // Without a range in the key the row passes through as it is, and any $1 or $t in it stays.
    if (key.ranges.empty()) {
        return {row};
    }
    const auto columns = std::make_shared<const std::vector<std::string>>(row.columns());
    Table rows;
    std::vector<std::size_t> steps(key.ranges.size(), 0);
    do {
        std::vector<std::string> cells;
        for (const std::string& name : *columns) {
            const std::string cell = name == column
                                         ? fill(key, steps)
                                         : fill(parsePattern(row, row.text(name)), {steps.front()});
            cells.push_back(withValues(cell, key, steps));
        }
        rows.emplace_back(columns, std::move(cells), row.where());
    } while (advance(steps, key));
    return rows;
}

}  // namespace brimhold::content
