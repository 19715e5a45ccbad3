/*
 * Adds a beam of additive, slowly fading-in-scale rays at a point, with picture, speed, life and
 * strength taken from the caller's PlaceGlow.
 */
#include "lobbies/place_glow.h"

#include "shell/particles/particles.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::lobbies {

void addPlaceGlow(const Canvas& parent, Point at, const PlaceGlow& glow) {
    // One `scale` serves both axes, so the picture keeps its proportions, and the angle range
    // covers the full circle.
    const auto rays = newBeam(parent, at,
                              {.look = {.imageSheet = wholePicture(parent.game(), glow.image),
                                        .scale = {glow.scale, glow.scale},
                                        .scaleVar = glow.scaleVar,
                                        .maxAlpha = glow.maxAlpha,
                                        .blendMode = Blend::Add,
                                        .amount = glow.amount},
                               .rotateSpeed = glow.rotateSpeed,
                               .randomReverse = true,
                               .angleRange = {0, 360},
                               .anchor = {1, 1},
                               .life = glow.life});
    rays->name = "place_glow";
    // Moves the rays behind the parent's present children, whatever the order in which the caller
    // adds them.
    rays->toBack();
}

}  // namespace brimhold::lobbies
