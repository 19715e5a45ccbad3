// What a beginner starts with, and what a veteran has gathered.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// Fills a fresh account through two hooks, makeBeginner and makeVeteran, and resets the daily
// counts through a third. makeVeteran sets its values outright and clears heroes and items before
// it adds its own, so nothing of an earlier start remains among them. Its helpers depend on their
// order: heroes are outfitted first, then the first item gets a jewel, and only then are the bag
// and the nest filled.
constexpr int kStartingHero = 1;
constexpr int kWornSword = 2;
constexpr Stamina kBeginnerAp{.points = 60, .maximum = 60, .interval = 180};
constexpr Stamina kBeginnerBp{.points = 10, .maximum = 10, .interval = 600};

// The veteran stands in the last region, where the conquest opens. His party manages the chapter at
// hand, but not the next two unless it grows: his bag and purse hold what that takes.
constexpr int kVeteranChapters = 19;
// Stages cleared in the newest chapter. The 18 chapters before it are complete.
constexpr int kVeteranStages = 4;
constexpr int kVeteranLevel = 70;
constexpr int kVeteranGrade = 2;  // of all that his heroes wear
constexpr int kVeteranFriends = 8;
constexpr ServerSeconds kVeteranSpeedUpSeconds = 7 * 24 * 3600;
// The first four are the party.
constexpr int kVeteranHeroes[] = {1, 7, 2, 3, 4, 5, 6, 8, 9, 10, 11, 12};
// Order matters: addVeteranPets raises the first pet and gives experience to the last.
constexpr int kVeteranPets[] = {42, 1, 1, 2, 3, 4, 5, 7, 8, 10};
constexpr int kWarMapArea = 17;  // Of the guide.

void makeBeginner(Context& c) {
    Account& account = c.account;
    account.ap = kBeginnerAp;
    account.bp = kBeginnerBp;
    account.p_inventory = 60;
    account.nest_slot = 16;
    account.gold = 3000;
    account.ruby = 50;
    // One entry for each open chapter: the first is open and none of its stages is cleared.
    account.stagesCleared = {0};
    account.formations = {FormationSlots{{{codeOf(SlotStat::Defence)},
                                          {codeOf(SlotStat::Attack)},
                                          {codeOf(SlotStat::Attack)},
                                          {codeOf(SlotStat::Hp)}}}};
    addHero(c, kStartingHero);
    giveItems(c, kWornSword, 1, codeOf(ItemClass::Green));
    sendMail(c, {.subject = "welcome", .gift = {RewardType::Ruby, 100}});
}

void addVeteranHeroes(Context& c) {
    c.account.heroes.clear();
    for (const int kind : kVeteranHeroes) {
        // Places count from 1 and follow the order of kVeteranHeroes, which is why the list of
        // heroes has to be emptied first.
        const int place = static_cast<int>(c.account.heroes.size()) + 1;
        const bool inParty = place <= kPartySize;
        // Outside the party each place costs four levels: the fifth hero has 70 - 20 = 50, the
        // twelfth 70 - 48 = 22.
        OwnedHero& hero = addHero(c, kind, inParty ? kVeteranLevel : kVeteranLevel - 4 * place);
        // A part of the table's value for that level, smaller for each later hero: half for the
        // leader, a third for the second.
        hero.u_exp = c.tables["HeroLevel"].at(hero.u_lev).integer("exp") / (place + 1);
        hero.u_skill1_lv = 3;
        hero.u_skill2_lv = 2;
        // Party members carry their place from 1 up, and 0 means not in the party.
        hero.s_num = inParty ? place : 0;
        ItemClass gear = inParty ? ItemClass::Blue : ItemClass::Green;
        // The leader got the best of everything.
        if (place == 1) {
            hero.u_buildup_lv = 2;
            gear = ItemClass::Violet;
        }
        // The last few wear nothing, and wait for what is in the bag.
        if (place <= 9) {
            outfit(c, hero, codeOf(gear), kVeteranGrade);
        }
    }
}

// Relies on the leader having been outfitted first into an empty bag, as the first item is taken
// for the weapon. Jewel and weapon point to each other by idx: the jewel holds the weapon's, and
// the weapon's first socket the jewel's.
void setJewelInFirstWeapon(Context& c) {
    OwnedItem jewel = rollItem(c, jewelId(c.tables, JewelStat::Attack, 4));
    const int weapon = c.account.items.front().idx;
    jewel.j_item_index = weapon;
    const int jewelIdx = giveItem(c, jewel).idx;
    // The weapon is looked up again by its idx, since adding the jewel may have moved the items in
    // memory.
    c.item(weapon).j_limit.front() = codeOf(SocketShape::Star);
    c.item(weapon).j_list.front() = jewelIdx;
}

void fillVeteranBag(Context& c) {
    for (const Row& row : c.tables["VeteranBag"]) {
        giveItems(c, row.integer("id"), row.integer("number"), row.integer("class"));
    }
}

void addVeteranPets(Context& c) {
    for (const int kind : kVeteranPets) {
        addPet(c, kind);
    }
    // The first and last pet are found by position, so this needs a nest that was empty before.
    // Another veteran hook that adds pets has to run later.
    OwnedPet& best = c.account.pets.front();
    best.pet_lv = 12;
    best.upgrade = 2;
    best.is_arena = 1;
    gainExperience(c, c.account.pets.back(), kIntLimit / 2);
}

void makeVeteran(Context& c) {
    Account& account = c.account;
    account.p_username = "Rowan";
    account.p_tutorial = kLastTutorialStep;
    // Main steps need no list, since p_tutorial above covers them. Only the others are entered one
    // by one.
    for (const Row& page : c.tables["Tutorial"]) {
        // The war is new even to a veteran.
        if (page.integer("t_com") == 0 && page.integer("t_area") != kWarMapArea) {
            account.storySteps.push_back(page.integer("t_num"));
        }
    }
    account.gold = 2'500'000;
    account.ruby = 5000;
    account.honor = 12'000;
    account.friendship = 1500;
    account.spirit = 800;
    account.ap.maximum = account.ap.points = 120;
    account.p_skip_buff = c.now + kVeteranSpeedUpSeconds;
    account.p_inventory = 88;
    account.nest_slot = 32;
    // Makes 19 entries of full chapters, after which the last is set back to 4 stages.
    account.stagesCleared.assign(kVeteranChapters, kStagesPerChapter);
    account.stagesCleared.back() = kVeteranStages;
    account.formations.push_back(rollFormation(c));

    // Items go before the heroes are outfitted, or the jewel would end up in an older item.
    account.items.clear();
    addVeteranHeroes(c);
    setJewelInFirstWeapon(c);
    fillVeteranBag(c);
    addVeteranPets(c);

    const auto players = computerPlayers(c);
    for (int i = 0; i < kVeteranFriends; ++i) {
        // Picks players 2, 6, 10 and so on up to 30, so there must be at least 31 of them.
        account.friends.push_back({.p_idx = players.at(2 + 4 * i).p_idx});
    }
    for (const Goods& gift :
         {Goods{RewardType::Gold, 50'000}, Goods{RewardType::Ap, 30}, Goods{RewardType::Bp, 5},
          Goods{RewardType::Item, 3, kLuckyStone}, Goods{RewardType::Honor, 300},
          Goods{RewardType::Friendship, 100}, Goods{RewardType::Spirit, 50}}) {
        sendMail(c, {.subject = "welcomeBack", .gift = gift});
    }
    for (const Row& trophy : c.tables["Achievement"]) {
        // Added rather than set, because several trophies may count the same deed.
        account.deeds[trophy.text("deed")] += trophy.integer("veteran");
    }
    // These three replace what the table gave, so they must follow the loop. They agree with the
    // chapters and friends set above: 19 open chapters mean 18 cleared.
    account.deeds[nameOf(Deed::ChapterCleared)] = kVeteranChapters - 1;
    account.deeds[nameOf(Deed::StageWon)] = 2 * kVeteranChapters * kStagesPerChapter;
    account.deeds[nameOf(Deed::FriendAdded)] = kVeteranFriends;
}

}  // namespace

void addNewAccountArea(Areas& areas) {
    areas.onBeginner.push_back(makeBeginner);
    areas.onVeteran.push_back(makeVeteran);
    areas.onNewDay.push_back([](Context& c) {
        // Clearing comes first. The other way round it would wipe out anything counted for the new
        // day.
        c.account.deedsToday.clear();
        count(c, Deed::DayPlayed);
    });
}

}  // namespace brimhold::standin
