// Whose turn it is: the queue of fighters whose turn is due, and the one action that may play.
#pragma once

#include <algorithm>
#include <deque>

namespace brimhold::combat {

// Names one action, so that a callback that comes late cannot end somebody else's.
enum class ActionId : int { None = 0 };

// Fighters are known by their number (`num`), which is never 0.
class TurnQueue {
public:
    // Appends the fighter unless it waits already.
    void insertWait(int num) {
        if (std::ranges::find(wait_, num) == wait_.end()) {
            wait_.push_back(num);
        }
    }
    // Takes the fighter out, wherever it stands.
    void removeWait(int num) { std::erase(wait_, num); }
    const std::deque<int>& wait() const { return wait_; }

    // True when the fighter heads the queue and no action plays.
    bool isDue(int num) const { return attacking_ == 0 && !wait_.empty() && wait_.front() == num; }

    // The number of the fighter whose action plays, or 0.
    int attacking() const { return attacking_; }
    ActionId action() const { return action_; }
    ActionId beginAction(int num) {
        attacking_ = num;
        action_ = ActionId{++actionsBegun_};
        return action_;
    }
    // Does nothing unless that very action still plays.
    void endAction(ActionId action) {
        if (action == action_) {
            attacking_ = 0;
            action_ = ActionId::None;
        }
    }

    // Counts the frames that begin without an action.
    int turn() const { return turn_; }
    void beginFrame() { turn_ += attacking_ == 0 ? 1 : 0; }

    // While an action plays, the clocks of a fighter that has had its step of this turn stand
    // still.
    bool isFrozen(int myturn) const { return attacking_ != 0 && myturn == turn_; }

private:
    std::deque<int> wait_;
    int attacking_ = 0;
    int turn_ = 0;
    int actionsBegun_ = 0;
    ActionId action_ = ActionId::None;
};

}  // namespace brimhold::combat
