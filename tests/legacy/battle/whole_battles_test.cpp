// Whole battles of parties drawn by lot, on each legacy engine. The first of each is drawn. In the
// environment, BRIMHOLD_BATTLES sets how many are played and BRIMHOLD_SHOTS=FOLDER keeps pictures.

#include <fmt/core.h>
#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/sdl/window.h"
#include "tests/game/run_length.h"
#include "tests/legacy/battle/test_scenes.h"

namespace brimhold::legacy::battle {
namespace {

constexpr int kBattles = 30;
// Half an hour of game time. A battle that reaches this limit counts as one that never ends.
constexpr int kLongestBattle = 30 * 60 * kStepsPerSecond;
constexpr int kFramesBetweenShots = 97;
// At one picture every 97 frames, the last is taken at frame 2910.
constexpr int kMostShots = 30;

constexpr const char* kHeroes[] = {"P_W1", "P_M1", "P_Ht1", "P_H1",
                                   "P_W2", "P_M2", "P_Ht2", "P_H2"};
constexpr const char* kMonsters[] = {"M_C1_1", "M_Orc", "M_Skeleton", "M_Wolf"};

// One in four is there at all, and then at most that high.
double sometimes(Random& random, int most) {
    return random.chance(0.25) ? random.between(0, most) : 0;
}

// Heals are weak and effects end, or a battle could rightly go on for ever.
Skill randomSkill(Random& random) {
    // Each field is drawn from the same source, so adding, removing or moving a draw changes what
    // every seed plays from there on.
    Skill skill = strikeSkill(random.between(1, 28));
    // In one skill of five the picture is drawn apart from the number, so the two need not match.
    skill.s_skill_img = random.chance(0.8) ? skill.s_skill : random.between(1, 28);
    skill.category = {random.chance(0.6) ? 2 : 1, random.between(1, 3)};
    skill.s_type = random.between(1, 3);
    skill.s_first_unit = static_cast<Priority>(random.between(1, 10));
    // Zero is meant to come up, here and for the damage below, so that skills without targets or
    // effect are cast too.
    skill.s_targetnum = random.between(0, 4);
    skill.s_num = random.between(1, 2);
    // Harmful skills get 0, 40, 80 or 120, the others 0, 5, 10 or 15.
    skill.s_dmg = random.between(0, 3) * (skill.category.isHarmful() ? 40 : 5);
    skill.s_con = {random.chance(0.5), 60.0 * random.between(0, 5)};
    skill.s_acp = 60;
    skill.s_stat_idx = {static_cast<StatCode>(random.between(0, 12))};
    skill.s_stat_per = random.between(0, 50);
    skill.s_dot_per = sometimes(random, 5);
    return skill;
}

UnitData randomUnit(Random& random, Side side) {
    // What is not set below, such as the life, stays as in the plain unit.
    UnitData unit = plainUnit();
    unit.s_img = side == Side::Player ? random.pick(kHeroes) : random.pick(kMonsters);
    unit.s_att_type = static_cast<AttackType>(random.between(1, 6));
    unit.s_job = static_cast<Job>(random.between(1, 4));
    unit.s_sex = static_cast<Sex>(random.between(0, 4));
    unit.u_lev = random.between(1, 40);
    unit.s_acp.speed = random.between(60, 220);
    unit.s_att_max += random.between(0, 80);
    unit.s_def = random.between(0, 200);
    unit.s_dodge = sometimes(random, 1200);
    unit.s_hit = sometimes(random, 300);
    unit.s_cri = random.between(0, 30);
    unit.s_fatal = 50;
    unit.s_counter = sometimes(random, 100);
    unit.s_faint = sometimes(random, 40);
    unit.hp_suction = sometimes(random, 20);
    unit.dis_dmg = sometimes(random, 5);
    unit.r_acp = sometimes(random, 5);
    unit.t_mp = sometimes(random, 5);
    // Always two skills, so a tap drawn at random has something to pick from.
    unit.skillU = {randomSkill(random), randomSkill(random)};
    if (random.chance(0.3)) {
        unit.special = {{.s_effect = static_cast<Special::Look>(random.between(0, 2)),
                         .s_dmg = 20,
                         .s_con = sometimes(random, 200),
                         .s_acp = 60,
                         .s_con_dmg = 5}};
    }
    return unit;
}

// playAll() runs one fight per seed, and the fight passes its scene to watch(), which plays it to
// its end. `seed_` is a member because seed 1 is special in several places: it is the one that is
// drawn, has full parties and is left alone by the player.
class LegacyBattles : public testing::Test {
protected:
    // `fight` sets up a scene from the seeded source and hands it to watch().
    void playAll(const std::string& name, const std::function<void(Random&)>& fight) {
        name_ = name;
        // The client is shared by all seeds, so every battle must bring the number of timers back
        // to this one or it would burden the next.
        const std::size_t timers = client.engine().clock.pending();
        for (seed_ = 1; seed_ <= fromEnvironment("BRIMHOLD_BATTLES", kBattles); ++seed_) {
            SCOPED_TRACE(fmt::format("seed {}", seed_));
            Random random(seed_);
            // The engines draw their luck from the game, so it is seeded as well. That way a seed
            // named in a failure gives the same draws again.
            client.game().random = random.fork();
            fight(random);
            // The last blows were still playing when the scene went.
            client.engine().step();
            EXPECT_EQ(client.engine().clock.pending(), timers);
        }
        EXPECT_THAT(client.engine().missing.entries(), testing::IsEmpty());
    }

    void watch(
        TestField& scene, const Action& eachFrame = [] {}) {
        int frame = 0;
        // runUntil() asks this after each frame, which makes it the place for work that has to
        // happen every frame. `frame` only counts for seed 1, since the test of the seed comes
        // first.
        const auto isOver = [&] {
            eachFrame();
            if (seed_ == 1 && ++frame % kFramesBetweenShots == 0) {
                draw(frame / kFramesBetweenShots);
            }
            return scene.over;
        };
        // The result is -1 at the limit. A battle that is over before its first frame fails here
        // too.
        EXPECT_GT(scene.runUntil(isOver, kLongestBattle), 0) << "the battle does not end";
    }

    void fightInTurns(const Edition& edition, Random& random) {
        // The scene lives only as long as this function, so playAll() can check afterwards that
        // nothing of it is left.
        TurnScene scene(client.game(), edition);
        scene.fillsDelays = true;
        for (const Side side : {Side::Player, Side::Enemy}) {
            // The drawn battle gets four on each side, the others one to four.
            for (int left = seed_ == 1 ? 4 : random.between(1, 4); left > 0; --left) {
                scene.add(side, randomUnit(random, side)).isAuto = true;
            }
        }
        scene.addPet(static_cast<PetSkill>(random.between(1, 5)), 5, 60);
        scene.unitSort();
        // The player meddles: with the speed, and with taps at any moment.
        watch(scene, [&] {
            // About once in 200 frames. The unit is picked from both sides, so enemies are tapped
            // as well.
            if (seed_ > 1 && random.chance(0.005)) {
                scene.engine.skip(random.between(0, 2));
                Unit& unit = *random.pick(scene.units);
                unit.clickSkill(random.pick(unit.data.skillU));
            }
        });
    }

    combat::BattleClient client;

private:
    void draw(int shot) {
        static const char* const folder = std::getenv("BRIMHOLD_SHOTS");
        if (shot > kMostShots) {
            return;
        }
        // Opened at the first picture and kept for the later seeds and shots. It is declared after
        // `client` and so goes away before it.
        if (!window_) {
            window_.emplace(DisplayOptions{.size = kContentSize, .offscreen = true});
        }
        if (folder) {
            window_->screenshot(client.engine(),
                                fmt::format("{}/{}_{:02}.png", folder, name_, shot));
        } else {
            // Without a folder the frame is still rendered, so the drawing code runs in every test
            // run.
            window_->present(client.engine());
        }
    }

    std::string name_;
    int seed_ = 0;
    std::optional<Window> window_;
};

TEST_F(LegacyBattles, EndInTheFirstEdition) {
    playAll("unitLib", [this](Random& random) { fightInTurns(kUnitLib, random); });
}

TEST_F(LegacyBattles, EndInTheSecondEdition) {
    playAll("unitLib2", [this](Random& random) { fightInTurns(kUnitLib2, random); });
}

// Four heroes stand against one or two giants of 3000 life. The giants take places 2 and 1,
// counting down, and place 0 stays free. Nobody meddles in these battles.
TEST_F(LegacyBattles, EndInRealTime) {
    playAll("lib_unit", [this](Random& random) {
        BrawlScene scene(client.game());
        for (int place = 0; place < 4; ++place) {
            scene.add(Side::Player, spotOf(Side::Player, place), randomUnit(random, Side::Player));
        }
        for (int place = random.between(1, 2); place > 0; --place) {
            UnitData giant = randomUnit(random, Side::Enemy);
            giant.s_hp = {3000, 3000};
            scene.add(Side::Enemy, spotOf(Side::Enemy, place), std::move(giant));
        }
        watch(scene);
    });
}

}  // namespace
}  // namespace brimhold::legacy::battle
