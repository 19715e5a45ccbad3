/*
 * Checks the combat figures of heroes, monsters, castle defenders and arena opponents against sums
 * worked out by hand. Hero 1 of the sample account is put alone into a slot, given items or
 * evolved, and its built stats are compared; defenders and opponents are built from the game data
 * and the records they bring along. Buffed figures are rounded up to whole numbers, so tiny
 * floating-point excesses show in the expected values.
 */
#include "data/stats/lineups.h"
#include "tests/data/device.h"

namespace brimhold {
namespace {

using namespace sample;
using testing::ElementsAre;

// The first formation buffs attack by 50 %, defence by 10 %, HP by 25 % and the critical rating by
// 2.5. The second has only accuracy, by 20, in its first slot.
class Stats : public Device {
protected:
    // Slots count from 1 here but from 0 in the party. Slot 4 buffs just the critical rating,
    // which makes it the neutral place for checking attack, defence and HP.
    CombatStats inSlot(int slot, FormationUse use = FormationUse::Battle) {
        PartySlots party{};
        party.at(slot - 1) = 1;
        return battleUnitSet(*data, party, use).at(slot - 1).value();
    }

    void evolve(int step) {
        data->heroes.setUnit(records<Hero>(hero(1).set("u_buildup_lv", step)));
    }
};

TEST_F(Stats, DamageBoundsDependOnWhetherAWeaponIsWorn) {
    data->items.setItem(
        records<Item>(item(1, kArmour, R"({"unit_index":1,"att":15,"maxdmg":50})")));
    // Without a weapon the lower bound starts from 80, not 101, and the armour's maxdmg 50 is left
    // out.
    EXPECT_EQ(inSlot(4).s_att_min, 80 + 15);
    EXPECT_EQ(inSlot(4).s_att_max, 101 + 15);

    data->items.setItem(
        records<Item>(item(2, kSword, R"({"unit_index":1,"mindmg":10,"maxdmg":20})")));
    // The sword makes the armour's damage count too, 50 + 20 = 70 on the upper bound. The armour
    // is still there because setItem adds to the stored items.
    EXPECT_EQ(inSlot(4).s_att_min, 101 + 10 + 15);
    EXPECT_EQ(inSlot(4).s_att_max, 101 + 70 + 15);
}

TEST_F(Stats, OnlyWornItemsAndTheirJewelsCount) {
    data->items.setItem(records<Item>(Json::list({
        item(1, kArmour,
             R"({"unit_index":1,"upgrade":1,"i_hp":100,"def":10,"odef":5,"special":3})"),
        item(2, kArmour, R"({"unit_index":1,"upgrade":9,"i_hp":100})"),
        item(3, kAttackJewel, R"({"j_item_index":1})"),
        item(4, kGaugeJewel, R"({"j_item_index":1})"),
        item(5, kGaugeJewel, R"({"j_item_index":2})"),
        item(6, kArmour, R"({"hp":999})"),
        item(7, kGaugeJewel, R"({"j_item_index":6})"),
    })));
    const CombatStats stats = inSlot(4);
    // Grade 1 scales to 110 %: a def of 10 becomes 11, but 100 * 1.1 lies a hair above 110 in
    // floating point and is rounded up to 111. Grade 9 has no upgrade row, so the second armour's
    // i_hp adds nothing.
    EXPECT_EQ(stats.s_hp, (StatPool{611, 611}));
    EXPECT_EQ(stats.s_def, 1000 + 11 + 5);
    EXPECT_EQ(stats.s_att_max, 121);
    // The jewels in both worn armours add 2 each, the one in the unworn item 6 nothing.
    EXPECT_EQ(stats.r_acp, 4);
    EXPECT_THAT(stats.special, ElementsAre(3));
}

TEST_F(Stats, EachSlotOfTheChosenFormationBuffsItsOwnHero) {
    // 80 * 1.5 = 120, and 101 * 1.5 = 151.5 is rounded up. The arena below uses the second
    // formation, where 90 + 20 = 110.
    EXPECT_EQ(inSlot(1).s_att_min, 120);
    EXPECT_EQ(inSlot(1).s_att_max, 152);
    EXPECT_EQ(inSlot(2).s_def, 1100);
    EXPECT_EQ(inSlot(3).s_hp, (StatPool{625, 625}));
    EXPECT_EQ(inSlot(4).s_cri, 42.5);
    EXPECT_EQ(inSlot(1, FormationUse::Arena).s_hit, 110);

    data->formations.setParty({.is_battle = 7});
    EXPECT_EQ(inSlot(2).s_def, 1100) << "a formation that is gone counts as the first";
}

TEST_F(Stats, EvolutionAddsItsBonusAndStrengthensTheSlot) {
    evolve(2);
    EXPECT_EQ(inSlot(2).s_def, 1151) << "0.1 + 0.05 is a little more than 0.15";
    // (500 + 300) * 1.25 = 1000: the HP from evolution joins before the slot's factor is applied.
    EXPECT_EQ(inSlot(3).s_hp.maximum, 1000);
    EXPECT_EQ(inSlot(3).s_def, 1000);

    // conquerUnitSet applies the slot's 10 % but neither evolution bonus.
    const CombatStats attacker = conquerUnitSet(*data, {0, 1, 0, 0}, 1).at(1).value();
    EXPECT_EQ(attacker.s_def, 1100);
    EXPECT_EQ(attacker.s_hp.maximum, 500);

    evolve(3);
    EXPECT_EQ(inSlot(2).s_def, 1100) << "beyond both tables there is no bonus";
}

TEST_F(Stats, EvolutionDoesNotStrengthenTheOtherSlotBuffs) {
    const auto buffed = [owned = data->heroes.find(1).value()](SlotStat stat, double strength) {
        return buildCombatStats(owned, {.slot = {.position_stat = stat, .default_per = strength},
                                        .partyEvolution = {.e_att = 50, .e_def = 50, .e_hp = 50}});
    };
    // 80 * 1.11 = 88.8 and 30 * 1.25 = 37.5 are rounded up. The 50s from evolution would change
    // these sums at once if they were added.
    EXPECT_EQ(buffed(SlotStat::Mp, 0.11).s_mp, (StatPool{89, 89}));
    EXPECT_EQ(buffed(SlotStat::Mp, 0.11).s_def, 1000);
    EXPECT_EQ(buffed(SlotStat::Speed, 0.25).s_acp, (ActionPace{38, 38}));
    EXPECT_EQ(buffed(SlotStat::CriticalDamage, 2.5).s_fatal, 2.5);
    EXPECT_EQ(buffed(SlotStat::Dodge, 30).s_dodge, 30);
}

TEST_F(Stats, NineHeroesHaveNoFormationAndKeepTheirPlaces) {
    evolve(2);
    // Hero 77 does not exist and leaves its slot empty like the 0. The 800 below is 500 + 300
    // without a slot factor.
    const Lineup lineup = battleUnitSet(*data, RaidSlots{0, 1, 77});
    ASSERT_EQ(lineup.size(), 9U);
    EXPECT_FALSE(lineup[0] || lineup[2]);
    EXPECT_EQ(lineup[1]->s_num, 2);
    EXPECT_EQ(lineup[1]->s_def, 1000);
    EXPECT_EQ(lineup[1]->s_hp.maximum, 800);
}

TEST_F(Stats, HeroesOwnTheirSkillsWhileMonstersShareThem) {
    const SkillList own = inSlot(1).skillU;
    ASSERT_THAT(own, ElementsAre(testing::NotNull(), nullptr, testing::NotNull()));
    EXPECT_NE(own[0], inSlot(1).skillU[0]);

    MonsterSkills skills(data->specs);
    const Json record = json(R"({"s_img":"M_Orc","b_job":3,"s_lv":"4","s_hp":["70","90"],
                                 "skillArr":[{"skill":"101","lv":1},{"skill":5,"lv":1}]})");
    const auto first = fromJson<Monster>(record);
    EXPECT_EQ(first.s_job, Job::Thief);
    EXPECT_EQ(first.s_hp, (StatPool{70, 90}));
    const SkillList shared = skills.getSkillMonsterSpec(first.skillArr);
    // The same skill objects are handed out again, so a changed delay would stay in them; asking
    // for the list once more is what puts it back to the skill's 300.
    shared.at(0)->s_copy_delay = 0;
    EXPECT_EQ(skills.getSkillMonsterSpec(first.skillArr), shared);
    EXPECT_EQ(shared[0]->s_copy_delay, 300);
}

TEST_F(Stats, ADefenderGrowsFromItsKindWithFixedValuesAndUnscaledItems) {
    CastleDefender defender{
        .unit = fromJson<Hero>(hero(9, R"({"u_lev":1,"u_skill1_lv":2})")),
        .position = {.position_stat = SlotStat::Defence, .position_grade = 1, .p_level = 1},
        .item = {fromJson<Item>(item(1, kArmour, R"({"upgrade":1,"def":100,"i_hp":100})"))},
        .jewel = {1, 99}};
    EXPECT_EQ(conquerCharacterSet(data->specs, defender)->s_def, 2000);

    defender.unit.u_lev = 10;
    const CombatStats stats = conquerCharacterSet(data->specs, defender).value();
    EXPECT_EQ(stats.s_def, 2200);
    // Nine levels above the first add 9 * 50 to 500 HP and 9 * 10 to 100 attack. Jewel 99 has no
    // row and adds nothing.
    EXPECT_EQ(stats.s_hp.maximum, 950 + 111);
    EXPECT_EQ(stats.s_att_max, 190 + 20);
    // These values are fixed for a defender and differ from the kind's 40, 90, 10 and 12.
    EXPECT_EQ(std::tuple(stats.s_cri, stats.s_hit, stats.s_counter, stats.s_image_num),
              std::tuple(0, 1, 5, 5));
    ASSERT_EQ(stats.skillU.size(), 1U);
    EXPECT_EQ(stats.skillU[0]->s_skill_lv, 2);

    defender.unit.u_idx = 99;
    EXPECT_FALSE(conquerCharacterSet(data->specs, defender));
}

TEST_F(Stats, ADefendersKindIsAPlaceAndAnArenaOpponentsAnIndex) {
    Json reply = loginDataWithSpecs();
    setSpec(reply, "Unit", R"(["s_idx","s_name"])", R"([[2,"First"],[1,"Second"]])");
    logIn(reply);
    // The same u_idx of 1 means the first row here, but the row whose s_idx is 1 for an arena
    // opponent.
    EXPECT_EQ(conquerCharacterSet(data->specs, {.unit = fromJson<Hero>(hero(9))})->s_name, "First");
    auto opponent = fromJson<ArenaOpponent>(Json::object({{"unit", hero(9)}}));
    setArena(data->specs, opponent);
    EXPECT_EQ(opponent.unit.at(0).s_name, "Second");
}

TEST_F(Stats, AnArenaOpponentIsBuiltFromTheGameDataAndItsOwnItems) {
    Json monster = json(R"({
        "unit": [{"unit_idx":50,"u_idx":1,"u_lev":3,"s_num":2,"s_cri":999},
                 {"unit_idx":51,"u_idx":99}, {"unit_idx":52,"u_idx":1,"u_lev":1,"s_num":0}],
        "position": {"7":{}, "3":{"position_stat":8,"position_grade":1,"p_level":2}}})");
    monster.set(
        "item",
        Json::list({item(1, kSword, R"({"unit_index":50,"upgrade":1,"mindmg":100,"acp":12})"),
                    item(2, kAttackJewel, R"({"j_item_index":1})")}));

    auto opponent = fromJson<ArenaOpponent>(monster);
    setArena(data->specs, opponent);
    const auto fighters = battleArenaSet(data->specs, opponent);
    // Unit 51 has no kind and drops out. The s_cri of 999 sent along gives way to the kind's 40.
    ASSERT_THAT(each(fighters, &CombatStats::unit_idx), ElementsAre(50, 52));
    EXPECT_EQ(fighters[0].s_cri, 40);
    // Level 3 gives 100 + 2 * 10, the sword's 100 at grade 1 gives 111 and the jewel 20. The
    // sword's acp is not scaled: 30 + 12 = 42.
    EXPECT_EQ(fighters[0].s_att_min, 120 + 111 + 20);
    EXPECT_EQ(fighters[0].s_acp, (ActionPace{42, 42}));
    EXPECT_THAT(each(fighters, &CombatStats::s_hit), ElementsAre(110, 90));
}

}  // namespace
}  // namespace brimhold
