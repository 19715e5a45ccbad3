#include "data/store/local_store.h"

#include "core/log.h"

namespace brimhold {
namespace {

constexpr std::string_view kFileName = "mydata.db";

constexpr std::string_view kPartyColumns = "p1 p2 p3 p4 lv1 lv2 lv3 lv4 pet is_battle is_arena";
constexpr std::string_view kRaidPartyColumns = "p1 p2 p3 p4 p5 p6 p7 p8 p9";
constexpr const char* kDigest = "hash";

StoreTable serverTable(Database& database, std::string_view stem, int server,
                       std::string_view columns) {
    return {database,
            {.name = fmt::format("{}_{}", stem, server), .columns = std::string(columns)}};
}

}  // namespace

LocalStore::LocalStore(const std::filesystem::path& documents, std::function<void()> onUnwritable)
    : file_(Database::openOrReplace(documents / kFileName)),
      memory_(Database::inMemory()),
      startRecord(file_, {.name = "varn_battle_ing", .columns = "content"}),
      loginId(file_, {.name = "varn_login_id", .columns = "content"}),
      preferences(file_, {.name = "varn_etc", .columns = "auto inven speed"}),
      battleMap(file_, {.name = "varn_battle_map", .columns = "server version content"}),
      siegePresets(file_, {.name = "varn_guild_position", .columns = "server content"}),
      tutorial(file_, {.name = "varn_tutorial"}),
      help(file_, {.name = "varn_help"}),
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
    file_.onUnwritable = std::move(onUnwritable);
}

void LocalStore::selectServer(int number) {
    if (number < 1 || number > kServers) {
        log::error("there is no game server {}", number);
        return;
    }
    server_ = number;
}

}  // namespace brimhold
