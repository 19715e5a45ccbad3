/*
 * Gives display nodes their shared behaviour: composed transforms, hit tests, touch delivery,
 * drawing and removal. When drawn, a node folds its own transform, tint, alpha and blending into
 * the state it inherits, then hands the result to its paint. A hit test takes the point the other
 * way, through the inverse transform into local coordinates. Whether a node is alive stands in a
 * shared flag, which can outlast the node, so that whoever shares it can still learn that the node
 * is gone.
 */
#include "engine/display/node.h"

#include <stdexcept>

#include "engine/display/group.h"
#include "engine/render/draw_list.h"

namespace brimhold {
namespace {

// Fainter than this, a node would change no pixel.
constexpr float kLeastAlpha = 0.002F;

// Because the mask's own transform is applied before the node's, the mask moves, turns and scales
// with the node. The texture must not be null here; draw checks that first.
std::array<Vertex, 4> maskQuad(const Mask& mask, const Transform& node) {
    const Transform place =
        node * Transform::of(mask.position, mask.rotation, mask.xScale, mask.yScale);
    const Box box = Box::around({}, mask.texture->size());
    const auto white = toBytes(kWhite);
    return {{{place(Point{box.left, box.top}), white, {0, 0}},
             {place(Point{box.right, box.top}), white, {1, 0}},
             {place(Point{box.right, box.bottom}), white, {1, 1}},
             {place(Point{box.left, box.bottom}), white, {0, 1}}}};
}

}  // namespace

void throwNodeIsGone() {
    throw std::logic_error("a handle was used whose node is gone");
}

Node::Node() : life_(std::make_shared<Life>(Life::Alive)) {}

Node::~Node() {
    *life_ = Life::Freed;
}

void Node::setPosition(Point position) {
    x = position.x;
    y = position.y;
}

void Node::setScale(float scale) {
    xScale = scale;
    yScale = scale;
}

void Node::setAnchor(float anchorX, float anchorY) {
    this->anchorX = anchorX;
    this->anchorY = anchorY;
}

Box Node::bounds() const {
    return localTransform()(localBounds());
}

Box Node::contentBounds() const {
    return contentTransform()(localBounds());
}

Transform Node::localTransform() const {
    return Transform::of({x, y}, rotation, xScale, yScale);
}

// The parent stands on the left, so the node's own transform applies first. With a parent at x =
// 100 and scale 2, a child at x = 10 has its anchor at 120.
Transform Node::contentTransform() const {
    return parent_ != nullptr ? parent_->contentTransform() * localTransform() : localTransform();
}

// A transform without an inverse, as with a scale of 0, gives the point back unchanged. hitTest
// counts the same case as a miss.
Point Node::contentToLocal(Point point) const {
    return contentTransform().inverse().value_or(Transform{})(point);
}

bool Node::shown() const {
    return visible && !removed() && (parent_ == nullptr || parent_->shown());
}

void Node::toFront() {
    if (parent_ != nullptr) {
        parent_->insert(*this);
    }
}

void Node::toBack() {
    if (parent_ != nullptr) {
        parent_->insert(0, *this);
    }
}

void Node::remove() {
    if (removed() || parent_ == nullptr) {
        return;
    }
    Group* root = parent_;
    while (root->parent() != nullptr) {
        root = root->parent();
    }
    // The whole subtree is marked while it still hangs together. Ownership then passes from the
    // parent to the root, so the node outlives a callback of its own that is still running.
    markRemoved();
    root->bury(parent_->release(*this));
}

void Node::markRemoved() {
    *life_ = Life::Removed;
    if (Group* group = asGroup()) {
        for (const auto& child : group->children_) {
            child->markRemoved();
        }
    }
}

void Node::swallowTouches() {
    onTouch([](const Touch&) { return true; });
}

bool Node::deliver(const Touch& touch) {
    // A listener may replace the listeners.
    const auto listeners = listeners_;
    bool taken = false;
    for (const TouchListener& listener : listeners) {
        if (removed()) {
            break;
        }
        // The listener stands before `||`, so it is called even when an earlier one took the
        // touch.
        taken = listener(touch) || taken;
    }
    return taken;
}

bool Node::hitTest(Point point, std::vector<Handle<Node>>& listening) {
    if (!visible || !touchable) {
        return false;
    }
    const auto inverse = localTransform().inverse();
    // hitLocal may append children, so it has to run before this node appends itself.
    if (!inverse || !hitLocal((*inverse)(point), listening)) {
        return false;
    }
    if (listensToTouches()) {
        listening.emplace_back(*this);
    }
    return true;
}

bool Node::hitLocal(Point point, std::vector<Handle<Node>>& /*listening*/) {
    return localBounds().contains(point);
}

void Node::draw(DrawList& list, const PaintState& inherited) const {
    if (!visible || alpha * inherited.color.a < kLeastAlpha) {
        return;
    }
    const PaintState state{inherited.transform * localTransform(),
                           inherited.color * tint.withAlpha(tint.a * std::min(alpha, 1.0F)),
                           blend == Blend::Add ? Blend::Add : inherited.blend};
    if (!mask_ || !mask_->texture) {
        paint(list, state);
        return;
    }
    // Both edges get the same picture and quad, and enclose whatever paint adds between them.
    const TextureRef coverage = mask_->texture->filtered({.mask = true});
    const auto quad = maskQuad(*mask_, state.transform);
    list.addMaskEdge(DrawList::Batch::Kind::BeginMask, *coverage, quad);
    paint(list, state);
    list.addMaskEdge(DrawList::Batch::Kind::EndMask, *coverage, quad);
}

}  // namespace brimhold
