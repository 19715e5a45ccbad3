/*
 * Posts hero, pet and gacha requests to the test server against one hand-made account and expects
 * a refusal for each. The account is set up first, because the requests lean on its exact levels,
 * cleared stages and pets. Gold and the number of pets are compared once, after all of them.
 */
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

TEST_F(Veteran, HeroAndPetRequestsThatBreakTheRulesChangeNothing) {
    server.withAccount([](Context& c) {
        c.account.stagesCleared = {9};
        c.account.heroes.front() = {.unit_idx = 900, .u_idx = 1, .u_skill2_lv = 10};
        // Pets 1 and 3 share pet_index 1 while pet 2 has 4, so the requests below can name a like
        // or an unlike pair, or the same pet twice.
        c.account.pets = {{.up_index = 1, .pet_index = 1, .pet_lv = 30, .upgrade = 5},
                          {.up_index = 2, .pet_index = 4, .pet_lv = 30, .upgrade = 5},
                          {.up_index = 3, .pet_index = 1, .is_arena = 1}};
        c.account.petBook = {{.pet_index = 1, .reward_yn = 1, .max_yn = 1}, {.pet_index = 4}};
        c.account.nest_slot = 12;
    });
    const std::int64_t gold = account().gold;
    const std::pair<const char*, const char*> requests[] = {
        {"/game/hero/heroEmploy", "idx=1&s_open=0&lv=0"},   // owned
        {"/game/hero/heroEmploy", "idx=13&s_open=0&lv=0"},  // its chapter is not cleared
        {"/game/hero/setSkillUp", "unit_idx=900&skill=2"},  // the hero's level is too low
        {"/game/hero/setSkillUp", "unit_idx=900&skill=1"},  // at the top
        {"/game/hero/testHeroLvUp", "unit_idx=900&lv=0"},
        {"/game/heroUpgrade/unitUp", "u_idx=900"},
        {"/game/pet/sell", "up_index=[1,3]"},
        {"/game/pet/sell", "up_index=[1,1]"},
        {"/game/pet/enhance", "base_index=1&resource_index=2"},
        {"/game/pet/fusion", "base_index=1&resource_index=1"},
        {"/game/pet/fusion", "base_index=1&resource_index=2"},
        {"/game/pet/book_reward", "pet_index=1"},
        {"/game/pet/book_reward", "pet_index=4"},
        {"/game/pet/gachaTen", "g_index=1&use_ticket=0"},
    };
    // The requests run in turn on the same account, so one that slipped through would also change
    // the ground for those after it.
    for (const auto& [path, form] : requests) {
        EXPECT_TRUE(refused(post(path, form))) << path << " " << form;
    }
    EXPECT_EQ(account().gold, gold);
    EXPECT_EQ(account().pets.size(), 3);
}

}  // namespace
}  // namespace brimhold::standin
