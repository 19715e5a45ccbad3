/*
 * Checks what reaches the screen and what is prepared for it. Some tests render through an
 * offscreen window and read single pixels; others draw a stage into a DrawList and inspect its
 * batches, vertices and textures kept ready, which needs no window. Picture files are written to a
 * scratch folder and read back whole, cut short or oversized. The text tests lay out strings and
 * compare the resulting lines, and the last test derives the visible area from the window's size.
 */
#include <gtest/gtest.h>

#include "core/storage/files.h"
#include "core/text/utf8.h"
#include "engine/display/framed_image.h"
#include "engine/display/preloader.h"
#include "engine/display/text.h"
#include "engine/render/draw_list.h"
#include "engine/render/jpeg_strips.h"
#include "engine/render/picture_file.h"
#include "engine/render/pixel_filters.h"
#include "engine/sdl/window.h"
#include "tests/engine/gallery.h"

namespace brimhold {
namespace {

using Rgb = std::array<int, 3>;

// Fractions are cut off, so {10.9, 3.2} reads pixel 10, 3. Alpha is not part of the result.
Rgb colorAt(const Pixels& pixels, Point point) {
    const std::uint8_t* pixel = pixels.at(static_cast<int>(point.x), static_cast<int>(point.y));
    return {pixel[0], pixel[1], pixel[2]};
}

std::vector<std::u32string> linesOf(const Text& text) {
    std::vector<std::u32string> lines;
    // A change of the pen's height starts a new line. As this starts at 0, the first letter must
    // sit at another height, or back() would be called on an empty vector.
    float baseline = 0;
    for (const auto& letter : text.layout().letters) {
        if (std::exchange(baseline, letter.pen.y) != letter.pen.y) {
            lines.emplace_back();
        }
        lines.back() += letter.code;
    }
    return lines;
}

TEST(Drawing, TheGalleryLooksRightInASmallAndInALargeWindow) {
    constexpr Rgb kBackdrop{32, 32, 48};
    // Points are in the cell's own coordinates, so the same probes serve both window sizes. Those
    // that expect the backdrop lie where a mask, wipe, clip or rounded corner must leave nothing.
    const struct {
        const char* cell;
        Point point;
        Rgb color;
    } probes[] = {
        {"image", {-20, -20}, {255, 0, 0}},      {"image", {20, 20}, {255, 255, 255}},
        {"sheet frame", {0, 0}, {0, 255, 0}},    {"add", {0, 0}, {255, 255, 0}},
        {"mask", {-20, 20}, {0, 0, 255}},        {"mask", {-44, 44}, kBackdrop},
        {"linear wipe", {-20, 20}, {0, 0, 255}}, {"linear wipe", {0, 20}, kBackdrop},
        {"radial wipe", {20, -20}, {0, 255, 0}}, {"radial wipe", {-20, -20}, kBackdrop},
        {"hue", {-20, -20}, {0, 255, 0}},        {"clip", {0, 35}, kBackdrop},
        {"corners", {-44, -44}, kBackdrop},      {"rounded", {-55, -40}, kBackdrop},
    };
    for (const Size size : {Size{960, 640}, Size{1920, 1080}}) {
        Window window({.size = size, .offscreen = true});
        Engine engine(Screen::forWindow(window.size()));
        Scope scope(engine.clock);
        buildGallery(engine, scope);
        const Pixels frame = window.capture(engine);
        ASSERT_EQ(Size(frame.width, frame.height), size);
        for (const auto& probe : probes) {
            const Point content = engine.stage.find(probe.cell)->localToContent(probe.point);
            // The visible area begins at sx, sy, so that offset comes off before scaling. At 1920
            // by 1080 the content is 1620 wide, and its x of 0 falls on pixel 150.
            const Point pixel = (content - Point{engine.screen.sx, engine.screen.sy}) *
                                (size.width / engine.screen.smw);
            EXPECT_EQ(colorAt(frame, pixel), probe.color) << probe.cell << " at " << size.width;
        }
    }
}

TEST(Drawing, AGroupIsSavedAsAPictureAndAChangedFileIsReadAnew) {
    Window window({.offscreen = true});
    Engine engine;
    Scope scope(engine.clock);
    buildGallery(engine, scope);
    const files::ScratchFolder folder;
    const auto file = folder.path() / "saved.png";

    EXPECT_EQ(engine.textures.load(file), nullptr);
    // A file that is absent at first and then holds no picture makes one missing entry, and
    // neither failure may stop the real picture from loading later.
    files::write(file, "<html>not found</html>");
    EXPECT_EQ(engine.textures.load(file), nullptr);
    EXPECT_EQ(engine.missing.entries().size(), 1U);

    // The node is half transparent, yet its saved colour must be full red and not one darkened by
    // its alpha.
    engine.stage.find("image")->alpha = 0.5F;
    ASSERT_TRUE(window.saveImage(*engine.stage.find("image"), file));
    EXPECT_EQ(colorAt(readPicture(file), {10, 10}), (Rgb{255, 0, 0}));
    const TextureRef texture = engine.textures.load(file);
    ASSERT_NE(texture, nullptr);
    EXPECT_EQ(texture->size().width, 96);
    EXPECT_EQ(engine.textures.load(file), texture);
}

TEST(Drawing, PicturesAreReadFromEveryKindOfFileUnlessItIsCutShort) {
    const files::ScratchFolder folder;
    const auto plain = folder.path() / "plain.png";
    const std::filesystem::path media = BRIMHOLD_TEST_MEDIA;
    writePng(readPicture(media / "red_and_blue.png"), plain);
    for (const auto& file : {media / "red_and_blue.png", media / "red_and_blue.jpg", plain}) {
        const Pixels pixels = readPicture(file);
        ASSERT_EQ(Size(pixels.width, pixels.height), Size(16, 8)) << file;
        // JPEG is lossy, so the colours are held against 250 instead of 255.
        EXPECT_GT(colorAt(pixels, {1, 1})[0], 250) << file;
        EXPECT_GT(colorAt(pixels, {14, 6})[2], 250) << file;

        const std::string bytes = *files::read(file);
        // Half a file must give an empty picture, not the rows that could still be read.
        files::write(folder.path() / "cut", bytes.substr(0, bytes.size() / 2));
        EXPECT_TRUE(readPicture(folder.path() / "cut").empty()) << file;
    }
}

TEST(Drawing, AJpegFileWithMarksIsReadInStripsWithEveryRowInItsPlace) {
    const std::filesystem::path media = BRIMHOLD_TEST_MEDIA;
    const std::string file = *files::read(media / "rows_by_brightness.jpg");
    const std::vector<std::uint8_t> bytes(file.begin(), file.end());
    const Pixels pixels = readJpegStrips(bytes, 8, 250);
    ASSERT_FALSE(pixels.empty());
    for (int y = 0; y < pixels.height; ++y) {
        // The sample's brightness equals the row number, so a strip in the wrong place would miss
        // by more than 2.
        EXPECT_NEAR(*pixels.at(4, y), y, 2);
    }

    // One that ends within the head of its data has no strips.
    const std::size_t cut = file.find("\xFF\xDA") + 4;
    EXPECT_TRUE(readJpegStrips(std::span(bytes).first(cut), 8, 8).empty());
}

TEST(Drawing, AnOversizedDoubledPictureGivesWayToThePlainOne) {
    const files::ScratchFolder folder;
    writePng(Pixels(10, 1), folder.path() / "icon.png");
    writePng(Pixels(9000, 1), folder.path() / "icon@2x.png");
    Engine engine;
    // Even when the doubled detail is asked for, the file 9000 wide is passed over for the one 10
    // wide.
    EXPECT_EQ(engine.textures.load(folder.path() / "icon.png")->read(Detail::Double).width, 10);
}

TEST(Drawing, PicturesOfOneTextureShareABatchAndThoseOutOfSightAreLeftOut) {
    Stage stage;
    const auto texture = std::make_shared<Texture>(Pixels(8, 8));
    for (const int x : {10, 20, 5000}) {
        stage.addGroup({x, 10})->add<Image>(texture);
    }
    DrawList list;
    list.reset(Screen{}.area());
    stage.draw(list, {});
    EXPECT_EQ(list.batches().size(), 1U);
    // Four vertices per picture make 8 for the two in sight, and the one at 5000 adds none.
    // Standing in separate groups does not split the batch.
    EXPECT_EQ(list.vertices().size(), 8U);
}

TEST(Drawing, AFramedPictureStretchesOnlyWithinItsBorder) {
    Stage stage;
    stage.addGroup({300, 300})
        ->add<FramedImage>(std::make_shared<Texture>(Pixels(100, 100)), 20, Size{400, 50});
    DrawList list;
    list.reset(Screen{}.area());
    stage.draw(list, {});
    // These are four rows of six vertices. The frame spans 400 by 50 around {300, 300}, so its
    // corner is at {100, 275}, and index 7, the second in the second row, lies 20 further in.
    ASSERT_EQ(list.vertices().size(), 24U);
    const Vertex& innerCorner = list.vertices()[7];
    EXPECT_EQ(innerCorner.position, (Point{120, 295}));
    EXPECT_EQ(innerCorner.uv, (Point{0.2, 0.2}));
    // From 0.2 to 0.4 the picture has 20 pixels, which cover 170 here; the ornament after them
    // begins 10 left of the centre.
    const Vertex& besideOrnament = list.vertices()[8];
    EXPECT_EQ(besideOrnament.position, (Point{290, 295}));
    EXPECT_EQ(besideOrnament.uv, (Point{0.4, 0.2}));
}

TEST(Drawing, AStretchedFrameHasNoSeamsWithoutAGraphicsDriver) {
    ::setenv("SDL_RENDER_DRIVER", "software", 1);
    // The renderer is chosen as the window is made, so the variable is set just around this line
    // and does not reach later tests.
    Window window({.offscreen = true});
    ::unsetenv("SDL_RENDER_DRIVER");
    Pixels white(100, 100);
    std::ranges::fill(white.bytes, 255);
    Engine engine;
    // The uneven place and size put the edges of the pieces between pixels, where a gap or a
    // blended edge would show as less than 255.
    engine.stage.addGroup({400.3F, 300.7F})
        ->add<FramedImage>(std::make_shared<Texture>(white), 20, Size{437, 251});
    const Pixels frame = window.capture(engine);
    // 120 keeps both lines within the frame, whose half height is 125.5.
    for (int i = -120; i < 120; ++i) {
        EXPECT_EQ(colorAt(frame, {400 + i, 300})[0], 255) << i;
        EXPECT_EQ(colorAt(frame, {400, 300 + i})[0], 255) << i;
    }
}

TEST(Drawing, HiddenPicturesAreMadeReadyOneByOneAndAsSharpAsTheyWillShow) {
    Stage stage;
    const auto unit = stage.addGroup();
    for (int pose = 0; pose < 3; ++pose) {
        const auto texture = std::make_shared<Texture>(
            Size{300, 200}, [](Detail) { return Pixels{}; }, true);
        unit->add<Image>(texture)->visible = false;
    }
    stage.add<Preloader>()->keepReady(*unit);
    // A scale above 1 calls for the doubled detail, although the pictures were handed over before
    // it was set.
    unit->setScale(1.3F);

    DrawList list;
    const auto drawFrame = [&] {
        list.reset(Screen{}.area());
        stage.draw(list, {});
        return list.keptReady().size();
    };
    // One more texture becomes ready with each frame until all three are, and the hidden pictures
    // still add no batch.
    for (const std::size_t ready : {1, 2, 3, 3}) {
        EXPECT_EQ(drawFrame(), ready);
    }
    EXPECT_EQ(list.keptReady().front().detail, Detail::Double);
    EXPECT_TRUE(list.batches().empty());
    // Removing the node must release its textures, though the preloader stays on the stage.
    unit->remove();
    EXPECT_EQ(drawFrame(), 0U);
}

TEST(Drawing, AnExcerptOfASheetHoldsItsFramesAndNoOthers) {
    // Red holds the pixel's index, counted row by row: frame 3 of the sheet begins with 8, and
    // frame 4 ends with 15.
    Pixels cells(4, 4);
    for (int i = 0; i < 16; ++i) {
        cells.at(i % 4, i / 4)[0] = static_cast<std::uint8_t>(i);
        cells.at(i % 4, i / 4)[3] = 255;
    }
    const SheetRef whole = Sheet::grid(std::make_shared<Texture>(cells), {2, 2}, 4);
    // The last of them lies beyond the table.
    const Sheet excerpt = whole->excerpt(3, 3);
    const Pixels pixels = excerpt.texture->read(Detail::Full);
    // The two frames that exist stand side by side, so the height falls from 4 to 2, and they are
    // numbered from 1 again.
    EXPECT_EQ(pixels.height, 2);
    EXPECT_EQ(colorAt(pixels, {excerpt.frame(1).area.left, 0})[0], 8);
    EXPECT_EQ(colorAt(pixels, {excerpt.frame(2).area.left + 1, 1})[0], 15);
    EXPECT_TRUE(excerpt.frame(3).area.empty());
}

TEST(Drawing, AShapeLendsItsColourToTheEmptyPixelsBesideIt) {
    Pixels pixels(5, 5);
    pixels.at(2, 2)[0] = 200;
    pixels.at(2, 2)[3] = 255;
    // Smooth scaling mixes neighbouring pixels, so black ones beside the shape would darken its
    // rim. The pixel two steps away stays as it was.
    bleedEdges(pixels);
    for (const Point beside : {Point{1, 2}, Point{3, 2}, Point{2, 1}, Point{2, 3}}) {
        EXPECT_EQ(colorAt(pixels, beside)[0], 200);
    }
    EXPECT_EQ(colorAt(pixels, {0, 2})[0], 0);
}

// A width of 0 means that lines break at line feeds alone. The expected lines keep their trailing
// space or line feed.
struct BrokenText {
    const char* text;
    float width;
    std::vector<std::u32string> lines;
};

void expectLines(std::initializer_list<BrokenText> cases, TextStyle style) {
    Fonts fonts;
    for (const auto& [words, width, lines] : cases) {
        style.box = {width, 0};
        EXPECT_EQ(linesOf(Text(fonts, words, style)), lines) << words;
    }
}

TEST(Text, BreaksLinesByTheRulesOfEachScript) {
    // Japanese and Chinese letters are 20 wide, so 80 would hold 城を守る, but the break comes before
    // 守る to keep the word whole and its full stop off the start of a line. A word too long for a
    // line is split, as with mmmmmm, and a number stays with its counter, as in 6 個字.
    expectLines(
        {
            {"one two three", 90, {U"one two ", U"three"}},
            {"a\nb", 0, {U"a\n", U"b"}},
            {"mmmmmm", 60, {U"mmm", U"mmm"}},
            {"영웅과 드래곤", 100, {U"영웅과 ", U"드래곤"}},
            {"城を守る。次", 80, {U"城を", U"守る。次"}},
            {"報酬は宝箱に届きます。", 160, {U"報酬は宝箱に", U"届きます。"}},
            {"なお、お知らせを読みます", 140, {U"なお、", U"お知らせを", U"読みます"}},
            {"次はブリムホールド", 140, {U"次は", U"ブリムホールド"}},
            {"土地を取り戻して", 120, {U"土地を", U"取り戻して"}},
            {"支払って2～4倍", 140, {U"支払って", U"2～4倍"}},
            {"最多可輸入六個中文字", 180, {U"最多可輸入", U"六個中文字"}},
            {"最多可用 6 個字", 120, {U"最多可用 ", U"6 個字"}},
            {"可用金幣購買，點擊材料", 160, {U"可用金幣購買，", U"點擊材料"}},
        },
        {});
}

TEST(Text, FillsItsLastLineFromALongerOne) {
    // A word moves down when the last line would be too short: "damage" joins "each." instead of
    // leaving it alone. A line feed in the text is a fixed break, and nothing moves across it.
    expectLines(
        {
            {"Strikes a foe for 9% damage each.", 290, {U"Strikes a foe for 9% ", U"damage each."}},
            {"城を守る兵士の心得。", 180, {U"城を守る兵士の", U"心得。"}},
            {"友達になれます。", 140, {U"友達に", U"なれます。"}},
            {"one two three", 90, {U"one two ", U"three"}},
            {"Strikes for 9% damage\neach.", 290, {U"Strikes for 9% damage\n", U"each."}},
        },
        {.fillsLastLine = true});
}

TEST(Text, BorrowsTheLettersThatItsFontLacks) {
    Fonts fonts;
    for (const bool bold : {false, true}) {
        for (const char32_t letter : std::u32string_view(U"ŁřİıΩέćЖ영城")) {
            // The measured face may be another than the one asked for, and the glyph has to come
            // from that one. A code equal to the letter shows that no replacement sign was used.
            const Fonts::Metrics found = fonts.measure(fonts.face("", bold), letter);
            EXPECT_EQ(found.code, letter) << utf8::encode(letter);
            EXPECT_NE(fonts.glyph(*found.face, letter, 20, 0).texture, nullptr);
        }
    }
}

TEST(Text, ShrinksToFitAndMarksBrokenBytes) {
    Fonts fonts;
    TextStyle style{.font = "No Such Font"};
    Text text(fonts, "A rather long name", style);
    // Although no font has the style's name, the text must still get a width, from whichever font
    // stands in.
    ASSERT_GT(text.width(), 100);
    style.maxWidth = 100;
    text.setStyle(style);
    EXPECT_NEAR(text.width(), 100, 0.01);
    text.setText("a\xFF");
    // The short text is back at the full size of 20, so shrinking has to start from the style's
    // size and not from the last result.
    EXPECT_EQ(text.layout().fontSize, 20);
    // The byte FF cannot occur in UTF-8, but it must still take up room in the line.
    EXPECT_GT(text.layout().letters.at(1).advance, 0);
}

TEST(Screen, ReachesBeyondTheContentOnTheWindowsLongerSide) {
    EXPECT_EQ(Screen::forWindow({960, 640}).area(), (Box{0, 0, 960, 640}));
    // 1136 is 176 wider than the content, which makes 88 on either side. 1024 by 768 scales by
    // 1024 / 960 and so shows a height of 720, 40 more at the top and at the bottom.
    EXPECT_EQ(Screen::forWindow({1136, 640}).area(), (Box{-88, 0, 1048, 640}));
    EXPECT_EQ(Screen::forWindow({1024, 768}).area(), (Box{0, -40, 960, 680}));
    // Beyond 16 to 9 a wider window shows no more than 1920 by 1080 does.
    EXPECT_EQ(Screen::forWindow({3440, 1440}).area(), Screen::forWindow({1920, 1080}).area());
}

}  // namespace
}  // namespace brimhold
