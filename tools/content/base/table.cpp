#include "tools/content/base/table.h"

#include <fmt/core.h>

#include <algorithm>

#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {

Row::Row(Columns columns, std::vector<std::string> cells, std::string where)
    : columns_(std::move(columns)), cells_(std::move(cells)), where_(std::move(where)) {
    while (cells_.size() > columns_->size() && cells_.back().empty()) {
        cells_.pop_back();
    }
    if (cells_.size() > columns_->size()) {
        fail(fmt::format("{} cells, but only {} columns", cells_.size(), columns_->size()));
    }
    cells_.resize(columns_->size());
}

bool Row::has(std::string_view column) const {
    return std::ranges::find(*columns_, column) != columns_->end();
}

const std::string& Row::text(std::string_view column) const {
    const auto found = std::ranges::find(*columns_, column);
    if (found == columns_->end()) {
        fail(fmt::format("the table has no column \"{}\"", column));
    }
    return cells_[found - columns_->begin()];
}

std::string Row::optional(std::string_view column) const {
    return text(column) == "-" ? "" : text(column);
}

double Row::number(std::string_view column) const {
    const auto number = parseNumber(text(column));
    if (!number) {
        fail(fmt::format("{} must be a number, not \"{}\"", column, text(column)));
    }
    return *number;
}

int Row::integer(std::string_view column) const {
    return static_cast<int>(number(column));
}

void Row::fail(std::string_view reason) const {
    throw Mistake(where_, reason);
}

Table readTable(const Path& file) {
    Table table;
    Row::Columns columns;
    int lineNumber = 0;
    for (std::string& line : split(readFile(file), '\n')) {
        ++lineNumber;
        if (line.ends_with('\r')) {
            line.pop_back();
        }
        if (line.empty() || line.starts_with('#')) {
            continue;
        }
        auto cells = split(line, '\t');
        if (!columns) {
            columns = std::make_shared<const std::vector<std::string>>(std::move(cells));
        } else if (cells != *columns) {  // A merge by union can repeat the line of names.
            table.emplace_back(columns, std::move(cells),
                               fmt::format("{}:{}", file.string(), lineNumber));
        }
    }
    return table;
}

}  // namespace brimhold::content
