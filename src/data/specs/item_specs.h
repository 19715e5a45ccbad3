// Rows of the game-data tables on items, their grades, designs, specials and jewels.
#pragma once

#include <array>
#include <string>

#include "data/codes.h"

namespace brimhold {

class Fields;

// A kind of item.
struct ItemSpec {
    int item_idx = 0;
    std::string name;
    std::string item_image;  // Without ".png".
    int item_price = 0;      // What it sells for.
    int item_level = 0;
    int item_kind_type = 0;
    EquipSlot item_put_type = EquipSlot::None;
    ItemType item_type = ItemType::None;
    InventoryTab item_inven_type = InventoryTab::None;
    std::string item_limit;  // The digits of the jobs that may wear it.
    int item_jc = 0;         // Of a jewel: its JewelSpec.
    std::string item_content;
    int item_max_num = 0;                  // Pieces in a full stack.
    std::array<double, 5> classChances{};  // item_class_1 to item_class_5, in percent.
    int item_dmg_min_min = 0;
    int item_dmg_min_max = 0;
    int item_dmg_max_min = 0;
    int item_dmg_max_max = 0;
    int item_pdef_min = 0;
    int item_pdef_max = 0;
    int item_hp_min = 0;
    int item_hp_max = 0;

    void fields(Fields& f);
};

struct ItemUpgradeSpec {
    int u_grade = 0;
    ItemClass u_class = ItemClass::None;
    double u_increase = 0;  // Percent of the base values that an item has at this grade.
    int u_gold = 0;         // The price of leaving this grade.

    void fields(Fields& f);
};

struct ItemDesignSpec {
    struct Material {
        int id = 0;  // 0 for an unused place.
        int num = 0;
    };

    int d_item_idx = 0;                   // The design's own item id.
    int d_m_item_idx = 0;                 // The product's item id.
    std::array<Material, 6> materials{};  // d_material1 to d_material6 with their numbers.
    ItemClass d_class = ItemClass::None;
    int d_gold = 0;

    void fields(Fields& f);
};

// A skill that an accessory sets off by chance.
struct ItemSpecialSpec {
    int special_index = 0;
    int skill_index = 0;
    int skill_lv = 0;
    SpecialTrigger effect_type = SpecialTrigger::None;
    double effect_per = 0;
    std::string special_desc;

    void fields(Fields& f);
};

struct JewelSpec {
    int j_idx = 0;
    SocketShape j_type = SocketShape::None;
    JewelStat j_stat = JewelStat::None;
    double j_value = 0;
    double j_per = 0;  // Used in place of j_value by the stats that are chances.
    std::string j_content;
    int j_clear = 0;  // Gold for taking the jewel out.

    void fields(Fields& f);
};

}  // namespace brimhold
