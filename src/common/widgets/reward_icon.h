// The picture and the name of a reward or a currency.
#pragma once

#include "data/player/price.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

enum class RewardArt {
    Small,     // Beside a number in a row; about 48 pixels.
    Large,     // In a popup; about 72 pixels.
    Calendar,  // On the attendance calendars.
};

// An item shows its own art, at half size for RewardArt::Small. What is unknown looks like rubies.
Handle<Image> addRewardIcon(const Canvas& parent, const Reward& reward, Point at,
                            RewardArt art = RewardArt::Small, float scale = 1);

// "Gold", or the item's name. What is unknown is called rubies, as its icon is.
std::string rewardLabel(const Game& game, const Reward& reward);

}  // namespace brimhold
