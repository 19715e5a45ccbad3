/*
 * Spreads the player's local data over two databases. The file keeps the start record,
 * preferences, siege presets and parties; the one in memory holds the rest, which is gone when the
 * program ends. An older file is rearranged as it is opened, before the tables are set up on it.
 * selectServer has to come before selectAccount, which hands parties without an owner to the
 * account on the selected server.
 */
#include "data/store/local_store.h"

#include "core/log.h"

namespace brimhold {
namespace {

constexpr std::string_view kFileName = "mydata.db";

constexpr std::string_view kPartyColumns = "p_idx p1 p2 p3 p4 pet is_battle is_arena";
constexpr std::string_view kRaidPartyColumns = "p_idx p1 p2 p3 p4 p5 p6 p7 p8 p9";
constexpr const char* kDigest = "hash";

// Server 2 and the stem varn_battle_position give the table varn_battle_position_2.
StoreTable serverTable(Database& database, std::string_view stem, int server,
                       std::string_view columns) {
    return {database,
            {.name = fmt::format("{}_{}", stem, server), .columns = std::string(columns)}};
}

// What an older build did not name the account of.
constexpr std::string_view kNobody;

// The database once held the parties of one account only for each server, and some tables of the
// server's.
void rearrangeOlder(Database& database) {
    // The table varn_login_id marks the old layout. It is dropped in the same transaction as the
    // other changes, so an interrupted run leaves it there and the next start tries again.
    if (database.query("SELECT name FROM sqlite_master WHERE name = 'varn_login_id'").empty()) {
        return;
    }
    Transaction transaction(database);
    const Json parties =
        database.query("SELECT name FROM sqlite_master WHERE name GLOB 'varn_*_position*'");
    for (const Json& table : parties.items()) {
        // Rows that exist already get kNobody as their owner until selectAccount replaces it.
        database.execute(fmt::format("ALTER TABLE {} ADD COLUMN p_idx DEFAULT '{}'",
                                     table["name"].text(), kNobody));
    }
    for (const char* table : {"varn_login_id", "varn_battle_map", "varn_tutorial", "varn_help"}) {
        database.execute(fmt::format("DROP TABLE IF EXISTS {}", table));
    }
    transaction.commit();
}

Database openFile(const std::filesystem::path& file) {
    Database database = Database::openOrMend(file);
    // Has to run before the tables are used, as their columns include p_idx.
    rearrangeOlder(database);
    return database;
}

}  // namespace

LocalStore::LocalStore(const std::filesystem::path& folder, std::function<void()> onUnwritable)
    : file_(openFile(folder / kFileName)),
      memory_(Database::inMemory()),
      startRecord(file_, {.name = "varn_battle_ing", .columns = "content"}),
      preferences(file_, {.name = "varn_etc", .columns = "auto"}),
      siegePresets(file_, {.name = "varn_guild_position", .columns = "p_idx server content"}),
      tutorial(memory_, {.name = "varn_tutorial"}),
      help(memory_, {.name = "varn_help"}),
      formations(memory_, {.name = "varn_position_option", .columns = "idx position"}),
      items(memory_,
            {.name = "varn_item_inventory", .key = "item_id", .columns = kDigest, .unique = "idx"}),
      heroes(memory_, {.name = "varn_unit", .columns = kDigest}),
      pets(memory_, {.name = "varn_pet", .columns = kDigest}),
      petBook(memory_, {.name = "varn_petbook", .columns = kDigest}),
      parties_{serverTable(file_, "varn_battle_position", 1, kPartyColumns),
               serverTable(file_, "varn_battle_position", 2, kPartyColumns)},
      raidParties_{serverTable(file_, "varn_worldboss_position", 1, kRaidPartyColumns),
                   serverTable(file_, "varn_worldboss_position", 2, kRaidPartyColumns)} {
    // Set last, so that the callback cannot run before the store is complete.
    file_.onUnwritable = std::move(onUnwritable);
}

void LocalStore::selectServer(int number) {
    // An unknown number leaves the server selected before in place.
    if (number < 1 || number > kServers) {
        log::error("there is no game server {}", number);
        return;
    }
    server_ = number;
}

void LocalStore::selectAccount(Id p_idx) {
    account_ = p_idx;
    // A player may have another account on each server, so this is known only now.
    const Json owner = Json::object({{"p_idx", p_idx}});
    party().update({{"p_idx", kNobody}}, owner);
    raidParty().update({{"p_idx", kNobody}}, owner);
    // The presets of all servers share one table, so the server is part of the condition. Parties
    // need none, having a table for each server.
    siegePresets.update({{"p_idx", kNobody}, {"server", server_}}, owner);
}

}  // namespace brimhold
