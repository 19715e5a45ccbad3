// The forge: enhancement, dismantling, jewels and the draws of gear.
#include "core/seconds.h"
#include "standin/area.h"
#include "standin/game/draws.h"
#include "standin/game/item_checks.h"

namespace brimhold::standin {
namespace {

constexpr int kTopGrade = 15;
// Added to the chance as percentage points: a step of 30 percent becomes 50 with the stone.
constexpr int kLuckyStonePercent = 20;
// Every fifth grade adds an option.
constexpr int kGradesPerOption = 5;
// The reply's `addStat` for each of kItemOptions.
constexpr std::array kStatCodes{5, 6, 8, 7, 1, 2, 3, 4, 9};

// The materials have consecutive ids, 954 to 989 for the 36 of them.
constexpr int kFirstChapterMaterial = 954;
constexpr int kChapterMaterials = 36;
constexpr int kLevelsPerMaterial = 2;

constexpr int kJewelsOffered = 3;
constexpr int kRubyPrice = 2;  // As `price_type`; the other is gold.

bool succeeds(Context& c, double percent) {
    return c.random.chance(percent / 100);
}

// Refuses an item of another type, so that a form cannot pass a jewel where gear is meant. The
// result refers to the stored item, and changes to it are kept.
OwnedItem& itemOfType(Context& c, int idx, ItemType type) {
    OwnedItem& item = c.item(idx);
    if (typeOf(c, item) != type) {
        c.refuse("forge.wrongKind");
    }
    return item;
}

// Returns the stack that it came from, with what is left of it.
Json spendLuckyStone(Context& c) {
    const auto stack = std::ranges::find(c.account.items, kLuckyStone, &OwnedItem::id);
    if (stack == c.account.items.end()) {
        c.refuse("tooFew", c.tables["Item"].at(kLuckyStone).text("name", c.language));
    }
    // The reply is built before the removal, while `stack` still points at an item. It therefore
    // subtracts the one stone itself.
    Json resource = Json::object({{"idx", stack->idx}, {"count", stack->item_num - 1}});
    removeItem(c, stack->idx);
    return resource;
}

Json enhance(Context& c) {
    Json reply = Json::object({{"addStat", 0}, {"addVal", 0}});
    const bool lucky = c.form.within("e_idx", 0, 1) == 1;
    // The stone is spent before the reference to the gear is taken, so that no removal comes
    // between taking the reference and using it.
    if (lucky) {
        reply.set("resource", spendLuckyStone(c));
    }
    OwnedItem& gear = itemOfType(c, c.form.integer("idx"), ItemType::Equipment);
    // A step is found by the gear's class and its present grade. Without such a row there is
    // nothing to raise it to.
    const Row* step =
        c.tables["ItemUpgrade"].find({{"u_class", gear.itemClass}, {"u_grade", gear.upgrade}});
    if (step == nullptr || gear.upgrade >= kTopGrade) {
        c.refuse("atTheTop");
    }
    pay(c, {RewardType::Gold, step->integer("u_gold")});
    count(c, Deed::ItemEnhanced);
    // The gold, the stone and the deed are spent or counted whether or not this succeeds. The
    // grade is raised inside the condition, and on success alone: from 4 it becomes 5, and 5 % 5
    // == 0 adds an option, while 5 becomes 6 and adds none.
    if (succeeds(c, step->number("chance") + (lucky ? kLuckyStonePercent : 0)) &&
        ++gear.upgrade % kGradesPerOption == 0) {
        const auto [option, value] = addRandomOption(c, gear);
        // `option` is a position in kItemOptions, so kStatCodes must keep the same order. Position
        // 0 is sent as 5, and position 3 as 7.
        reply.set("addStat", kStatCodes.at(option));
        reply.set("addVal", value);
    }
    return reply.merge(Json::object({{"item", wire(c, gear)}, {"personal", personal(c)}}));
}

Json salvage(Context& c, int id, int number) {
    giveItems(c, id, number);
    return Json::object({{"item", Json::list({Json::object({{"id", id}})})}, {"num", number}});
}

Json dismantle(Context& c) {
    // A copy, because its grade and kind are still needed after `removeItem` has taken the
    // original away.
    const OwnedItem gear = itemOfType(c, c.form.integer("idx"), ItemType::Equipment);
    // This must refuse before anything is removed, and `refuse` must not return, since `yield` is
    // dereferenced further down.
    const Row* yield = c.tables["Dismantle"].find({{"class", gear.itemClass}});
    if (yield == nullptr) {
        c.refuse("forge.cannotDismantle");
    }
    // Jewels are loosened before the gear goes, so that they do not go with it. A 0 in the list is
    // no jewel.
    for (const int jewel : gear.j_list) {
        if (jewel != 0) {
            loosenJewel(c, jewel);
        }
    }
    removeItem(c, gear.idx);
    count(c, Deed::ItemDismantled);

    // Better gear gives later materials. Level 30 gives a `highest` of 15, so the draw lies
    // between 7 and 15 and the id between 961 and 969. The cap of 35 is reached at level 70.
    const int highest =
        std::min(c.kindOf(gear).integer("item_level") / kLevelsPerMaterial, kChapterMaterials - 1);
    const int material = kFirstChapterMaterial + c.random.between(highest / 2, highest);
    Json drop = Json::list();
    // Each grade of enhancement returns one more essence: a yield of 3 at grade 5 gives 8.
    drop.push(salvage(c, kEssence, yield->integer("essence") + gear.upgrade));
    drop.push(salvage(c, material, c.random.between(1, yield->integer("materials"))));
    return Json::object({{"item", changedItems(c)}, {"drop", drop}, {"personal", personal(c)}});
}

// `offered` maps an item's `idx` to the number taken from its stack. Three jewels may come from
// one stack or several, but all must be loose and of the target's level. A map of {7: 2, 9: 1}
// makes three pieces.
void consumeJewels(Context& c, const std::map<int, int>& offered, int level) {
    int pieces = 0;
    for (const auto& [idx, number] : offered) {
        const OwnedItem& jewel = itemOfType(c, idx, ItemType::Jewel);
        if (!jewel.isLoose() || c.kindOf(jewel).integer("item_level") != level) {
            c.refuse("forge.threeJewels");
        }
        removeItem(c, idx, number);
        pieces += number;
    }
    if (pieces != kJewelsOffered) {
        c.refuse("forge.threeJewels");
    }
}

// The levels of a jewel have consecutive ids. One that is set in gear stays there.
const Row& raiseJewel(Context& c, int idx) {
    OwnedItem& jewel = c.item(idx);
    const int raised = jewel.id + 1;
    // A loose jewel may be one of a stack, so one is taken out and one of the next id given, which
    // leaves the others at their level. A set jewel changes its id in place and keeps its `idx`.
    if (jewel.isLoose()) {
        removeItem(c, idx);
        giveItems(c, raised, 1);
    } else {
        jewel.id = raised;
    }
    return c.tables["Item"].at(raised);
}

Json enhanceJewel(Context& c) {
    const int target = c.form.integer("j_target");
    // The level is read before any jewel is consumed, and decides both the odds and which jewels
    // will do. A level without odds is the top one.
    const int level = c.kindOf(itemOfType(c, target, ItemType::Jewel)).integer("item_level");
    const Table& odds = c.tables["JewelEnhance"];
    if (!odds.has(level)) {
        c.refuse("atTheTop");
    }
    consumeJewels(c, c.form.counts("j_resource"), level);
    // This refuses a target that was itself among the three.
    const Row& kind = c.kindOf(c.item(target));
    count(c, Deed::JewelEnhanced);

    // The three jewels are gone either way. A failure leaves the target as it was, and `get_item`
    // then describes its present kind.
    const bool complete = succeeds(c, odds.at(level).number("chance"));
    const Row& result = complete ? raiseJewel(c, target) : kind;
    return Json::object(
        {{"delete", deletedItems(c)},
         {"item", changedItems(c)},
         {"complete", complete},
         {"get_item", result.record({"item_level", "name", "item_image"}, c.language)}});
}

// The offers take turns, a day each. The client words a sale's countdown in Chinese whatever its
// language, so only those who can read it are offered one.
bool isOnSale(const Context& c, const Row& offer) {
    // With five offers, day 12 puts offer 1 + 12 % 5 = 3 on sale. The offers must be numbered from
    // 1 without gaps for each to have its turn.
    return c.language == Language::Chinese &&
           offer.integer("g_idx") == 1 + c.today() % c.tables["ItemDraw"].size();
}

Json listOffers(Context& c) {
    Json offers = Json::list();
    for (const Row& offer : c.tables["ItemDraw"]) {
        // An offer that is not on sale gets 0 for both ends. For the others, `sale_start` lies one
        // second more than a day before `sale_end`.
        const ServerSeconds end = isOnSale(c, offer) ? c.midnight() : 0;
        offers.push(offer
                        .record({"g_idx", "type", "sub_type", "price_type", "price", "price_ten",
                                 "sale", "sale_ten"})
                        .merge(Json::object(
                            {{"sale_start", end == 0 ? 0 : end - kDay - 1}, {"sale_end", end}})));
    }
    return Json::object({{"gachashop_list", offers}});
}

// Does all that comes before a draw: it picks the offer, checks the bag, takes the price and
// counts the draws. The result refers to a row of the table, so it can be used for as many draws
// as were bought.
const Row& buyDraws(Context& c, int draws) {
    const Table& offers = c.tables["ItemDraw"];
    const Row& offer = offers.at(c.form.within("idx", 1, offers.size()));
    // Yields one of the columns `price`, `price_ten`, `sale` and `sale_ten`. The sale is looked up
    // again here, so the price does not depend on what the client was shown.
    const std::string price =
        fmt::format("{}{}", isOnSale(c, offer) ? "sale" : "price", draws > 1 ? "_ten" : "");
    requireBagPlaces(c, draws);
    pay(c, {offer.integer("price_type") == kRubyPrice ? RewardType::Ruby : RewardType::Gold,
            offer.integer(price)});
    count(c, Deed::Drawn, draws);
    return offer;
}

OwnedItem drawFrom(Context& c, const Row& offer) {
    return drawGear(c, offer.text("odds"), GearSort(offer.integer("sort")));
}

Json drawOne(Context& c) {
    // The argument is evaluated first, so the price is paid before the gear is drawn.
    const OwnedItem gear = drawFrom(c, buyDraws(c, 1));
    Json shown = c.kindOf(gear).record(
        {"name", "item_image", "item_price", "item_level", "item_kind_type", "item_put_type",
         "item_type", "item_inven_type", "item_limit", "item_content", "item_dmg_min_min",
         "item_dmg_min_max", "item_dmg_max_min", "item_dmg_max_max", "item_pdef_min",
         "item_pdef_max", "item_hp_min", "item_hp_max"},
        c.language);
    return Json::object({{"msgtext", shown.merge(wire(c, gear))},
                         {"item", wire(c, gear)},
                         {"personal", personal(c)}});
}

Json drawTen(Context& c) {
    const Row& offer = buyDraws(c, kDrawsInBundle);
    // The bundle has been paid for as a whole, so the callback draws gear without charging again.
    return drawBundle(c, [&] { return prizeOf(c, drawFrom(c, offer)); });
}

}  // namespace

void addForgeArea(Areas& areas) {
    areas.on("/game/item/upgradeItem_new", enhance);
    areas.on("/game/item/itemDismantle_new", dismantle);
    areas.on("/game/item/jewelEnhance_new", enhanceJewel);
    areas.on("/game/item/getGachaShopList", listOffers);
    areas.on("/game/item/gachaShop_ch", drawOne);
    areas.on("/game/item/gachaShop_ch_ten", drawTen);
}

}  // namespace brimhold::standin
