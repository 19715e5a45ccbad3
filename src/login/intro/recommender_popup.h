// Asks a new player for the name of the friend who recommended the game.
#pragma once

#include "engine/widgets/text_field.h"
#include "shell/popups/modal.h"

namespace brimhold::login {

class RecommenderPopup : public Modal {
public:
    // `onFinish` runs when a name has been accepted, or the player has passed.
    RecommenderPopup(Game& game, Action onFinish);

private:
    void addTexts();
    void send();

    Handle<TextField> field_;
};

}  // namespace brimhold::login
