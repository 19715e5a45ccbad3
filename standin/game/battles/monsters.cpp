/*
 * Builds the monsters of a stage or a tower floor as records for the client. stageMonsters and
 * floorMonsters choose level, kinds and strength from the tables, and monsterRecord multiplies the
 * base values of the level by the factors of the kind. Chapters and floors share the DungeonSet
 * rows, whose columns name monsters by their s_img.
 */
#include "standin/game/battles/monsters.h"

#include "standin/game/battles/tower.h"

namespace brimhold::standin {
namespace {

constexpr int kMonsterMp = 100;
constexpr int kCriticalRating = 40;
constexpr int kCriticalBonus = 400;  // thousandths
// The lowest blow as a share of the highest: an attack of 200 hits for 170 to 200.
constexpr double kWeakestBlow = 0.85;
constexpr int kKindsPerChapter = 3;
// So much stronger than the monsters of a chapter of that level.
constexpr double kTowerMight = 1.2;

}  // namespace

// Strength raises hit points and attack but not defence, which follows from level and kind alone.
Json monsterRecord(const Context& c, const Row& monster, const MonsterOptions& options) {
    const Row& base = c.tables["MonsterLevel"].at(options.level);
    const int hp = roundToInt(base.number("hp") * monster.number("hp") * options.strength);
    const double attack = base.number("att") * monster.number("att") * options.strength;
    Json skills = Json::list();
    for (const char* column : {"skill1", "skill2", "skill3"}) {
        // An empty skill column reads as 0 and is left out, so skillArr may be shorter than three.
        if (const int skill = monster.integer(column)) {
            skills.push(Json::object({{"skill", skill}, {"lv", 1}}));
        }
    }
    Json record = monster.record(
        {"s_name", "s_img", "s_image_num", "action_grp", "s_job", "s_sex", "s_att_type", "s_dodge"},
        c.language);
    for (const char* zero :
         {"s_counter", "s_faint", "dis_dmg", "r_acp", "hp_suction", "t_hp", "t_mp"}) {
        record.set(zero, 0);
    }
    return record.merge(Json::object({
        {"s_lv", options.level},
        {"u_lev", options.level},
        {"s_hp", Json::list({hp, hp})},
        {"s_mp", Json::list({kMonsterMp, kMonsterMp})},
        {"s_acp", Json::list({0, monster.integer("s_acp")})},
        {"s_att_min", roundToInt(attack * kWeakestBlow)},
        {"s_att_max", roundToInt(attack)},
        {"s_def", roundToInt(base.number("def") * monster.number("def"))},
        {"s_cri", kCriticalRating},
        {"s_fatal", kCriticalBonus},
        {"s_hit", options.level},
        {"skillArr", skills},
        {"c_round", options.round},
        {"drop_item", Json::list()},
        {"ab", Json::list()},
        {"special", Json::list()},
    }));
}

// The names come from the game's own tables, so a missing one is a logic_error, while stageRow
// answers a chapter or stage that does not exist with BadRequest.
const Row& monsterNamed(const Tables& tables, std::string_view s_img) {
    const Row* row = tables["Monster"].findText("s_img", s_img);
    if (!row) {
        throw std::logic_error(fmt::format("there is no monster {}", s_img));
    }
    return *row;
}

const Row& stageRow(const Tables& tables, int chapter, int stage) {
    const Row* row = tables["Stage"].find({{"chapter", chapter}, {"stage", stage}});
    if (!row) {
        throw BadRequest(fmt::format("there is no stage {}-{}", chapter, stage));
    }
    return *row;
}

// The first round holds the common monsters. The second holds the boss on the chapter's last
// stage, or else a champion if the plan has one, followed by the escort.
Json stageMonsters(const Context& c, int chapter, int stage, double strength) {
    const Row& plan = stageRow(c.tables, chapter, stage);
    const Row& area = c.tables["DungeonSet"].at(chapter);
    Json monsters = Json::list();
    const auto add = [&](const std::string& column, int round, double might = 1) {
        monsters.push(monsterRecord(
            c, monsterNamed(c.tables, area.text(column)),
            {plan.integer("level"), round, strength * might * area.number("strength")}));
    };
    // The kinds take turns, so that neighbouring stages differ.
    const auto addCommon = [&](int number, int round) {
        for (int place = 0; place < number; ++place) {
            // Stage 2 with three monsters gives monster2, monster3, monster1; stage 3 starts with
            // monster3.
            add(fmt::format("monster{}", 1 + (stage - 1 + place) % kKindsPerChapter), round);
        }
    };
    addCommon(plan.integer("monsters"), 1);
    if (stage == kStagesPerChapter) {
        add("boss", 2);
    } else if (plan.number("champion") > 0) {
        // The champion is an ordinary monster3 whose strength is multiplied by the plan's champion
        // value.
        add("monster3", 2, plan.number("champion"));
    }
    addCommon(plan.integer("escort"), 2);
    return monsters;
}

Json floorMonsters(const Context& c, int floor) {
    const int level = c.tables["TopStat"].at(floor).integer("level");
    // Takes the last area whose first_level is not above the floor's level. This relies on the
    // rows being in rising order and on one of them matching.
    const Row& area =
        *c.tables["DungeonSet"]
             .where([&](const Row& row) { return row.integer("first_level") <= level; })
             .back();
    Json monsters = Json::list();
    // A boss floor has three monsters, boss included. Other floors have floor + 1, up to four: two
    // on floor 1, four from floor 3 on.
    const int number = isBossFloor(floor) ? kPartySize - 1 : std::min(kPartySize, floor + 1);
    for (int place = 0; place < number; ++place) {
        // The boss takes the first place, and the other places go through the three kinds, shifted
        // by the floor: floor 1 without a boss has monster2 and monster3.
        const std::string column =
            place == 0 && isBossFloor(floor)
                ? "boss"
                : fmt::format("monster{}", 1 + (floor + place) % kKindsPerChapter);
        monsters.push(
            monsterRecord(c, monsterNamed(c.tables, area.text(column)),
                          {.level = level, .strength = kTowerMight * area.number("strength")}));
    }
    return monsters;
}

}  // namespace brimhold::standin
