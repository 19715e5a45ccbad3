/*
 * Finds nodes on the stage by name or by text, works out where a touch would reach them, and
 * writes the tree out as text. The searches filter the list of shownNodes(), which runs from the
 * front of the picture to the back. touchPoint() tries places within visibleBox() and asks the
 * input's listeners whether something drawn later covers the node. The pointers returned own
 * nothing, so they are good only as long as their nodes live.
 */
#include "tools/drive/scene_search.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>

#include "core/numbers.h"
#include "core/text/text.h"
#include "engine/display/image.h"
#include "engine/display/text.h"
#include "engine/engine.h"

namespace brimhold::drive {
namespace {

// Compared with the product of the alphas from the node up to the root, not with the node's own
// alpha.
constexpr float kLegibleAlpha = 0.05F;

// Where a node is tried, as shares of its width and height: the middle first.
constexpr std::array<float, 3> kTouchShares{0.5F, 0.15F, 0.85F};

// A touch area beside a label that is larger than this share of the screen is a cover, and not the
// label's own button.
constexpr float kLargestButtonShare = 0.25F;

// Children go in from last to first and before their parent, so what is drawn last comes first: a
// group G with A and then B gives B, A, G. A hidden or removed node takes its whole branch with
// it.
void collect(Node& node, std::vector<Node*>& nodes) {
    if (!node.visible || node.removed()) {
        return;
    }
    if (const Group* group = node.asGroup()) {
        for (std::size_t i = group->numChildren(); i > 0; --i) {
            collect(group->child(i - 1), nodes);
        }
    }
    nodes.push_back(&node);
}

// A node counts as within itself; covers() relies on this.
bool isWithin(const Node& node, const Node& ancestor) {
    for (const Node* step = &node; step != nullptr; step = step->parent()) {
        if (step == &ancestor) {
            return true;
        }
    }
    return false;
}

// The last part has to be the node's own name, and the others have to appear in order among its
// ancestors, with any number of levels between them. So "shop/ok" finds an "ok" in a "row" in a
// "shop".
bool hasPath(const Node& node, const std::vector<std::string>& path) {
    if (path.empty() || node.name != path.back()) {
        return false;
    }
    auto wanted = path.rbegin() + 1;
    for (const Node* step = node.parent(); step != nullptr && wanted != path.rend();
         step = step->parent()) {
        if (step->name == *wanted) {
            ++wanted;
        }
    }
    return wanted == path.rend();
}

// Faint groups add up: a label at 0.2 in a group at 0.2 has 0.04 and does not count, though each
// alone would.
bool isLegible(const Engine& engine, const Node& node) {
    float alpha = 1;
    for (const Node* step = &node; step != nullptr; step = step->parent()) {
        alpha *= step->alpha;
    }
    return alpha >= kLegibleAlpha && !visibleBox(engine, node).empty();
}

float areaOf(const Box& box) {
    return box.width() * box.height();
}

// A label may lie under the see-through touch area of its own button.
bool isButtonOf(const Engine& engine, const Node& listener, const Node& node) {
    // The stage is ruled out as the common parent because every node on it would pass as a
    // neighbour. On a screen of 400 by 800 the limit is 80,000, so an area of 200 by 100 can be a
    // button, while one over the whole screen is a cover.
    return !node.listensToTouches() && listener.parent() != nullptr &&
           isWithin(node, *listener.parent()) && listener.parent() != &engine.stage &&
           areaOf(listener.contentBounds()) < kLargestButtonShare * areaOf(engine.screen.area());
}

// Goes through the listeners in the order in which the input gives them: meeting the node itself
// settles it as reached, meeting a cover as not reached.
bool reaches(Engine& engine, const Node& node, Point point) {
    for (const Handle<Node>& listener : engine.input.listenersAt(point)) {
        if (listener.get() == &node) {
            return true;
        }
        if (covers(engine, *listener, node)) {
            return false;
        }
    }
    // With no cover found, a plain label counts as reached. A node that listens does not, since it
    // was not among the listeners at this point.
    return !node.listensToTouches();
}

// The places of a node and its ancestors among their siblings, from the root down. Of two nodes,
// that with the greater list is drawn later.
std::vector<std::size_t> drawingOrder(const Node& node) {
    if (node.parent() == nullptr) {
        return {};
    }
    std::size_t place = 0;
    // Ends only because a parent holds the node among its children.
    while (&node.parent()->child(place) != &node) {
        ++place;
    }
    std::vector<std::size_t> order = drawingOrder(*node.parent());
    // The lists compare place by place, so {1} comes after {0, 5}, and a child {0, 2} after its
    // parent {0}.
    order.push_back(place);
    return order;
}

std::string_view kindOf(Node& node) {
    if (dynamic_cast<Text*>(&node) != nullptr) {
        return "text";
    }
    if (dynamic_cast<Image*>(&node) != nullptr) {
        return "image";
    }
    return node.asGroup() != nullptr ? "group" : "shape";
}

// Gives, for example: text title "Play" [10,20 100x30] touch. Line breaks in a label are written
// as \n, so that a node stays on one line.
std::string describeNode(Node& node) {
    std::string line(kindOf(node));
    if (!node.name.empty()) {
        line += ' ' + node.name;
    }
    if (const auto* text = dynamic_cast<Text*>(&node)) {
        line += fmt::format(" \"{}\"", replaceAll(text->text(), "\n", "\\n"));
    }
    const Box box = node.contentBounds();
    line += fmt::format(" [{},{} {}x{}]", roundToInt(box.left), roundToInt(box.top),
                        roundToInt(box.width()), roundToInt(box.height()));
    return node.listensToTouches() ? line + " touch" : line;
}

// Nodes that tell a script nothing are left out, and their children move up.
void describe(const Engine& engine, Node& node, std::size_t depth, std::string& out) {
    if (!node.visible || node.removed()) {
        return;
    }
    const bool isText = dynamic_cast<Text*>(&node) != nullptr;
    // A text is judged by whether it can be read, even if it has a name; other nodes need a name
    // or a touch listener.
    const bool telling =
        isText ? isLegible(engine, node) : !node.name.empty() || node.listensToTouches();
    if (telling && !visibleBox(engine, node).empty()) {
        out += std::string(depth * 2, ' ') + describeNode(node) + '\n';
        // depth is this call's own copy, so the indent grows for the children of a written node
        // and not for its siblings.
        ++depth;
    }
    // Children are visited even when the node itself has no visible box, since they may reach
    // beyond it.
    if (const Group* group = node.asGroup()) {
        for (std::size_t i = 0; i < group->numChildren(); ++i) {
            describe(engine, group->child(i), depth, out);
        }
    }
}

}  // namespace

std::vector<Node*> shownNodes(Node& root) {
    std::vector<Node*> nodes;
    collect(root, nodes);
    return nodes;
}

std::vector<Node*> nodesNamed(Engine& engine, std::string_view name) {
    const std::vector<std::string> path = split(name, "/");
    std::vector<Node*> nodes = shownNodes(engine.stage);
    // The full name is compared as well as the path, so a node whose own name contains a slash is
    // found too.
    std::erase_if(nodes,
                  [&](const Node* node) { return node->name != name && !hasPath(*node, path); });
    return nodes;
}

std::vector<Node*> textsShowing(Engine& engine, std::string_view text) {
    std::vector<Node*> equal;
    std::vector<Node*> containing;
    for (Node* node : shownNodes(engine.stage)) {
        const auto* label = dynamic_cast<Text*>(node);
        if (label != nullptr && contains(label->text(), text) && isLegible(engine, *label)) {
            (trim(label->text()) == trim(text) ? equal : containing).push_back(node);
        }
    }
    return equal.empty() ? containing : equal;
}

std::string textsWithin(Engine& engine, Node& root) {
    std::vector<std::string> texts;
    for (Node* node : shownNodes(root)) {
        const auto* label = dynamic_cast<Text*>(node);
        if (label != nullptr && isLegible(engine, *label)) {
            texts.push_back(label->text());
        }
    }
    // shownNodes() begins with what is drawn last; turned round, the texts follow the drawing
    // order.
    std::ranges::reverse(texts);
    return join(texts, " ");
}

// Only the screen and ancestors that are a Container clip the box; other groups let their children
// reach outside. The result may be empty.
Box visibleBox(const Engine& engine, const Node& node) {
    Box box = node.contentBounds().intersected(engine.screen.area());
    for (const Node* step = node.parent(); step != nullptr; step = step->parent()) {
        if (dynamic_cast<const Container*>(step) != nullptr) {
            box = box.intersected(step->contentBounds());
        }
    }
    return box;
}

std::optional<Point> touchPoint(Engine& engine, Node& node) {
    const Box box = visibleBox(engine, node);
    if (box.empty()) {
        return std::nullopt;
    }
    // Up to nine points, the middle row first and the middle of each row first. A box of 100 by 40
    // at the origin is tried at (50, 20), (15, 20), (85, 20), then (50, 6), so a partly covered
    // node can still be touched at a free place.
    for (const float down : kTouchShares) {
        for (const float across : kTouchShares) {
            const Point point{box.left + box.width() * across, box.top + box.height() * down};
            if (reaches(engine, node, point)) {
                return point;
            }
        }
    }
    return std::nullopt;
}

bool covers(Engine& engine, const Node& listener, const Node& node) {
    // The simulator's ruler lies over everything, but only watches.
    if (listener.parent() != nullptr && listener.parent()->name == "debug_aids") {
        return false;
    }
    // A listener inside the node does not cover it, nor does the node itself. An ancestor of the
    // node is drawn earlier, so the comparison of the orders rules it out as well.
    return !isWithin(listener, node) && drawingOrder(listener) > drawingOrder(node) &&
           !isButtonOf(engine, listener, node);
}

std::string describeTree(Engine& engine) {
    std::string out;
    describe(engine, engine.stage, 0, out);
    return out;
}

}  // namespace brimhold::drive
