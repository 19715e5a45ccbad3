// The frame tables by which figures attack, cast, move and stand.
#pragma once

#include <map>
#include <optional>
#include <vector>

namespace brimhold {

class Fields;
class Json;

// A run of a figure's frames, which are numbered from 1.
struct ActionFrames {
    int startFrame = 1;
    int endFrame = 1;
    std::vector<double> speedFrame;  // Milliseconds: one for all frames, or one for each number.
    std::optional<int> endImgFrame;  // The frame that stays when the run is over.
    std::vector<int> fcFrame;        // The frame that strikes; for a dragon, breath and hit.

    // How long the frame of that number shows, in milliseconds; 0 when the table does not say.
    double durationOf(int frame) const;

    void fields(Fields& f);
};

struct ActionGroup {
    ActionFrames attack;
    ActionFrames skill;
    ActionFrames move;
    ActionFrames idle;

    void fields(Fields& f);
};

// The groups by their number, `action_grp`.
std::map<int, ActionGroup> readActionGroups(const Json& groups);

}  // namespace brimhold
