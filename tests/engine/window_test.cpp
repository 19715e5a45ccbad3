/*
 * Feeds made-up SDL events through the real queue and the window's own loop, and checks what the
 * engine makes of them. A test puts its nodes on the stage, calls send() and then looks at the
 * touches, the suspension or the text that came of it. The window is offscreen.
 */
#include "engine/sdl/window.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/display/shapes.h"
#include "engine/engine.h"
#include "engine/widgets/text_field.h"

namespace brimhold {
namespace {

// The window is twice as high as the content, with a bar of 240 pixels on either side.
class WindowEvents : public testing::Test {
protected:
    // Runs the window's loop until it has read them.
    void send(std::initializer_list<SDL_Event> events) {
        // A copy, since SDL_PushEvent takes a pointer to an event that is not const. SDL copies it
        // into the queue, so it need not outlive the call.
        for (SDL_Event event : events) {
            SDL_PushEvent(&event);
        }
        // The range covers the window, keyboard, text and mouse events used here. Events of other
        // kinds do not keep the loop going.
        window.run(engine, [] { return !SDL_HasEvents(SDL_WINDOWEVENT, SDL_MOUSEWHEEL); });
    }

    static SDL_Event press(int x, int y) {
        return {.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = x, .y = y}};
    }
    static SDL_Event control(SDL_Keycode key) {
        return {.key = {.type = SDL_KEYDOWN, .keysym = {.sym = key, .mod = KMOD_LCTRL}}};
    }
    static SDL_Event windowEvent(SDL_WindowEventID what) {
        return {.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
    }

    Window window{{.size = {2400, 1280}, .offscreen = true}};
    Engine engine;
};

TEST_F(WindowEvents, ATouchBeginsOnlyBetweenTheBarsAndEndsWithTheFocus) {
    std::vector<Touch> touches;
    engine.stage.add<Rect>(Point{}, Size{400, 400})->onTouch([&](const Touch& touch) {
        touches.push_back(touch);
        return true;
    });
    // x = 200 lies in the left bar and starts nothing. x = 300 is 60 pixels past the bar, which at
    // twice the size makes 30, and y = 100 makes 50. Losing the focus cancels that touch.
    send({press(200, 100), press(300, 100), windowEvent(SDL_WINDOWEVENT_FOCUS_LOST)});
    ASSERT_EQ(touches.size(), 2U);
    EXPECT_EQ(touches[0].position, (Point{30, 50}));
    EXPECT_EQ(touches[1].phase, TouchPhase::Cancelled);
}

TEST_F(WindowEvents, MinimisingSuspendsAndRestoringResumes) {
    send({windowEvent(SDL_WINDOWEVENT_MINIMIZED)});
    EXPECT_TRUE(engine.suspended());
    send({windowEvent(SDL_WINDOWEVENT_RESTORED)});
    EXPECT_FALSE(engine.suspended());
}

TEST_F(WindowEvents, ATextIsCutAndPasted) {
    const auto field = engine.stage.add<TextField>(engine, TextFieldOptions{});
    field->setText("ha ");
    field->focus();
    send({control(SDLK_a), control(SDLK_x)});
    EXPECT_EQ(field->text(), "");
    // The cut in the middle has no selection, so it must leave both the text and the clipboard
    // alone; otherwise the second paste would not give "ha ha ".
    send({control(SDLK_v), control(SDLK_x), control(SDLK_v)});
    EXPECT_EQ(field->text(), "ha ha ");
}

TEST_F(WindowEvents, AHeldEnterAnswersOnce) {
    int answers = 0;
    const SDL_Event enter{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_RETURN}}};
    SDL_Event repeated = enter;
    // SDL marks the events of a key that is held down this way.
    repeated.key.repeat = 1;
    const auto popup = engine.stage.add<Group>();
    const auto field =
        engine.stage.add<TextField>(engine, TextFieldOptions{.listener = [&](EditPhase phase) {
                                        if (phase == EditPhase::Submitted) {
                                            // The field gives up the keyboard and the popup claims
                                            // Enter while the first press is still being handled.
                                            // Neither that press nor its repeat may answer the
                                            // popup; it takes a new one.
                                            engine.input.setEditor(nullptr);
                                            engine.input.claimEnter(*popup, [&] { ++answers; });
                                        }
                                    }});
    field->focus();
    send({enter, repeated});
    EXPECT_EQ(answers, 0);
    send({enter});
    EXPECT_EQ(answers, 1);
}

TEST_F(WindowEvents, ALongCompositionArrivesWhole) {
    const std::string words = "しろをまもるゆうしゃたちのものがたり";
    const auto field = engine.stage.add<TextField>(engine, TextFieldOptions{});
    field->focus();
    // The 18 characters take 54 bytes in UTF-8, more than the 32 that an ordinary editing event
    // holds. The extended event carries a pointer that its receiver must free with SDL_free, hence
    // SDL_strdup.
    send({{.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(words.c_str())}}});
    // Leaving the field turns the unfinished composition into text.
    field->blur();
    EXPECT_EQ(field->text(), words);
}

}  // namespace
}  // namespace brimhold
