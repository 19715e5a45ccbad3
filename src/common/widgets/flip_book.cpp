/*
 * Keeps a stack of pictures with at most one visible, and runs a player's step once a frame. The
 * step asks outlasts whether the pose has had its time, then calls show.
 */
#include "common/widgets/flip_book.h"

#include <utility>

namespace brimhold {

void FlipBook::addPose(Node& picture) {
    insert(picture);
    picture.visible = false;
    poses_.emplace_back(picture);
}

void FlipBook::show(int pose) {
    if (shown_ != 0) {
        poses_[shown_ - 1]->visible = false;
    }
    shown_ = pose >= 1 && std::cmp_less_equal(pose, poses_.size()) ? pose : 0;
    if (shown_ != 0) {
        poses_[shown_ - 1]->visible = true;
    }
}

void FlipBook::startPlaying(Action step) {
    playEnd();
    clock_ = 0;
    running_ = scope().eachFrame(std::move(step));
}

bool FlipBook::outlasts(Millis time) {
    clock_ += kStepTime;
    if (clock_ <= time) {
        return false;
    }
    clock_ = 0;
    return true;
}

bool FlipBook::goesOnAfter(const Action& callback) {
    // Copied because a callback that starts another play replaces running_. The copy still tells
    // whether this step's own play goes on.
    const Task running = running_;
    if (callback) {
        callback();
    }
    return running.active();
}

}  // namespace brimhold
