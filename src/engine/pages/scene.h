// What the page manager asks of a page.
#pragma once

#include "engine/display/group.h"
#include "engine/time/scope.h"

namespace brimhold {

class Scene {
public:
    explicit Scene(Clock& clock) : scope_(clock) {}
    virtual ~Scene() = default;

    // Builds the page into view().
    virtual void create() {}
    // The transition is over. A page that is left before then gets no enter(), but does get exit().
    virtual void enter() {}
    // The page is being left. Its scope closes right after; its view stays for the transition.
    virtual void exit() {}
    virtual void destroy() {}
    // For a full page: an overlay opened above it, or closed and left it in front.
    virtual void overlayOpened() {}
    virtual void overlayClosed() {}
    // After every change of pages, for each of the two that are on the screen.
    virtual void settled() {}

    // There from create() on.
    Handle<Group> view() const { return view_; }
    Scope& scope() { return scope_; }

private:
    friend class Pages;

    Handle<Group> view_;
    Scope scope_;
};

}  // namespace brimhold
