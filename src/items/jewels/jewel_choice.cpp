/*
 * Keeps count of what one enhancement uses up. The target and each pick take a piece off the
 * counts in stacks_, and unpick() puts one back. A stack emptied by picks stays listed at 0,
 * because unpick() and pickAt() look it up there by idx.
 */
#include "items/jewels/jewel_choice.h"

#include <algorithm>

namespace brimhold::items {

void JewelChoice::listAll(std::vector<Item> jewels) {
    target_.reset();
    picks_.clear();
    stacks_ = std::move(jewels);
    std::erase_if(stacks_, [](const Item& stack) { return stack.item_num <= 0; });
    std::ranges::stable_sort(stacks_, {}, &Item::item_level);
}

void JewelChoice::choose(const Item& target, std::vector<Item> jewels) {
    std::erase_if(jewels, [&](const Item& stack) { return stack.item_level != target.item_level; });
    listAll(std::move(jewels));
    // Comes after listAll(), which clears the target.
    target_ = target;
    const auto own = std::ranges::find(stacks_, target.idx, &Item::idx);
    // A stack of 1 drops to 0 and is erased, while one of 4 leaves 3 to pick from.
    if (own != stacks_.end() && --own->item_num == 0) {
        stacks_.erase(own);
        tookLastPiece = true;
    }
}

bool JewelChoice::pick(Id idx) {
    const auto stack = std::ranges::find(stacks_, idx, &Item::idx);
    if (isComplete() || stack == stacks_.end() || stack->item_num <= 0) {
        return false;
    }
    --stack->item_num;
    picks_.push_back(idx);
    return true;
}

void JewelChoice::unpick(int place) {
    ++std::ranges::find(stacks_, picks_.at(place), &Item::idx)->item_num;
    picks_.erase(picks_.begin() + place);
}

const Item& JewelChoice::pickAt(int place) const {
    return *std::ranges::find(stacks_, picks_.at(place), &Item::idx);
}

bool JewelChoice::usesStack(Id idx) const {
    return (target_ && target_->idx == idx) || std::ranges::find(picks_, idx) != picks_.end();
}

}  // namespace brimhold::items
