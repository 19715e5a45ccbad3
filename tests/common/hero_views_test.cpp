/*
 * Checks the sums and views that show a hero: item totals, the detail panel with its popups, the
 * pet skill preview and the hero list. The view tests open a view on the fixture's layer, act
 * through the driver or a short script of taps, and then read texts and nodes by name. Expected
 * texts come mostly from the game data or from the functions that format them, so they follow
 * changes to the tables.
 */
#include <gmock/gmock.h>

#include "common/heroes/hero_info.h"
#include "common/heroes/hero_list.h"
#include "common/heroes/hero_stats.h"
#include "common/heroes/pet_skill_text.h"
#include "common/heroes/skill_info.h"
#include "shell/popups/popups.h"
#include "tests/common/view_test.h"

namespace brimhold {
namespace {

using testing::EndsWith;
using HeroViewsTest = ViewTest;

TEST_F(HeroViewsTest, SumsCountAJewelOnlyWithTheItemThatHoldsIt) {
    const Specs& specs = data().specs;
    // The search result is used unchecked, so the jewel table must have a row for each stat asked
    // for here.
    const auto jewelOf = [&specs](JewelStat stat) {
        return *std::ranges::find(specs.specJewelInfo(), stat, &JewelSpec::j_stat);
    };
    const JewelSpec attack = jewelOf(JewelStat::Attack);
    const std::vector<Item> items{
        {.idx = 1,
         .unit_index = 7,
         .mindmg = 10,
         .maxdmg = 20,
         .att = 4,
         .item_put_type = EquipSlot::Weapon},
        {.idx = 2,
         .unit_index = 7,
         .item_class = ItemClass::Brown,
         .def = 2,
         .i_hp = 100,
         .odef = 3,
         .hp = 6},
        {.idx = 3, .unit_index = 8, .mindmg = 500},
        {.idx = 4, .j_item_index = 1, .item_jc = attack.j_idx},
        {.idx = 5, .j_item_index = 1, .item_jc = jewelOf(JewelStat::Stun).j_idx},
        {.idx = 6, .j_item_index = 3, .item_jc = attack.j_idx},
    };
    // Unit 7 wears items 1 and 2. The attack jewel in item 1 raises both damage ends, while the
    // one in item 3 belongs to unit 8 and stays out. Defence is 2 + 3 = 5, and i_hp goes to
    // gradeHp, apart from hp. Item 3 has damage but no weapon slot, so unit 8 counts as unarmed.
    const ItemStatSums sums = itemStatSetting(specs, items, 7);
    EXPECT_TRUE(sums.weapon);
    EXPECT_EQ(std::tuple(sums.mindmg, sums.maxdmg),
              std::tuple(10 + attack.j_value, 20 + attack.j_value));
    EXPECT_EQ(std::tuple(sums.att, sums.def, sums.hp, sums.gradeHp), std::tuple(4, 5, 6, 100));
    EXPECT_FALSE(itemStatSetting(specs, items, 8).weapon);
}

TEST_F(HeroViewsTest, TheDetailPanelRefreshesThePartyAndGetsTheBackKeyBackFromItsPopups) {
    const int leader = data().heroes.all().front().unit_idx;
    // Clearing the marks before the party is set leaves them out of date, so isbattle can only be
    // true afterwards if opening the panel has refreshed it.
    data().heroes.markParty({});
    data().formations.setParty({.heroes = {0, leader}});
    heroInfo2(layer, leader);
    const Hero hero = data().heroes.find(leader).value();
    EXPECT_TRUE(hero.isbattle);
    EXPECT_EQ(driver().textOf("damage"), damageRangeText(heroStats(data(), hero)));

    driver().tap("hero_detail/skill_" + std::to_string(hero.skills[0].skill));
    EXPECT_THAT(driver().textOf("skill_info/title"),
                EndsWith("  Lv." + std::to_string(hero.skills[0].lv)));
    play("tap 20 600\n wait no node skill_info");
    // The story is closed once by its button and once by the back key. The panel must survive both
    // and then close on a back press of its own, with no confirm popup raised on the way.
    play("tap story\n tap hero_story/button_close\n tap story\n back\n wait no node hero_story");
    EXPECT_TRUE(driver().showsNode("hero_detail"));
    play("back\n wait no node hero_detail");
    EXPECT_EQ(game().popups.confirmCount(), 0);
}

TEST_F(HeroViewsTest, WhatTheGameDataLacksOpensNothing) {
    EXPECT_FALSE(heroInfo2(layer, -1));
    EXPECT_FALSE(heroStory(layer, 9999));
    EXPECT_FALSE(skillInfo(game(), {.skill = 1, .lv = 9999}));
    EXPECT_FALSE(petSkillInfo(layer, {.skill = 9999, .lv = 1}, 0));
}

TEST_F(HeroViewsTest, ThePreviewStepsFromZeroToFiveAtLevelThirty) {
    const SkillLevel skill{.skill = 1, .lv = 30};
    ASSERT_TRUE(petSkillInfo(layer, skill, 0, PetSkillView::Preview));
    // A step to the left of zero stays at zero, and a tap beside the popup leaves the preview
    // open. Six presses to the right then stop at five.
    play("tap button_left_01\n tap 20 600");
    EXPECT_EQ(driver().textOf("step"), "+ 0");
    EXPECT_THAT(driver().textOf("pet_skill_info/title"), EndsWith("  Lv.30"));

    for (int press = 0; press < 6; ++press) {
        driver().tap("button_right_01");
    }
    EXPECT_THAT(driver().textOf("pet_skill_info/title"), EndsWith("  Lv.30 (+5)"));
    EXPECT_EQ(driver().textOf("description"), string_change(data().specs, skill, 5));
    play("back\n wait no node pet_skill_info");
}

TEST_F(HeroViewsTest, AHeroListMayBeRebuiltByItsOwnTap) {
    std::vector<Hero> heroes = data().heroes.all();
    const int second = heroes.at(1).unit_idx;
    Handle<HeroList> list;
    // The lambda takes the list by reference because the handle is only filled afterwards. Its
    // call to show() rebuilds the rows while the tap on one of them is still being handled. The
    // rotation moves the second hero to the front, so the selection must end at index 0.
    const auto reorder = [&](const Hero& hero) {
        std::rotate(heroes.begin(), heroes.begin() + 1, heroes.end());
        list->show(heroes, hero.unit_idx);
    };
    list = layer->add<HeroList>(game(),
                                HeroListOptions{.area = {0, 60, 120, 620}, .onSelect = reorder});
    list->show(heroes);
    EXPECT_EQ(list->selected(), nullptr);

    driver().tap("hero_" + std::to_string(second));
    EXPECT_EQ(list->selectedIndex(), 0);
    EXPECT_EQ(list->selected()->unit_idx, second);
}

}  // namespace
}  // namespace brimhold
