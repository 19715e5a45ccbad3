/*
 * Draws a backdrop that covers the screen and a close button that slides to the PetPosition page.
 * Leaving the page empties its view.
 */
#include "legacy/screens/pet_ability_page.h"

#include "shell/navigation/navigation.h"
#include "shell/routes/heroes.h"

namespace brimhold::legacy {
namespace {

constexpr Size kHallSize{1024, 640};
constexpr Point kCloseButton{920, 100};
constexpr Millis kSlideTime = 150;

}  // namespace

void PetAbilityPage::create() {
    const Screen& screen = game_.screen;
    // It grows only where it would leave bars.
    const float cover =
        std::max({1.0F, screen.smw / kHallSize.width, screen.smh / kHallSize.height});
    // Both sides take the same factor, so the proportions hold: with smw 1280 and smh 640, cover
    // is 1.25 and the picture becomes 1280 by 800.
    canvas().serverImage("in_Hall_of_Dragons.jpg", screen.center(),
                         {.size = Size{kHallSize.width * cover, kHallSize.height * cover}});
    canvas().imageButton(
        "images/icon/button_close.png", kCloseButton,
        [this] { game_.navigation.movePage(route::PetPosition{}, slideUp(kSlideTime)); },
        {.sound = Click::Out});
}

void PetAbilityPage::exit() {
    view()->removeChildren();
}

}  // namespace brimhold::legacy
