// A moment of a figure's movement, and which moment each numbered pose shows.
#pragma once

#include <vector>

namespace brimhold::content::figures {

// The values that one joint takes in the key poses.
struct Keys {
    double rest = 0;
    double wind = rest;
    double strike = rest;
    double cast = rest;
    double run = rest;
};

// How far the figure is into each key pose, from 0 to 1. All zero is the rest pose.
struct Motion {
    double wind = 0;
    double strike = 0;
    double cast = 0;
    double run = 0;
    // Where breath and wing beat are in their cycle, from 0 to 1.
    double cycle = 0;
    // Gathering power for a skill.
    bool charging = false;

    double blend(const Keys& keys) const;
    // From -1 to 1 over the cycle, `lag` of a cycle late.
    double wave(double lag = 0) const;
    // How wide the mouth is open, from 0 to 1.
    double shout() const;
    // The instant of the blow, which gets a trail.
    bool hitting() const { return strike > 0.9; }
};

// The poses of an action group of content/data/Action.tsv, pose 1 first; none for an unknown group.
std::vector<Motion> posesOf(int actionGroup);

}  // namespace brimhold::content::figures
