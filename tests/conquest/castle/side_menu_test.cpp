/*
 * Covers the menu beside the war map, where a player places heroes, a pet or hired monsters,
 * renames the castle and picks another from a list. Two plain tests check the order of heroes and
 * the rules for names; the others tap through the menu of a logged-in client. Placing is only a
 * draft until deploy is tapped and the server agrees, so the tests compare the slots with the
 * marks on the map, the last request and the server's own castle.
 */
#include "conquest/castle/castle_rules.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/popups/popups.h"
#include "tests/conquest/castle/castle_test.h"
#include "tests/support/each.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;
using standin::Context;
using testing::ElementsAre;
using testing::StartsWith;

TEST(CastleRules, HeroesAreOrderedByLevelThenClassThenJob) {
    // The input is in reverse of the expected order. Level comes first, so hero 4 leads in spite
    // of the lowest class; class 3 goes before class 2; and between heroes 2 and 3, equal in both,
    // the Thief precedes the Warrior.
    const std::vector<Hero> heroes{
        {.unit_idx = 1, .u_lev = 5, .s_job = Job::Cleric, .s_class = 2},
        {.unit_idx = 2, .u_lev = 5, .s_job = Job::Warrior, .s_class = 3},
        {.unit_idx = 3, .u_lev = 5, .s_job = Job::Thief, .s_class = 3},
        {.unit_idx = 4, .u_lev = 6, .s_job = Job::Warrior, .s_class = 1}};
    EXPECT_THAT(each(sortedForDeployment(heroes), &Hero::unit_idx), ElementsAre(4, 3, 2, 1));
}

TEST(CastleRules, ANameWeighsAtMostTenAndIsNeverEmpty) {
    struct Case {
        bool platformMarket;
        std::string_view name;
        std::optional<TextFault> fault;
    };
    // The first entry names its type so that the whole list takes it. Five Hangul syllables weigh
    // 10 and fit, a sixth makes 12. A blank is refused on the platform market, and elsewhere in "7
    // 가" but not in "My keep".
    for (const Case& each : {Case{true, "가나다라마", {}},
                             {true, "가나다라마바", TextFault::TooLong},
                             {true, "Abcdefghij", {}},
                             {true, "Abcdefghijk", TextFault::TooLong},
                             {true, "My keep", TextFault::NotAllowed},
                             {true, "", TextFault::Empty},
                             {false, "", TextFault::Empty},
                             {false, "My keep", {}},
                             {false, "7 가", TextFault::NotAllowed}}) {
        EXPECT_EQ(validateText(each.name, castleNameRules(each.platformMarket), {}), each.fault)
            << each.name;
    }
}

class SideMenuTest : public CastleTest {
protected:
    // The hero at this place of the row.
    Id hero(int place) { return sortedForDeployment(data().heroes.all()).at(place - 1).unit_idx; }
    // An X for each hero slot that holds someone.
    std::string slots() {
        // Heroes in the second and third slot alone give "-XX-".
        std::string filled;
        for (int slot = 1; slot <= 4; ++slot) {
            filled += showsNode(fmt::format("slot_{}/level", slot)) ? 'X' : '-';
        }
        return filled;
    }
};

TEST_F(SideMenuTest, HeroesAndAPetArePlacedMovedAndSent) {
    enterWar();
    tapCastle(kHome);
    // Placing hero 1 a second time moves it, which empties slot 1. Putting hero 3 on slot 2 then
    // pushes hero 2 out.
    play("tap hero_1\ntap slot_1\ntap hero_2\ntap slot_2\ntap hero_1\ntap slot_3");
    EXPECT_EQ(slots(), "-XX-");
    play("tap hero_3\ntap slot_2");
    EXPECT_FALSE(showsNode("hero_2/slotted"));
    EXPECT_TRUE(showsNode("hero_1/slotted") && showsNode("hero_3/slotted"));

    // Without a selection a slot is emptied; a second tap and another list both end the selection.
    play("tap hero_4\ntap slot_4\ntap hero_5\ntap hero_5\ntap slot_4");
    // Neither a hero in the pet's slot nor a pet in a hero's slot is accepted, so the slots stay
    // as they were.
    play("tap hero_5\ntap slot_pet\ntap kind\ntap slot_1\ntap pet_1\ntap slot_1");
    EXPECT_EQ(slots(), "-XX-");
    EXPECT_FALSE(showsNode("slot_pet/level"));
    // The pet is not tapped again, so this works only if its selection has survived the tap on the
    // wrong slot.
    play("tap slot_pet\ntap formation\ntap kind");
    EXPECT_EQ(textOf("slot_pet/upgrade"), "+2");
    EXPECT_EQ(textOf("stat_1") + textOf("bonus_1"), "MP+ 5.5%");
    EXPECT_EQ(textOf("stat_4") + textOf("bonus_4"), "Attack+ 11%");
    // Nothing has been sent yet, so the map must not show defenders.
    EXPECT_FALSE(showsNode("land/defenders"));

    // Empty slots are sent as a bare 0 and heroes as quoted ids, in slot order. The single tap on
    // the formation has made p_grp 2.
    tap("deploy");
    EXPECT_THAT(
        server().lastRequest(path("deploy")),
        StartsWith(fmt::format("ucc_idx={}&unit_idx=[0,\"{}\",\"{}\",0]&up_idx={}&p_grp=2&",
                               indexOf(kHome), hero(3), hero(1), data().pets.all()[0].up_index)));
    driver().step();
    EXPECT_TRUE(showsNode("hero_1/deployed") && showsNode("land/defenders"));
    EXPECT_FALSE(showsNode("slotted") || showsNode("hero_2/deployed"));
    // The filter leaves out heroes who are deployed, so hero 2, who was pushed out, stays in the
    // row.
    tap("filter");
    EXPECT_FALSE(showsNode("hero_1") || showsNode("hero_3"));
    EXPECT_TRUE(showsNode("hero_2"));

    // The dragon hall must know who guards the castle.
    play("back\nback\nwait page base");
    EXPECT_THAT(data().conquest.guards, ElementsAre(data().pets.all()[0].up_index));
}

TEST_F(SideMenuTest, ADefenderLeavesAnotherCastleOnlyOnceTheServerAgrees) {
    enterWar([](Context& c) {
        ServerCastle& outpost = take(c, kOutpost);
        // Four heroes and a pet make the five defenders counted below.
        outpost.unit = {c.account.heroes[0].unit_idx, c.account.heroes[1].unit_idx,
                        c.account.heroes[2].unit_idx, c.account.heroes[3].unit_idx};
        outpost.up_idx = c.account.pets[0].up_index;
    });
    // Ends with a second tap on the kind button, so the row shows heroes again the next time this
    // runs.
    const auto moveHome = [this] {
        tapCastle(kHome);
        play("tap hero_1\ntap slot_1\ntap kind\ntap pet_1\ntap slot_pet\ntap kind");
        tap("deploy");
    };
    // Expects an open menu, closes it to reach the outpost on the map, and leaves no menu open, as
    // moveHome needs.
    const auto outpostsDefenders = [this] {
        tap("side_menu/close");
        tapCastle(kOutpost);
        const auto count = std::ranges::count(slots(), 'X') + int{showsNode("slot_pet/level")};
        tap("side_menu/close");
        return count;
    };
    // The refusal is spent on the first deploy; the second goes through and takes one hero and the
    // pet away, leaving 5 - 2 = 3.
    refuse("deploy");
    moveHome();
    EXPECT_TRUE(showsRefusal());
    driver().back();
    EXPECT_EQ(outpostsDefenders(), 5);

    moveHome();
    EXPECT_EQ(outpostsDefenders(), 3);
}

TEST_F(SideMenuTest, MonstersTakeTheHeroesPlaceUntilTheyAreDismissed) {
    enterWar([](Context& c) {
        // Home already belongs to the player, so take just gives access to it here.
        take(c, kHome).unit[1] = c.account.heroes[0].unit_idx;
        take(c, kHome).up_idx = c.account.pets[0].up_index;
    });
    const auto gold = player().p_gold;
    tapCastle(kHome);
    // This walk through the offers ends on the monsters of level 80 that cost 20,000 gold.
    play("tap garrison\ntap previous\ntap next\ntap next\ntap next\ntap previous");
    tap("buy");
    EXPECT_EQ(player().p_gold, gold - 20'000);
    EXPECT_TRUE(shows(words::kBought));
    // The offer just bought has no buy button, and it is back as soon as another is shown.
    play("tap previous\nwait node buy\ntap garrison_popup/close");
    EXPECT_EQ(textOf("slot_4/level"), "lv.80");
    EXPECT_TRUE(showsNode("land/garrison"));
    EXPECT_FALSE(showsNode("land/defenders"));
    EXPECT_FALSE(showsNode("formation") || showsNode("deployed") || showsNode("slot_pet/level"));

    // The pet attempt comes last because it leaves the row showing pets. The requests counted
    // afterwards prove that the client stops all four by itself.
    for (const char* attempt : {"tap hero_1", "tap slot_2", "tap deploy", "tap kind\ntap pet_1"}) {
        play(attempt);
        EXPECT_TRUE(shows(words::kWithdraw3)) << attempt;
        driver().back();
    }
    EXPECT_EQ(requests("deploy"), 0);

    // Dismissing monsters uses the same request as sending heroes, so a refused one has to leave
    // all four in place.
    refuse("deploy");
    tap("slot_1");
    tap("button_ok");
    EXPECT_TRUE(showsRefusal());
    EXPECT_EQ(slots(), "XXXX");
    // A tap on one slot dismisses the whole garrison, after which the formation can be chosen
    // again.
    play("back\ntap slot_1");
    tap("button_ok");
    EXPECT_EQ(slots(), "----");
    EXPECT_TRUE(showsNode("formation"));
    driver().step();
    EXPECT_FALSE(showsNode("land/garrison"));
    EXPECT_EQ(onServer(kHome).md_idx, 0);
}

TEST_F(SideMenuTest, TheRowIsDraggedOrWheeledBetweenItsEndsWithoutSelecting) {
    enterWar();
    tapCastle(kHome);
    const auto middleOf = [this](const char* node) {
        return driver().find(node)->localToContent();
    };
    const Point start = middleOf("hero_1");
    // Pulling the row to the right at its start must not open a gap of more than 19.2 pixels.
    driver().drag(start, start + Point{200, 0});
    EXPECT_LE(middleOf("hero_1").x, start.x + 19.2F);
    engine().input.wheel(start, 99);
    // Allows 141 to 159 pixels from the middle of the row to the last hero. The same end reached
    // by dragging may lie anywhere up to 181.
    EXPECT_NEAR(middleOf("hero_12").x - middleOf("hero_row").x, 141 + 9, 9);
    engine().input.wheel(start, -99);
    EXPECT_NEAR(middleOf("hero_1").x, start.x, 19.2);

    // One drag of 300 pixels may not reach the end, so three are made. None of them may count as a
    // tap on the hero under the finger.
    for (int drags = 0; drags < 3; ++drags) {
        driver().drag(start + Point{300, 0}, start);
    }
    EXPECT_NEAR(middleOf("hero_12").x - middleOf("hero_row").x, 141 + 20, 20);
    EXPECT_FALSE(showsNode("selected"));
    tap("hero_12");
    EXPECT_TRUE(showsNode("hero_12/selected"));
}

TEST_F(SideMenuTest, TheTruceAndTheHeroesRestRunOnTheClock) {
    enterWar([](Context& c) {
        for (const auto& hero : c.account.heroes) {
            warOf(c).restsUntil[hero.unit_idx] = c.now + 1500;
        }
    });
    tapCastle(kHome);
    // Of the 1500 seconds of rest just under 300 are left, hence "4:". The truce still shows nine
    // minutes, and another 600 seconds end both.
    play("suspend 1200\nwait 100");
    EXPECT_THAT(textOf("truce/countdown"), StartsWith("9:"));
    EXPECT_THAT(textOf("hero_1/rest"), StartsWith("4:"));
    play("suspend 600\nwait 100");
    EXPECT_FALSE(showsNode("truce") || showsNode("rest"));
}

TEST_F(SideMenuTest, OnlyAnAcceptedNameReachesThePlateAndTheList) {
    enterWar();
    tapCastle(kHome);
    // The popup closes whichever button is tapped and whatever was typed. The field starts empty,
    // since typing nothing and confirming is reported as an empty name.
    const auto rename = [this](std::string_view name, std::string_view button) {
        play("tap rename\ntap name_field");
        driver().type(name);
        tap(button);
        EXPECT_FALSE(showsNode("rename_popup"));
    };
    rename("Fort", "cancel");
    rename("", "ok");
    EXPECT_TRUE(shows(words::kNameEmpty));
    driver().back();
    // Neither the cancelled nor the empty name may reach the server.
    EXPECT_EQ(requests("change_name"), 0);

    refuse("change_name");
    rename("Fort", "ok");
    EXPECT_TRUE(showsRefusal());
    driver().back();
    // A refused name leaves the old one on the plate.
    EXPECT_EQ(textOf("castle_name"), "(16,490) Homestead");

    rename("달빛성", "ok");
    EXPECT_EQ(textOf("castle_name"), "(16,490) 달빛성");
    tap("castles");
    EXPECT_EQ(textOf("castle_list/name"), "달빛성");
    EXPECT_EQ(onServer(kHome).givenName, "달빛성");
}

TEST_F(SideMenuTest, TheCastleListMovesTheMap) {
    constexpr Spot kFarOff{16, 486};
    enterWar([=](Context& c) { take(c, kFarOff); });
    tapCastle(kHome);
    tap("castles");
    // The list takes the place of the castle's popup, with the castle it was opened from
    // highlighted.
    EXPECT_FALSE(showsNode("castle_popup"));
    EXPECT_TRUE(showsNode("cell_1/row_bright"));
    EXPECT_EQ(textOf("cell_2/place"), "[16,486]");
    // Choosing a castle closes the menu and moves the map until that castle lies at (480, 320), so
    // a tap on this point must open it.
    play("tap castle_list/cell_2\nwait no node side_menu\ntap 480 320\nwait 400");
    EXPECT_THAT(textOf("castle_name"), StartsWith("(16,486)"));
    EXPECT_FALSE(showsNode("castle_list"));
}

}  // namespace
}  // namespace brimhold::conquest
