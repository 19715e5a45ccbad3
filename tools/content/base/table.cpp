/*
 * Loads a tab-separated file into rows that share one list of column names, and reads their cells
 * by name. The other readers go through text to find a cell, and failures go through fail, which
 * adds the file and line of the row.
 */
#include "tools/content/base/table.h"

#include <fmt/core.h>

#include <algorithm>

#include "core/formats/tsv.h"
#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {

Row::Row(Columns columns, std::vector<std::string> cells, std::string where)
    : columns_(std::move(columns)), cells_(std::move(cells)), where_(std::move(where)) {
    // text finds a cell by the position of its column's name, so both lists must be equally long.
    // Surplus cells are cut off.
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
    // The cast cuts towards zero, so 2.7 is read as 2.
    return static_cast<int>(number(column));
}

void Row::fail(std::string_view reason) const {
    throw Mistake(where_, reason);
}

Table readTable(const Path& file) {
    const TsvTable source = TsvTable::load(file);
    const auto columns = std::make_shared<const std::vector<std::string>>(source.columns());
    Table table;
    for (const TsvRow& row : source) {
        // A merge by union can repeat the line of names.
        if (row.cells() != *columns) {
            table.emplace_back(columns, row.cells(), row.where());
        }
    }
    return table;
}

}  // namespace brimhold::content
