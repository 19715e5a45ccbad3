/*
 * Compares the player's tutorial step with the last one, hands out one design with the materials
 * that its row names, and lifts the defence of a poorly rolled shield.
 */
#include "standin/game/guide.h"

#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kOakheartShieldDesign = 720;
constexpr int kMaterialsOfDesign = 6;

}  // namespace

bool isGuided(const Account& account) {
    return account.p_tutorial < kLastTutorialStep;
}

void giveCraftingKit(Context& c) {
    giveItems(c, kOakheartShieldDesign, 1);
    const Row* design = c.tables["ItemDesign"].find({{"d_item_idx", kOakheartShieldDesign}});
    for (int material = 1; design != nullptr && material <= kMaterialsOfDesign; ++material) {
        const std::string column = fmt::format("d_material{}", material);
        if (const int number = design->integer(column + "_num"); number > 0) {
            giveItems(c, design->integer(column), number);
        }
    }
}

void spareFromBotching(Context& c, OwnedItem& shield) {
    const Row& kind = c.kindOf(shield);
    // Adding 1 rounds the middle up: a range of 10 to 13 gives 12. With a class factor of 1.5 the
    // shield then gets at least 18, and a better roll stays.
    const int middle = (kind.integer("item_pdef_min") + kind.integer("item_pdef_max") + 1) / 2;
    const double factor = c.tables["ItemClass"].at(shield.itemClass).number("factor");
    shield.def = std::max(shield.def, floorToInt(middle * factor));
}

}  // namespace brimhold::standin
