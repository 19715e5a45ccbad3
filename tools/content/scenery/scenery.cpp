/*
 * Loads the biomes table and registers the painters that turn a look into a backdrop or a single
 * prop. A backdrop is painted in a space 720 high and scaled to the picture: the sky gradient
 * comes first, then the biome's layers in the order the table lists them, then a darkened rim. The
 * painters hold copies of the biomes, and an unknown biome or layer stops the painting with an
 * exception.
 */
#include "tools/content/scenery/scenery.h"

#include <algorithm>
#include <stdexcept>

#include "tools/content/base/strings.h"
#include "tools/content/scenery/scene.h"
#include "tools/content/scenery/world_map.h"

namespace brimhold::content::scenery {
namespace {

// As shares of the height. The feet of the farthest fighters are at about 0.5.
constexpr double kBattleHorizon = 0.39;
constexpr double kVistaHorizon = 0.53;
// Holds every prop but the landmarks, which need a wider picture.
constexpr Size kPropRoom{200, 250};

using Biomes = std::map<std::string, Biome>;

const Biome& biomeOf(const Biomes& biomes, const Look& look) {
    const std::string name = look.options.text("biome", "act1");
    const auto found = biomes.find(name);
    if (found == biomes.end()) {
        throw std::runtime_error(fmt::format("there is no biome \"{}\"", name));
    }
    return found->second;
}

// For "row:pine" the name is "row" and the argument "pine"; a word without a colon is looked up
// whole and gets an empty argument. The tables are searched from sky to ground, and the first that
// knows the name wins.
void paintLayer(Scene& scene, const std::string& word) {
    const auto colon = word.find(':');
    for (const Layers* layers : {&skyLayers(), &distanceLayers(), &hallLayers(), &groundLayers()}) {
        if (const auto found = layers->find(word.substr(0, colon)); found != layers->end()) {
            found->second(scene, colon == std::string::npos ? "" : word.substr(colon + 1));
            return;
        }
    }
    throw std::runtime_error(fmt::format("there is no layer \"{}\"", word));
}

void paintScene(Scene& scene, bool vista) {
    const Biome& biome = scene.biome;
    scene.band(0, scene.horizon + 20,
               scene.canvas.linear(
                   {{biome.sky}, {mix(biome.sky, biome.air, 0.55), 0.45}, {biome.air, 0.85}}));
    for (const std::string& word : words(biome.layers)) {
        // Seen from afar, the way leads into the land rather than across it.
        paintLayer(scene, vista && word == "trail" ? "road" : word);
    }
    // The rim is clear up to half the oval's radius and darkens from there. The oval is wide and
    // high enough to take in the picture's corners, so its own edge does not show.
    const Colour gloom = shaded(biome.sky, 0.8);
    scene.fill(figures::ovalPath(scene.width / 2, Scene::kHeight / 2, scene.width * 0.75,
                                 Scene::kHeight * 0.8),
               scene.canvas.radial({{withAlpha(gloom, 0), 0.5}, {withAlpha(gloom, 0.55), 1}}));
}

void paintScenery(Canvas& canvas, const Look& look, const Biome& biome) {
    const bool vista = look.options.flag("vista");
    const double zoom = look.size.h / Scene::kHeight;
    const double horizon = look.options.number("horizon", vista ? kVistaHorizon : kBattleHorizon);
    // The length of the layer list shifts the seed, so editing the list can reshuffle scattered
    // details even when the seed option stays the same.
    const int seed = static_cast<int>(look.options.number("seed", 0) + biome.layers.size());
    // A picture of 2560 by 1440 has zoom 2, so its scene is 1280 wide and 720 high.
    Scene scene(canvas, biome, look.size.w / zoom, horizon * Scene::kHeight,
                seed + (vista ? 1 : 0));
    const std::string frame =
        canvas.clip(fmt::format(R"(<rect width="{}" height="{}"/>)", scene.width, Scene::kHeight));
    canvas.group(fmt::format(R"svg(transform="scale({})" clip-path="{}")svg", zoom, frame),
                 [&] { paintScene(scene, vista); });
}

void paintProp(Canvas& canvas, const Look& look, const Biome& biome) {
    // A picture of 400 by 250 gives the smaller of 2 and 1, so the prop's room fits both ways.
    const double zoom = std::min(look.size.w / kPropRoom.w, look.size.h / kPropRoom.h);
    Ink ink;
    {
        const auto spot =
            ink.at({.x = look.size.w / 2, .y = look.size.h - 10 * zoom, .scale = zoom});
        drawProp(ink, biome, look.options.text("prop"));
    }
    canvas.addRaw(ink.markup());
}

}  // namespace

void addSceneryPainters(Studio& studio, const Path& source) {
    Biomes biomes;
    for (const Row& row : readTable(source / "content/scenery/biomes.tsv")) {
        if (!biomes.emplace(row.text("name"), Biome(row)).second) {
            row.fail("another biome has this name");
        }
    }
    addMapPainters(studio, source, biomes);
    studio.addPainter("scenery", [=](Canvas& canvas, const Look& look) {
        paintScenery(canvas, look, biomeOf(biomes, look));
    });
    studio.addPainter("prop", [=](Canvas& canvas, const Look& look) {
        paintProp(canvas, look, biomeOf(biomes, look));
    });
}

}  // namespace brimhold::content::scenery
