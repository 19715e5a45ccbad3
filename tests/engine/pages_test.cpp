/*
 * Checks the life of pages and overlays by the order of their callbacks. Each test page writes its
 * name and the event to one shared log, and after() steps the engine for a time, then returns the
 * log and empties it. A test therefore compares just what happened since its last look.
 */
#include <gtest/gtest.h>

#include "engine/display/shapes.h"
#include "engine/engine.h"

namespace brimhold {
namespace {

class TellingPage : public Scene {
public:
    TellingPage(Clock& clock, std::string name, std::string& log, Action onCreate)
        : Scene(clock), name_(std::move(name)), log_(log), onCreate_(std::move(onCreate)) {}

    void create() override {
        tell("create");
        // Lies at the origin, which is where touchDown({}) lands.
        view()->add<Rect>(Point{}, Size{50, 50})->onTouch([this](const Touch&) {
            tell("touch");
            return false;
        });
        // Belongs to the page's scope, so it shows whether the work of a page ends when the page
        // is left.
        scope().after(1000, [this] { tell("timer"); });
        if (onCreate_) {
            onCreate_();
        }
    }
    void enter() override { tell("enter"); }
    void exit() override { tell("exit"); }
    void destroy() override { tell("destroy"); }
    void overlayOpened() override { tell("covered"); }
    void overlayClosed() override { tell("uncovered"); }

private:
    void tell(const std::string& event) { log_ += name_ + "." + event + " "; }

    std::string name_;
    std::string& log_;
    Action onCreate_;
};

class PageManager : public testing::Test {
protected:
    std::unique_ptr<Scene> page(const std::string& name, Action onCreate = {}) {
        return std::make_unique<TellingPage>(engine.clock, name, log, std::move(onCreate));
    }
    std::string after(Millis time) {
        // Rounds up to whole steps: any time above zero runs at least one, and after(0) runs none
        // and merely takes the log.
        for (Millis left = time; left > 0; left -= kStepTime) {
            engine.step();
        }
        return std::exchange(log, "");
    }

    std::string log;
    Engine engine;
    Pages& pages = engine.pages;
};

TEST_F(PageManager, APageEntersAfterItsTransitionAndItsWorkEndsWhenItIsLeft) {
    pages.show("a", page("a"));
    EXPECT_EQ(after(10), "a.create a.enter ");
    pages.show("b", page("b"), {Effect::Fade, 300});
    EXPECT_EQ(after(200), "a.exit b.create ");
    EXPECT_TRUE(pages.moving());
    // More than 1000 have passed since "a" was created, but its timer is silent because the page
    // was left. It is destroyed at the purge, not before.
    EXPECT_EQ(after(1000), "b.enter b.timer ");
    EXPECT_FALSE(pages.moving());
    pages.purge();
    EXPECT_EQ(after(0), "a.destroy ");
}

TEST_F(PageManager, AnOverlayIsModalAndThereIsOnlyOne) {
    pages.show("a", page("a"), {Effect::Fade, 300});
    pages.showOverlay("x", page("x"), {Effect::SlideUp, 100});
    // The fade of 300 is cut short: "a" has entered before "x" is created, all within 150.
    EXPECT_EQ(after(150), "a.create a.enter x.create a.covered x.enter ");
    engine.input.touchDown({});
    EXPECT_EQ(after(0), "x.touch ");
    pages.showOverlay("y", page("y"));
    // A second overlay replaces the first, and the page is covered again without having been told
    // that it was uncovered.
    EXPECT_EQ(after(10), "x.exit x.destroy y.create a.covered y.enter ");
    pages.hideOverlay({Effect::SlideDown, 100});
    // The name is gone at once, although the overlay is still sliding out.
    EXPECT_EQ(pages.overlayName(), "");
    EXPECT_EQ(after(150), "y.exit a.uncovered y.destroy ");
}

TEST_F(PageManager, APageMayMoveOnWhileItIsBeingCreated) {
    pages.show("a",
               page("a",
                    [&] {
                        pages.show("b", page("b"), {Effect::Fade, 100});
                    }),
               {Effect::Fade, 100});
    // "a" is left from within its own create(), so it exits without ever having entered.
    EXPECT_EQ(after(200), "a.create a.exit b.create b.enter ");
    EXPECT_TRUE(pages.page()->view()->shown());
    // One child means that the view of "a" has been taken off the stage.
    EXPECT_EQ(engine.stage.child(0).asGroup()->numChildren(), 1U);
}

}  // namespace
}  // namespace brimhold
