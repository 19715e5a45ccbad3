// A table of the local store that holds one kind of record, whose fields() name its columns.
#pragma once

#include <optional>
#include <vector>

#include "core/fields.h"
#include "data/store/store_table.h"

namespace brimhold {

template <class Record>
class RecordTable : public StoreTable {
public:
    // `shape` names only the columns that follow the record's.
    RecordTable(Database& database, TableShape shape)
        : StoreTable(database, withColumns(std::move(shape))) {}

    // In the order in which they were inserted. The table is read once after each change, and the
    // records stay valid until the next one.
    const std::vector<Record>& all() {
        if (revisionRead_ != revision()) {
            records_ = fromJson<std::vector<Record>>(result(), Place("a stored table"));
            revisionRead_ = revision();
        }
        return records_;
    }

    // The records that pass a test, such as a function or a member that is a flag.
    template <class Test>
    std::vector<Record> where(Test test) {
        std::vector<Record> found;
        std::ranges::copy_if(all(), std::back_inserter(found), test);
        return found;
    }

    // The first record whose member has that value.
    template <class Value>
    std::optional<Record> find(Value Record::*member, const std::type_identity_t<Value>& value) {
        const auto found = std::ranges::find(all(), value, member);
        return found == records_.end() ? std::nullopt : std::optional(*found);
    }

    bool insert(const Record& record) {
        // A login stores thousands of records, which all pass through this one row's memory.
        writeInto(row_, record);
        return dbinsert(row_);
    }

private:
    static TableShape withColumns(TableShape shape) {
        const Json record = toJson(Record{});
        std::string columns;
        for (const auto& [column, value] : record.members()) {
            columns += column == shape.key ? "" : column + " ";
        }
        shape.columns = columns + shape.columns;
        return shape;
    }

    Json row_;
    std::vector<Record> records_;
    int revisionRead_ = -1;
};

}  // namespace brimhold
