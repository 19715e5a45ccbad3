/*
 * Grades the values an item has rolled. qualityGauges() makes one or two gauges with ranges scaled
 * to the item's class, strike() moves them towards the rolled values, and qualityOf() grades the
 * mean of their ratios. It reads where the gauges stand now, so they must be struck until finished
 * first: a fresh gauge with any width stands at ratio 0.
 */
#include "items/forging/quality.h"

#include "core/numbers.h"
#include "data/player/item.h"
#include "data/specs/item_specs.h"

namespace brimhold::items {
namespace {

// Spelled out, because 1 + 2 * 0.2 need not be the same double as 1.4.
constexpr double kClassFactors[] = {1, 1.2, 1.4, 1.6, 1.8};

// A range without width leaves nothing to roll better, or worse.
constexpr double kRatioOfFixedValue = 0.5;

constexpr double kMasterworkAbove = 0.8;
constexpr double kGoodAbove = 0.4;
constexpr double kFairAbove = 0.1;

}  // namespace

ValueRange scaleByClass(ValueRange range, ItemClass itemClass) {
    // A class outside Brown to Orange takes the first factor, 1, which keeps the index within the
    // table.
    const bool known = itemClass >= ItemClass::Brown && itemClass <= ItemClass::Orange;
    const double factor = kClassFactors[known ? codeOf(itemClass) - 1 : 0];
    return {floorToInt(range.lower * factor), floorToInt(range.upper * factor)};
}

ValueRange rangeOf(const ItemSpec& kind, MainValue value) {
    switch (value) {
        case MainValue::MinDamage:
            return {kind.item_dmg_min_min, kind.item_dmg_min_max};
        case MainValue::MaxDamage:
            return {kind.item_dmg_max_min, kind.item_dmg_max_max};
        case MainValue::Defence:
            return {kind.item_pdef_min, kind.item_pdef_max};
        case MainValue::Hp:
            return {kind.item_hp_min, kind.item_hp_max};
    }
    return {};
}

// With a range of 100 to 200, a roll of 130 and a share of 0.12, the gauge goes to 112, then 124;
// 136 is past the roll, so it becomes 130. That third strike still returns true, and the fourth
// returns false. The share must be above 0, or the gauge would not climb.
bool QualityGauge::strike(double share) {
    if (finished_) {
        return false;
    }
    const double width = static_cast<double>(range_.upper) - range_.lower;
    current_ += width * share;
    // A value above the range stops the climb at the head, however far off it is.
    if (current_ > rolled_ || current_ > range_.upper || width <= 0) {
        current_ = rolled_;
        finished_ = true;
    }
    return true;
}

double QualityGauge::ratio() const {
    const double width = static_cast<double>(range_.upper) - range_.lower;
    return width > 0 ? (current_ - range_.lower) / width : kRatioOfFixedValue;
}

std::vector<QualityGauge> qualityGauges(const Item& item, const ItemSpec& kind,
                                        MainValue ofAccessory) {
    const auto gauge = [&](MainValue value, int rolled) {
        return QualityGauge(value, scaleByClass(rangeOf(kind, value), item.item_class), rolled);
    };
    MainValue measure =
        item.item_put_type == EquipSlot::Weapon ? MainValue::MinDamage : MainValue::Defence;
    if (isAccessory(item.item_put_type)) {
        measure = ofAccessory;
    }
    if (measure == MainValue::Defence) {
        return {gauge(measure, item.def)};
    }
    if (measure == MainValue::Hp) {
        return {gauge(measure, item.i_hp)};
    }
    // Either damage value leads here, from a weapon or from an accessory that the caller measures
    // so, and both gauges count towards the quality.
    return {gauge(MainValue::MinDamage, item.mindmg), gauge(MainValue::MaxDamage, item.maxdmg)};
}

Quality qualityOf(std::span<const QualityGauge> gauges) {
    double sum = 0;
    for (const QualityGauge& gauge : gauges) {
        sum += gauge.ratio();
    }
    // Ratios of 0.9 and 0.5 give 0.7, which is Good. Without gauges the mean is 0, and so Bad.
    const double mean = gauges.empty() ? 0 : sum / static_cast<double>(gauges.size());
    if (mean > kMasterworkAbove) {
        return Quality::Masterwork;
    }
    if (mean > kGoodAbove) {
        return Quality::Good;
    }
    return mean > kFairAbove ? Quality::Fair : Quality::Bad;
}

}  // namespace brimhold::items
