// How well a forged item came out: where its main values lie within the ranges of its kind.
#pragma once

#include <span>
#include <vector>

#include "data/codes.h"

namespace brimhold {
struct Item;
struct ItemSpec;
}  // namespace brimhold

namespace brimhold::items {

enum class MainValue { MinDamage, MaxDamage, Defence, Hp };

enum class Quality { Bad = 1, Fair, Good, Masterwork };

struct ValueRange {
    int lower = 0;
    int upper = 0;

    bool operator==(const ValueRange&) const = default;
};

// Both bounds times the factor of the class, rounded down: 45 at class 3 gives 62.
ValueRange scaleByClass(ValueRange range, ItemClass itemClass);
// What a kind can roll at class 1.
ValueRange rangeOf(const ItemSpec& kind, MainValue value);

// Climbs strike by strike from the foot of its range to the value that was rolled.
class QualityGauge {
public:
    QualityGauge(MainValue measures, ValueRange range, int rolled)
        : measures_(measures), range_(range), rolled_(rolled), current_(range.lower) {}

    // Rises by that share of the range. False when it had finished before.
    bool strike(double share);
    // 0 at the foot and 1 at the head; beyond them for a value outside the range.
    double ratio() const;

    MainValue measures() const { return measures_; }
    ValueRange range() const { return range_; }
    double current() const { return current_; }

private:
    MainValue measures_;
    ValueRange range_;
    int rolled_;
    double current_;
    bool finished_ = false;
};

// For an item as the server sent it, before any scaling by its grade. What a necklace or a ring
// is measured by is the caller's to say.
std::vector<QualityGauge> qualityGauges(const Item& item, const ItemSpec& kind,
                                        MainValue ofAccessory);

Quality qualityOf(std::span<const QualityGauge> gauges);

}  // namespace brimhold::items
