#include "data/specs/actions.h"

#include "data/wire.h"

namespace brimhold {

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
        const std::optional<double> single = speeds.number();
        speedFrame = single ? std::vector{*single} : fromJson<std::vector<double>>(speeds);
    }
}

void ActionGroup::fields(Fields& f){BRIMHOLD_EACH_FIELD(f, attack, skill, move, idle)}

std::map<int, ActionGroup> readActionGroups(const Json& groups) {
    std::map<int, ActionGroup> result;
    const auto add = [&result](int number, const Json& group) {
        if (auto actions = tryFromJson<ActionGroup>(group, "an action group")) {
            result[number] = std::move(*actions);
        }
    };
    for (const auto& [key, group] : groups.members()) {
        add(parseInt(key).value_or(0), group);
    }
    int number = 0;
    for (const Json& group : groups.items()) {
        add(++number, group);
    }
    return result;
}

}  // namespace brimhold
