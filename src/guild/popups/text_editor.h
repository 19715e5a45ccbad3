// Rewrites the guild's introduction or its notice.
#pragma once

#include "common/text/text_check.h"
#include "engine/widgets/text_field.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

enum class GuildText { Intro, Notice };

class TextEditor : public Modal {
public:
    // `onDone` runs once the text has been saved.
    TextEditor(Game& game, GuildText subject, const std::string& currentText, Action onDone);

private:
    void edited(EditPhase phase);
    void makeRoomForKeyboard();
    void save();

    GuildText subject_;
    Action onDone_;
    TextCheck check_;
    Handle<TextField> field_;
};

}  // namespace brimhold::guild
