/*
 * Follows a player through guilds and the war's stones over HTTP. Computer guilds act as time goes
 * by, so a test sends a request, advances the clock and then reads the state. GuildLifeTest wraps
 * the routes, and ask looks a guild up by name before it requests entry by the index found.
 */
#include "core/seconds.h"
#include "standin/game/war/war.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

class GuildLifeTest : public Veteran {
protected:
    Json guild(const std::string& operation, const std::string& form = {}) {
        return post("/game/guild/" + operation, form);
    }
    Json state() { return post("/game/guild"); }
    Json ask(const std::string& name) {
        const Json found = guild("guildFind", "guildName=" + name);
        return guild("guildRequest", "g_idx=" + found["find_guild"]["ucg_idx"].asText());
    }
};

TEST_F(GuildLifeTest, ComputerGuildsAnswerInTimeAndLeavingMakesThePlayerWait) {
    // Three answers: the first guild refuses at once, the second takes the request, and while that
    // is pending a third cannot be asked. After two minutes the second has declined, which leaves
    // neither guild nor request.
    EXPECT_TRUE(refused(ask("IronVanguard")));
    EXPECT_FALSE(refused(ask("NightCourt")));
    EXPECT_TRUE(refused(ask("GreyWolves")));
    server.advanceTime(120);
    EXPECT_FALSE(state().has("guild_info") || state().has("request_guild"));

    // The name is found in lower case too, and this time the guild lets the player in.
    EXPECT_FALSE(refused(ask("greywolves")));
    server.advanceTime(120);
    const std::string master = "idx=" + state()["guild_members"][0]["user_index"].asText();
    const std::string member = "idx=" + state()["guild_members"][1]["user_index"].asText();
    EXPECT_TRUE(refused(guild("guildBan", member)));
    EXPECT_TRUE(refused(guild("guildNotice", "notice=x")));

    server.advanceTime(240);
    // Grade 1 has come with time alone. It allows banning a plain member, but neither the master
    // nor switching automatic entry, and a notice still needs its text.
    EXPECT_EQ(state()["my_info"]["grade"].asInt(), 1);
    EXPECT_TRUE(refused(guild("guildBan", master)));
    EXPECT_TRUE(refused(guild("guildAutoJoin")));
    EXPECT_TRUE(refused(guild("guildNotice")));
    EXPECT_FALSE(refused(guild("guildBan", member)));

    EXPECT_FALSE(refused(guild("guildLeave")));
    // One second short of a day both joining and founding are refused; the second after that, at
    // 86'400, ends the wait.
    server.advanceTime(86'399);
    EXPECT_TRUE(refused(ask("Oakheart")));
    EXPECT_TRUE(refused(guild("guildCreate", "guildName=Lanterns")));
    server.advanceTime(1);
    EXPECT_FALSE(refused(ask("Oakheart")));
}

TEST_F(GuildLifeTest, AFoundedGuildCostsRubiesAndFillsUpToItsLimits) {
    EXPECT_TRUE(refused(guild("guildCreate", "guildName=OAKHEART")));
    const std::int64_t rubies = account().ruby;
    EXPECT_FALSE(refused(guild("guildCreate", "guildName=Lanterns")));
    EXPECT_EQ(account().ruby, rubies - 100);

    server.advanceTime(3600);
    // Requests pile up to 20 and stop. Automatic entry then fills the guild to 30, and the second
    // switch turns it off, so that a new request has to wait and cannot be accepted.
    EXPECT_EQ(state()["guild_info"]["request_member_cnt"].asInt(), 20);
    guild("guildAutoJoin");
    server.advanceTime(3600);
    EXPECT_EQ(state()["guild_info"]["member_cnt"].asInt(), 30);
    EXPECT_TRUE(refused(guild("guildLeave")));
    EXPECT_TRUE(refused(guild("guildRemove")));

    guild("guildAutoJoin");
    server.advanceTime(20);
    const Json waiting = guild("guildRequestList", "page=1")["request_members"];
    ASSERT_EQ(waiting.size(), 1U);
    EXPECT_GE(waiting[0]["last_login"].asInt64(), waiting[0]["dt_state"].asInt64());
    EXPECT_TRUE(refused(guild("guildJoinConsent", "idx=" + waiting[0]["user_index"].asText())));
}

TEST(SavedGuild, OutlastsARestartOfTheServer) {
    const files::ScratchFolder folder;
    {
        Server server({.dataDir = folder.path()});
        WireClient client(server);
        client.logIn();
        client.post("/game/guild/guildCreate", "guildName=Lanterns");
        client.post("/game/guild/guildNotice", "notice=Tonight");
    }
    Server server({.dataDir = folder.path()});
    WireClient client(server);
    client.logIn();
    EXPECT_EQ(client.post("/game/guild")["guild_info"]["ucg_notice"].text(), "Tonight");
}

TEST_F(GuildLifeTest, StonesRaiseTheirReceiversWalls) {
    post("/game/conquer/join");
    server.withAccount([](Context& c) { warOf(c).stones = 100; });
    const int master = ask("Oakheart")["guild_member"][0]["user_index"].asInt();
    const auto points = [this] {
        return post("/game/conquer/rank")["guild_rank"]["c_point"].asInt();
    };
    const int before = points();
    // The first round compares before any stones are sent and expects no rise. Its 50 stones and
    // the day that passes show in the second round; the 100 given cover both sendings.
    for (const bool enough : {false, true}) {
        EXPECT_EQ(points() > before, enough);
        post("/game/conquer/send_stone", fmt::format("s_user={}&s_cnt=50", master));
        server.advanceTime(kDay);
    }
}

TEST_F(GuildLifeTest, StonesGoOnlyToFellowMembersAndWithinTheDaysCap) {
    post("/game/conquer/join");
    const auto send = [this](int to, int stones) {
        return post("/game/conquer/send_stone", fmt::format("s_user={}&s_cnt={}", to, stones));
    };
    const int master = ask("Oakheart")["guild_member"][0]["user_index"].asInt();
    EXPECT_TRUE(refused(send(kFirstComputerPlayer, 5)));
    EXPECT_TRUE(refused(send(master, -5)));
    // This reply tells what is left of the day's cap, 50 - 15 = 35, while the war's page gives 15
    // under the same key. Another 40 would exceed the 35.
    EXPECT_EQ(send(master, 15)["conquer"]["r_s_cnt"].asInt(), 35);
    EXPECT_EQ(post("/game/conquer")["conquer"]["r_s_cnt"].asInt(), 15);
    EXPECT_TRUE(refused(send(master, 40)));
}

}  // namespace
}  // namespace brimhold::standin
