// A reference to a node that knows when the node is gone.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>

namespace brimhold {

// A removed node stays in memory until the frame ends.
enum class Life : std::uint8_t { Alive, Removed, Freed };
using Lifeline = std::shared_ptr<const Life>;

[[noreturn]] void throwNodeIsGone();

// False when it is empty or its node was removed. Reaching through it is safe until the end of the
// frame in which the node was removed; after that it throws std::logic_error.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T& node) : node_(&node), life_(node.lifeline()) {}
    template <class U>
    requires std::convertible_to<U*, T*> Handle(const Handle<U>& other)
        : node_(other.node_), life_(other.life_) {}

    explicit operator bool() const { return life_ && *life_ == Life::Alive; }

    // Null when the node is gone.
    T* get() const { return *this ? node_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!life_ || *life_ == Life::Freed) {
            throwNodeIsGone();
        }
        return *node_;
    }

    // Removes the node if it is still there, and empties the handle.
    void remove() {
        T* node = get();
        *this = nullptr;
        if (node != nullptr) {
            node->remove();
        }
    }

    bool operator==(const Handle& other) const { return life_ == other.life_; }

private:
    template <class U>
    friend class Handle;

    T* node_ = nullptr;
    Lifeline life_;
};

}  // namespace brimhold
