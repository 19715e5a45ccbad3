/*
 * Places two image buttons near the top right corner, one opening the help for a topic, the other
 * moving to the base page with a fade.
 */
#include "common/widgets/corner_buttons.h"

#include "engine/screen.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/routes/home.h"

namespace brimhold {
namespace {

constexpr Point kHelpFromCorner{-112, 93};
constexpr Point kExitFromCorner{-44, 93};

}  // namespace

void addCornerButtons(const Canvas& parent, HelpTopic topic, Millis fadeTime) {
    Game& game = parent.game();
    // Ties both buttons to the screen's width: with sw at 1000, help is at (888, 93) and exit at
    // (956, 93).
    const Point corner{game.screen.sw, 0};
    parent.imageButton("images/icon/bg_Btn_1.png", corner + kHelpFromCorner,
                       [&game, topic] { helpInfofcn(game, topic); }, {.name = "help"});
    parent.imageButton(
        "images/icon/bg_Btn_2.png", corner + kExitFromCorner,
        [&game, fadeTime] { game.navigation.movePage(route::Base{}, fade(fadeTime)); },
        {.sound = Click::OutClose, .name = "exit"});
}

}  // namespace brimhold
