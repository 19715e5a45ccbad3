// Routes touches, the wheel and keys to the nodes. The window and scripts feed it alike.
#pragma once

#include <string_view>

#include "engine/display/group.h"
#include "engine/input/touch.h"
#include "engine/time/signal.h"

namespace brimhold {

enum class EditKey : std::uint8_t {
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Enter,
    SelectAll
};

struct HeldKeys {
    bool shift = false;    // The caret selects on its way.
    bool control = false;  // It goes by words, and to the ends of the whole text.
};

// A node that takes what is typed.
class Editor : public Group {
public:
    using Group::Group;

    virtual void editingBegan() = 0;
    virtual void editingEnded() = 0;
    virtual void type(std::string_view text) = 0;
    // The letters that an input method is still putting together.
    virtual void compose(std::string_view text) = 0;
    virtual void press(EditKey key, HeldKeys held) = 0;
    virtual std::string selectedText() const = 0;
};

class Input {
public:
    explicit Input(Stage& stage) : stage_(stage) {}

    // The touches that no node took.
    Signal<const Touch&> unclaimedTouch;
    // The back key was released.
    Signal<> backKey;

    void touchDown(Point position);
    void touchMove(Point position);
    void touchUp(Point position);
    void touchCancel();
    bool touching() const { return down_; }
    void wheel(Point position, float notches);
    // Goes to what claimed the key last, and to `backKey` when nothing did.
    void back();
    // Gives the back key to `action` for as long as `node` is there.
    void claimBackKey(Node& node, Action action);

    // The nodes that would hear a touch at that point, in the order in which they would.
    std::vector<Handle<Node>> listenersAt(Point position) const;
    // The node that took the last touch when it began; empty when none did.
    const Handle<Node>& taker() const { return taker_; }

    // The editor that has the keyboard. One that is hidden or removed loses it.
    Editor* editor();
    void setEditor(Handle<Editor> editor);
    void type(std::string_view text);
    void compose(std::string_view text);
    void press(EditKey key, HeldKeys held = {});
    // Enter goes to what claimed it last, while no editor has the keyboard.
    void claimEnter(Node& node, Action action);

private:
    friend struct Touch;

    void dispatch(TouchPhase phase, Point position);

    Stage& stage_;
    bool down_ = false;
    bool still_ = false;
    Point start_;
    Point last_;
    // Set, though perhaps gone, from the moment that a node takes the focus.
    std::optional<Handle<Node>> focus_;
    Handle<Node> taker_;
    Handle<Editor> editor_;
    // Those of nodes that are gone have ended.
    std::vector<std::pair<Handle<Node>, Action>> backClaims_;
    std::vector<std::pair<Handle<Node>, Action>> enterClaims_;
};

}  // namespace brimhold
