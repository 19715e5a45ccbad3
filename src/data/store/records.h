// Typed records on top of a StoreTable.
#pragma once

#include <optional>
#include <vector>

#include "core/fields.h"
#include "data/store/store_table.h"

namespace brimhold {

// A failed query gives the same empty vector as a table without matches, since result() returns an
// empty list for both.
template <typename Record>
std::vector<Record> loadAll(StoreTable& table, RowFilter filter = {}) {
    return readLeniently<std::vector<Record>>(table.result(filter), "a stored table");
}

template <typename Record>
std::optional<Record> loadFirst(StoreTable& table, RowFilter filter = {}) {
    const Json row = table.row(filter);
    // Null stands for no match and for a failed query alike.
    if (row.isNull()) {
        return std::nullopt;
    }
    return readLeniently<Record>(row, "a stored row");
}

}  // namespace brimhold
