// Every page of the client by name. Each feature lists its own in its pages.cpp:
//     table.add<DungeonPage>(route::Dungeon{.idx = 1});
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "shell/page.h"
#include "shell/routes/route.h"

namespace brimhold {

class PageTable {
public:
    // The page's constructor takes the game and, if it wants them, the route's parameters.
    // Where the parameters decide between two pages, PageType has a `make` for that.
    // `sample` is what scripts and tests open the page with.
    template <class PageType, RouteParameters Parameters>
    void add(Parameters sample) {
        const auto make = [](Game& game, const Route& route) {
            std::unique_ptr<Page> page;
            if constexpr (requires { PageType::make(game, route.as<Parameters>()); }) {
                page = PageType::make(game, route.as<Parameters>());
            } else if constexpr (std::constructible_from<PageType, Game&, Parameters>) {
                page = std::make_unique<PageType>(game, route.as<Parameters>());
            } else {
                page = std::make_unique<PageType>(game);
            }
            page->surround(surroundingsOf<Parameters>());
            return page;
        };
        const auto tell = [](Scene& page, const Route& route) {
            if constexpr (requires(PageType & type, Parameters to) { type.hear(to.news); }) {
                static_cast<PageType&>(page).hear(route.as<Parameters>().news);
            }
        };
        insert(
            {.sample = std::move(sample), .kind = Parameters::kKind, .make = make, .tell = tell});
    }

    bool contains(const std::string& page) const { return entries_.contains(page); }
    std::vector<std::string> names() const;
    // Other for a name that is not in the table.
    PageKind kind(const std::string& page) const;

    // For these three the page must be in the table.
    std::unique_ptr<Page> make(Game& game, const Route& route) const;
    // Hands the route's news to its page's `hear`, if it has one.
    void tell(Scene& page, const Route& route) const;
    const Route& sample(const std::string& page) const { return entries_.at(page).sample; }

private:
    struct Entry {
        Route sample;
        PageKind kind;
        std::function<std::unique_ptr<Page>(Game&, const Route&)> make;
        std::function<void(Scene&, const Route&)> tell;
    };

    void insert(Entry entry);

    std::map<std::string, Entry> entries_;
};

}  // namespace brimhold
