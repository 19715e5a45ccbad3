#include "legacy/screens/pet_ability_page.h"

#include "shell/navigation/navigation.h"
#include "shell/routes/heroes.h"
#include "shell/top_bar/top_bar.h"

namespace brimhold::legacy {
namespace {

constexpr Size kHallSize{1024, 640};
constexpr Point kCloseButton{920, 100};
constexpr Millis kSlideTime = 150;

}  // namespace

void PetAbilityPage::create() {
    game_.topBar.topView(true);
    canvas().serverImage("in_Hall_of_Dragons.jpg", game_.screen.center(), {.size = kHallSize});
    canvas().imageButton(
        "images/icon/button_close.png", kCloseButton,
        [this] { game_.navigation.movePage(route::PetPosition{}, slideUp(kSlideTime)); },
        {.sound = Click::Out});
}

void PetAbilityPage::exit() {
    game_.topBar.topView(false);
    view()->removeChildren();
}

}  // namespace brimhold::legacy
