// A route names a page and carries its parameters, so that a feature can open another's page
// without including it. Each page has a struct in this folder, with its name in `kPage`, its kind
// in `kKind` and, where they are not the kind's usual ones, its surroundings in `kSurroundings`.
//
// What a page is told once lies in a member `news`: how the battle just left ended, for example.
// A page that is opened again by the back key gets its other parameters alone.
#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "shell/routes/page_kind.h"

namespace brimhold {

template <class T>
concept RouteParameters = std::default_initializable<T> && requires {
    { T::kPage } -> std::convertible_to<std::string_view>;
    { T::kKind } -> std::convertible_to<PageKind>;
};

template <RouteParameters T>
constexpr Surroundings surroundingsOf() {
    if constexpr (requires { T::kSurroundings; }) {
        return T::kSurroundings;
    } else {
        return usualSurroundings(T::kKind);
    }
}

// Any of the route structs. They convert by themselves: `movePage(route::Base{}, fade(200))`.
class Route {
public:
    template <RouteParameters T>
    Route(T parameters)
        : page_(T::kPage),
          parameters_(std::make_shared<const T>(parameters)),
          withoutNews_(parameters_) {
        if constexpr (requires { parameters.news; }) {
            parameters.news = {};
            withoutNews_ = std::make_shared<const T>(std::move(parameters));
        }
    }

    // The page of that name, with its default parameters. For names that come from game data.
    static Route named(std::string_view page) { return Route(std::string(page)); }

    const std::string& page() const { return page_; }

    // The parameters if this route leads to T's page, else T's defaults.
    template <RouteParameters T>
    T as() const {
        return parameters_ && page_ == T::kPage ? *static_cast<const T*>(parameters_.get()) : T{};
    }

    Route withoutNews() const {
        Route quiet = *this;
        quiet.parameters_ = withoutNews_;
        return quiet;
    }

private:
    explicit Route(std::string page) : page_(std::move(page)) {}

    std::string page_;
    std::shared_ptr<const void> parameters_;
    std::shared_ptr<const void> withoutNews_;
};

}  // namespace brimhold
