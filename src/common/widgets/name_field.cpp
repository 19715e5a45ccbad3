/*
 * Builds a text field and translates its edit phases into the caller's callbacks. Enter goes to
 * onSubmit and does not reach onFocus.
 */
#include "common/widgets/name_field.h"

#include "engine/engine.h"
#include "shell/game.h"
#include "shell/language/texts.h"

namespace brimhold {

Handle<TextField> addNameField(const Canvas& parent, const NameFieldOptions& options) {
    Game& game = parent.game();
    // The callbacks are copied, since the field outlives the options it is built from. The game is
    // held by reference and must outlive the field.
    const auto listener = [&game, onSubmit = options.onSubmit,
                           onFocus = options.onFocus](EditPhase phase) {
        if (phase == EditPhase::Submitted) {
            onSubmit ? onSubmit() : game.engine.input.setEditor(nullptr);
        } else if (phase != EditPhase::Editing && onFocus) {
            // Editing is left out, so letters typed cause no call. Began gives true and the
            // remaining phases give false.
            onFocus(phase == EditPhase::Began);
        }
    };
    const auto accepts = [rules = options.rules](std::string_view text) {
        return !rules || fits(text, *rules);
    };
    const auto field = parent->add<TextField>(
        game.engine, TextFieldOptions{.position = options.position,
                                      .size = options.size,
                                      .fontSize = options.fontSize,
                                      .placeholder = options.placeholder.in(game.texts),
                                      .centered = true,
                                      .accepts = accepts,
                                      .background = false,
                                      .listener = listener});
    field->name = options.name;
    return field;
}

}  // namespace brimhold
