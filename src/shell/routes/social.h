// Routes to the friends pages and the exploration.
#pragma once

#include <string_view>

#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"

namespace brimhold::route {

using FriendsZell = PlainRoute<"friends_zell", PageKind::Hub>;

// The messenger edition's friends page.
struct Friends {
    static constexpr std::string_view kPage = "friends";
    static constexpr PageKind kKind = PageKind::Hub;
    int tabidx = 2;  // The tab that opens first, 1 to 4.
};

using Inquiry = PlainRoute<"inquiry", PageKind::Overlay>;  // Hero exploration.

}  // namespace brimhold::route
