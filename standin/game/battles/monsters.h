// The enemy records of battle start replies.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

struct MonsterOptions {
    int level = 1;
    int round = 1;
    double strength = 1;  // scales HP and attack
};

// The record of a row of Monster.tsv, with skillArr as [{skill, lv}] and an empty drop_item.
Json monsterRecord(const Context& c, const Row& monster, const MonsterOptions& options);
// The row of a figure such as "M_Wolf". Throws when there is none.
const Row& monsterNamed(const Tables& tables, std::string_view s_img);

// The row of Stage.tsv. Its level's row of MonsterLevel.tsv says what it pays.
const Row& stageRow(const Tables& tables, int chapter, int stage);
// The monsters of a story stage, in both rounds, with that share of their usual strength.
Json stageMonsters(const Context& c, int chapter, int stage, double strength = 1);

// Those of a floor of the Hero Tower: of the chapter that matches its level. On a boss floor that
// chapter's boss leads them.
Json floorMonsters(const Context& c, int floor);

}  // namespace brimhold::standin
