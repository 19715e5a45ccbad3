// One field of each record, for comparing lists.
#pragma once

#include <vector>

namespace brimhold {

template <typename Record, typename Value>
std::vector<Value> each(const std::vector<Record>& records, Value Record::*field) {
    std::vector<Value> values;
    for (const Record& record : records) {
        values.push_back(record.*field);
    }
    return values;
}

}  // namespace brimhold
