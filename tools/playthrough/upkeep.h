// What a sensible player does between battles: collects, hires, equips and improves.
#pragma once

#include <set>
#include <string>

#include "tools/playthrough/seat.h"

namespace brimhold::playthrough {

class Upkeep {
public:
    // In the order in which they get their share of the gold.
    static std::vector<std::string> habitNames();

    // `without` names the habits that this player lacks.
    Upkeep(const Seat& seat, std::set<std::string> without)
        : seat_(seat), without_(std::move(without)) {}

    void run();
    // The best hero of each job, in the order of the formation's slots, and the best pet.
    void chooseParty();
    // A newcomer with more stars than the party's hero of the same job takes that place until he
    // has caught up. False when there is none.
    bool takeTrainee();

private:
    struct Habit;
    static const std::vector<Habit>& habits();

    std::vector<Hero> party() const;
    bool canSpend(std::int64_t gold) const;
    // The same, for what can wait until the savings have been spent, unless it is small change.
    bool canSpare(std::int64_t gold) const;

    void openMail();
    void claimRewards();
    void draw();
    void hire();
    void equip();
    void craft();
    void tidyBag();
    void extendBag();
    void evolve();
    void trainSkills();
    void enhance();
    void raisePets();
    void improveFormation();

    const Seat& seat_;
    std::set<std::string> without_;
    int savings_ = 0;  // gold for a hero whom the player has the honor to hire
};

}  // namespace brimhold::playthrough
