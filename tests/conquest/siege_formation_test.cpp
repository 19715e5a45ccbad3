#include "shell/time/server_clock.h"
#include "tests/conquest/siege_test.h"
#include "texts/battle_position.h"

namespace brimhold::conquest {
namespace {

namespace words = text::battle_position;
using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;
using testing::StartsWith;

using SiegeFormation = SiegeTest;

TEST_F(SiegeFormation, EachOfEightPresetsKeepsItsOwnHeroesPetAndFormation) {
    const Party stageParty = data().formations.party();
    openFormation(neighbour::kHeroes);
    EXPECT_THAT(data().conquest.guildPosition(), testing::AllOf(SizeIs(8), Each(SiegePreset{})));

    // Hero cells and targets count from 1 but positionArr counts from 0, so target_3 fills index
    // 2. Going back from the first preset wraps round to number 8, and going on from there returns
    // to the first.
    play("tap cell_1\ntap target_3\ntap presets/previous");
    EXPECT_EQ(driver().textOf("presets/number"), "8");
    EXPECT_FALSE(driver().showsNode("remove_3"));
    play("tap cell_2\ntap target_1\ntap choose_formation\ntap entry_2");
    play("tap pet_slot\ntap pets/cell_1\ntap wear\ntap presets/next");
    EXPECT_TRUE(driver().showsNode("remove_3"));
    EXPECT_FALSE(driver().showsNode("pet_card"));
    EXPECT_EQ(driver().textOf("formation"), game().texts(words::kBasicFormation));

    // Only the first and last presets were edited, so entries 0 and 7 must each hold their own
    // choices. The first never had a formation chosen and keeps number 1.
    const std::vector<SiegePreset> presets = data().conquest.guildPosition();
    EXPECT_THAT(presets[0].positionArr, ElementsAre(0, 0, testing::Ne(0), 0));
    EXPECT_EQ(std::pair(presets[0].petIdx == 0, presets[0].positionNum), std::pair(true, 1));
    EXPECT_THAT(presets[7].positionArr, ElementsAre(testing::Ne(0), 0, 0, 0));
    EXPECT_EQ(std::pair(presets[7].petIdx == 0, presets[7].positionNum), std::pair(false, 2));
    // The party used outside the war is compared as JSON with the copy taken before the edits,
    // since sieges must not change it.
    EXPECT_EQ(toJson(data().formations.party()), toJson(stageParty));

    // A selection ends with a tab and with another preset, however quickly they follow.
    for (const char* control : {"tab_0", "presets/next"}) {
        play("tap cell_1\nwait node targets");
        driver().tap(control);
        EXPECT_FALSE(driver().showsNode("targets")) << control;
    }
    play("back\nwait page base");
}

TEST_F(SiegeFormation, APetWithAWideIdIsChosenAndKept) {
    Pet pet = data().pets.all().front();
    // The index is larger than 32 bits can hold (4,294,967,295 at most), so any narrowing between
    // the list, the window and the preset would change it.
    pet.up_index = 5'000'000'000;
    pet.pet_class = 8;
    data().pets.setPet(pet);
    openFormation(neighbour::kHeroes);
    play("tap pet_slot\ntap pets/cell_1\ntap wear");
    EXPECT_EQ(data().conquest.guildPosition().front().petIdx, pet.up_index);
}

TEST_F(SiegeFormation, WhatThePlayerNoLongerHasLeavesThePreset) {
    // One hero is owned; the other hero, the pet and the formation number are not. Opening the
    // window is enough to put the unknown ones back to their defaults while the owned hero keeps
    // its slot.
    prepare({.positionArr = {heroId(0), 987654, 0, 0}, .petIdx = 987654, .positionNum = 99});
    openFormation(neighbour::kHeroes);
    EXPECT_EQ(data().conquest.guildPosition().front(), SiegePreset{.positionArr = {heroId(0)}});
}

TEST_F(SiegeFormation, ARestingHeroCountsDownListsLastAndHoldsUpTheStart) {
    const Id hero = heroId(0);
    prepare({.positionArr = {0, 0, hero, 0}});
    openFormation(neighbour::kHeroes, {{hero, game().serverClock.t() + 127}});
    // The rest ends 127 seconds ahead, which is 2 : 07, so reaching 2 : 05 shows that the mark
    // counts down.
    driver().waitUntil("2 : 05", [this] { return driver().textOf("mark_3") == "2 : 05"; });
    EXPECT_FALSE(driver().showsNode(fmt::format("cell_1/hero_{}", hero)));
    driver().tap("start");
    EXPECT_TRUE(shows(words::kHeroResting));
    // Suspending for 120 of the remaining 125 seconds checks that the countdown follows the clock
    // and not the frames drawn. The last few seconds then run out in the open window.
    play("back\nsuspend 120\nwait text \"0 : 00\"\nwait no node mark_3/rest");

    play("tap presets/next\ntap start");
    EXPECT_TRUE(shows(words::kEmptyParty));
    EXPECT_EQ(server().requestCount(kSiegeStart), 0);

    // The refusal applies to one request, so the second tap on start goes through and leads to the
    // battle page.
    server().spoil(kSiegeStart, standin::Spoil::Refuse);
    play("back\ntap presets/previous\ntap start\ntap button_ok");
    EXPECT_THAT(server().lastRequest(kSiegeStart),
                StartsWith(fmt::format("unitArr=[0,0,{},0]&t_ucc_idx={}&", hero,
                                       castleAt(neighbour::kHeroes).ucc_idx)));
    play("tap start\nwait page ctfMonsterBattle");
}

TEST_F(SiegeFormation, ACastleWithoutGarrisonFallsAtOnceAndItsHolderHearsOfIt) {
    struct Case {
        standin::Spot castle;
        bool held;
        std::string line;
        std::vector<int> noticesSoFar;
        std::string name = "Crowkeep";
    };
    // The order matters: the first siege of the bare wall takes it from level 1 to 0, and only
    // then can the second take the castle. Notices add up over the cases, hence {2} and then {2,
    // 3}.
    const std::vector<Case> cases{
        {neighbour::kEmpty, false, "(Abandoned Castle is yours now)", {}, ""},
        {neighbour::kBareWall, true, "(Wall Lv.1 => 0)", {2}},
        {neighbour::kBareWall, true, "(Crowkeep is yours now)", {2, 3}}};
    int place = 0;
    for (const Case& siege : cases) {
        prepare({.positionArr = {heroId(place++)}});
        castleName = siege.name;
        openFormation(siege.castle);
        // An abandoned castle has no holder to be told, so no reply is redirected for it.
        if (siege.held) {
            hearAsDefender();
        }
        driver().tap("start");
        driver().waitText(siege.line);
        EXPECT_EQ(noticesHeard(), siege.noticesSoFar);
        play("back\nwait page ctfBattle");
        const auto map = game().navigation.current_scene().back().as<route::CtfBattle>();
        // The coordinates are the lastBattlePos that openFormation put in the target, so the map
        // reopens where the player left it.
        EXPECT_EQ(std::tuple(map.fromBattle, map.last_x, map.last_y), std::tuple(true, 16, 490));
    }
}

}  // namespace
}  // namespace brimhold::conquest
