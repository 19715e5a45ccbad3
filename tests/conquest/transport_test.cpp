/*
 * Tests sending stones to guild members from the war map: how the amount is limited, when the
 * member list is fetched, and what a refusal leaves behind. Each test calls enter first, which
 * logs in, prepares the guild and the stones on the server, and only then opens the map. From
 * there the tests tap through the window and count the requests sent.
 */
#include <gmock/gmock.h>

#include "core/json.h"
#include "standin/game/guilds.h"
#include "standin/game/war/war.h"
#include "tests/support/game_test.h"
#include "texts/ctf_battle.h"
#include "texts/guild.h"

namespace brimhold {
namespace {

constexpr auto kMembers = "/game/guild/guildMemberList";
constexpr auto kSend = "/game/conquer/send_stone";

class TransportTest : public GameTest {
protected:
    // The player is the last of a guild of four, on the map.
    void enter(int stones, int sentToday) {
        // The account has to exist before it can be edited, and the map opens last so that it
        // loads the finished state.
        login();
        server().withAccount([=](standin::Context& c) {
            standin::Guilds guilds(c);
            standin::Guild guild = guilds.all().back();
            guild.members.push_back({c.account.p_idx, standin::Grade::Member, c.now});
            guilds.save(guild);
            standin::foundMainCastle(c);
            standin::warOf(c).stones = stones;
            standin::warOf(c).stonesSent = sentToday;
        });
        driver().open("ctfBattle");
    }
    void expectMessage(TextId message) {
        driver().waitText(game().texts(message));
        driver().tap("button_ok");
    }
};

TEST_F(TransportTest, TheAmountKeepsWithinTheAllowanceAndTheStonesHeld) {
    // With 42 stones sent today the allowance shown is 8, a daily total of 50, while only 7 stones
    // are held. The two limits differ so that each can be met separately.
    enter(7, 42);
    play("tap icon_resource_transport\n tap fewer\n tap send");
    expectMessage(text::guild::kNoAmount);
    play("tap more\n tap send");
    expectMessage(text::guild::kNoRecipient);

    play("tap recipient\n tap entry_1");
    server().spoil(kSend, standin::Spoil::Refuse);
    // The first button_ok confirms the sending and the second closes the refusal. The allowance
    // stays at 8, and the amount and recipient are kept, since the next send goes out without
    // choosing them again.
    play("tap send\n tap button_ok\n wait text \"cannot be done\"\n tap button_ok");
    EXPECT_EQ(driver().textOf("allowance"), "8");
    play("tap send\n tap button_ok\n wait 100");
    EXPECT_THAT(server().lastRequest(kSend), testing::StartsWith("s_user=9012&s_cnt=5&"));

    // Having sent 5, the player has 3 left of the allowance and 2 stones. One tap on more stops at
    // 3 instead of 5, and sending 3 then fails on the stones held.
    play("tap close_transport\n tap icon_resource_transport\n tap more");
    EXPECT_EQ(driver().textOf("allowance"), "3");
    EXPECT_EQ(driver().textOf("amount"), "3");
    play("tap recipient\n tap entry_2\n tap send\n tap button_ok");
    expectMessage(text::guild::kTooFewStones);
    // The refused and the accepted sending make two; the one with too few stones never reached the
    // server.
    EXPECT_EQ(server().requestCount(kSend), 2);
}

TEST_F(TransportTest, OnlyAGoodListOfMembersIsKeptAndOnlyUntilAnOverlayCloses) {
    enter(0, 0);
    // A reply without the list gives a message and is not kept, so the next tap asks again.
    server().rewrite(kMembers, [](Json& reply) { reply.erase("guild_members"); });
    driver().tap("icon_resource_transport");
    expectMessage(text::ctf_battle::kNoMembers);

    server().rewrite(kMembers, [](Json& reply) {
        Json members = reply["guild_members"];
        // A name that is not text must not spoil the whole list; that member is shown as -- and
        // can still be chosen.
        members.editItems()[0].set("user_name", false);
        reply.set("guild_members", members);
    });
    play("tap icon_resource_transport\n tap recipient\n wait node entry_3");
    // The guild has four members and the player is left out, so there are three entries.
    EXPECT_FALSE(driver().showsNode("entry_4"));
    play("tap entry_1");
    EXPECT_EQ(driver().textOf("recipient"), "--");

    play("back\n tap icon_resource_transport\n tap close_transport");
    // Reopening the window uses the kept list. Closing the guild page afterwards drops it, which
    // brings the third request below.
    EXPECT_EQ(server().requestCount(kMembers), 2);
    play("tap icon_guild\n wait page guildNormal\n back\n tap icon_resource_transport\n wait 100");
    EXPECT_EQ(server().requestCount(kMembers), 3);
}

}  // namespace
}  // namespace brimhold
