/*
 * Paints a region's map and the chapter markers from two tables, places and borders. Chapters and
 * roads first add land to one landmass; once the last road is laid the coastline is traced, and it
 * then shapes cliff, surf and ground. The painter works in fixed map units, which paintMap scales
 * to the picture. A chart ends with roads and markers, whereas the full map goes on with numbered
 * stones, woods and a compass. Random draws follow the order of the calls, so moving a step
 * changes what later steps scatter.
 */
#include "tools/content/scenery/world_map.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "tools/content/base/strings.h"
#include "tools/content/scenery/land.h"

namespace brimhold::content::scenery {
namespace {

using figures::ovalPath;

// Places are given on the screen of 960 by 640; a map reaches as far as any window shows.
constexpr Box kMap{-90, -40, 1140, 720};
// Reaches 60 beyond the map on each side, so that a coast along this edge stays out of the
// picture. At the top it is moved down by kCliffHeight, 12, and its widest stroke, 78, reaches 39
// further: 51 of the 60.
constexpr Box kSurveyed{kMap.x - 60, kMap.y - 60, kMap.w + 120, kMap.h + 120};
constexpr Size kMarker{124, 120};
// From the middle of a marker's picture down to its stand, where the roads meet.
constexpr double kStandDrop = 24;
constexpr double kMarkerClearing = 54;
constexpr double kRoadClearing = 6;
constexpr double kCliffHeight = 12;

using Spot = MapSpot;

// `at` is the middle of the marker's picture; roads and stones use the point below it, from
// standOf. Each landmark word reads prop:scale:offset. `wilds` must name at least one prop, as
// paintWilds picks from it by index.
struct Place {
    int chapter = 0;
    int region = 0;
    Spot at;
    std::vector<std::string> landmark;
    std::vector<std::string> wilds;
    Biome biome;
};

// A way by land into the next region. The client's signpost stands beside it.
struct Border {
    int region = 0;
    int chapter = 0;  // where the road to it branches off
    Spot at;
};

// A chapter is looked up at index chapter - 1, so the places must be stored in chapter order, from
// 1 and without gaps.
struct World {
    std::vector<Place> places;
    std::vector<Border> borders;
};

Spot standOf(const Place& place) {
    return {place.at.x, place.at.y + kStandDrop};
}

// A point of the Catmull-Rom curve between the middle two spots.
Spot onCurve(const std::array<Spot, 4>& spots, double t) {
    const auto along = [&](double Spot::*axis) {
        const double a = spots[0].*axis;
        const double b = spots[1].*axis;
        const double c = spots[2].*axis;
        const double d = spots[3].*axis;
        // At t 0 this is b and at t 1 it is c, so the curve passes through the stops themselves.
        // For evenly spaced values 0, 10, 20, 30, a t of 0.5 gives 10 + 0.5 * 20 / 2 = 15.
        return b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))) / 2;
    };
    return {along(&Spot::x), along(&Spot::y)};
}

// Keeps pointers to the places and a reference to the first one's biome, so the world must outlive
// the painter and hold at least one place. The region number doubles as the random seed.
class MapPainter {
public:
    MapPainter(Canvas& canvas, const World& world, int region, Palette sea)
        : canvas_(canvas),
          sea_(std::move(sea)),
          scene_(canvas, world.places.front().biome, kMap.w, 0, region) {
        std::vector<Spot> stands;
        for (const Place& place : world.places) {
            if (place.region == region) {
                places_.push_back(&place);
                stands.push_back(standOf(place));
            }
        }
        // The fewer the chapters, the more land each of them has.
        const double spread = 322 / std::sqrt(places_.size());
        // One chapter gets a spread of 322, four get 161 each: the spread squared times the number
        // of chapters stays the same.
        for (const Place* place : places_) {
            land_.add(standOf(*place), spread);
        }
        layRoad(stands, spread);
        for (const Border& border : world.borders) {
            if (border.region == region) {
                // The road leaves on the side nearer to the border. The map's middle is x 480, so
                // a border at x 900 is led on to x 1110, past the map's edge at 1050, and the road
                // does not end in sight.
                const double offMap =
                    border.at.x < kMap.x + kMap.w / 2 ? kSurveyed.x : kSurveyed.x + kSurveyed.w;
                layRoad({standOf(world.places.at(border.chapter - 1)),
                         border.at,
                         {offMap, border.at.y}},
                        spread);
            }
        }
        coast_ = land_.coast(kSurveyed);
    }

    // A chart is a map seen small: it has no room for woods and hillocks.
    void paint(bool chart) {
        paintSea();
        paintCoast();
        paintGround(chart);
        paintRoads();
        if (chart) {
            paintMarkers();
            return;
        }
        paintSites();
        paintWilds();
        paintCompass();
        scene_.fill(ovalPath(480, 320, 800, 560), canvas_.radial({{withAlpha(sea_.dark, 0), 0.6},
                                                                  {withAlpha(kOutline, 0.6), 1}}));
    }

private:
    // One curve through all stops, on a causeway of land.
    void layRoad(const std::vector<Spot>& stops, double spread) {
        constexpr double kStep = 6;
        constexpr int kStepsForOneRound = 12;
        std::vector<Spot>& road = roads_.emplace_back();
        // Beyond the list the first or last stop is repeated, so that the end legs also have four
        // points for onCurve: with three stops, leg 0 asks for -1, 0, 1, 2 and gets 0, 0, 1, 2.
        const auto stop = [&](std::ptrdiff_t index) {
            return stops[std::clamp<std::ptrdiff_t>(index, 0, std::ssize(stops) - 1)];
        };
        for (std::ptrdiff_t leg = 0; leg + 1 < std::ssize(stops); ++leg) {
            const int steps = static_cast<int>(distance(stop(leg), stop(leg + 1)) / kStep);
            for (int step = 0; step <= steps; ++step) {
                road.push_back(onCurve({stop(leg - 1), stop(leg), stop(leg + 1), stop(leg + 2)},
                                       static_cast<double>(step) / steps));
                // Land is added at steps 6, 18, 30 and so on, about 72 units apart. A leg 100 long
                // has 16 steps and so gets one round, in its first half.
                if (step % kStepsForOneRound == kStepsForOneRound / 2) {
                    land_.add(road.back(), spread * scene_.random(0.55, 0.75));
                }
            }
        }
    }

    bool isLand(Spot spot, double margin) const { return land_.depthAt(spot) > margin; }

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
            // The rings narrow so that the light builds up towards the shore: 0.2 in the
            // outermost, 0.36 where two overlap and about 0.49 where all three do.
            for (const double width : {78, 48, 26}) {
                scene_.stroke(coast_, sea_.light, width, 0.2);
            }
            scene_.stroke(coast_, "#ffffff", 11, 0.7);
            scene_.stroke(coast_, kOutline, 4);
            scene_.fill(coast_, rock);
        });
        // The group above lies 12 lower than this outline. The ground is painted at the true
        // height afterwards, so a strip of rock stays visible below southern shores as a cliff,
        // and the ground covers the inner half of the outline.
        scene_.stroke(coast_, shaded(rock), 4);
    }

    void paintGround(bool chart) {
        canvas_.group(fmt::format(R"(clip-path="{}")",
                                  canvas_.clip(fmt::format(R"(<path d="{}"/>)", coast_))),
                      [&] {
                          scene_.fill(coast_, places_.front()->biome.ground);
                          // At the picture's edge the blur runs out.
                          paintClimates();
                          canvas_.group(fmt::format(R"(filter="{}")", canvas_.blur(20)),
                                        [&] { paintClimates(); });
                          if (!chart) {
                              paintTexture();
                          }
                      });
    }

    void paintClimates() {
        // Discs of radius 24 on a grid of 24 leave no gaps, as no point between them is more than
        // 17 from a centre. The extra cells outside the map give the blur colour to draw on at the
        // edge.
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
        std::string paths;
        for (const std::vector<Spot>& road : roads_) {
            // Each road needs a string of its own, since lineTo writes M only into an empty one;
            // otherwise the end of one road would be joined to the start of the next. Stroked
            // together as one path, crossings do not get darker.
            std::string path;
            for (const Spot& spot : road) {
                lineTo(path, spot.x, spot.y);
            }
            paths += path;
        }
        scene_.stroke(paths, kOutline, 12, 0.3);
        scene_.stroke(paths, "#ecd9a6", 8, 0.9);
        canvas_.group(R"(stroke-dasharray="5 9")", [&] { scene_.stroke(paths, "#a8623c", 2.5); });
    }

    // A numbered stone for each chapter, which its marker covers once it is open.
    void paintSites() {
        for (const Place* place : places_) {
            const Spot stand = standOf(*place);
            canvas_.draw({.style = "pedestal", .options = "trim=iron"},
                         Box::around(stand.x, stand.y + 4, 76, 36));
            canvas_.words(std::to_string(place->chapter), Box::around(stand.x, stand.y - 1, 50, 24),
                          {.ink = canvas_.palette("silver"), .size = 19, .serif = false});
        }
    }

    void paintMarkers() {
        for (const Place* place : places_) {
            canvas_.draw({.style = "chapterMarker",
                          .options = Options(fmt::format("chapter={}", place->chapter))},
                         Box::around(place->at.x, place->at.y, kMarker.w, kMarker.h));
        }
    }

    // Whether a prop of that height can stand there, and hide nothing.
    bool isFree(Spot spot, double height, const std::vector<Spot>& taken) const {
        const auto within = [](Spot centre, double room) {
            return [=](Spot other) { return distance(centre, other) < room; };
        };
        // For a height of 34, foot and middle must lie more than 11.3 inland, and no road point
        // may come within 17 + 6 = 23 of the middle. The crown is tested against the stands as
        // well, since a prop can start below a marker and reach up into it.
        const Spot middle{spot.x, spot.y - height / 2};
        const Spot crown{spot.x, spot.y - height};
        const auto isCovered = [&](const std::vector<Spot>& road) {
            return std::ranges::any_of(road, within(middle, height / 2 + kRoadClearing));
        };
        return isLand(spot, height / 3) && isLand(middle, height / 3) &&
               !within(spot, kMarkerClearing)(standOf(nearest(spot))) &&
               !within(crown, kMarkerClearing)(standOf(nearest(crown))) &&
               std::ranges::none_of(roads_, isCovered) &&
               std::ranges::none_of(taken, within(spot, 21));
    }

    void paintWilds() {
        constexpr double kTreeHeight = 200;  // at scale 1
        // Sorted by the y of the foot, so that props farther down are painted later and overlap
        // those behind them.
        std::multimap<double, std::function<void()>> fromTheBack;
        std::vector<Spot> taken;
        for (int attempt = 0; attempt < 4000; ++attempt) {
            const Spot spot = anywhere();
            const Place& place = nearest(spot);
            const std::string& prop =
                place.wilds[static_cast<std::size_t>(scene_.random(0, 0.999) * place.wilds.size())];
            const bool isMountain = prop.ends_with("peak") || prop == "volcano";
            const double scale = scene_.random(0.8, 1.2) * (isMountain ? 0.3 : 0.17);
            // Woods and ranges, with open land between them.
            const double density = std::sin(spot.x / 47) + std::sin(spot.y / 39 + spot.x / 110);
            // The density runs from -2 to 2. From 0 up it passes the first test every time; below
            // that the chance shrinks, so the woods thin out towards their edges.
            if (density < scene_.random(-2, 0) || !isFree(spot, kTreeHeight * scale, taken)) {
                continue;
            }
            taken.push_back(spot);
            // The references point into the world, not into this loop, so the painting can wait
            // until the loop has ended. It takes a new scene because scene_ has the colours of the
            // first place.
            fromTheBack.emplace(spot.y, [this, &place, &prop, spot, scale] {
                scene_.fill(ovalPath(spot.x, spot.y, 70 * scale, 22 * scale), kOutline, 0.18);
                Scene(canvas_, place.biome, kMap.w, 0, 0).place(prop, spot.x, spot.y, scale, 0.04);
            });
        }
        for (const auto& [y, paintProp] : fromTheBack) {
            paintProp();
        }
    }

    // Where the southern sea is widest, if it has room.
    void paintCompass() {
        constexpr double kRoom = 46;
        Spot at{200, 586};
        for (Spot other = at; other.x <= 760; other.x += 20) {
            if (land_.depthAt(other) < land_.depthAt(at)) {
                at = other;
            }
        }
        if (isLand(at, -kRoom)) {
            return;
        }
        scene_.stroke(ovalPath(at.x, at.y, 24, 24) + ovalPath(at.x, at.y, 28, 28), sea_.light, 1.5,
                      0.8);
        // The slanting points come first, at 0.62 of the length, so that the four main ones lie
        // over them.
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
    Land land_;
    std::string coast_;
    std::vector<std::vector<Spot>> roads_;
};

void paintMap(Canvas& canvas, const Look& look, const World& world) {
    const int region = static_cast<int>(look.options.number("region", 1));
    const std::string frame = canvas.clip(fmt::format(
        R"(<rect x="{}" y="{}" width="{}" height="{}"/>)", kMap.x, kMap.y, kMap.w, kMap.h));
    // The map's corner (-90, -40) is moved to (0, 0) and then scaled. In a picture of 570 by 360
    // the scale is 0.5, and the spot (480, 320) lands at (285, 180), the middle.
    canvas.group(fmt::format(R"svg(transform="scale({} {}) translate({} {})" clip-path="{}")svg",
                             look.size.w / kMap.w, look.size.h / kMap.h, -kMap.x, -kMap.y, frame),
                 [&] {
                     MapPainter(canvas, world, region, canvas.palette(look.palette, "blue"))
                         .paint(look.options.flag("chart"));
                 });
}

// The chapter's landmark on a gilded stand, with its number.
void paintMarker(Canvas& canvas, const Look& look, const World& world) {
    const int chapter = static_cast<int>(look.options.number("chapter", 1));
    const Place& place = world.places.at(chapter - 1);
    const Spot stand{look.size.w / 2, look.size.h / 2 + kStandDrop};
    Ink ground;
    ground.oval(stand.x, stand.y + 6, 55, 19, figures::kGold, Finish::Metal);
    ground.oval(stand.x, stand.y, 52, 16, lit(place.biome.ground, 0.15));
    canvas.addRaw(ground.markup());

    Scene scene(canvas, place.biome, look.size.w, 0, 0);
    double depth = -2;
    for (const std::string& piece : place.landmark) {
        // For "tower:0.4:-12" std::stod reads the scale from "0.4:-12" and stops at the colon; the
        // offset is what follows the last colon. Each further piece stands 3 lower, in front of
        // the one before.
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
                Box::around(stand.x, stand.y + 9, 36, 23));
}

}  // namespace

void addMapPainters(Studio& studio, const Path& source,
                    const std::map<std::string, Biome>& biomes) {
    World world;
    for (const Row& row : readTable(source / "content/scenery/places.tsv")) {
        // Chapter 3 takes a copy of the biome "act3"; a chapter without such a biome ends the
        // loading with std::out_of_range.
        world.places.push_back({.chapter = std::stoi(row.text("chapter")),
                                .region = std::stoi(row.text("region")),
                                .at = {std::stod(row.text("x")), std::stod(row.text("y"))},
                                .landmark = words(row.text("landmark")),
                                .wilds = words(row.text("wilds")),
                                .biome = biomes.at("act" + row.text("chapter"))});
    }
    for (const Row& row : readTable(source / "content/scenery/borders.tsv")) {
        world.borders.push_back({.region = std::stoi(row.text("region")),
                                 .chapter = std::stoi(row.text("chapter")),
                                 .at = {std::stod(row.text("x")), std::stod(row.text("y"))}});
    }
    studio.addPainter("worldMap",
                      [=](Canvas& canvas, const Look& look) { paintMap(canvas, look, world); });
    studio.addPainter("chapterMarker",
                      [=](Canvas& canvas, const Look& look) { paintMarker(canvas, look, world); });
}

}  // namespace brimhold::content::scenery
