#include "shell/navigation/page_table.h"

#include <stdexcept>

#include "shell/game.h"
#include "shell/navigation/navigation.h"

namespace brimhold {

void PageTable::insert(Entry entry) {
    const std::string page = entry.sample.page();
    if (!entries_.emplace(page, std::move(entry)).second) {
        throw std::logic_error("The page " + page + " is listed twice");
    }
}

std::vector<std::string> PageTable::names() const {
    std::vector<std::string> names;
    for (const auto& [name, entry] : entries_) {
        names.push_back(name);
    }
    return names;
}

PageKind PageTable::kind(const std::string& page) const {
    return contains(page) ? entries_.at(page).kind : PageKind::Other;
}

std::unique_ptr<Scene> PageTable::make(Game& game, const Route& route) const {
    return entries_.at(route.page()).make(game, route);
}

bool PageTable::openSample(Game& game, const std::string& page) const {
    if (!contains(page)) {
        return false;
    }
    const Entry& entry = entries_.at(page);
    if (entry.opener) {
        entry.opener(game);
    } else if (entry.kind == PageKind::Overlay) {
        game.navigation.openOverlay(entry.sample, slideUp(150));
    } else {
        game.navigation.movePage(entry.sample, fade(150));
    }
    return true;
}

}  // namespace brimhold
