/*
 * Passes the studio to the modules that bring painters and the catalogue to those that add
 * pictures; a new module of either kind is hooked in here.
 */
#include "tools/content/families.h"

#include "tools/content/figures/cast.h"
#include "tools/content/figures/icons.h"
#include "tools/content/scenery/scenery.h"
#include "tools/content/war_map/painters.h"

namespace brimhold::content {

void addPainters(Studio& studio, const Path& source) {
    figures::addFigurePainters(studio, source);
    scenery::addSceneryPainters(studio, source);
    war_map::addLandPainter(studio);
    war_map::addCastlePainter(studio);
}

void addFamilies(Catalogue& catalogue) {
    figures::addCast(catalogue);
    figures::addIcons(catalogue);
}

}  // namespace brimhold::content
