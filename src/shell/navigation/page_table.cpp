#include "shell/navigation/page_table.h"

#include <stdexcept>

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

std::unique_ptr<Page> PageTable::make(Game& game, const Route& route) const {
    return entries_.at(route.page()).make(game, route);
}

void PageTable::tell(Scene& page, const Route& route) const {
    entries_.at(route.page()).tell(page, route);
}

}  // namespace brimhold
