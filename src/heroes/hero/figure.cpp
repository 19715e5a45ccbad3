/*
 * Places a hero's picture with its bottom edge on a given point, moved vertically by the offset
 * kept for that picture, and leaves it deaf to touches.
 */
#include "heroes/hero/figure.h"

#include "shell/toolkit/character_position.h"

namespace brimhold::heroes {

Handle<Image> addHeroFigure(const Canvas& parent, const std::string& s_img, Point bottom,
                            float scale) {
    const Point lowered{0, getCharacterPosition(s_img).character_y};
    const auto figure = parent.serverImage(s_img + "_1.png", bottom + lowered,
                                           {.scale = scale, .anchor = anchor::kBottom});
    figure->touchable = false;
    return figure;
}

}  // namespace brimhold::heroes
