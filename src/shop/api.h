// The requests of the shop, the gift box, the achievements and the daily missions.
#pragma once

#include <map>

#include "data/player/item.h"
#include "shell/net/request.h"
#include "shell/net/verdict.h"
#include "shell/routes/shop.h"
#include "shop/rules/achievements.h"
#include "shop/rules/draws.h"
#include "shop/rules/mails.h"
#include "shop/rules/missions.h"
#include "shop/rules/products.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::shop {

// The left and the right box of a draw tab.
using DrawOffers = std::array<DrawOffer, 2>;

struct ShopList {
    // A tab has either.
    std::map<ShopTab, std::vector<ShopProduct>> products;
    std::map<ShopTab, DrawOffers> offers;
    bool freegacha = false;

    void fields(Fields& f);
};

struct PurchaseReply : Verdict {
    PersonalChanges personal;
    std::vector<Item> item;

    void fields(Fields& f) {
        Verdict::fields(f);
        BRIMHOLD_EACH_FIELD(f, personal, item)
    }
};

struct Prize {
    std::string msg;         // Its name.
    std::vector<Item> item;  // Empty for a prize that is no item.
    std::string img;
    std::string imgType;
    std::string num;
    std::string msgtext;
    BRIMHOLD_FIELDS(msg, item, img, imgType, num, msgtext)

    bool isItem() const { return !item.empty(); }
    bool isServerArt() const { return imgType == "s"; }
    // The bare name of server art, or else the path of an icon.
    std::string picture() const { return (isServerArt() ? "" : "images/icon/") + img + ".png"; }
};

struct DrawReply {
    std::vector<Prize> prizes;
    PersonalChanges personal;

    void fields(Fields& f);
};

struct FameReply : Verdict {
    int fame = 0;
    double multiplication = 0;
    PersonalChanges personal;

    void fields(Fields& f) {
        Verdict::fields(f);
        BRIMHOLD_EACH_FIELD(f, fame, multiplication, personal)
    }
};

struct MailReply : Verdict {
    // `getItem` holds the items, or the amount of anything else.
    std::vector<Item> items;
    std::int64_t amount = 0;
    std::vector<RewardType> itemType;
    PersonalChanges personal;
    std::optional<MailList> maillist;  // The page as it now is.

    bool bringsAnything() const { return !items.empty() || amount != 0; }
    void fields(Fields& f);
};

struct AchievementList {
    std::vector<AchievementRecord> list;
    BRIMHOLD_FIELDS(list)
};

struct ClaimReply {
    PersonalChanges personal;
    std::optional<DailyMissionState> myData;  // After the claim of a mission.
    BRIMHOLD_FIELDS(personal, myData)
};

struct PassReply : Verdict {
    bool is_month_buff = false;  // Paid.
    std::optional<int> p_ruby;
    std::optional<int> is_month_reward;
    int r_ruby = 0;

    // A pass that has run out is told of in words.
    bool answers() const { return is_month_buff || !msg.empty(); }

    void fields(Fields& f) {
        Verdict::fields(f);
        BRIMHOLD_EACH_FIELD(f, is_month_buff, p_ruby, is_month_reward, r_ruby)
    }
};

namespace api {

void getShopList(Game& game, Scope& scope, Handler<ShopList> handler);
void gachaShop(Game& game, Scope& scope, DrawKind kind, Draws draws, Handler<DrawReply> handler);
// The handlers of these three also hear a refusal, which tells what the player really holds.
void buyItemShop(Game& game, Scope& scope, int s_idx, int quantity, Handler<PurchaseReply> handler);
void rollFame(Game& game, Scope& scope, Handler<FameReply> handler);
void multiplyFame(Game& game, Scope& scope, int held, Handler<FameReply> handler);

// The first page, whose count goes into the player record.
void openMailbox(Game& game, Scope& scope, Handler<MailList> handler);
void mailList(Game& game, Scope& scope, int page, Handler<MailList> handler);
// The handlers of these two also hear a refusal, which may have brought some of the items.
void getMail(Game& game, Scope& scope, const Mail& mail, int page, Handler<MailReply> handler);
void getMails(Game& game, Scope& scope, std::span<const Mail> mails, int page,
              Handler<MailReply> handler);

void achList(Game& game, Scope& scope, Handler<AchievementList> handler);
void achCompleteList(Game& game, Scope& scope, Handler<AchievementList> handler);
// Also unlocks it in the platform's game service.
void achComplete(Game& game, Scope& scope, const AchievementRecord& achievement,
                 Handler<ClaimReply> handler);

void getMyDailyMission(Game& game, Scope& scope, Handler<DailyMissionState> handler);
void getDailyMissionReward(Game& game, Scope& scope, int number, Handler<ClaimReply> handler);
void monthBuffReward(Game& game, Scope& scope, Handler<PassReply> handler);

}  // namespace api
}  // namespace brimhold::shop
