/*
 * Sends the requests of the shop, the mailbox, the achievements and the missions, and writes what
 * comes back into the shared game data. Each request names a reply type, whose fields() reads the
 * JSON, and many add a `store` step that updates the player's record or items apart from the
 * caller's handler. The store steps hold the game by reference, so it must outlive the requests.
 * Where a request sets `readsRefusal`, its store step also runs for refusals and has to test
 * refused() before it counts a success.
 */
#include "shop/api.h"

#include "data/player_data.h"
#include "engine/device/device.h"
#include "shell/analytics.h"
#include "shell/bridge/bridge.h"
#include "shell/build.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::shop {
namespace {

// How analytics numbers the two rolls, after the four kinds of draw.
constexpr int kFameRollEvent = 5;
// Rolls and draws are reported under one event name, so these numbers must stay clear of the codes
// of DrawKind.
constexpr int kMultiplierRollEvent = 6;

// The nine values of a box, in the order in which they are sent.
using OfferValues = std::array<std::string, 9>;

// Each box is optional so that ShopList::fields() can tell a missing box from one that was sent.
struct TabOffers {
    std::optional<OfferValues> gacha1;
    std::optional<OfferValues> gacha2;
    BRIMHOLD_FIELDS(gacha1, gacha2)
};

// The position alone gives a value its meaning. Positions 5, 6 and 8 are numbers sent as text:
// "300" at position 5 becomes a single price of 300, and text that can't be parsed becomes 0.
DrawOffer offerOf(const OfferValues& values) {
    const auto number = [&values](std::size_t i) { return parseInt(values.at(i)).value_or(0); };
    return {.name = values[0],
            .closedBox = values[1],
            .firstLine = values[2],
            .secondLine = values[3],
            .priceIcon = values[4],
            .singlePrice = number(5),
            .kind = static_cast<DrawKind>(number(6)),
            .openBox = values[7],
            .tenPrice = number(8)};
}

void report(Game& game, std::string_view event, int type) {
    game.analytics.logEvent(event, Json::object({{"type", type}}));
}

// Serves both rolls, which share an address and differ in their form and in the number they
// report.
void sendFameRoll(Game& game, Scope& scope, Form form, int event, Handler<FameReply> handler) {
    const auto store = [&game, event](const FameReply& reply) {
        // Just these two fields are taken over; whatever else `personal` holds is left out. They
        // are stored on a refusal too, as it tells what the player really holds, while the report
        // below counts only rolls that went through.
        game.data.player.personalSet(reply.personal.only({"p_ruby", "p_f_point"}));
        if (!reply.refused()) {
            report(game, "MARKET GACHA", event);
        }
    };
    game.net.send<FameReply>(scope,
                             {.url = "/game/item/gachaShopFame",
                              .data = std::move(form),
                              .brings = &FameReply::fame,
                              .store = store,
                              .readsRefusal = true},
                             std::move(handler));
}

// `idx` is one key as text or a list of keys, which lets getMail() and getMails() share this path.
void receiveMail(Game& game, Scope& scope, const Form::Value& idx, int page,
                 Handler<MailReply> handler) {
    const auto store = [&game](const MailReply& reply) {
        // Stored before the test for a refusal, because a refused receipt may still have brought
        // some of the items. The player's record changes on success only.
        game.data.items.setItem(reply.items);
        if (!reply.refused()) {
            game.data.player.personalSet(reply.personal);
        }
    };
    game.net.send<MailReply>(
        scope,
        {.url = "/game/mail/getMail_new",
         .data = {{"idx", idx}, {"page", page}},
         .brings = {&MailReply::bringsAnything, &MailReply::personal, &MailReply::maillist},
         .store = store,
         .readsRefusal = true},
        std::move(handler));
}

}  // namespace

void ShopList::fields(Fields& f) {
    for (const ShopTab tab : {ShopTab::Points, ShopTab::Items, ShopTab::Gold, ShopTab::Rubies}) {
        // The index operator makes the entry before it is read, so each of these four tabs has a
        // product list afterwards, even if an empty one.
        f(std::to_string(codeOf(tab)), products[tab]);
    }
    std::map<std::string, TabOffers> gachainfo;
    f("gachainfo", gachainfo);
    for (const ShopTab tab : {ShopTab::Honor, ShopTab::Stones}) {
        // The key is "info" and the tab's code. A key that wasn't sent gives an entry with neither
        // box, which the test below passes over.
        const TabOffers& info = gachainfo["info" + std::to_string(codeOf(tab))];
        // DrawOffers is a fixed pair, so a tab with only one box gets no offers at all.
        if (info.gacha1 && info.gacha2) {
            offers[tab] = {offerOf(*info.gacha1), offerOf(*info.gacha2)};
        }
    }
    f("freegacha", freegacha);
}

// Ten prizes stand under the keys "0" to "9"; one stands in the reply itself.
void DrawReply::fields(Fields& f) {
    for (int draw = 0; draw < codeOf(Draws::Ten); ++draw) {
        // A fresh optional for each key, so a key without a prize adds nothing. The prizes keep
        // the order of their keys, and there may be fewer than ten.
        std::optional<Prize> prize;
        f(std::to_string(draw), prize);
        if (prize) {
            prizes.push_back(std::move(*prize));
        }
    }
    // An "img" beside "personal" marks a single draw. The prize then reads its fields from the
    // reply's own level, with the same `f`, instead of from a nested object.
    if (f.has("img")) {
        prizes.emplace_back().fields(f);
    }
    f("personal", personal);
}

void MailReply::fields(Fields& f) {
    Verdict::fields(f);
    BRIMHOLD_EACH_FIELD(f, itemType, personal, maillist)
    std::vector<Json> getItem;
    // Read as raw JSON since the entries differ in kind: [500] gives an amount of 500 and no
    // items, while two objects give two items. Of several numbers the last one stays, and an entry
    // that is neither number nor item is skipped.
    f("getItem", getItem);
    for (const Json& entry : getItem) {
        if (const auto number = entry.integer()) {
            amount = *number;
        } else if (auto item = tryFromJson<Item>(entry, "a gift")) {
            items.push_back(std::move(*item));
        }
    }
}

void api::getShopList(Game& game, Scope& scope, Handler<ShopList> handler) {
    game.net.send<ShopList>(scope,
                            {.url = "/game/item/getShopList",
                             .data = {{"market", game.build.market}},
                             .brings = kAnything},
                            std::move(handler));
}

void api::buyItemShop(Game& game, Scope& scope, int s_idx, int quantity,
                      Handler<PurchaseReply> handler) {
    const auto store = [&game, s_idx](const PurchaseReply& reply) {
        // Items and record are updated on a refusal as well, which puts right what the game
        // believed the player held. Only a purchase that went through is reported.
        game.data.items.setItem(reply.item);
        game.data.player.personalSet(reply.personal);
        if (!reply.refused()) {
            report(game, "MARKET BUY", s_idx);
        }
    };
    game.net.send<PurchaseReply>(scope,
                                 {.url = "/game/item/buyItemShop_new",
                                  .data = {{"idx", s_idx}, {"ingbuff", 0}, {"pricenum", quantity}},
                                  .brings = {&PurchaseReply::personal, &PurchaseReply::item},
                                  .needsConsent = true,
                                  .store = store,
                                  .readsRefusal = true},
                                 std::move(handler));
}

void api::gachaShop(Game& game, Scope& scope, DrawKind kind, Draws draws,
                    Handler<DrawReply> handler) {
    const auto store = [&game, kind](const DrawReply& reply) {
        for (const Prize& prize : reply.prizes) {
            // A prize that is no item passes an empty list here; what it changes has to come
            // through `personal`.
            game.data.items.setItem(prize.item);
        }
        game.data.player.personalSet(reply.personal);
        // Stands outside the loop, so a draw of ten is reported once, under its kind.
        report(game, "MARKET GACHA", codeOf(kind));
    };
    const char* url =
        draws == Draws::One ? "/game/item/gachaShop_new" : "/game/item/gachaShop_new_ten";
    game.net.send<DrawReply>(scope,
                             {.url = url,
                              .data = {{"idx", kind}},
                              .brings = &DrawReply::prizes,
                              .needsConsent = true,
                              .store = store},
                             std::move(handler));
}

void api::rollFame(Game& game, Scope& scope, Handler<FameReply> handler) {
    sendFameRoll(game, scope, {{"type", 1}}, kFameRollEvent, std::move(handler));
}

// Goes to the same address as rollFame() and is told apart by type 2. `held` is sent along as "s".
void api::multiplyFame(Game& game, Scope& scope, int held, Handler<FameReply> handler) {
    sendFameRoll(game, scope, {{"type", 2}, {"s", held}}, kMultiplierRollEvent, std::move(handler));
}

void api::openMailbox(Game& game, Scope& scope, Handler<MailList> handler) {
    const auto store = [&game](const MailList& reply) {
        // Copies the count alone into the record. mailList() asks the same address but leaves the
        // record untouched, so paging doesn't change the count held there.
        game.data.player.edit([&reply](Personal& personal) { personal.mailCount = reply.count; });
    };
    game.net.send<MailList>(
        scope, {.url = "/game/mail/", .data = {{"page", 1}}, .brings = kAnything, .store = store},
        std::move(handler));
}

void api::mailList(Game& game, Scope& scope, int page, Handler<MailList> handler) {
    game.net.send<MailList>(scope,
                            {.url = "/game/mail/", .data = {{"page", page}}, .brings = kAnything},
                            std::move(handler));
}

void api::getMail(Game& game, Scope& scope, const Mail& mail, int page,
                  Handler<MailReply> handler) {
    receiveMail(game, scope, mail.m_idx.asText(), page, std::move(handler));
}

void api::getMails(Game& game, Scope& scope, std::span<const Mail> mails, int page,
                   Handler<MailReply> handler) {
    // Keeps the order of the mails. An empty span would still send a request, with an empty list,
    // so callers test for that first.
    Json keys = Json::list();
    for (const Mail& mail : mails) {
        keys.push(mail.m_idx);
    }
    receiveMail(game, scope, keys, page, std::move(handler));
}

void api::achList(Game& game, Scope& scope, Handler<AchievementList> handler) {
    game.net.send<AchievementList>(scope, {.url = "/game/main/achList", .brings = kAnything},
                                   std::move(handler));
}

void api::achCompleteList(Game& game, Scope& scope, Handler<AchievementList> handler) {
    game.net.send<AchievementList>(
        scope, {.url = "/game/main/achCompleteList", .brings = kAnything}, std::move(handler));
}

void api::achComplete(Game& game, Scope& scope, const AchievementRecord& achievement,
                      Handler<ClaimReply> handler) {
    const bool android = game.device.platformName() == "Android";
    // Each platform has its own id for the same achievement; whatever isn't Android takes the
    // second. It is copied into the store step, so the record needn't live until the reply.
    const std::string id = android ? achievement.pgs_idx : achievement.pgs_app_idx;
    const auto store = [&game, id](const ClaimReply& reply) {
        game.data.player.personalSet(reply.personal);
        // An achievement without an id for this platform is still claimed, but nothing is unlocked
        // outside the game.
        if (!id.empty()) {
            game.bridge.pgsUnlock(id);
        }
    };
    game.net.send<ClaimReply>(scope,
                              {.url = "/game/main/achComplete",
                               .data = {{"idx", achievement.ma_idx}, {"type", 1}},
                               .brings = &ClaimReply::personal,
                               .store = store},
                              std::move(handler));
}

void api::getMyDailyMission(Game& game, Scope& scope, Handler<DailyMissionState> handler) {
    const auto store = [&game](const DailyMissionState& reply) {
        game.data.player.personalSet([&reply](Personal& personal) {
            // A reply without this field keeps the held value: 1 stays 1 instead of falling to 0.
            personal.is_month_reward = reply.is_month_reward.value_or(personal.is_month_reward);
        });
    };
    game.net.send<DailyMissionState>(
        scope, {.url = "/game/item/getMyDailyMission", .brings = kAnything, .store = store},
        std::move(handler));
}

void api::getDailyMissionReward(Game& game, Scope& scope, int number, Handler<ClaimReply> handler) {
    const auto store = [&game](const ClaimReply& reply) {
        // Only the record is stored here; the new state of the missions, `myData`, is left to the
        // handler.
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<ClaimReply>(scope,
                              {.url = "/game/main/getDailyMissionReward",
                               .data = {{"didx", number}},
                               .brings = {&ClaimReply::personal, &ClaimReply::myData},
                               .store = store},
                              std::move(handler));
}

void api::monthBuffReward(Game& game, Scope& scope, Handler<PassReply> handler) {
    const auto store = [&game](const PassReply& reply) {
        game.data.player.personalSet([&reply](Personal& personal) {
            if (reply.is_month_buff) {
                // The reply brings the new total, which replaces the held one and isn't added to
                // it. If it is missing, the held total stays.
                personal.p_ruby = reply.p_ruby.value_or(personal.p_ruby);
                personal.is_month_reward = reply.is_month_reward.value_or(personal.is_month_reward);
            } else {
                // Neither refused nor paid: the pass has run out.
                personal.p_month_buff = 0;
            }
        });
    };
    game.net.send<PassReply>(scope,
                             {.url = "/game/item/monthBuffReward",
                              .data = {{"didx", kMonthPass}},
                              .brings = &PassReply::answers,
                              .store = store},
                             std::move(handler));
}

}  // namespace brimhold::shop
