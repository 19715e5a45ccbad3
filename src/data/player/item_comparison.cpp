#include "data/player/item_comparison.h"

#include <algorithm>

#include "data/player/item.h"

namespace brimhold {
namespace {

bool hasLine(const std::vector<StatLine>& lines, const std::string& name) {
    return std::ranges::find(lines, name, &StatLine::s_name) != lines.end();
}

std::vector<StatLine> linesOf(const Item& item, const StatNames& names) {
    const auto line = [](const std::string& name, double stat, double extra = 0) {
        return StatLine{name, stat + extra};
    };
    return {line(names.minDamage, item.mindmg, item.att),
            line(names.maxDamage, item.maxdmg, item.att),
            line(names.defence, item.def, item.odef),
            line(names.critical, item.cri),
            line(names.criticalDamage, item.fatal),
            line(names.dodge, item.dodge),
            line("HP", item.hp),
            line("MP", item.mp),
            line(names.speed, item.acp),
            line(names.accuracy, item.hit)};
}

}  // namespace

std::vector<StatLine> compare(const Item& a, const Item& b, const StatNames& names) {
    std::vector<StatLine> differences = linesOf(a, names);
    const std::vector<StatLine> subtracted = linesOf(b, names);
    for (std::size_t i = 0; i < differences.size(); ++i) {
        differences[i].stat -= subtracted[i].stat;
    }
    std::erase_if(differences, [](const StatLine& line) { return line.stat == 0; });
    return differences;
}

std::vector<StatLine> compare2(const std::vector<StatLine>& a, const std::vector<StatLine>& b) {
    std::vector<StatLine> differences;
    for (const StatLine& x : a) {
        for (const StatLine& y : b) {
            if (x.s_name == y.s_name) {
                differences.push_back({x.s_name, x.stat - y.stat});
            }
        }
    }
    for (const StatLine& x : a) {
        if (!hasLine(b, x.s_name)) {
            differences.push_back(x);
        }
    }
    for (const StatLine& y : b) {
        if (!hasLine(a, y.s_name)) {
            differences.push_back({y.s_name, -y.stat});
        }
    }
    return differences;
}

}  // namespace brimhold
