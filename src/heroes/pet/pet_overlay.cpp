#include "heroes/pet/pet_overlay.h"

#include "shell/top_bar/top_bar.h"

namespace brimhold::heroes {
namespace {

constexpr Point kPanel{236, 378};

}  // namespace

void PetOverlay::exit() {
    game_.topBar.topView(true);
}

Canvas PetOverlay::addHallWindow(WindowOptions options) {
    game_.topBar.topView(true);
    canvas().serverBackground(kDragonHallPicture);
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

}  // namespace brimhold::heroes
