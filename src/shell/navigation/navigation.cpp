#include "shell/navigation/navigation.h"

#include <algorithm>

#include "core/log.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/home.h"
#include "shell/toolkit/canvas.h"

namespace brimhold {
namespace {

constexpr float kMoveDim = 0.5F;
constexpr Millis kShortestClose = 100;
constexpr Millis kUsualClose = 500;
constexpr Millis kBackKeyClose = 300;
constexpr Millis kBackKeyFade = 200;
constexpr Millis kPauseBetweenPages = 100;

bool canReturnTo(PageKind kind) {
    return kind != PageKind::Battle && kind != PageKind::Passage;
}

// Whether a window can have been opened from this page, and can close back to it.
bool canLieBelowWindow(PageKind kind) {
    return kind == PageKind::Home || kind == PageKind::Hub || kind == PageKind::Other;
}

}  // namespace

Navigation::Navigation(Game& game, Engine& engine) : game_(game), scope_(engine.clock) {}

void Navigation::movePage(Route route, Transition transition) {
    movePage({.route = std::move(route), .transition = transition});
}

void Navigation::openOverlay(Route route, Transition transition) {
    movePage({.route = std::move(route), .transition = transition, .overlay = true});
}

void Navigation::movePage(const Move& move) {
    if (!knows(move.route)) {
        return;
    }
    game_.engine.pages.purge();
    removeBlockers();

    if (game_.engine.pages.overlay() != nullptr && topKind() == PageKind::Overlay) {
        stack_.pop_back();
    }

    // The page is opened last, because it may move on while it is being created.
    game_.backKey.pageMoveBegan(move.overlay);
    block(kMoveDim, move.transition.time, [this] { game_.backKey.pageMoveEnded(); });
    stack_.push_back(move.route);
    open(move);
}

void Navigation::hideOver(Millis time, KeepStack keepStack) {
    game_.engine.pages.purge();
    if (time <= kShortestClose) {
        time = kUsualClose;
    }
    block(0, time);
    if (keepStack == KeepStack::No && topKind() == PageKind::Overlay) {
        stack_.pop_back();
    }
    if (game_.engine.pages.overlay() != nullptr) {
        onPageChange.emit();
        game_.engine.pages.hideOverlay({Effect::SlideDown, time});
    } else if (game_.pageTable.kind(game_.engine.pages.pageName()) == PageKind::Overlay) {
        // The tutorial and the way back open some windows as full pages, with nothing below them.
        while (!stack_.empty() && !canLieBelowWindow(topKind())) {
            popStack();
        }
        reopenTop();
    }
}

void Navigation::arrMp(std::vector<Move> moves) {
    if (moves.empty() || !knows(moves.front().route)) {
        return;
    }
    const Move first = moves.front();
    moves.erase(moves.begin());
    block(0, first.transition.time);
    if (!moves.empty()) {
        scope_.after(first.transition.time + kPauseBetweenPages, [this, moves] { arrMp(moves); });
    }
    open(first);
}

void Navigation::gotoS(const Route& route) {
    if (knows(route)) {
        open({.route = route});
    }
}

void Navigation::startOver(const Route& route) {
    if (knows(route)) {
        stack_ = {route};
        open({.route = route});
    }
}

void Navigation::tellPageBelow(const Route& news) {
    const Pages& pages = game_.engine.pages;
    if (pages.pageName() == news.page()) {
        game_.pageTable.tell(*pages.page(), news);
    }
}

void Navigation::reopenAs(const Route& page) {
    const auto visit = std::find_if(stack_.rbegin(), stack_.rend(), [&page](const Route& visited) {
        return visited.page() == page.page();
    });
    if (visit != stack_.rend()) {
        *visit = page;
    }
}

void Navigation::closeOverlay() {
    // The page below may open the next one as soon as it hears of the close.
    if (topKind() == PageKind::Overlay) {
        popStack();
    }
    hideOver(kBackKeyClose, KeepStack::Yes);
}

void Navigation::goHome() {
    resetStackToHome();
    movePage(route::Base{}, fade(kBackKeyFade));
}

void Navigation::goToPrevious() {
    if (stack_.size() < 2) {
        return;
    }
    popStack();
    while (!stack_.empty() && !canReturnTo(topKind())) {
        popStack();
    }
    reopenTop();
}

PageKind Navigation::topKind() const {
    return game_.pageTable.kind(topPage());
}

void Navigation::resetStackToHome() {
    stack_ = {route::Base{}};
}

bool Navigation::blocked() const {
    return std::ranges::any_of(blockers_, [](const auto& blocker) { return bool(blocker); });
}

void Navigation::removeBlockers() {
    scope_.cancelAll();
    for (auto& blocker : blockers_) {
        blocker.remove();
    }
    blockers_.clear();
}

void Navigation::restart() {
    removeBlockers();
    stack_.clear();
}

bool Navigation::knows(const Route& route) const {
    const bool known = game_.pageTable.contains(route.page());
    if (!known) {
        log::error("There is no page {}", route.page());
    }
    return known;
}

void Navigation::open(const Move& move) {
    onPageChange.emit();
    auto page = game_.pageTable.make(game_, move.route);
    if (move.overlay) {
        game_.engine.pages.showOverlay(move.route.page(), std::move(page), move.transition);
    } else {
        game_.engine.pages.show(move.route.page(), std::move(page), move.transition);
    }
}

void Navigation::block(float opacity, Millis time, Action then) {
    Handle<Node> blocker = Canvas(game_, game_.engine.stage).dim(opacity);
    blocker->name = "blocker";
    std::erase_if(blockers_, [](const auto& earlier) { return !earlier; });
    blockers_.push_back(blocker);
    scope_.after(time, [blocker, then = std::move(then)]() mutable {
        blocker.remove();
        if (then) {
            then();
        }
    });
}

void Navigation::reopenTop() {
    if (stack_.empty()) {
        resetStackToHome();
    }
    movePage(stack_.back().withoutNews(), fade(kBackKeyFade));
}

// Arriving at the home page also forgets the way there.
void Navigation::popStack() {
    if (!stack_.empty()) {
        stack_.pop_back();
    }
    if (topKind() == PageKind::Home) {
        resetStackToHome();
    }
}

}  // namespace brimhold
