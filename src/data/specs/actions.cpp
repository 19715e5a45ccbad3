#include "data/specs/actions.h"

#include <algorithm>

#include "data/wire.h"

namespace brimhold {
namespace {

// A battle waits for the end of each motion, so a faulty table must not make one endless.
constexpr int kMostFrames = 200;
constexpr double kLongestTime = 10'000;

std::vector<double> readTimes(const Json& speeds, int endFrame) {
    const std::optional<double> single = speeds.number();
    std::vector<double> times =
        single ? std::vector{*single} : fromJson<std::vector<double>>(speeds);
    for (double& time : times) {
        time = std::min(time, kLongestTime);
    }
    // A list of one gives the time of each frame, and must not pass for a single number.
    if (!single && times.size() == 1 && endFrame > 1) {
        times = std::vector(static_cast<std::size_t>(endFrame), times.front());
    }
    return times;
}

}  // namespace

double ActionFrames::durationOf(int frame) const {
    if (speedFrame.size() == 1) {
        return speedFrame.front();
    }
    return frame >= 1 && frame <= std::ssize(speedFrame) ? speedFrame[frame - 1] : 0;
}

void ActionFrames::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, startFrame, endFrame, endImgFrame)
    wire::commaList(f, "fcFrame", fcFrame);

    Json speeds = speedFrame.size() == 1 ? Json(speedFrame.front()) : toJson(speedFrame);
    f("speedFrame", speeds);
    if (f.isReading()) {
        startFrame = std::clamp(startFrame, 0, kMostFrames);
        endFrame = std::min(endFrame, kMostFrames);
        speedFrame = readTimes(speeds, endFrame);
    }
}

void ActionGroup::fields(Fields& f){BRIMHOLD_EACH_FIELD(f, attack, skill, move, idle)}

std::map<int, ActionGroup> readActionGroups(const Json& groups) {
    // A list counts its groups from 1.
    const int offset = groups.isList() ? 1 : 0;
    std::map<int, ActionGroup> result;
    for (auto& [number, group] : readLeniently<std::map<int, ActionGroup>>(groups, "the actions")) {
        result[number + offset] = std::move(group);
    }
    return result;
}

}  // namespace brimhold
