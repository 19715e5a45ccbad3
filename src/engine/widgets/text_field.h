// A box in which the player types.
#pragma once

#include "engine/display/shapes.h"
#include "engine/display/text.h"
#include "engine/input/input.h"

namespace brimhold {

class Engine;

enum class EditPhase : std::uint8_t { Began, Editing, Submitted, Ended };

struct TextFieldOptions {
    Point position;  // of the centre
    Size size{300, 40};
    float fontSize = 20;
    std::string placeholder;
    bool multiline = false;
    bool digitsOnly = false;
    bool centered = false;  // for one line
    // Without its own background the field shows on whatever lies behind it.
    bool background = true;
    Color color = kWhite;
    // Enter submits a field of one line, which keeps the keyboard.
    std::function<void(EditPhase)> listener;
};

class TextField : public Editor {
public:
    TextField(Engine& engine, TextFieldOptions options);

    std::string text() const;
    // Does not tell the listener.
    void setText(std::string_view text);
    // What the last edit typed; empty when it removed letters.
    const std::string& newLetters() const { return newLetters_; }

    void focus();
    void blur();

    void editingBegan() override;
    void editingEnded() override;
    void type(std::string_view text) override;
    void compose(std::string_view text) override;
    void press(EditKey key) override;

private:
    void insert(std::u32string_view letters);
    void placeCaretAt(Point contentPoint);
    Point caretPosition(std::size_t index) const;
    void refresh();
    void tell(EditPhase phase);

    Input& input_;
    Scope scope_;
    TextFieldOptions options_;
    Handle<Rect> background_;
    Handle<Container> window_;
    Handle<Group> page_;
    Handle<Text> label_;
    Handle<Text> placeholder_;
    Handle<Rect> underline_;  // of the letters being composed
    Handle<Rect> caretMark_;
    Task blink_;
    std::u32string letters_;
    std::u32string composing_;
    std::string newLetters_;
    std::size_t caret_ = 0;
    bool focused_ = false;
};

}  // namespace brimhold
