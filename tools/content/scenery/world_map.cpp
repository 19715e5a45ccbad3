#include "tools/content/scenery/world_map.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "tools/content/base/strings.h"

namespace brimhold::content::scenery {
namespace {

using figures::ovalPath;

// Places are given on the screen of 960 by 640; a map reaches as far as any window shows.
constexpr Box kMap{-90, -40, 1140, 720};
constexpr double kMarkerClearing = 66;
constexpr double kRoadClearing = 17;
constexpr double kCliffHeight = 12;
constexpr int kCoastPoints = 40;

struct Spot {
    double x = 0;
    double y = 0;
};

double distance(Spot a, Spot b) {
    return std::hypot(a.x - b.x, a.y - b.y);
}

struct Place {
    int region = 0;
    Spot at;
    int road = 0;
    std::vector<std::string> landmark;
    std::vector<std::string> wilds;
    Biome biome;
};

// A round of land with a ragged coast. A region's land is many of these, drawn over each other.
struct Patch {
    Spot at;
    double radius = 0;
    int seed = 0;

    double reach(double angle) const {
        const auto wave = [&](int lobes) {
            return std::sin(lobes * angle + 7 * scatter(lobes, seed));
        };
        return radius * (1 + 0.09 * wave(3) + 0.07 * wave(5) + 0.04 * wave(9) + 0.025 * wave(14));
    }

    bool holds(Spot spot, double margin) const {
        return distance(spot, at) + margin < reach(std::atan2(spot.y - at.y, spot.x - at.x));
    }

    std::string path() const {
        std::string coast;
        for (int i = 0; i < kCoastPoints; ++i) {
            const double angle = 2 * std::numbers::pi * i / kCoastPoints;
            lineTo(coast, at.x + reach(angle) * std::cos(angle),
                   at.y + reach(angle) * std::sin(angle));
        }
        return coast + "Z";
    }
};

class MapPainter {
public:
    MapPainter(Canvas& canvas, const std::vector<Place>& world, int region, Palette sea)
        : canvas_(canvas),
          sea_(std::move(sea)),
          scene_(canvas, world.front().biome, kMap.w, 0, region) {
        for (const Place& place : world) {
            if (place.region == region) {
                places_.push_back(&place);
            }
        }
        // The fewer the chapters, the more land each of them has.
        spread_ = 390 / std::sqrt(places_.size());
        for (const Place* place : places_) {
            addPatch(place->at, spread_);
            if (place->road != 0) {
                layRoad(world.at(place->road - 1).at, place->at);
            }
        }
    }

    void paint() {
        paintSea();
        paintCoast();
        paintGround();
        paintRoads();
        paintWilds();
        paintCompass({300, 586});
        scene_.fill(ovalPath(480, 320, 800, 560), canvas_.radial({{withAlpha(sea_.dark, 0), 0.6},
                                                                  {withAlpha(kOutline, 0.6), 1}}));
    }

private:
    void addPatch(Spot at, double radius) {
        land_.push_back({at, radius, static_cast<int>(land_.size() + places_.size())});
        coast_ += land_.back().path();
    }

    void layRoad(Spot from, Spot to) {
        const double length = distance(from, to);
        const double bend = scene_.random(0.06, 0.12) * (roads_.size() % 2 == 0 ? 1 : -1);
        const int steps = static_cast<int>(length / 10);
        std::vector<Spot>& road = roads_.emplace_back();
        for (int step = 0; step <= steps; ++step) {
            const double t = static_cast<double>(step) / steps;
            const double aside = bend * std::sin(2 * std::numbers::pi * t);
            road.push_back({std::lerp(from.x, to.x, t) + aside * (to.y - from.y),
                            std::lerp(from.y, to.y, t) - aside * (to.x - from.x)});
            if (step % 8 == 4) {
                addPatch(road.back(), spread_ * scene_.random(0.5, 0.72));
            }
        }
    }

    bool isLand(Spot spot, double margin) const {
        return std::ranges::any_of(land_, [&](const Patch& p) { return p.holds(spot, margin); });
    }

    Spot anywhere() {
        const double x = scene_.random(kMap.x, kMap.x + kMap.w);
        return {x, scene_.random(kMap.y, kMap.y + kMap.h)};
    }

    const Place& nearest(Spot spot) const {
        return **std::ranges::min_element(places_, {},
                                          [&](const Place* p) { return distance(p->at, spot); });
    }

    void paintSea() {
        scene_.fill(fmt::format("M{} {}h{}v{}h{}Z", kMap.x, kMap.y, kMap.w, kMap.h, -kMap.w),
                    canvas_.radial({{sea_.base, 0.3}, {mix(sea_.base, sea_.dark, 0.6), 1}}));
        for (int wave = 0; wave < 420; ++wave) {
            if (const Spot spot = anywhere(); !isLand(spot, -34)) {
                scene_.stroke(fmt::format("M{:.0f} {:.0f}q5 -6 10 0q5 -6 10 0", spot.x, spot.y),
                              sea_.light, 1.6, 0.4);
            }
        }
    }

    void paintCoast() {
        const Colour rock = shaded(places_.front()->biome.rock, 0.45);
        canvas_.group(fmt::format(R"svg(transform="translate(0 {})")svg", kCliffHeight), [&] {
            for (const double width : {78, 48, 26}) {
                scene_.stroke(coast_, sea_.light, width, 0.2);
            }
            scene_.stroke(coast_, "#ffffff", 11, 0.7);
            scene_.stroke(coast_, kOutline, 4);
            scene_.fill(coast_, rock);
        });
        scene_.stroke(coast_, shaded(rock), 4);
    }

    void paintGround() {
        canvas_.group(fmt::format(R"(clip-path="{}")",
                                  canvas_.clip(fmt::format(R"(<path d="{}"/>)", coast_))),
                      [&] {
                          scene_.fill(coast_, places_.front()->biome.ground);
                          canvas_.group(fmt::format(R"(filter="{}")", canvas_.blur(20)),
                                        [&] { paintClimates(); });
                          paintTexture();
                      });
    }

    void paintClimates() {
        constexpr int kCell = 24;
        for (double y = kMap.y - 2 * kCell; y < kMap.y + kMap.h + 2 * kCell; y += kCell) {
            for (double x = kMap.x - 2 * kCell; x < kMap.x + kMap.w + 2 * kCell; x += kCell) {
                const Colour ground = lit(nearest({x, y}).biome.ground, scene_.random(0.02, 0.2));
                scene_.fill(ovalPath(x, y, kCell, kCell), ground);
            }
        }
    }

    void paintTexture() {
        for (int hillock = 0; hillock < 900; ++hillock) {
            const Spot spot = anywhere();
            const double width = scene_.random(5, 13);
            scene_.stroke(
                fmt::format("M{:.0f} {:.0f}q{:.0f} -6 {:.0f} 0", spot.x, spot.y, width, 2 * width),
                shaded(nearest(spot).biome.ground), 1.5, 0.35);
        }
    }

    void paintRoads() {
        for (const std::vector<Spot>& road : roads_) {
            std::string path;
            for (const Spot& spot : road) {
                lineTo(path, spot.x, spot.y);
            }
            scene_.stroke(path, kOutline, 12, 0.3);
            scene_.stroke(path, "#ecd9a6", 8, 0.9);
            canvas_.group(R"(stroke-dasharray="5 9")",
                          [&] { scene_.stroke(path, "#a8623c", 2.5); });
        }
    }

    bool isFree(Spot spot, const std::vector<Spot>& taken) const {
        const auto within = [&](double room) {
            return [=](Spot other) { return distance(spot, other) < room; };
        };
        const auto crosses = [&](const auto& road) {
            return std::ranges::any_of(road, within(kRoadClearing));
        };
        // The chapter's name stands below its marker.
        const Spot marker = nearest(spot).at;
        return isLand(spot, 12) && !within(kMarkerClearing)({marker.x, marker.y + 24}) &&
               std::ranges::none_of(roads_, crosses) && std::ranges::none_of(taken, within(21));
    }

    void paintWilds() {
        std::vector<Spot> spots;
        for (int attempt = 0; attempt < 2600; ++attempt) {
            const Spot spot = anywhere();
            // Woods and ranges, with open land between them.
            const double density = std::sin(spot.x / 47) + std::sin(spot.y / 39 + spot.x / 110);
            if (density > scene_.random(-1.1, 0.3) && isFree(spot, spots)) {
                spots.push_back(spot);
            }
        }
        std::ranges::sort(spots, {}, &Spot::y);
        for (const Spot& spot : spots) {
            const Place& place = nearest(spot);
            const auto pick =
                static_cast<std::size_t>(scene_.random(0, 0.999) * place.wilds.size());
            const std::string& prop = place.wilds[pick];
            const bool isMountain = prop.ends_with("peak") || prop == "volcano";
            const double scale = scene_.random(0.8, 1.2) * (isMountain ? 0.3 : 0.17);
            scene_.fill(ovalPath(spot.x, spot.y, 70 * scale, 22 * scale), kOutline, 0.18);
            Scene(canvas_, place.biome, kMap.w, 0, 0).place(prop, spot.x, spot.y, scale, 0.04);
        }
    }

    void paintCompass(Spot at) {
        if (isLand(at, -40)) {
            return;
        }
        scene_.stroke(ovalPath(at.x, at.y, 24, 24) + ovalPath(at.x, at.y, 28, 28), sea_.light, 1.5,
                      0.8);
        for (const int turn : {45, 135, 225, 315, 0, 90, 180, 270}) {
            canvas_.group(fmt::format(R"svg(transform="translate({} {}) rotate({}) scale({})")svg",
                                      at.x, at.y, turn, turn % 90 == 0 ? 1 : 0.62),
                          [&] {
                              scene_.fill("M0 0L-7 -7L0 -42Z", figures::kIvory);
                              scene_.fill("M0 0L7 -7L0 -42Z", figures::kGold);
                          });
        }
    }

    Canvas& canvas_;
    Palette sea_;
    Scene scene_;
    std::vector<const Place*> places_;
    double spread_ = 0;
    std::vector<Patch> land_;
    std::string coast_;
    std::vector<std::vector<Spot>> roads_;
};

void paintMap(Canvas& canvas, const Look& look, const std::vector<Place>& world) {
    const int region = static_cast<int>(look.options.number("region", 1));
    const std::string frame = canvas.clip(fmt::format(
        R"(<rect x="{}" y="{}" width="{}" height="{}"/>)", kMap.x, kMap.y, kMap.w, kMap.h));
    canvas.group(
        fmt::format(R"svg(transform="scale({} {}) translate({} {})" clip-path="{}")svg",
                    look.size.w / kMap.w, look.size.h / kMap.h, -kMap.x, -kMap.y, frame),
        [&] { MapPainter(canvas, world, region, canvas.palette(look.palette, "blue")).paint(); });
}

// The chapter's landmark on a gilded stand, with its number.
void paintMarker(Canvas& canvas, const Look& look, const std::vector<Place>& world) {
    const int chapter = static_cast<int>(look.options.number("chapter", 1));
    const Place& place = world.at(chapter - 1);
    const Spot stand{look.size.w / 2, look.size.h - 36};
    Ink ground;
    ground.oval(stand.x, stand.y + 6, 55, 19, figures::kGold, Finish::Metal);
    ground.oval(stand.x, stand.y, 52, 16, lit(place.biome.ground, 0.15));
    canvas.addRaw(ground.markup());

    Scene scene(canvas, place.biome, look.size.w, 0, 0);
    double depth = -2;
    for (const std::string& piece : place.landmark) {
        const auto first = piece.find(':');
        const auto second = piece.rfind(':');
        scene.place(piece.substr(0, first), stand.x + std::stod(piece.substr(second + 1)),
                    stand.y + depth, std::stod(piece.substr(first + 1)), 0);
        depth += 3;
    }
    canvas.draw({.style = "badge",
                 .palette = "wine",
                 .caption = std::to_string(chapter),
                 .options = "trim=gold"},
                Box::around(stand.x, stand.y + 17, 38, 25));
}

}  // namespace

void addMapPainters(Studio& studio, const Path& source,
                    const std::map<std::string, Biome>& biomes) {
    std::vector<Place> world;
    for (const Row& row : readTable(source / "content/scenery/places.tsv")) {
        world.push_back({.region = std::stoi(row.text("region")),
                         .at = {std::stod(row.text("x")), std::stod(row.text("y"))},
                         .road = std::stoi(row.text("road")),
                         .landmark = words(row.text("landmark")),
                         .wilds = words(row.text("wilds")),
                         .biome = biomes.at("act" + row.text("chapter"))});
    }
    studio.addPainter("worldMap",
                      [=](Canvas& canvas, const Look& look) { paintMap(canvas, look, world); });
    studio.addPainter("chapterMarker",
                      [=](Canvas& canvas, const Look& look) { paintMarker(canvas, look, world); });
}

}  // namespace brimhold::content::scenery
