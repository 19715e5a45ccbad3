// The tables of content/data with their rules spelled out. Its README.md describes the format.
//     Tables tables(folder);
//     for (const Row& item : tables["Item"]) { draw(item.text("item_image"), item.text("glyph")); }
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "core/json.h"

namespace brimhold::standin {

// In the order of the variants of a cell.
enum class Language { English, Korean, Japanese, Chinese };
inline constexpr int kLanguageCount = 4;

// The language of "en", "kr", "jp" or "cnt"; English for anything else.
Language languageOf(std::string_view nation);
std::string_view nationOf(Language language);

// A number, one text for all languages, or a text for each.
struct Cell {
    bool present = false;
    double number = 0;
    std::vector<std::string> texts;  // none for a number

    std::string text(Language language) const;
};

class Table;

// A column that the row lacks reads as 0 or empty. One that its whole table lacks, or a text that
// is read as a number, throws TsvError.
class Row {
public:
    int integer(std::string_view column) const;
    double number(std::string_view column) const;
    std::string text(std::string_view column, Language language = Language::English) const;
    // The number or the text, whichever the cell holds.
    Json value(std::string_view column, Language language = Language::English) const;
    // These columns as a record.
    Json record(std::initializer_list<std::string_view> columns,
                Language language = Language::English) const;
    const Cell& cell(std::string_view column) const;
    const Cell& cell(std::size_t column) const;

    // Throws a TsvError that names this row's file and line.
    [[noreturn]] void fail(std::string_view problem) const;

private:
    friend class TableReader;

    const Table* table_ = nullptr;
    int line_ = 0;
    std::vector<Cell> cells_;
};

class Table {
public:
    Table() = default;
    Table(const Table&) = delete;

    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }
    int size() const { return static_cast<int>(rows_.size()); }

    // The row at a position from 1, which is the id in Unit, Item, Jewel, Pet and the tables by
    // level or chapter. Throws TsvError when there is none.
    const Row& at(int position) const;
    bool has(int position) const { return position >= 1 && position <= size(); }

    // The first row with these values, or null: find({{"u_class", 2}, {"u_grade", 7}}).
    const Row* find(std::initializer_list<std::pair<std::string_view, double>> values) const;
    const Row* findText(std::string_view column, std::string_view text) const;
    std::vector<const Row*> where(const std::function<bool(const Row&)>& wanted) const;

    const std::vector<std::string>& columns() const { return columns_; }
    // The column's position from 0. Throws TsvError when there is none.
    std::size_t column(std::string_view name) const;
    const std::string& file() const { return file_; }

private:
    friend class TableReader;

    std::string file_;
    std::vector<std::string> columns_;
    std::map<std::string, std::size_t, std::less<>> positions_;
    std::vector<Row> rows_;
};

// A folder of tables, each read when it is first asked for. Any thread may ask.
class Tables {
public:
    explicit Tables(std::filesystem::path folder) : folder_(std::move(folder)) {}

    // Throws TsvError with file, line and reason.
    const Table& operator[](std::string_view name) const;
    const std::filesystem::path& folder() const { return folder_; }

private:
    std::filesystem::path folder_;
    mutable std::recursive_mutex mutex_;
    mutable std::map<std::string, std::unique_ptr<Table>, std::less<>> tables_;
};

}  // namespace brimhold::standin
