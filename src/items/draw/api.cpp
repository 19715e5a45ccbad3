/*
 * Sends the requests of the item draw and reads their replies. For a draw, `store` puts the new
 * items and the personal changes into the player's data, while the handler gets the reply to show
 * it. Storing needs only the game, so the pages do not have to do it.
 */
#include "items/draw/api.h"

#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::items {

void SingleDraw::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, item, personal)
    f.lenient("msgtext", makeItem);
    // The same key is read twice, as it holds both the item's own values and the ranges of its
    // kind.
    f.lenient("msgtext", kind);
    // A new item has no grade, so its values are its base values too.
    makeItem.b_min = makeItem.mindmg;
    makeItem.b_max = makeItem.maxdmg;
    makeItem.b_def = makeItem.def;
}

void TenDraws::fields(Fields& f) {
    // The draws come under the keys "0", "1" and so on, not as an array. A missing one is skipped,
    // so `entries` keeps the order but may be shorter than the number of draws.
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
    game.net.send<DrawOffers>(scope, {.url = "/game/item/getGachaShopList", .brings = kAnything},
                              std::move(handler));
}

void api::drawOne(Game& game, Scope& scope, int g_idx, Handler<SingleDraw> handler) {
    const auto store = [&game](const SingleDraw& reply) {
        game.data.items.setItem(reply.item);
        game.data.player.personalSet(reply.personal);
        // front() needs at least one item, which is the list that `brings` names below.
        game.analytics.logEvent("ITEM GACHA", Json::object({{"item", reply.item.front().idx}}));
    };
    game.net.send<SingleDraw>(scope,
                              {.url = "/game/item/gachaShop_ch",
                               .data = {{"idx", g_idx}},
                               .brings = &SingleDraw::item,
                               .store = store},
                              std::move(handler));
}

void api::drawTen(Game& game, Scope& scope, int g_idx, Handler<TenDraws> handler) {
    const auto store = [&game](const TenDraws& reply) {
        for (const TenDraws::Entry& entry : reply.entries) {
            // A prize that is no item passes an empty list here.
            game.data.items.setItem(entry.item);
        }
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<TenDraws>(scope,
                            {.url = "/game/item/gachaShop_ch_ten",
                             .data = {{"idx", g_idx}},
                             .brings = &TenDraws::entries,
                             .store = store},
                            std::move(handler));
}

}  // namespace brimhold::items
