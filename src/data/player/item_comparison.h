// The differences between two items, for the preview of an equipment swap.
#pragma once

#include <string>
#include <vector>

namespace brimhold {

struct Item;

// One line of an item's options.
struct StatLine {
    std::string s_name;
    double stat = 0;

    bool operator==(const StatLine&) const = default;
};

// What the stats are called in the player's language.
struct StatNames {
    std::string minDamage;
    std::string maxDamage;
    std::string defence;
    std::string critical;
    std::string criticalDamage;
    std::string dodge;
    std::string speed;
    std::string accuracy;
};

// The stats in which the items differ, as `a` minus `b`.
std::vector<StatLine> compare(const Item& a, const Item& b, const StatNames& names);

// `a` minus `b`: first the lines that both have, then those only in `a`, then those only in `b`.
std::vector<StatLine> compare2(const std::vector<StatLine>& a, const std::vector<StatLine>& b);

}  // namespace brimhold
