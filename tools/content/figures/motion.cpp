/*
 * Describes movement as weights on a few key poses plus a place in a repeating cycle. posesOf()
 * picks the list for an action group, and the drawing code then asks each Motion for joint values
 * through blend(), wave() and shout(). A pose's number is its place in the list plus one, so
 * inserting an entry renumbers those after it.
 */
#include "tools/content/figures/motion.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace brimhold::content::figures {
namespace {

// Values count up from 1 in this order, so a new group belongs at the end.
enum ActionGroup { kCloseCombat = 1, kWorldBoss, kRanged, kDefender, kWhelp, kGreatDragon };

std::vector<Motion> fighterPoses() {
    return {{},
            {.wind = 1, .cycle = 0.25},
            {.strike = 1, .cycle = 0.75},
            {.strike = 0.7, .cycle = 0.9},
            {.run = 1, .cycle = 0.25},
            {.wind = 1, .cycle = 0.75, .charging = true},
            {.cast = 1, .cycle = 0.25},
            {.strike = 1, .cast = 0.15, .cycle = 0.75},
            {},
            {.cycle = 0.25},
            {.cycle = 0.5},
            {.cycle = 0.75},
            {.run = 1, .cycle = 0.75}};
}

// Rises smoothly from 0 at pose `from` to 1 at `peak`, and falls back to 0 at `to`.
double swell(int pose, double from, double peak, double to) {
    // Needs from < peak < to. With 1, 7 and 10, pose 4 is halfway up and gives 0.5; poses outside
    // the range are clamped to 0.
    const double share = pose < peak ? (pose - from) / (peak - from) : (to - pose) / (to - peak);
    const double t = std::clamp(share, 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

// Attack on poses 1 to 16, roar on 17 to 30, then one slow breath.
std::vector<Motion> worldBossPoses() {
    constexpr int kPoses = 48;
    constexpr int kCycle = 16;
    std::vector<Motion> poses;
    for (int pose = 1; pose <= kPoses; ++pose) {
        // Wind falls over the same poses 7 to 10 in which strike rises, so the two add up to 1:
        // pose 8 has about 0.74 and 0.26. The half-strength second wind is the breath before the
        // roar. The cycle runs on from 1/16 at pose 48 to 2/16 at pose 1, so the loop has no jump.
        poses.push_back({.wind = swell(pose, 1, 7, 10) + 0.5 * swell(pose, 16, 18, 21),
                         .strike = swell(pose, 7, 10, 17) + swell(pose, 23, 25, 31),
                         .cast = swell(pose, 17, 22, 25),
                         .cycle = static_cast<double>((pose + 1) % kCycle) / kCycle});
    }
    return poses;
}

std::vector<Motion> whelpPoses() {
    return {{},
            {.wind = 0.6, .cycle = 0.25},
            {.wind = 1, .cycle = 0.75},
            {.strike = 1, .cycle = 0.25},
            {.strike = 1, .cast = 0.15, .cycle = 0.75},
            {.strike = 0.4, .cycle = 0.25}};
}

std::vector<Motion> greatDragonPoses() {
    return {{.cycle = 0.1},
            {.wind = 0.4, .cycle = 0.25},
            {.wind = 0.8, .cycle = 0.5},
            {.wind = 1, .cycle = 0.7},
            {.strike = 0.6, .cycle = 0.9},
            {.strike = 1, .cycle = 0.1},
            {.strike = 1, .cycle = 0.3},
            {.strike = 1, .cycle = 0.55},
            {.strike = 0.7, .cycle = 0.75},
            {.strike = 0.3, .cycle = 0.95}};
}

}  // namespace

double Motion::blend(const Keys& keys) const {
    // Each key adds its weighted distance from rest, and the weights need not add up to 1. Rest
    // -22, strike 14 and cast -8 at strike 1 and cast 0.15 give -22 + 36 + 2.1 = 16.1, a little
    // past the strike key.
    return keys.rest + wind * (keys.wind - keys.rest) + strike * (keys.strike - keys.rest) +
           cast * (keys.cast - keys.rest) + run * (keys.run - keys.rest);
}

double Motion::wave(double lag) const {
    return std::sin(2 * std::numbers::pi * (cycle - lag));
}

double Motion::shout() const {
    // Capped because a pose may mix both, such as strike 1 with cast 0.15.
    return std::min(1.0, strike + cast);
}

std::vector<Motion> posesOf(int actionGroup) {
    switch (actionGroup) {
        case kCloseCombat:
        case kRanged:
        case kDefender:
            return fighterPoses();
        case kWorldBoss:
            return worldBossPoses();
        case kWhelp:
            return whelpPoses();
        case kGreatDragon:
            return greatDragonPoses();
        default:
            return {};
    }
}

}  // namespace brimhold::content::figures
