// Routes to the friends pages and the exploration.
#pragma once

#include <string_view>

namespace brimhold::route {

struct FriendsZell {
    static constexpr std::string_view kPage = "friends_zell";
};

// The messenger edition's friends page.
struct Friends {
    static constexpr std::string_view kPage = "friends";
    int tabidx = 2;  // The tab that opens first, 1 to 4.
};

// Hero exploration.
struct Inquiry {
    static constexpr std::string_view kPage = "inquiry";
};

}  // namespace brimhold::route
