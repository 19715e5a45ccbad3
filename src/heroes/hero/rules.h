// Who can be hired, trained and evolved, and in which order heroes are listed for it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/player/heroes.h"
#include "data/player/price.h"
#include "data/specs/unit_specs.h"

namespace brimhold {
class PlayerData;
class Specs;
}  // namespace brimhold

namespace brimhold::heroes {

// A hero's third skill, if it has one, is neither shown nor trained.
inline constexpr int kTrainedSkills = 2;
inline constexpr int kTopEvolutionStep = 9;

struct Experience {
    float filled = 0;  // 0 to 1
    std::string text;
};

Experience experienceOf(const Hero& hero);

// The numbers are those that the server expects.
enum class HireOffer { Normal = 0, AtHigherLevel = 1 };

enum class HireState { Unreleased, Owned, ForHire, ChapterLocked, NeverForHire, Unoffered };

HireState hireState(const PlayerData& data, const UnitSpec& kind);
// All that the offer takes, in the order in which a shortage is told.
std::vector<Price> hirePrices(const UnitSpec& kind, HireOffer offer);
// For hire, and the player has the gold and the honor.
bool canHireNow(const PlayerData& data, const UnitSpec& kind);

// Whether the hero's level allows one of its skills to be raised. Gold plays no part.
bool hasSkillToRaise(const Specs& specs, const Hero& hero);
// The party first. It counts both the formation and the heroes' own flags.
std::vector<Hero> trainingOrder(const PlayerData& data);

// The heroes of one job, or all of them for Job::None.
std::vector<Hero> evolutionOrder(std::vector<Hero> heroes, Job job);

// What the next step asks of a hero.
struct EvolutionDemand {
    int rank = 0;  // of the stone
    int stonesNeeded = 0;
    int stonesOwned = 0;
    int levelNeeded = 0;
    bool hasLevel = false;

    bool hasStones() const { return stonesOwned >= stonesNeeded; }
};

// Nothing at the top step, and where the game data names no known stone for the next.
std::optional<EvolutionDemand> evolutionDemand(const PlayerData& data, const Hero& hero);

}  // namespace brimhold::heroes
