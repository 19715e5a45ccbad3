// What is done to a picture's pixels once, before they are drawn many times.
#pragma once

#include "engine/render/texture.h"

namespace brimhold {

// Half the width and height. A picture that is drawn small would flicker without it.
Pixels halved(const Pixels& pixels);

// Gives transparent pixels the colour of their neighbours, so that scaled edges get no dark rim.
void bleedEdges(Pixels& pixels);

void rotateHue(Pixels& pixels, float degrees);
void blurHorizontally(Pixels& pixels, int width);
void brightnessToAlpha(Pixels& pixels);

// The shape, in white, grown by `radius` in every direction. The picture needs room for that.
Pixels thickened(const Pixels& pixels, int radius);

}  // namespace brimhold
