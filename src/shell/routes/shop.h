// Routes to the shop and the pages that hand out rewards.
#pragma once

#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold {

enum class ShopTab { Points = 1, Honor = 2, Stones = 3, Items = 5, Gold = 6, Rubies = 7 };

namespace route {

// The shop.
struct Market {
    static constexpr std::string_view kPage = "market";
    static constexpr PageKind kKind = PageKind::Overlay;

    enum class EndGo { None, ItemUpgrade, ItemCreate };

    ShopTab tabidx = ShopTab::Points;  // The tab shown first.
    EndGo endgo = EndGo::None;         // The overlay that the close button reopens.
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

}  // namespace route
}  // namespace brimhold
