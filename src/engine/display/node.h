// The base of everything on the screen: a place in the tree, a transform, a look and touch
// listeners.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/display/handle.h"
#include "engine/geometry.h"

namespace brimhold {

class DrawList;
class Group;
class Texture;
struct Touch;

using TextureRef = std::shared_ptr<const Texture>;

// Returns true to take the touch, false to let it go on to what lies below.
using TouchListener = std::function<bool(const Touch&)>;

enum class Blend : std::uint8_t { Normal, Add };

// Shows a node only where a picture is white and opaque. The picture is centred on `position`, in
// the node's own coordinates. Touches are not masked.
struct Mask {
    TextureRef texture;
    Point position;
    float xScale = 1;
    float yScale = 1;
    float rotation = 0;
};

// What a node inherits from its ancestors when it is drawn.
struct PaintState {
    Transform transform;
    Color color;
    Blend blend = Blend::Normal;
};

class Node {
public:
    Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    virtual ~Node();

    // Where the anchor stands, in the parent's coordinates.
    float x = 0;
    float y = 0;
    float xScale = 1;
    float yScale = 1;
    float rotation = 0;  // degrees, clockwise
    // 0 is the left or top edge, 1 the right or bottom edge.
    float anchorX = 0.5;
    float anchorY = 0.5;
    // Alpha, tint and additive blending pass on to children. A transparent node is still hit.
    float alpha = 1;
    Color tint;
    Blend blend = Blend::Normal;
    // A hidden node is neither drawn nor hit.
    bool visible = true;
    // False lets touches pass through this node and its children.
    bool touchable = true;
    // What scripts and tests call this node.
    std::string name;

    Point position() const { return {x, y}; }
    void setPosition(Point position);
    void moveBy(Point offset) { setPosition(position() + offset); }
    void setScale(float scale);
    void setAnchor(float anchorX, float anchorY);

    // The size before the node's own scale and rotation.
    float width() const { return localBounds().width(); }
    float height() const { return localBounds().height(); }
    Size size() const { return localBounds().size(); }
    // Pictures, shapes and containers take the size; texts and groups keep that of their content.
    virtual void setSize(Size) {}
    void setWidth(float width) { setSize({width, height()}); }
    void setHeight(float height) { setSize({width(), height}); }

    // The box around the content, in the node's own coordinates.
    virtual Box localBounds() const = 0;
    // The same box in the parent's coordinates, and on the screen.
    Box bounds() const;
    Box contentBounds() const;
    virtual Transform localTransform() const;
    Transform contentTransform() const;
    Point localToContent(Point point = {}) const { return contentTransform()(point); }
    Point contentToLocal(Point point) const;

    Group* parent() const { return parent_; }
    // True when neither the node nor an ancestor is hidden or removed.
    bool shown() const;
    void toFront();
    void toBack();
    // Takes the node and its children off the screen; they are freed when the frame ends, so a
    // callback may remove its own node. Their tweens stop. Removing twice does nothing.
    void remove();
    bool removed() const { return *life_ != Life::Alive; }
    Lifeline lifeline() const { return life_; }

    void setMask(Mask mask) { mask_ = std::make_unique<Mask>(std::move(mask)); }
    Mask* mask() const { return mask_.get(); }

    // Adds a listener. Those of one node hear a touch in the order in which they were added.
    void onTouch(TouchListener listener) { listeners_.push_back(std::move(listener)); }
    // Takes every touch and does nothing with it.
    void swallowTouches();
    void clearTouchListeners() { listeners_.clear(); }
    bool listensToTouches() const { return !listeners_.empty(); }
    // Tells the listeners; true when one of them took the touch.
    bool deliver(const Touch& touch);
    // A turn of the mouse wheel above this node, in notches towards the user. True when used.
    virtual bool turnWheel(float) { return false; }

    // Whether `point`, in the parent's coordinates, lies on the node. Appends the nodes with
    // listeners that it lies on, topmost first and children before their group.
    bool hitTest(Point point, std::vector<Handle<Node>>& listening);
    void draw(DrawList& list, const PaintState& inherited) const;

    virtual Group* asGroup() { return nullptr; }

protected:
    virtual void paint(DrawList& list, const PaintState& state) const = 0;
    virtual bool hitLocal(Point point, std::vector<Handle<Node>>& listening);
    // The box of that size which the anchor puts around the origin.
    Box anchored(Size size) const {
        return Box::at({-anchorX * size.width, -anchorY * size.height}, size);
    }

private:
    friend class Group;

    void markRemoved();

    Group* parent_ = nullptr;
    std::shared_ptr<Life> life_;
    std::unique_ptr<Mask> mask_;
    std::vector<TouchListener> listeners_;
};

}  // namespace brimhold
