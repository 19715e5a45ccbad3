/*
 * Drives the team editors for stages, raids, the nine and the arena defence through taps on named
 * nodes. A test sets up parties, pets or progress, opens an editor by its route, and then compares
 * the stored party with what was shown and with the fields of the last request. The battle editors
 * store a change at once, whereas the defence editor waits for the server. Most tests therefore
 * look at both the data and the request.
 */
#include <fmt/format.h>

#include "common/flows/full_bag.h"
#include "common/widgets/tap_list.h"
#include "engine/engine.h"
#include "formation/defence_page.h"
#include "formation/pets/pet_slot.h"
#include "shell/navigation/layers.h"
#include "shell/time/server_clock.h"
#include "tests/formation/formation_test.h"

namespace brimhold::formation {
namespace {

constexpr auto kStageStart = "/game/battle/dungeonSet_new";
constexpr auto kRaidStart = "/game/raid/raidBattle_new";
constexpr auto kRuinsStart = "/game/nineDungeon/nineMonsterRaid";
constexpr auto kWorldBossStart = "/game/raid/worldBossRaid_new";
constexpr auto kSaveDefence = "/game/arena/entryUnit_new";
// Stands for a hero, pet or item that the player does not have, and in one test for a cost that is
// far too high.
constexpr int kNotOwned = 987'654;

route::BattlePositionCommon stage(int costAp = 1) {
    return {route::StageEntry{.chapter = 1, .stage = 2, .costAp = costAp}};
}

using Editor = FormationTest;

TEST_F(Editor, EveryChangeIsStoredAtOnceAndAJobTabKeepsTheFlagsOfOtherJobs) {
    const int warrior = hero(0);
    const int other = hero(1);
    data().formations.setParty({.heroes = {warrior, other, 0, 0}});
    open(stage());
    // The party already holds the hero in the first place, so putting it on the second swaps the
    // two.
    tap({"tab_1", fmt::format("hero_{}", warrior), "target_2"});
    EXPECT_EQ(party().heroes, (PartySlots{other, warrior, 0, 0}));

    tap({"figure_2", "choose_formation", "entry_2"});
    EXPECT_EQ(party().heroes, (PartySlots{other, 0, 0, 0}));
    // The second entry is stored as 1, so this field counts from zero. The defence team's is_arena
    // counts from one.
    EXPECT_EQ(party().is_battle, 1);
    // The other hero's job is not on the chosen tab. Its mark must survive although the list on
    // view does not contain it.
    EXPECT_TRUE(data().heroes.find(other)->isbattle);
    EXPECT_FALSE(data().heroes.find(warrior)->isbattle);
}

TEST_F(Editor, TheWheelTurnsTheHeroes) {
    open(stage());
    const auto& list = dynamic_cast<TapList&>(*driver().find("hero_list"));
    engine().input.wheel(list.contentBounds().center(), 1);
    driver().wait(300);
    EXPECT_LT(list.offset(), 0);
}

TEST_F(Editor, OpeningDropsWhatIsNoLongerOwned) {
    data().formations.setParty(
        {.heroes = {kNotOwned, hero(0), 0, 0}, .pet = kNotOwned, .is_battle = 3});
    data().formations.setRaidParty({kNotOwned, hero(1)});
    open(stage());
    // A hero that is gone leaves an empty place and the others do not move up. The pet and the
    // formation fall back to their defaults.
    EXPECT_EQ(party(), (Party{.heroes = {0, hero(0), 0, 0}}));
    EXPECT_EQ(data().formations.raidParty(), (RaidSlots{0, hero(1)}));
}

TEST_F(Editor, TheNineLoseAHeroAndAPetThatAreGone) {
    // The nine have no pet of their own: the one cleared here belongs to the party of four.
    data().formations.setParty({.pet = kNotOwned});
    data().formations.setRaidParty({kNotOwned});
    open(route::WorldBossPosition{route::RuinsEntry{}});
    EXPECT_EQ(party().pet, 0);
    tap({"start"});
    EXPECT_TRUE(driver().showsText("at least one hero"));
}

TEST_F(Editor, TheEvolutionBonusShowsOnlyForASumThatTheTableHas) {
    const int rows = static_cast<int>(data().specs.getEvolvePosition().size());
    Hero member = data().heroes.all().front();
    data().formations.setParty({.heroes = {member.unit_idx}});
    // With a single hero in the party, its own steps are the whole sum. The values lie on both
    // edges of the table: 0 and rows + 1 are just outside, 1 and rows just inside.
    for (const int steps : {0, 1, rows, rows + 1}) {
        member.u_buildup_lv = steps;
        data().heroes.setUnit(member);
        open(stage());
        EXPECT_EQ(driver().showsNode("evolution_bonus"), steps >= 1 && steps <= rows) << steps;
    }
}

TEST_F(Editor, ASelectionEndsWithATapOnTheGroundOrALateChangeOfTab) {
    open(stage());
    tap({"cell_1"});
    driver().tapAt({860, 200});
    EXPECT_FALSE(driver().showsNode("target_1"));

    tap({"cell_1"});
    // Waits before the change of tab, so that the selection has to end even when it is no longer
    // fresh.
    driver().wait(600);
    tap({"tab_2"});
    EXPECT_FALSE(driver().showsNode("target_1"));

    // A movement of 15 over a cell is a drag and must not select the hero under it.
    driver().drag({70, 130}, {70, 115});
    EXPECT_FALSE(driver().showsNode("target_1"));
}

TEST_F(Editor, TheChooserWearsReleasesOrChangesNothing) {
    open(stage());
    tap({"pet_slot", "pets/cell_3", "wear"});
    const int worn = party().pet;
    EXPECT_NE(worn, 0);

    tap({"pet_slot", "pets/cell_2"});
    // The pet being worn now comes first in the list.
    EXPECT_TRUE(driver().showsNode("pets/cell_1/in_use"));
    // Looking at another pet and going back changes nothing; only the buttons do.
    driver().back();
    EXPECT_EQ(party().pet, worn);
    EXPECT_EQ(driver().page(), "battlePositionCommon");

    tap({"pet_slot", "release"});
    EXPECT_EQ(party().pet, 0);
}

TEST_F(Editor, APetOfAnUnknownKindAndWithAWideIdCanStillBeChosen) {
    // Does not fit in 32 bits, so the id would be damaged if it passed through a plain int
    // anywhere between the list and the party.
    constexpr Id kWide = 7'770'000'000'001;
    data().pets.setPet(Pet{.pet_index = kNotOwned, .pet_lv = 1, .up_index = kWide, .pet_class = 8});
    open(stage());
    tap({"pet_slot"});
    EXPECT_FALSE(driver().showsNode("skill_title"));
    // No cell is tapped first: the chooser opens with a pet already chosen.
    tap({"wear"});
    EXPECT_EQ(party().pet, kWide);
}

TEST_F(Editor, PetsNeedEightOpenChaptersAndAPet) {
    keepOpenChapters(7);
    open(stage());
    tap({"pet_slot"});
    // Seven chapters are open, and clearing the seventh is what opens the eighth.
    EXPECT_TRUE(driver().showsText("Clear chapter 7"));
    confirm();

    keepOpenChapters(8);
    for (const Pet& pet : data().pets.all()) {
        data().pets.deletePet(std::array{pet.up_index});
    }
    open(stage());
    tap({"pet_slot"});
    EXPECT_TRUE(driver().showsText("hatch one?"));
}

TEST_F(Editor, AStartTestsPointsThenThePartyThenTheBag) {
    // The bag is too full from the start, yet its message comes last, which shows the order of the
    // tests.
    overfillBag();
    // One point more than the player has is refused. The next attempt costs exactly what there is
    // and passes this test.
    open(stage(getAp(game()) + 1));
    tap({"start"});
    EXPECT_TRUE(driver().showsText("not have enough points"));
    driver().back();

    open(stage(getAp(game())));
    tap({"start"});
    EXPECT_TRUE(driver().showsText("at least one hero"));
    confirm();

    tap({"cell_1", "target_3", "start"});
    EXPECT_TRUE(driver().showsText("Your bag is full"));
    EXPECT_EQ(server().requestCount(kStageStart), 0);
    // Confirming carries on with the start; nothing has been sent until then.
    confirm();
    driver().waitPage("normalBattle");
    // Places left empty are sent as 0, so a hero's position in the list is its place in the
    // formation.
    EXPECT_EQ(sent(kStageStart).integers("unitArr"),
              (std::vector{0, 0, static_cast<int>(party().heroes[2]), 0}));
    EXPECT_EQ(sent(kStageStart).integer("s"), 2);
}

TEST_F(Editor, ARaidAsksForBpAloneAndARefusalLeavesTheEditorOpen) {
    data().formations.setParty({.heroes = {hero(0)}});
    overfillBag();
    // No AP but one BP: the raid may start, so AP are not asked for. The full bag brings up no
    // question either.
    editPlayer([this](Personal& p) {
        p.p_ap_point = 0;
        p.p_bp_point = 1;
        p.ap_time = p.bp_time = game().serverClock.t() + 1000;
    });
    server().rewrite(kRaidStart, [](Json& reply) {
        reply = Json::object({{"error", true}, {"msg", "It has fled."}});
    });
    open(route::BattlePositionCommon{route::RaidEntry{.r_uid = 5, .bomb = true}});
    EXPECT_FALSE(driver().showsNode("sweep"));
    tap({"start"});
    EXPECT_THAT(server().lastRequest(kRaidStart), testing::StartsWith("idx=5&bomb=1&unitArr="));
    EXPECT_TRUE(driver().showsText("It has fled."));
    confirm();
    EXPECT_EQ(driver().page(), "battlePositionCommon");
}

TEST_F(Editor, OnlyWhatWasWonBeforeCanBeSwept) {
    // Chapter 1 is cleared up to its first entry alone, so stage 0 can be swept and stage 2
    // cannot. Chapter 2 has no record at all. For the tower, a floor counts as won up to and
    // including tower_clear.
    data().progress.setMyDungeon({{{.m_dungeon = 1, .m_is_clear = 1}}});
    const std::pair<route::BattleEntry, bool> cases[] = {
        {route::StageEntry{.chapter = 1, .stage = 0}, true},
        {route::StageEntry{.chapter = 1, .stage = 2}, false},
        {route::StageEntry{.chapter = 2, .stage = 0}, false},
        {route::TowerEntry{.towerFloor = 4, .tower_clear = 4}, true},
        {route::TowerEntry{.towerFloor = 5, .tower_clear = 4}, false}};
    for (const auto& [entry, sweeps] : cases) {
        open(route::BattlePositionCommon{entry});
        EXPECT_EQ(driver().showsNode("sweep"), sweeps);
    }
}

TEST_F(Editor, ASweepLeavesThePartyMarked) {
    const int member = hero(0);
    data().formations.setParty({.heroes = {member}});
    open(stage());
    tap({"sweep", "sweep_result/ok"});
    EXPECT_TRUE(data().heroes.find(member)->isbattle);
}

TEST_F(Editor, TheArenaEditorStartsABattleWithoutTestingItsCost) {
    data().formations.setParty({.heroes = {hero(0)}});
    // The same kind of entry in the arena's editor, at a cost the player could not pay. The
    // request goes out all the same.
    open(route::BattlePosition{stage(kNotOwned).entry});
    EXPECT_FALSE(driver().showsNode("sweep"));
    EXPECT_FALSE(driver().showsNode("evolution_bonus"));
    tap({"start"});
    EXPECT_EQ(server().requestCount(kStageStart), 1);
}

TEST_F(Editor, AsAFullPageItClosesToTheHomePage) {
    // Opened as a page and not as an overlay, so there is nothing beneath it to return to.
    game().navigation.movePage(stage(), fade(150));
    driver().waitPage("battlePositionCommon");
    tap({"button_close"});
    EXPECT_EQ(driver().page(), "base");
}

TEST_F(Editor, TheCloseButtonLeadsBackToTheListOrLobbyThatOpenedIt) {
    // The raid needs its flag to lead back to the list, while the other two lobbies follow from
    // the kind of entry.
    const std::pair<Route, std::string_view> cases[] = {
        {route::BattlePositionCommon{route::RaidEntry{.r_uid = 5, .fromRaidList = true}},
         "raidList"},
        {route::WorldBossPosition{route::RuinsEntry{}}, "singleRaid"},
        {route::WorldBossPosition{route::WorldBossEntry{}}, "worldBoss"}};
    for (const auto& [editor, lobby] : cases) {
        open(editor);
        driver().tap("button_close");
        driver().waitPage(lobby);
    }
}

TEST_F(Editor, TheDefenceTeamIsStoredOnlyOnceTheServerHasAcceptedIt) {
    const int front = hero(0);
    const int spare = hero(4);
    data().formations.setParty({.heroes = {front, 0, 0, 0}, .is_arena = 1});
    const Party before = party();
    const int formerPet = data().pets.arenaPet()->up_index;
    open(route::BattlePosition{});
    // Puts the spare hero in the first place, empties the second and picks the second formation,
    // all of which must stay within the editor for now.
    tap({fmt::format("hero_{}", spare), "target_1", "remove_2", "choose_formation", "entry_2"});
    tap({"pet_slot", "pets/cell_2", "wear"});
    tap({"choose_formation"});
    // Going back closes the list of formations and leaves the editor itself open, changes
    // included.
    play("back\nwait no node formations");

    server().spoil(kSaveDefence, standin::Spoil::Refuse);
    tap({"save"});
    confirm();
    // After the refusal the party, the heroes' places and the arena pet are as they were, but the
    // editor keeps its changes, so a second save can send them.
    EXPECT_EQ(party(), before);
    EXPECT_EQ(data().heroes.find(front)->s_num, 1);
    EXPECT_EQ(data().pets.arenaPet()->up_index, formerPet);

    tap({"save"});
    driver().waitPage("base");
    // Of the party only the formation changes. The defence team is kept in s_num of each hero, so
    // the heroes of the battle party and their marks stay.
    EXPECT_EQ(party(), (Party{.heroes = {front, 0, 0, 0}, .is_arena = 2}));
    EXPECT_TRUE(data().heroes.find(front)->isbattle);
    EXPECT_EQ(data().heroes.find(front)->s_num, 0);
    EXPECT_EQ(data().heroes.find(spare)->s_num, 1);
    EXPECT_EQ(sent(kSaveDefence).integers("unitArr")[1], 0);
    EXPECT_EQ(data().pets.arenaPet()->up_index, sent(kSaveDefence).integer("pet"));
    EXPECT_NE(data().pets.arenaPet()->up_index, formerPet);
}

TEST_F(Editor, ALockedPetSlotSendsNoPetAndAReplyWithoutOneKeepsTheMarks) {
    keepOpenChapters(7);
    data().formations.setParty({.is_arena = 0});
    server().rewrite(kSaveDefence, [](Json& reply) { reply.erase("pet"); });
    open(route::BattlePositionArena{});
    EXPECT_FALSE(driver().showsNode("evolution_bonus"));
    EXPECT_FALSE(driver().showsText("E6"));
    tap({"save"});
    // The field is left out, not sent as 0. The reply has none either, which must not be taken as
    // a release of the arena pet.
    EXPECT_FALSE(sent(kSaveDefence).has("pet"));
    // is_arena is 0 here and no formation was chosen, yet the request must name the first one.
    EXPECT_EQ(sent(kSaveDefence).integer("p_grp"), 1);
    EXPECT_TRUE(data().pets.arenaPet());
}

TEST_F(Editor, AStartWithTheKeptPartyNamesOnlyTheStage) {
    constexpr auto kPath = "/game/battle/goBattleNew";
    data().formations.setParty({.heroes = {hero(0)}});
    open(route::BattlePositionArena{});
    // Takes chapter and stage but no heroes, so the request says nothing about the party.
    dynamic_cast<DefencePage&>(*engine().pages.overlay()).startWithKeptParty(3, 4);
    driver().waitPage("normalBattle");
    EXPECT_THAT(server().lastRequest(kPath), testing::StartsWith("c=3&s=4&"));
    EXPECT_FALSE(sent(kPath).has("unitArr"));
}

TEST_F(Editor, TheNineShareThePetOfTheFourAndAskAboutAFullBag) {
    overfillBag();
    open(route::WorldBossPosition{route::RuinsEntry{.n_idx = 2}});
    tap({"start"});
    EXPECT_TRUE(driver().showsText("at least one hero"));
    confirm();

    // Two heroes are placed and one is taken out again, which leaves the hero in the ninth place
    // and eight empty ones. The pet is worn in this editor but stored with the party of four.
    tap({"cell_1", "target_9", "cell_2", "target_1", "remove_1", "pet_slot", "wear", "start"});
    EXPECT_TRUE(driver().showsText("Your bag is full"));
    // The refusal is set up before the question is confirmed, because confirming sends the
    // request.
    server().spoil(kRuinsStart, standin::Spoil::Refuse);
    confirm();
    const RaidSlots nine = data().formations.raidParty();
    EXPECT_EQ(std::ranges::count(nine, 0), 8);
    EXPECT_EQ(sent(kRuinsStart).integers("unitArr"), std::vector<int>(nine.begin(), nine.end()));
    EXPECT_EQ(sent(kRuinsStart).integer("pet"), party().pet);
    EXPECT_NE(party().pet, 0);
}

TEST_F(Editor, AFullBagHasRoomOnlyWhenEveryDropFitsAStack) {
    constexpr int kStacked = 1630;
    overfillBag();
    EXPECT_TRUE(hasRoomForLoot(data().items, std::array{kStacked}));
    // One drop that fits no stack is enough to need a free place. With no drops named, a full bag
    // has no room either.
    EXPECT_FALSE(hasRoomForLoot(data().items, std::array{kNotOwned, kStacked}));
    EXPECT_FALSE(hasRoomForLoot(data().items));
}

TEST_F(Editor, AWorldBossThatHasLeftTellsTheRankAndLeadsHome) {
    data().formations.setRaidParty({hero(0)});
    server().rewrite(kWorldBossStart, [](Json& reply) {
        // The reply is not an error, it merely says that the boss is closed. Its mail count must
        // still reach the player's data, although no battle begins.
        reply =
            Json::object({{"error", false}, {"open", false}, {"prev_rank", 12}, {"mailCount", 77}});
    });
    open(route::WorldBossPosition{route::WorldBossEntry{.w_idx = 2}});
    tap({"start"});
    EXPECT_FALSE(sent(kWorldBossStart).has("pet"));
    EXPECT_TRUE(driver().showsText("final rank: 12"));
    EXPECT_EQ(data().player->mailCount, 77);
    confirm();
    EXPECT_EQ(driver().page(), "base");
}

}  // namespace
}  // namespace brimhold::formation
