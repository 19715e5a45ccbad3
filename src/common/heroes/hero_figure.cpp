/*
 * Places a hero's full-length server picture by its lower edge, shifting the given point
 * vertically by the `character_y` kept for that picture.
 */
#include "common/heroes/hero_figure.h"

#include "shell/toolkit/character_position.h"

namespace brimhold {

Handle<Image> addHeroFigure(const Canvas& parent, const std::string& s_img, Point bottom,
                            float scale) {
    const Point lowered{0, getCharacterPosition(s_img).character_y};
    return parent.serverImage(s_img + "_1.png", bottom + lowered,
                              {.scale = scale, .anchor = anchor::kBottom});
}

}  // namespace brimhold
