// brimhold-tables SOURCE OUTPUT checks the game data, and writes each table as plain English rows.
#include <fmt/core.h>

#include "core/storage/files.h"
#include "core/text/text.h"
#include "standin/tables/specs.h"

namespace {

using namespace brimhold;
using namespace brimhold::standin;

std::string plainText(const Table& table) {
    std::string text = join(table.columns(), "\t") + "\n";
    for (const Row& row : table) {
        for (std::size_t column = 0; column < table.columns().size(); ++column) {
            // A line break inside a cell is written as a backslash and an n, so that each row
            // stays on one line.
            text += replaceAll(row.cell(column).text(Language::English), "\n", "\\n") + "\t";
        }
        // Replaces the tab after the last cell, which relies on the table having at least one
        // column.
        text.back() = '\n';
    }
    return text;
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc != 3) {
        throw std::invalid_argument("usage: brimhold-tables SOURCE OUTPUT");
    }
    const Tables tables(argv[1]);
    checkTables(tables);
    for (const files::Path file : files::list(tables.folder() / "messages")) {
        // The position is not used; the call only makes sure of the column, since checkTables does
        // not visit the message tables.
        tables["messages/" + file.stem().string()].column("text");
    }
    bool written = true;
    for (const files::Path file : files::list(tables.folder())) {
        if (file.extension() == ".tsv") {
            // &= does not short-circuit, so after a failed write the other tables are still
            // written, and the exit code becomes 1.
            written &= files::write(argv[2] / file, plainText(tables[file.stem().string()]));
        }
    }
    return written ? 0 : 1;
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
