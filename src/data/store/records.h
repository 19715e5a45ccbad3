// Typed records on top of a StoreTable.
#pragma once

#include <optional>
#include <vector>

#include "data/store/store_table.h"
#include "data/wire.h"

namespace brimhold {

template <typename Record>
std::vector<Record> loadAll(StoreTable& table, RowFilter filter = {}) {
    const Json rows = table.result(filter);
    std::vector<Record> records;
    records.reserve(rows.size());
    for (const Json& row : rows.items()) {
        records.push_back(wire::readLeniently<Record>(row, "a stored row"));
    }
    return records;
}

template <typename Record>
std::optional<Record> loadFirst(StoreTable& table, RowFilter filter = {}) {
    const Json row = table.row(filter);
    if (row.isNull()) {
        return std::nullopt;
    }
    return wire::readLeniently<Record>(row, "a stored row");
}

// What the server must send of a record for it to be stored.
struct RecordDemands {
    std::string_view what;                     // For the log.
    std::span<const std::string_view> fields;  // The key first.
};

// Hands each sound record of a reply to `store`, all in one transaction. The others are logged.
template <typename Record, typename Store>
void storeEach(StoreTable& table, std::span<const Json> records, const RecordDemands& demands,
               Store store) {
    table.atomically([&] {
        for (const Json& source : records) {
            if (!wire::isComplete(source, demands.fields, demands.what)) {
                continue;
            }
            if (auto record = tryFromJson<Record>(source, demands.what)) {
                store(*record);
            }
        }
        return true;
    });
}

}  // namespace brimhold
