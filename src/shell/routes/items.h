// Routes to the inventory, the forge and its overlays.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace brimhold::route {

// The hero that the inventory has selected, and how far its hero list is scrolled.
struct InventoryPlace {
    float position = 0;
    int charNum = 1;
};

struct Inventory2 {
    static constexpr std::string_view kPage = "inventory2";
    std::optional<InventoryPlace> itemUp{};
};

// The forge.
struct ForgeSetting {
    static constexpr std::string_view kPage = "forgeSetting";
};

struct ItemCreate {
    static constexpr std::string_view kPage = "itemCreate";
    std::optional<std::int64_t> design{};  // The `idx` of the design to start with.
};

struct ItemUpgrade {
    static constexpr std::string_view kPage = "itemUpgrade";
    std::optional<std::int64_t> item{};      // The `idx` of the item to start with.
    std::optional<InventoryPlace> itemUp{};  // Where the inventory reopens afterwards.
};

struct ItemDismantle {
    static constexpr std::string_view kPage = "itemDismantle";
    std::optional<std::int64_t> item{};      // The `idx` of the item to start with.
    std::optional<InventoryPlace> itemUp{};  // Where the inventory reopens afterwards.
};

struct JewelUpgrade {
    static constexpr std::string_view kPage = "jewelUpgrade";
    std::optional<std::int64_t> jewel{};  // The `idx` of the jewel to start with.
};

struct ItemGacha {
    static constexpr std::string_view kPage = "itemGacha";
};

struct Collection {
    static constexpr std::string_view kPage = "collection";
};

}  // namespace brimhold::route
