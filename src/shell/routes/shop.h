// Routes to the shop and the pages that hand out rewards.
#pragma once

#include <optional>
#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold::route {

// The shop.
struct Market {
    static constexpr std::string_view kPage = "market";
    static constexpr PageKind kKind = PageKind::Overlay;
    static constexpr int kPointsTab = 1;
    static constexpr int kGoldTab = 6;
    static constexpr int kRubyTab = 7;

    enum class EndGo { None, ItemUpgrade, ItemCreate };

    std::optional<int> tabidx{};  // The tab shown first.
    EndGo endgo = EndGo::None;    // The overlay that the close button reopens.
};

struct GiftBox {
    static constexpr std::string_view kPage = "giftBox";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct Achievements {
    static constexpr std::string_view kPage = "achievements";
    static constexpr PageKind kKind = PageKind::Overlay;
};

// The daily missions.
struct DayMision {
    static constexpr std::string_view kPage = "dayMision";
    static constexpr PageKind kKind = PageKind::Hub;
};

}  // namespace brimhold::route
