// The pictures of a battle. A fight makes hundreds of images a second, so each file is looked up
// only once.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/display/group.h"
#include "engine/display/image.h"

namespace brimhold {
struct Game;
}

namespace brimhold::combat {

inline constexpr std::string_view kSkillEffectSheet = "images/effect/effect_skill.png";
inline constexpr std::string_view kCommonEffectSheet = "images/effect/etc_effect.png";
inline constexpr std::string_view kSkillSelectSheet = "images/effect/skill_select.png";

// One number for both axes, or one for each.
struct Scale {
    constexpr Scale(Arithmetic auto both) : Scale(both, both) {}
    constexpr Scale(Arithmetic auto x, Arithmetic auto y)
        : x(static_cast<float>(x)), y(static_cast<float>(y)) {}

    float x;
    float y;
};

// Where and how a picture shows.
struct Look {
    Point at{};
    Scale scale = 1;
    double rotation = 0;
    double alpha = 1;
    Color tint{};
    Blend blend = Blend::Normal;
    Point anchor{0.5, 0.5};

    void applyTo(Node& node) const;
};

// An image that is in no group, from which any number of particles are stamped.
using Picture = std::shared_ptr<const Image>;

class CombatArt {
public:
    explicit CombatArt(Game& game) : game_(game) {}

    // These add an image to `parent`: a shipped file by its path, server art by its bare name, or
    // a frame of a shipped sheet.
    Handle<Image> image(Group& parent, std::string_view path, const Look& look = {});
    Handle<Image> serverImage(Group& parent, std::string_view name, const Look& look = {});
    Handle<Image> frame(Group& parent, std::string_view sheetPath, std::string_view frameName,
                        const Look& look = {});

    const Picture& picture(std::string_view path);
    const Picture& picture(std::string_view sheetPath, std::string_view frameName);
    const TextureRef& texture(std::string_view path) { return picture(path)->texture(); }
    const SheetRef& sheet(std::string_view path);
    // Those frames alone, counted from 1, with their hue turned by that many degrees.
    const SheetRef& turnedFrames(std::string_view sheetPath, int first, int count, float hue);

private:
    template <class Value>
    using ByName = std::map<std::string, Value, std::less<>>;

    Game& game_;
    ByName<Picture> pictures_;
    ByName<TextureRef> serverTextures_;
    ByName<SheetRef> sheets_;
    ByName<ByName<Picture>> frames_;
};

// The bare name of a skill's icon.
std::string skillIconName(int image);

}  // namespace brimhold::combat
