/*
 * Sends each touch to the node that holds the focus, or else down the nodes under it until one
 * accepts, and emits a signal when none does. Typed input goes to the current editor; the back key
 * and Enter can be claimed by nodes, the latest living claim winning. Handlers may change focus,
 * editor or claims while they run, so state is updated before they are called.
 */
#include "engine/input/input.h"

#include <utility>

namespace brimhold {
namespace {

using Claims = std::vector<std::pair<Handle<Node>, Action>>;

void dropEnded(Claims& claims) {
    std::erase_if(claims, [](const auto& claim) { return !claim.first; });
}

void claim(Claims& claims, Node& node, Action action) {
    dropEnded(claims);
    claims.emplace_back(node, std::move(action));
}

// Empty when there is none.
Action latest(Claims& claims) {
    dropEnded(claims);
    // Returns a copy, so an action may add claims while it runs without disturbing itself.
    return claims.empty() ? Action() : claims.back().second;
}

}  // namespace

void Touch::takeFocus(Node& node) const {
    input->focus_ = Handle<Node>(node);
}

void Touch::releaseFocus() const {
    input->focus_.reset();
}

bool Touch::focusedOn(const Node& node) const {
    return input->focus_ && input->focus_->get() == &node;
}

void Touch::holdStill() const {
    input->still_ = true;
}

void Input::touchDown(Point position) {
    // A touch still under way must end first, while its focus and starting point are still in
    // place.
    touchCancel();
    down_ = true;
    still_ = false;
    start_ = position;
    taker_ = nullptr;
    focus_.reset();
    // Done before the touch is dispatched, so that an editor set by its handler keeps the
    // keyboard.
    if (const Editor* typing = editor(); typing && !typing->contentBounds().contains(position)) {
        setEditor(nullptr);
    }
    dispatch(TouchPhase::Began, position);
}

void Input::touchMove(Point position) {
    if (down_ && !still_ && position != last_) {
        dispatch(TouchPhase::Moved, position);
    }
}

void Input::touchUp(Point position) {
    // Clearing the flag before dispatching means that a handler which cancels the touch doesn't
    // end it twice.
    if (std::exchange(down_, false)) {
        // A touch that was held still ends where it last was, however far the finger has gone
        // since.
        dispatch(TouchPhase::Ended, still_ ? last_ : position);
    }
}

void Input::touchCancel() {
    if (std::exchange(down_, false)) {
        dispatch(TouchPhase::Cancelled, last_);
    }
}

void Input::dispatch(TouchPhase phase, Point position) {
    last_ = position;
    const Touch touch{phase, position, start_, this};
    if (focus_) {
        // When the node has gone, the rest of its touch must not fall on what lay below it.
        if (Node* node = focus_->get()) {
            node->deliver(touch);
        }
        return;
    }
    // Without a focus each phase is tested against the stage anew, so a move may reach another
    // node than the beginning did. An earlier listener may have removed a later one, hence the
    // check of each handle.
    for (const Handle<Node>& node : listenersAt(position)) {
        if (node && node->deliver(touch)) {
            taker_ = phase == TouchPhase::Began ? node : taker_;
            return;
        }
    }
    unclaimedTouch.emit(touch);
}

std::vector<Handle<Node>> Input::listenersAt(Point position) const {
    std::vector<Handle<Node>> listening;
    stage_.hitTest(position, listening);
    return listening;
}

void Input::wheel(Point position, float notches) {
    const auto listening = listenersAt(position);
    // Only the first listener and its ancestors are asked, and none while a touch is down.
    Node* node = listening.empty() || down_ ? nullptr : listening.front().get();
    while (node != nullptr && !node->turnWheel(notches)) {
        node = node->parent();
    }
}

void Input::back() {
    if (const Action claimed = latest(backClaims_)) {
        claimed();
    } else {
        backKey.emit();
    }
}

void Input::claimBackKey(Node& node, Action action) {
    claim(backClaims_, node, std::move(action));
}

Editor* Input::editor() {
    if (editor_ && !editor_->shown()) {
        setEditor(nullptr);
    }
    return editor_.get();
}

void Input::setEditor(Handle<Editor> editor) {
    if (editor == editor_) {
        return;
    }
    const Handle<Editor> previous = std::exchange(editor_, editor);
    if (previous) {
        previous->editingEnded();
    }
    // The editor that just ended may have chosen another in its callback; then this one must not
    // begin.
    if (editor && editor == editor_) {
        editor->editingBegan();
    }
}

void Input::type(std::string_view text) {
    if (Editor* typing = editor()) {
        typing->type(text);
    }
}

void Input::compose(std::string_view text) {
    if (Editor* typing = editor()) {
        typing->compose(text);
    }
}

void Input::press(EditKey key, HeldKeys held) {
    if (Editor* typing = editor()) {
        typing->press(key, held);
    } else if (const Action claimed = latest(enterClaims_); claimed && key == EditKey::Enter) {
        claimed();
    }
}

void Input::claimEnter(Node& node, Action action) {
    claim(enterClaims_, node, std::move(action));
}

}  // namespace brimhold
