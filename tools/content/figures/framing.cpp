#include "tools/content/figures/framing.h"

#include <algorithm>
#include <cmath>

#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// A fighter's picture ends 105 below the fighter's spot and its shadow lies 76 below.
constexpr double kFighterMargin = 29;

struct BodyPlan {
    void (*draw)(Ink&, const Figure&, const Motion&);
    double zoom;  // pixels for one unit of the drawing
    Size reach;   // pixels above the ground that the poses need
    Box face;     // in units of the drawing
    double margin = kFighterMargin;
    // The battle fixes the size of a pet's pictures, whatever the pet's scale.
    bool fixedSize = false;
};

// A person stands about 125 tall, so that the rows of a party, 70 apart, leave every face free.
const std::map<std::string, BodyPlan> kBodyPlans{
    {"humanoid", {drawHumanoid, 0.79, {238, 151}, Box::around(3, -99, 100, 100)}},
    {"beast", {drawBeast, 0.84, {214, 115}, Box::around(20, -72, 100, 100)}},
    {"crawler", {drawCrawler, 0.86, {204, 126}, Box::around(22, -52, 90, 90)}},
    {"slime", {drawSlime, 0.9, {180, 141}, Box::around(4, -48, 106, 106)}},
    {"flyer", {drawFlyer, 0.86, {210, 145}, Box::around(7, -84, 90, 90)}},
    {"golem", {drawGolem, 0.98, {282, 188}, Box::around(11, -112, 92, 92)}},
    {"dragon", {drawDragon, 0.92, {272, 177}, Box::around(46, -116, 100, 100)}},
    {"hydra", {drawHydra, 1.1, {400, 250}, Box::around(-6, -172, 110, 110)}},
    // A whelp is anchored at 0.8 of its height.
    {"whelp", {drawWhelp, 1.3, {284, 204}, Box::around(9, -74, 98, 98), 51, true}},
    // The breath of a great dragon starts at (107, 150) of its picture.
    {"wyvern", {drawWyvern, 1.02, {574, 224}, Box::around(74, -100, 92, 92), 115, true}},
};

const BodyPlan& planOf(const Figure& figure) {
    const auto found = kBodyPlans.find(figure.body);
    if (found == kBodyPlans.end()) {
        figure.fail("there is no body \"" + figure.body + "\"");
    }
    return found->second;
}

void paintAt(Canvas& canvas, const Figure& figure, const Motion& motion, const Place& feet) {
    Ink ink;
    {
        const auto placed = ink.at(feet);
        planOf(figure).draw(ink, figure, motion);
    }
    canvas.addRaw(ink.markup());
}

double sign(Facing facing) {
    return facing == Facing::Left ? -1 : 1;
}

}  // namespace

Size poseSize(const Figure& figure) {
    const BodyPlan& plan = planOf(figure);
    const double scale = plan.fixedSize ? 1 : figure.scale;
    return {2 * std::ceil(plan.reach.w * scale / 2), std::ceil(plan.reach.h * scale) + plan.margin};
}

void paintPose(Canvas& canvas, const Figure& figure, const Motion& motion, Box box, Facing facing) {
    const BodyPlan& plan = planOf(figure);
    const Size size = poseSize(figure);
    const double fit = std::min(box.w / size.w, box.h / size.h);
    paintAt(canvas, figure, motion,
            {.x = box.x + box.w / 2,
             .y = box.y + box.h - plan.margin * fit,
             .scale = fit * plan.zoom * figure.scale,
             .stretchX = sign(facing)});
}

void paintFace(Canvas& canvas, const Figure& figure, const Motion& motion, Box box, Facing facing) {
    const Box& face = planOf(figure).face;
    const double zoom = std::min(box.w / face.w, box.h / face.h);
    paintAt(canvas, figure, motion,
            {.x = box.x + box.w / 2 - sign(facing) * zoom * (face.x + face.w / 2),
             .y = box.y + box.h / 2 - zoom * (face.y + face.h / 2),
             .scale = zoom,
             .stretchX = sign(facing)});
}

}  // namespace brimhold::content::figures
