/*
 * Adds images to groups and keeps the pictures, sheets and textures behind them. Each lookup goes
 * through one helper that loads on the first request and afterwards returns the stored entry. The
 * caches belong to the CombatArt object, so the references it returns last no longer than it does.
 */
#include "combat/combat_art.h"

#include <fmt/core.h>

#include "engine/render/texture.h"
#include "shell/game.h"
#include "shell/toolkit/resources.h"

namespace brimhold::combat {
namespace {

// The maps compare string views directly, so a hit builds no string. The returned reference
// survives later insertions, because a std::map never moves its entries.
template <class Map, class Make>
auto& cached(Map& map, std::string_view name, Make make) {
    auto found = map.find(name);
    if (found == map.end()) {
        // `make` may itself add to the same map, as turnedFrames does through sheet(); that leaves
        // a std::map's other entries in place.
        found = map.emplace(name, make()).first;
    }
    return found->second;
}

Handle<Image> dressed(Handle<Image> image, const Look& look) {
    look.applyTo(*image);
    return image;
}

}  // namespace

void Look::applyTo(Node& node) const {
    node.setPosition(at);
    node.xScale = scale.x;
    node.yScale = scale.y;
    node.rotation = static_cast<float>(rotation);
    node.alpha = static_cast<float>(alpha);
    node.tint = tint;
    node.blend = blend;
    node.setAnchor(anchor.x, anchor.y);
}

Handle<Image> CombatArt::image(Group& parent, std::string_view path, const Look& look) {
    return dressed(parent.add<Image>(texture(path)), look);
}

Handle<Image> CombatArt::serverImage(Group& parent, std::string_view name, const Look& look) {
    const auto load = [&] { return game_.resources.serverPicture(name); };
    return dressed(parent.add<Image>(cached(serverTextures_, name, load)), look);
}

Handle<Image> CombatArt::frame(Group& parent, std::string_view sheetPath,
                               std::string_view frameName, const Look& look) {
    const SheetRef& frames = sheet(sheetPath);
    return dressed(parent.add<Image>(frames, frames->getFrameIndex(frameName)), look);
}

const Picture& CombatArt::picture(std::string_view path) {
    return cached(pictures_, path,
                  [&] { return std::make_shared<Image>(game_.resources.picture(path)); });
}

const Picture& CombatArt::picture(std::string_view sheetPath, std::string_view frameName) {
    // Two levels, first the sheet and then the frame, so equal frame names on different sheets
    // stay apart.
    auto& ofSheet = cached(frames_, sheetPath, [] { return ByName<Picture>(); });
    return cached(ofSheet, frameName, [&] {
        const SheetRef& frames = sheet(sheetPath);
        return std::make_shared<Image>(frames, frames->getFrameIndex(frameName));
    });
}

const SheetRef& CombatArt::sheet(std::string_view path) {
    return cached(sheets_, path, [&] { return game_.resources.sheet(path); });
}

const SheetRef& CombatArt::turnedFrames(std::string_view sheetPath, int first, int count,
                                        float hue) {
    // The key joins all four arguments, as in "a.png 1 4 90", so each combination has its own
    // entry beside the plain sheets.
    return cached(sheets_, fmt::format("{} {} {} {}", sheetPath, first, count, hue), [&] {
        // A new Sheet takes the turned texture, so the cached original keeps its hue.
        auto turned = std::make_shared<Sheet>(sheet(sheetPath)->excerpt(first, count));
        if (turned->texture) {
            turned->texture = turned->texture->filtered({.hue = hue});
        }
        return turned;
    });
}

std::string skillIconName(int image) {
    return fmt::format("skill_{}.png", image);
}

}  // namespace brimhold::combat
