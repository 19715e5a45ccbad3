// Hiring heroes, their skills and their evolution.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// Handles hiring heroes, raising their skills, evolving them and setting their level. Handlers
// find a hero or a table row from the form, check the conditions, take the price and then alter
// the account's hero in place, so the reply shows the result. Prices, required levels and chances
// come from the game tables. Checks on what is open or at its top come before payment, so failing
// them costs nothing.
bool isForHire(const Account& account, const Row& kind) {
    const auto rule = static_cast<HireRule>(kind.integer("s_open"));
    const int chapter = kind.integer("s_term");
    // The range is tested first because chapter - 1 is used as an index; a chapter of 0 counts as
    // not cleared.
    const bool chapterCleared = chapter >= 1 && chapter <= account.openChapters() &&
                                account.stagesCleared[chapter - 1] == kStagesPerChapter;
    return kind.integer("open_yn") == 1 &&
           (rule == HireRule::Always || (rule == HireRule::AfterChapter && chapterCleared));
}

Json hire(Context& c) {
    const int s_idx = c.form.within("idx", 1, c.tables["Unit"].size());
    const Row& kind = c.tables["Unit"].at(s_idx);
    const bool forRubies = c.form.within("lv", 0, 1) == 1;
    if (std::ranges::count(c.account.heroes, s_idx, &OwnedHero::u_idx) > 0) {
        c.refuse("hero.alreadyHired");
    }
    // A zero s_set_ruby means that this hero has no ruby offer.
    if (!isForHire(c.account, kind) || (forRubies && kind.integer("s_set_ruby") == 0)) {
        c.refuse("notOpen");
    }
    pay(c, {RewardType::Honor, kind.integer("s_honor")});
    pay(c, {RewardType::Gold, kind.integer("s_gold")});
    // Rubies come on top of honor and gold, and buy a start at s_set_lv instead of level 1.
    if (forRubies) {
        pay(c, {RewardType::Ruby, kind.integer("s_set_ruby")});
    }
    const OwnedHero& hero = addHero(c, s_idx, forRubies ? kind.integer("s_set_lv") : 1);
    return Json::object({{"hero", wire(c, hero)}, {"personal", personal(c)}});
}

void requireLevel(const Context& c, const OwnedHero& hero, int level) {
    if (hero.u_lev < level) {
        c.refuse("hero.levelTooLow", level);
    }
}

// Returns a reference into the hero, so that raiseSkill's increment changes the stored level.
int& levelOfSkill(const Context& c, OwnedHero& hero, int skill) {
    const Row& kind = c.kindOf(hero);
    if (skill != kind.integer("s_skill1") && skill != kind.integer("s_skill2")) {
        c.refuse("notYours");
    }
    return skill == kind.integer("s_skill1") ? hero.u_skill1_lv : hero.u_skill2_lv;
}

Json raiseSkill(Context& c) {
    OwnedHero& hero = c.hero(c.form.integer("unit_idx"));
    const int skill = c.form.integer("skill");
    int& level = levelOfSkill(c, hero, skill);
    const Table& skills = c.tables["Skill"];
    if (skills.find({{"s_skill", skill}, {"s_skill_lv", level + 1}}) == nullptr) {
        c.refuse("atTheTop");
    }
    // The row of the present level sets the price and the hero level needed: going from 3 to 4 is
    // charged by row 3. The row for 4 only has to exist.
    const Row& present = *skills.find({{"s_skill", skill}, {"s_skill_lv", level}});
    requireLevel(c, hero, present.integer("s_learn_lv"));
    pay(c, {RewardType::Gold, present.integer("s_gold")});
    ++level;
    count(c, Deed::SkillUpgraded);
    return Json::object({{"u_skill_lv", level}, {"personal", personal(c)}});
}

// The stones are spent on a failure too.
Json evolve(Context& c) {
    OwnedHero& hero = c.hero(c.form.integer("u_idx"));
    // Steps are looked up by the level they lead to, so a hero at 2 uses the row with s_step 3.
    const Row* step = c.tables["Evolve"].find({{"s_step", hero.u_buildup_lv + 1}});
    if (step == nullptr) {
        c.refuse("atTheTop");
    }
    requireLevel(c, hero, step->integer("limit_lv"));
    takeItems(c, step->integer("item_idx"), step->integer("num"));
    // The table holds percentages: 35 becomes 0.35.
    const bool success = c.random.chance(step->number("chance") / 100);
    if (success) {
        ++hero.u_buildup_lv;
        count(c, Deed::HeroEvolved);
    }
    return Json::object({{"success", success},
                         {"hero", wire(c, hero)},
                         {"update_item", changedItems(c)},
                         {"delete_item", deletedItems(c)}});
}

// For the developer's level picker of the inventory.
Json setLevel(Context& c) {
    OwnedHero& hero = c.hero(c.form.integer("unit_idx"));
    hero.u_lev = c.form.within("lv", 1, c.tables["HeroLevel"].size());
    // Progress gathered towards the old level does not carry over to the new one.
    hero.u_exp = 0;
    return Json::object({{"hero", wire(c, hero)}});
}

}  // namespace

void addHeroArea(Areas& areas) {
    areas.on("/game/hero/heroEmploy", hire);
    areas.on("/game/hero/setSkillUp", raiseSkill);
    areas.on("/game/hero/testHeroLvUp", setLevel);
    areas.on("/game/heroUpgrade/unitUp", evolve);
}

}  // namespace brimhold::standin
