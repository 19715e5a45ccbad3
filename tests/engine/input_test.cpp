/*
 * Feeds made-up touches, keys and wheel turns to the engine's input and checks what they reach.
 * Touch handlers append a mark to a string in the fixture, so one comparison shows both who was
 * reached and in what order. Nodes added later lie on top and are asked first. The text field
 * tests compare the text, the selection and the reported phases instead.
 */
#include <gtest/gtest.h>

#include "engine/display/shapes.h"
#include "engine/engine.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/text_field.h"

namespace brimhold {
namespace {

class Touches : public testing::Test {
protected:
    // The square reaches 50 to each side of 100, 100 in its parent. Only the start of a touch
    // leaves a mark, so a tap counts once; `takes` decides whether the nodes below are asked too.
    Handle<Rect> pad(Group& parent, char mark, bool takes) {
        auto rect = parent.add<Rect>(Point{100, 100}, Size{100, 100});
        rect->onTouch([this, mark, takes](const Touch& touch) {
            heard += touch.began() ? std::string(1, mark) : "";
            return takes;
        });
        return rect;
    }
    std::string tap(Point point) {
        heard.clear();
        input.touchDown(point);
        input.touchUp(point);
        engine.step();
        return heard;
    }
    void steps(int count) {
        for (int i = 0; i < count; ++i) {
            engine.step();
        }
    }

    Engine engine;
    Input& input = engine.input;
    Scope scope{engine.clock};
    std::string heard;
};

// `d` is invisible and gets skipped, `c` hears the touch but declines it, and `b` takes it
// although it is fully transparent, so `a` is not asked.
TEST_F(Touches, GoFromTheTopDownUntilOneIsTaken) {
    input.unclaimedTouch.connect(scope,
                                 [&](const Touch& touch) { heard += touch.began() ? "*" : ""; });
    pad(engine.stage, 'a', true);
    pad(engine.stage, 'b', true)->alpha = 0;
    pad(engine.stage, 'c', false);
    pad(engine.stage, 'd', true)->visible = false;
    EXPECT_EQ(tap({100, 100}), "cb");
    EXPECT_EQ(tap({500, 500}), "*");
}

// Along its own axes the pad runs from 50 to 150. Scaled, that is 100 to 300 and -5 to -15; the
// quarter turn then puts the first range along y and the second, with its sign changed, along x.
TEST_F(Touches, HitThroughARotatedAndSqueezedGroup) {
    const auto group = engine.stage.addGroup({400, 100});
    group->rotation = 90;
    group->xScale = 2;
    group->yScale = -0.1F;
    pad(*group, 'a', true);
    // The pad now covers x 405 to 415 and y 200 to 400.
    EXPECT_EQ(tap({414, 399}), "a");
    EXPECT_EQ(tap({416, 300}), "");
    EXPECT_EQ(tap({410, 199}), "");
    // A scale of 0 has no inverse, so even a point on the flattened pad must miss.
    group->yScale = 0;
    EXPECT_EQ(tap({400, 300}), "");
}

// The lower node takes whatever reaches it, so a count of 0 shows that neither the start nor the
// release got past the removed one.
TEST_F(Touches, DoNotFallThroughANodeThatRemovesItself) {
    int below = 0;
    engine.stage.add<Rect>(Point{100, 100}, Size{100, 100})->onTouch([&](const Touch&) {
        return ++below > 0;
    });
    const auto top = engine.stage.add<Rect>(Point{100, 100}, Size{100, 100});
    top->onTouch([top](const Touch& touch) {
        touch.takeFocus(*top);
        top->remove();
        return true;
    });
    input.touchDown({100, 100});
    engine.step();
    input.touchUp({100, 100});
    EXPECT_EQ(below, 0);
}

// The travel is 5 at 145 and passes 10 at 130, where the row hands the touch over. The list
// scrolls from there, so its offset is 70 - 130 = -60, and the row hears neither the later moves
// nor the release.
TEST_F(Touches, AreHandedFromARowToItsScrollView) {
    const auto list = engine.stage.add<ScrollView>(
        engine.clock, ScrollOptions{.area = {0, 0, 200, 200}, .contentLength = 500});
    const auto row = list->content()->add<Rect>(Point{100, 150}, Size{200, 40});
    row->onTouch([&](const Touch& touch) {
        heard += touch.began() ? 'b' : touch.moved() ? 'm' : 'e';
        if (touch.began()) {
            touch.takeFocus(*row);
        } else if (std::abs(touch.travel().y) > 10) {
            list->takeFocus(touch);
        }
        return true;
    });
    input.touchDown({100, 150});
    for (const int y : {145, 130, 100, 70}) {
        input.touchMove({100, y});
        engine.step();
    }
    input.touchUp({100, 70});
    EXPECT_EQ(heard, "bmm");
    EXPECT_EQ(list->offset(), -60);

    // The fling runs past the end and springs back. The row has left the view and cannot be hit.
    steps(120);
    EXPECT_EQ(list->offset(), -300);
    EXPECT_EQ(tap({100, -150}), "");
    input.wheel({100, 100}, -1);
    steps(20);
    EXPECT_EQ(list->offset(), -210);
}

TEST_F(Touches, ThatARowDeclinesReachTheScrollViewsListener) {
    const auto list = engine.stage.add<ScrollView>(
        engine.clock, ScrollOptions{.area = {0, 0, 200, 200}, .listener = [&](const Touch& touch) {
                                        heard += touch.began() ? '(' : ')';
                                    }});
    pad(*list->content(), 'r', false);
    EXPECT_EQ(tap({100, 100}), "r()");
}

// Text typed before the tap goes nowhere. After it, the line break is dropped, Backspace removes
// the whole three-byte character before the caret, and Enter leaves the text alone. The composed
// character joins the text when a tap elsewhere ends the focus.
TEST_F(Touches, ATextFieldEditsAndEndsItsCompositionWithTheFocus) {
    std::string events;
    const auto field = engine.stage.add<TextField>(
        engine, TextFieldOptions{.position = {200, 100}, .listener = [&](EditPhase phase) {
                                     // The phase's value is the index, so the letters have to
                                     // follow the order of the enumerators.
                                     events += "BESX"[static_cast<int>(phase)];
                                 }});
    input.type("lost");
    tap({200, 100});
    input.type("a영\nc");
    input.press(EditKey::Left);
    input.press(EditKey::Backspace);
    input.press(EditKey::Enter);
    input.compose("한");
    EXPECT_EQ(field->text(), "ac");
    tap({600, 400});
    EXPECT_EQ(field->text(), "a한c");
    EXPECT_EQ(events, "BEESEX");

    const auto digits = engine.stage.add<TextField>(engine, TextFieldOptions{.digitsOnly = true});
    digits->focus();
    input.type("1a2");
    digits->visible = false;
    input.type("3");
    EXPECT_EQ(digits->text(), "12");
}

TEST_F(Touches, ATextFieldHasTheHabitsOfADesktop) {
    const auto field = engine.stage.add<TextField>(
        engine, TextFieldOptions{.position = {200, 100}, .multiline = true});
    field->focus();
    constexpr HeldKeys kShift{.shift = true};
    constexpr HeldKeys kControl{.control = true};
    constexpr HeldKeys kBoth{.shift = true, .control = true};
    struct Case {
        std::vector<std::pair<EditKey, HeldKeys>> keys;
        std::string_view selected;
        std::string_view afterTyping;
    };
    using enum EditKey;
    // In the third case two steps to the left select `ix`, and a plain Left drops the selection
    // with the caret at its start, which gives `sXix`.
    for (const Case& c :
         {Case{{{SelectAll, {}}}, "one two\nsix", "X"},
          {{{Left, kBoth}, {Left, kBoth}}, "two\nsix", "one X"},
          {{{Left, kShift}, {Left, kShift}, {Left, {}}}, "", "one two\nsXix"},
          {{{Backspace, kControl}}, "", "one two\nX"},
          {{{Up, {}}, {End, {}}}, "", "one twoX\nsix"},
          {{{Home, {}}, {Home, kBoth}}, "one two\n", "Xsix"},
          {{{Home, kControl}, {Right, kControl}, {Delete, kControl}}, "", "oneX\nsix"}}) {
        SCOPED_TRACE(c.afterTyping);
        // The cases count on the caret standing at the end after this, wherever the last one left
        // it.
        field->setText("one two\nsix");
        for (const auto& [key, held] : c.keys) {
            input.press(key, held);
        }
        EXPECT_EQ(field->selectedText(), c.selected);
        input.type("X");
        EXPECT_EQ(field->text(), c.afterTyping);
    }

    field->setText("one two");
    const Point start = field->contentBounds().center() - Point{field->width() / 2, 0};
    const float top = field->contentBounds().top + 15;
    input.touchDown({start.x, top});
    input.touchMove({start.x + 300, top});
    input.touchUp({start.x + 300, top});
    EXPECT_EQ(field->selectedText(), "one two");
    // Two taps on one spot within a few steps make a double click, which selects the word under
    // them.
    for (int click = 0; click < 2; ++click) {
        tap({start.x + 20, top});
    }
    EXPECT_EQ(field->selectedText(), "one");
}

// While the window is there, its claim also keeps the key from the general listener.
TEST_F(Touches, TheBackKeyGoesToTheNodeThatClaimedItForAsLongAsItIsThere) {
    input.backKey.connect(scope, [&] { heard += 'k'; });
    const auto window = pad(engine.stage, 'a', true);
    input.claimBackKey(*window, [&] { heard += 'w'; });
    input.back();
    window->remove();
    input.back();
    EXPECT_EQ(heard, "wk");
}

}  // namespace
}  // namespace brimhold
