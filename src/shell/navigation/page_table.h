// Every page of the client by name. Each feature lists its own in its pages.cpp:
//     table.add<DungeonPage>(route::Dungeon{.idx = 1});
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/pages/scene.h"
#include "shell/routes/route.h"

namespace brimhold {

struct Game;

class PageTable {
public:
    // The page's constructor takes the game and, if it wants them, the route's parameters.
    // `sample` is what scripts and tests open the page with.
    template <class PageType, RouteParameters Parameters>
    void add(Parameters sample) {
        const auto make = [](Game& game, const Route& route) -> std::unique_ptr<Scene> {
            if constexpr (std::constructible_from<PageType, Game&, Parameters>) {
                return std::make_unique<PageType>(game, route.as<Parameters>());
            } else {
                return std::make_unique<PageType>(game);
            }
        };
        insert({.sample = std::move(sample), .kind = Parameters::kKind, .make = make});
    }

    bool contains(const std::string& page) const { return entries_.contains(page); }
    std::vector<std::string> names() const;
    // Other for a name that is not in the table.
    PageKind kind(const std::string& page) const;

    // For these two the page must be in the table.
    std::unique_ptr<Scene> make(Game& game, const Route& route) const;
    const Route& sample(const std::string& page) const { return entries_.at(page).sample; }

private:
    struct Entry {
        Route sample;
        PageKind kind;
        std::function<std::unique_ptr<Scene>(Game&, const Route&)> make;
    };

    void insert(Entry entry);

    std::map<std::string, Entry> entries_;
};

}  // namespace brimhold
