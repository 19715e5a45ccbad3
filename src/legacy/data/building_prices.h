// The price of every building at every level. Dormant: nothing calls it, or reads what it writes.
#pragma once

namespace brimhold {
class Database;
}

namespace brimhold::legacy {

class Tables;

// Drops varn_building_info and fills it anew. A statement that fails is passed over.
void setBuild(Tables& tables, Database& db);

}  // namespace brimhold::legacy
