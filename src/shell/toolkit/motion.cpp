/*
 * Moves nodes in a straight line, one step a frame, with a task for each flight kept in running_.
 * A flight ends by arriving, by losing its node or by being stopped.
 */
#include "shell/toolkit/motion.h"

#include <cmath>

namespace brimhold {
namespace {

// False once the node has arrived.
bool stepTowards(Node& node, const StraightMove& move) {
    const Point way = move.to - node.position();
    const float distance = way.length();
    // The last step lands exactly on the target instead of passing it. As the speed is above 0, a
    // distance of 0 also ends here, before the division below.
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
    stop(node);
    if (move.speed <= 0) {
        return;
    }
    const auto step = [this, node, move = std::move(move)] {
        if (node && stepTowards(*node, move)) {
            return;
        }
        // Stopping comes first, so that a new flight started by onComplete for the same node is
        // not cancelled.
        stop(node);
        if (node && move.onComplete) {
            move.onComplete();
        }
    };
    running_.emplace_back(node, scope.eachFrame(step));
}

void Motion::stop(const Handle<Node>& node) {
    // Flights of other nodes whose tasks have ended are dropped as well, so the list does not fill
    // up with them.
    std::erase_if(running_, [&node](const auto& flight) {
        if (flight.first == node) {
            flight.second.cancel();
        }
        return !flight.second.active();
    });
}

}  // namespace brimhold
