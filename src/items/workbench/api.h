// The requests of the forge's workbenches: enhancing, dismantling, merging jewels and bulk sales.
#pragma once

#include <span>
#include <vector>

#include "data/player/item.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::items {

// Of the stack of lucky stones.
struct StonesLeft {
    Id idx = 0;
    std::optional<int> count;
    BRIMHOLD_FIELDS(idx, count)
};

struct EnhanceReply {
    std::vector<Item> item;
    std::optional<StonesLeft> resource;
    PersonalChanges personal;
    // The option that a success added, from 1, and by how much.
    int addStat = 0;
    std::string addVal;
    BRIMHOLD_FIELDS(item, resource, personal, addStat, addVal)
};

struct DismantleReply {
    struct Drop {
        int id = 0;
        int num = 0;
        void fields(Fields& f);
    };

    std::vector<Item> item;
    std::vector<Drop> drop;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(item, drop, personal)
};

struct JewelReply {
    struct Jewel {
        int item_level = 0;
        std::string name;
        std::string item_image;
        BRIMHOLD_FIELDS(item_level, name, item_image)
    };

    std::vector<Id> deleted;
    std::vector<Item> item;
    bool complete = false;
    Jewel get_item;

    bool changesBag() const { return !deleted.empty() || !item.empty(); }
    void fields(Fields& f);
};

namespace api {

void upgradeItem(Game& game, Scope& scope, Id idx, bool luckyStone, Handler<EnhanceReply> handler);
void itemDismantle(Game& game, Scope& scope, Id idx, Handler<DismantleReply> handler);
// `picks` has a stack's idx once for each piece that is taken from it.
void jewelEnhance(Game& game, Scope& scope, Id target, std::span<const Id> picks,
                  Handler<JewelReply> handler);
// Sells pieces of gear, or whole stacks of jewels.
void sellWhole(Game& game, Scope& scope, std::span<const Item> goods, Handler<> handler);

}  // namespace api
}  // namespace brimhold::items
