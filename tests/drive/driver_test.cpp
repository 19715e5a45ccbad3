/*
 * Runs short scripts of driver commands against a running game and checks which nodes receive the
 * touches or which error is thrown. Buttons made by the tests note their names in one string when
 * a touch ends, so that string shows what was hit and in which order.
 */
#include <gmock/gmock.h>

#include "core/storage/files.h"
#include "engine/display/shapes.h"
#include "engine/display/text.h"
#include "engine/engine.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

using drive::DriveError;
using testing::HasSubstr;
using testing::ThrowsMessage;

// A scene of the test's own, above whatever page the client shows.
class DriverTest : public GameTest {
protected:
    Handle<Node> addButton(Group& parent, const std::string& name, Point at,
                           Size size = {100, 40}) {
        const auto face = parent.add<Rect>(at, size);
        face->name = name;
        // Returning true claims the touch, so nothing below the button gets it.
        face->onTouch([this, name](const Touch& touch) {
            taps_ += touch.ended() ? name + ' ' : "";
            return true;
        });
        return face;
    }

    void addLabel(const std::string& text, Point at) {
        scene_->add<Text>(engine().fonts, text, TextStyle{}, at);
    }

    void expectFailure(std::string_view script, const char* message) {
        EXPECT_THAT([&] { play(script); }, ThrowsMessage<DriveError>(HasSubstr(message))) << script;
    }

    // The group is added once the login page is up, so it lies above that page.
    void SetUp() override {
        driver().waitPage("login_zell");
        scene_ = engine().stage.addGroup();
    }

    Handle<Group> scene_;
    std::string taps_;
};

TEST_F(DriverTest, TapsByNameByPathAndByTheTextThatFitsBest) {
    addButton(*scene_->addGroup({}, "first"), "buy", {100, 100})
        ->onTouch([this](const Touch& touch) {
            taps_ += touch.ended() ? "(first) " : "";
            return true;
        });
    addButton(*scene_->addGroup({}, "second"), "buy", {100, 200});
    addButton(*scene_, "sell", {300, 100});
    addLabel("Sell", {300, 100});
    addLabel("Sell all", {300, 200});
    addButton(*scene_, "all", {300, 200});

    // The bare name finds the later buy, the path the first one, whose two handlers run in the
    // order in which they were added. "Sell" prefers the exact label to "Sell all", while "ell al"
    // matches a part of one.
    play("tap buy\ntap first/buy  # a path\ntap \"Sell\"\ntap \"ell al\"\ntap 300 100");
    EXPECT_EQ(taps_, "buy buy (first) sell all sell ");
}

TEST_F(DriverTest, CannotTapWhatIsHiddenClippedOrCovered) {
    addButton(*scene_, "hidden", {100, 100})->visible = false;
    // The button lies 200 below the origin of a container that is 100 high, so it exists but is
    // cut away.
    addButton(*scene_->add<Container>(Point{300, 300}, Size{100, 100}), "clipped", {0, 200});
    expectFailure("tap hidden", "there is no node hidden");
    expectFailure("tap clipped", "out of sight");

    addButton(*scene_, "covered", {500, 100});
    addLabel("Covered", {500, 100});
    // Added last, this one lies on top and spans the whole content of 960 by 640, covering both
    // the button and the label.
    addButton(*scene_, "dim", {480, 320}, {960, 640});
    expectFailure("tap covered", "is covered");
    expectFailure("tap \"Covered\"", "is covered");
    EXPECT_EQ(taps_, "");
}

TEST_F(DriverTest, TapsThroughACoverThatDeclinesTheTouch) {
    addButton(*scene_, "pointed_at", {100, 100});
    // A handler that returns false passes the touch on to what lies below.
    scene_->add<Rect>(Point{480, 320}, Size{960, 640})->onTouch([](const Touch&) { return false; });
    play("tap pointed_at");
    EXPECT_EQ(taps_, "pointed_at ");
}

TEST_F(DriverTest, SaysWhatIsWrongWithACommand) {
    expectFailure("jump", "there is no command jump");
    expectFailure("wait soon", "wait MS");
    expectFailure("type \"open", "quote");
    expectFailure("open nowhere", "there is no page nowhere");
}

TEST_F(GameTest, TheSameSeedGivesTheSameFrames) {
    const files::ScratchFolder folder;
    for (const char* name : {"first.png", "second.png"}) {
        // Both rounds start the game anew, so the seed has to settle whatever chance plays a part
        // in the script.
        start({.seed = 7});
        play("login\nmonkey 20");
        driver().shot(folder.path() / name);
    }
    // EXPECT_EQ would print the bytes of both pictures on a failure.
    EXPECT_TRUE(files::read(folder.path() / "first.png") ==
                files::read(folder.path() / "second.png"));
}

}  // namespace
}  // namespace brimhold
