/*
 * Passes SDL's events on to the engine's input, with mouse positions first mapped from the window
 * to the content. A key press tries the Control shortcuts and then the table of editing keys,
 * while typed and composed text arrives in events of its own. SDL sends those only while text
 * input is on, so followEditor has to be called as the focus or the layout changes. It compares
 * the field that has the keyboard with the one it remembers, and bothers SDL only when something
 * differs.
 */
#include "engine/sdl/window_input.h"

#include <array>
#include <utility>

#include "core/numbers.h"

namespace brimhold {
namespace {

constexpr std::array<std::pair<SDL_Keycode, EditKey>, 10> kEditKeys{{
    {SDLK_BACKSPACE, EditKey::Backspace},
    {SDLK_DELETE, EditKey::Delete},
    {SDLK_LEFT, EditKey::Left},
    {SDLK_RIGHT, EditKey::Right},
    {SDLK_UP, EditKey::Up},
    {SDLK_DOWN, EditKey::Down},
    {SDLK_HOME, EditKey::Home},
    {SDLK_END, EditKey::End},
    {SDLK_RETURN, EditKey::Enter},
    {SDLK_KP_ENTER, EditKey::Enter},
}};

using SdlText = std::unique_ptr<char, decltype(&SDL_free)>;

}  // namespace

WindowInput::WindowInput(Input& input, Box visibleArea) : input_(input), visibleArea_(visibleArea) {
    // SDL can have text input on from the start. It stays off until followEditor finds a field
    // that has the keyboard.
    SDL_StopTextInput();
}

void WindowInput::handle(const SDL_Event& event, const Transform& toContent) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) {
                touchDown(toContent(Point{event.button.x, event.button.y}));
            }
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                // Unlike a press, a release counts outside the visible area too, so a drag that
                // ends over the bars still ends.
                input_.touchUp(toContent(Point{event.button.x, event.button.y}));
            }
            break;
        case SDL_MOUSEMOTION:
            input_.touchMove(toContent(Point{event.motion.x, event.motion.y}));
            break;
        case SDL_MOUSEWHEEL:
            // SDL counts y as positive away from the user, hence the minus: one notch away gives 0
            // - 1 = -1, one to the right gives 1.
            input_.wheel(toContent(Point{event.wheel.mouseX, event.wheel.mouseY}),
                         event.wheel.preciseX - event.wheel.preciseY);
            break;
        case SDL_KEYDOWN:
            // A key that is held down repeats itself for a text alone. The Enter that ends one must
            // not close the answer as well.
            if (event.key.repeat == 0 || input_.editor() != nullptr) {
                press(event.key.keysym);
            }
            break;
        case SDL_KEYUP:
            if (event.key.keysym.sym == SDLK_ESCAPE) {
                input_.back();
            }
            break;
        case SDL_TEXTINPUT:
            input_.type(event.text.text);
            break;
        case SDL_TEXTEDITING:
            input_.compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            // SDL leaves the text of this event to the receiver, and SdlText frees it after the
            // call. Handling the same event twice would free it twice.
            input_.compose(SdlText(event.editExt.text, SDL_free).get());
            break;
        case SDL_WINDOWEVENT:
            // The button's release and the composition's end now go to another window.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                input_.touchCancel();
                input_.compose("");
            }
            break;
        default:
            break;
    }
}

void WindowInput::touchDown(Point position) {
    // Panels wait off the screen, under the bars, until they slide in.
    if (visibleArea_.contains(position)) {
        input_.touchDown(position);
    }
}

void WindowInput::press(const SDL_Keysym& key) {
    const HeldKeys held{.shift = (key.mod & KMOD_SHIFT) != 0,
                        .control = (key.mod & KMOD_CTRL) != 0};
    // The editing keys are still looked up afterwards, so Control with Left reaches the input as
    // Left with `control` held.
    if (held.control) {
        pressShortcut(key.sym);
    }
    for (const auto& [code, editKey] : kEditKeys) {
        if (code == key.sym) {
            input_.press(editKey, held);
        }
    }
}

void WindowInput::pressShortcut(SDL_Keycode key) {
    const Editor* editor = input_.editor();
    if (editor == nullptr) {
        return;
    }
    if (key == SDLK_a) {
        input_.press(EditKey::SelectAll);
    } else if (key == SDLK_v) {
        const SdlText pasted(SDL_GetClipboardText(), SDL_free);
        input_.type(pasted ? pasted.get() : "");
    } else if (key == SDLK_c || key == SDLK_x) {
        const std::string selected = editor->selectedText();
        // With nothing selected the clipboard keeps what it has, and a cut sends no Delete.
        if (selected.empty()) {
            return;
        }
        SDL_SetClipboardText(selected.c_str());
        if (key == SDLK_x) {
            input_.press(EditKey::Delete);
        }
    }
}

void WindowInput::followEditor(const Transform& toContent) {
    Editor* editor = input_.editor();
    const bool wanted = editor != nullptr;
    // The first test catches a move from one field straight to another, where text input stays
    // wanted. The second catches SDL's state differing from what is wanted.
    if (editor != editor_.get() || wanted != (SDL_IsTextInputActive() == SDL_TRUE)) {
        // Stopping drops what the input method was composing for the field before.
        SDL_StopTextInput();
        editor_ = wanted ? Handle<Editor>(*editor) : nullptr;
        // Forgets the old place, so that a new field in the same spot still has its rectangle sent
        // below.
        editorBox_ = {};
        if (wanted) {
            SDL_StartTextInput();
        }
    }
    if (!wanted) {
        return;
    }
    // The field's bounds are in content coordinates and SDL wants the window's, so the transform
    // is applied backwards.
    const Box box = toContent.inverse().value_or(Transform{})(editor->contentBounds());
    if (std::exchange(editorBox_, box) != box) {
        const SDL_Rect area{toInt(box.left), toInt(box.top), toInt(box.width()),
                            toInt(box.height())};
        SDL_SetTextInputRect(&area);
    }
}

}  // namespace brimhold
