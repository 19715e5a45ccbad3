// The bar above all pages with the player's name, points, gold and rubies.
#pragma once

#include "engine/time/signal.h"
#include "shell/time/points.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {

class Engine;

// From the top of the screen.
inline constexpr float kTopBarHeight = 50;

class TopBar {
public:
    TopBar(Game& game, Engine& engine);

    // The page in front decides; see Surroundings.
    void topView(bool show);
    bool isShown() const { return static_cast<bool>(bar_); }

    // These two run by themselves after each personalSet, and do nothing while the bar is hidden.
    void personalUp();
    void pointTimer();

    // Empty while the bar is hidden, and new each time it is shown.
    Handle<Image> chatIcon() const { return chatIcon_; }
    Signal<> onChatTapped;

    // Where the two counters stand on the screen, for the tutorial to point at.
    Point apPlace() const;
    Point bpPlace() const;

private:
    struct Plate;
    struct Counter {
        Handle<Text> value;
        Handle<Image> box;
        Handle<Text> countdown;
        Task timer;
    };

    void build();
    Handle<Text> addPlate(const Plate& plate);
    void addCountdown(Counter& counter, float x);
    void startCounter(Counter& counter, Points points);
    void tick(Counter& counter, const Points& points);

    Game& game_;
    Scope scope_;
    Canvas bar_;
    Handle<Text> name_;
    Counter ap_;
    Counter bp_;
    Handle<Text> gold_;
    Handle<Text> ruby_;
    Handle<Image> chatIcon_;
};

}  // namespace brimhold
