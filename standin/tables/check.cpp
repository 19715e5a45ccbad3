/*
 * Checks that the tables of the game data fit together, and stops at the first row that does not.
 * checkTables first builds the client's texts, which finds cells that cannot be sent, then goes
 * through the numbering rules and last the reference rules. Both kinds of rule are constant lists,
 * so a new rule is a new entry, and the type of the entry picks the overload of check that handles
 * it.
 */
#include <fmt/core.h>

#include <set>

#include "core/text/text.h"
#include "standin/tables/specs.h"

namespace brimhold::standin {
namespace {

// The client finds the rows of these tables by their position.
struct Numbering {
    std::string_view table;
    std::string_view id;
};

constexpr Numbering kNumberings[] = {
    {"Unit", "s_idx"},      {"Item", "item_idx"},      {"Jewel", "j_idx"},
    {"Pet", "pet_index"},   {"DungeonSet", "d_idx"},   {"ItemSpecial", "special_index"},
    {"HeroLevel", "level"}, {"MonsterLevel", "level"}, {"PetLevel", "level"},
    {"TopStat", "c_stage"}, {"Help", "h_idx"},
};

// Each of `columns` is empty, 0, or a value of the column `key` in `target`.
struct Reference {
    std::string_view table;
    // Names parted by a space. Where the list runs over two literals, as for ItemDesign, the first
    // must end in a space, or d_material5 and d_material6 would join into one name.
    std::string_view columns;
    std::string_view target;
    std::string_view key;
};

constexpr Reference kReferences[] = {
    {"Unit", "s_skill1 s_skill2 s_skill3", "Skill", "s_skill"},
    {"Unit", "action_grp", "Action", "action_grp"},
    {"Unit", "s_img", "Shadow", "s_img"},
    {"Monster", "skill1 skill2 skill3", "Skill", "s_skill"},
    {"Monster", "action_grp", "Action", "action_grp"},
    {"Monster", "s_img", "Shadow", "s_img"},
    {"DungeonSet", "monster1 monster2 monster3 boss", "Monster", "s_img"},
    {"DungeonSet", "material1 material2", "Item", "item_idx"},
    {"Stage", "level", "MonsterLevel", "level"},
    {"VeteranBag", "class", "ItemClass", "class"},
    {"Item", "class", "ItemClass", "class"},
    {"VeteranBag", "id", "Item", "item_idx"},
    {"ComputerPlayer", "level", "HeroLevel", "level"},
    {"ComputerLord", "level", "HeroLevel", "level"},
    {"ComputerGuild", "scgf_idx", "ConquerGuildFlag", "scgf_idx"},
    {"TopStat", "level", "MonsterLevel", "level"},
    {"Item", "item_jc", "Jewel", "j_idx"},
    {"Item", "special", "ItemSpecial", "special_index"},
    {"ItemSpecial", "skill_index", "Skill", "s_skill"},
    {"ItemDesign",
     "d_item_idx d_m_item_idx d_material1 d_material2 d_material3 d_material4 d_material5 "
     "d_material6",
     "Item", "item_idx"},
    {"Pet", "skill1", "PetSkill", "skill_index"},
    {"Pet", "action_grp", "Action", "action_grp"},
    {"PetEnhanceEffect", "skill_index", "PetSkill", "skill_index"},
    {"PetGacha", "use_ticket", "Item", "item_idx"},
    {"Evolve", "item_idx", "Item", "item_idx"},
    {"NineInfo", "reward_drop_item1 reward_drop_item2 reward_drop_item3", "Item", "item_idx"},
    {"Tutorial", "t_term", "Tutorial", "t_num"},
    {"NineInfo", "nd_idx", "NineBoss", "boss_index"},
};

// The first row must hold 1 and each later row one more, so gaps, repeats and swaps fail: 1, 2, 4
// stops at the third row, where 3 is due. A table without rows passes.
void check(const Tables& tables, const Numbering& numbering) {
    int expected = 0;
    for (const Row& row : tables[numbering.table]) {
        if (row.integer(numbering.id) != ++expected) {
            row.fail(fmt::format("{} is {} where {} is due", numbering.id, row.text(numbering.id),
                                 expected));
        }
    }
}

// The target's keys are gathered before any row is checked, so a row may name a key that comes
// further down, as t_term may within Tutorial itself. Values are compared as text, not as numbers.
void check(const Tables& tables, const Reference& reference) {
    std::set<std::string> known{"", "0"};
    for (const Row& row : tables[reference.target]) {
        known.insert(row.text(reference.key));
    }
    for (const std::string& column : split(reference.columns, " ")) {
        for (const Row& row : tables[reference.table]) {
            if (!known.contains(row.text(column))) {
                row.fail(fmt::format("{} is {}, which {}.tsv does not have", column,
                                     row.text(column), reference.target));
            }
        }
    }
}

}  // namespace

void checkTables(const Tables& tables) {
    // The result is dropped: the call is made for its failures, such as a text in a column of
    // numbers.
    specTexts(tables, Language::English);
    for (const Numbering& numbering : kNumberings) {
        check(tables, numbering);
    }
    for (const Reference& reference : kReferences) {
        check(tables, reference);
    }
}

}  // namespace brimhold::standin
