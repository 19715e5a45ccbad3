// Labels that count down to a moment, all on one frame listener.
//
//     countdowns_.add({.end = finish, .label = label, .onExpiry = [this] { refresh(); }});
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/display/text.h"
#include "engine/time/scope.h"
#include "shell/time/time_forms.h"

namespace brimhold {

class Canvas;
struct Game;

struct Countdown {
    std::int64_t end = 0;  // Seconds on the list's clock.
    // The countdown is dropped, without onExpiry, once its label is gone.
    Handle<Text> label;
    std::function<std::string(std::int64_t secondsLeft)> format = timeFormH;
    // Runs in the first frame in which no time is left, and never within add().
    Action onExpiry;
};

class Countdowns {
public:
    using Now = std::function<std::int64_t()>;

    // By the server's clock.
    Countdowns(Game& game, Scope& scope);
    Countdowns(Scope& scope, Now now) : scope_(scope), now_(std::move(now)) {}
    Countdowns(const Countdowns&) = delete;
    Countdowns& operator=(const Countdowns&) = delete;
    ~Countdowns() { ticker_.cancel(); }

    // Writes the label at once. It replaces a countdown of the same label.
    void add(Countdown countdown);
    void clear();
    bool empty() const { return running_.empty(); }

private:
    void tick();

    Scope& scope_;
    Now now_;
    std::vector<Countdown> running_;
    Task ticker_;
};

// A countdown on its own, by the server's clock. It runs for as long as `parent` is there.
void addCountdown(const Canvas& parent, Countdown countdown);

// What is left of a sale: days and hours, or on its last day hours and minutes.
std::string saleTimeLeft(std::int64_t seconds);

}  // namespace brimhold
