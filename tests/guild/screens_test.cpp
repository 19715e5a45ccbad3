#include <gmock/gmock.h>

#include "common/widgets/tap_list.h"
#include "core/json.h"
#include "core/seconds.h"
#include "data/player/guild_record.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "engine/widgets/text_field.h"
#include "shell/tutorial/area_routes.h"
#include "standin/game/guilds.h"
#include "tests/support/game_test.h"
#include "texts/guild.h"

namespace brimhold {
namespace {

namespace words = text::guild;
using testing::StartsWith;

class GuildTest : public GameTest {
protected:
    static std::string path(const std::string& operation) { return "/game/guild/" + operation; }
    int sent(const std::string& operation) { return server().requestCount(path(operation)); }
    std::string formOf(const std::string& operation) {
        return server().lastRequest(path(operation));
    }
    // One refusal is used up by one request: tests repeat the same tap afterwards and expect it to
    // succeed.
    void refuse(const std::string& operation) {
        server().spoil(path(operation), standin::Spoil::Refuse);
    }
    TextField& field(std::string_view name) {
        // A cast to a reference throws when the node is no text field, so a wrong name fails here
        // and not later.
        return dynamic_cast<TextField&>(*driver().find(name));
    }
    // Also closes the message, so that the next tap reaches the page behind it.
    void expectMessage(TextId message) {
        driver().waitText(game().texts(message));
        driver().tap("button_ok");
    }
    void expectRefusal() { play("wait text \"cannot be done\"\n tap button_ok"); }

    // The player leads a guild with a sub-master, so many members and so many requests.
    void openOwnHall(int members, int requests) {
        login();
        server().withAccount([=](standin::Context& c) {
            standin::Guild guild{.ucg_idx = 50, .name = "Lanterns", .scgf_idx = 45};
            guild.members.push_back({c.account.p_idx, standin::Grade::Master});
            // The loop runs to members + requests inclusive, because 0 is the sub-master. With (2,
            // 1), 9041 is sub-master, 9042 and 9043 are members and 9044 applies; with the player
            // the guild has members + 2 people.
            for (int i = 0; i <= members + requests; ++i) {
                (i <= members ? guild.members : guild.applicants)
                    .push_back({kFirstLord + i,
                                i == 0 ? standin::Grade::SubMaster : standin::Grade::Member, i});
            }
            standin::Guilds(c).save(guild);
            c.state<standin::GuildLife>().nextApplicantAt = c.now + kLongAway;
        });
        driver().open("guildMaster");
    }

    static constexpr int kFirstLord = 9041;
    static constexpr int kLongAway = 100'000;
};

TEST_F(GuildTest, TheTutorialsFinderFetchesItsRecordAndLeadsOnAsAFullPage) {
    login();
    goToArea(game().navigation, TutorialArea::GuildFinder);
    // Nothing here has fetched guild data beforehand, so waiting for row_1 shows that this way in
    // fetches it too.
    play("wait node row_1\n tap search_field\n type \"Wayfarers\"\n tap search\n tap join");
    expectMessage(words::kAdmitted);
    play("wait page guildNormal\n tap row_1/info\n wait page arenaInventory\n back");
    driver().waitPage("guildNormal");
    EXPECT_EQ(engine().pages.overlay(), nullptr) << "a second hall would outdate the first";
    play("back\n wait page base");
    EXPECT_TRUE(data().guild.inGuild());
}

TEST_F(GuildTest, OnAPlatformMarketAnEmptySearchBringsBackTheResultBeforeLast) {
    start({.editSettings = [](Settings& settings) {
        settings.bridge = "local";
        settings.market = 1;
    }}).login();
    driver().open("guildJoin");
    for (const std::string name : {"Oakheart", "Nobody", ""}) {
        field("search_field").setText(name);
        play("tap search\n wait 100");
        EXPECT_EQ(shows(words::kNotFound), name == "Nobody");
    }
    // Three taps but two requests: the empty search is answered from what the client has kept.
    EXPECT_EQ(sent("guildFind"), 2);
    EXPECT_THAT(driver().textOf("row_1"), testing::HasSubstr("Oakheart"));
    // A second row would mean that a list of guilds came back in place of the single result.
    EXPECT_FALSE(driver().showsNode("row_2"));
}

TEST_F(GuildTest, OnlyTheGuildThatWasAskedOffersToWithdrawUntilItHasAnswered) {
    login();
    play("open guildJoin\n tap search_field\n type \"GildedLions\"\n tap search\n tap join");
    expectMessage(words::kAwaitAnswer);
    refuse("guildRequestCancel");
    driver().tap("withdraw");
    expectRefusal();
    // After a refusal the request still stands, so the button must stay.
    EXPECT_TRUE(driver().canTap("withdraw"));

    // GildedLions has to come last, because the tap on withdraw after the loop needs its row on
    // the screen.
    for (const std::string name : {"Oakheart", "GildedLions"}) {
        field("search_field").setText(name);
        play("tap search\n wait 100");
        EXPECT_EQ(driver().canTap("withdraw"), name == "GildedLions");
        EXPECT_FALSE(driver().canTap("join"));
    }
    driver().tap("withdraw");
    expectMessage(words::kWithdrawn);
    driver().tap("join");
    expectMessage(words::kAwaitAnswer);

    // By now the guild has answered, while the page still offers to withdraw. The tap therefore
    // ends in the guild's hall and not in a withdrawal.
    server().advanceTime(3 * kMinute);
    play("tap withdraw\n tap button_ok\n wait page guildNormal");
}

TEST_F(GuildTest, ARequestCanBeWithdrawnHoweverLittleTheServerSaysOfIt) {
    login();
    // An empty object is no refusal: the server has carried out the request, but its reply tells
    // nothing about it.
    const auto answerWithNothing = [this](const std::string& operation) {
        server().rewrite(path(operation), [](Json& reply) { reply = Json::object(); });
    };
    play("open guildJoin\n tap search_field\n type \"GildedLions\"\n tap search");
    answerWithNothing("guildRequest");
    driver().tap("join");
    // The truth is asked for, and there only its place tells which guild was asked.
    server().rewrite("/game/guild", [](Json& reply) { reply.erase("request_guild"); });
    expectMessage(words::kRequestFailed);
    // The client reported a failure, yet the request did arrive; asking again brings up the
    // withdraw button.
    driver().waitNode("row_1/withdraw");
    EXPECT_FALSE(driver().canTap("join"));

    answerWithNothing("guildRequestCancel");
    driver().tap("withdraw");
    expectMessage(words::kWithdrawFailed);
    // The same holds for the withdrawal: it is reported as failed, but the join button returns.
    driver().waitNode("join");

    driver().tap("row_1/join");
    expectMessage(words::kAwaitAnswer);
    // A my_info with state_type 0 is enough for the client to report success.
    server().rewrite(path("guildRequestCancel"),
                     [](Json& reply) { reply.edit("my_info").set("state_type", 0); });
    driver().tap("withdraw");
    expectMessage(words::kWithdrawn);
    EXPECT_TRUE(driver().canTap("join"));
}

// Some servers send the record of the guild that was asked.
TEST_F(GuildTest, AGuildThatWasMerelyAskedIsNotThePlayers) {
    login();
    server().rewrite(path("guildRequest"), [](Json& reply) {
        // Both parts of the reply name guild 7, so only the pending state can tell the client that
        // the player is not in it. The index must stay 0.
        reply.edit("my_info").set("ucg_idx", 7);
        reply.set("guild_info", Json::object({{"ucg_idx", 7}, {"member_cnt", 12}}));
    });
    play("open guildJoin\n tap search_field\n type \"GildedLions\"\n tap search\n tap join");
    expectMessage(words::kRequestSent);
    EXPECT_TRUE(driver().canTap("withdraw"));
    EXPECT_EQ(data().guild.guildIndex(), 0);
}

TEST_F(GuildTest, ARefusedNameStaysInItsFieldUnlessTheServerRefusesIt) {
    login();
    play("open guildJoin\n tap create_guild");
    // The last name has the banned word inside a longer one and in mixed case; the one before it
    // has 13 letters.
    for (const auto& [name, message] : {std::pair{"", words::kEnterName},
                                        {"1 가", words::kSpaceRefused},
                                        {"ThirteenLetrs", words::kNameTooLong},
                                        {"MyAdmin", words::kBannedWord}}) {
        field("guild_name").setText(name);
        driver().tap("found");
        expectMessage(message);
        EXPECT_EQ(field("guild_name").text(), name);
    }
    // All four were stopped by the client itself.
    EXPECT_EQ(sent("guildCreate"), 0);

    field("guild_name").setText("Oakheart");
    play("tap found\n tap button_ok\n wait text \"Another guild\"\n tap button_ok");
    // Typing without a tap on the field works only if the refusal has emptied it and opened it for
    // editing. Otherwise the text would not be exactly "Lanterns".
    driver().type("Lanterns");
    EXPECT_EQ(field("guild_name").text(), "Lanterns");
}

TEST_F(GuildTest, OnWindowsOnlyTheSimulatorFoundsAGuildAndNamesItItself) {
    for (const bool simulator : {false, true}) {
        start({.editSettings = [simulator](Settings& settings) {
            settings.platform = "Win";
            settings.simulator = simulator;
        }}).login();
        driver().open("guildJoin");
        field("search_field").setText("Oakheart");
        // The guild_name field is left alone on purpose. The wait gives a request time to go out,
        // so that a count of 0 means something.
        play("tap search\n tap create_guild\n tap found\n wait 500");
        EXPECT_EQ(sent("guildFind"), int{simulator});
        EXPECT_EQ(sent("guildCreate"), int{simulator});
    }
    // The loop ends with the simulator, so this is the guild it founded, named after the player's
    // index.
    EXPECT_EQ(data().guild.guild_info.value().ucg_name, "길드" + std::to_string(player().p_idx));
}

TEST_F(GuildTest, FoundingNeedsTheWholeCostAndTakesItOnce) {
    login();
    // One ruby short of the cost of 100, which leads to the market and not to a guild.
    data().player.edit([](Personal& personal) { personal.p_ruby = 99; });
    const char* const kFound =
        "open guildJoin\n tap create_guild\n tap guild_name\n"
        "type \"Lanterns\"\n tap found\n tap button_ok";
    play(kFound);
    driver().waitPage("market");

    // Without the server's record, the cost comes off the rubies that the player has by then.
    data().player.edit([](Personal& personal) { personal.p_ruby = 100; });
    server().rewrite(path("guildCreate"), [](Json& reply) { reply.erase("personal"); });
    play(kFound);
    driver().waitPage("guildMaster");
    // 100 - 100 = 0; a cost taken twice would show here.
    EXPECT_EQ(player().p_ruby, 0);
}

TEST_F(GuildTest, ATextArrivesWholeAndARefusalKeepsItInTheEditor) {
    openOwnHall(0, 0);
    play("tap edit_notice\n tap guild_text\n type \"x=y & z\\n\"");
    // The typed line break ends the editing and does not become part of the notice, as the form
    // below shows.
    EXPECT_EQ(engine().input.editor(), nullptr);
    refuse("guildNotice");
    driver().tap("save");
    expectRefusal();
    EXPECT_EQ(data().guild.guild_info->ucg_notice, "");

    // Nothing is typed again, so this save succeeds with the right text only if the editor kept
    // it.
    driver().tap("save");
    expectMessage(words::kNoticeChanged);
    // The signs = and & are escaped, since a bare & would end the field and cut the notice short.
    EXPECT_THAT(formOf("guildNotice"), StartsWith("notice=x%3Dy+%26+z&"));
    EXPECT_EQ(driver().textOf("notice"), "x=y & z");
}

TEST_F(GuildTest, TheBackKeyClosesOnlyThePopupAndTheChatLeavesItOpen) {
    openOwnHall(0, 0);
    play("tap change_flag\n back\n wait no node guild_Popup_Flag\n tap edit_intro");
    // The chat opens over the editor of the introduction. The first back closes the chat alone,
    // and the next one closes the editor.
    play("tap icon_chat\n wait node chat_window\n back\n wait no node chat_window");
    play("back\n wait no node guild_Popup_Info\n tap guild_settings\n tap master_box");
    // An open list takes the back key before the popup that holds it, so two presses are needed.
    play("back\n wait no node drop_list\n back\n wait no node guild_Popup_Config");
    EXPECT_EQ(driver().page(), "guildMaster");
    play("back\n wait page base");
}

TEST_F(GuildTest, RefusedRequestsOfTheHallChangeNothing) {
    openOwnHall(2, 1);
    const std::string before = toJson(data().guild).dump();
    // The order matters: each script starts where the one before ended, and a leading "back"
    // closes the popup that the refusal left open.
    for (const auto& [operation, taps] :
         {std::pair{"guildBan", "tap row_3/expel\n tap button_ok"},
          {"guildFlag", "tap change_flag\n tap cloths/cell_5\n tap save"},
          {"guildJoinConsent", "back\n tap requests\n tap accept\n tap button_ok"},
          {"guildAutoJoin", "back\n tap guild_settings\n tap auto_join\n tap button_ok"},
          {"guildMasterMandate", "tap master_box\n tap entry_1\n tap button_ok"},
          {"guildSubMasterMandate", "tap sub_master_box\n tap entry_1\n tap button_ok"}}) {
        refuse(operation);
        play(taps);
        expectRefusal();
        // One request each shows that a refused one is not sent again by itself.
        EXPECT_EQ(sent(operation), 1) << operation;
    }
    EXPECT_EQ(toJson(data().guild).dump(), before);
    play("wait node drop_list");
}

TEST_F(GuildTest, TheSubMastersPostIsVacatedAndFilledWithItsOwnForms) {
    openOwnHall(2, 0);
    play("tap guild_settings\n tap sub_master_box\n tap entry_1\n tap button_ok\n wait 100");
    // Vacating the post sends index 0 with is_vacate=0, while filling it sends is_vacate=1.
    EXPECT_THAT(formOf("guildSubMasterMandate"), StartsWith("idx=0&is_vacate=0&"));
    play("tap sub_master_box\n tap entry_1\n tap button_ok\n wait 100");
    // The post is already empty, so choosing entry_1 again sends nothing.
    EXPECT_EQ(sent("guildSubMasterMandate"), 1);

    // Entry 1 stands for nobody, so 9041, 9042 and 9043 are entries 2 to 4.
    play("tap sub_master_box\n tap entry_4\n tap button_ok\n wait 100");
    EXPECT_THAT(formOf("guildSubMasterMandate"), StartsWith("idx=9043&is_vacate=1&"));
    EXPECT_EQ(driver().textOf("row_2/member_name"), driver().textOf("sub_master_box"));
    EXPECT_FALSE(driver().showsNode("disband"));
}

TEST_F(GuildTest, AnsweringTheOnlyRequestOfTheLastPageTurnsBack) {
    // That makes 27 + 2 = 29 members, and 11 requests put a single one on page 2. Accepting it
    // fills the guild to 30 and leaves page 2 empty.
    openOwnHall(27, 11);
    play("tap requests\n wait node pages_2\n tap page_next\n wait node page_2");
    play("tap accept\n tap button_ok\n wait node pages_1\n wait node row_5/accept");
    EXPECT_THAT(formOf("guildRequestList"), StartsWith("page=1&"));
    EXPECT_EQ(driver().textOf("member_count"), "Members: 30/30");

    driver().tap("row_1/accept");
    expectMessage(words::kGuildFull);
    // The count is still 1: a full guild is noticed before anything is sent. Refusing remains
    // possible and takes the 10 requests to 9.
    EXPECT_EQ(sent("guildJoinConsent"), 1);
    play("tap row_1/refuse\n tap button_ok\n wait text \"(9/20)\"\n wait text \"Requests (9)\"");
}

TEST_F(GuildTest, APageWhoseRequestsAreGoneGivesWayToTheLastThatThereIs) {
    openOwnHall(0, 11);
    play("tap requests\n wait node pages_2");
    // Cuts the requests to 3 behind the client's back. It still believes in two pages, asks for
    // the second and has to fall back to the first.
    server().withAccount([](standin::Context& c) {
        standin::Guilds guilds(c);
        standin::Guild guild = *guilds.mine();
        guild.applicants.resize(3);
        guilds.save(guild);
    });
    play("tap page_next\n wait node pages_1\n wait node row_3/accept");
    EXPECT_FALSE(driver().showsNode("row_4"));
}

TEST_F(GuildTest, RequestsThatCameAfterTheHallOpenedAreShownToo) {
    openOwnHall(0, 2);
    // The hall has already read a count of 2, so opening the list must correct both labels to 4.
    // The indices 9051 and 9052 keep clear of those that openOwnHall gave out.
    server().withAccount([](standin::Context& c) {
        standin::Guilds guilds(c);
        standin::Guild guild = *guilds.mine();
        guild.applicants.push_back({kFirstLord + 10, standin::Grade::Member, 10});
        guild.applicants.push_back({kFirstLord + 11, standin::Grade::Member, 11});
        guilds.save(guild);
    });
    play("tap requests\n wait text \"(4/20)\"\n wait text \"Requests (4)\"");
    play("tap refuse\n tap button_ok\n wait text \"(3/20)\"");
    play("tap accept\n tap button_ok\n wait text \"(2/20)\"\n wait node row_2/accept");
}

TEST_F(GuildTest, AnAcceptedPlayerStandsLastEvenWithoutANameOrWithAGrade) {
    openOwnHall(1, 1);
    server().rewrite(path("guildRequestList"), [](Json& reply) {
        // The applicant comes with false for a name and a grade of 0. Once accepted he must still
        // stand in row 4, behind the master, the sub-master and the one member.
        reply.edit("request_members").editItems()[0].set("user_name", false).set("grade", 0);
    });
    play("tap requests\n tap accept\n tap button_ok\n wait node pages_0\n back");
    EXPECT_EQ(driver().textOf("row_4/member_name"), "false");
}

TEST_F(GuildTest, TheFlagEditorStartsAtThePresentFlagAndSendsOnlyOneThatExists) {
    // Set before openOwnHall, because the hall shows the members from this reply.
    server().rewrite("/game/guild", [](Json& reply) {
        Json members = reply["guild_members"];
        members.editItems()[1].set("user_name", false);
        reply.set("guild_members", members);
    });
    openOwnHall(0, 0);
    EXPECT_EQ(driver().textOf("row_2/member_name"), "false");

    driver().tap("change_flag");
    // The list of cloths opens scrolled to the one in use, while the present pattern needs no
    // scrolling.
    EXPECT_EQ(dynamic_cast<TapList&>(*driver().find("cloths")).offset(), -220);
    EXPECT_EQ(dynamic_cast<TapList&>(*driver().find("patterns")).offset(), 0);
    // The client reads this same table, so changing it in place takes a combination away from the
    // editor.
    auto& flags =
        const_cast<std::vector<ConquerGuildFlagSpec>&>(data().specs.specConquerGuildFlag());
    // Index 42 is the 43rd flag. Without its pattern, cell_1 matches no flag for the present
    // cloth, while cell_2 still leads to flag 44.
    flags[42].pattern_type = 0;
    play("tap patterns/cell_1\n tap save");
    expectMessage(words::kNoSuchFlag);
    EXPECT_EQ(sent("guildFlag"), 0);
    play("tap patterns/cell_2\n tap save\n wait node guild_flag_44");
}

}  // namespace
}  // namespace brimhold
