// Pets: eggs, the nest, enhancement, fusion and the compendium.
#include "standin/area.h"
#include "standin/game/war/war.h"

namespace brimhold::standin {
namespace {

// Handles pets from the egg to fusion, with each reply built from the account after the change.
// Pets that are sold, used as material or fused all leave through giveUp, which refuses those
// still on duty, and new ones from eggs and fusion come in through winPet. Enhancement raises a
// pet's upgrade, and a fully upgraded pet at the top level can be fused with another of its class
// into one of the next class. Costs go through pay, mostly after the request's own conditions have
// been checked.
constexpr int kTopUpgrade = 5;
constexpr int kTopClass = 6;
constexpr int kSmallestNest = 16;
constexpr int kLargestNest = 100;
constexpr int kPlacesInRow = 4;
constexpr int kRubiesForEachRow = 5;
// Indexed by class minus one: a pet of class 1 brings 3 rubies, one of class 6 brings 10.
constexpr int kBookRubies[kTopClass] = {3, 4, 5, 6, 8, 10};
// The chance that an egg holds a pet of one star more, asked again for each further star.
constexpr double kLuckyStar = 0.3;
constexpr int kEggsInBatch = 10;
// A veteran has these two ready to be fused.
constexpr int kVeteranPair[] = {11, 12};

int classOf(const Context& c, const OwnedPet& pet) {
    return c.kindOf(pet).integer("pet_class");
}

// Takes the pet out of the nest.
OwnedPet giveUp(Context& c, int up_index) {
    // A copy, because the pet is erased below and the callers still need its class and prices.
    const OwnedPet pet = c.pet(up_index);
    if (pet.is_arena != 0) {
        c.refuse("pet.inArena");
    }
    // Pets that hold one of the player's castles are tied to it by their up_index, which would
    // point to nothing once they were gone.
    if (std::ranges::count(ownCastles(c), up_index, &Castle::up_idx) > 0) {
        c.refuse("pet.inCastle");
    }
    std::erase_if(c.account.pets,
                  [&](const OwnedPet& other) { return other.up_index == up_index; });
    return pet;
}

// Gives a random pet of that class, and returns its record.
Json winPet(Context& c, int pet_class) {
    const auto kinds = c.tables["Pet"].where(
        [&](const Row& kind) { return kind.integer("pet_class") == pet_class; });
    // Compared with the size after addPet to tell whether the pet is of a kind the book did not
    // have yet.
    const std::size_t knownKinds = c.account.petBook.size();
    // There has to be at least one kind of the class in the table to pick from.
    Json record = wire(c, addPet(c, c.random.pick(kinds)->integer("pet_index")));
    record.set("pet_book", c.account.petBook.size() > knownKinds);
    return record;
}

Json sell(Context& c) {
    for (const int up_index : c.form.integers("up_index")) {
        // The pet is out of the nest before its price is paid, so an index listed twice cannot be
        // sold twice.
        const OwnedPet pet = giveUp(c, up_index);
        grant(c, {RewardType::Gold, c.kindOf(pet).integer("sell_price")});
    }
    return Json::object({{"personal", personal(c)}});
}

Json extendNest(Context& c) {
    int& places = c.account.nest_slot;
    if (places >= kLargestNest) {
        c.refuse("atTheTop");
    }
    // Rows beyond the first 16 places. A nest of 16 pays 5 rubies for its next row, one of 32 has
    // four added rows and pays 25. The maximum keeps a smaller nest from getting a negative count.
    const int addedRows = std::max(0, places - kSmallestNest) / kPlacesInRow;
    pay(c, {RewardType::Ruby, (addedRows + 1) * kRubiesForEachRow});
    places += kPlacesInRow;
    return Json::object({{"personal", personal(c)}});
}

// Each point that failures have earned adds one percent to the chance.
Json enhance(Context& c) {
    const OwnedPet material = giveUp(c, c.form.integer("resource_index"));
    // The reference is taken only after the material has been erased, since erasing may move the
    // other pets.
    OwnedPet& base = c.pet(c.form.integer("base_index"));
    const Row* terms = c.tables["PetEnhance"].find({{"pet_upgrade", base.upgrade},
                                                    {"pet_class", classOf(c, base)},
                                                    {"r_pet_class", classOf(c, material)}});
    // The table has no row for this upgrade and pair of classes, which is how the top shows
    // itself.
    if (terms == nullptr) {
        c.refuse("atTheTop");
    }
    pay(c, {RewardType::Gold, terms->integer("price")});
    // The table's chance is in percent: 30 with 5 points earned gives 0.35. Success uses up the
    // points, failure adds those of the row.
    if (c.random.chance((terms->number("chance") + base.e_point) / 100)) {
        ++base.upgrade;
        base.e_point = 0;
    } else {
        base.e_point += terms->integer("e_point");
    }
    count(c, Deed::PetEnhanced);
    return Json::object({{"pet", wire(c, base)}, {"personal", personal(c)}});
}

bool isFullyGrown(const Context& c, const OwnedPet& pet) {
    // The number of rows in PetLevel serves as the top level.
    return pet.pet_lv == c.tables["PetLevel"].size() && pet.upgrade == kTopUpgrade;
}

Json fuse(Context& c) {
    // The first pet is gone when the second is looked up, so one pet cannot be given as both.
    const OwnedPet first = giveUp(c, c.form.integer("base_index"));
    const OwnedPet second = giveUp(c, c.form.integer("resource_index"));
    const int pet_class = classOf(c, first);
    // Both must be fully grown and of one class below the top, as the result is a class higher:
    // two of class 5 make one of class 6.
    if (!isFullyGrown(c, first) || !isFullyGrown(c, second) || classOf(c, second) != pet_class ||
        pet_class >= kTopClass) {
        c.refuse("pet.unfit");
    }
    pay(c, {RewardType::Gold, c.kindOf(second).integer("fusion_price")});
    count(c, Deed::PetFused);
    return Json::object({{"reward_pet", winPet(c, pet_class + 1)}, {"personal", personal(c)}});
}

Json claimBookReward(Context& c) {
    auto& book = c.account.petBook;
    const auto page = std::ranges::find(book, c.form.integer("pet_index"), &PetBookPage::pet_index);
    if (page == book.end() || page->max_yn == 0) {
        c.refuse("notOpen");
    }
    // Marks the page and tests the old mark in one step, so the rubies are granted once for each
    // page.
    if (std::exchange(page->reward_yn, 1) != 0) {
        c.refuse("alreadyTaken");
    }
    grant(c, {RewardType::Ruby,
              kBookRubies[c.tables["Pet"].at(page->pet_index).integer("pet_class") - 1]});
    return Json::object({{"pet_book", toJson(*page)}, {"personal", personal(c)}});
}

Goods priceOfEggs(const Context& c, const Row& offer, int eggs) {
    if (c.form.within("use_ticket", 0, 1) == 1) {
        // One ticket for each egg, so a batch costs ten. Without tickets a batch has a price of
        // its own, not ten times the single one.
        return {RewardType::Item, eggs, offer.integer("use_ticket")};
    }
    const bool single = eggs == 1;
    return {static_cast<RewardType>(offer.integer(single ? "spend_type" : "ten_type")),
            offer.integer(single ? "spend_amount" : "ten_amount")};
}

int rollClass(Context& c, const Row& offer) {
    int pet_class = offer.integer("low_class");
    // With classes 3 to 5 on offer, 70 percent of eggs stay at 3, 21 percent reach 4 and 9 percent
    // reach 5.
    while (pet_class < offer.integer("high_class") && c.random.chance(kLuckyStar)) {
        ++pet_class;
    }
    return pet_class;
}

Json hatch(Context& c, int eggs) {
    const Row* offer =
        c.tables["PetGacha"].find({{"g_index", c.form.integer("g_index")}, {"open_yn", 1}});
    if (offer == nullptr) {
        c.refuse("notOpen");
    }
    // The whole batch must fit before anything is paid: with 7 pets in a nest of 16, one egg is
    // fine but ten are refused.
    if (std::ssize(c.account.pets) + eggs > c.account.nest_slot) {
        c.refuse("pet.nestFull");
    }
    pay(c, priceOfEggs(c, *offer, eggs));
    Json pets = Json::list();
    for (int egg = 0; egg < eggs; ++egg) {
        pets.push(winPet(c, rollClass(c, *offer)));
    }
    count(c, Deed::Drawn, eggs);
    // A single egg is answered with the pet itself, a batch with a list.
    Json reply = Json::object({{"reward_pet", eggs == 1 ? pets[0] : pets},
                               {"inven", changedItems(c)},
                               {"personal", personal(c)}});
    if (const Json usedUp = deletedItems(c); usedUp.size() > 0) {
        reply.set("delete", usedUp);
    }
    return reply;
}

void addVeteranPair(Context& c) {
    for (const int kind : kVeteranPair) {
        OwnedPet& pet = addPet(c, kind);
        // Fusion asks for the top upgrade as well as the top level. The first is set here, the
        // second is left to the large amount of experience below.
        pet.upgrade = kTopUpgrade;
        gainExperience(c, pet, kIntLimit / 2);
    }
}

}  // namespace

void addPetArea(Areas& areas) {
    areas.on("/game/pet/sell", sell);
    areas.on("/game/pet/extend_slot", extendNest);
    areas.on("/game/pet/enhance", enhance);
    areas.on("/game/pet/fusion", fuse);
    areas.on("/game/pet/book_reward", claimBookReward);
    areas.on("/game/pet/gacha", [](Context& c) { return hatch(c, 1); });
    areas.on("/game/pet/gachaTen", [](Context& c) { return hatch(c, kEggsInBatch); });
    areas.onVeteran.push_back(addVeteranPair);
}

}  // namespace brimhold::standin
