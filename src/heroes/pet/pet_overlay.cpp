/*
 * Gives the pet overlays their common backdrop, window and way back to the nest, with
 * addHallPanel() building on addHallWindow() and adding the panel on the left.
 */
#include "heroes/pet/pet_overlay.h"

#include "shell/navigation/navigation.h"
#include "shell/routes/heroes.h"

namespace brimhold::heroes {
namespace {

constexpr Point kPanel{236, 378};

}  // namespace

Canvas PetOverlay::addHallWindow(WindowOptions options) {
    canvas().serverBackground(kDragonHallPicture);
    // Closing time and dimming are the same for all callers: values they put into these two
    // options are overwritten here.
    options.closeTime = kPetCloseTime;
    options.dim = 0.5F;
    return addWindow(std::move(options));
}

Canvas PetOverlay::addHallPanel(std::string titleImage, HelpTopic help, Action onClose) {
    const Canvas window = addHallWindow({.titleImage = std::move(titleImage),
                                         .help = help,
                                         .onClose = std::move(onClose),
                                         .frame = ""});
    window.image("images/layer/win_pet_panel.png", kPanel);
    return window;
}

void PetOverlay::returnToNest() {
    game_.navigation.openOverlay(route::PetInven{}, fade(kPetFadeTime));
}

}  // namespace brimhold::heroes
