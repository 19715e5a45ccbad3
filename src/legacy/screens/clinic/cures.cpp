/*
 * Keeps cures in a database table with one row for each hero, found by `unit_index`.
 */
#include "legacy/screens/clinic/cures.h"

namespace brimhold::legacy {

void Cure::fields(Fields& f) {
    f.required("unit_index", unit_index);
    f("c_type", c_type);
    f.required("complete", complete);
}

Cures::Cures(const std::filesystem::path& folder)
    : database_(Database::open(folder / "cures.db")),
      table_(database_, {.name = "varn_cure", .columns = "unit_index c_type complete"}) {}

std::optional<Cure> Cures::of(Id unit_idx) {
    return fromJson<std::optional<Cure>>(table_.row({{"unit_index", unit_idx}}), Place("a cure"));
}

void Cures::cureSetting(const Cure& cure) {
    table_.replace({{"unit_index", cure.unit_index}}, toJson(cure));
}

void Cures::cureComplete(ServerSeconds now) {
    // The rows are read into a list first, so removing from the table does not disturb the loop. A
    // cure ending exactly at `now` counts as ended, as in the clinic's own test.
    for (const Cure& cure : readLeniently<std::vector<Cure>>(table_.result(), "the cures")) {
        if (cure.complete <= now) {
            table_.remove({{"unit_index", cure.unit_index}});
        }
    }
}

}  // namespace brimhold::legacy
