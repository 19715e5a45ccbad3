// The colours and gradients that texts and shapes share.
#pragma once

#include "engine/geometry.h"

namespace brimhold::palette {

inline constexpr Color kInk = Color::hex(0x15111f);    // Outlines and shadows.
inline constexpr Color kPanel = Color::hex(0x26213b);  // The dark of the windows.
inline constexpr Color kEdge = Color::hex(0xc9a24f);   // Their gold edges.

inline constexpr Color kCream = Color::hex(0xf4ead2);  // Running text.
inline constexpr Color kMuted = Color::hex(0xb3abc9);  // Captions.
inline constexpr Color kGrey = Color::hex(0x8a8794);   // What cannot be used.
inline constexpr Color kGold = Color::hex(0xffd866);
inline constexpr Color kYellow = Color::hex(0xfff04d);
inline constexpr Color kOrange = Color::hex(0xffa23e);
inline constexpr Color kRed = Color::hex(0xff6259);
inline constexpr Color kGreen = Color::hex(0x8be36b);
inline constexpr Color kBlue = Color::hex(0x5aa9ff);
inline constexpr Color kSky = Color::hex(0xa5dcff);
inline constexpr Color kViolet = Color::hex(0xc990ff);
inline constexpr Color kBrown = Color::hex(0xc79a6b);

inline constexpr Fill kGoldGradient{Color::hex(0xfff6cf), Color::hex(0xf0b43c)};  // Titles.
inline constexpr Fill kSilverGradient{kWhite, Color::hex(0xaab4c8)};
inline constexpr Fill kOrangeGradient{Color::hex(0xffe0a3), Color::hex(0xff8426)};
inline constexpr Fill kGreenGradient{Color::hex(0xe2ffc4), Color::hex(0x5fcf45)};
inline constexpr Fill kBlueGradient{Color::hex(0xdcf3ff), Color::hex(0x4a9df5)};
inline constexpr Fill kVioletGradient{Color::hex(0xf0dcff), Color::hex(0xac62f5)};

}  // namespace brimhold::palette
