/*
 * Turns the wide table building_prices, with a column for each building type, into rows of type,
 * level and price in varn_building_info.
 */
#include "legacy/data/building_prices.h"

#include "core/log.h"
#include "core/storage/database.h"
#include "legacy/data/tables.h"

namespace brimhold::legacy {
namespace {

constexpr int kBuildingTypes = 6;

// Catches SqlError alone, so one failed insert costs one row and the rest go on.
void attempt(Database& db, const std::string& statement, SqlValues values = {}) {
    try {
        db.run(statement, values);
    } catch (const SqlError& error) {
        log::debug("{}", error.what());
    }
}

}  // namespace

void setBuild(Tables& tables, Database& db) {
    // Read before the drop, so that a missing file throws while the old table still stands.
    const TsvTable& prices = tables.table("building_prices");
    attempt(db, "DROP TABLE varn_building_info;");
    attempt(db,
            "CREATE TABLE IF NOT EXISTS varn_building_info "
            "(id INTEGER PRIMARY KEY,b_type,b_level,b_price);");
    for (int type = 1; type <= kBuildingTypes; ++type) {
        const std::string column = std::to_string(type);
        for (const TsvRow& row : prices) {
            // A level without a price for this type gets no row.
            if (row.has(column)) {
                attempt(db, "insert into varn_building_info VALUES (NULL,?,?,?);",
                        {type, row.integer("b_level"), row.integer(column)});
            }
        }
    }
}

}  // namespace brimhold::legacy
