#include "shell/navigation/back_key.h"

#include "engine/engine.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/popups.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold {
namespace {

constexpr Millis kPauseAfterPress = 500;

}  // namespace

BackKey::BackKey(Game& game, Engine& engine) : game_(game), scope_(engine.clock) {
    engine.input.backKey.connect(scope_, [this] { pressed(); });
}

void BackKey::reserve(const Handle<Node>& panel, Action action) {
    reserve({.obj = panel, .func = std::move(action)});
}

void BackKey::reserveTopLayer(const Handle<Node>& panel, Action action) {
    reserve({.obj = panel, .func = std::move(action), .topLayer = true});
}

void BackKey::reserve(Reservation reservation) {
    release(reservation.obj);
    reservations_.push_back(std::move(reservation));
}

void BackKey::release(const Handle<Node>& panel) {
    std::erase_if(reservations_,
                  [&panel](const Reservation& held) { return !held.obj || held.obj == panel; });
}

void BackKey::pageMoveBegan(bool opensOverlay) {
    for (Reservation& reservation : reservations_) {
        reservation.firm = opensOverlay && liesOnPage(reservation);
    }
}

void BackKey::pageMoveEnded() {
    std::erase_if(reservations_, [](const Reservation& held) { return !held.firm; });
}

void BackKey::restart() {
    mode = Mode::Null;
    lock_backbutton = false;
    backbutton_exception = false;
    pause_.cancel();
    reservations_.clear();
}

void BackKey::pressed() {
    if (mode == Mode::Null || lock_backbutton || pause_.active() ||
        game_.loadingOverlay.isShown()) {
        return;
    }
    pause_ = scope_.after(kPauseAfterPress, [] {});

    if (runReservation(true) || game_.popups.dismiss() || game_.popups.closeExitPopup() ||
        runReservation(false)) {
        return;
    }
    if (backbutton_exception && !overlayCoversBattle()) {
        return;
    }
    if (game_.tutorial.running() && game_.tutorial.mainStepDue()) {
        game_.tutorial.skiptutorial();
        return;
    }
    leavePage();
}

bool BackKey::runReservation(bool topLayer) {
    for (auto held = reservations_.rbegin(); held != reservations_.rend(); ++held) {
        if (game_.engine.pages.overlay() != nullptr && liesOnPage(*held)) {
            continue;
        }
        if (held->topLayer == topLayer && held->func && held->obj && held->obj->shown()) {
            const Action action = std::move(held->func);
            reservations_.erase(std::next(held).base());
            action();
            return true;
        }
    }
    return false;
}

bool BackKey::liesOnPage(const Reservation& held) const {
    const Scene* page = game_.engine.pages.page();
    const Node* node = held.obj.get();
    while (node != nullptr && page != nullptr && node != page->view().get()) {
        node = node->parent();
    }
    return node != nullptr && page != nullptr;
}

// A battle's result leads to the shop and to other players' heroes, which must close again.
bool BackKey::overlayCoversBattle() const {
    const Pages& pages = game_.engine.pages;
    const PageKind below = game_.pageTable.kind(pages.pageName());
    return pages.overlay() != nullptr && (below == PageKind::Battle || below == PageKind::Passage);
}

void BackKey::leavePage() {
    Navigation& navigation = game_.navigation;
    switch (navigation.topKind()) {
        case PageKind::Home:
            navigation.resetStackToHome();
            game_.popups.openExitPopup();
            break;
        case PageKind::Login:
            game_.popups.openExitPopup();
            break;
        case PageKind::Overlay:
            navigation.closeOverlay();
            break;
        case PageKind::Hub:
            navigation.goHome();
            break;
        case PageKind::Battle:
        case PageKind::Passage:
        case PageKind::Other:
            navigation.goToPrevious();
            break;
    }
}

}  // namespace brimhold
