#include "tools/content/families.h"

namespace brimhold::content {

void addPainters([[maybe_unused]] Studio& studio) {}

void addFamilies([[maybe_unused]] Catalogue& catalogue) {}

}  // namespace brimhold::content
