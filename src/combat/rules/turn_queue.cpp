/*
 * Keeps waiting fighters in order of arrival and lets one action play at a time. The turn counter
 * stands still meanwhile.
 */
#include "combat/rules/turn_queue.h"

#include <algorithm>

namespace brimhold::combat {

void TurnQueue::insertWait(int num) {
    if (std::ranges::find(wait_, num) == wait_.end()) {
        wait_.push_back(num);
    }
}

void TurnQueue::removeWait(int num) {
    std::erase(wait_, num);
}

bool TurnQueue::isDue(int num) const {
    return attacking_ == 0 && !wait_.empty() && wait_.front() == num;
}

// Leaves the fighter in the queue; removeWait takes it out. Ids count up from 1, so none equals
// ActionId::None.
ActionId TurnQueue::beginAction(int num) {
    attacking_ = num;
    action_ = ActionId{++actionsBegun_};
    return action_;
}

void TurnQueue::endAction(ActionId action) {
    if (action == action_) {
        attacking_ = 0;
        action_ = ActionId::None;
    }
}

void TurnQueue::beginFrame() {
    if (attacking_ == 0) {
        ++turn_;
    }
}

}  // namespace brimhold::combat
