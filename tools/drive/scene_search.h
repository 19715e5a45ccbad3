// Looks at the display tree as a player does: what can be seen, and what can be reached.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"

namespace brimhold {
class Engine;
class Node;
}  // namespace brimhold

namespace brimhold::drive {

// All lists hold only nodes that are not hidden, topmost first.

std::vector<Node*> shownNodes(Node& root);
// `name` may be a path such as "row3/buy": a node "buy" anywhere inside a node "row3".
std::vector<Node*> nodesNamed(Engine& engine, std::string_view name);
// The legible texts that equal `text`; when there is none, those that contain it.
std::vector<Node*> textsShowing(Engine& engine, std::string_view text);
// The legible texts inside a node, in the order in which they are drawn, joined by blanks.
std::string textsWithin(Engine& engine, Node& root);

// The part of a node that lies on the screen and inside every container around it.
Box visibleBox(const Engine& engine, const Node& node);
// A point at which a touch reaches the node; nothing when it is out of sight or covered.
std::optional<Point> touchPoint(Engine& engine, Node& node);
// Whether a touch that `listener` takes is kept from `node`.
bool covers(Engine& engine, const Node& listener, const Node& node);

std::string describeTree(Engine& engine);

}  // namespace brimhold::drive
