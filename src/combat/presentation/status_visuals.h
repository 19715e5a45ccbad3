// The small, moving pictures that show which effects hold a unit.
#pragma once

#include "engine/display/group.h"

namespace brimhold::combat {

class Bearer;
class LookStage;

// Chooses the look of a status visual.
struct StatusLook {
    int s_skill = 0;
    int s_skill_img = 0;
    bool isStun = false;  // The effect's code list is the stun and nothing else.
};

class StatusVisual : public Group {
public:
    virtual void stepFrame() = 0;
};

// Makes the visual in `into`, a group that has the bearer's origin, and ties it to nothing else:
// the caller steps it once a frame and removes it. Empty when the effect has no look.
Handle<StatusVisual> addStatusVisual(LookStage& stage, const StatusLook& look, const Bearer& bearer,
                                     Group& into);

// Whether the visual belongs under the bearer's feet instead of before its figure.
bool liesOnGround(const StatusLook& look);

}  // namespace brimhold::combat
