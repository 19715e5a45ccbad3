/*
 * Runs the picture jobs on tables and templates written to a temporary folder, then reads back the
 * files that land under the build folder. The fixture supplies two palettes, two templates and an
 * empty icon set, and a test adds its own rows through build(). Build and cache folders outlive a
 * single build(), so a second call within a test meets what the first one left. Two tests skip the
 * jobs: one calls the colour functions directly, the other paints on a canvas.
 */
#include <span>

#include "tests/content/workshop_fixture.h"
#include "tools/content/art/art_jobs.h"
#include "tools/content/art/art_tables.h"
#include "tools/content/art/canvas.h"
#include "tools/content/pipeline/run.h"
#include "tools/content/raster/image.h"

namespace brimhold::content {
namespace {

using testing::HasSubstr;

class ArtTest : public WorkshopTest {
protected:
    ArtTest() {
        write("node_modules/@iconify-json/game-icons/icons.json", R"({"icons": {}})");
        write("content/palettes.tsv",
              "name, light, base, dark\ngold, #fff, #fc0, #840\nivory, #fff, #eee, #ccc\n");
        write("content/templates/box.svg",
              "<svg><rect {{inset(0, 2)}} fill=\"{{base}}\"/>{{label(0, 0, w, h)}}</svg>");
        write("content/templates/dot.svg", "<svg><circle r=\"{{w / 2}}\"/></svg>");
    }

    RunSummary build(const std::string& rows) {
        write("content/art/test.tsv",
              "file, size, template, palette, glyph, caption, options\n" + rows);
        const Studio studio(root_);
        Catalogue catalogue(workshop_);
        addArtTables(catalogue, workshop_);
        return runJobs(workshop_, artJobs(workshop_, studio, catalogue));
    }

    // The low byte of the width in a PNG's header.
    int widthOf(const std::string& file) const { return built(file).at(19); }
};

TEST_F(ArtTest, EachKindOfPictureReachesItsFolders) {
    build(
        "images/icon/a.png, 20x10, box\n"
        "images/button/ok.png, 40x20, box, -, -, Yes|네|はい|是\n"
        "images/button/go_{kr,cnt}.png, 40x20, box, -, -, 骨\n"
        "cdn/unit/knight/k_{09..10}.png, 8x8, dot, -, -, -, login sharp=0\n");

    // Bytes 16 to 19 of a PNG hold the width, highest byte first, so byte 19 alone is enough only
    // for small pictures. It passes through a char, which may be signed, so keep the widths
    // compared here below 128.
    EXPECT_EQ(widthOf("assets/images/icon/a.png"), 20);
    EXPECT_EQ(widthOf("assets/images/icon/a@2x.png"), 40);
    EXPECT_EQ(built("cdn/images_jp/unit/knight/k_09.png"),
              built("assets/images/downLoadImg/k_09.png"));
    EXPECT_EQ(built("cdn/images_en/button/ok.png"), built("assets/images/button/ok.png"));
    EXPECT_NE(built("cdn/images_kr/button/ok.png"), built("assets/images/button/ok.png"));
    // One wording, in the letters of the language that each name ends with.
    EXPECT_NE(built("assets/images/button/go_cnt.png"), built("assets/images/button/go_kr.png"));
    // The whole file is compared, so button/ok.png must be missing from the English listing, where
    // it equals the picture in assets. The Korean one differs and is listed, with an empty ifolder
    // because it lies directly under button.
    EXPECT_EQ(built("cdn/images_en/listing.tsv"),
              "list\tifolder\tfilename\nunit\tknight\tk_09.png\nunit\tknight\tk_10.png\n");
    EXPECT_THAT(built("cdn/images_kr/listing.tsv"), HasSubstr("button\t\tok.png\n"));
}

TEST(Colours, AButtonIsDarkenedOnlyAsFarAsWhiteLettersNeed) {
    EXPECT_NEAR(contrast("#000", "#fff"), 21, 0.01);
    // This base has a contrast of about 10.5 with white, so it comes back unchanged. The shade of
    // the yellow below reaches only about 4.1, so the result must be darker still, yet stay under
    // 5.2.
    EXPECT_EQ(legibleGround("#70243c", "#3a1124"), "#70243c");
    // Even the shade of this yellow is too light.
    EXPECT_THAT(contrast(legibleGround("#f5c92e", "#a8720e"), "#fff"),
                testing::AllOf(testing::Ge(4.5), testing::Lt(5.2)));
}

TEST_F(ArtTest, TailsOfLettersAreNotCutOffAtThePicturesEdge) {
    constexpr int kWidth = 160;
    constexpr int kHeight = 40;
    const Studio studio(root_);
    Canvas canvas(studio, {kWidth, kHeight});
    // The box fills the whole picture, so the tails of these three letters have no margin below it
    // to run into.
    canvas.words("gyp", {0, 0, kWidth, kHeight}, {.ink = canvas.palette("gold")});
    Image image(kWidth, kHeight);
    image.drawSvg(canvas.svg(), 0, 0, kWidth, kHeight);
    // Only the letters' shadow, which lets light through, may reach the last row.
    const std::span lastRow(image.pixels() + kWidth * (kHeight - 1), kWidth);
    EXPECT_TRUE(std::ranges::none_of(lastRow, [](std::uint32_t argb) { return argb >> 24 > 200; }));
}

TEST_F(ArtTest, FramesKeepTheirNumbers) {
    // A range counts on from its frame option: late_1 is frame 3 and late_2 frame 4. With first at
    // 1, nothing takes number 2, and a filler named unused_2 holds the place so that later frames
    // keep theirs.
    build(
        "sheet.png#late_{1..2}, 10x30, dot, -, -, -, frame=3\n"
        "sheet.png#first, 6x4, dot, -, -, -, frame=1\n"
        "grid.png#{a,b,c}, 5x7, dot, -, -, -, columns=2\n");

    std::vector<std::string> names;
    for (const Row& frame : readTable(workshop_.build / "assets/sheet.frames.tsv")) {
        names.push_back(frame.text("name"));
        EXPECT_LE(frame.integer("x") + frame.integer("width"), widthOf("assets/sheet.png"));
    }
    EXPECT_THAT(names, testing::ElementsAre("first", "unused_2", "late_1", "late_2"));
    // With two columns of 5x7 frames, b stands at x 5 in the first row and c wraps to x 0, y 7.
    EXPECT_THAT(built("assets/grid.frames.tsv"), HasSubstr("b\t5\t0\t5\t7\t0\t0\t5\t7\nc\t0\t7\t"));
}

TEST_F(ArtTest, AGivenFrameTableLaysOutItsSheetAndEachOfItsFramesNeedsOneRow) {
    // The size column may be "-" here because this table gives the sizes. The sheet is 50 wide
    // although its frames end at 16. The frame name "a#1" has a # of its own, so only the first #
    // in "given.png#a#1" parts file from frame.
    write("content/files/assets/given.frames.tsv",
          "name, x, y, width, height, sheetContentWidth, sheetContentHeight\n"
          "a#1, 2, 2, 6, 6, 50, 20\n"
          "b, 10, 2, 6, 6\n");
    const std::string first = "given.png#a#1, -, dot\n";
    build(first + "given.png#b, -, box\ngrid.png#a, 5x7, dot, -, -, -, columns=2 extent=40x9\n");
    EXPECT_EQ(widthOf("assets/given.png"), 50);
    EXPECT_EQ(widthOf("assets/grid.png"), 40);

    // The first element spells out std::pair, which fixes the type that the other braces convert
    // to. If a build succeeds, errorOf gives "no error", which contains none of these texts, so
    // the check fails.
    for (const auto& [rows, error] : {std::pair(first, "no row paints the frame \"b\""),
                                      {first + first, "\"a#1\" is painted twice"},
                                      {"given.png#c, -, dot", "has no frame \"c\""},
                                      {"other.png#a, -, dot", "needs a size, or"}}) {
        const std::string table = rows;
        EXPECT_THAT(errorOf([&] { build(table); }), HasSubstr(error));
    }
}

TEST_F(ArtTest, OnlyWhatChangedIsMadeAgainAndNothingStaleStays) {
    const std::string box = "box.png, 9x9, box, -, -, -, sharp=0\n";
    const std::string dot = "dot.png, 9x9, dot, -, -, -, sharp=0\n";
    const RunSummary first = build(box + dot);
    const std::string oldDot = built("assets/dot.png");
    EXPECT_EQ(build(dot + box).made, 0);

    write("content/templates/dot.svg", "<svg><circle r=\"{{w / 3}}\"/></svg>");
    const RunSummary edited = build(box + dot);
    EXPECT_EQ(edited.made, 1);
    EXPECT_NE(edited.digest, first.digest);
    EXPECT_NE(built("assets/dot.png"), oldDot);

    build(box);
    EXPECT_FALSE(isBuilt("assets/dot.png"));
    // The build folder is new but the cache is the same. Both pictures were already made in their
    // present form, the dot after its template was edited, so neither is made again.
    workshop_.build = root_ / "second-build";
    EXPECT_EQ(build(box + dot).made, 0);
}

TEST_F(ArtTest, MistakesNameFileAndLine) {
    write("content/templates/broken.svg", "<svg>\n<!-- a\ncomment -->\n{{w + }}</svg>");
    for (const auto& [row, error] :
         {std::pair("a.png, 10, box", "test.tsv:2: error: \"10\" is not a size"),
          {"a.png, 9x9, boxx", "test.tsv:2: error: there is no template \"boxx\""},
          {"a.png, 9x9, box, puce", "there is no palette \"puce\""},
          {"a.png, 9x9, box, -, cat", "there is no glyph \"cat\""},
          {"a.png, 9x9, box, -, -, a|b", "a caption is one wording, or four"},
          {"a.png, 9x9, box, -, -, -, colur=red", "test.tsv:2: error: box has no option \"colur\""},
          {"a{3..1}.png, 9x9, box", "test.tsv:2: error: {3..1} is not a range"},
          {"../a.png, 9x9, box", "test.tsv:2: error: \"../a.png\" leaves the folder"},
          {"a.png, 9x9, box\na.png, 9x9, dot", "test.tsv:3: error: a.png already stands in"},
          {"a.png, 9x9, broken", "broken.svg:4: error: expected a value"}}) {
        const std::string rows = row;
        EXPECT_THAT(errorOf([&] { build(rows); }), HasSubstr(error));
    }
}

}  // namespace
}  // namespace brimhold::content
