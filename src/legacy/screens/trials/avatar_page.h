// A developer's page with a figure of plain shapes that swings its arm.
#pragma once

#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct Avatar {
    static constexpr std::string_view kPage = "avatar";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = {}};
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class AvatarPage : public Page {
public:
    using Page::Page;

    void create() override;
};

}  // namespace brimhold::legacy
