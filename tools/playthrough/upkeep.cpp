/*
 * Does what a player does between battles: collects rewards, then spends gold, rubies, honor and
 * stones on heroes, gear, pets and formation. run() chooses the party and then goes through a
 * fixed list of habits, leaving out those named in without_. Most habits serve the heroes of that
 * party, so it is chosen anew when a hire or a hatched pet may change it. hire() sets savings_,
 * which canSpare() holds back from the less urgent purchases. Each request is followed by
 * settle(), so that the next decision sees the stored reply.
 */
#include "tools/playthrough/upkeep.h"

#include <algorithm>

#include "common/items/stack_sale.h"
#include "data/specs/story_rules.h"
#include "formation/api.h"
#include "heroes/hero/api.h"
#include "heroes/pet/api.h"
#include "items/crafting/api.h"
#include "items/crafting/recipes.h"
#include "items/inventory/api.h"
#include "items/inventory/bag_rules.h"
#include "items/workbench/api.h"
#include "shop/api.h"

namespace brimhold::playthrough {
namespace {

// The job wanted in each slot of the party, from the first slot on.
constexpr std::array kLineUp{Job::Warrior, Job::Thief, Job::Magician, Job::Cleric};

// For a request whose reply only has to be stored.
constexpr auto kDone = [] {};

// A hero with fewer stars more than the one at hand is not worth the training.
constexpr int kStarsWorthAHire = 2;
// Whom the guide has the player hire, before the hall opens for all the others.
constexpr int kFirstHire = 3;
// Worn gear is enhanced up to this grade and no further.
constexpr int kGradeToReach = 10;
// With more gold the player draws for stones.
constexpr int kRich = 50'000;
// How far gear may lag behind its wearer.
constexpr int kLevelsToOutgrow = 12;
// The free places to keep in the bag. Below this, tidyBag() sells and extendBag() pays for more
// room.
constexpr int kBagReserve = 12;
// From this size on the bag is not extended any more.
constexpr int kFullBag = 100;
// So small a share of the gold is spent even while the player saves.
constexpr std::int64_t kSmallChange = 5;

// Each star adds two parts to the 23 of a hero without any.
int mightOf(const Hero& hero) {
    // Stars count for less than levels: level 20 with five stars gives 20 * 33 = 660, and level 24
    // with one star 24 * 25 = 600.
    return hero.u_lev * (23 + 2 * hero.s_class);
}

int mightOf(const Pet& pet) {
    // One class weighs as much as ten levels, so class 2 at level 16 (36) beats class 3 at level 5
    // (35).
    return 10 * pet.pet_class + pet.pet_lv;
}

// How much an item adds to its wearer, roughly in points of attack.
double worthOf(const Item& item, const Specs& specs) {
    // A point of att weighs as much as a point on both ends of the damage range. Damage 10 to 14
    // with 3 att gives 30.
    const double attack = item.mindmg + item.maxdmg + 2 * item.att;
    const double guard = 2 * (item.def + item.odef);
    const double others = item.cri + item.fatal + item.dodge + 2 * item.acp + item.hit;
    // Six points of life or eight of the other values equal one of attack. With 30 attack, 4 def,
    // 60 hp, 8 cri and nothing from the grade, the worth is 30 + 8 + 10 + 1 = 49.
    return attack + guard + (gradeHp(item, specs) + item.hp) / 6.0 + others / 8;
}

}  // namespace

// A name as the command line takes it, and the method that carries the habit out.
struct Upkeep::Habit {
    std::string name;
    void (Upkeep::*keep)();
};

// The order matters. Income comes before spending, hiring sets the savings before draws and
// upgrades look at them, crafting comes before the choice of gear so that a new piece can be worn
// at once, and gear is chosen before the rest is sold. Selling comes before paying for a larger
// bag.
const std::vector<Upkeep::Habit>& Upkeep::habits() {
    static const std::vector<Habit> habits{
        {"mail", &Upkeep::openMail},
        {"rewards", &Upkeep::claimRewards},
        {"hiring", &Upkeep::hire},
        {"draws", &Upkeep::draw},
        {"crafting", &Upkeep::craft},
        {"gear", &Upkeep::equip},
        {"tidying", &Upkeep::tidyBag},
        {"extensions", &Upkeep::extendBag},
        {"evolution", &Upkeep::evolve},
        {"skills", &Upkeep::trainSkills},
        {"enhancing", &Upkeep::enhance},
        {"pets", &Upkeep::raisePets},
        {"formations", &Upkeep::improveFormation},
    };
    return habits;
}

std::vector<std::string> Upkeep::habitNames() {
    std::vector<std::string> names;
    std::ranges::transform(habits(), std::back_inserter(names), &Habit::name);
    return names;
}

void Upkeep::run() {
    // Done even when all habits are left out; those that follow read the party from the
    // formations.
    chooseParty();
    for (const Habit& habit : habits()) {
        if (!without_.contains(habit.name)) {
            (this->*habit.keep)();
        }
    }
}

// Sets the strongest party. Each slot first gets the best hero of its job, and slots still empty
// are then filled with the best of those left over. With two warriors and a cleric, the better
// warrior and the cleric take their own slots, the other warrior takes the thief's, and the
// magician's stays 0.
void Upkeep::chooseParty() {
    std::vector<Hero> heroes = seat_.data().heroes.all();
    // Strongest first, so that the first hero who suits is also the best one. Heroes of equal
    // might keep their order.
    std::ranges::stable_sort(heroes, std::greater{},
                             [](const Hero& hero) { return mightOf(hero); });
    Party party = seat_.data().formations.party();
    party.heroes = {};
    const auto place = [&](std::size_t slot, auto suits) {
        const auto chosen = std::ranges::find_if(heroes, suits);
        if (party.heroes[slot] == 0 && chosen != heroes.end()) {
            party.heroes[slot] = chosen->unit_idx;
            // Taken out of the list, so that no hero is placed twice.
            heroes.erase(chosen);
        }
    };
    for (std::size_t slot = 0; slot < kLineUp.size(); ++slot) {
        place(slot, [&](const Hero& hero) { return hero.s_job == kLineUp[slot]; });
    }
    for (std::size_t slot = 0; slot < kLineUp.size(); ++slot) {
        place(slot, [](const Hero&) { return true; });
    }
    const std::vector<Pet> pets = seat_.data().pets.all();
    const auto pet =
        std::ranges::max_element(pets, {}, [](const Pet& each) { return mightOf(each); });
    // 0 stands for no pet.
    party.pet = pet == pets.end() ? 0 : pet->up_index;
    seat_.data().formations.setParty(party);
}

// Returns copies of the heroes as they are now, without the empty slots. A caller that changes a
// hero has to look it up again to see the change.
std::vector<Hero> Upkeep::party() const {
    std::vector<Hero> heroes;
    for (const Id unit_idx : seat_.data().formations.party().heroes) {
        if (const auto hero = seat_.data().heroes.find(unit_idx)) {
            heroes.push_back(*hero);
        }
    }
    return heroes;
}

// Puts one promising but still weak hero into the party in place of a member with the same job,
// and tells whether it did. A warrior of five stars at level 1 has a might of 33 against 580 for
// one of three stars at level 20, so chooseParty() would pass over him until he has been trained.
bool Upkeep::takeTrainee() {
    chooseParty();
    // Without new hires nobody is trained either, but the strongest party has been set by now.
    if (without_.contains("hiring")) {
        return false;
    }
    Party party = seat_.data().formations.party();
    Id* place = nullptr;
    Id trainee = 0;
    std::pair<int, int> best;  // stars, then level
    for (const Hero& hero : seat_.data().heroes.all()) {
        for (Id& member : party.heroes) {
            const auto rival = seat_.data().heroes.find(member);
            // Among the candidates the one with the most stars wins, then the one of the highest
            // level. An empty slot has no rival and stays empty.
            if (rival && rival->s_job == hero.s_job &&
                rival->s_class + kStarsWorthAHire <= hero.s_class &&
                best < std::pair{hero.s_class, hero.u_lev}) {
                best = {hero.s_class, hero.u_lev};
                // Points into the local copy of the party, which reaches the formations only
                // through setParty() below.
                place = &member;
                trainee = hero.unit_idx;
            }
        }
    }
    if (place != nullptr) {
        *place = trainee;
        seat_.data().formations.setParty(party);
    }
    return place != nullptr;
}

bool Upkeep::canSpend(std::int64_t gold) const {
    return seat_.purse().p_gold >= gold;
}

// Whether the gold can go without harm to the savings. With 40,000 gold and 30,000 saved for,
// 9,000 can be spared and 12,000 cannot. With 100,000 saved for, 8,000 still can, being no more
// than a fifth of the purse.
bool Upkeep::canSpare(std::int64_t gold) const {
    return canSpend(gold + savings_) || canSpend(kSmallChange * gold);
}

void Upkeep::openMail() {
    shop::MailList box;
    shop::api::openMailbox(seat_.game(), seat_.page(),
                           [&box](const shop::MailList& list) { box = list; });
    seat_.settle();
    // Only mails that the room in the bag allows are asked for; the others wait for a later run.
    const std::vector<shop::Mail> mails = shop::receivable(box.mail, seat_.data().items.bagRoom());
    if (!mails.empty()) {
        shop::api::getMails(seat_.game(), seat_.page(), mails, box.page, kDone);
        seat_.settle();
    }
}

void Upkeep::claimRewards() {
    // The counter in the purse spares the request for the list when nothing is waiting.
    if (seat_.purse().achConut > 0) {
        shop::AchievementList achievements;
        shop::api::achList(
            seat_.game(), seat_.page(),
            [&achievements](const shop::AchievementList& reply) { achievements = reply; });
        seat_.settle();
        for (const shop::AchievementRecord& record : achievements.list) {
            if (record.isReached()) {
                shop::api::achComplete(seat_.game(), seat_.page(), record, kDone);
                seat_.settle();
            }
        }
    }
    if (!seat_.purse().chkMission) {
        return;
    }
    shop::DailyMissionState missions;
    shop::api::getMyDailyMission(
        seat_.game(), seat_.page(),
        [&missions](const shop::DailyMissionState& state) { missions = state; });
    seat_.settle();
    for (int number = 1; number <= shop::kMissionCount; ++number) {
        // Missions are numbered from 1, while their specs are indexed from 0.
        const int target = seat_.specs().getDailyMissions()[number - 1].d_achieve_cnt;
        if (shop::claimState(missions, number, target) == shop::ClaimState::Claimable) {
            shop::api::getDailyMissionReward(seat_.game(), seat_.page(), number, kDone);
            seat_.settle();
        }
    }
}

void Upkeep::draw() {
    const auto draw = [this](shop::DrawKind kind) {
        shop::api::gachaShop(seat_.game(), seat_.page(), kind, shop::Draws::One, kDone);
        seat_.settle();
    };
    if (seat_.data().items.isBagFull()) {
        return;
    }
    // The free draw is taken whatever the savings are.
    if (seat_.purse().p_free_gacha_time == 0) {
        draw(shop::DrawKind::Gold);
    }
    // kRich is a threshold, not the price: drawing goes on while the purse holds 50,000 beyond the
    // savings, or 250,000 in all. Purse and bag are checked again after each draw.
    while (canSpare(kRich) && !seat_.data().items.isBagFull()) {
        draw(shop::DrawKind::Gold);
    }
    while (seat_.purse().p_s_point >= 50 && !seat_.data().items.isBagFull()) {
        draw(shop::DrawKind::Friendship);
    }
}

// Those with the most stars first. The good ones are worth the rubies that bring them at a useful
// level, and worth saving gold for.
void Upkeep::hire() {
    // Worked out anew in each run, as the hero saved for may have been hired since.
    savings_ = 0;
    std::vector<UnitSpec> kinds = seat_.specs().specUnitInfo();
    std::ranges::stable_sort(kinds, std::greater{}, &UnitSpec::s_class);
    for (const UnitSpec& kind : kinds) {
        // Until the first chapter is cleared only the hero of the guide is considered.
        if (kind.s_idx != kFirstHire && !seat_.data().progress.isChapterCleared(1)) {
            continue;
        }
        // Read again for each kind, since a hire earlier in this loop can make the next kind
        // superfluous.
        const std::vector<Hero> heroes = seat_.data().heroes.all();
        // Compares only within the job. An owned thief of two stars rules out one of three, as 2 +
        // 2 > 3, but not one of four. A job that nobody has yet is always worth a hire.
        const bool better = std::ranges::none_of(heroes, [&](const Hero& hero) {
            return hero.s_job == kind.s_job && hero.s_class + kStarsWorthAHire > kind.s_class;
        });
        const bool forRubies = kind.s_class > 2 && kind.s_set_ruby > 0;
        if (!better || heroes::hireState(seat_.data(), kind) != heroes::HireState::ForHire ||
            seat_.purse().p_f_point < kind.s_honor ||
            (forRubies && seat_.purse().p_ruby < kind.s_set_ruby)) {
            continue;
        }
        if (!canSpend(kind.s_gold)) {
            // Gold is all that is lacking here, as honor and rubies were checked above. The
            // dearest such hero sets the savings, and cheaper ones further down can still be
            // hired.
            savings_ = std::max(savings_, kind.s_gold);
        } else {
            heroes::api::heroEmploy(
                seat_.game(), seat_.page(), kind,
                forRubies ? heroes::HireOffer::AtHigherLevel : heroes::HireOffer::Normal, kDone);
            seat_.settle();
            // The newcomer may belong in the party, which the later habits then serve.
            chooseParty();
        }
    }
}

// What a hero outside the party wears is as good as in the bag.
void Upkeep::equip() {
    const std::vector<Hero> party = this->party();
    for (const Hero& hero : party) {
        for (const EquipSlot slot :
             {EquipSlot::Weapon, EquipSlot::Shield, EquipSlot::Helmet, EquipSlot::Armour,
              EquipSlot::Boots, EquipSlot::Necklace, EquipSlot::Ring}) {
            std::optional<Item> worn;
            std::optional<Item> best;
            for (const Item& item : seat_.data().items.all()) {
                if (item.item_type != ItemType::Equipment || item.item_put_type != slot) {
                    continue;
                }
                // Loose items have the unit_index 0, which matches no member, so they are free
                // like those worn outside the party. What another member wears is never taken.
                const bool isFree =
                    std::ranges::count(party, item.unit_index, &Hero::unit_idx) == 0;
                if (item.unit_index == hero.unit_idx) {
                    worn = item;
                } else if (isFree && item.item_level <= hero.u_lev &&
                           allowsJob(item.item_limit, hero.s_job) &&
                           (!best ||
                            worthOf(*best, seat_.specs()) < worthOf(item, seat_.specs()))) {
                    best = item;
                }
            }
            // An equal piece is not worth a change, so the worn one stays unless the other is
            // better.
            if (!best || (worn && worthOf(*worn, seat_.specs()) >= worthOf(*best, seat_.specs()))) {
                continue;
            }
            if (best->unit_index != 0) {
                // The piece passes through the bag on its way from the other hero, which needs a
                // free place.
                if (seat_.data().items.isBagFull()) {
                    continue;
                }
                items::api::releaseItem(seat_.game(), seat_.page(), best->idx, kDone);
                seat_.settle();
            }
            // The piece worn until now is named as well, or 0 when the slot was empty.
            items::api::wearItem(seat_.game(), seat_.page(), hero.unit_idx, best->idx,
                                 worn ? worn->idx : 0, kDone);
            seat_.settle();
        }
    }
}

void Upkeep::craft() {
    const std::vector<Hero> party = this->party();
    const std::vector<Item> stock = seat_.data().items.loose();
    for (const items::Recipe& recipe : items::recipesOf(seat_.specs(), stock, stock)) {
        // For a hero of level 30 the product must be of level 18 to 30.
        const auto isFor = [&](const Hero& hero) {
            return allowsJob(recipe.product.item_limit, hero.s_job) &&
                   recipe.product.item_level <= hero.u_lev &&
                   recipe.product.item_level >= hero.u_lev - kLevelsToOutgrow;
        };
        // Recipes that use up a finished piece are passed over, which is why no piece is named in
        // the request below.
        if (!recipe.makeable() || recipe.consumesPiece() || !canSpend(recipe.gold) ||
            std::ranges::none_of(party, isFor)) {
            continue;
        }
        items::api::makeItem(seat_.game(), seat_.page(), recipe.design.idx, std::nullopt, kDone);
        seat_.settle();
        // One product in each run: the recipes were worked out from a stock that has now changed.
        return;
    }
}

// Sells the gear that the party has no use for, and the designs that it has outgrown.
void Upkeep::tidyBag() {
    if (seat_.data().items.bagRoom() >= kBagReserve) {
        return;
    }
    const std::vector<Hero> party = this->party();
    std::map<Id, int> goods;
    for (const Item& item : seat_.data().items.loose()) {
        // The counterpart of the lower bound in craft(): for a hero of level 30 a design of level
        // 17 is outgrown and one of 18 is kept. All members must have outgrown it; an empty party
        // counts as having done so.
        const bool isOutgrown = std::ranges::all_of(party, [&item](const Hero& hero) {
            return item.item_level < hero.u_lev - kLevelsToOutgrow;
        });
        if (item.item_type == ItemType::Equipment ||
            (item.item_type == ItemType::Design && isOutgrown)) {
            // The whole stack goes. Loose gear is sold whatever its worth, as equip() has had its
            // choice before.
            goods[item.idx] = item.item_num;
        }
    }
    if (!goods.empty()) {
        sellItems(seat_.game(), seat_.page(), goods);
        seat_.settle();
    }
}

// When nothing is left to sell.
void Upkeep::extendBag() {
    const int cost = items::extensionCost(seat_.purse().p_inventory);
    // Adds room at most once in a run, and only when selling has not freed enough.
    if (seat_.data().items.bagRoom() < kBagReserve && seat_.purse().p_inventory < kFullBag &&
        seat_.purse().p_ruby >= cost) {
        items::api::extendInventory(seat_.game(), seat_.page(), kDone);
        seat_.settle();
    }
}

void Upkeep::evolve() {
    for (const Hero& hero : party()) {
        // Takes as many steps as level and stones allow. The hero is looked up after each one,
        // because the copy from party() still shows the old step.
        for (auto grown = seat_.data().heroes.find(hero.unit_idx);
             grown && grown->u_buildup_lv < heroes::kTopEvolutionStep;
             grown = seat_.data().heroes.find(hero.unit_idx)) {
            const auto demand = heroes::evolutionDemand(seat_.data(), *grown);
            if (!demand || !demand->hasLevel || !demand->hasStones()) {
                break;
            }
            heroes::api::unitUp(seat_.game(), seat_.page(), hero.unit_idx, kDone);
            seat_.settle();
        }
    }
}

void Upkeep::trainSkills() {
    for (const Hero& hero : party()) {
        for (int slot = 0; slot < heroes::kTrainedSkills; ++slot) {
            const SkillLevel skill = hero.skills[slot];
            const SkillSpec* present = seat_.specs().skillInfo(skill.skill, skill.lv);
            // The row of the present level holds the price and the hero level for the next one. A
            // missing row for the next level means that the skill is at its top.
            if (present != nullptr && hero.u_lev >= present->s_learn_lv &&
                seat_.specs().skillInfo(skill.skill, skill.lv + 1) != nullptr &&
                canSpend(present->s_gold)) {
                heroes::api::setSkillUp(seat_.game(), seat_.page(), hero, slot, kDone);
                seat_.settle();
            }
        }
    }
}

void Upkeep::enhance() {
    for (const Hero& hero : party()) {
        for (const Item& worn : seat_.data().items.wornBy(hero.unit_idx)) {
            const ItemUpgradeSpec* step =
                seat_.specs().itemUpgradeSetting(worn.item_class, worn.upgrade);
            // Each piece rises by at most one grade in a run, and only when four times the price
            // can be spared. A step of 1,000 needs 4,000 beyond the savings, or 20,000 in all.
            if (worn.upgrade < kGradeToReach && step != nullptr && canSpare(4 * step->u_gold)) {
                items::api::upgradeItem(seat_.game(), seat_.page(), worn.idx, false, kDone);
                seat_.settle();
            }
        }
    }
}

// Hatches for gold, and feeds the party's pet with the others.
void Upkeep::raisePets() {
    if (seat_.data().progress.openChapters().size() < kDragonHallChapter) {
        return;
    }
    const auto offer = seat_.specs().getPetGacha().front();
    const heroes::Draw byTicket{1, true};
    const bool hasRoom = seat_.data().pets.count() < seat_.purse().nest_slot;
    // A ticket goes before gold and is used whatever the savings are.
    if (hasRoom && seat_.data().items.itemNumCheck(offer.use_ticket) > 0) {
        heroes::api::summonPets(seat_.game(), seat_.page(), offer, byTicket, kDone);
        // Stored before the party is chosen again below, so that the new pet is already among the
        // candidates.
        seat_.settle();
    } else if (hasRoom && (seat_.data().pets.count() == 0 ? canSpend(2 * offer.spend_amount)
                                                          : canSpare(6 * offer.spend_amount))) {
        // The first pet is urgent: at a price of 1,000 it is hatched from 2,000 gold on. Later
        // ones need 6,000 beyond the savings, or 30,000 in all.
        heroes::api::summonPets(seat_.game(), seat_.page(), offer, {}, kDone);
        seat_.settle();
    }
    // The new pet may be stronger than the old one, and the strongest is the one to be fed.
    chooseParty();
    const Id own = seat_.data().formations.party().pet;
    const auto base = seat_.data().pets.find(own);
    if (!base || base->upgrade >= heroes::kTopPetUpgrade) {
        return;
    }
    for (const Pet& food : seat_.data().pets.all()) {
        const PetEnhanceSpec terms =
            heroes::enhancementTerms(seat_.specs().getPetEnhance(), *base, food);
        // isProtected() decides which pets may be eaten, and half of the gold has to remain after
        // the price is paid.
        if (!heroes::isProtected(seat_.data(), food) && canSpend(2 * terms.price)) {
            heroes::api::enhancePet(seat_.game(), seat_.page(), own, food.up_index, kDone);
            seat_.settle();
            // One meal in each run, since `base` and the terms worked out from it are out of date
            // after it.
            return;
        }
    }
}

// Raises each slot of formation 1 by at most one level in a run, so the levels read at the start
// stay valid for the slots still to come.
void Upkeep::improveFormation() {
    const Formation formation = seat_.data().formations.formationOrFirst(1);
    for (int slot = 0; slot < kPartySize; ++slot) {
        const int level = formation.position[slot].p_level;
        const std::optional<int> gold = seat_.specs().getPositionLevel(level);
        // A level without a price, or with a price of 0, is not raised.
        if (gold && *gold > 0 && canSpare(4 * *gold)) {
            formation::api::upgradeSlot(seat_.game(), seat_.page(), 1, slot, kDone);
            seat_.settle();
        }
    }
}

}  // namespace brimhold::playthrough
