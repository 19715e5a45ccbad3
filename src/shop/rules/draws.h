// The offers of the two draw tabs.
#pragma once

#include <string>

namespace brimhold::shop {

// A single Fame draw is a game of its own; ten of them are an ordinary draw for rubies.
enum class DrawKind { None, Friendship, Fame, Gold, Ruby };

enum class Draws { One = 1, Ten = 10 };

// Pictures are named without their folder and suffix.
struct DrawOffer {
    std::string name;
    std::string closedBox;
    std::string firstLine;
    std::string secondLine;
    std::string priceIcon;
    int singlePrice = 0;
    DrawKind kind = DrawKind::None;
    std::string openBox;
    int tenPrice = 0;

    int price(Draws draws) const { return draws == Draws::One ? singlePrice : tenPrice; }
};

// The kind picks the box that opens, whichever button was tapped.
constexpr bool opensLeftBox(DrawKind kind) {
    return kind == DrawKind::Friendship || kind == DrawKind::Gold;
}

}  // namespace brimhold::shop
