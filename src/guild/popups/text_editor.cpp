/*
 * Fills a modal window with a multiline field that starts from the guild's present text, and sends
 * the edited text to be saved. A lone line break ends typing in edited(), and each frame the
 * window is moved up or back to suit the keyboard. The OK button runs save(), which ends typing,
 * checks the text and only then sends it. A text that fails the check leaves the window open for
 * another try.
 */
#include "guild/popups/text_editor.h"

#include "data/player_data.h"
#include "engine/engine.h"
#include "guild/api.h"
#include "guild/hall/hall_header.h"
#include "guild/typing.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

// From the middle of the window.
constexpr Point kTitle{0, -112};
constexpr Point kField{0, -6};
constexpr Size kFieldSize{470, 132};
constexpr Point kOkButton{0, 106};
constexpr float kLiftWhileTyping = 80;

}  // namespace

TextEditor::TextEditor(Game& game, const GuildText& subject, Action onDone)
    : Modal(game, {.frame = "images/layer/popup_guild_text.png",
                   .closeButton = true,
                   .name = std::string(subject.editor)}),
      subject_(subject),
      onDone_(std::move(onDone)),
      check_(proseCheck(game)) {
    addTextTitle(window(), kTitle, subject, text_size::kHeading);
    field_ = window()->add<TextField>(
        game_.engine, TextFieldOptions{.position = kField,
                                       .size = kFieldSize,
                                       .fontSize = text_size::kLabel,
                                       .multiline = true,
                                       .listener = [this](EditPhase phase) { edited(phase); }});
    field_->name = "guild_text";
    // The pointer to member in the subject picks the text to edit. value() throws without a guild
    // record, so the editor may be opened only while one is held.
    field_->setText(game.data.guild.guild_info.value().*subject.text);
    window().labelledButton({.text = text::guild::kOk}, kOkButton, [this] { save(); },
                            {.name = "save"});
    scope().eachFrame([this] { makeRoomForKeyboard(); });
}

void TextEditor::edited(EditPhase phase) {
    // Only a line break that arrives alone ends typing. The erase then takes out every break in
    // the field, older ones too, so "ab\ncd" becomes "abcd".
    if (phase == EditPhase::Editing && field_->newLetters() == "\n") {
        std::string text = field_->text();
        std::erase(text, '\n');
        field_->setText(text);
        field_->blur();
    }
}

// It waits for the end of a touch, so that no button moves away from under the finger.
void TextEditor::makeRoomForKeyboard() {
    Input& input = game_.engine.input;
    if (!input.touching()) {
        const bool typing = input.editor() == field_.get();
        // Reckoned from the screen's centre and not from the present y, so that repeated frames do
        // not add up.
        window()->parent()->y = game_.screen.center().y - (typing ? kLiftWhileTyping : 0);
    }
}

void TextEditor::save() {
    // Typing ends before the text is read. Where finishTyping() returns false, the text is not
    // even checked.
    if (!finishTyping(game_) || !check_.checkGuildText(field_->text())) {
        return;
    }
    api::setGuildText(game_, scope(), subject_, field_->text(), [this] {
        onDone_();
        close();
    });
}

}  // namespace brimhold::guild
