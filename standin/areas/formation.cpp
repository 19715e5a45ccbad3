// Formations: more of them, their slots' levels and rerolls, and the arena's defence team.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kRerollRubies = 5;

// The number that the client sends counts from 1, so callers subtract 1 to index `formations`.
int formationNumber(const Context& c) {
    return c.form.within("p_grp", 1, static_cast<int>(c.account.formations.size()));
}

Json upgradeSlot(Context& c) {
    FormationSlots& formation = c.account.formations[formationNumber(c) - 1];
    FormationSlot& slot = formation[c.form.within("p_no", 1, kPartySize) - 1];
    // An `upgrade_gold` of 0 marks the top level.
    const int gold = c.tables["PositionLevel"].at(slot.p_level).integer("upgrade_gold");
    if (gold == 0) {
        c.refuse("atTheTop");
    }
    pay(c, {RewardType::Gold, gold});
    ++slot.p_level;
    count(c, Deed::FormationUpgraded);
    return Json::object({{"p_level", slot.p_level}, {"personal", personal(c)}});
}

void payForReroll(Context& c, int locked) {
    // A paid reroll costs 5 rubies and more for each locked slot: with two locks at 3 rubies each,
    // 11. The free one costs nothing however many slots are locked, and is given once a day.
    if (c.form.text("free") != "1") {
        const int perLock = c.tables["FormationPrice"].at(1).integer("lock_ruby");
        pay(c, {RewardType::Ruby, kRerollRubies + locked * perLock});
    } else if (std::exchange(c.account.freeRerollDay, c.today()) == c.today()) {
        c.refuse("alreadyTaken");
    }
}

Json reroll(Context& c) {
    const int number = formationNumber(c);
    const std::vector<int> locks = c.form.integers("lock");
    const auto unlocked = static_cast<int>(std::ranges::count(locks, 0));
    // The first formation cannot be rerolled. `locks` must have an entry for each slot, where 0
    // means unlocked, and at least one slot must be unlocked, so nobody pays for a reroll that
    // changes nothing.
    if (number == 1 || locks.size() != kPartySize || unlocked == 0) {
        c.refuse("refused");
    }
    payForReroll(c, kPartySize - unlocked);

    FormationSlots& formation = c.account.formations[number - 1];
    FormationSlots rolled = rollFormation(c);
    Json position = Json::object();
    for (int slot = 0; slot < kPartySize; ++slot) {
        if (locks[slot] == 0) {
            // A reroll keeps the level that was paid for in `upgradeSlot`, so it is carried over
            // before the slot is replaced.
            rolled[slot].p_level = formation[slot].p_level;
            formation[slot] = rolled[slot];
            position.set(std::to_string(slot + 1), toJson(formation[slot]));
        }
    }
    return Json::object({{"position", position},
                         {"is_free", c.account.freeRerollDay != c.today()},
                         {"personal", personal(c)}});
}

Json addFormation(Context& c) {
    const Table& prices = c.tables["FormationPrice"];
    const auto owned = static_cast<int>(c.account.formations.size());
    // The first row is the price of the second formation, so a player can own one more than the
    // table has rows.
    if (owned > prices.size()) {
        c.refuse("atTheTop");
    }
    // With two formations owned, this is the second row. At least one must be owned, or the step
    // would lead before the beginning.
    const Row& price = *std::next(prices.begin(), owned - 1);
    pay(c, {static_cast<RewardType>(price.integer("spend_type")), price.integer("spec_amount")});
    c.account.formations.push_back(rollFormation(c));
    return Json::object(
        {{"position", wire(c, c.account.formations.back())}, {"personal", personal(c)}});
}

Json registerDefence(Context& c) {
    const std::vector<int> team = partyOf(c);
    for (OwnedHero& hero : c.account.heroes) {
        // Each hero's `s_num` is written, so that those who leave the team return to 0. In a team
        // of 12, 5 and 9, hero 5 gets 2.
        const auto place = std::ranges::find(team, hero.unit_idx);
        hero.s_num = place == team.end() ? 0 : static_cast<int>(place - team.begin()) + 1;
    }
    c.account.arenaFormation = formationNumber(c);

    const OwnedPet* chosen = petOf(c);
    for (OwnedPet& pet : c.account.pets) {
        // Compares addresses, which works because `chosen` points into this same list. Without a
        // chosen pet the mark is taken from all of them, and the reply below describes a default
        // pet.
        pet.is_arena = &pet == chosen ? 1 : 0;
    }
    const OwnedPet defender = chosen != nullptr ? *chosen : OwnedPet{};
    return Json::object({{"unit", changedHeroes(c)},
                         {"pet", Json::object({{"up_index", defender.up_index},
                                               {"is_arena", defender.is_arena}})}});
}

}  // namespace

void addFormationArea(Areas& areas) {
    areas.on("/game/position/upgrade", upgradeSlot);
    areas.on("/game/position/change", reroll);
    areas.on("/game/position/add", addFormation);
    areas.on("/game/arena/entryUnit_new", registerDefence);
}

}  // namespace brimhold::standin
