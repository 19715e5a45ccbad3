// Puts a figure into a picture: whole on its feet, or as a close-up of its face.
#pragma once

#include "tools/content/art/canvas.h"
#include "tools/content/figures/figure.h"
#include "tools/content/figures/motion.h"

namespace brimhold::content::figures {

enum class Facing { Left, Right };

// The size that holds every pose of the figure.
Size poseSize(const Figure& figure);

// Fits a picture of poseSize into the box, centred and resting on its lower edge.
void paintPose(Canvas& canvas, const Figure& figure, const Motion& motion, Box box,
               Facing facing = Facing::Left);

// The face fills the box; the rest of the figure reaches beyond it.
void paintFace(Canvas& canvas, const Figure& figure, const Motion& motion, Box box,
               Facing facing = Facing::Left);

}  // namespace brimhold::content::figures
