/*
 * Carries out page changes one after another, as steps that change() queues. A step lets the old
 * slot leave() into left_, mounts the new scene in a frame of its own and lets it arrive();
 * finishArrival() then calls enter(). A scene that has left waits in left_ until its frame is
 * gone, then purge() destroys it and parks it in discarded_ until freeDiscarded(). The tweens run
 * on the scope of Pages, so they outlast the scope of the scene they move.
 */
#include "engine/pages/pages.h"

#include <utility>

#include "engine/display/shapes.h"
#include "engine/time/timeline.h"

namespace brimhold {

Pages::Pages(Stage& stage, Clock& clock, const Screen& screen)
    : stage_(stage), screen_(screen), scope_(clock), layer_(stage.addGroup({}, "pages")) {}

Pages::~Pages() = default;

void Pages::show(std::string name, std::unique_ptr<Scene> page, Transition transition) {
    change([this, name = std::move(name), scene = std::shared_ptr(std::move(page)), transition] {
        // The frames must go first, because purge() keeps a slot whose frame is still there.
        clearLeftovers();
        purge();
        // A fade passes through black: the old page stays for its first half.
        const bool fades = transition.effect == Effect::Fade && transition.time > 0;
        // A fade of 400 ms over an old page gives 200 to darken and 200 to open; with no old page,
        // all 400 go to opening. A slide of 300 keeps the old page in place for 300, under the new
        // one.
        const Millis darkening = fades && page_.scene ? transition.time / 2 : 0;
        const Millis linger =
            fades || transition.effect == Effect::None ? darkening : transition.time;
        leave(overlay_, {.time = linger});
        leave(page_, {.time = linger});
        page_ = mount(name, scene, false);
        if (fades) {
            drawCurtain(darkening, transition.time - darkening);
        }
        // A fade moves the curtain and not the page, so this plain tween only delays enter() until
        // the curtain is gone.
        arrive(page_, fades ? Transition{.time = transition.time} : transition);
    });
}

void Pages::showOverlay(std::string name, std::unique_ptr<Scene> page, Transition transition) {
    change([this, name = std::move(name), scene = std::shared_ptr(std::move(page)), transition] {
        // The page below enters now if it was still arriving, so enter() comes before
        // overlayOpened().
        finishArrival(page_);
        // The page below stays covered, so it does not hear of this close.
        leave(overlay_, {}, [this] { purge(); });
        overlay_ = mount(name, scene, true);
        arrive(overlay_, transition);
        if (page_.scene) {
            page_.scene->overlayOpened();
        }
    });
}

void Pages::hideOverlay(Transition transition) {
    change([this, transition] {
        // Tested inside the step, because changes queued earlier may open or close the overlay
        // first.
        if (!overlay_.scene) {
            return;
        }
        leave(overlay_, transition, [this] { purge(); });
        if (page_.scene) {
            page_.scene->overlayClosed();
        }
    });
}

void Pages::purge() {
    // Takes the whole list out first, so that the loop does not walk a list to which it adds the
    // slots that stay.
    for (Slot& slot : std::exchange(left_, {})) {
        if (slot.frame) {
            left_.push_back(std::move(slot));
        } else {
            discarded_.push_back(slot.scene);
            slot.scene->destroy();
        }
    }
}

void Pages::closeAll() {
    change([this] {
        leave(overlay_, {});
        leave(page_, {});
        clearLeftovers();
        purge();
        // Drops whatever changes the leaving scenes asked for in exit() or destroy().
        changes_.clear();
    });
    stage_.freeRemoved();
    freeDiscarded();
}

bool Pages::moving() const {
    return page_.arrival.active() || overlay_.arrival.active() ||
           std::ranges::any_of(left_, [](const Slot& slot) { return bool{slot.frame}; });
}

// Climbs to the ancestor directly below layer_, which is the frame of some page. A climb that ends
// without meeting layer_ means that the node lies outside the pages, and counts as in front.
bool Pages::inFront(const Node& node) const {
    const Slot& front = overlay_.scene ? overlay_ : page_;
    const Node* step = &node;
    while (step->parent() != nullptr && step->parent() != layer_.get()) {
        step = step->parent();
    }
    return step->parent() == nullptr || step == front.frame.get();
}

// A change asked for during another one is only queued, and the outer call's loop picks it up.
// settled() therefore runs when the queue is empty, not after each step.
void Pages::change(Action step) {
    changes_.push_back(std::move(step));
    if (std::exchange(changing_, true)) {
        return;
    }
    try {
        while (!changes_.empty()) {
            // The step leaves the queue before it runs, because closeAll() clears the queue from
            // inside its own step.
            const Action next = std::move(changes_.front());
            changes_.pop_front();
            next();
        }
    } catch (...) {
        // One page's failure must not hold up every later move.
        changing_ = false;
        throw;
    }
    changing_ = false;
    for (Scene* scene : {page(), overlay()}) {
        if (scene != nullptr) {
            scene->settled();
        }
    }
}

Pages::Slot Pages::mount(std::string name, std::shared_ptr<Scene> scene, bool modal) {
    const Handle<Group> frame = layer_->addGroup();
    if (modal) {
        // Added before the view, so that it lies beneath it and catches what the view lets
        // through.
        frame->add<Rect>(screen_.center(), screen_.size(), kTransparent)->swallowTouches();
    }
    scene->view_ = frame->addGroup({}, name);
    return {std::move(name), std::move(scene), frame};
}

// `slot` must be page_ or overlay_, since the tween keeps its address. leave() cancels the arrival
// before the slot is reused, so an old tween cannot finish a newer scene.
void Pages::arrive(Slot& slot, Transition transition) {
    slot.scene->create();
    Tween tween = away(transition, true);
    tween.onComplete = [this, &slot] { finishArrival(slot); };
    slot.arrival = scope_.tween(slot.scene->view(), std::move(tween));
}

void Pages::finishArrival(Slot& slot) {
    if (!slot.scene || std::exchange(slot.entered, true)) {
        return;
    }
    // Cut short, the tween would leave the view halfway, so it is put in its final place by hand.
    if (slot.arrival.active()) {
        slot.arrival.cancel();
        slot.scene->view()->y = 0;
        slot.scene->view()->alpha = 1;
    }
    if (&slot == &page_) {
        clearLeftovers();
        // A fade that is cut short may not have reached the step that shows the frame.
        slot.frame->visible = true;
    }
    slot.scene->enter();
}

// exit() runs while the scene's scope is still open, and also for a scene that never entered. The
// slot is empty before `onGone` runs. Without a time, the frame goes and `onGone` runs within this
// call.
void Pages::leave(Slot& slot, Transition transition, Action onGone) {
    if (!slot.scene) {
        return;
    }
    slot.arrival.cancel();
    slot.frame->touchable = false;
    slot.scene->exit();
    slot.scene->scope().close();
    slot.frame->pageLeft();
    Handle<Group> frame = slot.frame;
    left_.push_back(std::exchange(slot, {}));

    Tween tween = away(transition, false);
    tween.removeAtEnd = true;
    tween.onComplete = std::move(onGone);
    if (transition.time > 0) {
        scope_.tween(frame, std::move(tween));
        return;
    }
    frame.remove();
    if (tween.onComplete) {
        tween.onComplete();
    }
}

Tween Pages::away(Transition transition, bool arriving) const {
    Tween tween{.time = transition.time, .from = arriving};
    if (transition.effect == Effect::Fade) {
        tween.alpha = 0;
    } else if (transition.effect != Effect::None) {
        // SlideUp arrives from +smh, below, and leaves to -smh, above, so both moves go upwards.
        // SlideDown swaps the signs.
        const bool below = (transition.effect == Effect::SlideUp) == arriving;
        tween.y = below ? screen_.smh : -screen_.smh;
        tween.ease = arriving ? Ease::OutCubic : Ease::InQuad;
    }
    return tween;
}

void Pages::drawCurtain(Millis closing, Millis opening) {
    curtain_ = layer_->add<Rect>(screen_.center(), screen_.size(), kBlack);
    // A copy, because page_ may hold another page by the time the timeline gets there.
    const Handle<Group> frame = page_.frame;
    if (closing > 0) {
        curtain_->alpha = 0;
        frame->visible = false;
    }
    Timeline(scope_)
        .tween(curtain_, {.alpha = 1, .time = closing})
        .then([frame] { frame->visible = true; })
        .tween(curtain_, {.alpha = 0, .time = opening, .removeAtEnd = true})
        .play();
}

// The slots stay in left_, without frames, until the next purge() destroys their scenes.
void Pages::clearLeftovers() {
    curtain_.remove();
    for (Slot& slot : left_) {
        slot.frame.remove();
    }
}

}  // namespace brimhold
