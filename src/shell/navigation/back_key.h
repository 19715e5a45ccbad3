// The back key. A press goes to the first of these that there is: a reserved top layer, the
// standard popup, the exit popup, a reservation, the tutorial, and the page.
#pragma once

#include <vector>

#include "engine/time/scope.h"
#include "shell/routes/page_kind.h"

namespace brimhold {

class Engine;
class Node;
struct Game;

class BackKey {
public:
    struct Reservation {
        Handle<Node> obj;
        Action func;
        bool topLayer = false;  // Served even before the standard popup.
        // Outlasts the page move during which it was made. Other reservations end with that move.
        bool firm = false;
        // Served last, where the press would leave the page.
        bool leaves = false;
    };

    BackKey(Game& game, Engine& engine);

    // The next press runs `action` if `panel` is still shown then. The newest reservation comes
    // first. A Modal does this by itself.
    void reserve(const Handle<Node>& panel, Action action);
    void reserve(Reservation reservation);
    // A press that would leave this page runs `action` instead. For a page that leads back to
    // another overlay than the one below it.
    void leaveBy(const Handle<Node>& page, Action action);
    void release(const Handle<Node>& panel);
    // Whether a press would close a panel, rather than leave the page.
    bool isReserved() const;

    // Navigation calls these when a page move begins and when it is over. The panels of a page
    // that an overlay covers get the key back when the overlay has gone.
    void pageMoveBegan(bool opensOverlay);
    void pageMoveEnded();

    void restart();

    // As the page in front has it.
    BackKeyReach reach = BackKeyReach::Nothing;

private:
    void pressed();
    bool runReservation(const std::function<bool(const Reservation&)>& isMeant);
    bool isDue(const Reservation& held) const;
    bool liesOnPage(const Reservation& held) const;
    void leavePage();

    Game& game_;
    Scope scope_;
    Task pause_;
    std::vector<Reservation> reservations_;
};

}  // namespace brimhold
