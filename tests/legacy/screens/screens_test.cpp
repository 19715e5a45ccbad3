#include <gmock/gmock.h>

#include <cstdlib>

#include "core/storage/data_folder.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "legacy/screens/analytics_relay.h"
#include "legacy/screens/clinic/patient_card.h"
#include "legacy/screens/notice_board.h"
#include "legacy/screens/trials/stage_trial_page.h"
#include "shell/bridge/local_bridge.h"
#include "shell/navigation/navigation.h"
#include "shell/net/session.h"
#include "shell/popups/popups.h"
#include "tests/support/game_test.h"

namespace brimhold::legacy {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using DormantScreens = GameTest;

TEST_F(DormantScreens, TheTestPageStoresNothingWithoutAPartyOrAfterARefusal) {
    constexpr auto kStart = "/game/battle/dungeonSet";
    login();
    game().navigation.movePage(route::TestPage{}, fade(100));
    // Without a party the page stops at a message, so no request may go out.
    play("wait text \"at least one hero\"\nback");
    EXPECT_EQ(server().requestCount(kStart), 0);

    server().spoil(kStart, standin::Spoil::Refuse);
    play("open TestPage\ntap button_ok\nwait 3000\nwait page TestPage");
    EXPECT_EQ(server().requestCount(kStart), 1);
    EXPECT_THAT(server().lastRequest(kStart),
                testing::ContainsRegex(R"(^c=2&s=3&unitArr=\[[0-9,]+\]&did)"));
    // The refused start must leave no record, or a battle that the server never opened would seem
    // to be under way.
    EXPECT_FALSE(data().battle.startRecord());
}

TEST_F(DormantScreens, TheBridgeBoardTellsATapFromADrag) {
    start({.editSettings = [](Settings& settings) { settings.simulator = true; }});
    play("login\nopen zell_test\ntap \"friends\"\ntap 800 500");
    EXPECT_EQ(game().session.ruvozInfo.notAppFriends.size(), 5);
    // The tap at 800, 500 invites the selected friend; before a selection it must do nothing.
    EXPECT_FALSE(driver().showsNode("invite_box")) << "nobody is selected";

    constexpr Point kThirdLine{420, 250};
    // A press still counts as a tap up to 80 across and 10 down, both included. One more in either
    // direction makes it a drag, which must not select the friend.
    const std::pair<Point, bool> cases[] = {
        {{80, 0}, true}, {{81, 0}, false}, {{0, 10}, true}, {{0, 11}, false}};
    for (const auto& [travel, opens] : cases) {
        driver().drag(kThirdLine, kThirdLine + travel);
        EXPECT_EQ(driver().showsText("3aaaaaa보냄??"), opens) << travel.x << ", " << travel.y;
        // The box is closed before the next pass, where it would otherwise still be showing and
        // spoil the check.
        play(opens ? "tap \"X\"\nwait 1000" : "wait 1000");
    }
    play("open zell_test\ntap \"friends\"\ntap 800 500");
    EXPECT_TRUE(driver().showsText("3aaaaaa보냄??")) << "the next visit remembers the friend";
}

TEST_F(DormantScreens, TheBridgeBoardAsksForAnAccountUntilOneIsChosen) {
    start({.editSettings = [](Settings& settings) { settings.bridge = "local"; }});
    play("login\nopen zell_test");
    auto& bridge = dynamic_cast<LocalBridge&>(game().bridge);
    // Each prepared answer is used once. The guest change is turned down, which leads to a choice
    // of account; that is turned down once too, so zellSelectUser has to be called a second time.
    bridge.answerNext("zellGuestChange", BridgeEvent::kBothAccountsUsed);
    bridge.answerNext("zellSelectUser", BridgeEvent::kBothAccountsUsed);
    bridge.answerNext("showActiveUser", BridgeEvent::kFailed);
    play("tap \"(guest)\"\ntap \"init\"\nwait 500");
    EXPECT_EQ(std::ranges::count(bridge.calls(), "zellSelectUser"), 2);
    EXPECT_TRUE(driver().showsText("init"));
}

TEST(NoticeText, IsCutIntoLinesAndColoured) {
    EXPECT_THAT(splitLines("a@n@nb", "@n"), ElementsAre("a", "", "b"));
    // A break at the very start or end adds no empty line, while two in a row inside the text keep
    // the empty line between them.
    EXPECT_THAT(splitLines("@na@n", "@n"), ElementsAre("a"));
    EXPECT_THAT(splitLines("", "@n"), IsEmpty());
    EXPECT_EQ(convertHexToRGB("#Ff0000"), (Color{1, 0, 0}));
    // One bad digit makes the whole colour white; case does not matter.
    EXPECT_EQ(convertHexToRGB("#ff00zz"), kWhite);
}

TEST_F(DormantScreens, TheNoticeBoardShowsItsNoticesInOrderBelowItsTitle) {
    login();
    server().rewrite("/game/notices/getnoticelist", [](Json& reply) {
        // The sort values are text, and "10" and "9" fall in a different order as text than as
        // numbers. The contents expected below settle which order holds.
        reply.edit("notice_list").editItems()[0].set("sort", "10");
        reply.edit("notice_list").editItems()[1].set("sort", "9");
    });
    NoticeBoard board(game());
    board.init();
    driver().waitNode("notice/dragon");
    if (const char* folder = std::getenv("BRIMHOLD_SHOTS")) {
        driver().shot(std::filesystem::path(folder) / "notice_board.png");
    }
    EXPECT_EQ(driver().textOf("notice_board/contents"),
              "Kaldrath has woken Face him every day. The best are rewarded. "
              "The clinic is open A free cure takes a minute.");
    EXPECT_LE(driver().find("notice_board/title")->contentBounds().bottom, 140);
    EXPECT_THAT(driver().missingContent(), IsEmpty());

    // A second init has to replace the open board. One tap closes one board, so an older one
    // beneath would still be there.
    board.init();
    play("wait node notice\ntap notice_board/title");
    EXPECT_FALSE(driver().showsNode("notice_board")) << "the first board was left open";
}

TEST_F(DormantScreens, ANoticeBoardThatIsClosedEarlyLeavesNothingBehind) {
    login();
    NoticeBoard board(game());
    // Closes the board at two moments: straight after init, and once the loading panel shows that
    // pictures are being fetched. The wait of 4000 gives late replies time to arrive and put
    // something back.
    for (const bool fetchesPictures : {false, true}) {
        board.init();
        if (fetchesPictures) {
            driver().waitNode("loading_panel");
        }
        board.remove();
        driver().wait(4000);
        EXPECT_FALSE(driver().showsNode("notice_board")) << fetchesPictures;
        EXPECT_FALSE(driver().showsNode("loading_panel")) << fetchesPictures;
    }
}

TEST_F(DormantScreens, OneHeroIsLitAndOnlyAConfirmedNameIsSent) {
    constexpr auto kRegister = "/game/login/settingPersonal";
    play("login\nopen chooseCharacter\ntap card_1\ntap card_2");
    // Choosing the second card has to darken the first again, so one hero is lit at a time.
    EXPECT_EQ(driver().find("card_2/hero")->tint, kWhite);
    EXPECT_EQ(driver().find("card_1/hero")->tint, Color::hex(0x323232));

    play("tap name_field\ntype \"A &b\"\ntap start\ntap \"Cancel\"\nwait 500");
    EXPECT_EQ(server().requestCount(kRegister), 0);
    game().session.p_idx.reset();
    play("tap start\ntap \"Begin\"\nwait page base");
    // The space is dropped from the name and the ampersand sent as %26, since a bare one would end
    // the field in the request.
    EXPECT_THAT(server().lastRequest(kRegister), testing::StartsWith("user_name=A%26b&"));
}

TEST_F(DormantScreens, ACureThatCannotBeSettledIsShownAsOver) {
    play("login\nopen clinic\ntap card_1/button_heal_quick\ntap button_ok\nwait node time_left");
    // The trigger is added once the cure is running. RAISE(IGNORE) makes SQLite skip the delete
    // without an error, so the row stays in the table; the card must still go back to its heal
    // button and not start counting again.
    Database::open(game().folder.player() / "cures.db")
        .run("CREATE TRIGGER stuck BEFORE DELETE ON varn_cure BEGIN SELECT RAISE(IGNORE); END");
    play("wait node card_1/button_heal_quick\nwait 3000");
    EXPECT_FALSE(driver().showsNode("time_left"));
}

TEST_F(DormantScreens, ARefusedCureChangesNothingAndCardsStandTheirFullWidthApart) {
    play("login\nopen clinic\nserver refuse /game/hero/cure");
    // The first button_ok confirms the cure and the second closes the message about the refusal.
    play("tap card_1/button_heal_quick\ntap button_ok\nwait 500\ntap button_ok");
    EXPECT_FALSE(driver().showsNode("time_left"));
    EXPECT_EQ(engine().stage.find("card_2")->x, 323 + 4);
    EXPECT_EQ(barLength(50, 100), 104);
    // A maximum of 0 gives an empty bar and avoids dividing by zero.
    EXPECT_EQ(barLength(0, 0), 0);
}

class MockFacility : public AnalyticsFacility {
public:
    MOCK_METHOD(void, init, (const std::string&), (override));
    MOCK_METHOD(void, logEvent, (std::string_view), (override));
    MOCK_METHOD(void, logEvent, (std::string_view, const Json&), (override));
};

TEST(AnalyticsRelay, PrefersTheFacilityToTheBridge) {
    const Json values = Json::object({{"type", 1}});
    LocalBridge bridge(market::kGoogle, "1");
    // A strict mock fails on any call not listed here, so it also proves that nothing is sent
    // twice.
    testing::StrictMock<MockFacility> facility;
    EXPECT_CALL(facility, init("KEY"));
    EXPECT_CALL(facility, logEvent(std::string_view("bare")));
    EXPECT_CALL(facility, logEvent(std::string_view("full"), values));
    AnalyticsRelay relay({.analytics_key = "KEY"}, &facility, bridge);
    relay.init({});
    relay.logEvent("bare");
    relay.logEvent("full", values);
    // While there is a facility the bridge must hear nothing, or events would be counted in both
    // places. Without one, the relay falls back to the bridge's flurryLog.
    EXPECT_THAT(bridge.calls(), IsEmpty());

    AnalyticsRelay({}, nullptr, bridge).logEvent("bare");
    EXPECT_THAT(bridge.calls(), ElementsAre("flurryLog"));
}

}  // namespace
}  // namespace brimhold::legacy
