// A battle without its controls: the units on three rows, the magic ball and the turns.
#pragma once

#include <memory>

#include "proto/rules/turns.h"
#include "proto/scenes/magic_ball.h"

namespace brimhold::proto {

enum class Row { Back, Middle, Front };

// The heroes stand on the right, and the monsters as far to the left.
struct Spot {
    float fromMiddle;  // A share of the visible width.
    Row row;
};

inline constexpr std::array<Spot, 4> kSpotsOfFour{
    {{0.15F, Row::Middle}, {0.25F, Row::Back}, {0.25F, Row::Front}, {0.35F, Row::Middle}}};

// The groups of the page that the field draws into.
struct FieldLayers {
    Handle<Group> rows;
    Handle<Group> skillBars;
    Handle<Group> texts;
};

class Field {
public:
    Field(Game& game, const FieldLayers& layers);
    Field(const Field&) = delete;
    Field& operator=(const Field&) = delete;

    // Add each side in the order of its slots, which count from 1, and the heroes first.
    Unit& addHero(const CombatStats& stats, int slot, Spot spot);
    Unit& addMonster(const UnitData& data, Spot spot);

    // When the battle is over nobody is approved any more, but what is under way plays on.
    void step(Step step);
    void setAuto(bool on);

    Battleground& ground() { return ground_; }
    const Roster& roster() const { return ground_.roster; }
    const Turns& turns() const { return turns_; }

private:
    Unit& addUnit(const UnitData& data, Spot spot, float direction);

    Battleground ground_;
    std::array<Handle<Group>, 3> rows_;
    Handle<Group> skillBars_;
    MagicBall ball_;
    std::vector<std::unique_ptr<Unit>> units_;
    Turns turns_;
};

}  // namespace brimhold::proto
