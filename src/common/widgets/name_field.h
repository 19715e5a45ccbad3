// A centred field for the name of a player, a guild or a castle, on a box that the caller draws.
#pragma once

#include "common/text/text_rules.h"
#include "engine/widgets/text_field.h"
#include "shell/toolkit/canvas.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold {

struct NameFieldOptions {
    Point position;
    Size size;
    float fontSize = text_size::kBody;
    Words placeholder;
    // Of a name that is given here: the field takes no more letters than it may have.
    std::optional<TextRules> rules;
    // What Enter does. Without it, Enter gives the keyboard up.
    Action onSubmit;
    // Hears when the field gets and loses the keyboard.
    std::function<void(bool editing)> onFocus;
    std::string name = "name_field";
};

Handle<TextField> addNameField(const Canvas& parent, const NameFieldOptions& options);

}  // namespace brimhold
