/*
 * Draws the icons of weapons, armour and jewels from fixed outlines around the origin. drawGear
 * finds the drawing for a glyph and turns the rank into a Make, so the drawings themselves never
 * see the rank. Later shapes cover earlier ones, which makes the order of calls part of each
 * picture. What ink.at returns holds a placement for as long as it lives, so it is kept in a named
 * variable and its scope decides which shapes are moved, turned or scaled.
 */
#include "tools/content/figures/gear.h"

#include <algorithm>
#include <array>
#include <map>

#include "tools/content/figures/parts/parts.h"

namespace brimhold::content::figures {
namespace {

// What may vary within a drawing. The material is the caller's colour; the other three follow from
// the rank.
struct Make {
    Colour material;
    Colour fittings;
    Colour gem;
    bool ornate;
};

// Weapons lie along the diagonal.
constexpr Place kSlanted{.turn = 45};

void drawGem(Ink& ink, const Make& make, double x, double y, double radius) {
    ink.oval(x, y, radius, radius, make.gem, Finish::Metal);
}

// Grip, pommel and cross-guard in one, where y is the height of the guard and size scales them
// together. The grip is drawn before the guard, which covers its upper end.
void drawGuard(Ink& ink, const Make& make, double y, double size) {
    const auto guard = ink.at({.y = y, .scale = size});
    ink.limb("M0 2V17", 6.5, kLeather);
    ink.oval(0, 19, 4.5, 4.5, make.fittings, Finish::Metal);
    ink.shape(make.ornate ? "M-19-11Q-12-2-5-5L0-10L5-5Q12-2 19-11Q19 4 5 4L0 8L-5 4Q-19 4-19-11Z"
                          : "M-15-4H15V3H-15Z",
              make.fittings, Finish::Metal);
    drawGem(ink, make, 0, -0.5, 3.4);
}

void drawSword(Ink& ink, const Make& make) {
    const auto slanted = ink.at(kSlanted);
    ink.shape(make.ornate ? "M-6 18L-10 6L-7 2L-9-30L0-46L9-30L7 2L10 6L6 18Z"
                          : "M-7 18V-33L0-45L7-33V18Z",
              make.material, Finish::Soft);
    // The light covers only one half, from x -6 to 0, so that the blade shows a ridge along its
    // middle.
    ink.flat("M0 16V-43L-6-31V16Z", kPaper, 0.55);
    // The blade ends at y 18 as well, so the guard hides its blunt end; the two numbers belong
    // together.
    drawGuard(ink, make, 18, 1);
}

void drawDagger(Ink& ink, const Make& make) {
    const auto slanted = ink.at(kSlanted);
    ink.shape("M-7 12Q-13-16 5-41Q13-14 7 12Z", make.material, Finish::Soft);
    ink.flat("M0 10Q-2-14 4-38Q-11-15-6 10Z", kPaper, 0.55);
    // At 0.92 the plain cross-bar is 27.6 wide instead of 30.
    drawGuard(ink, make, 12, 0.92);
}

void drawMace(Ink& ink, const Make& make) {
    const auto slanted = ink.at(kSlanted);
    ink.limb("M0 36V-8", 7, kWood);
    ink.oval(0, 37, 5, 5, make.fittings, Finish::Metal);
    ink.shape(
        "M0-42L5-31L16-34L13-23L22-18L13-12L15-2L0-6L-15-2L-13-12L-22-18L-13-23L-16-34L-5-31Z",
        make.fittings);
    // The ball has a radius of 14 and the flanges behind it reach about 22 to 24 from its centre,
    // so only their points show.
    ink.oval(0, -18, 14, 14, make.material, Finish::Metal);
    drawGem(ink, make, 0, -18, 4);
}

void drawStaff(Ink& ink, const Make& make) {
    const auto slanted = ink.at(kSlanted);
    ink.limb("M0 40V-8", 6.5, kWood);
    ink.limb("M-3 8H3M-3 38H3", 5, make.fittings);
    ink.shape("M0-2Q-22-10-15-34Q-12-14 0-14Q12-14 15-34Q22-10 0-2Z", make.fittings, Finish::Metal);
    // From rank 2 on the head is a crystal, below that a ball, both in the colour of the material.
    // drawCrystal takes no position, so the placement has to move it.
    if (make.ornate) {
        const auto tip = ink.at({.y = -22, .scale = 0.95});
        drawCrystal(ink, make.material);
    } else {
        ink.oval(0, -24, 11, 11, make.material, Finish::Metal);
    }
}

void drawShield(Ink& ink, const Make& make) {
    constexpr std::string_view kFace = "M0-32Q14-24 27-27Q30 16 0 33Q-30 16-27-27Q-14-24 0-32Z";
    ink.shape(kFace, make.fittings, Finish::Metal);
    // The same outline at 0.8 leaves a rim of the first one visible. The placement lasts to the
    // end of the function, so the emblem and the gem shrink too: the gem's radius of 6 becomes
    // 4.8.
    const auto field = ink.at({.scale = 0.8});
    ink.shape(kFace, make.material);
    ink.shape(make.ornate ? "M0-24L6-8L20-14L12 0L6 6L0 24L-6 6L-12 0L-20-14L-6-8Z"
                          : "M-4-28H4V-7H26V1H4V29H-4V1H-26V-7H-4Z",
              make.fittings);
    drawGem(ink, make, 0, -2, 6);
}

void drawHelm(Ink& ink, const Make& make) {
    // The horns come first, so that the helm covers their roots.
    if (make.ornate) {
        ink.shape("M-20-2Q-38-10-31-32Q-28-16-16-14ZM20-2Q38-10 31-32Q28-16 16-14Z", kIvory);
    }
    ink.shape("M-24 0Q-24-28 0-28Q24-28 24 0L26 22L8 31V20H-8V31L-26 22Z", make.material,
              Finish::Metal);
    ink.flat("M-18-1L0 4L18-1V7L7 10V21H-7V10L-18 7Z", kInk);
    // Drawn after the dark opening, this strip runs down over the nose and splits the slit into
    // two eyes.
    ink.shape("M-4-29H4V10L0 15L-4 10Z", make.fittings, Finish::Metal);
    drawGem(ink, make, 0, -9, 4);
}

// Strap and buckle are drawn around 0 and moved down together, to 14 on the plate and 11 on the
// jerkin.
void drawBelt(Ink& ink, const Make& make, double y) {
    const auto belt = ink.at({.y = y});
    ink.shape("M-17-3H17V4H-17Z", kLeather);
    ink.shape("M-5-5H5V6H-5Z", make.fittings, Finish::Metal);
}

void drawPlate(Ink& ink, const Make& make) {
    ink.shape("M-16 12H16L22 28Q0 34-22 28Z", shaded(make.material, 0.2), Finish::Metal);
    ink.shape("M-20-24L-9-27Q0-18 9-27L20-24Q25-2 15 14H-15Q-25-2-20-24Z", make.material,
              Finish::Metal);
    ink.line("M0-20V10M-16-4Q-8 2 0-4Q8 2 16-4", 1.4, kInk, 0.4);
    ink.shape("M-14-26Q-34-30-33-6L-19-9ZM14-26Q34-30 33-6L19-9Z", make.fittings, Finish::Metal);
    // The chest ends at y 14 and the skirt behind it starts at 12; the belt hides this seam.
    drawBelt(ink, make, 14);
    drawGem(ink, make, 0, -10, 4);
}

void drawJerkin(Ink& ink, const Make& make) {
    // The sleeves come first, so that the vest covers where they join it.
    ink.shape("M-18-24L-32-10L-23-1L-16-8ZM18-24L32-10L23-1L16-8Z", kWood);
    ink.shape("M-20-24L-9-28L0-16L9-28L20-24L16 10L22 29L5 26L0 31L-5 26L-22 29L-16 10Z",
              make.material);
    ink.line("M-5-12L5-5L-5 2M5-12L-5-5L5 2", 1.8, kIvory);
    drawBelt(ink, make, 11);
}

void drawRobe(Ink& ink, const Make& make) {
    ink.shape("M-14-26Q-28-18-33 6L-21 11L-12-6ZM14-26Q28-18 33 6L21 11L12-6Z",
              shaded(make.material, 0.15));
    ink.shape("M-15-27H15Q13 0 24 29Q0 35-24 29Q-13 0-15-27Z", make.material);
    ink.line("M-21 27Q0 32 21 27M0-16V29M-13-2H13", 3.2, make.fittings);
    // The collar must follow the trim: its point reaches y -13 and hides the top of the middle
    // line, which starts at -16.
    ink.shape("M-18-27Q0-35 18-27L0-13Z", make.fittings);
    drawGem(ink, make, 0, -16, 3.6);
}

void drawHood(Ink& ink, const Make& make) {
    ink.shape("M-20 12L-31 27Q0 36 31 27L20 12Z", shaded(make.material, 0.2));
    ink.shape("M0-32Q24-22 26 4Q24 20 0 25Q-24 20-26 4Q-24-22 0-32Z", make.material);
    // The trim on the next line follows the same path, so both strings must change together.
    ink.flat("M0-16Q16-6 16 6Q12 16 0 19Q-12 16-16 6Q-16-6 0-16Z", kInk);
    ink.line("M0-16Q16-6 16 6Q12 16 0 19Q-12 16-16 6Q-16-6 0-16Z", 2.2, make.fittings);
    drawGem(ink, make, 0, 24, 4);
}

void drawPointedHat(Ink& ink, const Make& make) {
    ink.oval(0, 17, 33, 11, shaded(make.material, 0.15));
    ink.shape("M-19 14Q-14-16 2-30Q20-33 29-16Q20-20 13-18Q14-2 19 14Q0 22-19 14Z", make.material);
    // The band repeats the lower edge of the cone, from (19, 14) back to (-19, 14), so that the
    // two end flush.
    ink.shape("M-19 14L-17 6Q0 13 17 6L19 14Q0 22-19 14Z", make.fittings, Finish::Metal);
    drawGem(ink, make, 0, 14, 4.5);
}

// Draws the same foot twice. The one further up and to the right comes first and so lies behind
// the other. Each placement ends with its turn of the loop, so the second doesn't add to the
// first.
template <class Draw>
void drawPair(Ink& ink, Draw draw) {
    for (const Place& place : {Place{.x = 7, .y = -4}, Place{.x = -10, .y = 3}}) {
        const auto foot = ink.at(place);
        draw();
    }
}

void drawBoots(Ink& ink, const Make& make, Finish finish) {
    drawPair(ink, [&] {
        ink.shape("M-14-22H7L6 6Q24 10 24 24H-15Q-11 4-14-22Z", make.material, finish);
        ink.shape("M-15 22H25V27H-15Z", kLeather);
        // Only metal boots take their cuff from the fittings; on leather ones the rank shows in
        // the strap alone.
        ink.shape("M-17-26H10L9-15H-16Z", finish == Finish::Metal ? make.fittings : kWood, finish);
        ink.line("M-12 4H6", 3, make.fittings);
    });
}

void drawShoes(Ink& ink, const Make& make) {
    drawPair(ink, [&] {
        ink.shape("M-18-8Q-8-2 0-10Q8 6 18 4Q23 2 23-5Q32 18 6 20H-18Q-22 6-18-8Z", make.material);
        ink.line("M-18-6Q-8 0 0-8M-17 19H8", 3, make.fittings);
        // The gem sits on the tip of the curled toe, which the outline puts at (23, -5).
        drawGem(ink, make, 23, -6, 3.4);
    });
}

void drawRing(Ink& ink, const Make& make) {
    // The band's top lies at 10 - 18 = -8, behind the stone, which reaches down to -4.
    ink.limb(ovalPath(0, 10, 19, 18), 8, make.fittings);
    ink.shape("M-15-22L-8-30H8L15-22L9-4H-9Z", make.material, Finish::Metal);
    ink.line("M-14-21H14M-6-21L-3-5M6-21L3-5", 1.2, kPaper, 0.6);
}

void drawPendant(Ink& ink, const Make& make) {
    ink.limb("M0 0Q-28-14-19-27Q0-35 19-27Q28-14 0 0", 4.5, make.fittings);
    ink.shape("M0-6Q20 4 15 20L0 33L-15 20Q-20 4 0-6Z", make.fittings, Finish::Metal);
    ink.oval(0, 13, 9.5, 11.5, make.material, Finish::Metal);
}

// A cut stone: the outline, and the same outline smaller as its table.
void drawJewel(Ink& ink, const Make& make, std::string_view outline, std::string_view facets) {
    ink.shape(outline, shaded(make.material, 0.08), Finish::Metal);
    // The lines may cross the whole stone, but the table painted next hides their middle and
    // leaves them on the rim.
    ink.line(facets, 1.3, kPaper, 0.55);
    {
        // The inner braces end the scaling before the sparkle, which keeps its full size and
        // place.
        const auto table = ink.at({.scale = 0.55});
        ink.flat(outline, lit(make.material, 0.3));
        ink.line(outline, 2.4, kPaper, 0.7);
    }
    ink.sparkle(9, -11, 9, kPaper);
}

// Lambdas without captures turn into plain function pointers, so boots and jewels, which need more
// arguments, fit into the same map.
const std::map<std::string, void (*)(Ink&, const Make&)> kDrawings{
    {"broadsword", drawSword},
    {"plain-dagger", drawDagger},
    {"flanged-mace", drawMace},
    {"wizard-staff", drawStaff},
    {"bordered-shield", drawShield},
    {"visored-helm", drawHelm},
    {"breastplate", drawPlate},
    {"leather-armor", drawJerkin},
    {"robe", drawRobe},
    {"hood", drawHood},
    {"pointy-hat", drawPointedHat},
    {"slippers", drawShoes},
    {"diamond-ring", drawRing},
    {"gem-pendant", drawPendant},
    {"metal-boot", [](Ink& ink, const Make& make) { drawBoots(ink, make, Finish::Metal); }},
    {"leather-boot", [](Ink& ink, const Make& make) { drawBoots(ink, make, Finish::Matte); }},
    {"round-star",
     [](Ink& ink, const Make& make) {
         // The facets run from the middle to the five tips of the outline, so a change to one
         // string needs the same change in the other.
         drawJewel(ink, make, "M0-30L10-12L30-8L16 7L19 28L0 19L-19 28L-16 7L-30-8L-10-12Z",
                   "M0 0V-30M0 0L30-8M0 0L19 28M0 0L-19 28M0 0L-30-8");
     }},
    {"emerald",
     [](Ink& ink, const Make& make) {
         // Each of the four lines joins two opposite corners of the eight.
         drawJewel(ink, make, "M-14-28H14L22-20V20L14 28H-14L-22 20V-20Z",
                   "M-14-28L14 28M14-28L-14 28M22-20L-22 20M22 20L-22-20");
     }},
    {"moebius-triangle",
     [](Ink& ink, const Make& make) {
         // The lines end in the middle of the blunted corners: (28, 20) lies halfway between (30,
         // 17) and (26, 23).
         drawJewel(ink, make, "M-4-29H4L30 17L26 23H-26L-30 17Z", "M0 0V-29M0 0L28 20M0 0L-28 20");
     }},
    {"crystal-ball",
     [](Ink& ink, const Make& make) {
         // A point at (18, 18) is about 25.5 from the middle, so the diagonals end just inside the
         // radius of 26.
         drawJewel(ink, make, ovalPath(0, 0, 26, 26),
                   "M0-26V26M-26 0H26M-18-18L18 18M18-18L-18 18");
     }},
};

}  // namespace

bool drawGear(Ink& ink, const std::string& glyph, const Colour& material, int rank) {
    static const std::array<Colour, 4> kGems{"#8fa0b8", "#4ac87a", "#3fa8f0", "#f0405a"};
    const auto found = kDrawings.find(glyph);
    if (found == kDrawings.end()) {
        // Nothing has been drawn at this point, so the caller can still draw something else.
        return false;
    }
    // Rank 0 has shaded steel fittings, rank 1 gold ones, and from rank 2 on the shapes are ornate
    // too. The index of the gem is clamped, so rank 5 takes the last colour and rank -1 the first.
    found->second(ink, {.material = material,
                        .fittings = rank > 0 ? kGold : shaded(kSteel, 0.15),
                        .gem = kGems[std::clamp<int>(rank, 0, kGems.size() - 1)],
                        .ornate = rank > 1});
    return true;
}

}  // namespace brimhold::content::figures
