// Routes to the friends pages and the exploration.
#pragma once

#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct FriendsZell {
    static constexpr std::string_view kPage = "friends_zell";
    static constexpr PageKind kKind = PageKind::Hub;
};

// The messenger edition's friends page.
struct Friends {
    static constexpr std::string_view kPage = "friends";
    static constexpr PageKind kKind = PageKind::Hub;
    int tabidx = 2;  // The tab that opens first, 1 to 4.
};

// Hero exploration.
struct Inquiry {
    static constexpr std::string_view kPage = "inquiry";
    static constexpr PageKind kKind = PageKind::Overlay;
};

}  // namespace brimhold::route
