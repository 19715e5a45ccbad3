// An owned item, and the rules that need nothing but the item and the game data.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/codes.h"

namespace brimhold {

class Fields;
class Json;
class Specs;

struct Item {
    Id idx = 0;         // This very item or stack.
    Id unit_index = 0;  // The hero who wears it; 0 for none.
    int id = 0;         // Its kind, the item_idx of an ItemSpec.
    ItemClass item_class = ItemClass::None;
    int upgrade = 0;               // Grade, 0 to 15.
    int item_num = 0;              // Pieces in the stack.
    std::int64_t update_date = 0;  // Only for sorting: later changes have higher numbers.
    bool isnew = false;

    int mindmg = 0;  // Scaled by the grade, as are the next two.
    int maxdmg = 0;
    int def = 0;
    int b_min = 0;  // The same three before scaling.
    int b_max = 0;
    int b_def = 0;
    int i_hp = 0;  // Hit points that grow with the grade, before scaling.

    int cri = 0;
    int fatal = 0;
    int dodge = 0;
    int acp = 0;
    int att = 0;
    int odef = 0;
    int hp = 0;
    int mp = 0;
    int hit = 0;
    int special = 0;  // The special_index of an ItemSpecialSpec; 0 for none.

    Id j_item_index = 0;               // Of a jewel: the item that it is set in; 0 for none.
    std::vector<SocketShape> j_limit;  // Of equipment: its sockets.
    std::vector<Id> j_list;            // The jewel in each socket; 0 for an empty one.

    // Copied from the ItemSpec of its kind.
    std::string name;
    std::string item_image;
    int item_price = 0;
    int item_level = 0;
    int item_kind_type = 0;
    EquipSlot item_put_type = EquipSlot::None;
    ItemType item_type = ItemType::None;
    InventoryTab item_inven_type = InventoryTab::None;
    std::string item_limit;
    int item_jc = 0;
    std::string item_content;

    // Neither worn nor set into another item, and so taking a place in the bag.
    bool isLoose() const { return unit_index == 0 && j_item_index == 0; }
    void fields(Fields& f);
    bool operator==(const Item&) const = default;
};

// Scales an item as a reply has it by its grade, and fills in the fields of its kind.
void completeItem(Item& item, const Specs& specs);
Item completed(Item item, const Specs& specs);

// A base value at a grade's `u_increase`, rounded up. 100 at 110 gives 111, not 110.
int scaleByGrade(double base, double u_increase);
// What `i_hp` comes to at the item's grade; 0 when the game data lacks that grade.
int gradeHp(const Item& item, const Specs& specs);

// Whether an `item_limit` names the job.
bool allowsJob(std::string_view item_limit, Job job);

}  // namespace brimhold
