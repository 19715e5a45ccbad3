#include "tools/content/scenery/land.h"

#include <array>
#include <cmath>
#include <map>
#include <utility>

#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {
namespace {

// Gaps of about twice this width close between two rounds.
constexpr double kMelting = 34;
constexpr double kCell = 5;
constexpr double kSmallestIsland = 2500;  // square pixels

using Corner = std::pair<int, int>;
// A side of a cell that the coast crosses: its dry corner, then its wet one.
using Crossing = std::pair<Corner, Corner>;

// Bays and capes, in pixels.
double raggedness(MapSpot spot) {
    return 11 * std::sin(spot.x / 43 + 2 * std::sin(spot.y / 71)) +
           9 * std::sin(spot.y / 37 + 2 * std::sin(spot.x / 59)) +
           3 * std::sin((spot.x + spot.y) / 14) + 2 * std::sin((spot.x - spot.y) / 11);
}

// Positive for a loop that runs clockwise on the screen.
double signedArea(const std::vector<MapSpot>& loop) {
    double twice = 0;
    for (std::size_t i = 0; i < loop.size(); ++i) {
        const MapSpot next = loop[(i + 1) % loop.size()];
        twice += loop[i].x * next.y - next.x * loop[i].y;
    }
    return twice / 2;
}

// Marching squares over the depths of the land. The outermost corners count as sea.
class Survey {
public:
    Survey(const Land& land, Box area)
        : area_(area),
          columns_(static_cast<int>(area.w / kCell) + 1),
          rows_(static_cast<int>(area.h / kCell) + 1) {
        for (int row = 0; row < rows_; ++row) {
            for (int column = 0; column < columns_; ++column) {
                const bool outermost =
                    row == 0 || column == 0 || row == rows_ - 1 || column == columns_ - 1;
                depths_.push_back(outermost ? -1 : land.depthAt(spotOf({column, row})));
            }
        }
        for (int row = 0; row + 1 < rows_; ++row) {
            for (int column = 0; column + 1 < columns_; ++column) {
                linkCell(column, row);
            }
        }
    }

    // A shore not yet walked, clockwise round land; empty when there is none left.
    std::vector<MapSpot> nextLoop() {
        std::vector<MapSpot> loop;
        for (auto step = next_.begin(); step != next_.end();) {
            const auto [from, to] = *step;
            loop.push_back(spotOn(from));
            next_.erase(step);
            step = next_.find(to);
        }
        return loop;
    }

private:
    double depth(Corner corner) const { return depths_[corner.second * columns_ + corner.first]; }

    MapSpot spotOf(Corner corner) const {
        return {area_.x + corner.first * kCell, area_.y + corner.second * kCell};
    }

    MapSpot spotOn(const Crossing& side) const {
        const double share = depth(side.first) / (depth(side.first) - depth(side.second));
        const MapSpot dry = spotOf(side.first);
        const MapSpot wet = spotOf(side.second);
        return {std::lerp(dry.x, wet.x, share), std::lerp(dry.y, wet.y, share)};
    }

    // Going round the cell, the coast leads from where the land ends to where it starts again.
    void linkCell(int column, int row) {
        const std::array<Corner, 4> corners{
            {{column, row}, {column + 1, row}, {column + 1, row + 1}, {column, row + 1}}};
        const auto at = [&](std::size_t i) { return corners[i % corners.size()]; };
        for (std::size_t i = 0; i < corners.size(); ++i) {
            if (depth(at(i)) <= 0 || depth(at(i + 1)) > 0) {
                continue;
            }
            std::size_t lastWet = i + 1;
            while (depth(at(lastWet + 1)) <= 0) {
                ++lastWet;
            }
            next_[{at(i), at(i + 1)}] = {at(lastWet + 1), at(lastWet)};
        }
    }

    Box area_;
    int columns_;
    int rows_;
    std::vector<double> depths_;
    std::map<Crossing, Crossing> next_;
};

}  // namespace

double distance(MapSpot a, MapSpot b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

double Land::depthAt(MapSpot spot) const {
    double sum = 0;
    for (const Round& round : rounds_) {
        sum += std::exp((round.radius - distance(spot, round.centre)) / kMelting);
    }
    return kMelting * std::log(sum) + raggedness(spot);
}

std::string Land::coast(Box area) const {
    Survey survey(*this, area);
    std::string path;
    for (auto loop = survey.nextLoop(); !loop.empty(); loop = survey.nextLoop()) {
        if (signedArea(loop) < kSmallestIsland) {
            continue;
        }
        std::string shore;
        for (const MapSpot& spot : loop) {
            lineTo(shore, spot.x, spot.y);
        }
        path += shore + "Z";
    }
    return path;
}

}  // namespace brimhold::content::scenery
