/*
 * Checks timers, frame listeners, tweens, timelines, sprites, easing curves and the pacer. Most
 * tests step an engine a fixed number of times and compare a string to which the callbacks made by
 * note() add their marks, so the string shows both which callbacks ran and in what order. A step
 * is a sixtieth of a second, so three steps make 50 milliseconds.
 */
#include <gtest/gtest.h>

#include "core/numbers.h"
#include "engine/display/shapes.h"
#include "engine/display/sprite.h"
#include "engine/engine.h"
#include "engine/time/pacer.h"
#include "engine/time/timeline.h"

namespace brimhold {
namespace {

class Time : public testing::Test {
protected:
    void steps(int count) {
        for (int i = 0; i < count; ++i) {
            engine.step();
        }
    }
    Action note(char mark) {
        return [this, mark] { heard += mark; };
    }

    Engine engine;
    Scope scope{engine.clock};
    Handle<Rect> node = engine.stage.add<Rect>(Point{}, Size{10, 10});
    std::string heard;
};

TEST_F(Time, TimersRunEarliestFirstAndAtMostOnceAFrame) {
    scope.eachFrame(note('.'));
    scope.after(10, note('b'));
    scope.after(0, [&] {
        heard += 'a';
        scope.after(0, note('c'));
    });
    scope.every(12, note('r'), 2);
    scope.after(50, note('d'));
    steps(4);
    // By step: "abr." for the timers due at 0, 10 and 12, then "cr.", "d." and ".". The timer
    // added by 'a' with no delay waits for the second step, and 'r' stops after its two runs.
    EXPECT_EQ(heard, "abr.cr.d..");
}

TEST_F(Time, ListenersMayAddAndCancelListenersWhileTheyRun) {
    Task second;
    // Cancels a listener whose turn is still to come, then itself, and adds a new one. The new one
    // is not called in the same pass, so three steps give two marks.
    const Task first = scope.eachFrame([&] {
        second.cancel();
        first.cancel();
        scope.eachFrame(note('n'));
    });
    second = scope.eachFrame(note('x'));
    steps(3);
    EXPECT_EQ(heard, "nn");
}

TEST_F(Time, WorkThatKeepsThrowingDoesNotHoldUpTheRest) {
    scope.every(0, [] { throw std::runtime_error("broken"); });
    scope.eachFrame(note('.'));
    EXPECT_THROW(engine.step(), std::runtime_error);
    EXPECT_THROW(engine.step(), std::runtime_error);
    // The timer throws in both steps, yet the frame listener runs in both: the exception leaves
    // step() after the rest has had its turn.
    EXPECT_EQ(heard, "..");
}

TEST_F(Time, AScopeThatEndsTakesItsPendingWorkWithIt) {
    Signal<> signal;
    Action guarded;
    auto inner = std::make_unique<Scope>(engine.clock);
    // Destroys the scope from within one of its own timers. The work set up below, including the
    // timer due in the same step, must go with it, and the guarded action turns into one that does
    // nothing.
    inner->after(0, [&] { inner.reset(); });
    inner->after(1, note('t'));
    inner->tween(node, {.x = 100, .time = 10, .onComplete = note('w')});
    signal.connect(*inner, note('s'));
    guarded = inner->guard(note('g'));
    Timeline(*inner).wait(20).then(note('l')).play();
    steps(5);
    signal.emit();
    guarded();
    EXPECT_EQ(heard, "");
    EXPECT_EQ(node->x, 0);
    EXPECT_EQ(engine.clock.pending(), 0U);
}

TEST_F(Time, ACallbackMayRemoveItsOwnNode) {
    // Bound to the node as well as to the clock, so its listener ends when the node is removed.
    Scope own(engine.clock, *node);
    own.eachFrame(note('x'));
    scope.after(0, [&] {
        node->remove();
        // The handle must still be usable for the rest of the callback that removed the node.
        // After the step it is empty, and using it throws.
        node->x = 5;
    });
    scope.tween(node, {.y = 9, .time = 0, .onComplete = note('x')});
    steps(2);
    EXPECT_FALSE(node);
    EXPECT_EQ(heard, "");
    EXPECT_THROW(node->x = 1, std::logic_error);
}

TEST_F(Time, TweensTakeTheirStartAfterTheDelayAndSurviveReparenting) {
    // The start is read when the delay is over, so it is the 10 set below. After 100 milliseconds
    // the tween is halfway from 10 to 110, at 60.
    scope.tween(node, {.x = 110, .width = 30, .time = 100, .delay = 50, .onComplete = note('c')});
    // With from, the given value is the start: y jumps to 60 at once and goes back to 0, passing
    // 30 halfway.
    scope.tween(node, {.y = 60, .time = 200, .from = true});
    // Has nothing to move and serves as a delay with a callback.
    scope.tween(node, {.time = 200, .onComplete = note('n')});
    EXPECT_EQ(node->y, 60);
    node->x = 10;
    engine.stage.addGroup()->insert(*node);
    steps(6);
    EXPECT_NEAR(node->x, 60, 0.01);
    EXPECT_NEAR(node->y, 30, 0.01);
    steps(3);
    EXPECT_EQ(node->x, 110);
    EXPECT_EQ(node->width(), 30);
    EXPECT_EQ(heard, "c");
    steps(3);
    EXPECT_EQ(heard, "cn");
}

TEST_F(Time, RepeatedTweensCompleteOnceAndCancelledOnesNever) {
    // The second run goes back: x is 10 after three steps and 0 after six, and the callback comes
    // once, at the very end.
    scope.tween(node,
                {.x = 10, .time = 50, .iterations = 2, .yoyo = true, .onComplete = note('c')});
    steps(3);
    EXPECT_NEAR(node->x, 10, 0.01);
    steps(3);
    EXPECT_EQ(node->x, 0);
    scope.tween(node, {.x = 10, .time = 50, .onComplete = note('x')});
    scope.cancelTweens(node);
    steps(9);
    EXPECT_EQ(heard, "c");
}

TEST_F(Time, ATimelineRunsItsStepsInTurnUntilItIsCancelled) {
    bool open = false;
    const Task show = Timeline(scope)
                          .then(note('a'))
                          .tween(node, {.x = 5, .time = 50})
                          .until([&] { return open; })
                          .then(note('b'))
                          .wait(100)
                          .then(note('x'))
                          .play();
    steps(20);
    EXPECT_EQ(heard, "a");
    open = true;
    // One step passes the until, notes 'b' and begins the wait of 100. The cancel comes before
    // that is over, so 'x' is not heard.
    steps(1);
    show.cancel();
    steps(20);
    EXPECT_EQ(heard, "ab");
}

TEST_F(Time, ASpriteShowsItsFramesOnceAndEnds) {
    // Each frame is as wide as its number.
    auto sheet = std::make_shared<Sheet>();
    for (int width = 1; width <= 9; ++width) {
        sheet->entries.push_back({.frame = {.sourceSize = {width, 1}}});
    }
    // Three frames share six steps, two each. Frame 4 has width 4, so start counts from one. The
    // width is read before the step, hence "445566", then the end mark, and the last frame stays.
    const auto sprite = engine.stage.add<Sprite>(
        engine.clock, sheet, Sequence{.start = 4, .count = 3, .time = 6 * kStepTime});
    sprite->onEnd = note('!');
    sprite->play();
    for (int i = 0; i < 8; ++i) {
        heard += std::to_string(toInt(sprite->width()));
        steps(1);
    }
    EXPECT_EQ(heard, "445566!66");
}

TEST(Easing, EveryCurveIsUnbrokenFromZeroToOne) {
    // Goes through the curves by number and relies on InOutSine being the last; one declared after
    // it would not be tested.
    for (int curve = 0; curve <= static_cast<int>(Ease::InOutSine); ++curve) {
        for (int i = 0; i < 1000; ++i) {
            ASSERT_NEAR(ease(Ease(curve), i / 1000.0), ease(Ease(curve), (i + 1) / 1000.0), 0.02)
                << curve;
        }
    }
    // One minus the square of the remaining half is 0.75. OutBack overshoots its end before it
    // settles.
    EXPECT_DOUBLE_EQ(ease(Ease::OutQuad, 0.5), 0.75);
    EXPECT_GT(ease(Ease::OutBack, 0.7), 1);
}

TEST(Pacer, GivesSixtyStepsASecondOnAnyMonitor) {
    for (const int rate : {30, 59, 60, 75, 144}) {
        Pacer pacer;
        int steps = 0;
        for (int frame = 0; frame < 10 * rate; ++frame) {
            // Frames are a millisecond short and long in turn, which evens out over ten seconds.
            // At 60 frames a second this must not cause a skipped or a doubled step.
            const int due = pacer.stepsFor(1000.0 / rate + (frame % 2 == 0 ? -1 : 1));
            EXPECT_TRUE(rate != 60 || due == 1);
            steps += due;
        }
        EXPECT_NEAR(steps, 600, 1) << rate;
    }
}

}  // namespace
}  // namespace brimhold
