/*
 * Holds the tree of nodes together: a group owns its children, and their order in the list is the
 * order of drawing. Ownership moves through adopt and release, which also keep each child's parent
 * pointer in step with the list. Painting walks the list forwards, while hit tests and the search
 * by name walk it backwards, so that the topmost node comes first. Container adds a box that
 * limits both painting and hits.
 */
#include "engine/display/group.h"

#include <algorithm>
#include <stdexcept>

#include "engine/render/draw_list.h"

namespace brimhold {

Group::~Group() = default;

Handle<Group> Group::addGroup(Point position, std::string name) {
    auto group = add<Group>(position);
    group->name = std::move(name);
    return group;
}

void Group::adopt(std::unique_ptr<Node> node, std::size_t index) {
    node->parent_ = this;
    // A node put into a removed group counts as removed too, so its handles do not report it as
    // alive.
    if (removed()) {
        node->markRemoved();
    }
    const auto place = static_cast<std::ptrdiff_t>(std::min(index, children_.size()));
    children_.insert(children_.begin() + place, std::move(node));
}

std::unique_ptr<Node> Group::release(Node& node) {
    // The node must be a child of this group, as the result of the search is used unchecked.
    const auto place = std::ranges::find(children_, &node, &std::unique_ptr<Node>::get);
    std::unique_ptr<Node> released = std::move(*place);
    children_.erase(place);
    released->parent_ = nullptr;
    return released;
}

// The node is freed on return, as the parameter owns it. Stage overrides this to keep it until
// freeRemoved.
void Group::bury(std::unique_ptr<Node> /*node*/) {
    // A tree that is not on the stage gets no events, so nothing can be running in the node.
}

void Group::insert(std::size_t index, Node& node) {
    if (node.removed() || node.parent_ == nullptr) {
        return;
    }
    // Checked before the release, so that a refused move leaves the tree as it was.
    for (const Node* ancestor = this; ancestor != nullptr; ancestor = ancestor->parent_) {
        if (ancestor == &node) {
            throw std::logic_error("a group cannot be put inside itself");
        }
    }
    // The index counts after the release: moving A to 2 in A, B, C gives B, C, A.
    adopt(node.parent_->release(node), index);
}

void Group::pageLeft() {
    // Walks the list itself, so an override must not add or remove siblings here. One that does
    // not call this version keeps the message from the groups inside it.
    for (const auto& child : children_) {
        if (Group* group = child->asGroup()) {
            group->pageLeft();
        }
    }
}

void Group::removeChildren() {
    // Looks at the list afresh in each round, so no iterator is held across remove(), and stops if
    // this group is itself removed meanwhile.
    while (!removed() && !children_.empty()) {
        children_.back()->remove();
    }
}

void Group::sortChildren(const std::function<bool(const Node&, const Node&)>& behind) {
    std::ranges::stable_sort(children_,
                             [&](const auto& a, const auto& b) { return behind(*a, *b); });
}

std::vector<Handle<Node>> Group::children() const {
    std::vector<Handle<Node>> handles;
    handles.reserve(children_.size());
    for (const auto& child : children_) {
        handles.emplace_back(*child);
    }
    return handles;
}

Handle<Node> Group::find(std::string_view name) const {
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        if ((*child)->name == name) {
            return **child;
        }
        if (const Group* group = (*child)->asGroup()) {
            if (Handle<Node> found = group->find(name)) {
                return found;
            }
        }
    }
    return {};
}

Box Group::localBounds() const {
    std::optional<Box> all;
    for (const auto& child : children_) {
        const Box box = child->bounds();
        // Empty boxes are left out, as they would stretch the result to wherever they lie. A box
        // with only one side of 0 still counts.
        if (box.width() > 0 || box.height() > 0) {
            all = all ? all->united(box) : box;
        }
    }
    return all.value_or(Box{});
}

Transform Group::localTransform() const {
    if (!anchorChildren) {
        return Node::localTransform();
    }
    const Box box = localBounds();
    // Brings the anchor point of the box to the origin: a box from 10 to 110 with anchorX 0.5 is
    // shifted by -60.
    return Node::localTransform() * Transform{.tx = -(box.left + anchorX * box.width()),
                                              .ty = -(box.top + anchorY * box.height())};
}

void Group::paint(DrawList& list, const PaintState& state) const {
    for (const auto& child : children_) {
        child->draw(list, state);
    }
}

bool Group::hitLocal(Point point, std::vector<Handle<Node>>& listening) {
    bool hit = false;
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        // The call stands before the `|| hit`, so that children further back are still tested, and
        // can add to the listening nodes, after one was hit.
        hit = (*child)->hitTest(point, listening) || hit;
    }
    return hit;
}

void Container::paint(DrawList& list, const PaintState& state) const {
    const Box outer = list.clip();
    // Intersecting with the present clip lets a nested container narrow the visible area but never
    // widen it. The outer clip is put back afterwards for the siblings that follow.
    const Box inner = outer.intersected(state.transform(localBounds()));
    if (inner.empty()) {
        return;
    }
    list.setClip(inner);
    Group::paint(list, state);
    list.setClip(outer);
}

bool Container::hitLocal(Point point, std::vector<Handle<Node>>& listening) {
    return localBounds().contains(point) && Group::hitLocal(point, listening);
}

}  // namespace brimhold
