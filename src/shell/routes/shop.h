// Routes to the shop and the pages that hand out rewards.
#pragma once

#include <string_view>

#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"

namespace brimhold {

enum class ShopTab { Points = 1, Honor = 2, Stones = 3, Items = 5, Gold = 6, Rubies = 7 };

namespace route {

// The shop.
struct Market {
    static constexpr std::string_view kPage = "market";
    static constexpr PageKind kKind = PageKind::Overlay;

    enum class EndGo { None, ItemUpgrade, ItemCreate };

    ShopTab tabidx = ShopTab::Points;  // The tab shown first.
    EndGo endgo = EndGo::None;         // The overlay to which closing it leads back.
    int item = 0;                      // The kind of item whose product is chosen; 0 for none.
};

using GiftBox = PlainRoute<"giftBox", PageKind::Overlay>;
using Achievements = PlainRoute<"achievements", PageKind::Overlay>;
using DayMision = PlainRoute<"dayMision", PageKind::Hub>;  // The daily missions.

}  // namespace route
}  // namespace brimhold
