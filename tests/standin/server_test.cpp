/*
 * Tests the server as a client meets it: logging in, signed requests, lost replies, game data and
 * plain HTTP files. Tests that need a restart or two clients build their own Server on a scratch
 * folder, the others use the Beginner and Veteran fixtures. In both cases the client keeps its
 * session between posts, so changing its salt, nation or hash affects the requests that follow.
 */
#include <gmock/gmock.h>

#include "core/text/text.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

using testing::HasSubstr;

constexpr auto kRecommend = "/game/friend/friendRecom";
constexpr auto kLoginData = "/game/main/varn_init_new";

TEST(Server, ABeginnerChoosesANameAndKeepsItOverARestart) {
    const files::ScratchFolder folder;
    const ServerOptions options{.dataDir = folder.path(), .account = AccountKind::New};
    std::string salt;
    {
        Server server(options);
        WireClient client(server);
        salt = client.settings.reply_salt;
        EXPECT_EQ(client.logIn()["type"], 1);
        // These go into the form as they stand, so %0A arrives as a line break. The good name
        // below has to be encoded, since its & would otherwise end the field.
        for (const std::string name : {"", "a%0Ab", "thornwick", "seventeen_letters"}) {
            EXPECT_TRUE(refused(client.post("/game/login/settingPersonal", "user_name=" + name)));
        }
        client.post("/game/login/settingPersonal", "user_name=" + urlencode("별 & 달"));
        client.post("/game/main/tutorialSet", "t_num=5&t_com=1");
        client.post("/game/main/tutorialSet", "t_num=17&t_com=0");
    }
    Server server(options);
    WireClient client(server);
    EXPECT_EQ(client.settings.reply_salt, salt);
    using std::filesystem::perms;
    // Compared for equality, so one more permission bit for the group or others fails the test.
    EXPECT_EQ(std::filesystem::status(server.clientConfig()).permissions(),
              perms::owner_read | perms::owner_write);
    EXPECT_EQ(client.logIn()["p_username"], "별 & 달");
    const Json personal = client.loginData()["personal"];
    EXPECT_EQ(personal["p_tutorial"], 5);
    EXPECT_EQ(personal["p_info"], "17");
}

TEST(Server, TheFirstGuestGetsAnAccountThatWasPrepared) {
    const files::ScratchFolder folder;
    Server server({.dataDir = folder.path()});
    // Changes the account before anybody has logged in. The first login takes it over with its 77
    // gold, so the order of the two logins below matters.
    server.withAccount([](Context& c) { c.account.gold = 77; });
    WireClient first(server);
    WireClient second(server);
    second.user_id = "5678";
    first.logIn();
    second.logIn();
    EXPECT_EQ(first.loginData()["personal"]["p_gold"], 77);
    EXPECT_NE(second.loginData()["personal"]["p_gold"], 77);
}

TEST_F(Beginner, RequestsThatAreNotRightChangeNothing) {
    const Json before = toJson(account());
    EXPECT_EQ(post("/game/nowhere")["_error_"], 1);
    for (const char* form : {"", "t_num=x&t_com=1", "t_num=1.5&t_com=1", "t_num=99&t_com=1"}) {
        EXPECT_TRUE(refused(post("/game/main/tutorialSet", form))) << form;
    }
    // A copy, so the flipped bit in its hash leaves the fixture's own client usable. The wrong
    // salt comes last because it spoils that client for good.
    WireClient forger = client;
    forger.p_idx_hash.back() ^= 1;
    EXPECT_EQ(forger.post(kRecommend, "ruser=Kettle")["session_error"], true);
    client.settings.request_salt = "guessing";
    EXPECT_EQ(post(kRecommend, "ruser=Kettle")["_error_"], 1);
    EXPECT_EQ(toJson(account()), before);
}

TEST_F(Beginner, ARequestThatIsSentAgainAfterALostReplyRunsOnce) {
    const std::size_t letters = account().mail.size();
    // The request takes effect although its reply is lost in four ways. The fifth attempt gets the
    // success it missed instead of a complaint about a second recommender, and one letter is added
    // for 5 requests. A request after that is a new one and is turned down in the client's
    // language.
    for (const Spoil how : {Spoil::Drop, Spoil::HalfFile, Spoil::Garble, Spoil::ErrorPage}) {
        server.spoil(kRecommend, how);
        EXPECT_TRUE(post(kRecommend, "ruser=Kettle").isNull());
    }
    EXPECT_EQ(post(kRecommend, "ruser=Kettle")["error"], false);
    EXPECT_EQ(account().mail.size(), letters + 1);
    EXPECT_EQ(server.requestCount(kRecommend), 5);

    client.nation = "kr";
    EXPECT_EQ(post(kRecommend, "ruser=Kettle")["msg"], "이미 추천인을 등록했습니다.");
}

TEST_F(Beginner, ATestCanRefuseAndRewriteOneReply) {
    server.spoil("/game/friend/*", Spoil::Refuse);
    EXPECT_TRUE(refused(post(kRecommend, "ruser=Kettle")));
    // The refusal above held for one reply and registered nothing, otherwise this second attempt
    // could not succeed.
    server.rewrite(kRecommend, [](Json& reply) { reply.set("msg", "other"); });
    const Json reply = post(kRecommend, "ruser=Kettle");
    EXPECT_EQ(reply["error"], false);
    EXPECT_EQ(reply["msg"], "other");
}

TEST_F(Beginner, ApGrowsBackUpToItsMaximumAndDeedsAreCountedByDay) {
    server.withAccount([](Context& c) {
        // Paying first puts AP below the maximum, so there is something to grow back.
        pay(c, {RewardType::Ap, 10});
        count(c, Deed::BpSent);
    });
    const Stamina ap = account().ap;
    // One second short of three intervals: two points have come back and the third is due in one
    // second, which is what ap_time must say.
    server.advanceTime(3 * ap.interval - 1);
    const Json personal = client.loginData()["personal"];
    EXPECT_EQ(personal["p_ap_point"], ap.points + 2);
    EXPECT_EQ(personal["ap_time"], server.time() + 1);

    server.advanceTime(24 * 60 * 60);
    Account later = account();
    EXPECT_EQ(later.ap.points, ap.maximum);
    EXPECT_EQ(later.deeds["BpSent"], 1);
    EXPECT_EQ(later.deedsToday["BpSent"], 0);
}

TEST_F(Beginner, GameDataIsSentWhenItsVersionOrLanguageDiffers) {
    const Json first = post(kLoginData, "ver=0&s_data_load=0");
    EXPECT_THAT(first["dataSpecUnit"].text(), HasSubstr("Aldric"));
    // With the version from the first reply nothing is sent again, until the language changes
    // while the version stays the same.
    const std::string current = "s_data_load=0&ver=" + first["ver"]["s_data_version"].asText();
    EXPECT_EQ(post(kLoginData, current)["doSaveSpec"], false);
    client.nation = "jp";
    EXPECT_THAT(post(kLoginData, current)["dataSpecUnit"].text(), HasSubstr("アルドリック"));
}

TEST_F(Beginner, OnlyFilesOfTheContentFolderAndTheStorePageAreServed) {
    files::write(folder.path() / "cdn/images_en/icon/a.png", "picture");
    files::write(folder.path() / "cdn/images_en/listing.tsv",
                 "list\tifolder\tfilename\nicon\t\ta.png\n");
    EXPECT_EQ(post("/game/test/getImageCheck")["icon"][0]["filename"], "a.png");
    EXPECT_EQ(httpGet(server, "/images_en/icon/a.png?t=5").body, "picture");
    // A path that climbs out of the folder, plain or percent-encoded, a folder itself and a
    // missing file all end in an error status.
    for (const char* path : {"/../client.toml", "/%2e%2e/client.toml", "/images_en", "/none.png"}) {
        EXPECT_GE(httpGet(server, path).status, 400) << path;
    }
    // What the client opens in a browser, for a review and for a newer version.
    for (const char* path : {"/review", "/b?i=brimhold&g=brimhold&gc=1", "/r?c=1"}) {
        EXPECT_THAT(httpGet(server, path).body, HasSubstr("<p>Thank you for playing")) << path;
    }
}

TEST_F(Veteran, AWithdrawnAccountIsGone) {
    EXPECT_EQ(post("/game/main/leaveMember", "deviceID=abcdef")["APP_RESTART"], 1);
    EXPECT_EQ(client.loginData()["session_error"], true);
    // Kept before the new login replaces the client's p_idx.
    const Json old = client.p_idx;
    EXPECT_NE(client.logIn()["p_idx"], old);
}

}  // namespace
}  // namespace brimhold::standin
