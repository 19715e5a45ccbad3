// The base of every screen. See docs/screens.md.
#pragma once

#include "engine/pages/scene.h"
#include "shell/game.h"
#include "shell/popups/help_topic.h"
#include "shell/routes/page_kind.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

struct WindowOptions {
    // In words, or as a picture of them.
    Words title;
    std::string titleImage;
    std::optional<HelpTopic> help;
    // What the close button does instead of closing the overlay.
    Action onClose;
    Millis closeTime = 500;
    float dim = 0.6F;
    // The picture on the window's ground. Empty leaves out both.
    std::string frame = "images/layer/bg_xxl.png";
};

// A page is made anew for each visit, and what it starts in scope() ends when it is left.
class Page : public Scene {
public:
    explicit Page(Game& game);

    // What surrounds the page from now on, while it is in front. It begins as the route says.
    void surround(const Surroundings& surroundings);
    void settled() override;

protected:
    // Draws into the page's view.
    Canvas canvas() const { return {game_, view()}; }

    const Surroundings& surroundings() const { return surroundings_; }
    void showTopBar(bool show);
    // Nothing leaves the music to the page.
    void changeMusic(std::optional<Bgm> music);

    // The overlay window that fills the screen below the top bar, with its title and its help and
    // close buttons. The canvas has the coordinates of the screen and lies under those buttons.
    // The close button is the tutorial's target "close_button".
    Canvas addWindow(WindowOptions options = {});

    Game& game_;

private:
    Surroundings surroundings_;
};

}  // namespace brimhold
