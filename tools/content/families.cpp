#include "tools/content/families.h"

#include "tools/content/figures/cast.h"

namespace brimhold::content {

void addPainters(Studio& studio, const Path& source) {
    figures::addFigurePainters(studio, source);
}

void addFamilies(Catalogue& catalogue) {
    figures::addCast(catalogue);
}

}  // namespace brimhold::content
