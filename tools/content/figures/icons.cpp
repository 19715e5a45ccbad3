/*
 * Turns the rows of three game tables into catalogue entries, one PNG for each distinct picture
 * name. addIcons walks the tables and picks a painter for each row, while IconList keeps the first
 * row to claim a name and drops later ones, so the order of the walks decides which row wins. The
 * entry carries a function holding the painter and a copy of the icon's settings. Painters work
 * from back to front on a square canvas, and where they use an Ink they add its markup once its
 * groups are closed.
 */
#include "tools/content/figures/icons.h"

#include <algorithm>
#include <set>

#include "standin/tables/table.h"
#include "tools/content/figures/gear.h"

namespace brimhold::content::figures {
namespace {

constexpr double kSide = 78;
constexpr double kMiddle = kSide / 2;
constexpr int kDesignType = 5;
// Items glint once more for every so many levels.
constexpr int kLevelsForGlint = 25;

struct Icon {
    std::string glyph;
    std::string palette;
    int glints = 0;
};

using IconPainter = void (*)(Canvas&, const Icon&);

void paintItem(Canvas& canvas, const Icon& icon) {
    constexpr Place kGlints[]{{.x = 64, .y = 15, .scale = 9},
                              {.x = 13, .y = 58, .scale = 7},
                              {.x = 16, .y = 16, .scale = 5}};
    const Palette palette = canvas.palette(icon.palette);
    // There are only three places for glints, so level 100, which asks for four, still gets three.
    // The halo uses the capped count as well, so its opacity tops out at 0.9.
    const int glints = std::min<int>(icon.glints, std::size(kGlints));
    canvas.add(R"(<circle cx="{0}" cy="{0}" r="{0}" fill="{1}"/>)", kMiddle,
               canvas.radial({{withAlpha(palette.base, 0.3 + 0.2 * glints), 0.3},
                              {withAlpha(palette.base, 0), 1}}));
    Ink ink;
    {
        // This scope must end before the glints are drawn: they are placed in canvas units and
        // would otherwise be moved by another 39. Gear reaches 36 units from the origin, about
        // 35.3 after scaling, which fits the 39 on each side.
        const auto centred = ink.at({.x = kMiddle, .y = kMiddle, .scale = 0.98});
        if (!drawGear(ink, icon.glyph, palette.base, glints)) {
            canvas.icon(icon.glyph, Box::around(kMiddle, kMiddle, 68, 68), palette, 0.9);
        }
    }
    for (int i = 0; i < glints; ++i) {
        ink.sparkle(kGlints[i].x, kGlints[i].y, kGlints[i].scale, palette.light);
    }
    // Added after the fallback glyph, so the glints lie on top whichever way the item was drawn.
    canvas.addRaw(ink.markup());
}

// The thing to be made, sketched on a scroll.
void paintDesign(Canvas& canvas, const Icon& icon) {
    const Palette paper = canvas.palette("parchment");
    Ink ink;
    ink.shape("M14 12H64Q61 40 64 66H14Q17 40 14 12Z", paper.light, Finish::Soft);
    // The rods go on after the sheet to cover its straight top and bottom edges.
    ink.limb("M12 11H66M12 67H66", 9, paper.base);
    canvas.addRaw(ink.markup());
    canvas.group(R"(fill="#2f4a86")",
                 [&] { canvas.shape(icon.glyph, Box::around(kMiddle, kMiddle, 40, 40)); });
}

void paintSkill(Canvas& canvas, const Icon& icon) {
    constexpr int kRays = 10;
    const Palette palette = canvas.palette(icon.palette);
    // The corner radius shrinks with the inset so that nested tiles keep an even border round the
    // corners: an inset of 4 gives a side of 70 and a radius of 7.
    const auto tile = [&](double inset, const std::string& attributes) {
        return fmt::format(R"(<rect x="{0}" y="{0}" width="{1}" height="{1}" rx="{2}" {3}/>)",
                           inset, kSide - 2 * inset, 11 - inset, attributes);
    };
    const auto fill = [](const std::string& paint) { return fmt::format(R"(fill="{}")", paint); };
    canvas.addRaw(tile(0, fill(kOutline)));
    // Each tile hides the middle of the one before, so gold shows only from 1.5 to 4 units in,
    // between two dark lines.
    canvas.addRaw(tile(1.5, fill(canvas.shading(canvas.palette("gold"), 70))));
    canvas.addRaw(tile(4, fill(kOutline)));
    canvas.addRaw(tile(
        5,
        fill(canvas.radial({{palette.base}, {palette.dark, 0.8}, {shaded(palette.dark, 0.35)}}))));
    // The rays are 60 units long to reach the tile's corners, and without this clip they would run
    // across the gold rim.
    canvas.group(
        fmt::format(R"(clip-path="{}" fill="{}")", canvas.clip(tile(5, "")),
                    withAlpha(palette.light, 0.14)),
        [&] {
            for (int ray = 0; ray < kRays; ++ray) {
                canvas.add(
                    R"svg(<path d="M0 0L-9-60H9Z" transform="translate({0} {0})rotate({1})"/>)svg",
                    kMiddle, ray * 360 / kRays);
            }
        });
    canvas.icon(icon.glyph, Box::around(kMiddle, kMiddle, 60, 60),
                {kPaper, palette.light, palette.base}, 0.8);
}

// Many rows name the same picture; the first of them says how it looks.
class IconList {
public:
    explicit IconList(Catalogue& catalogue) : catalogue_(catalogue) {}

    void add(const std::string& name, const standin::Row& row, IconPainter paint, int glints = 0) {
        // A repeated name returns before its row is read, so a different glyph there has no effect
        // and an empty one is not reported.
        if (!names_.insert(name).second) {
            return;
        }
        const Icon icon{row.text("glyph"), row.text("palette"), glints};
        if (icon.glyph.empty()) {
            row.fail("the icon needs a glyph");
        }
        // Captures by value, because icon ends with this call and the function handed to the
        // catalogue must not depend on it.
        const auto draw = [=](Canvas& canvas) { paint(canvas, icon); };
        catalogue_.add({.file = "cdn/" + name + ".png",
                        .frames = {{"", {kSide, kSide}, draw}},
                        .sharp = true});
    }

private:
    Catalogue& catalogue_;
    // Shared by all the tables, so a pet skill cannot replace a picture that a skill has claimed.
    std::set<std::string> names_;
};

}  // namespace

void addIcons(Catalogue& catalogue) {
    const standin::Tables tables(catalogue.source() / "content/data");
    IconList icons(catalogue);
    for (const standin::Row& item : tables["Item"]) {
        icons.add("item/" + item.text("item_image"), item,
                  item.integer("item_type") == kDesignType ? paintDesign : paintItem,
                  item.integer("item_level") / kLevelsForGlint);
    }
    // Some screens name a skill's icon by its id and others by its look. The id has first claim.
    for (const char* column : {"s_skill", "s_skill_img"}) {
        // The whole table is walked for ids before any look is read. If the first row has look 7
        // and a later row has id 7, skill_7 shows the later row.
        for (const standin::Row& skill : tables["Skill"]) {
            icons.add("skill/skill_" + skill.text(column), skill, paintSkill);
        }
    }
    for (const standin::Row& skill : tables["PetSkill"]) {
        icons.add("skill/skill_" + skill.text("skill_img"), skill, paintSkill);
    }
}

}  // namespace brimhold::content::figures
