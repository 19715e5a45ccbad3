// Tables of tab-separated text, as the content tools and the stand-in server read them.
//
// The first line names the columns. Empty lines and lines that start with "#" are passed over.
// Cells missing at the end of a row are empty. In a cell, \n, \t and \\ stand for a line feed, a
// tab and a backslash. Every error names the file and the line.
#pragma once

#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/fields.h"

namespace brimhold {

class TsvError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class TsvRow {
public:
    // Throws when the table has no such column.
    const std::string& text(std::string_view column) const;
    const std::string& operator[](std::string_view column) const { return text(column); }
    // Whether the column exists and this row's cell is not empty.
    bool has(std::string_view column) const;

    // Throw when the cell is not a number; with a fallback it may also be empty or missing.
    int integer(std::string_view column) const;
    int integer(std::string_view column, int fallback) const;
    double number(std::string_view column) const;
    double number(std::string_view column, double fallback) const;

    const std::vector<std::string>& cells() const { return cells_; }
    // A record of texts, keyed by column.
    Json toJson() const;

    // The row as a struct with fields (fields.h).
    template <class T>
    T as() const {
        try {
            return fromJson<T>(toJson(), Place({}, Place::Reader::Strict));
        } catch (const FieldError& error) {
            fail(error.what());
        }
    }

    // "FILE:LINE"
    std::string where() const;
    // Throws a TsvError that points at this row.
    [[noreturn]] void fail(std::string_view problem) const;

private:
    friend class TsvTable;

    struct Heading {
        std::string file;
        std::vector<std::string> columns;
    };

    const std::string* find(std::string_view column) const;

    std::shared_ptr<const Heading> heading_;
    std::vector<std::string> cells_;
    int line_ = 0;
};

class TsvTable {
public:
    static TsvTable load(const std::filesystem::path& file);
    // `file` is only the name for error messages.
    static TsvTable parse(std::string_view text, std::string file);

    const std::vector<std::string>& columns() const { return heading_->columns; }
    const std::vector<TsvRow>& rows() const { return rows_; }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }

    template <class T>
    std::vector<T> as() const {
        std::vector<T> records;
        for (const TsvRow& row : rows_) {
            records.push_back(row.as<T>());
        }
        return records;
    }

private:
    std::shared_ptr<const TsvRow::Heading> heading_;
    std::vector<TsvRow> rows_;
};

}  // namespace brimhold
