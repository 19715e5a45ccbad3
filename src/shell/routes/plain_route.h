// The route to a page that takes no parameters and has its kind's usual surroundings:
//     using HeroHire = PlainRoute<"heroHire", PageKind::Overlay>;
#pragma once

#include <algorithm>
#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold {

// A page's name as a template argument.
template <std::size_t Size>
struct PageName {
    consteval PageName(const char (&name)[Size]) { std::ranges::copy(name, letters); }
    char letters[Size];
};

template <PageName Name, PageKind Kind>
struct PlainRoute {
    static constexpr std::string_view kPage = Name.letters;
    static constexpr PageKind kKind = Kind;
};

}  // namespace brimhold
