// The two halves into which three of the friends pages' tabs are divided.
#pragma once

#include "common/widgets/pager.h"
#include "shell/toolkit/canvas.h"
#include "social/friends/rules.h"

namespace brimhold::social {

inline constexpr Box kLeftPanel{32, 140, 476, 606};
inline constexpr Box kRightPanel{484, 140, 928, 606};
inline constexpr float kHeadingY = 170;
inline constexpr float kBelowHeading = 198;
inline constexpr float kPagerY = 578;
inline constexpr float kAbovePager = 545;

// The part of a panel between two heights.
constexpr Box between(const Box& panel, float top, float bottom) {
    return {panel.left, top, panel.right, bottom};
}

inline void addPanel(const Canvas& parent, const Box& panel) {
    parent.image("images/layer/win_friends.png", panel.center(), {.size = panel.size()});
}

// A text on the title bar of a panel.
inline Handle<Text> addHeading(const Canvas& parent, const Box& panel, const Words& heading) {
    const Point at{panel.center().x, kHeadingY};
    const auto bar = parent.image("images/layer/win_friends_title_01.png", at);
    return parent.text(heading, at,
                       {.size = 20,
                        .bold = true,
                        .fill = palette::kGoldGradient,
                        .maxWidth = 0.85F * bar->width(),
                        .outline = 1.5F,
                        .name = "heading"});
}

// The back and next buttons at the foot of the right panel. `onTurn` gets -1 or 1.
inline Handle<Pager> addFriendsPager(const Canvas& parent, const std::function<void(int)>& onTurn) {
    const PagerStyle style{.buttons = {{"images/button/friend_b_back.png", -84, -1, "page_back"},
                                       {"images/button/friend_b_next.png", 84, 1, "page_next"}},
                           .numbers = PagerStyle::Numbers::Text};
    return parent->add<Pager>(parent.game(), Point{kRightPanel.center().x, kPagerY}, onTurn, style);
}

// The top left corner of an event's tier, from 1.
constexpr Point tierCorner(int tier) {
    return {30, 273 + 78 * static_cast<float>(tier - 1)};
}

// The left panel as the poster of an event. Its tiers are pictures numbered after `tierStem`.
inline void addEventBoard(const Canvas& parent, std::string_view title, std::string_view tierStem) {
    const float middle = kLeftPanel.center().x;
    parent.image("images/layer/win_event.png", kLeftPanel.center(), {.size = kLeftPanel.size()});
    parent.image(title, {middle, 206});
    for (int tier = 1; tier <= kRewardTiers; ++tier) {
        parent.image(std::string(tierStem) + std::to_string(tier) + ".png",
                     {middle, tierCorner(tier).y}, {.anchor = anchor::kTop});
    }
}

inline Handle<Image> addTierStamp(const Canvas& parent, int tier) {
    const auto stamp = parent.image("images/icon/text_reward_success.png");
    stamp->setPosition(tierCorner(tier) + Point{stamp->width() / 2, stamp->height() / 2});
    stamp->name = "stamp_" + std::to_string(tier);
    return stamp;
}

}  // namespace brimhold::social
