/*
 * Works out places from a figure's image name, its side and its kind, without keeping any state
 * but one constant table. Shadows come from that table first, then from the game data, then from a
 * plain default. Bars and icons start from a fixed place for their kind, and a few tall figures
 * lift them.
 */
#include "combat/units/placement.h"

#include <algorithm>

namespace brimhold::combat {
namespace {

// A placement counts from this offset and this scale.
constexpr Point kShadowOrigin{10, 70};
// Added to a row's width and height, so a row with 0.4 gives a scale of 3.4, and 0 gives 3.
constexpr float kShadowScale = 3;
constexpr Point kPlainPlayerShadow{5, 78};
constexpr Point kPlainEnemyShadow{-5, 70};

constexpr Point kOrdinaryBar{-40, -100};
constexpr float kOrdinaryBarOffCentre = 24;
constexpr Point kBossBar{-40, -120};
constexpr Point kWorldBossBar{-20, -167};
constexpr Point kEffectIcons{-50, -102};
constexpr Point kTallMonsterLift{0, -60};
constexpr Point kTallBossLift{0, -30};

const std::vector<ShadowSpec>& builtInShadows() {
    // Built on the first call and kept, so spans over it stay valid.
    static const std::vector<ShadowSpec> shadows{
        {"M_T_4", 5, 78, -8, -30, 8, 8},        {"M_T_5", 5, 78, -8, -30, 8, 8},
        {"M_T_6", 5, 78, -8, -30, 8, 8},        {"M_T_7", 5, 78, -8, -30, 8, 8},
        {"M_T_8", 5, 78, -8, -30, 8, 8},        {"M_T_9", 5, 78, -8, -30, 8, 8},
        {"M_T_10", 5, 78, -8, -30, 8, 8},       {"BM_C19_5", 5, 78, -8, -10, 0.4, 0.4},
        {"BM_C21_5", 5, 78, -8, -10, 0.4, 0.4}, {"M_C21_1", 5, 78, -5, 0, 0.3, 0.3},
        {"M_C21_2", 5, 78, -5, 0, 0.3, 0.3},    {"BM_C23_5", 5, 78, 0, 0, 0.3, 0.3},
        {"M_C23_5", -10, 0, 0, 0, 0.4, 0.4},
    };
    return shadows;
}

Point tallMonsterLift(std::string_view s_img) {
    // Whole names are compared, so "BM_C17_5" doesn't match "M_C17_5".
    const bool isTall =
        s_img == "M_C17_5" || s_img == "M_C18_3" || s_img == "M_C18_4" || s_img == "M_C13_5";
    return isTall ? kTallMonsterLift : Point{};
}

Point tallBossLift(std::string_view s_img) {
    return s_img == "BM_C17_5" ? kTallBossLift : Point{};
}

}  // namespace

ShadowPlace shadowPlace(std::string_view s_img, Side side, std::span<const ShadowSpec> table) {
    // The order decides: the first match ends the search, so a built-in row hides one of the same
    // name in `table`.
    for (const std::span<const ShadowSpec> rows : {std::span(builtInShadows()), table}) {
        const auto row = std::ranges::find(rows, s_img, &ShadowSpec::s_img);
        if (row != rows.end()) {
            // Each side has its own offset. For a player, {5, 78} gives {15, 148} after
            // kShadowOrigin is added.
            const Point offset =
                side == Side::Player ? Point{row->s_x, row->s_y} : Point{row->s_x2, row->s_y2};
            return {kShadowOrigin + offset, {row->s_w + kShadowScale, row->s_h + kShadowScale}};
        }
    }
    // These two are final places, to which kShadowOrigin is not added.
    return {side == Side::Player ? kPlainPlayerShadow : kPlainEnemyShadow, kShadowScale};
}

Point barFitting(std::string_view s_img, StatType statType, std::span<const ShadowSpec> table) {
    const auto row = std::ranges::find(table, s_img, &ShadowSpec::s_img);
    // Only `table` is searched here, not the built-in rows. A missing row and a lift of 0 both
    // mean no move.
    if (row == table.end() || row->bar_lift == 0) {
        return {};
    }
    // This is a move and not a place. A lift of 30 gives {-24, -30} for an ordinary figure and {0,
    // -30} for a boss.
    return {statType == StatType::Ordinary ? -kOrdinaryBarOffCentre : 0, -row->bar_lift};
}

Point statusBarPlace(std::string_view s_img, StatType statType) {
    switch (statType) {
        case StatType::Ordinary:
            return kOrdinaryBar + tallMonsterLift(s_img);
        case StatType::Dragon:
            return kWorldBossBar;
        default:
            return kBossBar + tallBossLift(s_img);
    }
}

Point effectIconsPlace(std::string_view s_img) {
    // No name is on both lists, so at most one lift counts: y is -102 as a rule, -162 for a tall
    // monster and -132 for the tall boss.
    return kEffectIcons + tallMonsterLift(s_img) + tallBossLift(s_img);
}

}  // namespace brimhold::combat
