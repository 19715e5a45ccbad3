// Founds a guild for rubies, under a name that the player types.
#pragma once

#include "common/text/text_check.h"
#include "engine/widgets/text_field.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

class CreationPopup : public Modal {
public:
    // `onTyping` hears when the keyboard comes and goes. The popup has closed when `onFounded`
    // runs.
    CreationPopup(Game& game, int cost, std::function<void(bool)> onTyping, Action onFounded);

private:
    void addGuide();
    void confirm();
    void offerRubies();
    void found(const std::string& guildName);

    int cost_;
    Action onFounded_;
    TextCheck check_;
    Handle<TextField> field_;
};

}  // namespace brimhold::guild
