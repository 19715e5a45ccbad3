// The requests of the item draw.
#pragma once

#include <vector>

#include "data/player/item.h"
#include "data/specs/item_specs.h"
#include "items/draw/offer.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::items {

struct DrawOffers {
    std::vector<DrawOffer> gachashop_list;
    BRIMHOLD_FIELDS(gachashop_list)
};

struct SingleDraw {
    // How the item is shown, and the ranges in which its values were rolled.
    Item makeItem;
    ItemSpec kind;
    std::vector<Item> item;
    PersonalChanges personal;
    void fields(Fields& f);
};

struct TenDraws {
    struct Entry {
        std::vector<Item> item;  // Empty for a prize that is no item.
        std::string img;
        std::string msg;
        BRIMHOLD_FIELDS(item, img, msg)
    };

    std::vector<Entry> entries;
    PersonalChanges personal;
    void fields(Fields& f);
};

namespace api {

void getGachaShopList(Game& game, Scope& scope, Handler<DrawOffers> handler);
void drawOne(Game& game, Scope& scope, int g_idx, Handler<SingleDraw> handler);
void drawTen(Game& game, Scope& scope, int g_idx, Handler<TenDraws> handler);

}  // namespace api
}  // namespace brimhold::items
