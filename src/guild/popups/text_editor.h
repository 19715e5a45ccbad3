// Rewrites the guild's introduction or its notice.
#pragma once

#include "common/text/text_check.h"
#include "engine/widgets/text_field.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

struct GuildText;

class TextEditor : public Modal {
public:
    // `onDone` runs once the text has been saved.
    TextEditor(Game& game, const GuildText& subject, Action onDone);

private:
    void edited(EditPhase phase);
    void makeRoomForKeyboard();
    void save();

    const GuildText& subject_;
    Action onDone_;
    TextCheck check_;
    Handle<TextField> field_;
};

}  // namespace brimhold::guild
