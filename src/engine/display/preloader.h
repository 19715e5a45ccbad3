// Has pictures decoded before they are shown, a few in each frame, and keeps them ready. For what
// would otherwise stall a frame that matters, such as the poses of all fighters in a battle.
#pragma once

#include <vector>

#include "engine/display/group.h"
#include "engine/display/image.h"

namespace brimhold {

// It shows nothing, so pictures that have no other place can be its children. It works while it is
// drawn itself.
class Preloader : public Group {
public:
    // Takes on every picture in `node`, hidden or not, at the size that it has on the screen. Those
    // that come first are served first; what exceeds the memory allowed waits until it is shown.
    void keepReady(Node& node);

protected:
    void paint(DrawList& list, const PaintState& state) const override;

private:
    struct Entry {
        Handle<Image> image;
        mutable bool begun = false;
    };

    std::vector<Entry> entries_;
};

}  // namespace brimhold
