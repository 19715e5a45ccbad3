// The popup that presents what was won: turning light, the prizes with their amounts, twinkles, OK.
#pragma once

#include <vector>

#include "common/widgets/reward_icon.h"
#include "shell/popups/modal.h"

namespace brimhold {

struct RewardPopupOptions {
    // In words, or as a picture of them.
    Words title;
    std::string titleImage;
    // Side by side. Without any, draw the prize yourself into the popup's window().
    std::vector<Reward> rewards;
    RewardArt art = RewardArt::Large;
    float iconScale = 1;
    std::string prizeFrame;  // The path of a picture behind each prize.
    Words okText;            // Empty takes the standard OK button.
    float dim = 0.5F;
    ModalOptions::Back back = ModalOptions::Back::Closes;
    Action onClose;
};

// It is named "reward_popup" and its button "ok". The caller plays the sound.
Handle<Modal> openRewardPopup(Game& game, RewardPopupOptions options);

}  // namespace brimhold
