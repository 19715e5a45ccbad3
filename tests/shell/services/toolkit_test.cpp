/*
 * Exercises the building blocks that pages are made of: buttons, lists, texts, numbers, pictures,
 * motion and sound. Button tests place a face of known size and send raw touches at exact pixels
 * around its edges, so the tolerances can be read from the coordinates. Sound tests listen to
 * effect names through the fixture and look at the music stack, and one opens a real audio device
 * without output. The picture tests write into the temporary folder to act as downloads.
 */
#include "core/settings.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "engine/audio/audio.h"
#include "shell/env.h"
#include "shell/toolkit/fit.h"
#include "shell/toolkit/sheets.h"
#include "shell/toolkit/text_row.h"
#include "tests/shell/services/shell_test.h"

namespace brimhold {
namespace {

class ToolkitTest : public ShellTest {
protected:
    // A node from (100, 100) to (200, 140).
    Handle<Rect> addFace(const Canvas& parent) { return parent.rect({150, 120}, {100, 40}); }

    // The list keeps its own handle because later checks read and reset its offset, while rows are
    // added to its content.
    Canvas addList() {
        list_ = canvas().scrollView({.area = {0, 0, 400, 300}, .contentLength = 1000});
        return canvas().on(list_->content());
    }

    // Sends the whole gesture without a frame in between, so the result depends on positions alone
    // and not on time.
    void slide(Point from, Point to) {
        engine().input.touchDown(from);
        engine().input.touchMove(to);
        engine().input.touchUp(to);
    }

    // The name and the x of each digit.
    static std::vector<std::pair<std::string, float>> digits(const Canvas& number) {
        std::vector<std::pair<std::string, float>> found;
        for (const auto& digit : number->children()) {
            found.emplace_back(digit->name, digit->x);
        }
        return found;
    }

    Handle<ScrollView> list_;
};

// The face ends at x = 200, so a release at 209 is 9 pixels outside and counts, while 211 is 11
// outside and does not. A touch that began elsewhere does not count even if it ends in the middle.
TEST_F(ToolkitTest, AButtonActsWhenReleasedWithinTenPixels) {
    canvas().button(addFace(canvas()), note("act"), {.bounce = false});
    slide({150, 120}, {209, 120});
    EXPECT_THAT(noted(), ElementsAre("act"));
    slide({150, 120}, {211, 120});
    slide({300, 300}, {150, 120});
    EXPECT_THAT(noted(), IsEmpty());

    engine().input.touchDown({150, 120});
    // A cancelled touch is treated as a release at its last position, so the button still acts.
    engine().input.touchCancel();
    EXPECT_THAT(noted(), ElementsAre("act"));
}

TEST_F(ToolkitTest, AButtonClicksAndBouncesFromItsOwnScale) {
    const auto face = addFace(canvas());
    face->setScale(0.5F);
    canvas().button(face, {}, {.sound = Click::Equip | Click::Tap});
    slide({150, 120}, {150, 120});
    steps(3);
    // The second press lands in the middle of the first bounce. The scale must be 0.5 times 1.2,
    // or 0.6, and must not grow from the already enlarged value.
    slide({150, 120}, {150, 120});
    EXPECT_FLOAT_EQ(face->xScale, 0.6F);
    driver().wait(600);
    EXPECT_FLOAT_EQ(face->xScale, 0.5F);
    EXPECT_THAT(heard(), ElementsAre("Tap", "Equip", "Tap", "Equip"));

    // Making a button of the same face again replaces the earlier one, or its two clicks would
    // still be heard.
    canvas().button(face, {}, {.sound = Click::Silent});
    slide({150, 120}, {150, 120});
    EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(ToolkitTest, AListTakesOverADragAlongItsAxis) {
    const Canvas rows = addList();
    rows.scrollButton(addFace(rows), note("row"));
    // The finger moves 200 across but 10 along the list's axis, so the row still acts, even though
    // the release is far off its face.
    slide({150, 120}, {350, 110});
    EXPECT_THAT(noted(), ElementsAre("row"));
    EXPECT_THAT(heard(), ElementsAre("Menu_o"));
    // One pixel more along the axis, 11 in all, hands the touch to the list.
    slide({150, 120}, {150, 109});
    driver().drag({150, 130}, {150, 30});
    EXPECT_THAT(noted(), IsEmpty());
    EXPECT_LT(list_->offset(), -50);
}

// Unlike an ordinary button, a tile allows no margin around its face: a release at x = 201, one
// pixel past the edge, is ignored. Along the list, 9 pixels are too many and 8 are allowed.
TEST_F(ToolkitTest, ATileWantsItsVeryFaceAndAtMostEightPixelsOfDrag) {
    const auto face = addFace(addList());
    const TileButton tile = makeButton(game(), face, note("tile"));
    engine().input.touchDown({150, 120});
    EXPECT_FLOAT_EQ(face->alpha, 0.8F);
    engine().input.touchUp({201, 120});
    slide({150, 120}, {150, 111});
    EXPECT_THAT(noted(), IsEmpty());
    EXPECT_EQ(face->alpha, 1);

    driver().wait(1000);
    // The drag above may have moved the list, so it is put back before the face is touched at its
    // old coordinates.
    list_->scrollTo(0);
    // This replaces the action given at creation, so "tile" is not noted.
    tile.changeOnTouch(note("changed"));
    slide({150, 120}, {200, 112});
    EXPECT_THAT(noted(), ElementsAre("changed"));
    // One click in total also shows that the two refused presses were silent.
    EXPECT_THAT(heard(), ElementsAre("Tap"));
}

// The size in the face's name drives the layout: 127x87 selects the backing, puts the price at y =
// 87 / 4 = 21.75 and the label at -87 / 5 = -17.4, and bounds the label's width. A face without a
// size in its name gets no backing.
TEST_F(ToolkitTest, ALabelledButtonHasItsBackingPriceAndALabelThatFits) {
    const auto priced =
        canvas().labelledButton({.face = "button_127x87_green",
                                 .text = "A label far too long for any button",
                                 .align = ButtonLabel::Place::Up,
                                 .price = ButtonPrice{.icon = ButtonPrice::Icon::Ruby, .text = 30}},
                                {});
    EXPECT_EQ(priced->buttonBg->name, "bg_button_127x87");
    EXPECT_EQ(priced->optionImg->name, "box_ruby_ea");
    EXPECT_EQ(priced->optiontext->position(), Point(20, 87 / 4.0));
    EXPECT_LT(priced->optionImg->bounds().right, priced->optiontext->bounds().left);
    EXPECT_FLOAT_EQ(priced->text->y, -87 / 5.0F);
    EXPECT_LT(priced->text->width(), 127);
    EXPECT_FALSE(canvas().labelledButton({.face = "button_green"}, {})->buttonBg);
}

TEST_F(ToolkitTest, TextsFollowTheLanguagesFactorAndTheirAlignment) {
    const auto left = canvas().text("Gold", {}, {.size = 20, .align = Align::Left});
    // The factor here is 0.8, so 20 becomes 16. Wrapped text is not scaled and keeps its 20.
    EXPECT_FLOAT_EQ(left->style().size, 16);
    EXPECT_EQ(left->anchorX, 0);

    const auto boxed =
        canvas().text("Gold", {}, {.align = Align::Right, .width = 200, .fixedAlign = true});
    EXPECT_EQ(boxed->style().align, Align::Right);
    // With fixedAlign the lines are aligned inside the box of 200, while the box itself stays
    // centred on its position.
    EXPECT_EQ(boxed->anchorX, 0.5);
    EXPECT_FLOAT_EQ(canvas().wrappedText("Gold", {}, 200, 20)->style().size, 20);
}

TEST_F(ToolkitTest, ADownloadStaysSharpWhileItEqualsTheShippedPicture) {
    const auto shipped = game().settings.resource_dir / "images/downLoadImg";
    const auto sharpnessAfterDownloading = [&](const char* source) {
        // The file keeps one name but receives different contents. With the shipped picture's own
        // bytes it has twice the pixels of its size, and with those of another picture it is taken
        // at single sharpness. The second result also requires that no picture from the first call
        // is reused.
        files::write(game().folder.temporary() / "P_W1_9.png", *files::read(shipped / source));
        const TextureRef picture = game().resources.serverPicture("P_W1_9.png");
        return picture->read(Detail::Double).width / picture->size().width;
    };
    EXPECT_EQ(sharpnessAfterDownloading("P_W1_9.png"), 2);
    EXPECT_EQ(sharpnessAfterDownloading("P_M1_9.png"), 1);
}

TEST_F(ToolkitTest, DownloadedPicturesComeFirstAndNoNameLeavesItsFolder) {
    Resources& resources = game().resources;
    const auto shipped = game().settings.resource_dir;
    const auto downloaded = game().folder.temporary() / "word.png";
    EXPECT_EQ(resources.serverPictureFile("word.png"), shipped / "images/downLoadImg/word.png");

    std::filesystem::copy(shipped / "images/downLoadImg/P_W1_9.png", downloaded);
    EXPECT_EQ(resources.serverPictureFile("word.png"), downloaded);
    EXPECT_EQ(resources.pictureFile("images/menu/word.png"), shipped / "images/menu/word.png");
    // A menu picture is replaced by a download of the same name when that name is listed here.
    // Before this line the download existed and was still ignored.
    resources.localized_ui.insert("word.png");
    EXPECT_EQ(resources.pictureFile("images/menu/word.png"), downloaded);

    EXPECT_EQ(resources.serverPicture("nowhere.png"),
              resources.picture("images/icon/question_mark.png"));
    EXPECT_FALSE(resources.serverPicture("nowhere.jpg")) << "a mark would cover the screen";
    // Names that climb out of their folder with dots give an empty path, and fileExist answers no.
    EXPECT_EQ(resources.serverPictureFile("../temporary/word.png"), "");
    EXPECT_EQ(resources.pictureFile("images/../../secret.png"), "");
    EXPECT_FALSE(resources.fileExist("../temporary/word.png", Resources::Folder::Documents));
}

TEST_F(ToolkitTest, ADimCoversTheScreenFromAnyGroupEvenWhileThePageSlidesIn) {
    game().navigation.movePage({Route::named("market"), slideUp(300), true});
    // After five frames the slide is still under way, so the dim is placed while its page is off
    // its final position. Once the page settles, the dim must match the screen exactly in spite of
    // the two shifted groups around it.
    steps(5);
    const auto dim = canvas().group({300, 40}).group({7, 7}).dim();
    driver().settle();
    EXPECT_EQ(dim->contentBounds(), game().screen.area());
}

TEST_F(ToolkitTest, NumbersAreDrawnFromTheirStyleOfDigits) {
    using testing::Pair;
    // The sign is shown by the style of digit and not by a minus, and halves round away from zero,
    // so -7.5 becomes a single 8.
    EXPECT_THAT(digits(num(canvas(), -7.5)), ElementsAre(Pair("r_8", 0)));
    EXPECT_THAT(digits(num(canvas(), 0)), ElementsAre(Pair("shadow_g_0", 0)));
    EXPECT_THAT(digits(num(canvas(), 12, {}, true)),
                ElementsAre(Pair("text_blue_1", 0), Pair("text_blue_2", 25)));
    // Aligned left, the first digit stands one digit width, 30, to the right of the origin.
    // Aligned right, the last digit stands on the origin and the others lie to its left.
    EXPECT_THAT(digits(getBitmapNumber(canvas(), 305, {}, {Digits::LightLarge, Align::Left})),
                ElementsAre(Pair("light_l_3", 30), Pair("light_l_0", 60), Pair("light_l_5", 90)));
    EXPECT_THAT(digits(getBitmapNumber(canvas(), -41, {}, {Digits::Yellow, Align::Right})),
                ElementsAre(Pair("number_yellow_04", -18), Pair("number_yellow_01", 0)));

    EXPECT_EQ(imageNumberSheet(game())->getFrameIndex("text_small_9"), 100);
    EXPECT_EQ(imageNumber2(game())->getFrameIndex("text_floor_0"), 1);
    EXPECT_EQ(scrollBarOption(game())->getFrameIndex("topFrame"), 1);
}

TEST_F(ToolkitTest, EachPieceOfARowStartsWhereTheOneBeforeEnds) {
    EXPECT_FALSE(makeMultiTextGroup(canvas(), {}));
    const Canvas row = makeMultiTextGroup(
        canvas(),
        {{.text = "Price"}, {}, {.imgName = "images/icon/gold.png", .action = note("coin")}},
        {100, 100});
    // The empty piece in the middle adds no child, so the picture follows the text directly.
    ASSERT_EQ(row->numChildren(), 2);
    EXPECT_EQ(row->child(1).x, row->child(0).width());
    driver().tap("gold");
    EXPECT_THAT(noted(), ElementsAre("coin"));
}

TEST_F(ToolkitTest, ANewMoveReplacesTheOneBeforeAndNeverOvershoots) {
    const auto bird = canvas().group();
    Motion& motion = game().motion;
    motion.move(scope(), bird, {.to = {0, 500}, .speed = 10, .onComplete = note("first")});
    // The first move is dropped without running its onComplete. At speed 10 the bird goes to 10,
    // 20 and then lands on 25, and it turns by 3 in the two full steps but not in the landing
    // step, which gives 6.
    motion.move(scope(), bird, {.to = {25, 0}, .speed = 10, .rt = 3, .onComplete = note("second")});
    steps(10);
    EXPECT_EQ(bird->position(), Point(25, 0));
    EXPECT_EQ(bird->rotation, 6);
    EXPECT_THAT(noted(), ElementsAre("second"));

    motion.move(scope(), bird, {.to = {45, 0}, .speed = 10, .onComplete = note("removed")});
    // Removing the node ends the move, and its onComplete does not run.
    bird->remove();
    steps(10);
    EXPECT_THAT(noted(), IsEmpty());
}

// A key may stand for a file of another name, as w4 does for Attack. Keys without a match are
// ignored.
TEST_F(ToolkitTest, EffectsPlayTheirFilesUnlessSoundIsOff) {
    for (const auto key : {"w4", "cri", "Male_warrior_Death", "tap", "Nothing"}) {
        game().sound.ePlay(key);
    }
    game().env.gameSetting.sound = false;
    game().sound.ePlay("Tap");
    EXPECT_THAT(heard(), ElementsAre("Attack", "Critical", "Male_warrior_Death"));
}

TEST_F(ToolkitTest, MusicStacksAndIsLeftAloneWhileItIsOff) {
    Sound& sound = game().sound;
    sound.ensureMusic(Bgm::Main);
    sound.bgm(Bgm::Forge);
    EXPECT_THAT(sound.getBgmArr(), ElementsAre(Bgm::Main, Bgm::Forge));
    sound.bgmStop(2);
    // The number is a place in the stack counted from one. The second call finds no track there
    // and leaves Main alone.
    sound.bgmStop(2);
    EXPECT_THAT(sound.getBgmArr(), ElementsAre(Bgm::Main));

    game().env.gameSetting.bgm = false;
    // With music off, a new track is still entered on the stack, but bgmStop() takes nothing away.
    sound.bgm(Bgm::Dungeon);
    sound.bgmStop();
    EXPECT_THAT(sound.getBgmArr(), ElementsAre(Bgm::Main, Bgm::Dungeon));
    game().env.gameSetting.bgm = true;
    // The stack is brought to exactly these tracks, whatever it held before.
    sound.ensureMusic(Bgm::Dungeon, Bgm::Forge);
    EXPECT_THAT(sound.getBgmArr(), ElementsAre(Bgm::Dungeon, Bgm::Forge));
}

TEST_F(ToolkitTest, MusicThatIsOffOpensNoFile) {
    // Counts the open .ogg files of this process through Linux's /proc. The error code is needed
    // because the descriptor used for listing the folder is itself in the list and is closed by
    // the time its link is read.
    const auto openTracks = [] {
        return std::ranges::count_if(
            files::list("/proc/self/fd"), [](const std::string& descriptor) {
                std::error_code closed;
                return std::filesystem::read_symlink("/proc/self/fd/" + descriptor, closed)
                           .extension() == ".ogg";
            });
    };
    // SDL reads this variable when the audio device is opened, so it has to be set first. The
    // dummy driver needs no sound hardware.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    game().audio.open();
    game().env.gameSetting.bgm = false;
    game().sound.bgm(Bgm::Dungeon);
    EXPECT_EQ(openTracks(), 0);
    game().env.gameSetting.bgm = true;
    game().sound.bgm(Bgm::Dungeon);
    EXPECT_EQ(openTracks(), 1);
}

TEST(Fit, PicturesCoverTheScreen) {
    EXPECT_EQ(bgWH({.smw = 1140}), Size(1140, 760));
    EXPECT_EQ(bgWH({.smh = 720}), Size(1080, 720));
    EXPECT_EQ(fullFit({}, {100, 50}), Size(1280, 640));
    EXPECT_EQ(fullFit({}, {70, 100}), Size(960, 1372));
}

}  // namespace
}  // namespace brimhold
