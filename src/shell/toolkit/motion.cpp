#include "shell/toolkit/motion.h"

#include <cmath>

namespace brimhold {
namespace {

// False once the node has arrived.
bool stepTowards(Node& node, const StraightMove& move) {
    const Point way = move.to - node.position();
    const float distance = way.length();
    if (std::floor(distance) < move.speed) {
        node.setPosition(move.to);
        return false;
    }
    node.moveBy(way * (move.speed / distance));
    node.rotation += move.rt;
    return true;
}

}  // namespace

void Motion::move(Scope& scope, const Handle<Node>& node, StraightMove move) {
    if (move.speed <= 0) {
        stop(node);
        return;
    }
    const auto step = [this, node, move = std::move(move)] {
        if (node && stepTowards(*node, move)) {
            return;
        }
        stop(node);
        if (node && move.onComplete) {
            move.onComplete();
        }
    };
    replace(moves_, node, scope.eachFrame(step));
}

void Motion::setFillColorTransition(Scope& scope, const Handle<Node>& node, Color color,
                                    Millis time) {
    const auto paint = [node, from = node->tint, color](float share) {
        node->tint = mix(from, color, share);
    };
    replace(tints_, node, scope.animate(node, {.time = time, .onValue = paint}));
}

void Motion::replace(Running& running, const Handle<Node>& node, Task task) {
    for (const auto& [moved, earlier] : running) {
        if (moved == node) {
            earlier.cancel();
        }
    }
    std::erase_if(running, [](const auto& entry) { return !entry.second.active(); });
    if (task.active()) {
        running.emplace_back(node, task);
    }
}

}  // namespace brimhold
