/*
 * Keeps time labels up to date and runs an action when one reaches its end. Adding a countdown
 * writes its label and starts the frame ticker if it is idle; each tick rewrites the labels, drops
 * what has finished and stops the ticker once the list is empty.
 */
#include "common/widgets/countdowns.h"

#include <fmt/core.h>

#include "shell/game.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/widget.h"

namespace brimhold {
namespace {

void write(const Countdown& countdown, std::int64_t now) {
    std::string text = countdown.format(std::max<std::int64_t>(countdown.end - now, 0));
    // Runs in each frame, so a text that has not changed is not set again.
    if (text != countdown.label->text()) {
        countdown.label->setText(std::move(text));
    }
}

// Owns its list as a widget, so the countdown ends with the node it was added to.
class LoneCountdown : public Widget {
public:
    LoneCountdown(Game& game, Countdown countdown) : Widget(game), countdowns_(game, scope()) {
        countdowns_.add(std::move(countdown));
    }

private:
    Countdowns countdowns_;
};

}  // namespace

Countdowns::Countdowns(Game& game, Scope& scope)
    : Countdowns(scope, [&game] { return game.serverClock.t(); }) {}

void Countdowns::add(Countdown countdown) {
    if (!countdown.label) {
        return;
    }
    std::erase_if(running_, [&](const Countdown& other) { return other.label == countdown.label; });
    write(countdown, now_());
    running_.push_back(std::move(countdown));
    if (!ticker_.active()) {
        ticker_ = scope_.eachFrame([this] { tick(); });
    }
}

void Countdowns::clear() {
    running_.clear();
    ticker_.cancel();
}

void Countdowns::tick() {
    // Read once, so that the text and the expiry test of one frame agree.
    const std::int64_t now = now_();
    std::erase_if(running_, [](const Countdown& countdown) { return !countdown.label; });
    // Holds copies, so that an action can call add or clear without disturbing the last loop.
    std::vector<Countdown> expired;
    for (const Countdown& countdown : running_) {
        write(countdown, now);
        if (countdown.end <= now) {
            expired.push_back(countdown);
        }
    }
    std::erase_if(running_, [now](const Countdown& countdown) { return countdown.end <= now; });
    if (running_.empty()) {
        ticker_.cancel();
    }
    // Last, because an action may rebuild the screen and this list with it.
    for (const Countdown& countdown : expired) {
        // An earlier action in the same frame may have removed this label.
        if (countdown.label && countdown.onExpiry) {
            countdown.onExpiry();
        }
    }
}

void addCountdown(const Canvas& parent, Countdown countdown) {
    parent->add<LoneCountdown>(parent.game(), std::move(countdown));
}

std::string saleTimeLeft(std::int64_t seconds) {
    // 90000 seconds show as one day and one hour, 5400 as one hour and 30 minutes.
    const TimeParts left = timeFormD(seconds);
    // These words are the same in every language.
    return left.day == 0 ? fmt::format("({}小时{}分)", left.h, left.min)
                         : fmt::format("({}天{}小时)", left.day, left.h);
}

}  // namespace brimhold
