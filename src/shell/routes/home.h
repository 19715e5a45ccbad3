// Routes to the home page and the stronghold.
#pragma once

#include <optional>
#include <string_view>

#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"
#include "shell/routes/shared.h"

namespace brimhold::route {

struct HomeNews {
    int openChapterNum = 0;  // The chapter whose building is unlocked with a show; 0 for none.
    std::optional<RaidResult> raidResult{};  // Reopens the raid list.

    bool any() const { return openChapterNum != 0 || raidResult; }
};

// The home page.
struct Base {
    static constexpr std::string_view kPage = "base";
    static constexpr PageKind kKind = PageKind::Home;
    HomeNews news{};
};

struct StrongholdNews {
    bool help = false;  // Opens the exploration overlay at once.
};

struct StrongHoldBase {
    static constexpr std::string_view kPage = "strongHoldBase";
    static constexpr PageKind kKind = PageKind::Hub;
    StrongholdNews news{};
};

using Story = PlainRoute<"story", PageKind::Overlay>;

}  // namespace brimhold::route
