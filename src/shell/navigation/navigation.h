// Moves between pages and keeps the stack of those visited:
//     game.navigation.movePage(route::Base{}, fade(200));
//     game.navigation.openOverlay(route::Market{.tabidx = ShopTab::Rubies}, slideUp(150));
// A route to a page that is not in the page table logs an error and changes nothing.
#pragma once

#include <vector>

#include "engine/pages/pages.h"
#include "engine/time/signal.h"
#include "shell/routes/route.h"

namespace brimhold {

class Engine;
struct Game;

constexpr Transition fade(Millis time) {
    return {Effect::Fade, time};
}
constexpr Transition slideUp(Millis time) {
    return {Effect::SlideUp, time};
}

struct Move {
    Route route;
    Transition transition;
    bool overlay = false;
};

enum class KeepStack : bool { No, Yes };

class Navigation {
public:
    Navigation(Game& game, Engine& engine);

    // These hold off touches for the transition and push the page on the stack. An open overlay is
    // closed, and leaves the stack.
    void movePage(Route route, Transition transition);
    void openOverlay(Route route, Transition transition);
    void movePage(const Move& move);

    // Slides the overlay away, and takes it off the stack. A time of 100 or less counts as 500.
    void hideOver(Millis time = 500, KeepStack keepStack = KeepStack::No);

    // Opens the pages in turn, and leaves the stack alone. A move ends it.
    void arrMp(std::vector<Move> moves);
    // A bare change of page: no transition, and nothing of the above.
    void gotoS(const Route& route);
    // The same, and the back key cannot lead to any page visited before.
    void startOver(const Route& route);

    // Tells the page below the overlay the route's news, if it is that page.
    void tellPageBelow(const Route& news);
    // The back key leads to this page as the route has it now, and not as it was opened.
    void reopenAs(const Route& page);

    // What the back key does on an overlay, a hub and any other page.
    void closeOverlay();
    void goHome();
    void goToPrevious();

    // The pages visited, the present one last.
    const std::vector<Route>& current_scene() const { return stack_; }
    // Empty when the stack is.
    std::string topPage() const { return stack_.empty() ? std::string() : stack_.back().page(); }
    PageKind topKind() const;
    void resetStackToHome();

    // Whether touches are being held off.
    bool blocked() const;
    // Ends the waits of all moves under way.
    void removeBlockers();
    void restart();

    // Sent before any page or overlay opens or closes.
    Signal<> onPageChange;

private:
    bool knows(const Route& route) const;
    void open(const Move& move);
    void block(float opacity, Millis time, Action then = {});
    void popStack();
    void reopenTop();

    Game& game_;
    Scope scope_;
    std::vector<Route> stack_;
    std::vector<Handle<Node>> blockers_;
};

}  // namespace brimhold
