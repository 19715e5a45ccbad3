/*
 * Turns the lines of one table file into rows, working out loops, joins, defaults and formulas on
 * the way. Lines starting with @ change the reader's state, and a plain line is parsed into
 * sources that addRows lays over the @set defaults. repeat then runs through the loops and has
 * addRow make a row for each combination, whose cells ownCell computes on demand. Names inside
 * formulas and templates go through named, which may call ownCell again or look into another
 * table. Sorting comes last, once no row is under construction.
 */
#include "standin/tables/table_reader.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "core/formats/tsv.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "standin/tables/formula.h"

namespace brimhold::standin {
namespace {

using Words = std::vector<std::string>;

// A cell as it is written, before its formula or its blanks are worked out.
struct Source {
    // A formula starts with "=", and a template is a text with "{" in it.
    enum class Kind { Plain, Formula, Template };

    std::size_t column = 0;
    Kind kind = Kind::Plain;
    // For a formula the first text is the expression without its "=", and for a template the texts
    // are the patterns to fill.
    Cell cell;
};

// A name of @each or @join, and the number or row that it stands for just now.
struct Variable {
    std::string name;
    // Null for a loop over plain numbers.
    const Table* table = nullptr;
    int first = 0;
    int last = 0;
    // A position from 1 when there is a table. For a join, 0 means that its row has not been
    // looked up yet for the row being made.
    int current = 0;
    // The column of the table being read whose cell is the key of the join.
    std::size_t joinColumn = 0;
};

// Gives only the reason. TableReader::read catches it and puts the file and line in front.
template <class... Args>
[[noreturn]] void refuse(fmt::format_string<Args...> format, Args&&... args) {
    throw std::invalid_argument(fmt::format(format, std::forward<Args>(args)...));
}

// Without the mark, the whole text comes first and the second part is empty, so "lv" cut at "."
// gives "lv" and "". A mark at the very end gives the same result.
std::pair<std::string_view, std::string_view> cut(std::string_view text, std::string_view mark) {
    const std::size_t at = text.find(mark);
    if (at == std::string_view::npos) {
        return {text, {}};
    }
    return {text.substr(0, at), text.substr(at + mark.size())};
}

Source parseCell(std::size_t column, const std::string& text) {
    Source source{.column = column, .cell = {.present = !text.empty()}};
    // Numbers are tried first, and a formula is taken whole before the split below, so a "|"
    // inside it does not separate languages.
    if (const auto number = parseNumber(text)) {
        source.cell.number = *number;
    } else if (text.starts_with('=')) {
        source.kind = Source::Kind::Formula;
        source.cell.texts = {text.substr(1)};
    } else if (!text.empty()) {
        source.kind = contains(text, "{") ? Source::Kind::Template : Source::Kind::Plain;
        source.cell.texts = explode("|", replaceAll(text, "\\n", "\n"));
        // Cell::text picks by language whenever there is more than one text, so "a|b" must be
        // refused here to keep that index in range.
        if (source.cell.texts.size() != 1 && source.cell.texts.size() != kLanguageCount) {
            refuse("\"{}\" must have one text or {}", text, kLanguageCount);
        }
    }
    return source;
}

}  // namespace

class TableReader {
public:
    TableReader(Table& table, const Tables& others) : table_(table), others_(others) {}

    void read(const std::filesystem::path& file) {
        table_.file_ = file.lexically_normal().string();
        const auto text = files::read(file);
        if (!text) {
            throw TsvError(fmt::format("{}: there is no such table", table_.file_));
        }
        for (const std::string& line : explode("\n", *text)) {
            // Counted before blank lines and # lines are skipped, so that messages give the line
            // as an editor shows it.
            ++line_;
            try {
                if (!line.empty() && !line.starts_with('#')) {
                    readLine(explode("\t", line));
                }
            } catch (const std::exception& error) {
                throw TsvError(fmt::format("{}:{}: {}", table_.file_, line_, error.what()));
            }
        }
        // Waits until the last line because addRow and ownCell rely on the newest row being at the
        // back. Equal keys keep the order of the file, texts and blanks count as 0, and Table::at
        // counts positions in the sorted order.
        if (sortColumn_) {
            std::ranges::stable_sort(table_.rows_, {},
                                     [&](const Row& row) { return row.cell(*sortColumn_).number; });
        }
    }

private:
    void readLine(Words words) {
        if (!words.front().starts_with('@')) {
            // The first plain line names the columns, and later ones are rows until @columns
            // starts a new section.
            heading_.empty() ? startSection(words) : addRows(words);
            return;
        }
        const std::string order = words.front();
        words.erase(words.begin());
        if (order == "@columns") {
            startSection(words);
        } else if (order == "@each") {
            // A new @each replaces the loops before it, so one without words returns to a single
            // row per line.
            loops_.clear();
            for (const std::string& word : words) {
                loops_.push_back(parseLoop(word));
            }
        } else if (order == "@join" && words.size() == 1) {
            joins_.push_back(parseJoin(words[0]));
        } else if (order == "@set" && words.size() == 2) {
            // Stored unevaluated, so a formula is worked out afresh for each row. The column need
            // not be in the heading, and a later @set for it replaces the earlier one.
            Source source = parseCell(addColumn(words[0]), words[1]);
            std::erase_if(common_, [&](const Source& old) { return old.column == source.column; });
            common_.push_back(std::move(source));
        } else if (order == "@sort" && words.size() == 1) {
            sortColumn_ = table_.column(words[0]);
        } else {
            refuse("cannot understand this {} line", order);
        }
    }

    // Loops, joins and defaults end with their section. Columns, finished rows and the sort order
    // belong to the whole table and stay.
    void startSection(const Words& names) {
        heading_.clear();
        loops_.clear();
        joins_.clear();
        common_.clear();
        for (const std::string& name : names) {
            heading_.push_back(addColumn(name));
        }
    }

    std::size_t addColumn(const std::string& name) {
        // A name keeps its first position across sections: "id a" followed by "id b" gives id 0, a
        // 1 and b 2.
        const auto [entry, added] = table_.positions_.emplace(name, table_.columns_.size());
        if (added) {
            table_.columns_.push_back(name);
        }
        return entry->second;
    }

    // "lv=1..10", "kind=GearKind" or "set=GearSet:1..20"
    Variable parseLoop(std::string_view word) const {
        auto [name, range] = cut(word, "=");
        Variable loop{.name = std::string(name), .first = 1};
        // "1..10" begins with a number and loops over numbers. "GearSet:1..20" does not, so the
        // table is fetched and "1..20" is left as the range, while a bare table name leaves
        // nothing and covers all its rows.
        if (!parseInt(cut(range, "..").first)) {
            loop.table = &others_[cut(range, ":").first];
            loop.last = loop.table->size();
            range = cut(range, ":").second;
        }
        if (!range.empty()) {
            loop.first = parseInt(cut(range, "..").first).value_or(1);
            // A missing end becomes 0, so "lv=3.." is refused below, as is a table without rows.
            loop.last = parseInt(cut(range, "..").second).value_or(0);
        }
        if (loop.last < loop.first) {
            refuse("\"{}\" names an empty range", word);
        }
        return loop;
    }

    // "figure=../figures/pets" or "job=Job:s_job"
    Variable parseJoin(std::string_view word) const {
        const auto [name, target] = cut(word, "=");
        const auto [table, column] = cut(target, ":");
        return {.name = std::string(name),
                .table = &others_[table],
                .joinColumn = column.empty() ? heading_.at(0) : table_.column(column)};
    }

    void addRows(const Words& words) {
        if (words.size() > heading_.size()) {
            refuse("{} cells stand under {} columns", words.size(), heading_.size());
        }
        std::vector<Source> own;
        for (std::size_t i = 0; i < words.size(); ++i) {
            own.push_back(parseCell(heading_[i], words[i]));
        }
        sources_.assign(table_.columns_.size(), nullptr);
        // The line's own cells come second and win over @set, even when blank. A default survives
        // in columns outside the heading or past the line's last cell. The pointers lead into
        // `own` and common_, which stay unchanged until repeat returns.
        for (const auto* list : {&common_, &own}) {
            for (const Source& source : *list) {
                sources_[source.column] = &source;
            }
        }
        repeat(0);
    }

    // The last loop turns fastest: a=1..2 with b=1..3 makes six rows, starting with a=1 and b=1,
    // 2, 3. Without loops it makes one.
    void repeat(std::size_t depth) {
        if (depth == loops_.size()) {
            addRow();
            return;
        }
        Variable& loop = loops_[depth];
        for (loop.current = loop.first; loop.current <= loop.last; ++loop.current) {
            repeat(depth + 1);
        }
    }

    void addRow() {
        Row& row = table_.rows_.emplace_back();
        row.table_ = &table_;
        row.line_ = line_;
        // Sized before any cell is worked out, since ownCell holds a reference to one cell while
        // it fills others.
        row.cells_.resize(sources_.size());
        states_.assign(sources_.size(), State::Waiting);
        for (Variable& join : joins_) {
            // The key may differ from row to row, so the row found for the previous one is
            // forgotten.
            join.current = 0;
        }
        for (std::size_t column = 0; column < sources_.size(); ++column) {
            ownCell(column);
        }
    }

    // Cells are worked out when they are first needed, so they may name each other in any order.
    const Cell& ownCell(std::size_t column) {
        Cell& cell = table_.rows_.back().cells_[column];
        const Source* source = sources_[column];
        if (!source || states_[column] == State::Done) {
            return cell;
        }
        // If a needs b and b needs a, the second request for a arrives while a is still Working.
        if (states_[column] == State::Working) {
            refuse("{} depends on itself", table_.columns_[column]);
        }
        states_[column] = State::Working;
        if (source->kind == Source::Kind::Formula) {
            cell = {.present = true, .number = calculate(source->cell.texts.front())};
        } else if (source->kind == Source::Kind::Template) {
            cell = fill(source->cell);
        } else {
            cell = source->cell;
        }
        states_[column] = State::Done;
        return cell;
    }

    double calculate(std::string_view formula) {
        return workOut(formula, [this](std::string_view name) {
            const Cell& cell = named(name);
            if (!cell.texts.empty()) {
                refuse("{} is not a number", name);
            }
            return cell.number;
        });
    }

    Cell fill(const Cell& pattern) {
        Cell filled{.present = true};
        // A single pattern turns into four texts once a blank brings in a cell with several. The
        // loop condition is checked again after the English text, so the other three languages
        // follow.
        bool varies = pattern.texts.size() > 1;
        for (int index = 0; index < (varies ? kLanguageCount : 1); ++index) {
            const std::string& whole = pattern.texts[pattern.texts.size() > 1 ? index : 0];
            std::string text;
            for (std::string_view rest = whole; !rest.empty();) {
                const auto [before, opened] = cut(rest, "{");
                const auto [blank, after] = cut(opened, "}");
                text += before;
                // A space or an opening bracket marks a calculation. Otherwise the blank is one
                // name, such as {lv}, whose cell may also hold text.
                if (blank.find_first_of(" (") != std::string_view::npos) {
                    text += numberText(calculate(blank));
                } else if (!blank.empty()) {
                    const Cell& cell = named(blank);
                    varies = varies || cell.texts.size() > 1;
                    text += cell.text(Language(index));
                }
                rest = after;
            }
            filled.texts.push_back(std::move(text));
        }
        return filled;
    }

    // What a name stands for. The result holds until the next call.
    const Cell& named(std::string_view name) {
        const auto [head, column] = cut(name, ".");
        Variable* variable = findVariable(head);
        // A table variable without a column after it is no value, so the name is read as a column
        // of this table. That lets a join share its name with a column.
        if (!variable || (variable->table && column.empty())) {
            return ownCell(table_.column(name));
        }
        if (variable->table && variable->current == 0) {
            joinRow(*variable);
        }
        // "n" after a table variable is the row's position, and hides a column of that name in the
        // other table.
        if (!variable->table || column == "n") {
            counter_.number = variable->current;
            return counter_;
        }
        return variable->table->at(variable->current).cell(column);
    }

    Variable* findVariable(std::string_view name) {
        // Loops are searched first, so a loop hides a join of the same name.
        for (auto* list : {&loops_, &joins_}) {
            for (Variable& variable : *list) {
                if (variable.name == name) {
                    return &variable;
                }
            }
        }
        return nullptr;
    }

    void joinRow(Variable& join) {
        // The key may itself be a formula, but one that needs this same join is refused as
        // depending on itself.
        const Cell& key = ownCell(join.joinColumn);
        const auto found = std::ranges::find_if(*join.table, [&](const Row& row) {
            const Cell& first = row.cell(std::size_t{0});
            // Both parts are compared because a text cell has the number 0, so numbers alone would
            // make all texts equal.
            return first.number == key.number && first.texts == key.texts;
        });
        if (found == join.table->end()) {
            refuse("{} has no row \"{}\"", join.table->file(), key.text(Language::English));
        }
        join.current = static_cast<int>(found - join.table->begin()) + 1;
    }

    enum class State { Waiting, Working, Done };

    Table& table_;
    const Tables& others_;
    int line_ = 0;
    std::optional<std::size_t> sortColumn_;

    std::vector<std::size_t> heading_;
    std::vector<Variable> loops_;
    std::vector<Variable> joins_;
    std::vector<Source> common_;

    std::vector<const Source*> sources_;  // of the line being read, by column
    std::vector<State> states_;
    // Marked present so that a count of 0 is written as a number and not as nothing.
    Cell counter_{.present = true};
};

std::unique_ptr<Table> readTable(const std::filesystem::path& file, const Tables& others) {
    // On the heap, because the rows keep its address and it must not move when it is handed over.
    auto table = std::make_unique<Table>();
    TableReader(*table, others).read(file);
    return table;
}

}  // namespace brimhold::standin
