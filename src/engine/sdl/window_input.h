// Turns SDL's mouse and keyboard events into the engine's input.
#pragma once

#include <SDL.h>

#include "engine/input/input.h"

namespace brimhold {

class WindowInput {
public:
    explicit WindowInput(Input& input);

    // `toContent` takes the window's coordinates to the content's.
    void handle(const SDL_Event& event, const Transform& toContent);
    // Turns the input method on beside the field that has the keyboard, or off.
    void followEditor(const Transform& toContent);

private:
    void press(const SDL_Keysym& key);

    Input& input_;
    Handle<Editor> editor_;
};

}  // namespace brimhold
