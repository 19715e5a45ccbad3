// The shop and its draws.
#include "core/seconds.h"
#include "core/text/text.h"
#include "standin/area.h"
#include "standin/game/draws.h"

namespace brimhold::standin {
namespace {

// The s_idx of the two products that deliver treats as refills, before it looks at their other
// columns.
constexpr int kApRefill = 1;
constexpr int kBpRefill = 2;
constexpr int kItemTab = 5;
constexpr int kSaleTag = 3;
constexpr int kPaidInRubies = 1;
constexpr int kPaidInGold = 2;

constexpr int kGoldDraw = 3;
constexpr int kFameDraw = 2;
constexpr Goods kFameRollPrice{RewardType::Ruby, 20};
constexpr Goods kMultiplierRollPrice{RewardType::Ruby, 40};

struct Shop {
    static constexpr auto kName = "shop";
    int freeDrawOn = 0;  // The day on which the free draw was last used.
    int heldFame = 0;    // What the last first roll won, until it is multiplied.
    BRIMHOLD_FIELDS(freeDrawOn, heldFame)
};

// Nothing is reset at midnight: the stored day simply stops matching today's number. A new player
// holds 0, which no present day has, and so starts with a free draw.
bool hasFreeDraw(Context& c) {
    return c.state<Shop>().freeDrawOn != c.today();
}

// The client words a sale's countdown in Chinese whatever its language, so only those who can read
// it are offered one.
int tagOf(const Context& c, const Row& product) {
    const int tag = product.integer("s_tag");
    return tag == kSaleTag && c.language != Language::Chinese ? 0 : tag;
}

// Tags and sales are renewed every midnight.
Json wireProduct(const Context& c, const Row& row) {
    Json product = row.record({"s_idx", "s_name", "s_img", "s_price", "s_sale_price", "s_reward",
                               "s_reward_plus", "s_content1", "s_content2", "s_item_id"},
                              c.language);
    // The dates run from a day ago to the coming midnight, so the sale is open at whatever hour
    // the list is asked for.
    return product.set("s_sort", row.text("s_idx"))
        .set("s_tag", tagOf(c, row))
        .set("s_price_type", row.text("s_price_type"))
        .set("s_dt_start", c.now - kDay)
        .set("s_dt_end", c.midnight());
}

// The offer goes out as a bare list, so the order of the columns is the format: price is the sixth
// value and ten_price the ninth.
Json wireOffer(const Context& c, const Row& row) {
    Json values = Json::list();
    for (const char* column :
         {"name", "closed", "line1", "line2", "icon", "price", "kind", "open", "ten_price"}) {
        values.push(row.text(column, c.language));
    }
    return values;
}

Json shopList(Context& c) {
    c.form.integer("market");
    Json reply = Json::object({{"freegacha", hasFreeDraw(c)}});
    for (const Row& row : c.tables["ShopProduct"]) {
        reply.edit(row.text("tab")).push(wireProduct(c, row));
    }
    // An offer with tab 2 and box 1 ends up at gachainfo, info2, gacha1.
    for (const Row& row : c.tables["ShopOffer"]) {
        reply.edit("gachainfo")
            .edit("info" + row.text("tab"))
            .set("gacha" + row.text("box"), wireOffer(c, row));
    }
    return reply;
}

void payFor(Context& c, const Row& product, int quantity) {
    const int type = product.integer("s_price_type");
    if (type != kPaidInRubies && type != kPaidInGold) {
        c.refuse("refused");
    }
    // tagOf decides here as it does in the list, so a player who was shown no sale pays s_price.
    const int price = product.integer(tagOf(c, product) == kSaleTag ? "s_sale_price" : "s_price");
    pay(c, {type == kPaidInRubies ? RewardType::Ruby : RewardType::Gold, price * quantity});
}

// Adds a whole maximum to what is left: 30 points of 100 become 130. Only a player below the
// maximum may buy one.
void refill(const Context& c, Stamina& stamina) {
    if (stamina.points >= stamina.maximum) {
        c.refuse("shop.full");
    }
    stamina.points += stamina.maximum;
}

// Returns a reference, so that deliver can move the end in the account itself. A name other than
// exp or gold means the skip buff.
ServerSeconds& buffEnd(Account& account, std::string_view buff) {
    if (buff == "exp") {
        return account.p_exp_buff;
    }
    return buff == "gold" ? account.p_gold_buff : account.p_skip_buff;
}

// The first case that fits decides: refill, buff, item, then plain gold. Only the item case uses
// the quantity, since mostAtOnce holds products outside the item tab to one.
void deliver(Context& c, const Row& product, int quantity) {
    const int s_idx = product.integer("s_idx");
    if (s_idx == kApRefill || s_idx == kBpRefill) {
        refill(c, s_idx == kApRefill ? c.account.ap : c.account.bp);
    } else if (const int hours = product.integer("hours")) {
        ServerSeconds& end = buffEnd(c.account, product.text("buff"));
        // A running buff is extended from its end and a lapsed one starts now. With 2 hours left,
        // 24 more give 26.
        end = std::max(end, c.now) + hours * kHour;
    } else if (const int item = product.integer("s_item_id")) {
        // A row without a number of pieces counts as one. Three of a product with 10 pieces give
        // 30.
        grant(c, {RewardType::Item, quantity * std::max(1, product.integer("pieces")), item});
    } else {
        grant(c,
              {RewardType::Gold, product.integer("s_reward") + product.integer("s_reward_plus")});
    }
}

int mostAtOnce(const Context& c, const Row& product) {
    return product.integer("tab") == kItemTab
               ? c.tables["Item"].at(product.integer("s_item_id")).integer("item_max_num")
               : 1;
}

Json buy(Context& c) {
    const Row* product = c.tables["ShopProduct"].find({{"s_idx", c.form.integer("idx")}});
    if (product == nullptr) {
        c.refuse("refused");
    }
    const int quantity = c.form.within("pricenum", 1, mostAtOnce(c, *product));
    if (product->integer("s_item_id") != 0) {
        requireBagPlaces(c);
    }
    // deliver can still refuse a refill after the payment. A refusal drops all changes of the
    // request, so the price is not lost.
    payFor(c, *product, quantity);
    deliver(c, *product, quantity);
    count(c, Deed::Bought);
    std::string name = product->text("s_name", c.language);
    if (quantity > 1) {
        name += fmt::format(" x{}", quantity);
    }
    if (const int bonus = product->integer("s_reward_plus"); bonus > 0) {
        name += " +" + numberFormat(bonus);
    }
    return Json::object({{"msg", c.message("shop.bought", name)},
                         {"item", changedItems(c)},
                         {"personal", personal(c)}});
}

// The lot gives a range of item ids, of which one is rolled, and its amount replaces the rolled
// count. The num shown is the amount drawn, not taken from what giveItem returns.
Json drawStack(Context& c, const Row& lot) {
    OwnedItem pieces = rollItem(c, c.random.between(lot.integer("first"), lot.integer("last")));
    pieces.item_num = lot.integer("amount");
    return prizeOf(c, giveItem(c, pieces)).set("num", fmt::format("x{}", pieces.item_num));
}

// Picks one lot of this kind by weight. A lot with odds gives gear, one with a first id gives a
// stack, and the rest grant an amount of their type. The deed is counted here, so each prize of a
// bundle counts.
Json drawPrize(Context& c, int kind) {
    const auto lots =
        c.tables["ShopPrize"].where([kind](const Row& row) { return row.integer("kind") == kind; });
    const Row& lot = pickByWeight(c.random, lots, "weight");
    count(c, Deed::Drawn);
    if (const std::string odds = lot.text("odds"); !odds.empty()) {
        return prizeOf(c, drawGear(c, odds));
    }
    if (lot.integer("first") != 0) {
        return drawStack(c, lot);
    }
    const int amount = lot.integer("amount");
    grant(c, {static_cast<RewardType>(lot.integer("type")), amount});
    return Json::object({{"item", false},
                         {"img", lot.text("img")},
                         {"imgType", "i"},
                         {"msg", c.message(lot.text("message"), numberFormat(amount))}});
}

// The idx is the offer's place in the table, counted from 1. Bag places are checked here, before
// the callers take any payment, except for the fame kind.
const Row& offerOf(Context& c) {
    const Table& offers = c.tables["ShopOffer"];
    const Row& offer = offers.at(c.form.within("idx", 1, offers.size()));
    if (offer.integer("kind") != kFameDraw) {
        requireBagPlaces(c);
    }
    return offer;
}

// The caller names the column to charge: price for one draw, ten_price for ten. The offer's
// currency column is read as a RewardType.
void payForDraws(Context& c, const Row& offer, std::string_view price) {
    pay(c, {static_cast<RewardType>(offer.integer("currency")), offer.integer(price)});
}

Json drawOne(Context& c) {
    const Row& offer = offerOf(c);
    const int kind = offer.integer("kind");
    if (kind == kGoldDraw && hasFreeDraw(c)) {
        // Marked before the reply is built, so that personal already shows the free draw as used.
        c.state<Shop>().freeDrawOn = c.today();
    } else {
        payForDraws(c, offer, "price");
    }
    Json reply = drawPrize(c, kind);
    return reply.set("personal", personal(c));
}

Json drawTen(Context& c) {
    const Row& offer = offerOf(c);
    // Ten draws are always paid for and leave the day's free draw untouched.
    payForDraws(c, offer, "ten_price");
    return drawBundle(c, [&] { return drawPrize(c, offer.integer("kind")); });
}

const Row& spinFameReel(Context& c) {
    return pickByWeight(c.random, c.tables["FameReel"], "weight");
}

// Type 1 pays for a first roll, grants its fame at once and holds the figure. Type 2 pays to
// multiply the held figure. Both spin the same reel, but read different columns of the row.
Json rollFame(Context& c) {
    int& held = c.state<Shop>().heldFame;
    Json reply = Json::object();
    int fame = 0;
    int alreadyPaid = 0;
    if (c.form.within("type", 1, 2) == 1) {
        pay(c, kFameRollPrice);
        held = fame = spinFameReel(c).integer("fame");
    } else {
        // The client must send back the figure that is held, so a request about an earlier roll is
        // refused before it costs anything.
        if (held == 0 || c.form.integer("s") != held) {
            c.refuse("shop.nothingHeld");
        }
        pay(c, kMultiplierRollPrice);
        const double multiplier = spinFameReel(c).number("multiplier");
        // Clearing the held fame lets each first roll be multiplied only once.
        alreadyPaid = std::exchange(held, 0);
        fame = roundToInt(multiplier * alreadyPaid);
        reply.set("multiplication", multiplier);
    }
    // Only the difference is granted, because the first roll was paid out already: 30 held and a
    // multiplier of 2.5 make 75, of which 45 are new.
    grant(c, {RewardType::Honor, fame - alreadyPaid});
    count(c, Deed::Drawn);
    return reply.set("fame", fame).set("personal", personal(c));
}

}  // namespace

void addShopArea(Areas& areas) {
    areas.on("/game/item/getShopList", shopList);
    areas.on("/game/item/buyItemShop_new", buy);
    areas.on("/game/item/gachaShop_new", drawOne);
    areas.on("/game/item/gachaShop_new_ten", drawTen);
    areas.on("/game/item/gachaShopFame", rollFame);
    areas.onPersonal.push_back([](Context& c, Json& record) {
        // 0 means that a draw is free now; otherwise this is the moment at which the next one
        // comes.
        record.set("p_free_gacha_time", hasFreeDraw(c) ? 0 : c.midnight());
    });
}

}  // namespace brimhold::standin
