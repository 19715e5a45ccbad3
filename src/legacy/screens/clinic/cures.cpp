#include "legacy/screens/clinic/cures.h"

#include "data/store/records.h"

namespace brimhold::legacy {

void Cure::fields(Fields& f) {
    f.required("unit_index", unit_index);
    f("c_type", c_type);
    f.required("complete", complete);
}

Cures::Cures(const std::filesystem::path& documents)
    : database_(Database::openOrReplace(documents / "cures.db")),
      table_(database_, {.name = "varn_cure", .columns = "unit_index c_type complete"}) {}

std::optional<Cure> Cures::of(Id unit_idx) {
    return loadFirst<Cure>(table_, {{"unit_index", unit_idx}});
}

void Cures::cureSetting(const Cure& cure) {
    table_.replace({{"unit_index", cure.unit_index}}, toJson(cure));
}

void Cures::cureComplete(ServerSeconds now) {
    for (const Cure& cure : loadAll<Cure>(table_)) {
        if (cure.complete <= now) {
            table_.remove({{"unit_index", cure.unit_index}});
        }
    }
}

}  // namespace brimhold::legacy
