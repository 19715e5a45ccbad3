#include "tools/content/families.h"

#include "tools/content/figures/cast.h"
#include "tools/content/figures/icons.h"
#include "tools/content/scenery/scenery.h"

namespace brimhold::content {

void addPainters(Studio& studio, const Path& source) {
    figures::addFigurePainters(studio, source);
    scenery::addSceneryPainters(studio, source);
}

void addFamilies(Catalogue& catalogue) {
    figures::addCast(catalogue);
    figures::addIcons(catalogue);
}

}  // namespace brimhold::content
