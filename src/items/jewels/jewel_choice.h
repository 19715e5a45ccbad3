// The jewel to be enhanced and the pieces picked for it, with the stacks as the player sees them.
#pragma once

#include <optional>
#include <vector>

#include "data/player/item.h"

namespace brimhold::items {

inline constexpr int kJewelsNeeded = 3;

class JewelChoice {
public:
    // Lists the bag's jewels by level, with nothing chosen.
    void listAll(std::vector<Item> jewels);
    // Lists only the jewels of the target's level. Its own stack gives up a piece.
    void choose(const Item& target, std::vector<Item> jewels);

    // False when three are picked already or the stack is used up.
    bool pick(Id idx);
    // Places count from 0. Later picks move up.
    void unpick(int place);

    // Their counts leave out the target and the picks.
    const std::vector<Item>& stacks() const { return stacks_; }
    const std::optional<Item>& target() const { return target_; }
    // The idx of the stack that each piece comes from.
    const std::vector<Id>& picks() const { return picks_; }
    const Item& pickAt(int place) const;
    bool isComplete() const { return std::ssize(picks_) == kJewelsNeeded; }
    // Whether the target or a pick comes from that stack.
    bool usesStack(Id idx) const;

    // A target was the only piece of its stack. This lasts through an enhancement.
    bool tookLastPiece = false;

private:
    std::vector<Item> stacks_;
    std::optional<Item> target_;
    std::vector<Id> picks_;
};

}  // namespace brimhold::items
