// Every skill of the game data, cast with the game's own presentation. With BRIMHOLD_SHOTS=FOLDER
// in the environment it also saves pictures of each in mid-flight.

#include <fmt/core.h>

#include <cstdlib>
#include <set>

#include "combat/presentation/skills/skill_looks.h"
#include "engine/sdl/window.h"
#include "shell/sound/sound_files.h"
#include "tests/combat/battle_fixture.h"
#include "tests/support/count_drawn.h"

namespace brimhold::combat {
namespace {

constexpr int kPartySize = 3;
// Skills from this number on are cast by the enemy side, the lower ones by the player's.
constexpr int kFirstMonsterSkill = 100;
constexpr int kFramesBetweenShots = 6;
// Their blades, breath and meteors sound before they strike.
const std::set kHeardOnTheWay{40, 201, 202};
// The longest particle lives three seconds.
constexpr int kAfterglow = 200;

// The parameter is the speed of the battle, so each test runs once for each speed listed at the
// end.
class LooksTest : public BattleFixture, public testing::WithParamInterface<double> {
protected:
    // Starts a new battle for each skill, so that nothing of the last one can hide in the counts.
    // The six fighters take the looks of the first six kinds in the data.
    void setStage() {
        start(BattleType::Stage, {}).engine.setSpeed(GetParam());
        battle().field.serverBackground("BG_Act1.jpg")->toBack();
        const std::vector<UnitSpec>& kinds = client.specs().specUnitInfo();
        for (int i = 0; i < 2 * kPartySize; ++i) {
            CombatStats stats = plainStats();
            stats.s_img = kinds[i].s_img;
            stats.s_image_num = kinds[i].s_image_num;
            stats.action_grp = kinds[i].action_grp;
            // The HP start well below their maximum, which leaves room for a heal as well as for
            // damage.
            stats.s_hp = {4e4, 1e5};
            add(i < kPartySize ? Side::Player : Side::Enemy, {.data = stats});
        }
        engine().unitSort();
    }

    // Plays the action that has been asked for, and expects the field to come to rest after it.
    void watch(const std::string& name, const Action& ask) {
        SCOPED_TRACE(name);
        // The pictures must be in place before the timers and nodes are counted, since both counts
        // are the measure for the end. A failed ASSERT leaves only this method, and the caller
        // goes on.
        ASSERT_TRUE(battle().runUntil([this] { return isLoaded(); }));
        const std::size_t timers = client.engine().clock.pending();
        const std::size_t drawn = countDrawn(*battle().field);

        ask();
        // The cast is awaited first. Without this, attacking() could still be 0 before the action
        // has begun, and the wait below would end at once.
        ASSERT_TRUE(battle().runUntil([this] { return !battle().casts.empty(); }));
        int frame = 0;
        // The condition is tried again as the battle runs, so it also serves to take the pictures.
        const auto hasEnded = [&] {
            shoot(name, frame++);
            return attacking() == 0;
        };
        ASSERT_TRUE(battle().runUntil(hasEnded, 600)) << "the action hangs";
        engine().phase = Phase::Regrouping;
        battle().run(kAfterglow);
        shoot(name + "_after", 0);

        // A skill may leave lasting effects with pictures of their own. They are dropped by hand,
        // and the second afterglow gives their particles time to go before the counts are
        // compared.
        for (Unit* unit : engine().units()) {
            EXPECT_EQ(unit->position(), unit->home);
            unit->ab.clear();
            unit->buffCheck();
        }
        battle().run(kAfterglow);
        EXPECT_EQ(client.engine().clock.pending(), timers);
        EXPECT_EQ(countDrawn(*battle().field), drawn);
        EXPECT_THAT(client.engine().missing.entries(), testing::IsEmpty());
        // The list belongs to the client, which outlives the battle. Left as it is, one missing
        // picture would be reported again for each later skill.
        client.engine().missing.clear();
    }

private:
    bool isLoaded() {
        return std::ranges::all_of(engine().units(),
                                   [](Unit* unit) { return unit->view().imgLoadingEnd(); });
    }

    void shoot(const std::string& name, int frame) {
        // Read once for the whole run. Without the variable no window is ever opened.
        static const char* const folder = std::getenv("BRIMHOLD_SHOTS");
        // Keeps frames 0, 6, 12 and so on. The picture after the action passes 0 and so is always
        // kept.
        if (!folder || frame % kFramesBetweenShots != 0) {
            return;
        }
        if (!window_) {
            window_.emplace(DisplayOptions{.size = {480, 320}, .offscreen = true});
        }
        window_->screenshot(client.engine(), fmt::format("{}/{}_{:03}.png", folder, name, frame));
    }

    std::optional<Window> window_;
};

TEST_P(LooksTest, EverySkillEndsAndLeavesNothingBehind) {
    // Taken by value, because the chance of a stun is changed below and the game data must stay as
    // it is.
    for (SkillSpec skill : client.specs().specSkillInfo()) {
        if (skill.s_skill_lv != 1) {
            continue;
        }
        setStage();
        // Made anew for each skill with that skill's number, whether or not a golem would cast it.
        battle().golemSkill = newGolemSkill(engine(), *engine().layers().top, skill.s_skill);
        battle().golemSkill->setfloorgroup(*engine().layers().characterBackGroup);
        // A stun must not be left to chance.
        skill.s_stat_per = codesOf(skill).has(StatCode::Stun) ? 100 : skill.s_stat_per;
        const Side side = skill.s_skill < kFirstMonsterSkill ? Side::Player : Side::Enemy;
        watch(fmt::format("skill{:03}", skill.s_skill),
              [&] { tap(*engine().living(side).front(), skill); });

        EXPECT_TRUE(effectFile(soundOfSkill(skill.s_skill)) ||
                    kHeardOnTheWay.contains(skill.s_skill))
            << skill.s_name << " is silent";
    }
}

TEST_P(LooksTest, EveryPetsSkillEndsAndLeavesNothingBehind) {
    // The number of different category pairs among the pets. The check at the end fails when the
    // data gains or loses one, so this loop cannot quietly cover less.
    constexpr std::size_t kPetCategories = 12;
    std::set<std::pair<int, int>> categories;
    for (const PetSpec& kind : client.specs().getPetInfo()) {
        const PetSkillSpec* skill = client.specs().getPetSkill(1, kind.skill1);
        categories.emplace(skill->cate1, skill->cate2);
        setStage();
        PetFighter& pet = battle().addPet(Side::Player, kind, {.pet_lv = 1}, false);
        watch(fmt::format("pet{:03}", kind.pet_index), [&] {
            // The button ignores a push while it is not active, so it is pushed again and again
            // until a cast appears.
            battle().runUntil([&] {
                pet.button().push();
                return !battle().casts.empty();
            });
        });
        EXPECT_TRUE(effectFile(soundOfSkill(battle().casts.at(0))) ||
                    pet.getPetType() == PetType::Dragon)
            << skill->skill_name << " is silent";
    }
    EXPECT_EQ(categories.size(), kPetCategories);
}

INSTANTIATE_TEST_SUITE_P(AtSpeed, LooksTest, testing::Values(1.4, 10));

}  // namespace
}  // namespace brimhold::combat
