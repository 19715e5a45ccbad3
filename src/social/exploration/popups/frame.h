// The frame that the exploration's popups share.
#pragma once

#include "shell/popups/modal.h"

namespace brimhold::social {

// From the middle of the popup.
inline constexpr float kPopupButtonY = 166;
inline constexpr float kPopupButtonX = 84;

Handle<Modal> openExplorationPopup(Game& game, std::string name, std::string_view title,
                                   bool closeOnTapOutside);

}  // namespace brimhold::social
