// A tab-separated table: a line of column names, then rows. Lines that start with # are comments.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "tools/content/base/files.h"

namespace brimhold::content {

class Row {
public:
    using Columns = std::shared_ptr<const std::vector<std::string>>;

    Row(Columns columns, std::vector<std::string> cells, std::string where);

    bool has(std::string_view column) const;
    const std::vector<std::string>& columns() const { return *columns_; }

    // Cells that are missing at the end of a line are empty.
    const std::string& text(std::string_view column) const;
    // The same, but "-" stands for an empty cell, which is easier to see than two tabs.
    std::string optional(std::string_view column) const;
    double number(std::string_view column) const;
    int integer(std::string_view column) const;

    // "file:line"
    const std::string& where() const { return where_; }
    [[noreturn]] void fail(std::string_view reason) const;

private:
    Columns columns_;
    std::vector<std::string> cells_;
    std::string where_;
};

using Table = std::vector<Row>;

Table readTable(const Path& file);

}  // namespace brimhold::content
