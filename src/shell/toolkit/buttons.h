// How a node behaves as a button. Screens mostly get here through Canvas.
#pragma once

#include <string>

#include "engine/time/task.h"

namespace brimhold {

class Node;
struct Game;

// The click of a button. Several sound together: `Click::Tap | Click::Equip`.
enum class Click : unsigned {
    Silent = 0,
    Purchase = 1 << 0,
    Skill = 1 << 1,
    Raid = 1 << 2,
    Dungeon = 1 << 3,
    DungeonOpen = 1 << 4,
    Tap = 1 << 5,
    Equip = 1 << 6,
    Open = 1 << 7,
    Out = 1 << 8,  // Leaves or closes something.
    OutClose = 1 << 9,
};

constexpr Click operator|(Click a, Click b) {
    return static_cast<Click>(static_cast<unsigned>(a) | static_cast<unsigned>(b));
}

struct ButtonOptions {
    Click sound = Click::Open;
    bool bounce = true;
    // In a scroll view: a drag of more than 10 pixels scrolls, and the click waits for the release.
    bool inList = false;
    // What scripts tap.
    std::string name;
};

// Clicks and bounces when pressed, and acts when released within 10 pixels of its edge.
void button(Game& game, const Handle<Node>& node, Action action, const ButtonOptions& options = {});

struct TileOptions {
    // False dims the face while it is pressed and clicks on release; true shows nothing.
    bool animate = false;
};

// A tile that acts only when released on its very face. In a scroll view, a vertical drag of more
// than 8 pixels scrolls. Replace its action through the result.
class TileButton {
public:
    explicit TileButton(std::shared_ptr<Action> onTouch) : onTouch_(std::move(onTouch)) {}

    // A tile that was made without an action stays without.
    void changeOnTouch(Action onTouch) const;

private:
    std::shared_ptr<Action> onTouch_;
};

TileButton makeButton(Game& game, const Handle<Node>& face, Action onTouch,
                      TileOptions options = {});

}  // namespace brimhold
