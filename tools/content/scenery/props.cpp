// The things that stand in a scene, each drawn around the spot that it stands on.
#include <stdexcept>

#include "tools/content/figures/parts/parts.h"
#include "tools/content/scenery/scene.h"

namespace brimhold::content::scenery {
namespace {

using figures::kGold;
using figures::kInk;
using figures::kIvory;
using figures::kPaper;
using figures::kSteel;
using figures::kWood;
using figures::ovalPath;
using figures::Place;

void drawFoliage(Ink& ink, const Colour& leaf, const Place& place) {
    const auto clump = ink.at(place);
    ink.shape(
        "M-44 14Q-62 4-48-14Q-50-36-26-35Q-14-54 8-42Q32-50 38-26Q60-18 48 4Q50 24 26 23Q10 36-8 "
        "26Q-32 34-44 14Z",
        leaf);
    ink.line("M4-28q8-6 14 2M22-10q8-5 12 3M-16-14q7-6 13 1", 3, lit(leaf, 0.4), 0.7);
}

void drawOak(Ink& ink, const Biome& biome) {
    ink.shape("M-26 2Q-10-10-12-70L-34-110L-22-114L-2-88L18-118L28-110L12-70Q10-12 28 2Z",
              shaded(kWood, 0.15));
    // The side clumps come first and darker. The bright crown, larger by a fifth, then overlaps
    // both.
    drawFoliage(ink, shaded(biome.leaf, 0.2), {.x = -42, .y = -118});
    drawFoliage(ink, shaded(biome.leaf, 0.08), {.x = 44, .y = -122});
    drawFoliage(ink, biome.leaf, {.y = -160, .scale = 1.2});
}

void drawBush(Ink& ink, const Biome& biome) {
    drawFoliage(ink, shaded(biome.leaf, 0.15), {.x = -26, .y = -24});
    drawFoliage(ink, biome.leaf, {.x = 30, .y = -16, .scale = 0.75});
}

void drawConifer(Ink& ink, const Biome& biome, bool snowy) {
    ink.shape("M-9 2L-7-40H7L9 2Z", shaded(kWood, 0.25));
    // From the lowest tier up, y is -28, -70, -112 and -154, and the scale falls from 1 to 0.49.
    // Each tier covers the tip of the one below and is a little lighter.
    for (int tier = 0; tier < 4; ++tier) {
        // With -28.0 the sum is a double; braces would reject an integer variable for a double
        // member.
        const auto boughs = ink.at({.y = -28.0 - tier * 42, .scale = 1 - tier * 0.17});
        ink.shape("M0-92Q-24-36-64-4L-40-6L-34 4L-14-3L0 7L14-3L34 4L40-6L64-4Q24-36 0-92Z",
                  shaded(biome.leaf, 0.24 - tier * 0.08));
        if (snowy) {
            ink.flat("M0-93Q-18-50-46-20L-24-27L-14-16L0-28L16-17L24-28L46-20Q18-50 0-93Z",
                     "#f2f8ff");
        }
    }
}

void drawDeadTree(Ink& ink, const Biome& biome) {
    ink.shape(
        "M-30 "
        "2Q-8-14-14-64Q-18-92-44-108L-78-112L-50-118L-58-150L-38-120Q-16-112-6-96Q0-130-12-160L-26-"
        "184L-4-166"
        "L8-204L8-156Q16-124 12-104Q34-116 42-140L44-170L52-142L80-150L52-130Q42-98 14-78Q8-20 32 "
        "2Z",
        shaded(mix(biome.rock, kWood, 0.4), 0.4));
}

void drawPalm(Ink& ink, const Biome& biome) {
    ink.shape("M-12 2Q-10-90 22-166L32-162Q8-90 12 2Z", lit(kWood, 0.15));
    ink.line("M-10-24H10M-8-52H11M-3-82H14M4-110H19M12-138H25", 2, kInk, 0.25);
    // A stretch of -1 mirrors the three fronds, which makes six. The one turned by 26 goes first
    // and darker, so it lies behind the others of its side.
    for (const double side : {-1.0, 1.0}) {
        const auto crown = ink.at({.x = 27, .y = -166, .stretchX = side});
        for (const double turn : {26.0, -46.0, -8.0}) {
            const auto frond = ink.at({.turn = turn});
            ink.shape("M0 0Q46-40 92 14L72 4L68 12L56-1L48 8L38-4L28 5Z",
                      shaded(biome.leaf, turn > 0 ? 0.25 : 0));
        }
    }
}

void drawCactus(Ink& ink, const Biome& biome) {
    // The arms start on the middle line, and the trunk painted after them hides the joints.
    ink.limb("M0-52H-24Q-36-52-36-66V-92M0-72H24Q35-72 35-86V-112", 20, biome.leaf);
    ink.shape("M-15 2V-132Q0-156 15-132V2Z", biome.leaf);
    ink.line("M-5-4V-132M6-4V-132", 1.5, kInk, 0.22);
}

void drawMushroom(Ink& ink, const Biome& biome) {
    ink.glow(0, -96, 100, biome.light, 0.35);
    ink.shape("M-22 2Q-6-50-14-112H14Q12-50 24 2Z", mix(kIvory, biome.air, 0.3));
    ink.oval(0, -110, 68, 13, biome.light, Finish::Soft);
    ink.shape("M-76-110Q-68-176 0-178Q68-176 76-110Q0-128-76-110Z",
              mix(biome.light, "#a8307a", 0.8));
    ink.flat(ovalPath(-36, -140, 13, 9) + ovalPath(8, -158, 14, 8) + ovalPath(44, -136, 10, 8),
             lit(biome.light, 0.6));
}

void drawRock(Ink& ink, const Biome& biome) {
    ink.shape("M-62 2L-54-42L-22-74L18-68L46-34L52 2Z", biome.rock);
    ink.flat("M-21-72L17-66L44-34L6-42Z", kPaper, 0.2);
    ink.shape("M22 6L32-22L58-28L76-8L74 6Z", lit(biome.rock, 0.08));
}

void drawCrystals(Ink& ink, const Biome& biome) {
    ink.glow(0, -50, 110, biome.light, 0.45);
    // The members of Place stand here in the order x, y, turn, scale. The tallest crystal comes
    // last, in front of the others, and the rock after the loop hides the feet, which end near y =
    // 0.
    for (const Place& place :
         {Place{-32, -22, -26, 2.4}, Place{34, -18, 28, 2}, Place{0, -40, 3, 4}}) {
        const auto crystal = ink.at(place);
        ink.flat("M0-25L9-13L7 10H-7L-9-13Z", shaded(biome.light, 0.15));
        ink.flat("M0-25L9-13L7 10H1L2-11Z", lit(biome.light, 0.55));
        ink.flat("M-9-13L-3-10L-2 10H-7Z", shaded(biome.light, 0.45));
    }
    ink.shape("M-52 6L-40-10L-14-4L8-12L42-6L52 6Z", biome.rock);
}

void drawShaft(Ink& ink, const Biome& biome, double height) {
    // Stretched in height alone, so the shaft keeps its width of 44. The frame ends with the
    // function, and a plinth drawn afterwards is not stretched.
    const auto stretched = ink.at({.stretchY = height / 100});
    ink.flat("M-22 0V-100H22V0Z", biome.rock);
    ink.flat("M-22 0V-100H-9V0ZM-2 0V-100H1V0ZM19 0V-100H22V0Z", kInk, 0.25);
    ink.flat("M7 0V-100H14V0Z", kPaper, 0.2);
}

void drawPlinth(Ink& ink, const Biome& biome) {
    ink.shape("M-27-14V-26H27V-14Z", lit(biome.rock, 0.12));
    ink.shape("M-34 2V-14H34V2Z", biome.rock);
}

void drawColumn(Ink& ink, const Biome& biome) {
    // The shaft goes on above the capital, whose top is at -254. At the scale that paintHall uses,
    // horizon / 290, its 310 units pass the top of the picture for any horizon over about 116
    // pixels.
    drawShaft(ink, biome, 310);
    drawPlinth(ink, biome);
    ink.shape("M-24-236L-33-254H33L24-236Z", lit(biome.rock, 0.12));
}

void drawRuin(Ink& ink, const Biome& biome) {
    drawShaft(ink, biome, 130);
    // The broken end starts 2 units below the top of the shaft, so no seam shows.
    ink.shape("M-22-128V-150L-8-164L0-148L12-154L22-138V-128Z", biome.rock);
    drawPlinth(ink, biome);
    ink.line("M-21-118Q10-104 20-84M-21-70Q0-62 20-42", 5, biome.leaf, 0.9);
}

void drawObelisk(Ink& ink, const Biome& biome) {
    // The foot at -20 vanishes behind the plinth, which reaches up to -26 and therefore has to
    // come later.
    ink.shape("M-24-20L-16-166L0-192L16-166L24-20Z", biome.rock);
    drawPlinth(ink, biome);
    ink.glow(0, -110, 56, biome.light, 0.45);
    ink.line("M0-150L7-138L0-126L-7-138ZM-7-112H7M0-112V-92M-7-80L7-70L-7-58", 3,
             lit(biome.light, 0.4));
}

void drawGrave(Ink& ink, const Biome& biome) {
    ink.shape("M22 0L28-62L10-64L11-78L29-76L31-96L45-95L43-75L60-73L59-59L42-61L38 0Z",
              shaded(biome.rock, 0.1));
    ink.shape("M-44 4L-48-48Q-26-80 2-52L6 4Z", lit(biome.rock, 0.1));
    ink.line("M-34-42L-10-44M-33-30L-10-32M-32-18L-18-19", 2.5, kInk, 0.35);
}

void drawTent(Ink& ink, const Biome& biome) {
    // Poles first: the canvas hides them up to its tip at -116, and the crossed ends stick out
    // above.
    ink.limb("M-14-138L6-104M14-138L-6-104", 6, kWood);
    ink.shape("M-88 2Q-36-44 0-116Q36-44 88 2Z", mix(kIvory, kWood, 0.5));
    ink.flat("M-36-58L-24-74L-12-60L0-76L12-60L24-74L36-58L24-62L12-48L0-62L-12-48L-24-62Z",
             "#b8322c");
    ink.flat("M-20 2Q-4-20 4-46Q12-20 30 2Z", kInk, 0.85);
    ink.glow(5, -8, 26, biome.light, 0.7);
}

void drawStakes(Ink& ink, const Biome& /*biome*/) {
    // `i * i % 3` is 0 for -3, 0 and 3, and 1 for the other four, whose stakes are therefore 0.88
    // as tall. Place and lean grow from the middle: the last stake stands at 69 and turns by 6.
    for (int i = -3; i <= 3; ++i) {
        const auto stake =
            ink.at({.x = i * 23.0, .turn = i * 2.0, .stretchY = 1 - i * i % 3 * 0.12});
        ink.shape("M-12 2V-104L0-130L12-104V2Z", kWood);
    }
    ink.limb("M-84-48H84", 8, shaded(kWood));
}

// `y` is the middle of the glow and the origin of the flame. The glow is painted before the frame
// is set, so it multiplies its radius by `size` itself, while the flame gets its scale from the
// frame.
void drawFire(Ink& ink, const Biome& biome, double y, double size) {
    ink.glow(0, y, 70 * size, biome.light, 0.45);
    const auto fire = ink.at({.y = y, .scale = size});
    figures::drawFlame(ink, biome.light);
}

// Unlike a prop that stands on its spot, this one hangs around it, with the holder reaching down
// to 24. paintHall accordingly puts it up on the wall.
void drawTorch(Ink& ink, const Biome& biome) {
    drawFire(ink, biome, -18, 1.1);
    ink.shape("M-12-10H12L5 2L2 24H-2L-5 2Z", shaded(kSteel, 0.65), Finish::Metal);
}

void drawBrazier(Ink& ink, const Biome& biome) {
    drawFire(ink, biome, -90, 2);
    drawShaft(ink, biome, 60);
    drawPlinth(ink, biome);
    // The bowl spans from -80 to -54 and comes last, so it covers the upper end of the shaft at
    // -60.
    ink.shape("M-38-80H38Q32-54 0-54Q-32-54-38-80Z", shaded(kGold, 0.3), Finish::Metal);
}

void drawBanner(Ink& ink, const Biome& biome) {
    ink.limb("M0 0V-196M-34-178H34", 6, shaded(kGold, 0.3));
    ink.shape("M-29-178H29V-66L0-88L-29-66Z", biome.leaf);
    ink.line("M-23-172V-79L0-96L23-79V-172", 2, kGold);
    ink.flat("M0-158L5-141L17-135L5-129L0-110L-5-129L-17-135L-5-141Z", kGold);
}

void drawTower(Ink& ink, const Biome& biome) {
    ink.shape("M-34 2L-29-120H29L34 2Z", biome.rock);
    ink.shape("M-29-112L-38-124V-140H38V-124L29-112Z", lit(biome.rock, 0.1));
    ink.shape("M-44-140Q-14-166 0-212Q14-166 44-140Z", mix(biome.sky, "#a8323c", 0.55));
    ink.line("M-26-30h16M8-50h18M-22-100h14M4-16h14", 2, kInk, 0.2);
    ink.glow(0, -76, 26, biome.light, 0.5);
    ink.flat("M-7-62V-82Q0-94 7-82V-62Z", lit(biome.light, 0.4));
}

void drawGate(Ink& ink, const Biome& biome) {
    ink.shape("M-72 2V-142H-50V-126H-30V-142H-10V-126H10V-142H30V-126H50V-142H72V2Z", biome.rock);
    ink.shape("M-46 2V-62Q-44-104 0-108Q44-104 46-62V2Z", shaded(kWood, 0.35));
    ink.line("M0 0V-106M-23 0V-100M23 0V-100M-45-28H45M-45-66H45", 3, kInk, 0.5);
}

void drawCastle(Ink& ink, const Biome& biome) {
    // Five towers, a wall and a gate, from back to front. The wall rises to -58 and hides the feet
    // of the three keeps at -40 and -24, while the corner towers and the gate stand before it.
    for (const Place& place :
         {Place{-46, -40, 0, 0.72}, Place{50, -40, 0, 0.8}, Place{0, -24, 0, 1}}) {
        const auto keep = ink.at(place);
        drawTower(ink, biome);
    }
    ink.shape("M-130 2V-58H130V2Z", shaded(biome.rock, 0.08));
    for (const double x : {-130.0, 130.0}) {
        const auto corner = ink.at({.x = x, .scale = 0.66});
        drawTower(ink, biome);
    }
    const auto gate = ink.at({.scale = 0.56});
    drawGate(ink, biome);
}

void drawSpire(Ink& ink, const Biome& biome) {
    ink.glow(0, -200, 110, biome.light, 0.6);
    for (int storey = 0; storey < 5; ++storey) {
        // A storey is 44 units tall and the step is 39, so each covers the top 5 of the one below.
        // The width shrinks to 0.44 but the height does not; the last storey ends at -198, below
        // the beacon at -212.
        const auto level = ink.at({.y = -storey * 39.0, .stretchX = 1 - storey * 0.14});
        ink.shape("M-54 2L-49-34L-58-42H58L49-34L54 2Z", biome.rock);
        ink.flat("M-32-8v-14q5-8 10 0v14ZM-5-8v-14q5-8 10 0v14ZM22-8v-14q5-8 10 0v14Z",
                 lit(biome.light, 0.4));
    }
    const auto beacon = ink.at({.y = -212, .scale = 1.2});
    figures::drawCrystal(ink, biome.light);
}

void drawTemple(Ink& ink, const Biome& biome) {
    ink.shape("M-130-20V-140H130V-20Z", shaded(biome.rock, 0.6));
    ink.glow(0, -70, 80, biome.light, 0.9);
    // Columns of a side are 43 apart, but the middle gap is 78 and leaves the glowing doorway
    // open. They run from -20 to -140. The roof reaches down to -134 and the steps up to -22, and
    // both are painted later to hide the ends.
    for (const double x : {-125.0, -82.0, -39.0, 39.0, 82.0, 125.0}) {
        const auto column = ink.at({.x = x, .y = -20, .stretchX = 0.55});
        drawShaft(ink, biome, 120);
    }
    ink.shape("M-152-134V-152L0-204L152-152V-134Z", lit(biome.rock, 0.1));
    ink.flat("M-100-154L0-190L100-154Z", kInk, 0.22);
    ink.oval(0, -168, 10, 10, biome.light, Finish::Metal);
    ink.shape("M-176 2V-10H-160V-22H160V-10H176V2Z", biome.rock);
}

void drawPyramids(Ink& ink, const Biome& biome) {
    // The empty Place puts the great pyramid at the origin. It comes last and so stands in front
    // of the two small ones.
    for (const Place& place : {Place{-210, 0, 0, 0.55}, Place{200, 0, 0, 0.42}, Place{}}) {
        const auto pyramid = ink.at(place);
        ink.flat("M-190 2L0-176L190 2Z", lit(biome.rock, 0.2));
        ink.flat("M-190 2L0-176L-50 2Z", shaded(biome.rock, 0.3));
        ink.line("M-150-35H150M-112-70H112M-75-105H75", 1.5, kInk, 0.18);
        ink.flat("M-36-142L0-176L36-142Z", kGold);
    }
}

void drawWreck(Ink& ink, const Biome& /*biome*/) {
    // One frame tilts the whole ship, so its parts keep together. Masts and sail come before the
    // hull, which hides the feet of the masts.
    const auto listing = ink.at({.y = -6, .turn = -9});
    ink.limb("M10-40V-200M-44-172H62M-80-40V-130", 7, shaded(kWood));
    ink.shape("M-40-170H58Q70-130 56-92L40-110L28-84L10-112L-12-90L-20-116L-38-102Q-28-136-40-170Z",
              shaded(kIvory, 0.2));
    ink.shape("M-140-76H-84L-78-50H90L160-80Q130-4 80 14H-110Z", shaded(kWood, 0.25));
    ink.line("M-126-34H128M-118-12H108", 2, kInk, 0.35);
    ink.flat("M10 0L22-36L38-24L54-40L62 2Z", kInk, 0.8);
}

void drawPeak(Ink& ink, const Biome& biome, bool snowy) {
    ink.shape("M-86 0L-46-70L-34-62L0-140L30-84L42-90L86 0Q0 14-86 0Z", lit(biome.rock, 0.2));
    ink.flat("M0-140L30-84L42-90L86 0Q50 6 20 7L4-44L14-72Z", kInk, 0.28);
    if (snowy) {
        ink.flat("M0-141L-24-86L-8-96L2-80L13-98L27-89Z", "#f2f8ff");
    }
}

void drawVolcano(Ink& ink, const Biome& biome) {
    ink.glow(0, -108, 44, biome.light, 0.7);
    ink.shape("M-90 0Q-40-40-22-104H22Q40-40 90 0Q0 14-90 0Z", lit(biome.rock, 0.15));
    ink.flat("M-22-104L-20-80L-10-90L-6-48L4-84L14-68L22-104Z", biome.light);
    ink.dot(0, -104, 22, 6, lit(biome.light, 0.5));
}

// The origin is the turf, and the rock hangs 110 units below it, so paintIsles places an isle by
// its surface. The crystals on top are the full prop at half size.
void drawIsle(Ink& ink, const Biome& biome) {
    ink.shape("M-90 0L-62 44L-40 40L-8 110L22 52L44 62L90 0Z", biome.rock);
    ink.oval(0, 0, 92, 13, biome.ground);
    const auto top = ink.at({.scale = 0.5});
    drawCrystals(ink, biome);
}

void drawFurnace(Ink& ink, const Biome& biome) {
    ink.shape("M-60 2V-96L-30-134V-210H30V-134L60-96V2Z", biome.rock);
    ink.shape("M-40-14V-58Q0-112 40-58V-14Z", "#a82a14", Finish::Soft);
    drawFire(ink, biome, -34, 2.1);
}

void drawAnvil(Ink& ink, const Biome& /*biome*/) {
    ink.shape("M-40 2L-34-40H34L40 2Z", kWood);
    ink.shape("M-30-40Q-10-54-20-66L-46-72V-90H76Q56-68 20-66Q10-54 30-40Z", shaded(kSteel, 0.45),
              Finish::Metal);
}

void drawNest(Ink& ink, const Biome& biome) {
    ink.glow(0, -46, 90, biome.light, 0.4);
    for (const auto& [x, shell] :
         {std::pair{-32.0, biome.leaf}, {34.0, Colour("#5aa8e8")}, {0.0, biome.light}}) {
        // The outer eggs turn by a third of their x, about 11 either way. The middle one is
        // upright, larger and painted last. Comparing with 0 is exact, as x comes straight from
        // the list.
        const auto egg = ink.at({.x = x, .y = -14, .turn = x / 3, .scale = x == 0 ? 1.1 : 0.85});
        ink.shape("M0-70Q26-62 28-22Q26 2 0 2Q-26 2-28-22Q-26-62 0-70Z", shell, Finish::Metal);
        ink.flat(ovalPath(-10, -36, 6, 5) + ovalPath(10, -22, 5, 4), kPaper, 0.4);
    }
    ink.shape("M-74-26Q0-6 74-26Q66 6 0 6Q-66 6-74-26Z", lit(kWood, 0.2));
    ink.line("M-60-16L-24-2M-30-12L10 0M10-10L50-8M36-2L62-18", 2, kGold, 0.7);
}

void drawWeb(Ink& ink, const Biome& biome) {
    // The rock comes first and carries the web, whose long threads fan out from one knot at (-40,
    // -200).
    drawRock(ink, biome);
    ink.line(
        "M-40-200L-60-40M-40-200L10-70M-40-200L70-100M-40-200L100-170M-46-156Q-34-164-24-158Q-18-"
        "172-4-167Q-6-182 6-190"
        "M-51-112Q-28-126-8-116Q4-142 32-135Q28-166 52-180M-56-72Q-22-90 8-76Q26-114 66-104Q62-150 "
        "96-171",
        1.5, kPaper, 0.55);
}

void drawTuft(Ink& ink, const Biome& biome) {
    ink.flat("M-12 0L-18-13L-7-5L-6-21L0-6L7-18L7-4L17-11L12 0Z",
             shaded(mix(biome.ground, biome.leaf, 0.7), 0.12));
}

void drawFlower(Ink& ink, const Biome& biome) {
    drawTuft(ink, biome);
    ink.flat(ovalPath(-6, -20, 4.5, 4) + ovalPath(10, -15, 3.5, 3), lit(biome.light, 0.45));
    ink.dot(-6, -20, 1.6, 1.6, kGold);
}

void drawPebbles(Ink& ink, const Biome& biome) {
    ink.dot(0, 1, 17, 3, kInk, 0.18);
    ink.shape("M-12 0L-9-7L0-9L6-4V0ZM9 2L11-2H16L17 2Z", mix(biome.rock, biome.ground, 0.5));
}

// The layers name props by these keys, such as "isle", "column" and "gate", so a renamed key has
// to change there too. If a key stood here twice, the map would keep the first entry without a
// warning. The lambdas fix the snow flag; they capture nothing, which lets them convert to plain
// function pointers.
const std::map<std::string, void (*)(Ink&, const Biome&)> kProps{
    {"oak", drawOak},
    {"bush", drawBush},
    {"pine", [](Ink& ink, const Biome& biome) { drawConifer(ink, biome, false); }},
    {"fir", [](Ink& ink, const Biome& biome) { drawConifer(ink, biome, true); }},
    {"deadtree", drawDeadTree},
    {"palm", drawPalm},
    {"cactus", drawCactus},
    {"mushroom", drawMushroom},
    {"rock", drawRock},
    {"crystals", drawCrystals},
    {"column", drawColumn},
    {"ruin", drawRuin},
    {"obelisk", drawObelisk},
    {"grave", drawGrave},
    {"tent", drawTent},
    {"stakes", drawStakes},
    {"torch", drawTorch},
    {"brazier", drawBrazier},
    {"banner", drawBanner},
    {"tower", drawTower},
    {"gate", drawGate},
    {"castle", drawCastle},
    {"spire", drawSpire},
    {"temple", drawTemple},
    {"pyramids", drawPyramids},
    {"wreck", drawWreck},
    {"peak", [](Ink& ink, const Biome& biome) { drawPeak(ink, biome, false); }},
    {"snowpeak", [](Ink& ink, const Biome& biome) { drawPeak(ink, biome, true); }},
    {"volcano", drawVolcano},
    {"isle", drawIsle},
    {"furnace", drawFurnace},
    {"anvil", drawAnvil},
    {"nest", drawNest},
    {"web", drawWeb},
    {"tuft", drawTuft},
    {"flower", drawFlower},
    {"pebbles", drawPebbles},
};

}  // namespace

void drawProp(Ink& ink, const Biome& biome, const std::string& prop) {
    const auto found = kProps.find(prop);
    // An unknown name ends in an exception instead of a gap in the picture, and so does an empty
    // one, as no key is empty.
    if (found == kProps.end()) {
        throw std::runtime_error("there is no prop \"" + prop + "\"");
    }
    found->second(ink, biome);
}

}  // namespace brimhold::content::scenery
