/*
 * Opens the modal that the exploration's popups start from, with a title picture near its top, and
 * returns the handle so that each popup can fill the window with its own parts.
 */
#include "social/exploration/popups/frame.h"

namespace brimhold::social {
namespace {

constexpr Point kTitle{0, -172};

}  // namespace

Handle<Modal> openExplorationPopup(Game& game, std::string name, std::string_view title,
                                   bool closeOnTapOutside) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_explore.png",
                                        .closeOnTapOutside = closeOnTapOutside,
                                        .dim = 0.5F,
                                        .name = std::move(name)});
    popup->window().image(title, kTitle);
    return popup;
}

}  // namespace brimhold::social
