// The sheets of an earlier design of the home, hero and battle screens. Their frames have numbers
// and no names, and each call makes a new sheet.
#pragma once

#include <string_view>
#include <vector>

#include "legacy/data/tables.h"

namespace brimhold {
class Resources;
}

namespace brimhold::legacy {

// Its sequences are "normal", "receive" and "hit". All repeat until they are stopped.
struct FigureSheet {
    SheetRef sheet;
    std::vector<SequenceRow> sequences;
};

class SheetFactories {
public:
    SheetFactories(Tables& tables, const Resources& resources)
        : tables_(tables), resources_(resources) {}

    SheetRef item_sheet(int itemType) const;
    FigureSheet getCharacter(std::string_view imagename) const;
    FigureSheet getMonster() const;

    SheetRef building() const { return packed("image/castle_base/buildingSheet.png"); }
    SheetRef bottomSheetMain() const { return packed("image/castle_base/bottomSheetMain.png"); }
    SheetRef bottomSheet() const { return packed("image/castle_base/bottomSheet.png"); }
    SheetRef heroSummon() const { return packed("image/menu/hero_summon.png"); }
    SheetRef heroCure() const { return packed("image/menu/hero_cure.png"); }
    SheetRef dungeon1() const { return packed("image/dungeon/dungeonSheet1.png"); }
    SheetRef battle_icons() const { return packed("image/battle/etc/battle_scene.png"); }

private:
    SheetRef packed(std::string_view image) const;
    SheetRef grid(std::string_view name, std::string_view choice = "") const;

    Tables& tables_;
    const Resources& resources_;
};

}  // namespace brimhold::legacy
