// Routes to the inventory, the forge and its overlays.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"

namespace brimhold::route {

// The hero that the inventory has selected, and how far its hero list is scrolled.
struct InventoryPlace {
    float position = 0;
    int charNum = 1;
};

struct Inventory2 {
    static constexpr std::string_view kPage = "inventory2";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::optional<InventoryPlace> itemUp{};
};

// The forge.
struct ForgeSetting {
    static constexpr std::string_view kPage = "forgeSetting";
    static constexpr PageKind kKind = PageKind::Hub;
    static constexpr Surroundings kSurroundings{.ambience = Bgm::Forge};
};

struct ItemCreate {
    static constexpr std::string_view kPage = "itemCreate";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::optional<std::int64_t> design{};  // The `idx` of the design to start with.
};

struct ItemUpgrade {
    static constexpr std::string_view kPage = "itemUpgrade";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::optional<std::int64_t> item{};      // The `idx` of the item to start with.
    std::optional<InventoryPlace> itemUp{};  // Where the inventory reopens afterwards.
};

struct ItemDismantle {
    static constexpr std::string_view kPage = "itemDismantle";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::optional<std::int64_t> item{};      // The `idx` of the item to start with.
    std::optional<InventoryPlace> itemUp{};  // Where the inventory reopens afterwards.
};

struct JewelUpgrade {
    static constexpr std::string_view kPage = "jewelUpgrade";
    static constexpr PageKind kKind = PageKind::Overlay;
    std::optional<std::int64_t> jewel{};  // The `idx` of the jewel to start with.
};

using ItemGacha = PlainRoute<"itemGacha", PageKind::Overlay>;
using Collection = PlainRoute<"collection", PageKind::Overlay>;

}  // namespace brimhold::route
