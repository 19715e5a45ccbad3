/*
 * Checks what the shop, the rewards and the gift box refuse, and what gives way when the box is
 * full. Each test starts from the Veteran account and compares it with honor or letters noted
 * before its requests. The long loot test works in two rounds on one mailbox, first with battle
 * loot and then with friends' gifts, and the second relies on the box the first has filled.
 */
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
    // A wrong amount is refused without using up the roll, so the right one still works next.
    EXPECT_TRUE(refused(multiply(won + 1)));
    const Json reply = multiply(won);
    EXPECT_EQ(reply["fame"].asDouble(), won * reply["multiplication"].asDouble());
    // Counted from before the roll, so the product replaces the rolled honor and is not added to
    // it: 10 rolled and tripled gives 30 in all, not 40.
    EXPECT_EQ(account().honor - before, reply["fame"].asInt());
    EXPECT_TRUE(refused(multiply(won)));
}

TEST_F(Veteran, LootMakesRoomInAFullGiftBox) {
    constexpr int kMostLetters = 200;
    const std::vector<Letter> gifts = account().mail;
    const auto isKept = [this](const Letter& gift) {
        return std::ranges::count(account().mail, gift.m_idx, &Letter::m_idx) == 1;
    };
    server.advanceTime(60 * kDay);
    server.withAccount([](Context& c) {
        c.account.p_inventory = 0;
        const std::string party = fmt::format("unitArr=[{},0,0,0]", c.account.heroes[0].unit_idx);
        // More battles than the box has places, with AP filled up before each so that none is
        // refused for want of it. With no room in the bag the loot becomes letters, and older loot
        // has to go before any earlier gift.
        for (int battle = 0; battle < 300; ++battle) {
            c.account.ap.points = c.account.ap.maximum;
            play(c, "/game/battle/dungeonSet_new", "c=1&s=10&" + party);
            play(c, "/game/battle/getData_new", party);
        }
    });
    EXPECT_EQ(account().mail.size(), kMostLetters);
    EXPECT_EQ(account().mail.back().subject, "mail.loot");
    EXPECT_TRUE(std::ranges::all_of(gifts, isKept));

    // So do the gifts of every day, when no loot is left.
    server.withAccount([](Context& c) {
        for (int day = 0; day < kMostLetters; ++day) {
            sendMail(c, {.subject = "friend.sentBp", .gift = {RewardType::Bp, 1}});
        }
    });
    EXPECT_EQ(account().mail.size(), kMostLetters);
    for (const Letter& gift : gifts) {
        const bool isRare =
            gift.gift.type == RewardType::Ruby || gift.gift.type == RewardType::Item;
        // The second round may push out common gifts, but a gift of rubies or items has to stay.
        EXPECT_TRUE(isKept(gift) || !isRare) << gift.subject;
    }
}

TEST_F(Veteran, AllGiftsComeAlthoughOneHasJustMadeRoom) {
    const int newest = post("/game/mail/", "page=1")["mail"][0]["m_idx"].asInt();
    const std::string gone = "9999";
    // One letter that is still there is enough for a list to succeed, while the missing one alone
    // is refused.
    EXPECT_FALSE(refused(post("/game/mail/getMail_new",
                              "idx=[" + std::to_string(newest) + "," + gone + "]&page=1")));
    EXPECT_TRUE(refused(post("/game/mail/getMail_new", "idx=" + gone + "&page=1")));
}

}  // namespace
}  // namespace brimhold::standin
