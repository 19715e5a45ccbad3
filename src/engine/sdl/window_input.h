// Turns SDL's mouse and keyboard events into the engine's input.
#pragma once

#include <SDL.h>

#include "engine/input/input.h"

namespace brimhold {

class WindowInput {
public:
    // `visibleArea` is in content coordinates; around it lie the black bars.
    WindowInput(Input& input, Box visibleArea);

    // `toContent` takes the window's coordinates to the content's.
    void handle(const SDL_Event& event, const Transform& toContent);
    // Turns the input method on beside the field that has the keyboard, or off.
    void followEditor(const Transform& toContent);

private:
    void touchDown(Point position);
    void press(const SDL_Keysym& key);
    void pressShortcut(SDL_Keycode key);

    Input& input_;
    Box visibleArea_;
    Handle<Editor> editor_;
    // Where the input method was last told that the field is, in the window's coordinates.
    Box editorBox_;
};

}  // namespace brimhold
