/*
 * Reads a castle's garrison. `item` has to be read before `unit`, because its absence tells
 * ofMonsters() that the units are monsters.
 */
#include "data/stats/garrison_record.h"

#include "data/wire.h"

namespace brimhold {
namespace {

constexpr std::size_t kSkillSlots = 3;

// It names its skills one by one, and has none of the rare powers.
struct GarrisonMonster : Monster {
    void fields(Fields& f) {
        Monster::fields(f);
        // Makes room for exactly three skills, which the loop then fills.
        skillArr.resize(kSkillSlots);
        for (std::size_t i = 0; i < kSkillSlots; ++i) {
            f(wire::numbered("s_skill", i), skillArr[i].skill);
            f(wire::numbered("s_skill", i, "_lv"), skillArr[i].lv);
        }
        // Done last, because Monster::fields may have set these.
        special.clear();
        dis_dmg = r_acp = s_faint = hp_suction = t_hp = t_mp = 0;
    }
};

}  // namespace

void GarrisonRecord::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, user_index, position, jewel)
    f.lenient("pet", pet);
    f.lenient("item", item);
    if (ofMonsters()) {
        std::vector<GarrisonMonster> unit;
        f("unit", unit);
        // Copies just the Monster part, which holds everything that was read.
        monsters.assign(unit.begin(), unit.end());
    } else {
        f.lenient("unit", heroes);
    }
}

}  // namespace brimhold
