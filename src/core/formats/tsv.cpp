/*
 * Turns tab-separated text into rows whose cells are looked up by column name. Loading a file only
 * adds the reading; parsing then takes the first line that is not passed over as the heading and
 * makes a row of each later one. The rows share that heading, so a row can still find its columns
 * and name its file when the table is gone. The typed getters build on the text lookup, and their
 * errors leave through one function that adds the place.
 */
#include "core/formats/tsv.h"

#include <fmt/core.h>

#include <cmath>

#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

std::string unescape(std::string_view cell) {
    constexpr std::string_view kLetters = "nt\\";
    constexpr std::string_view kMeanings = "\n\t\\";
    std::string text;
    for (std::size_t i = 0; i < cell.size(); ++i) {
        const bool mayEscape = cell[i] == '\\' && i + 1 < cell.size();
        const std::size_t kind = mayEscape ? kLetters.find(cell[i + 1]) : std::string_view::npos;
        if (kind == std::string_view::npos) {
            text += cell[i];
        } else {
            text += kMeanings[kind];
            // Without this step the second character could open an escape of its own. Backslash,
            // backslash, n must give a backslash and an n, not a line feed.
            ++i;
        }
    }
    return text;
}

std::vector<std::string> cellsOf(std::string_view line) {
    if (line.ends_with('\r')) {
        line.remove_suffix(1);
    }
    std::vector<std::string> cells = explode("\t", line);
    // Extra tabs at the end of a line thus never count as too many cells: "7", "Mira", "", "" fits
    // a table of two columns.
    while (!cells.empty() && cells.back().empty()) {
        cells.pop_back();
    }
    // Comes after the split, so that a tab written as an escape stays inside its cell.
    std::ranges::transform(cells, cells.begin(), unescape);
    return cells;
}

}  // namespace

const std::string* TsvRow::find(std::string_view column) const {
    const auto& columns = heading_->columns;
    const auto found = std::ranges::find(columns, column);
    // The index holds for cells_ too, because parse pads each row to the number of columns. Of two
    // columns with the same name, the first is found.
    return found == columns.end() ? nullptr : &cells_[found - columns.begin()];
}

const std::string& TsvRow::text(std::string_view column) const {
    const std::string* cell = find(column);
    if (cell == nullptr) {
        fail(fmt::format("there is no column {}", column));
    }
    return *cell;
}

bool TsvRow::has(std::string_view column) const {
    const std::string* cell = find(column);
    return cell != nullptr && !cell->empty();
}

int TsvRow::integer(std::string_view column) const {
    const double value = number(column);
    // 2.5 is cut to 2 and differs, so it is refused rather than rounded.
    if (value != std::trunc(value)) {
        fail(fmt::format("{}: expected a whole number, found {}", column, text(column)));
    }
    return toInt(value);
}

int TsvRow::integer(std::string_view column, int fallback) const {
    // The fallback covers only a missing column or an empty cell; a cell with other text that is
    // no number still throws.
    return has(column) ? integer(column) : fallback;
}

double TsvRow::number(std::string_view column) const {
    const auto value = parseNumber(text(column));
    if (!value) {
        fail(fmt::format("{}: expected a number, found \"{}\"", column, text(column)));
    }
    return *value;
}

double TsvRow::number(std::string_view column, double fallback) const {
    return has(column) ? number(column) : fallback;
}

Json TsvRow::toJson() const {
    Json::Object record;
    record.reserve(cells_.size());
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        record.emplace_back(heading_->columns[i], cells_[i]);
    }
    return record;
}

std::string TsvRow::where() const {
    return fmt::format("{}:{}", heading_->file, line_);
}

void TsvRow::fail(std::string_view problem) const {
    throw TsvError(fmt::format("{}: {}", where(), problem));
}

TsvTable TsvTable::load(const std::filesystem::path& file) {
    const auto text = files::read(file);
    if (!text) {
        throw TsvError(fmt::format("{}: cannot be read", file.string()));
    }
    return parse(*text, file.string());
}

TsvTable TsvTable::parse(std::string_view text, std::string file) {
    const auto heading = std::make_shared<TsvRow::Heading>();
    heading->file = std::move(file);
    TsvTable table;
    table.heading_ = heading;

    int lineNumber = 0;
    for (const std::string& line : explode("\n", text)) {
        // Counted before any line is passed over, so that errors give the line as an editor shows
        // it.
        ++lineNumber;
        if (trim(line).empty() || line.starts_with('#')) {
            continue;
        }
        // No columns yet means that the heading is still to come.
        if (heading->columns.empty()) {
            heading->columns = cellsOf(line);
            continue;
        }
        TsvRow& row = table.rows_.emplace_back();
        // The heading and the line must be set before fail can be called, since where() reads
        // both.
        row.heading_ = heading;
        row.line_ = lineNumber;
        row.cells_ = cellsOf(line);
        if (row.cells_.size() > heading->columns.size()) {
            row.fail(
                fmt::format("{} cells for {} columns", row.cells_.size(), heading->columns.size()));
        }
        row.cells_.resize(heading->columns.size());
    }
    return table;
}

}  // namespace brimhold
