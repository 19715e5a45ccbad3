#include "common/heroes/hero_stats.h"
#include "heroes/hero/rules.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/home.h"
#include "shell/tutorial/tutorial.h"
#include "tests/heroes/hall_test.h"

namespace brimhold::heroes {
namespace {

using standin::Context;
using testing::HasSubstr;

constexpr auto kHall = "heroTempleSetting2";
constexpr int kElowen = 2;  // has only the ordinary offer
constexpr int kBrunna = 5;  // 100 honor and 6000 gold after chapter 1; level 20 for 30 rubies more
constexpr int kFirstStone = 1626;

using HeroScreens = HallTest;

// The account must hold this hero, because the result of the search is dereferenced directly.
void dismissBrunna(Context& c) {
    const int unit_idx =
        std::ranges::find(c.account.heroes, kBrunna, &standin::OwnedHero::u_idx)->unit_idx;
    // The number is copied before the hero is erased, and the items that carry it go too, so that
    // no item refers to a hero who is gone.
    std::erase_if(c.account.items,
                  [&](const standin::OwnedItem& item) { return item.unit_index == unit_idx; });
    std::erase_if(c.account.heroes,
                  [](const standin::OwnedHero& hero) { return hero.u_idx == kBrunna; });
}

// With a single hero, heroes.all().front() can only be the one that the screen changes.
void keepOneHero(Context& c) {
    c.account.heroes.resize(1);
    c.account.heroes.front().u_buildup_lv = 0;
}

TEST(HeroRules, ExperienceIsWrittenUncappedAndDrawnCapped) {
    // Each case gives experience gained, experience needed, bar and text. Nothing needed means the
    // top level, so 5 of 0 reads MAX instead of dividing by zero. The bar follows the whole
    // percent: 1 of 1000 leaves it at exactly 0, not 0.001. 1500 of 1000 is written as 150% but
    // fills the bar no further than 1.
    const std::tuple<int, int, float, std::string> cases[] = {
        {5, 0, 1, "MAX"}, {1, 1000, 0, "0%"}, {500, 1000, 0.5F, "50%"}, {1500, 1000, 1, "150%"}};
    for (const auto& [gained, needed, filled, text] : cases) {
        const Experience experience = experienceOf(Hero{.u_exp = gained, .u_nextexp = needed});
        EXPECT_EQ(experience.filled, filled);
        EXPECT_EQ(experience.text, text);
    }
}

TEST_F(HeroScreens, AHireAtExactlyThePriceUpdatesTheHeaderTheCardsAndTheMark) {
    // Honor and gold match the price exactly, so a check that asked for more than the price would
    // fail here. Rubies have 70 to spare.
    visit(kHall, "heroHire", [](Context& c) {
        dismissBrunna(c);
        c.account.honor = c.account.ruby = 100;
        c.account.gold = 6000;
    });
    // The ordinary offer is refused first. Its message is closed afterwards, which leaves the hero
    // selected for the ruby offer below.
    expectRefusalChangesNothing("/game/hero/heroEmploy", "tap kind_5\ntap hire\ntap button_ok");
    driver().tap("ruby_hire");
    EXPECT_THAT(driver().textOf("message"), HasSubstr("100 Honour + 6,000 Gold + 30 Rubies"));
    play("tap button_ok\nwait text \"In your service\"");
    EXPECT_EQ(driver().textOf("honor"), "0");
    EXPECT_EQ(data().heroes.findKind(kBrunna).value().u_lev, 20);

    // The hall under the overlay has to show the new card and drop the mark without a new login.
    play("wait 1200\ntap button_close\nwait page heroTempleSetting2");
    EXPECT_TRUE(driver().showsNode("card_P_W2"));
    EXPECT_FALSE(driver().showsNode("hire_mark"));
    expectSameAfterRestart();
}

TEST_F(HeroScreens, TheOrdinaryHireStaysInItsPlaceBesideTheOneForRubies) {
    visit(kHall, "heroHire", [](Context& c) {
        dismissBrunna(c);
        std::erase_if(c.account.heroes, [](const auto& hero) { return hero.u_idx == kElowen; });
    });
    driver().tap("kind_2");
    // For a hero with one offer the button stands alone. Its position is compared in content
    // coordinates with that for a hero who has two offers.
    const Point alone = driver().find("hire")->localToContent();
    driver().tap("kind_5");
    EXPECT_TRUE(driver().showsNode("ruby_hire"));
    EXPECT_EQ(driver().find("hire")->localToContent(), alone);
}

TEST_F(HeroScreens, AShortageIsNamedInTheOrderHonorGoldRubies) {
    visit(kHall, "heroHire", dismissBrunna);
    driver().tap("kind_5");
    // Each case is one short of a price, and what comes later in the order is short as well: with
    // 99 honor, 0 gold and 29 rubies the message must name honor. Only the last case lacks nothing
    // but a ruby.
    const std::tuple<int, int, std::string> cases[] = {
        {99, 0, "honour"}, {100, 5999, "gold"}, {100, 6000, "rubies"}};
    for (const auto& [honor, gold, lacking] : cases) {
        // Changes what the client knows and leaves the server's account alone. That is enough,
        // since the shortage must be found before a request is sent, as the count below confirms.
        data().player.store(Json::object({{"p_f_point", honor}, {"p_gold", gold}, {"p_ruby", 29}}));
        driver().tap("ruby_hire");
        EXPECT_THAT(driver().textOf("message"), HasSubstr(lacking));
        driver().tap("button_cancel");
    }
    EXPECT_EQ(server().requestCount("/game/hero/heroEmploy"), 0);
}

TEST_F(HeroScreens, NineStagesOfTheChapterDoNotUnlockAHero) {
    visit(kHall, "heroHire", [](Context& c) {
        dismissBrunna(c);
        c.account.stagesCleared = {9};
    });
    play("tap kind_5\nwait text \"Clear chapter 1\"");
    EXPECT_FALSE(driver().showsNode("hire"));
    // The rule has to agree with the screen, which hides the button.
    EXPECT_FALSE(canHireNow(data(), *data().specs.getSpecUnit(kBrunna)));
}

TEST_F(HeroScreens, ASkillCostsThePriceOfItsPresentLevel) {
    constexpr int kPriceAtLevelThree = 2'700;
    visit(kHall, "skillUpgrade", [](Context& c) {
        keepOneHero(c);
        // Pays for exactly one step from level 3 to 4. The refusal must leave the gold untouched,
        // or the second tap could not pay; after it 0 is left, and the other skill reports the
        // shortage.
        c.account.gold = kPriceAtLevelThree;
    });
    expectRefusalChangesNothing("/game/hero/setSkillUp", "tap skill1/raise");
    play("tap skill1/raise\nwait node text_level_up");
    EXPECT_EQ(data().heroes.all().front().skills[0].lv, 4);
    EXPECT_EQ(data().player->p_gold, 0);
    play("tap skill2/raise\nwait text \"enough gold\"");
    expectSameAfterRestart();
}

TEST_F(HeroScreens, AnEvolutionHoldsOffInputAndThenShowsOnTheCard) {
    visit(kHall, "heroEvolution", keepOneHero);
    const std::string cardBefore = driver().textOf("card_P_W1/stats");
    const double hpBefore = heroStats(data(), data().heroes.all().front()).hp;
    expectRefusalChangesNothing("/game/heroUpgrade/unitUp", "tap evolve");
    // The back key pressed during the show must not end it: the success text still appears, and
    // the close button stays out of reach until the show is gone.
    play("tap evolve\nwait node evolution_show\nback\nwait node text_evolve_success");
    EXPECT_FALSE(driver().canTap("button_close"));
    waitUntilGone("evolution_show");
    EXPECT_EQ(driver().textOf("stones_owned"), "17");
    EXPECT_GT(heroStats(data(), data().heroes.all().front()).hp, hpBefore);

    play("back\nwait page heroTempleSetting2");
    // The card lies in the hall beneath the overlay, so it must have been refreshed by the
    // evolution itself.
    EXPECT_NE(driver().textOf("card_P_W1/stats"), cardBefore);
    expectSameAfterRestart();
}

TEST_F(HeroScreens, AFailedEvolutionSpendsTheStonesEvenWhenItsShowIsCutShort) {
    visit(kHall, "heroEvolution", keepOneHero);
    server().rewrite("/game/heroUpgrade/unitUp", [](Json& reply) { reply.set("success", false); });
    play("tap evolve\nwait node evolution_show");
    // Leaves through the navigation, since the show holds off the player's input.
    game().navigation.movePage(route::Base{}, fade(100));
    // The long wait gives whatever the interrupted show left behind time to run before the data is
    // checked.
    play("wait page base\nwait 6000");
    EXPECT_EQ(data().heroes.all().front().u_buildup_lv, 0);
    // The same 17 stones remain as after a success, while the hero stays at 0. The blocker must be
    // gone too, or the home page would take no taps.
    EXPECT_EQ(data().items.itemNumCheck(kFirstStone), 17);
    EXPECT_FALSE(driver().showsNode("blocker"));
}

}  // namespace
}  // namespace brimhold::heroes
