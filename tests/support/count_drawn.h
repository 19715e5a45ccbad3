// How much lies on a battlefield, to see that a show has left nothing behind.
#pragma once

#include "combat/particles.h"

namespace brimhold {

// Nodes and particles.
inline std::size_t countDrawn(Node& node) {
    std::size_t count = 1;
    if (const auto* particles = dynamic_cast<combat::ParticleGroup*>(&node)) {
        count += particles->particles().size();
    } else if (Group* group = node.asGroup()) {
        for (std::size_t i = 0; i < group->numChildren(); ++i) {
            count += countDrawn(group->child(i));
        }
    }
    return count;
}

}  // namespace brimhold
