/*
 * Turns one Spray row into row.count particles, drawing the varying values afresh for each from
 * the row's ranges, and emits them into the given group.
 */
#include "combat/presentation/spray.h"

#include "combat/presentation/look_stage.h"

namespace brimhold::combat {

void spray(LookStage& stage, const Spray& row, ParticleGroup& into, Point at, Side side) {
    Random& random = stage.random();
    const Picture& picture = stage.art().picture(row.picture);
    for (int j = 1; j <= row.count; ++j) {
        double angle = row.angle.draw(random);
        // The fan grows with the particle's number: a fixed 15 turns the third by 45 degrees.
        angle += j * row.fan.draw(random);
        // Flips left and right only: 30 degrees becomes 150.
        if (row.mirrors && side == Side::Enemy) {
            angle = 180 - angle;
        }
        // One draw serves both axes unless the row is uneven, which keeps the picture's
        // proportions.
        const double width = row.scale.draw(random);
        const Point offset{row.x.draw(random), row.y.draw(random)};
        into.emit({.picture = picture,
                   .look = {.at = at + offset + polar(angle, row.spacing * j),
                            .scale = {width, row.uneven ? row.scale.draw(random) : width},
                            .rotation = angle,
                            .blend = row.blend},
                   .angle = angle,
                   .pw = row.pw.draw(random),
                   .live = row.live.draw(random),
                   .gr = row.gr,
                   .rt = row.rt.draw(random),
                   .angleC = row.angleC,
                   .alphaNc = row.alphaNc});
    }
}

}  // namespace brimhold::combat
