// The back key. A press goes to the first of these that there is: a reserved top layer, the
// standard popup, the exit popup, a reservation, the exception, the tutorial, and the page.
#pragma once

#include <vector>

#include "engine/time/scope.h"

namespace brimhold {

class Engine;
class Node;
struct Game;

class BackKey {
public:
    // Until the login page switches it on, the key does nothing.
    enum class Mode { Null, Default };

    struct Reservation {
        Handle<Node> obj;
        Action func;
        bool topLayer = false;  // Served even before the standard popup.
        // Outlasts the page move during which it was made. Other reservations end with that move.
        bool firm = false;
    };

    BackKey(Game& game, Engine& engine);

    // The next press runs `action` if `panel` is still shown then. The newest reservation comes
    // first. A Modal does this by itself.
    void reserve(const Handle<Node>& panel, Action action);
    // Nothing calls it.
    void reserveTopLayer(const Handle<Node>& panel, Action action);
    void reserve(Reservation reservation);
    void release(const Handle<Node>& panel);

    // Navigation calls these when a page move begins and when it is over. The panels of a page
    // that an overlay covers get the key back when the overlay has gone.
    void pageMoveBegan(bool opensOverlay);
    void pageMoveEnded();

    void restart();

    Mode mode = Mode::Null;
    // Ignores the key altogether, as while a show plays.
    bool lock_backbutton = false;
    // The key still closes popups but leaves the page alone. Battles are entered with this set.
    bool backbutton_exception = false;

private:
    void pressed();
    bool runReservation(bool topLayer);
    bool liesOnPage(const Reservation& held) const;
    bool overlayCoversBattle() const;
    void leavePage();

    Game& game_;
    Scope scope_;
    Task pause_;
    std::vector<Reservation> reservations_;
};

}  // namespace brimhold
