// When a pet asks for a turn: its attack gauge, its skill's charge, and what it means to do.
#pragma once

#include <algorithm>

namespace brimhold::combat {

class PetClocks {
public:
    enum class Pending { Nothing, BasicAttack, Skill };

    static constexpr int kFullGauge = 240;

    // The skill starts charged. `delay` is the length of its charge, in time units.
    PetClocks(double gauge, double delay) : gauge_(gauge), delay_(delay), charge_(delay) {}

    void step(double timeUnits) {
        charge_ = std::min(delay_, charge_ + timeUnits);
        gauge_ = std::min<double>(kFullGauge, gauge_ + timeUnits);
        warmUp_ += timeUnits;
    }

    double gaugeRatio() const { return gauge_ / kFullGauge; }
    double chargeRatio() const { return delay_ > 0 ? charge_ / delay_ : 1; }
    Pending pending() const { return pending_; }

    // A full gauge waits while a skill is pending, and a full charge while an attack is.
    bool attackIsDue() const { return gauge_ >= kFullGauge && pending_ != Pending::Skill; }
    bool skillIsReady() const { return charge_ >= delay_ && pending_ != Pending::BasicAttack; }
    // A pet on auto casts nothing in the first moments of a battle.
    bool isWarmedUp() const { return warmUp_ >= kWarmUpTime; }

    void askForAttack() {
        gauge_ = 0;
        pending_ = Pending::BasicAttack;
    }
    void askForSkill() {
        charge_ = 0;
        pending_ = Pending::Skill;
    }
    void finishAction() { pending_ = Pending::Nothing; }

private:
    static constexpr double kWarmUpTime = 60;

    double gauge_;
    double delay_;
    double charge_;
    double warmUp_ = 0;
    Pending pending_ = Pending::Nothing;
};

}  // namespace brimhold::combat
