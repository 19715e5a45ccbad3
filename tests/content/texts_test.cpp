/*
 * Generates headers, a source file and language packs from small preset tables, and checks what is
 * written. generate() goes through reading and writing in one step, so a mistake found while
 * reading leaves through it as an exception. The fixture's two rows, a named title and an unnamed
 * numbered key, are reused by the tests.
 */
#include "tests/content/workshop_fixture.h"
#include "tools/content/texts/generate.h"

namespace brimhold::content {
namespace {

using testing::HasSubstr;

class TextsTest : public WorkshopTest {
protected:
    void generate(const std::string& rows, Duplicates duplicates = Duplicates::Refuse) {
        write("texts/heroTower.tsv", "name, key, en, kr, jp, cnt\n" + rows);
        writeTexts(readPresets(root_ / "texts", duplicates), workshop_.build);
    }

    const std::string header_ = "generated/texts/hero_tower.h";
    const std::string title_ = "kTitle, title, Tower, 탑, 塔, 高塔\n";
    // The file holds a backslash and an n here, not a line break. The generator turns them into
    // &#10; in the XML and escapes the angle brackets.
    const std::string floor_ = "-, short.2, A <b>\\nfloor, &&, c, d\n";
};

TEST_F(TextsTest, PortdataNamesTheRowsOfThePack) {
    generate(title_ + floor_);
    // The title is the first row of the table but has index 1: the pack puts short.2 before it, as
    // the XML below shows too.
    EXPECT_THAT(built("generated/texts/portdata.cpp"), HasSubstr(R"({{"heroTower", "title"}, 1})"));
    EXPECT_THAT(built("cdn/lang_localization/brimhold_en.xml"),
                testing::ContainsRegex("A &lt;b&gt;&#10;floor.*Tower"));
    EXPECT_THAT(built("assets/brimhold.xml"), HasSubstr("高塔"));
    EXPECT_THAT(built(header_), HasSubstr("std::array<TextId, 2> kShort"));
}

TEST_F(TextsTest, OrderWordingAndOtherPresetsLeaveAHeaderUntouched) {
    generate(title_ + floor_);
    // A header written again within the same clock tick could keep its time, so the time is set
    // back an hour. It is then read back, since the file system may round it.
    const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);
    last_write_time(workshop_.build / header_, longAgo);
    const auto before = last_write_time(workshop_.build / header_);

    write("texts/arena.tsv", "name, key, en, kr, jp, cnt\n" + title_);
    generate(floor_ + replaceAll(title_, "Tower", "Spire"));
    EXPECT_EQ(last_write_time(workshop_.build / header_), before);
}

TEST_F(TextsTest, MistakesNameFileAndLine) {
    for (const auto& [row, reason] : {std::pair("kA, a, x, y, z", "no wording for cnt"),
                                      {"kA, short.0, a, b, c, d", "\"short.0\" is no key"},
                                      {"kB, title, a, b, c, d", "the key title already stands"},
                                      {"kTitle, other, a, b, c, d", "the name kTitle already"}}) {
        const std::string rows = title_ + row;
        EXPECT_THAT(errorOf([&] { generate(rows); }),
                    HasSubstr(std::string("heroTower.tsv:3: error: ") + reason));
    }
    EXPECT_NO_THROW(generate(title_ + title_, Duplicates::Warn));
}

}  // namespace
}  // namespace brimhold::content
