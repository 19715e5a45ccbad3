// A flip-book figure: one picture for each pose, of which one shows at a time. Poses count from 1.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "common/widgets/flip_book.h"

namespace brimhold {

struct ActionFrames;

struct FrameAnimationOptions {
    std::vector<std::string> img;  // Bare names of server art, unless `shipped` makes them paths.
    bool shipped = false;
    int shader = 0;  // The pose that is blurred sideways, on devices that can.
    Blend blend = Blend::Normal;
    bool standsOnOrigin = false;  // The origin is the bottom of the figure instead of its middle.
};

// "P_W1_1.png", "P_W1_2.png" ...
std::vector<std::string> poseNames(std::string_view stem, int count);

struct PlayOptions {
    int loop = 1;  // Or kEndless.
    double speed = 1;
    int startFrame = 1;
    int endFrame = 0;  // Without one, startFrame shows as a still pose.
    // Milliseconds for each pose by its number; the last serves for the poses beyond the list. A
    // single number is the time of poses 1 to endFrame together.
    std::vector<double> speedFrame;
    std::optional<int> endImgFrame;  // Shows once endFrame is over. Without it nothing does.
    int fcFrame = 0;
    Action fc;            // Runs when pose fcFrame has had its time.
    Action endFc;         // Runs after the last pass.
    bool remove = false;  // The animation removes itself after the last pass.
};

// The options that play a motion of the game data once.
PlayOptions playOptionsOf(const ActionFrames& frames);

class FrameAnimation : public FlipBook {
public:
    FrameAnimation(Game& game, const FrameAnimationOptions& options, Point position = {});

    // Replaces what is playing; callbacks of the old range that were not yet due never come. An
    // endless loop shows startFrame only once, and a counted loop's later passes begin at pose 1.
    void play(PlayOptions options);

    // All poses are made at once, so that nobody has to wait for them.
    bool imgLoadingEnd() const { return true; }

private:
    void step();
    void finish();

    PlayOptions options_;
    std::vector<Millis> times_;
    int current_ = 0;
    int passesLeft_ = 0;
};

}  // namespace brimhold
