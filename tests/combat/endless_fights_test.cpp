// Whether every fight against monsters ends, although both sides play by themselves: a monster that
// healed itself faster than a hero strikes would keep the last hero busy for good.
#include <fmt/core.h>
#include <gtest/gtest.h>

#include "battle/rules/start_record.h"
#include "standin/area.h"
#include "standin/game/battles/raid_bosses.h"
#include "standin/game/battles/tower.h"
#include "standin/server.h"
#include "tests/combat/bare_presentation.h"
#include "tests/combat/battle_client.h"
#include "tests/combat/test_battle.h"

namespace brimhold::combat {
namespace {

constexpr double kSpeed = 10;
constexpr int kLongestFight = 20 * 60 * kStepsPerSecond;
// Enough for a heal to show. Nobody heals by a share of the HP, so more would only take longer.
constexpr double kBlowsToFall = 40;

using Monsters = std::vector<battle::EnemyRecord>;

// The monsters that the server sends, by the name of the fight. The world boss is not among them:
// his rage ends every fight.
std::map<std::string, Monsters> fightsOf(standin::Context& c) {
    std::map<std::string, Monsters> fights;
    const auto add = [&fights](const std::string& name, const Json& monsters) {
        fights[name] = fromJson<Monsters>(monsters);
    };
    const auto kindAt = [&c](const std::string& s_img, int level) {
        return monsterRecord(c, standin::monsterNamed(c.tables, s_img), {.level = level});
    };
    // The fifth stage has a champion and the last one a boss.
    for (int chapter = 1; chapter <= c.tables["DungeonSet"].size(); ++chapter) {
        for (const int stage : {5, standin::kStagesPerChapter}) {
            add(fmt::format("stage {}-{}", chapter, stage), stageMonsters(c, chapter, stage));
        }
        const standin::WokenBoss boss = raidBossOf(c, chapter);
        add(fmt::format("raid {}", chapter), Json::list().push(kindAt(boss.s_img, boss.b_lev)));
    }
    for (int floor = 1; floor <= c.tables["TopStat"].size(); ++floor) {
        add(fmt::format("floor {}", floor), floorMonsters(c, floor));
    }
    for (const standin::Row& ruin : c.tables["NineBoss"]) {
        const std::string guardian = ruin.text("img");
        add(guardian, Json::list().push(kindAt(guardian, ruin.integer("lv"))));
    }
    for (const standin::Row& garrison : c.tables["ConquerMonsterDepoly"]) {
        Json guards = Json::list();
        for (int slot = 1; slot <= kPartySize; ++slot) {
            const std::string portrait = garrison.text(fmt::format("m_img_{}", slot));
            guards.push(kindAt(portrait.substr(2), garrison.integer("m_lv")));
        }
        add(fmt::format("garrison {}", garrison.integer("m_lv")), guards);
    }
    return fights;
}

// Of all the heroes of that level, unarmed, the one whose blows count least. He cannot die, so the
// fight ends only with the monsters.
CombatStats weakestHero(const Specs& specs, int level) {
    std::vector<CombatStats> heroes;
    for (const UnitSpec& kind : specs.specUnitInfo()) {
        Hero hero{.u_lev = level};
        growFromSpec(hero, kind);
        heroes.push_back(buildCombatStats(hero, {}));
    }
    CombatStats weakest = std::ranges::min(
        heroes, {}, [](const CombatStats& hero) { return hero.s_att_max * hero.s_acp.speed; });
    weakest.s_hp = {1e9, 1e9};
    return weakest;
}

bool ends(BattleClient& client, const Monsters& monsters, int round) {
    const CombatStats hero = weakestHero(client.specs(), monsters.front().u_lev);
    TestBattle battle(client.game(), BattleType::Stage, kBarePresentation);
    battle.engine.setSpeed(kSpeed);
    battle.add(Side::Player, {.data = hero, .isAuto = true});
    MonsterSkills skills(client.specs());
    for (const battle::EnemyRecord& monster : monsters) {
        if (monster.c_round == round) {
            CombatStats stats = battle::enemyOf(monster, skills).stats;
            const double hp = std::min(stats.s_hp.maximum, kBlowsToFall * hero.s_att_max);
            stats.s_hp = {hp, hp};
            battle.add(Side::Enemy, {.data = stats, .isAuto = true});
        }
    }
    battle.engine.unitSort();
    return battle.runUntil([&battle] { return battle.engine.phase == Phase::Decided; },
                           kLongestFight);
}

TEST(EndlessFights, NoMonsterHealsItselfFasterThanTheWeakestHeroStrikes) {
    const files::ScratchFolder folder;
    standin::Server server({.dataDir = folder.path(), .seed = 1, .cdnDir = folder.path() / "cdn"});
    std::map<std::string, Monsters> fights;
    server.withAccount([&fights](standin::Context& c) { fights = fightsOf(c); });
    BattleClient client;
    for (const auto& [name, monsters] : fights) {
        const int rounds = std::ranges::max(monsters, {}, &Monster::c_round).c_round;
        for (int round = 1; round <= rounds; ++round) {
            EXPECT_TRUE(ends(client, monsters, round)) << name << ", round " << round;
        }
    }
}

}  // namespace
}  // namespace brimhold::combat
