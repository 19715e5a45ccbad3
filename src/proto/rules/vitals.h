// Damage, healing and death, and what a basic attack asks of its target.
#pragma once

#include "proto/rules/fighter.h"

namespace brimhold {
class Random;
}

namespace brimhold::proto {

struct DamageRequest {
    double damage = 0;
    Job attacker_job = Job::None;
    // The attacker's rate of ignoring defence. Any rate, even 0, cuts the defence to 70 %.
    std::optional<double> reduceDefence{};
    bool ignoreBalance = false;  // Leaves out the advantage of one job over another.
    bool ignoreDefence = false;
    bool show = true;
};

// Only damageHP rounds.
struct Amount {
    double damage = 0;
    bool show = true;
};

void damageHP(Fighter& target, const DamageRequest& request);
void rawDamageHP(Fighter& target, Amount amount);
void damageMP(Fighter& target, Amount amount);
void recoverHP(Fighter& target, Amount amount);
void recoverMP(Fighter& target, Amount amount);
void giveACP(Fighter& target, double points);
void removeACP(Fighter& target);
void dead(Fighter& target);

// A hit of that size by this attacker.
DamageRequest blowOf(const Fighter& attacker, double damage);
// Bonuses do not enter the test.
bool rollMiss(const Fighter& attacker, const Fighter& target, Random& random);
// A whole number between the whole parts of the bounds.
int rollBetween(double low, double high, Random& random);

}  // namespace brimhold::proto
