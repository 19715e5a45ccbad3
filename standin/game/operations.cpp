/*
 * Changes the account on behalf of the game's actions: payments and rewards, new heroes and pets,
 * experience, stages and letters. pay() and grant() are mirror images that send items to the bag
 * and anything else through changeBalance(), with the sign reversed. Loot that finds no room goes
 * out by sendMail(). Several of these steps also tally a deed through count(), once nothing can
 * refuse them any more.
 */
#include "standin/game/operations.h"

#include "standin/game/inventory.h"

namespace brimhold::standin {
namespace {

constexpr int kSlotStats = 9;
constexpr int kMostLetters = 200;

struct Currency {
    RewardType type;
    std::int64_t Account::*balance;
    std::string_view shortage;
};

// AP and BP are missing here because their points lie inside records of their own, so
// changeBalance() handles them apart.
constexpr Currency kCurrencies[] = {
    {RewardType::Gold, &Account::gold, "noGold"},
    {RewardType::Ruby, &Account::ruby, "noRubies"},
    {RewardType::Honor, &Account::honor, "noHonor"},
    {RewardType::Friendship, &Account::friendship, "noFriendship"},
    {RewardType::Spirit, &Account::spirit, "noSpirit"},
};

void add(const Context& c, auto& balance, int amount, std::string_view shortage) {
    // Adding in 64 bits keeps the sum from overflowing an int before it is capped at kIntLimit. A
    // balance of 100 less 150 gives -50 and is refused, with the balance untouched.
    const std::int64_t sum = std::int64_t{balance} + amount;
    if (sum < 0) {
        c.refuse(shortage);
    }
    balance = static_cast<int>(std::min<std::int64_t>(sum, kIntLimit));
}

void changeBalance(Context& c, RewardType type, int amount) {
    if (type == RewardType::Ap) {
        add(c, c.account.ap.points, amount, "noAp");
    } else if (type == RewardType::Bp) {
        add(c, c.account.bp.points, amount, "noBp");
    }
    // A type that is neither AP, BP nor in this list changes nothing.
    for (const Currency& currency : kCurrencies) {
        if (currency.type == type) {
            add(c, c.account.*currency.balance, amount, currency.shortage);
        }
    }
}

void demandPositive(const Goods& goods) {
    // pay() turns the sign round, so a price below 0 would otherwise add to the balance. An amount
    // of 0 passes.
    if (goods.amount < 0) {
        throw BadRequest("an amount is below 0");
    }
}

// The table's `exp` is what each level needs, and 0 at the top.
void climb(const Table& levels, int& level, int& experience, int amount) {
    experience += amount;
    // One gain can climb several levels. If level 1 needs 100 and level 2 needs 150, a hero of
    // level 1 with 30 who gains 250 reaches level 3 with 30 left.
    while (const int needed = levels.at(level).integer("exp")) {
        if (experience < needed) {
            return;
        }
        experience -= needed;
        ++level;
    }
    // At the top level what is left over is dropped.
    experience = 0;
}

// A full gift box parts with the letters of the lowest rank first. Loot drops again, and gold, AP
// and the like come with every day.
int rankOf(const Letter& letter) {
    constexpr RewardType kRare[] = {RewardType::Item, RewardType::Ruby, RewardType::Spirit};
    const bool isLoot = letter.piece.id != 0;
    // Gives 0 for loot, 1 for common gifts and 2 for the rare types. Loot is also sent with the
    // type Item, so it has to be told apart by its piece first.
    return isLoot ? 0 : 1 + static_cast<int>(std::ranges::count(kRare, letter.gift.type));
}

}  // namespace

void pay(Context& c, const Goods& price) {
    demandPositive(price);
    if (price.type == RewardType::Item) {
        takeItems(c, price.itemId, price.amount);
        return;
    }
    // This comes before the tally, so a payment that is refused does not count as spent.
    changeBalance(c, price.type, -price.amount);
    if (price.type == RewardType::Gold || price.type == RewardType::Ruby) {
        count(c, price.type == RewardType::Gold ? Deed::GoldSpent : Deed::RubySpent, price.amount);
    }
}

void grant(Context& c, const Goods& reward) {
    demandPositive(reward);
    if (reward.type == RewardType::Item) {
        giveItems(c, reward.itemId, reward.amount);
    } else {
        changeBalance(c, reward.type, reward.amount);
    }
}

void giveLoot(Context& c, OwnedItem loot) {
    // A full bag still takes a piece that fits on an open stack.
    if (freeBagPlaces(c.account) > 0 || openStackFor(c, loot) != nullptr) {
        giveItem(c, std::move(loot));
        return;
    }
    // Made before `loot` is moved into the letter, as it reads the number and kind from it. The
    // letter carries the piece itself too, so its rolled values are kept.
    const Goods gift{RewardType::Item, loot.item_num, loot.id};
    sendMail(c, {.subject = "mail.loot", .gift = gift, .piece = std::move(loot)});
}

OwnedHero& addHero(Context& c, int kind, int level) {
    count(c, Deed::HeroHired);
    c.account.heroes.push_back({.unit_idx = c.account.nextId(), .u_idx = kind, .u_lev = level});
    // Use the reference before another hero is added, which may move the heroes in memory.
    return c.account.heroes.back();
}

OwnedPet& addPet(Context& c, int kind) {
    count(c, Deed::PetGained);
    auto& book = c.account.petBook;
    // The book has one page for each kind, however many pets of that kind the player gets.
    if (std::ranges::find(book, kind, &PetBookPage::pet_index) == book.end()) {
        book.push_back({.pet_index = kind});
    }
    c.account.pets.push_back({.up_index = c.account.nextId(), .pet_index = kind});
    return c.account.pets.back();
}

void gainExperience(Context& c, OwnedHero& hero, int amount) {
    climb(c.tables["HeroLevel"], hero.u_lev, hero.u_exp, amount);
}

void gainExperience(Context& c, OwnedPet& pet, int amount) {
    const Table& levels = c.tables["PetLevel"];
    climb(levels, pet.pet_lv, pet.pet_exp, amount);
    for (PetBookPage& page : c.account.petBook) {
        // The number of rows serves as the top level, so PetLevel must count its levels from 1
        // without gaps.
        if (page.pet_index == pet.pet_index && pet.pet_lv == levels.size()) {
            page.max_yn = 1;
        }
    }
}

std::vector<int> partyOf(Context& c, int size) {
    const std::vector<int> party = c.form.integers("unitArr");
    // A 0 is an empty place. The list must have exactly `size` places, and at least one must hold
    // a hero.
    if (std::ssize(party) != size || std::ranges::count(party, 0) == size) {
        c.refuse("badParty");
    }
    for (const int unit_idx : party) {
        // Only empty places may repeat: 5, 0, 0 passes, and 5, 0, 5 is refused.
        if (unit_idx != 0 && std::ranges::count(party, c.hero(unit_idx).unit_idx) > 1) {
            c.refuse("badParty");
        }
    }
    return party;
}

OwnedPet* petOf(Context& c) {
    const int up_index = c.form.integer("pet", 0);
    return up_index == 0 ? nullptr : &c.pet(up_index);
}

bool isStageOpen(const Account& account, int chapter, int stage) {
    // The chapter is checked first, so that stagesCleared is read only for one that is open. With
    // 3 stages cleared, stages 1 to 4 are open, up to the chapter's last.
    return chapter >= 1 && chapter <= account.openChapters() && stage >= 1 &&
           stage <= std::min(kStagesPerChapter, account.stagesCleared[chapter - 1] + 1);
}

bool clearStage(Context& c, int chapter, int stage) {
    if (!isStageOpen(c.account, chapter, stage)) {
        c.refuse("notOpen");
    }
    count(c, Deed::StageWon);
    int& cleared = c.account.stagesCleared[chapter - 1];
    // Must be worked out before `cleared` is raised. Winning the last stage again then ends no
    // chapter and opens none.
    const bool endsChapter = stage == kStagesPerChapter && cleared < stage;
    // Replaying an early stage must not lower the progress.
    cleared = std::max(cleared, stage);
    if (!endsChapter) {
        return false;
    }
    count(c, Deed::ChapterCleared);
    if (!c.tables["DungeonSet"].has(chapter + 1)) {
        return false;
    }
    // Opens the next chapter with no stage cleared. `cleared` refers into this list and must not
    // be used after it grows.
    c.account.stagesCleared.push_back(0);
    return true;
}

FormationSlots rollFormation(Context& c) {
    FormationSlots slots;
    for (FormationSlot& slot : slots) {
        slot.position_stat = c.random.between(1, kSlotStats);
        const auto grades = c.tables["Position"].where(
            [&](const Row& row) { return row.integer("position_stat") == slot.position_stat; });
        // The grade is drawn among the rows of the rolled stat, so Position needs rows for each
        // stat from 1 to kSlotStats; with none, pickByWeight() throws.
        slot.position_grade = pickByWeight(c.random, grades, "chance").integer("position_grade");
    }
    return slots;
}

void sendMail(Context& c, Letter letter) {
    letter.m_idx = c.account.nextId();
    letter.dt_reg = c.now;
    std::vector<Letter>& mail = c.account.mail;
    mail.push_back(std::move(letter));
    // The new letter is already in the list and can be the one dropped, if all the others rank
    // higher.
    while (std::ssize(mail) > kMostLetters) {
        mail.erase(std::ranges::min_element(mail, {}, rankOf));  // the oldest of them
    }
}

std::string nameOf(Deed deed) {
#define BRIMHOLD_DEED_NAME(name) #name,
    constexpr const char* kNames[] = {BRIMHOLD_DEEDS(BRIMHOLD_DEED_NAME)};
#undef BRIMHOLD_DEED_NAME
    // This holds as long as the values of Deed run from 0 in the order of BRIMHOLD_DEEDS. The
    // tallies go by name, so a renamed deed would start a new one.
    return kNames[static_cast<int>(deed)];
}

void count(Context& c, Deed deed, int times) {
    c.account.deeds[nameOf(deed)] += times;
    c.account.deedsToday[nameOf(deed)] += times;
}

}  // namespace brimhold::standin
