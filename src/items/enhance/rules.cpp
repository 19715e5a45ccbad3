/*
 * Works out the figures of the outlook and the pace and pictures of the run from its arguments
 * alone, without keeping any state.
 */
#include "items/enhance/rules.h"

#include <fmt/core.h>

#include <array>

namespace brimhold::items {

StatPreview previewStat(const Item& item, double increaseNow, double increaseNext) {
    using enum StatPreview::Stat;
    const auto next = [increaseNext](int base) { return scaleByGrade(base, increaseNext); };
    // For an accessory the order decides: HP wins over attack if it has both, and with neither it
    // falls through to defence. Attack and defence take the present value as the item holds it,
    // whereas HP is scaled from its base for both grades.
    const bool charm = isAccessory(item.item_put_type);
    if (charm && item.i_hp > 0) {
        return {Hp, std::to_string(scaleByGrade(item.i_hp, increaseNow)),
                std::to_string(next(item.i_hp))};
    }
    if (item.item_put_type == EquipSlot::Weapon || (charm && item.b_min > 0)) {
        return {Attack, fmt::format("{} ~ {}", item.mindmg, item.maxdmg),
                fmt::format("{} ~ {}", next(item.b_min), next(item.b_max))};
    }
    return {Defence, std::to_string(item.def), std::to_string(next(item.b_def))};
}

int segmentDelay(int segment, int jitter) {
    // There are nine delays for ten segments, as nothing follows the last. With a jitter of 5,
    // segment 1 waits 25 ms and segment 9 waits 1505; a segment outside 1 to 9 makes at() throw.
    constexpr std::array<int, kGaugeSegments - 1> kDelays{20, 30, 40, 50, 60, 70, 380, 690, 1500};
    return kDelays.at(segment - 1) + jitter;
}

std::string_view sparkImage(int grade) {
    switch (grade) {
        case 5:
            return "images/effect/spark_green.png";
        case 10:
            return "images/effect/spark_blue.png";
        case kTopGrade:
            return "images/effect/spark_purple.png";
        default:
            return "images/effect/spark.png";
    }
}

}  // namespace brimhold::items
