// Shows one full page and at most one modal overlay above it.
#pragma once

#include <deque>
#include <string>

#include "engine/pages/scene.h"
#include "engine/screen.h"

namespace brimhold {

enum class Effect : std::uint8_t { None, Fade, SlideUp, SlideDown };

struct Transition {
    Effect effect = Effect::None;
    Millis time = 0;
};

// exit() of the old page and create() of the new one run within the call; enter() runs when the
// transition is over, in the next frame at the earliest, after the timers due by then. A change
// asked for from inside create() or exit() is made as soon as the present one is through.
class Pages {
public:
    Pages(Stage& stage, Clock& clock, const Screen& screen);
    ~Pages();

    // Closes an open overlay too.
    void show(std::string name, std::unique_ptr<Scene> page, Transition transition = {});
    // Closes an open overlay first.
    void showOverlay(std::string name, std::unique_ptr<Scene> page, Transition transition = {});
    // The overlay exits and the page below hears of it within the call; then the view slides away.
    void hideOverlay(Transition transition = {});
    // Discards the pages that are no longer on the screen.
    void purge();
    // Leaves and frees every page at once. Not for use from inside a callback.
    void closeAll();

    // Empty or null when there is none.
    const std::string& pageName() const { return page_.name; }
    const std::string& overlayName() const { return overlay_.name; }
    Scene* page() const { return page_.scene.get(); }
    Scene* overlay() const { return overlay_.scene.get(); }
    Scene* front() const { return overlay_.scene ? overlay() : page(); }
    // Whether a page is still on its way in or out.
    bool moving() const;
    // Whether a node belongs to the page or overlay in front, or to what lies above all pages.
    bool inFront(const Node& node) const;

    // Frees what was discarded. The engine calls it when the frame ends.
    void freeDiscarded() { discarded_.clear(); }

private:
    struct Slot {
        std::string name;
        std::shared_ptr<Scene> scene;
        // Holds the view, and for an overlay what keeps touches from the page below.
        Handle<Group> frame;
        Task arrival;
        bool entered = false;
    };

    void change(Action step);
    Slot mount(std::string name, std::shared_ptr<Scene> scene, bool modal);
    void arrive(Slot& slot, Transition transition);
    void finishArrival(Slot& slot);
    void leave(Slot& slot, Transition transition, Action onGone = {});
    // The tween between a page's place and where the transition has it off the screen.
    Tween away(Transition transition, bool arriving) const;
    void drawCurtain(Millis closing, Millis opening);
    // Takes away what is still to be seen of earlier moves.
    void clearLeftovers();

    Stage& stage_;
    Screen screen_;
    Scope scope_;
    Handle<Group> layer_;
    Handle<Node> curtain_;
    Slot page_;
    Slot overlay_;
    std::vector<Slot> left_;
    std::vector<std::shared_ptr<Scene>> discarded_;
    std::deque<Action> changes_;
    bool changing_ = false;
};

}  // namespace brimhold
