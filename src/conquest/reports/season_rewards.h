// The popup that tells what each place earns at the season's end, for players and for guilds.
#pragma once

#include <string>

namespace brimhold {
struct ConquerRewardSpec;
struct Game;
class Texts;
}  // namespace brimhold

namespace brimhold::conquest {

void openSeasonRewards(Game& game);

// The places of a band that does not begin with the first. The two columns word them differently.
std::string rewardPlaces(const Texts& texts, const ConquerRewardSpec& band);

}  // namespace brimhold::conquest
