// A stack of pictures of which one shows at a time: what all frame players are built on. Pictures
// count from 1.
#pragma once

#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {

class FlipBook : public Widget {
public:
    // 0 when none shows.
    int pose() const { return shown_; }
    bool isPlaying() const { return running_.active(); }
    // The pose stays.
    void playEnd() { running_.cancel(); }

protected:
    using Widget::Widget;

    // Takes the picture in as the last pose, hidden.
    void addPose(Node& picture);
    const std::vector<Handle<Node>>& poses() const { return poses_; }
    // A number that names no pose hides them all.
    void show(int pose);

    // Runs `step` once a frame, in place of what was playing.
    void startPlaying(Action step);
    // Adds a frame's time to the clock. Once that exceeds `time` it starts again from 0.
    bool outlasts(Millis time);
    // Runs a callback, if there is one, from within a step. False when that has ended the play or
    // begun another, which the step must then leave alone.
    bool goesOnAfter(const Action& callback);

private:
    std::vector<Handle<Node>> poses_;
    int shown_ = 0;
    Millis clock_ = 0;
    Task running_;
};

}  // namespace brimhold
