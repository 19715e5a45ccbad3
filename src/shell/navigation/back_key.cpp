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

bool isPanel(const BackKey::Reservation& held) {
    return !held.topLayer && !held.leaves;
}

}  // namespace

BackKey::BackKey(Game& game, Engine& engine) : game_(game), scope_(engine.clock) {
    engine.input.backKey.connect(scope_, [this] { pressed(); });
}

void BackKey::reserve(const Handle<Node>& panel, Action action) {
    reserve({.obj = panel, .func = std::move(action)});
}

void BackKey::reserve(Reservation reservation) {
    release(reservation.obj);
    reservations_.push_back(std::move(reservation));
}

void BackKey::leaveBy(const Handle<Node>& page, Action action) {
    reserve({.obj = page, .func = std::move(action), .firm = true, .leaves = true});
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
    pause_.cancel();
    reservations_.clear();
}

void BackKey::pressed() {
    if (reach == BackKeyReach::Nothing || pause_.active() || game_.loadingOverlay.isShown()) {
        return;
    }
    pause_ = scope_.after(kPauseAfterPress, [] {});

    if (runReservation(&Reservation::topLayer) || game_.popups.dismiss() ||
        game_.popups.closeExitPopup() || runReservation(isPanel)) {
        return;
    }
    if (reach != BackKeyReach::Pages) {
        return;
    }
    if (game_.tutorial.running() && game_.tutorial.mainStepDue()) {
        game_.tutorial.skiptutorial();
        return;
    }
    if (!runReservation(&Reservation::leaves)) {
        leavePage();
    }
}

bool BackKey::runReservation(const std::function<bool(const Reservation&)>& isMeant) {
    for (auto held = reservations_.rbegin(); held != reservations_.rend(); ++held) {
        if (isMeant(*held) && isDue(*held)) {
            const Action action = std::move(held->func);
            reservations_.erase(std::next(held).base());
            action();
            return true;
        }
    }
    return false;
}

bool BackKey::isReserved() const {
    return std::ranges::any_of(reservations_,
                               [this](const auto& held) { return !held.leaves && isDue(held); });
}

bool BackKey::isDue(const Reservation& held) const {
    const bool isCovered = game_.engine.pages.overlay() != nullptr && liesOnPage(held);
    return !isCovered && held.func && held.obj && held.obj->shown();
}

bool BackKey::liesOnPage(const Reservation& held) const {
    const Scene* page = game_.engine.pages.page();
    const Node* node = held.obj.get();
    while (node != nullptr && page != nullptr && node != page->view().get()) {
        node = node->parent();
    }
    return node != nullptr && page != nullptr;
}

void BackKey::leavePage() {
    Navigation& navigation = game_.navigation;
    PageKind kind = navigation.topKind();
    if (kind == PageKind::Home) {
        // The guide may have led to another page, and left the stack at home.
        const Pages& pages = game_.engine.pages;
        kind = game_.pageTable.kind(pages.overlay() != nullptr ? pages.overlayName()
                                                               : pages.pageName());
    }
    switch (kind) {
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
        default:
            navigation.goToPrevious();
            break;
    }
}

}  // namespace brimhold
