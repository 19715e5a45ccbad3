/*
 * Shows the messages of the running events as one line of text that scrolls through a narrow
 * window again and again. start() takes the list, dropEnded() thins it out, and both can lead to
 * eventCheckfcn(), which tears everything down and builds it from what is left. With an empty list
 * the banner stays bare.
 */
#include "home/hub/edges/event_banner.h"

#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "home/rules/schedules.h"
#include "shell/game.h"
#include "shell/time/server_clock.h"

namespace brimhold::home {
namespace {

// From the top right corner of the screen.
constexpr Point kBanner{-152, 66};
// From the middle of the banner.
constexpr Point kLabel{-105, 0};
constexpr Point kWindow{35, 0};
constexpr Size kWindowSize{200, 30};

constexpr Millis kTimePerPixel = 20;
constexpr Millis kPause = 100;

}  // namespace

EventBanner::EventBanner(Game& game)
    : Widget(game, Point{game.screen.sw, game.screen.sy} + kBanner) {
    touchable = false;
}

void EventBanner::start() {
    if (showsEvents(game_.build, game_.env)) {
        events_ = startedEvents(game_.data.player->event, game_.serverClock.t());
        eventCheckfcn();
    }
}

void EventBanner::eventCheckfcn() {
    // The running tween and the pending repeat hold the old text line, so they go before it is
    // removed.
    scope().cancelAll();
    removeChildren();
    if (events_.empty()) {
        return;
    }
    std::vector<std::string> messages;
    for (const EventNotice& event : events_) {
        messages.push_back(event.msg);
    }
    canvas().image("images/layer/bar_top_event.png");
    canvas().image("images/menu/text_event.png", kLabel);
    const Canvas window = canvas().on(add<Container>(kWindow, kWindowSize));
    scroll(window.text(
        join(messages, ", "), {},
        {.size = 19, .align = Align::Left, .fill = palette::kCream, .name = "event_messages"}));
}

void EventBanner::dropEnded() {
    if (dropEndedEvents(events_, game_.serverClock.t())) {
        eventCheckfcn();
    }
}

void EventBanner::scroll(const Handle<Text>& line) {
    // The line's left end starts at the window's right edge, and it travels until its right end
    // reaches the left edge. A text 300 wide goes 500, from x 100 to -400, in 10,000 ms.
    const float way = line->width() + kWindowSize.width;
    const Millis time = way * kTimePerPixel;
    line->x = kWindowSize.width / 2;
    scope().tween(line, {.x = line->x - way, .time = time});
    scope().after(time + kPause, [this, line] { scroll(line); });
}

}  // namespace brimhold::home
