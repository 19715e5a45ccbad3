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

// Nothing, after a line in the log, when a demanded field is missing or makes no sense.
template <typename Record>
std::optional<Record> readDemanded(const Json& source, const RecordDemands& demands) {
    if (!wire::isComplete(source, demands.fields, demands.what)) {
        return std::nullopt;
    }
    const Place strictly(demands.what, Place::Reader::Strict);
    try {
        return fromJson<Record>(source, strictly);
    } catch (const FieldError&) {
        // The fault may lie in a field that the record can do without.
    }
    Json demanded = Json::object();
    for (const std::string_view field : demands.fields) {
        demanded.set(field, source[field]);
    }
    try {
        fromJson<Record>(demanded, strictly);
    } catch (const FieldError& error) {
        Place().passOver(error);
        return std::nullopt;
    }
    return tryFromJson<Record>(source, demands.what);
}

// Hands each sound record of a reply to `store`, all in one transaction. The others are logged.
template <typename Record, typename Store>
void storeEach(StoreTable& table, std::span<const Json> records, const RecordDemands& demands,
               Store store) {
    table.atomically([&] {
        for (const Json& source : records) {
            if (auto record = readDemanded<Record>(source, demands)) {
                store(*record);
            }
        }
        return true;
    });
}

}  // namespace brimhold
