// What every edition's login page shows: the emblem over the landscape, and the start button.
#pragma once

#include "login/title/title_button.h"
#include "login/title/title_emblem.h"

namespace brimhold::login {

struct TitleOptions {
    std::string suffix;   // of the pictures of words
    std::string version;  // for the legal line
    Action onStart;
    Action onGuest;
    std::function<void(int)> onServer;
};

class TitleScreen : public Widget {
public:
    TitleScreen(Game& game, TitleOptions options);

    void animate();
    // Sparks around the start button, when a sign-in has succeeded.
    void celebrate();

    void showStartButton() { start_->visible = true; }
    // There is one only in the simulator and in the messenger's iOS store.
    void showGuestButton();
    void removeGuestButton() { guest_.remove(); }

private:
    void addWeather();
    void addMarks(const TitleOptions& options);
    void addServerChoice(const std::function<void(int)>& onServer);
    void addGuestButton(Action onGuest);

    Handle<TitleEmblem> emblem_;
    Handle<Image> caption_;
    Handle<TitleButton> start_;
    Canvas servers_;
    Canvas guest_;
};

}  // namespace brimhold::login
