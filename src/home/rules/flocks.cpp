/*
 * Rolls at random which birds cross the sky, and works out where each starts and ends. rollFlock
 * picks the kind and the direction, then formation() or strays() rolls one height for the whole
 * group and returns a Flight for each bird. Positions depend on the width of the screen but not on
 * its height.
 */
#include "home/rules/flocks.h"

#include <array>

#include "core/random.h"

namespace brimhold::home {
namespace {

// A bird's offset within the formation, added to the group's position.
struct Place {
    int x;
    int y;
};

using Formation = std::array<Place, 9>;

constexpr Formation kLeftward{
    {{40, 100}, {60, 20}, {60, 40}, {60, 60}, {60, 80}, {80, 80}, {100, 80}, {120, 80}, {140, 80}}};
constexpr Formation kRightward{{{120, 20},
                                {100, 40},
                                {100, 60},
                                {100, 80},
                                {100, 100},
                                {80, 40},
                                {60, 40},
                                {40, 40},
                                {20, 40}}};

// The values are the rolls themselves, so they must stay 1 to 4. The rolls from 5 to 10 have no
// name here and mean an empty sky.
enum class Flock { FormationLeft = 1, FormationRight, StraysLeft, StraysRight };
constexpr int kRolls = 10;

// Birds that fly to the left sink by this much, and the others climb.
constexpr int kSlope = 500;
// How far outside the screen they start and end.
constexpr int kMargin = 400;
constexpr int kFormationMargin = 600;
constexpr int kLeftEnd = -200;
// The height at which they arrive.
constexpr int kHighestLeftward = 200;
constexpr int kLowest = 800;
constexpr int kStraySpread = 100;
constexpr int kMostStrays = 3;

// Every bird moves by the same amount, so the shape holds all the way. On a screen 1000 wide with
// height 300, the leftward place {40, 100} starts at (1640, -100) and ends at (-160, 400).
std::vector<Flight> formation(Random& random, int width, bool leftward) {
    const int height = random.between(leftward ? kHighestLeftward : 0, kLowest);
    std::vector<Flight> flights;
    for (const auto [x, y] : leftward ? kLeftward : kRightward) {
        const int endY = y + height;
        flights.push_back(
            leftward ? Flight{x + width + kFormationMargin, endY - kSlope, x + kLeftEnd, endY}
                     : Flight{x - kMargin, endY + kSlope, x + width + kMargin, endY});
    }
    return flights;
}

std::vector<Flight> strays(Random& random, int width, bool leftward) {
    const int height = random.between(leftward ? kHighestLeftward : 0, kLowest);
    // Rolls afresh at each call and adds 1 to 100, so strays drift apart. Even the most added to
    // -200 leaves the end at -100, still left of the screen.
    const auto near = [&random](int place) { return place + random.between(1, kStraySpread); };
    std::vector<Flight> flights(random.between(1, kMostStrays));
    for (std::size_t i = 0; i < flights.size(); ++i) {
        // Leftward strays take their starting heights from the first places of the formation,
        // which has nine, more than the three strays at most.
        flights[i] = leftward ? Flight{near(width + kMargin), kLeftward[i].y + height - kSlope,
                                       near(kLeftEnd), near(height)}
                              : Flight{near(-kMargin), near(height + kSlope), near(width + kMargin),
                                       near(height)};
    }
    return flights;
}

}  // namespace

std::vector<Flight> rollFlock(Random& random, int screenWidth) {
    const auto flock = static_cast<Flock>(random.between(1, kRolls));
    switch (flock) {
        case Flock::FormationLeft:
        case Flock::FormationRight:
            return formation(random, screenWidth, flock == Flock::FormationLeft);
        case Flock::StraysLeft:
        case Flock::StraysRight:
            return strays(random, screenWidth, flock == Flock::StraysLeft);
    }
    // Reached by the six rolls that match no case.
    return {};
}

}  // namespace brimhold::home
