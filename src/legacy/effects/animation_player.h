// A frame player that makes its own pictures and plays animations by name, each once. Dormant:
// nothing calls it.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "common/widgets/flip_book.h"
#include "legacy/effects/step_times.h"

namespace brimhold::legacy {

// startFrame shows first. Step k shows frame k when its time has passed, whatever startFrame is.
struct NamedAnimation {
    int startFrame = 1;
    // The number of steps that share a total time. Without it startFrame shows as a still.
    std::optional<int> endFrame;
    StepTimes speedFrame;
    std::optional<int> endImgFrame;  // Shows after the last step. Without it nothing does.
    int fcFrame = 0;                 // The step at whose end the frame callback runs.
    // How long the last step's frame stays. Without it that frame is never seen.
    std::optional<Millis> endDelay;
};

struct AnimationPlayerOptions {
    std::vector<std::string> img;
    std::string type;  // "system" for the bare names of server art; else they are paths.
    Blend blend = Blend::Normal;
    std::map<std::string, NamedAnimation> fc;
};

class AnimationPlayer : public FlipBook {
public:
    // Makes the first picture at once, and one more in each frame.
    AnimationPlayer(Game& game, AnimationPlayerOptions options, Point position = {});

    bool imgLoadingEnd() const { return poses().size() == options_.img.size(); }
    const AnimationPlayerOptions& options() const { return options_; }

    // Stops what is playing, and plays the animation of that key if there is one. True, with
    // nothing played, while pictures are still being made.
    bool play(const std::string& key, Action frameFc = {}, Action endFc = {});
    // Plays at once, also before the pictures are there. The times have to be a list by now.
    void animation(const std::string& key, Action frameFc = {}, Action endFc = {});

private:
    struct Run {
        const NamedAnimation* animation = nullptr;
        const std::vector<Millis>* times = nullptr;
        Action frameFc;
        Action endFc;
        int step = 1;
    };

    void makePicture();
    void stop();
    void step(Run& run);
    void finish(const NamedAnimation& animation);

    AnimationPlayerOptions options_;
    Task ending_;
};

}  // namespace brimhold::legacy
