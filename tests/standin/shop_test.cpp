#include "core/seconds.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

TEST_F(Veteran, TheShopAndTheRewardsRefuseWhatWasNotEarned) {
    const std::pair<const char*, const char*> requests[] = {
        {"/game/item/buyItemShop_new", "idx=11&pricenum=-1"},
        {"/game/item/buyItemShop_new", "idx=14&pricenum=999"},
        {"/game/item/buyItemShop_new", "idx=42&pricenum=1"},
        {"/game/item/gachaShopFame", "type=2&s=1000"},
        {"/game/mail/getMail_new", "idx=1&page=1"},
        {"/game/main/achComplete", "idx=101&type=1"},
        {"/game/main/achComplete", "idx=105&type=1"},
        {"/game/main/getDailyMissionReward", "didx=1"},
        {"/game/main/getDailyMissionReward", "didx=8"},
    };
    for (const auto& [path, form] : requests) {
        EXPECT_TRUE(refused(post(path, form))) << path << ' ' << form;
    }
}

TEST_F(Veteran, OnlyTheHonorThatWasRolledIsMultipliedAndOnlyOnce) {
    const auto multiply = [this](int held) {
        return post("/game/item/gachaShopFame", "type=2&s=" + std::to_string(held));
    };
    const std::int64_t before = account().honor;
    const int won = post("/game/item/gachaShopFame", "type=1")["fame"].asInt();
    EXPECT_TRUE(refused(multiply(won + 1)));
    const Json reply = multiply(won);
    EXPECT_EQ(reply["fame"].asDouble(), won * reply["multiplication"].asDouble());
    EXPECT_EQ(account().honor - before, reply["fame"].asInt());
    EXPECT_TRUE(refused(multiply(won)));
}

TEST_F(Veteran, MailIsKeptForThirtyDays) {
    for (const auto& [days, isKept] : {std::pair{29, true}, {1, false}}) {
        server.advanceTime(days * kDay);
        EXPECT_EQ(std::ranges::count(account().mail, "welcomeBack", &Letter::subject) > 0, isKept);
    }
}

TEST_F(Veteran, AllGiftsComeAlthoughOneHasJustExpired) {
    const int newest = post("/game/mail/", "page=1")["mail"][0]["m_idx"].asInt();
    const std::string gone = "9999";
    EXPECT_FALSE(refused(post("/game/mail/getMail_new",
                              "idx=[" + std::to_string(newest) + "," + gone + "]&page=1")));
    EXPECT_TRUE(refused(post("/game/mail/getMail_new", "idx=" + gone + "&page=1")));
}

}  // namespace
}  // namespace brimhold::standin
