/*
 * Joins frame layouts from the legacy tables with pictures from the resources, by a packed
 * picture's own frame table or by a row of the grids table.
 */
#include "legacy/data/sheet_factories.h"

#include "core/text/text.h"
#include "shell/toolkit/resources.h"

namespace brimhold::legacy {

SheetRef SheetFactories::item_sheet(int itemType) const {
    return grid("item_sheet", std::to_string(itemType));
}

FigureSheet SheetFactories::getCharacter(std::string_view imagename) const {
    // The sequences are the same whatever image is chosen.
    return {grid("getCharacter", imagename), tables_.sequences("getCharacter")};
}

FigureSheet SheetFactories::getMonster() const {
    return {grid("getMonster"), tables_.sequences("getMonster")};
}

SheetRef SheetFactories::packed(std::string_view image) const {
    return tables_.descriptor(image).over(resources_.picture(image));
}

SheetRef SheetFactories::grid(std::string_view name, std::string_view choice) const {
    const GridSheet row = tables_.grid(name);
    // For item type 3, a "{}" in the path becomes "3"; a path without one ignores the choice.
    return row.options.over(resources_.picture(replaceAll(row.image, "{}", choice)));
}

}  // namespace brimhold::legacy
