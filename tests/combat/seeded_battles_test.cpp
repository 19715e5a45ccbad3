// Many whole battles of parties drawn by lot. BRIMHOLD_BATTLES in the environment sets how many.

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <cmath>

#include "tests/combat/battle_client.h"
#include "tests/combat/random_parties.h"
#include "tests/game/run_length.h"

namespace brimhold::combat {
namespace {

#if defined(__OPTIMIZE__) && !defined(__SANITIZE_ADDRESS__)
// Only an optimised build without the address sanitizer plays the full number.
constexpr int kBattles = 1000;
#else
constexpr int kBattles = 48;
#endif
// Each shard plays every eighth seed, so the shards can run side by side without playing a seed
// twice.
constexpr int kShards = 8;

constexpr int kStandOff = 20 * 60 * kStepsPerSecond;
// Ten counterattacks in a row at the lowest speed stay below this.
constexpr int kLongestAction = 40 * kStepsPerSecond;
constexpr int kPauseBetweenRounds = 90;
constexpr std::array kSpeeds{1.3, 1.4, 1.6, 10.0};
constexpr std::array kTypes{BattleType::Stage, BattleType::HeroTower, BattleType::Siege,
                            BattleType::WorldBoss, BattleType::Ruins};

bool isWild(int seed) {
    return seed % 3 == 0;
}

// Counts the node itself and all that hangs below it.
int countNodes(Node& node) {
    int count = 1;
    if (Group* group = node.asGroup()) {
        for (std::size_t i = 0; i < group->numChildren(); ++i) {
            count += countNodes(group->child(i));
        }
    }
    return count;
}

// A pool that holds NAN fails as well, because its comparisons are false.
bool inRange(const StatPool& pool) {
    return pool.current >= 0 && pool.current <= pool.maximum;
}

// Being alive and having HP must agree at the end of each frame. The values are added up because
// one NAN or infinity among them keeps the sum from being finite.
bool isSound(const Unit& unit) {
    return inRange(unit.data.s_hp) && inRange(unit.data.s_mp) &&
           unit.live == (unit.data.s_hp.current > 0) &&
           std::isfinite(unit.data.s_acp.gauge + unit.now.dmgMax + unit.now.def + unit.now.dodge +
                         unit.position().x + unit.position().y);
}

// One battle, played as a restless player would: tapping, and switching the speed.
class SeededBattle {
public:
    // The type of the battle is drawn while battle_ is being built, so random_ has to stay
    // declared before it.
    SeededBattle(BattleClient& client, int seed)
        : specs_(client.specs()),
          random_(seed),
          wild_(isWild(seed)),
          battle_(reseeded(client.game(), seed), random_.pick(kTypes), Presentation{}) {
        CombatEngine& engine = battle_.engine;
        // Follows the seed instead of a draw: seed 3 plays at 10 and seed 4 at 1.3.
        engine.setSpeed(kSpeeds[seed % kSpeeds.size()]);
        engine.crazyTime = random_.between(0, 3000);
        addSide(Side::Player);
        addSide(Side::Enemy);
    }

    // Returns a digest of all that happened.
    std::uint64_t play() {
        playRound();
        if (isDecided() && random_.chance(0.3)) {
            replaceLoser();
            playRound();
        }
        // Some scenes are left in the middle of an action; the others let the last one end.
        if (isDecided() && random_.chance(0.5)) {
            // Where this is skipped, the battle is torn down with its timers and tweens still
            // running, and the counts in the test show whether they went with it.
            const auto idle = [this] { return battle_.engine.turns.attacking() == 0; };
            EXPECT_TRUE(battle_.runUntil(idle, kLongestAction));
        }
        return digest_;
    }

private:
    // The game gets a fork, so the choices of the player and the draws of the rules come from
    // separate generators. It returns the game so that this can happen before the battle is built
    // from it.
    static Game& reseeded(Game& game, int seed) {
        game.random = Random(seed).fork();
        return game;
    }

    bool isDecided() const { return battle_.engine.phase == Phase::Decided; }

    void addSide(Side side) {
        const BattleType type = battle_.engine.battleType;
        PartyPlan plan{.size = random_.between(1, isNineHeroBattle(type) ? 9 : 4),
                       .isAuto = side == Side::Enemy || random_.chance(0.5),
                       .hasPet = random_.chance(0.7),
                       .wild = wild_};
        // Sometimes the enemy is one or two fighters with four times the HP and one of the special
        // types instead of a party.
        if (side == Side::Enemy && random_.chance(0.4)) {
            plan.size = random_.between(1, 2);
            plan.toughness = 4;
            plan.statType = static_cast<StatType>(random_.between(1, 3));
        }
        addRandomParty(battle_, side, plan, specs_, random_);
    }

    void replaceLoser() {
        CombatEngine& engine = battle_.engine;
        // Both sides may have fallen at once. The player's then counts as the loser, and the loop
        // below replaces the enemy's too because nobody there is living.
        const Side loser = engine.living(Side::Player).empty() ? Side::Player : Side::Enemy;
        battle_.run(random_.between(0, kPauseBetweenRounds));
        for (const Side side : {Side::Player, Side::Enemy}) {
            if (side == loser || engine.living(side).empty()) {
                engine.dismissUnits(side);
                engine.dismissPet(side);
                addSide(side);
            }
        }
        engine.skillWaitReset();
        // Fighting resumes only when the new parties stand and the waits of the skills are reset.
        engine.phase = Phase::Fighting;
    }

    void playRound() {
        const TurnQueue& turns = battle_.engine.turns;
        ActionId action = ActionId::None;
        int actionAge = 0;
        for (int frame = 0; frame < kStandOff && !isDecided(); ++frame) {
            meddle();
            battle_.step();
            // Has to compare with the action of the last frame before that is overwritten. An
            // action seen in three frames running has the ages 0, 1 and 2; a new action or none
            // starts again at 0.
            actionAge = turns.action() == action && action != ActionId::None ? actionAge + 1 : 0;
            action = turns.action();
            ASSERT_LT(actionAge, kLongestAction)
                << "the action of " << turns.attacking() << " hangs";
            for (const Unit* unit : battle_.engine.units()) {
                ASSERT_TRUE(isSound(*unit)) << "unit " << unit->num << " in frame " << frame;
                // Takes in each unit in each frame, so two battles that part only for a moment end
                // with different digests.
                note(unit->data.s_hp.current + unit->data.s_acp.gauge + unit->position().x);
            }
        }
        EXPECT_TRUE(isDecided()) << "the battle does not end";
    }

    void meddle() {
        CombatEngine& engine = battle_.engine;
        // About once in 2000 frames the speed changes, even in the middle of an action.
        if (random_.chance(0.0005)) {
            engine.setSpeed(random_.pick(kSpeeds));
        }
        if (!random_.chance(0.05)) {
            return;
        }
        Unit& unit = *random_.pick(engine.units());
        // The third slot is usually empty, so the skill is checked before it is used.
        const auto& skill = random_.pick(unit.data.skillU);
        if (!unit.isAuto && unit.live && skill && isUsable(*skill, unit)) {
            unit.clickSkill(*skill);
        }
        for (PetFighter* pet : engine.pets()) {
            if (pet->side == Side::Player) {
                pet->button().push();
            }
        }
    }

    // The multiplication makes the order count, and the unsigned overflow simply wraps. std::hash
    // may differ between libraries, so a digest is only good for comparison within one run.
    void note(double value) { digest_ = digest_ * 31 + std::hash<double>()(value); }

    const Specs& specs_;
    Random random_;
    bool wild_;
    TestBattle battle_;
    std::uint64_t digest_ = 0;
};

class SeededBattles : public testing::TestWithParam<int> {};

TEST_P(SeededBattles, RunToTheirEndAndLeaveNothingBehind) {
    BattleClient client;
    Engine& engine = client.engine();
    // One step lets the client settle before its timers and nodes are counted.
    engine.step();
    const std::size_t timers = engine.clock.pending();
    const int nodes = countNodes(engine.stage);

    const int battles = fromEnvironment("BRIMHOLD_BATTLES", kBattles);
    // Shard 0 plays the seeds 1, 9, 17 and so on. It stops at the first failure, because the
    // battles share one client and what is left over would make the next seeds fail too.
    for (int seed = GetParam() + 1; seed <= battles && !HasFailure(); seed += kShards) {
        SCOPED_TRACE(fmt::format("seed {}", seed));
        // The battle is a temporary and is gone at the end of this line. The step after it lets
        // the engine finish the removal before the counts are compared.
        SeededBattle(client, seed).play();
        engine.step();
        EXPECT_EQ(engine.clock.pending(), timers);
        EXPECT_EQ(countNodes(engine.stage), nodes);
        // Wild skills pair numbers and images that no picture is drawn for.
        if (!isWild(seed)) {
            EXPECT_EQ(engine.missing.entries(), std::set<std::string>());
        }
        // Also needed after wild seeds, or their entries would be charged to the next ordinary
        // one.
        engine.missing.clear();
    }
}

INSTANTIATE_TEST_SUITE_P(Shard, SeededBattles, testing::Range(0, kShards));

TEST(SeededBattle, IsTheSameWithTheSameSeed) {
    BattleClient client;
    const auto play = [&client](int seed) { return SeededBattle(client, seed).play(); };
    // A seed and the one four above it play at the same starting speed, so their digests differ
    // through the draws. Playing the first seed again after the other battle also shows that
    // nothing carries over in the client. Seed 3 is wild and 4 is not.
    for (const int seed : {3, 4}) {
        const std::uint64_t first = play(seed);
        EXPECT_NE(play(seed + 4), first);
        EXPECT_EQ(play(seed), first);
    }
}

}  // namespace
}  // namespace brimhold::combat
