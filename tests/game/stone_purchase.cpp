/*
 * Reads rubies and Lucky Stones from the client's data and from the server's account, so that a
 * test can compare both sides before and after a purchase.
 */
#include "tests/game/stone_purchase.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "standin/game/inventory.h"

namespace brimhold {
namespace {

constexpr std::int64_t kStonePrice = 10;

}  // namespace

Purse Purse::heldBy(const drive::Driver& client) {
    const PlayerData& data = client.game().data;
    Purse purse{.rubies = data.player.getPersonal().p_ruby};
    // Adds up all entries of the stone; with none, the count stays 0.
    for (const Item& item : data.items.all()) {
        purse.stones += item.id == standin::kLuckyStone ? item.item_num : 0;
    }
    return purse;
}

Purse Purse::keptBy(standin::Server& server) {
    Purse purse;
    server.withAccount([&purse](const standin::Context& c) {
        purse = {c.account.ruby, standin::countItems(c.account, standin::kLuckyStone)};
    });
    return purse;
}

// From 100 rubies and 3 stones, one more leaves 90 and 4.
Purse Purse::afterBuying(int more) const {
    return {rubies - more * kStonePrice, stones + more};
}

std::ostream& operator<<(std::ostream& out, const Purse& purse) {
    return out << purse.rubies << " rubies and " << purse.stones << " stones";
}

}  // namespace brimhold
