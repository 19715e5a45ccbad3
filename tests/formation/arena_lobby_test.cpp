#include "common/widgets/tap_list.h"
#include "engine/engine.h"
#include "formation/arena/player_heroes_page.h"
#include "shell/popups/popups.h"
#include "standin/area.h"
#include "tests/formation/formation_test.h"

namespace brimhold::formation {
namespace {

using testing::HasSubstr;

constexpr auto kMain = "/game/arena/main";
constexpr auto kStart = "/game/arena/battle_new";
constexpr auto kHeroes = "/game/arena/getUnitInfo_new";

class ArenaLobby : public FormationTest {
protected:
    void openWith(const Json& fields) {
        // Holds its own copy of the fields, because the lobby may be asked for again after this
        // method has returned.
        server().rewrite(kMain, [fields](Json& reply) { reply.merge(fields); });
        driver().open("arena");
        driver().settle();
    }

    void showHeroes(route::ArenaInventory player) {
        game().navigation.openOverlay(std::move(player), slideUp(300));
        driver().settle();
    }

    PlayerHeroesPage& heroesPage() {
        // Needs an open overlay. The cast to a reference throws if that is some other page.
        return dynamic_cast<PlayerHeroesPage&>(*engine().pages.overlay());
    }
};

TEST_F(ArenaLobby, TheSeasonEndsBeforeThePlayersEyesAndTheNextBegins) {
    // The season ends first and the next begins later, so there is a time between. In it the
    // battle button and the ranking are gone while the team can still be edited.
    openWith(Json::object({{"remain_end_time", 5}, {"remain_reset_time", 20}}));
    EXPECT_TRUE(driver().canTap("battle"));
    play("wait text \"The season has ended.\"\nback\nwait 1000");
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_FALSE(driver().showsNode("battle"));
    EXPECT_FALSE(driver().showsNode("rank_1"));
    EXPECT_TRUE(driver().canTap("edit_team"));
    play("wait page movepageScene\nwait node battle");
}

TEST_F(ArenaLobby, ASeasonThatChangesBehindTheTeamEditorIsTheOneShown) {
    // The reset is far off here, so it is the way back from the editor that brings the battle
    // button, not the reset.
    openWith(Json::object({{"remain_end_time", 5}, {"remain_reset_time", 2000}}));
    play("wait text \"The season has ended.\"\nback\ntap edit_team\nwait page battlePosition");
    play("back\nwait page arena\nwait node battle");
}

TEST_F(ArenaLobby, ASeasonThatWasOverAlreadyNeedsNoMessage) {
    // A negative time means that the season was over before the page opened. The ranking comes as
    // false instead of a list, which the page must bear.
    openWith(Json::object({{"remain_end_time", -30}, {"rank", false}}));
    play("wait text \"final ranks\"");
    EXPECT_FALSE(game().popups.isOpen());
    EXPECT_FALSE(driver().showsNode("battle"));
}

TEST_F(ArenaLobby, TellsLastSeasonsRankAndNotThePresentOne) {
    // The rank arrives as a string inside an object of its own, apart from "myrank".
    openWith(Json::object({{"prev_myrank", Json::object({{"rank", "37"}})}}));
    EXPECT_TRUE(driver().showsText("last season: #37"));
}

TEST_F(ArenaLobby, OnATieTheFrameIsAroundThePlayersOwnRow) {
    const auto ranked = [](Id p_user_index) {
        return Json::object({{"p_user_index", p_user_index}, {"p_point", 50}});
    };
    // Both rows have 50 points and the reply gives the player rank 1, but the player's row is the
    // second. Neither rank nor points can tell the row; the user index must.
    openWith(Json::object({{"rank", Json::list({ranked(9001), ranked(player().p_idx)})},
                           {"myrank", Json::object({{"rank", 1}, {"score", 50}})}}));
    EXPECT_FALSE(driver().showsNode("rank_1/own_row"));
    EXPECT_TRUE(driver().showsNode("rank_2/own_row"));
}

TEST_F(ArenaLobby, TheRankingStaysInPlaceWhileThePlayerLooksAtAnother) {
    openWith(Json::object());
    const auto place = [this] {
        return dynamic_cast<TapList&>(*driver().find("ranking/list")).offset();
    };
    play("drag 200 420 200 220\nwait 2000");
    const float before = place();
    // Makes sure that the drag has moved the list. Without it, an unchanged offset would prove
    // nothing.
    ASSERT_LT(before, -100);
    driver().tapAt({200, 320});
    play("wait page arenaInventory\nback\nwait page arena\nwait 500");
    EXPECT_EQ(place(), before);
}

TEST_F(ArenaLobby, ARefusedLobbyLeadsHome) {
    // The refusal brings up a message, and its button leads to the home page instead of leaving an
    // empty lobby.
    server().spoil(kMain, standin::Spoil::Refuse);
    game().navigation.movePage(route::Arena{}, fade(0));
    play("wait node button_ok\ntap button_ok\nwait page base");
}

TEST_F(ArenaLobby, ABattleNeedsATeamAndThenBp) {
    openWith(Json::object());
    game().data.player.personalSet(
        Json::object({{"p_bp_point", 0}, {"bp_time", server().time() + 600}}));
    play("tap battle\nwait text \"enough BP\"\nback");
    // Works on copies, so each hero has to be written back. With s_num at 0 throughout there is no
    // arena team, and although the BP are still missing, the message is now about the team: that
    // is tested first.
    for (Hero hero : game().data.heroes.all()) {
        hero.s_num = 0;
        game().data.heroes.setUnit(hero);
    }
    play("tap battle\nwait text \"Arena team first\"\nback");
    EXPECT_EQ(server().requestCount(kStart), 0);

    play("tap edit_team\nwait page battlePosition\nback\nwait page arena\nwait no node defender_1");
    // The lobby was asked for once on opening and once more on the way back from the editor.
    EXPECT_EQ(server().requestCount(kMain), 2);
}

TEST_F(ArenaLobby, TheHeroesViewListsThePartyFirstAndShowsEachHerosOwnFigures) {
    showHeroes({.idx = game().data.player->p_idx});
    EXPECT_EQ(driver().textOf("player_name"), "Rowan");
    const std::string first = driver().textOf("damage");
    EXPECT_EQ(first, "1104 ~ 1256");
    // A step before the first hero stays where it is, so the figures do not change.
    heroesPage().stepSelection(-1);
    EXPECT_EQ(driver().textOf("damage"), first);
    EXPECT_TRUE(driver().showsNode("worn_1"));

    heroesPage().stepSelection(100);
    EXPECT_NE(driver().textOf("damage"), first);
    EXPECT_FALSE(driver().showsNode("worn_1"));
}

TEST_F(ArenaLobby, TheHeroesViewClosesWhenThereIsNobodyToShow) {
    server().rewrite(kHeroes, [](Json& reply) { reply.set("unit", Json::list()); });
    showHeroes({.idx = 9001});
    play("wait text \"no heroes\"\nback\nwait page base");

    showHeroes({.user_id = "a&b"});
    // Unescaped, the "&" in the name would begin another field of the request.
    EXPECT_THAT(server().lastRequest(kHeroes), HasSubstr("p_user_id=a%26b"));
    play("tap button_ok\nwait page base");

    // With neither an index nor a name there is nothing to ask for, so the count of requests stays
    // at two.
    showHeroes({});
    play("wait text \"could not be found\"\nback\nback\nwait page base");
    EXPECT_EQ(server().requestCount(kHeroes), 2);
}

TEST_F(ArenaLobby, APracticeBattleIsNotReported) {
    Party party = game().data.formations.party();
    // One hero in the second place is enough for a practice battle.
    party.heroes = {0, game().data.heroes.all().front().unit_idx, 0, 0};
    game().data.formations.setParty(party);
    showHeroes({.idx = 9040});
    heroesPage().startPractice();
    play("wait node versus\nwait text \"--\"\nwait node auto\ntap x10\nwait node result");
    // The battle has run to its result by now, so a report would have been sent already.
    EXPECT_EQ(server().requestCount("/game/arena/battleEnd"), 0);
    play("tap leave\nwait page arena");
}

}  // namespace
}  // namespace brimhold::formation
