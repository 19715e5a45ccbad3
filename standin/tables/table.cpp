/*
 * Serves cells out of tables that are read on first request and then kept. Tables finds or reads a
 * Table by name under a lock, Table picks rows by position or by value, and Row asks its table for
 * a column's position before it turns the cell into a number, text or Json. Rows refer back to
 * their table, so what a lookup returns lasts as long as the Tables object.
 */
#include "standin/tables/table.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "core/formats/tsv.h"
#include "standin/tables/table_reader.h"

namespace brimhold::standin {
namespace {

// Must keep the order of Language, because both conversions below use the index: "jp" stands at 2,
// which is Language::Japanese.
constexpr std::array<std::string_view, kLanguageCount> kNations{"en", "kr", "jp", "cnt"};

}  // namespace

Language languageOf(std::string_view nation) {
    const auto found = std::ranges::find(kNations, nation);
    return found == kNations.end() ? Language::English : Language(found - kNations.begin());
}

std::string_view nationOf(Language language) {
    return kNations[static_cast<int>(language)];
}

std::string Cell::text(Language language) const {
    // `present` separates a written 0, which prints as a number, from a blank cell, which prints
    // nothing.
    if (texts.empty()) {
        return present ? numberText(number) : std::string();
    }
    return texts[texts.size() == 1 ? 0 : static_cast<int>(language)];
}

const Cell& Row::cell(std::size_t column) const {
    // Static, so that the returned reference outlives the call. A row is as wide as its table was
    // when the row was made, so columns added further down the file lie beyond its end.
    static const Cell kAbsent;
    return column < cells_.size() ? cells_[column] : kAbsent;
}

const Cell& Row::cell(std::string_view column) const {
    return cell(table_->column(column));
}

double Row::number(std::string_view column) const {
    const Cell& found = cell(column);
    if (!found.texts.empty()) {
        fail(fmt::format("{} must be a number, not \"{}\"", column, found.texts.front()));
    }
    return found.number;
}

int Row::integer(std::string_view column) const {
    return roundToInt(number(column));
}

std::string Row::text(std::string_view column, Language language) const {
    return cell(column).text(language);
}

Json Row::value(std::string_view column, Language language) const {
    const Cell& found = cell(column);
    if (!found.texts.empty()) {
        return found.text(language);
    }
    // Whole numbers become integers in the Json: 3.0 is stored as 3, while 2.5 stays a fraction. A
    // blank cell gives 0.
    const bool whole = found.number == std::floor(found.number);
    return whole ? Json(toInt64(found.number)) : Json(found.number);
}

Json Row::record(std::initializer_list<std::string_view> columns, Language language) const {
    Json result = Json::object();
    for (const std::string_view column : columns) {
        result.set(column, value(column, language));
    }
    return result;
}

void Row::fail(std::string_view problem) const {
    throw TsvError(fmt::format("{}:{}: {}", table_->file(), line_, problem));
}

const Row& Table::at(int position) const {
    if (!has(position)) {
        throw TsvError(fmt::format("{}: there is no row {}", file_, position));
    }
    return rows_[position - 1];
}

const Row* Table::find(std::initializer_list<std::pair<std::string_view, double>> values) const {
    // The comparison is exact, and an empty list of values matches the first row.
    const auto found = std::ranges::find_if(rows_, [&](const Row& row) {
        return std::ranges::all_of(
            values, [&](const auto& wanted) { return row.number(wanted.first) == wanted.second; });
    });
    return found == rows_.end() ? nullptr : &*found;
}

const Row* Table::findText(std::string_view column, std::string_view text) const {
    const auto found =
        std::ranges::find_if(rows_, [&](const Row& row) { return row.text(column) == text; });
    return found == rows_.end() ? nullptr : &*found;
}

std::vector<const Row*> Table::where(const std::function<bool(const Row&)>& wanted) const {
    std::vector<const Row*> found;
    for (const Row& row : rows_) {
        if (wanted(row)) {
            found.push_back(&row);
        }
    }
    return found;
}

std::size_t Table::column(std::string_view name) const {
    const auto found = positions_.find(name);
    if (found == positions_.end()) {
        throw TsvError(fmt::format("{}:1: there is no column \"{}\"", file_, name));
    }
    return found->second;
}

const Table& Tables::operator[](std::string_view name) const {
    // Held during the whole read. The mutex is recursive because readTable comes back here, on the
    // same thread, for the tables that a file names.
    const std::lock_guard lock(mutex_);
    if (const auto found = tables_.find(name); found != tables_.end()) {
        // A null entry is a table still being read, so A needing B and B needing A ends here
        // instead of recursing forever.
        if (!found->second) {
            throw TsvError(fmt::format("the table {} is built from itself", name));
        }
        return *found->second;
    }
    const auto slot = tables_.emplace(name, nullptr).first;
    try {
        slot->second = readTable(folder_ / fmt::format("{}.tsv", name), *this);
    } catch (...) {
        // Without this the null entry would stay, and the next request would blame a circle
        // instead of the real error.
        tables_.erase(slot);
        throw;
    }
    return *slot->second;
}

}  // namespace brimhold::standin
