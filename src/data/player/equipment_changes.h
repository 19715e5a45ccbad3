// Changes of who wears what that wait to be reported with the next request.
#pragma once

#include <vector>

#include "core/json.h"
#include "core/numbers.h"

namespace brimhold {

class EquipmentChanges {
public:
    struct Wearer {
        Id idx = 0;
        Id unit_index = 0;

        bool operator==(const Wearer&) const = default;
    };

    // Notes who wore an item before a change. The first note for an item stays.
    void addItemBeforeInfo(Wearer before);
    // Notes who wears an item now.
    void addItemInfo(Wearer now);

    // The list for a request's field "ci"; empty when every item is back where it was.
    Json report() const;
    // To be called when the server has accepted a request.
    void clear();

private:
    std::vector<Wearer> changeItem_;
    std::vector<Wearer> changeBefore_;
};

}  // namespace brimhold
