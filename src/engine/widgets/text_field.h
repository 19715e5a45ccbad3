// A box in which the player types. It has the keys and the selection of any desktop field.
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
    // Letters that would make a text which this refuses are not typed.
    std::function<bool(std::string_view)> accepts;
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
    void press(EditKey key, HeldKeys held) override;
    std::string selectedText() const override;

private:
    void insert(std::u32string_view letters);
    std::size_t goal(EditKey key, bool far) const;
    std::size_t wordStart(std::size_t from) const;
    std::size_t wordEnd(std::size_t from) const;
    std::pair<std::size_t, std::size_t> selection() const;
    void placeCaret(std::size_t at, bool selecting = false);
    void eraseSelection();
    bool touched(const Touch& touch);
    Point caretPosition(std::size_t index) const;
    std::size_t gapAt(Point place) const;
    void refresh();
    void markSelection();
    void tell(EditPhase phase);

    Input& input_;
    Scope scope_;
    TextFieldOptions options_;
    Handle<Rect> background_;
    Handle<Container> window_;
    Handle<Group> page_;
    Handle<Group> selectionMarks_;
    Handle<Text> label_;
    Handle<Text> placeholder_;
    Handle<Rect> underline_;  // of the letters being composed
    Handle<Rect> caretMark_;
    Task blink_;
    std::u32string letters_;
    std::u32string composing_;
    std::string newLetters_;
    std::size_t caret_ = 0;
    // The selection lies between this and the caret.
    std::size_t selectionStart_ = 0;
    float scrolled_ = 0;
    Millis lastPress_ = -1000;
    bool focused_ = false;
};

}  // namespace brimhold
