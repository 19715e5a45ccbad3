// The cures that are running, kept on the device.
#pragma once

#include <filesystem>
#include <optional>

#include "core/fields.h"
#include "data/codes.h"
#include "data/store/store_table.h"

namespace brimhold::legacy {

enum class CureType { Free = 1, Quick };

struct Cure {
    Id unit_index = 0;
    CureType c_type = CureType::Free;
    ServerSeconds complete = 0;

    void fields(Fields& f);
};

class Cures {
public:
    explicit Cures(const std::filesystem::path& folder);

    std::optional<Cure> of(Id unit_idx);
    // Replaces an earlier cure of that hero.
    void cureSetting(const Cure& cure);
    // Settles every cure that has ended by `now`.
    void cureComplete(ServerSeconds now);

private:
    Database database_;
    StoreTable table_;
};

}  // namespace brimhold::legacy
