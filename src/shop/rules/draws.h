// The offers of the two draw tabs, and what each kind of draw costs.
#pragma once

#include <string>

#include "data/player/price.h"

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
};

constexpr bool isKnown(DrawKind kind) {
    return kind >= DrawKind::Friendship && kind <= DrawKind::Ruby;
}

// The kind picks the box that opens, whichever button was tapped.
constexpr bool opensLeftBox(DrawKind kind) {
    return kind == DrawKind::Friendship || kind == DrawKind::Gold;
}

constexpr bool isFreeDraw(DrawKind kind, Draws draws, bool freegacha) {
    return freegacha && kind == DrawKind::Gold && draws == Draws::One;
}

Price drawPrice(const DrawOffer& offer, Draws draws, bool freegacha);

}  // namespace brimhold::shop
