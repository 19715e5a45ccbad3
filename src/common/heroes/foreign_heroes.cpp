#include "common/heroes/foreign_heroes.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold {
namespace {

struct Owner {
    std::string p_username;
    BRIMHOLD_FIELDS(p_username)
};

struct UnitInfoReply {
    std::vector<Hero> unit;
    std::vector<Item> item;
    Owner personal;

    void fields(Fields& f) {
        f.lenient("unit", unit);
        f.lenient("item", item);
        f("personal", personal);
    }
};

ForeignHeroes heroesOf(const UnitInfoReply& reply, const Specs& specs) {
    ForeignHeroes heroes{
        .p_username = reply.personal.p_username, .unit = reply.unit, .item = reply.item};
    for (Item& item : heroes.item) {
        completeItem(item, specs);
    }
    return heroes;
}

}  // namespace

void arenaInvenInit(Game& game, Scope& scope, const OtherPlayer& player,
                    Handler<ForeignHeroes> handler) {
    const Form form = player.user_index ? Form{{"user_index", *player.user_index}}
                                        : Form{{"p_user_id", player.p_user_id}};
    const auto show = [&game, action = std::move(handler.action)](const UnitInfoReply& reply) {
        if (action) {
            action(heroesOf(reply, game.data.specs));
        }
    };
    game.net.send<UnitInfoReply>(scope, {.url = "/game/arena/getUnitInfo_new", .data = form},
                                 {show, std::move(handler.setbacks)});
}

}  // namespace brimhold
