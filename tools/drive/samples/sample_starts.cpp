/*
 * Opens a page by its name, wherever the game happens to be. A page with a start of its own is
 * opened by that start; any other gets the sample parameters of the page table, as an overlay or
 * as a move depending on its kind. The starts are gathered from the sibling files, one function
 * for each group of pages.
 */
#include "tools/drive/samples/sample_starts.h"

#include "shell/game.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "shell/routes/login.h"

namespace brimhold::drive {
namespace {

constexpr Millis kMoveTime = 150;

// These pages come before a login, so the running game is left first.
template <class... Routes>
void addBeforeLogin(SampleStarts& starts) {
    (starts.emplace(Routes::kPage, [](Game& game) { game.lifecycle.leaveFor(Routes{}); }), ...);
}

// The order counts if a page is named twice: emplace() keeps an entry that is already there, while
// the starts written with [] replace it.
SampleStarts allStarts() {
    SampleStarts starts;
    addBeforeLogin<route::Logo, route::LogoTovik, route::LanguageSet, route::LoginZell,
                   route::IntroClip, route::IntroRegister, route::Login, route::LogoPellar,
                   route::LogoCha, route::LoginCha>(starts);
    addSiegeStarts(starts);
    addLegacyStarts(starts);
    addBattleStarts(starts);
    addConquestStarts(starts);
    addPrototypeStarts(starts);
    addGuildStarts(starts);
    return starts;
}

}  // namespace

bool openSample(Game& game, const std::string& page) {
    const PageTable& table = game.pageTable;
    // The table is asked first, so a start for a page that is not registered does not run.
    if (!table.contains(page)) {
        return false;
    }
    const SampleStarts starts = allStarts();
    if (const auto start = starts.find(page); start != starts.end()) {
        // True means only that the start was called; its page may still be waiting for an answer.
        start->second(game);
    } else if (table.kind(page) == PageKind::Overlay) {
        game.navigation.openOverlay(table.sample(page), slideUp(kMoveTime));
    } else {
        game.navigation.movePage(table.sample(page), fade(kMoveTime));
    }
    return true;
}

}  // namespace brimhold::drive
