#include "items/draw/api.h"

#include "data/player_data.h"
#include "data/wire.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {

void SingleDraw::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, item, personal)
    // A new item has no grade, so its values are its base values too.
    Json shown = Json::object();
    shown.merge(f.find("msgtext"));
    shown.merge(Json::object({{"b_min", shown["mindmg"].asInt()},
                              {"b_max", shown["maxdmg"].asInt()},
                              {"b_def", shown["def"].asInt()}}));
    makeItem = readBareItem(shown);
    kind = wire::readLeniently<ItemSpec>(shown, "a drawn item");
}

void TenDraws::Entry::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, item, img, msg)
    if (item.isObject()) {
        sockets = readBareItem(item).j_limit;
    }
}

void TenDraws::fields(Fields& f) {
    for (int draw = 0; draw < codeOf(DrawSize::Ten); ++draw) {
        std::optional<Entry> entry;
        f(std::to_string(draw), entry);
        if (entry) {
            entries.push_back(std::move(*entry));
        }
    }
    f("personal", personal);
}

void api::getGachaShopList(Game& game, Scope& scope, Handler<DrawOffers> handler) {
    game.net.send<DrawOffers>(scope, {.url = "/game/item/getGachaShopList"}, std::move(handler));
}

void api::drawOne(Game& game, Scope& scope, int g_idx, Handler<SingleDraw> handler) {
    const auto store = [&game](const SingleDraw& reply) {
        game.data.items.setItem(reply.item);
        game.data.player.personalSet(reply.personal);
        game.analytics.logEvent("ITEM GACHA", Json::object({{"item", reply.item["idx"]}}));
    };
    game.net.send<SingleDraw>(
        scope, {.url = "/game/item/gachaShop_ch", .data = {{"idx", g_idx}}, .store = store},
        std::move(handler));
}

void api::drawTen(Game& game, Scope& scope, int g_idx, Handler<TenDraws> handler) {
    const auto store = [&game](const TenDraws& reply) {
        for (const TenDraws::Entry& entry : reply.entries) {
            game.data.items.setItem(entry.item);
        }
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<TenDraws>(
        scope, {.url = "/game/item/gachaShop_ch_ten", .data = {{"idx", g_idx}}, .store = store},
        std::move(handler));
}

}  // namespace brimhold::items
