// Nodes that own other nodes. Later children lie above earlier ones. Widgets derive from Group.
#pragma once

#include <string_view>

#include "engine/display/node.h"

namespace brimhold {

class Group : public Node {
public:
    explicit Group(Point position = {}) { setPosition(position); }
    ~Group() override;

    // Makes a node on top of the other children.
    template <class T, class... Args>
    Handle<T> add(Args&&... args) {
        auto node = std::make_unique<T>(std::forward<Args>(args)...);
        Handle<T> handle = *node;
        adopt(std::move(node), children_.size());
        return handle;
    }
    Handle<Group> addGroup(Point position = {}, std::string name = {});

    // Moves a node here from its present group. It keeps its coordinates, tweens and listeners.
    void insert(Node& node) { insert(children_.size(), node); }
    void insert(std::size_t index, Node& node);
    void removeChildren();
    // Orders the children from back to front; equal ones keep their order.
    void sortChildren(const std::function<bool(const Node&, const Node&)>& behind);

    std::size_t numChildren() const { return children_.size(); }
    Node& child(std::size_t index) const { return *children_.at(index); }
    // A copy of the list, so that a loop may add and remove children.
    std::vector<Handle<Node>> children() const;
    // The topmost descendant of that name, or an empty handle.
    Handle<Node> find(std::string_view name) const;

    // Tells this group and those within it that their page is being left.
    virtual void pageLeft();

    // A group ignores its anchor unless this is set: then the anchor refers to its children's box.
    bool anchorChildren = false;

    // The box around all children, hidden ones too.
    Box localBounds() const override;
    Transform localTransform() const override;
    Group* asGroup() final { return this; }

protected:
    void paint(DrawList& list, const PaintState& state) const override;
    bool hitLocal(Point point, std::vector<Handle<Node>>& listening) override;
    // The root of the tree decides when a removed node is freed.
    virtual void bury(std::unique_ptr<Node> node);

private:
    friend class Node;

    void adopt(std::unique_ptr<Node> node, std::size_t index);
    std::unique_ptr<Node> release(Node& node);

    std::vector<std::unique_ptr<Node>> children_;
};

// Shows its children only inside a box that its anchor puts around its origin.
class Container : public Group {
public:
    Container(Point position, Size size) : Group(position), size_(size) {}

    void setSize(Size size) override { size_ = size; }
    Box localBounds() const override { return anchored(size_); }

protected:
    void paint(DrawList& list, const PaintState& state) const override;
    bool hitLocal(Point point, std::vector<Handle<Node>>& listening) override;

private:
    Size size_;
};

// The root of the tree. Its first child holds the pages; what is added later lies above them all.
class Stage : public Group {
public:
    void freeRemoved() { removed_.clear(); }

protected:
    void bury(std::unique_ptr<Node> node) override { removed_.push_back(std::move(node)); }

private:
    std::vector<std::unique_ptr<Node>> removed_;
};

}  // namespace brimhold
