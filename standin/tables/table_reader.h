// Reads one file of content/data and spells out its rules.
#pragma once

#include "standin/tables/table.h"

namespace brimhold::standin {

// `others` supplies the tables that its rules name. Throws TsvError.
std::unique_ptr<Table> readTable(const std::filesystem::path& file, const Tables& others);

}  // namespace brimhold::standin
