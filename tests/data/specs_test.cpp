/*
 * Checks how the game data tables are read, looked up and kept. The fixture tests start with the
 * sample tables already saved; they query them, log in again with altered tables or damage the
 * saved files, and then look at the look-ups, the list of unreadable files and the version that a
 * login sends.
 */
#include "core/fields.h"
#include "tests/data/device.h"

namespace brimhold {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using GameData = Device;

TEST_F(GameData, LookUpsFollowTheirOwnRules) {
    const Specs& specs = data->specs;
    // itemInfo takes a place counted from 1, getItemSpec the item_idx: the blade is the sixth row
    // but has id 660.
    EXPECT_EQ(specs.itemInfo(6)->item_idx, sample::kCraftingBlade);
    EXPECT_EQ(specs.getItemSpec(6), nullptr);
    EXPECT_EQ(specs.getItemSpec(sample::kCraftingBlade), specs.itemInfo(6));
    EXPECT_EQ(specs.itemInfo(0), nullptr);
    EXPECT_EQ(specs.skillInfo(101, 2)->s_delay, 280);
    EXPECT_THAT(specs.skillInfo(101, 1)->s_stat_idx, ElementsAre(1, 13));
    // Of rows with the same key, this look-up and designInfo give the last, getDoanSpec the first.
    EXPECT_EQ(specs.getPositionLevel(3), 250);
    EXPECT_EQ(specs.getDoanSpec(70)->materials[1].num, 3);
    EXPECT_EQ(specs.designInfo(70)->materials[1].num, 4);
}

TEST_F(GameData, ActionsTakeBothFormsOfSpeedAndStrikeFrame) {
    const ActionFrames& hero = data->specs.actionGroup(1)->attack;
    // The list gives frame 3 its third entry, 120, while the single 90 of the other action covers
    // even frame 5.
    EXPECT_EQ(hero.durationOf(3), 120);
    EXPECT_THAT(hero.fcFrame, ElementsAre(3));
    EXPECT_FALSE(hero.endImgFrame);
    const ActionFrames& dragon = data->specs.actionGroup(6)->attack;
    EXPECT_EQ(dragon.durationOf(5), 90);
    EXPECT_THAT(dragon.fcFrame, ElementsAre(4, 7));
    EXPECT_EQ(data->specs.actionGroup(2), nullptr);
}

TEST(ActionTimes, AListOfOneServesEachFrameAndNoMotionIsEndless) {
    const auto read = [](std::string_view text) {
        return fromJson<ActionFrames>(Json::parse(text).value());
    };
    // One entry in a list is repeated up to endFrame, while a bare number stays one entry. Huge
    // values are cut to 200 frames and a duration of 10'000.
    EXPECT_THAT(read(R"({"endFrame":3,"speedFrame":[80]})").speedFrame, ElementsAre(80, 80, 80));
    const ActionFrames endless = read(R"({"endFrame":2000000000,"speedFrame":1e18})");
    EXPECT_EQ(endless.endFrame, 200);
    EXPECT_THAT(endless.speedFrame, ElementsAre(10'000));
}

TEST_F(GameData, ASkillHasABoundedNumberOfHits) {
    Json reply = sample::loginDataWithSpecs();
    sample::setSpec(reply, "Skill", R"(["s_skill","s_skill_lv","s_num"])", "[[1,1,2000000000]]");
    logIn(reply);
    EXPECT_EQ(data->specs.skillInfo(1, 1)->s_num, 50);
}

TEST_F(GameData, ShortLongAndFaultyRowsKeepTheirPlaces) {
    Json reply = sample::loginDataWithSpecs();
    sample::setSpec(reply, "Jewel", R"(["j_idx","j_value","j_clear"])",
                    R"([[1,5],[2,"much",1],[3,null,8,9]])");
    logIn(reply);
    EXPECT_THAT(each(data->specs.specJewelInfo(), &JewelSpec::j_idx), ElementsAre(1, 2, 3));
    EXPECT_EQ(data->specs.jewelInfo(3)->j_clear, 8);
}

TEST(OpenFlags, OnlyOneOpensAHeroOrASummoning) {
    for (const int open_yn : {0, 1, 2}) {
        const Json row = Json::object({{"open_yn", open_yn}});
        EXPECT_EQ(fromJson<UnitSpec>(row).open_yn, open_yn == 1);
        EXPECT_EQ(fromJson<PetGachaSpec>(row).open_yn, open_yn == 1);
    }
}

TEST_F(GameData, HalfATableKeepsTheStoredOne) {
    Json reply = sample::loginDataWithSpecs();
    // New columns without their rows would not match the stored rows, so the old pair stays in
    // use.
    reply.set("fieldSpecJewel", R"(["other"])").erase("dataSpecJewel");
    logIn(reply);
    EXPECT_EQ(data->specs.jewelInfo(1)->j_value, 20);
}

TEST_F(GameData, ADamagedTableIsReportedOnceAndFetchedAgain) {
    // Written past the signed store, the file no longer passes as readable. Two look-ups fail, but
    // one report is made.
    files::write(signedFiles.pathOf("dataSpecJewel"), "[[1,1,9999,0]]");
    EXPECT_THAT(data->specs.specJewelInfo(), IsEmpty());
    EXPECT_EQ(data->specs.jewelInfo(1), nullptr);
    EXPECT_THAT(unreadable, ElementsAre("dataSpecJewel"));
    // The login asks with version 0 instead of the stored 42, and the tables in the reply repair
    // the damage.
    EXPECT_EQ(logIn(sample::loginDataWithSpecs()).ver, "0");
    EXPECT_NE(data->specs.jewelInfo(1), nullptr);
}

TEST_F(GameData, ASaveThatLeavesATableUnreadableIsNotTakenAsCurrent) {
    Json reply = sample::loginDataWithSpecs();
    // The reply names version 42, but these rows break off, so the next login must ask from 0
    // again.
    reply.set("dataSpecTutorial", "[[1,");
    logIn(reply);
    EXPECT_EQ(prepareLoginLoad(*data, origin).ver, "0");
}

TEST_F(GameData, EvolutionTablesMayBeMissing) {
    signedFiles.deleteFile("fieldSpecEvolve_upstat");
    // An absent table gives no row and no report, unlike a damaged one.
    EXPECT_EQ(data->specs.getEvolveStat(Job::Warrior, 2), nullptr);
    EXPECT_THAT(unreadable, IsEmpty());
}

}  // namespace
}  // namespace brimhold
