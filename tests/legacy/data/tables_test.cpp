// The tables of the dormant code, as they ship.

#include "legacy/data/tables.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

#include <set>

#include "core/storage/database.h"
#include "core/text/text.h"
#include "engine/render/texture.h"
#include "legacy/data/building_prices.h"
#include "legacy/data/image_names.h"
#include "legacy/data/language_tables.h"
#include "legacy/data/sequence_tables.h"
#include "legacy/data/sheet_factories.h"
#include "shell/build.h"
#include "shell/net/art_download.h"
#include "shell/toolkit/resources.h"
#include "tests/support/game_test.h"

namespace brimhold::legacy {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Most tests read a table and then lay its frames over the real picture. `tables` is set up from
// the game's settings, which works because the base class is complete before the members are.
class TablesTest : public GameTest {
protected:
    // Runs after each test, so a picture that could not be found fails the test that asked for it,
    // even if nothing there looked at it.
    void TearDown() override { EXPECT_THAT(driver().missingContent(), IsEmpty()); }

    // Frames may share a place, but must not overlap in part.
    static void expectFramesOnPicture(const Sheet& sheet, Size content) {
        // This only leaves the helper. The calling test goes on with its next sheet.
        ASSERT_TRUE(sheet.texture);
        EXPECT_EQ(sheet.texture->size(), content);
        for (const auto& [name, frame] : sheet.entries) {
            const Box& a = frame.area;
            EXPECT_TRUE(!a.empty() && a.left >= 0 && a.top >= 0 && a.right <= content.width &&
                        a.bottom <= content.height)
                << name;
            // A trimmed frame has lost its empty border. Its offset plus what is left must still
            // fit in the size it had before.
            EXPECT_LE(frame.offset.x + a.width(), frame.sourceSize.width) << name;
            EXPECT_LE(frame.offset.y + a.height(), frame.sourceSize.height) << name;
            // The frame also meets itself here, and passes because its centre and size are equal.
            // Boxes that only touch count as apart.
            for (const Sheet::Entry& other : sheet.entries) {
                const Box& b = other.frame.area;
                const bool apart = a.right <= b.left || b.right <= a.left || a.bottom <= b.top ||
                                   b.bottom <= a.top;
                EXPECT_TRUE(apart || (a.center() == b.center() && a.size() == b.size()))
                    << name << " and " << other.name;
            }
        }
    }

    // A sequence either lists its frames or gives a start and a count: start 26 and count 3 end at
    // 28. A list need not rise, so its largest number is taken and not its last.
    static int lastFrameOf(const SequenceRow& sequence) {
        return sequence.frames.empty() ? sequence.start + sequence.count - 1
                                       : std::ranges::max(sequence.frames);
    }

    // As "NAME FIRST-LAST TIME xPASSES".
    static std::vector<std::string> described(const std::vector<SequenceRow>& sequences) {
        std::vector<std::string> lines;
        for (const SequenceRow& each : sequences) {
            lines.push_back(fmt::format("{} {}-{} {} x{}{}", each.name,
                                        each.frames.empty() ? each.start : each.frames.front(),
                                        lastFrameOf(each), each.time, each.loopCount,
                                        each.bounce ? " bounce" : ""));
        }
        return lines;
    }

    Tables tables{game().settings.resource_dir};
};

TEST_F(TablesTest, EveryNamedFrameHasItsOwnNumberAndLiesOnItsPicture) {
    // `trimmed` is how many of the frames are smaller than their source size.
    const struct {
        std::string_view file;
        std::size_t frames;
        int trimmed;
    } sheets[] = {
        {"abEffect.png", 26, 26},       {"battleSceneSheet.jpg", 13, 10},
        {"buffEffect.png", 84, 18},     {"buffSkillSheet.png", 14, 14},
        {"effectNew.png", 20, 0},       {"hitEffect.png", 22, 22},
        {"monster_1.png", 12, 12},      {"skill_icons.png", 25, 0},
        {"baseBuildSheet.png", 60, 51}, {"buildSheet.png", 38, 26},
        {"mainbase.png", 14, 10},       {"buildingNameSheet.png", 5, 5},
        {"building_icons.png", 28, 28}, {"tempMainIcon.png", 9, 8},
        {"buildInfoSheet.png", 6, 6},   {"chapter.png", 16, 8},
        {"chapterBg.jpg", 13, 0},       {"cutScene.png", 40, 33},
        {"charImgSheet.png", 40, 32},   {"number.png", 20, 20},
        {"w_sheet.png", 45, 45},        {"menuSheet.png", 48, 23},
        {"confirmSheet.png", 3, 3},     {"loadingSheet.png", 11, 11},
        {"loginSheet.png", 2, 1},       {"sheetIntro.png", 1, 0},
    };
    for (const auto& [file, frames, trimmed] : sheets) {
        SCOPED_TRACE(file);
        const std::string path = fmt::format("image/sheet/{}", file);
        const SheetDescriptor& descriptor = tables.descriptor(path);
        const Sheet& sheet = descriptor.getSheet();
        // The descriptor builds its sheet once and hands out the same one, unlike the factories
        // tested below.
        EXPECT_EQ(&sheet, &tables.descriptor(path).getSheet());
        EXPECT_THAT(sheet.entries, SizeIs(frames));
        int number = 0;
        int cut = 0;
        for (const auto& [name, frame] : sheet.entries) {
            // Numbers start at 1 and follow the order of the entries. If a name came twice, one of
            // the two would get the other's number and fail here.
            EXPECT_EQ(descriptor.getFrameIndex(name), ++number) << name;
            cut += frame.sourceSize == frame.area.size() ? 0 : 1;
        }
        EXPECT_EQ(cut, trimmed);
        // The frames are laid over the loaded picture, whose real size must be the one that the
        // table claims.
        expectFramesOnPicture(*descriptor.over(game().resources.picture(path)), sheet.contentSize);
    }
}

TEST_F(TablesTest, FrameNamesAreMatchedExactly) {
    // A name is text and not a position: "2" is frame 11 of its sheet. Blanks count, and
    // "hero&#39;s hall" is stored with its escape, so the plain apostrophe finds nothing. The
    // sheets are named without their file endings here, which descriptor() takes as well.
    const std::tuple<std::string_view, std::string_view, std::optional<int>> cases[] = {
        {"battleSceneSheet", "Ice Forest_Battle", 5},
        {"battleSceneSheet", "IceForest_Battle", std::nullopt},
        {"skill_icons", "2", 11},
        {"skill_icons", "1", std::nullopt},
        {"buffEffect", "general_attack_001", 23},
        {"buffSkillSheet", "Icon_Buff_GuildEbhanceGold01", 7},
        {"baseBuildSheet", "zicon_inventory", 59},
        {"buildSheet", "church", 17},
        {"buildSheet", "hero&#39;s hall", 28},
        {"buildSheet", "hero's hall", std::nullopt},
        {"cutScene", "c_boss_4", 8},
        {"menuSheet", "title_hunter", 45},
        {"loadingSheet", "loading_001", std::nullopt},
        {"loginSheet", "1", std::nullopt},
    };
    for (const auto& [sheet, name, number] : cases) {
        EXPECT_EQ(tables.descriptor(fmt::format("image/sheet/{}", sheet)).getFrameIndex(name),
                  number)
            << name;
    }
    // An unknown frame only gives no number, but an unknown sheet is an error.
    EXPECT_THROW(tables.descriptor("image/sheet/none"), TsvError);
}

// These sheets come from code that takes a picture and cuts it up. The sequences of a figure must
// together use up its frames: 1-25, 26-28 and 29-31 for the hero's 31, and 1-8, 9 and 10 for the
// monster's 10.
TEST_F(TablesTest, EachFactoryMakesANewSheetWhoseFramesLieOnItsPicture) {
    const SheetFactories bs(tables, game().resources);
    const FigureSheet hero = bs.getCharacter("P_W1");
    const FigureSheet monster = bs.getMonster();
    const std::tuple<SheetRef, int, Size> cases[] = {
        {bs.item_sheet(1), 9, {2048, 2048}},     {hero.sheet, 31, {1050, 750}},
        {monster.sheet, 10, {680, 680}},         {bs.building(), 20, {1630, 1630}},
        {bs.bottomSheetMain(), 7, {1024, 1024}}, {bs.bottomSheet(), 6, {1024, 1024}},
        {bs.heroSummon(), 26, {1290, 1290}},     {bs.heroCure(), 14, {1024, 1024}},
        {bs.dungeon1(), 6, {1800, 800}},         {bs.battle_icons(), 8, {1024, 1024}},
    };
    for (const auto& [sheet, frames, content] : cases) {
        EXPECT_EQ(sheet->frameCount(), frames);
        expectFramesOnPicture(*sheet, content);
    }
    // The sheet has six frames and frame(6) is the last of them, so frames are counted from 1 here
    // too.
    EXPECT_EQ(bs.bottomSheet()->frame(6).area.top, 831);
    // A second call must not share the first one's sheet, or a change to one figure would show on
    // the other.
    EXPECT_NE(bs.getMonster().sheet, monster.sheet);
    EXPECT_THAT(described(hero.sequences),
                ElementsAre("normal 1-25 1000 x0", "receive 26-28 500 x0 bounce",
                            "hit 29-31 300 x0 bounce"));
    EXPECT_THAT(
        described(monster.sequences),
        ElementsAre("normal 1-8 1500 x0", "receive 9-9 500 x0 bounce", "hit 10-10 300 x0 bounce"));
}

TEST_F(TablesTest, EveryMonsterIsInOneGroupAndAnUnknownGroupGivesTheLastList) {
    SequenceTables sheet(tables);
    // This has to come first. The object remembers the last list it gave, and only while there is
    // none does an unknown group come out empty.
    EXPECT_THAT(sheet.monster(0), IsEmpty());
    // A multiset keeps duplicates. With 114 names in all and both names of each of the 57 monsters
    // among them, none can be in two groups.
    std::multiset<std::string> names;
    for (int group = 1; group <= 13; ++group) {
        for (const SequenceRow& sequence : sheet.monster(group)) {
            names.insert(sequence.name);
        }
    }
    EXPECT_THAT(names, SizeIs(2 * 57));
    for (int k = 1; k <= 57; ++k) {
        EXPECT_TRUE(names.contains(fmt::format("{}_normal", k)) &&
                    names.contains(fmt::format("{}_attack", k)))
            << k;
    }

    // A group can be asked for as text as well as by number. This call also makes the twelfth the
    // remembered list, in place of the thirteenth from the loop.
    const std::vector<std::string> twelfth = described(sheet.monster("12"));
    EXPECT_THAT(std::vector(twelfth.begin(), twelfth.begin() + 4),
                ElementsAre("52_normal 1-1 500 x1", "52_attack 16-31 800 x1",
                            "50_normal 17-17 500 x1", "50_attack 17-32 800 x1"));
    // A number past the end, a fraction and a word all count as unknown, and each leaves the
    // remembered list as it was.
    for (const char* group : {"14", "1.5", "x"}) {
        EXPECT_EQ(described(sheet.monster(group)), twelfth) << group;
    }
}

TEST_F(TablesTest, TheHeroesHaveTheirSequencesAndAGridAnimationPlaysItsWholeSheet) {
    SequenceTables sheet(tables);
    const std::vector<std::string> heroes = described(sheet.character());
    ASSERT_THAT(heroes, SizeIs(45));
    EXPECT_EQ(heroes.front(), "11_normal 1-1 500 x1");
    EXPECT_EQ(heroes.back(), "45_attack 1-16 800 x1");
    EXPECT_THAT(heroes, testing::Contains("35_attack2 1-15 400 x2"));

    std::vector<SequenceRow> played;
    for (const auto& [options, sequence, image] :
         {sheet.blood(), sheet.loadingOption(), sheet.loadingDungeon(), sheet.loadingCharacter()}) {
        // The last frame of the sequence has to be the last of the grid, or part of the sheet
        // would never be shown or a frame would be missing.
        EXPECT_EQ(lastFrameOf(sequence), options.numFrames) << image;
        expectFramesOnPicture(*options.over(game().resources.picture(image)), options.sheetContent);
        played.push_back(sequence);
    }
    EXPECT_THAT(described(played),
                ElementsAre("blood 1-9 400 x1", "loadingRun 1-28 1000 x0",
                            "loadingDungeon 1-19 3000 x0", "loadingRun 1-28 1000 x0"));
}

TEST_F(TablesTest, TheTextsFollowTheEditionAndKeepTheirBlanks) {
    const std::string_view kor = nationOf({.market = market::kNone});
    const std::string_view cha = nationOf({.market = market::kChinaToken});
    // The third text is empty and must keep its place, since callers find texts by position.
    // Likewise the blank at the end of text 20 below belongs to it.
    EXPECT_THAT(lang_lib_inventory(tables, cha).shortTexts,
                ElementsAre("出售", "取消", "", "数量："));
    EXPECT_THAT(lang_lib_inventory(tables, kor).longTexts, ElementsAre("판매하시겠습니까?"));
    EXPECT_EQ(lang_achievements(tables, kor).reward.title, "업적 보상");
    EXPECT_THAT(lang_common(tables, kor).btn, IsEmpty());

    const PresetTexts item = lang_lib_item(tables, cha);
    ASSERT_THAT(item.shortTexts, SizeIs(35));
    EXPECT_EQ(item.shortTexts[20], "装备等级 ");
    EXPECT_EQ(item.job.at(5), "( 通用 )");
    EXPECT_THAT(item.item_kind_type, SizeIs(16));
    // There are sixteen kinds, but their keys have a gap at 4, so they cannot be counted through.
    EXPECT_FALSE(item.item_kind_type.contains("4"));
    EXPECT_EQ(lang_lib_item(tables, kor).classTexts.at(0), "[일반] ");

    // An edition that the table does not know gives empty lists, or a title without a value, and
    // does not throw.
    EXPECT_THAT(lang_lib_item(tables, "meaning").shortTexts, IsEmpty());
    EXPECT_FALSE(lang_achievements(tables, "en").reward.title);
}

TEST_F(TablesTest, ThePriceTableComesOutTheSameEachTimeItIsBuilt) {
    Database db = Database::inMemory();
    // Gives the matching rows as "id:price", with a blank between them.
    const auto rows = [&db](const std::string& where) {
        return fromJson<std::string>(db.queryValue(
            "SELECT group_concat(id || ':' || b_price, ' ') FROM varn_building_info WHERE " +
            where));
    };
    // The second round starts from a filled table. Rows that were added instead of replaced would
    // break the count of 351.
    for (int time = 1; time <= 2; ++time) {
        setBuild(tables, db);
        EXPECT_EQ(fromJson<int>(db.queryValue("SELECT count(*) FROM varn_building_info")), 351);
        // The blocks start 70 ids apart: 1, 71, 141 and 211. The fifth begins with an extra row of
        // price 0 at 281, so its level 1 has id 282 and every later id is shifted by one.
        EXPECT_EQ(rows("b_level = 1"), "1:10 71:9 141:8 211:6 281:0 282:7");
        // The blocks cost 100, 90, 80, 60 and 70 percent of the first: of 29400 that is 26460,
        // 23520, 17640 and 20580.
        EXPECT_EQ(rows("b_level = 69"), "69:29400 139:26460 209:23520 279:17640 350:20580");
        // In the last block the id is 281 plus the level, so level 14 is 295. Prices do not always
        // rise with the level: 392 is followed by 378, and level 70 costs 0.
        EXPECT_EQ(rows("b_type = 6 AND b_level IN (14, 15, 16, 70)"),
                  "295:392 296:378 297:504 351:0");
    }
}

TEST_F(TablesTest, TheImageListHasItsFixedEndsAndTheServersArtInOrderBetweenThem) {
    const std::vector<std::string> names =
        downImageName_enable(tables, imgNameArr(game())).imgNameArr;
    // Stops the test before the fixed positions up to 115 are read from a list that is too short.
    ASSERT_GT(names.size(), 116);
    EXPECT_THAT((std::vector{names[0], names[3], names[4], names[65], names[114], names[115],
                             names.back()}),
                ElementsAre("01.jpg", "BG_Act1.jpg", "BG_Act10.jpg", "A_Wp_Dg_01.png",
                            "A_Wp_Mc_33.png", "A_Wp_Mc_34.png", "Wp_sh_62.png"));
    // False sorts before true, so all the .jpg names come first and then the .png names, each part
    // in order without regard to case. "BG_Act1.jpg" precedes "BG_Act10.jpg" because a dot sorts
    // before a digit.
    EXPECT_TRUE(std::ranges::is_sorted(names, {}, [](const std::string& name) {
        return std::pair(name.ends_with(".png"), toLower(name));
    }));
}

}  // namespace
}  // namespace brimhold::legacy
