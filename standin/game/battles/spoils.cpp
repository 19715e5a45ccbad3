/*
 * Rolls what a won fight pays, shows it on the monsters and later hands it over. A start reply is
 * built from Spoils that are already rolled: startReply deals them out to the monsters for
 * display, and grantSpoils pays the same structure to the account, the party and the pet. A sweep
 * takes a ticket and does the paying at once through the same grantSpoils. The figures and the
 * items therefore come from one roll, and nothing is rolled again when it is paid.
 */
#include "standin/game/battles/spoils.h"

#include "standin/area.h"
#include "standin/game/battles/tower.h"
#include "standin/game/collection.h"
#include "standin/game/guide.h"

namespace brimhold::standin {
namespace {

constexpr double kBossShare = 2;
constexpr double kTowerShare = 1;
constexpr double kGearChance = 0.4;
constexpr double kMaterialChance = 0.55;
constexpr double kDesignChance = 0.1;
constexpr double kBossDesignChance = 0.5;
constexpr int kTreasureBoxes = 3;

// The lists of GearSet.tsv: each chapter has a set of the first, and the tower guards the second.
constexpr int kChapterSets = 1;
constexpr int kHeroSets = 2;
constexpr int kFloorsForEachStone = 16;

void addGear(Context& c, Spoils& spoils, int level) {
    const std::vector<int> kinds = ordinaryGear(c.tables, level);
    spoils.items.push_back(rollItem(c, c.random.pick(kinds)));
}

// A design of the last set of that list that `column` allows, or of its first.
void addDesign(Context& c, Spoils& spoils, int list, std::string_view column, int limit) {
    // The first set of the list is taken whatever its limit, as a fallback; each later one that
    // fits replaces it. With sets for chapters 1, 3 and 5 and a limit of 4, the set of chapter 3
    // remains, provided that the rows rise.
    const Row* chosen = nullptr;
    for (const Row& set : c.tables["GearSet"]) {
        if (set.integer("list") == list && (chosen == nullptr || set.integer(column) <= limit)) {
            chosen = &set;
        }
    }
    if (chosen != nullptr) {
        spoils.items.push_back(rollItem(c, drawDesign(c, *chosen)));
    }
}

// The monsters share the gold evenly. The items are dealt from the last monster backwards, so that
// a boss's round ends with a shower.
void loadMonsters(const Context& c, Json::List& monsters, const Spoils& spoils) {
    int num = 0;
    for (Json& monster : monsters) {
        // The division drops the remainder: 100 gold among 3 monsters shows 33 each. That affects
        // the display alone, since grantSpoils pays from gold1 itself.
        monster.set("num", ++num).set("drop_gold", spoils.gold1 / std::ssize(monsters));
    }
    for (std::size_t i = 0; i < spoils.items.size(); ++i) {
        const OwnedItem& item = spoils.items[i];
        const Json shown = c.kindOf(item).record({"item_image"}).merge(wire(c, item));
        // With 6 monsters, 8 items go to the indexes 5, 4, 3, 2, 1, 0, 5 and 4. There must be a
        // monster if there are items, or the remainder is taken by 0.
        Json& carrier = monsters[monsters.size() - 1 - i % monsters.size()];
        carrier.edit("drop_item").push(Json::object({{"item", shown}}));
    }
}

// What a running boost adds, as the shop promises.
int boosted(const Context& c, int pay, std::string_view buff) {
    // The buff must have a row in ShopProduct, as the result is dereferenced unchecked. A pay of
    // 200 at 50 percent adds 100.
    const Row& boost = *c.tables["ShopProduct"].findText("buff", buff);
    return roundToInt(pay * boost.number("percent") / 100);
}

}  // namespace

Spoils basicSpoils(const Context& c, int level, double share) {
    const Row& pay = c.tables["MonsterLevel"].at(level);
    Spoils spoils{.gold1 = roundToInt(pay.number("gold") * share),
                  .exp1 = roundToInt(pay.number("exp") * share)};
    // The boost is worked out from the pay that is already scaled and rounded, and kept apart so
    // that the reply can show both figures.
    if (c.account.p_gold_buff > c.now) {
        spoils.gold2 = boosted(c, spoils.gold1, "gold");
    }
    if (c.account.p_exp_buff > c.now) {
        spoils.exp2 = boosted(c, spoils.exp1, "exp");
    }
    return spoils;
}

Spoils rollStageSpoils(Context& c, int chapter, int stage) {
    const int level = stageRow(c.tables, chapter, stage).integer("level");
    const bool hasBoss = stage == kStagesPerChapter;
    Spoils spoils = basicSpoils(c, level, hasBoss ? kBossShare : 1);
    // A boss stage gives gear and both materials for certain. Elsewhere each is a roll of its own,
    // so a stage may yield all of them or none.
    if (hasBoss || c.random.chance(kGearChance)) {
        addGear(c, spoils, level);
    }
    for (const char* material : {"material1", "material2"}) {
        if (hasBoss || c.random.chance(kMaterialChance)) {
            const int id = c.tables["DungeonSet"].at(chapter).integer(material);
            spoils.items.push_back(rollItem(c, id));
        }
    }
    // The guide forces a tap on the first design, which must be the one that it has materials for.
    if (!isGuided(c.account) && c.random.chance(hasBoss ? kBossDesignChance : kDesignChance)) {
        addDesign(c, spoils, kChapterSets, "chapter", chapter);
    }
    return spoils;
}

Spoils rollTowerSpoils(Context& c, int floor) {
    const int level = c.tables["TopStat"].at(floor).integer("level");
    Spoils spoils = basicSpoils(c, level, kTowerShare);
    if (isBossFloor(floor)) {
        spoils.items.push_back(rollItem(c, kLuckyStone));
        // The stone rises by one id every 16 floors: floor 15 gives the first, floor 20 the second
        // and floor 35 the third.
        spoils.items.push_back(rollItem(c, kFirstEvolutionStone + floor / kFloorsForEachStone));
        addDesign(c, spoils, kHeroSets, "level", level);
    } else {
        spoils.items.push_back(rollItem(c, kEssence));
        spoils.items.push_back(rollItem(c, c.random.chance(0.5) ? kTowerSeal : kTowerCrest));
    }
    return spoils;
}

Json spoilFigures(const Spoils& spoils) {
    Json figures = toJson(spoils);
    figures.erase("items");
    return figures;
}

Json fightReply(Context& c, const Json& monster, int partySize) {
    // `monster` goes into the reply in the shape it came in, but the images need one list of all
    // fighters, so a single record is wrapped here.
    Json fighters = monster.isList() ? monster : Json::list().push(monster);
    for (const int unit_idx : partyOf(c, partySize)) {
        // A 0 marks an empty place in the party.
        if (unit_idx != 0) {
            fighters.push(wire(c, c.hero(unit_idx)));
        }
    }
    return Json::object(
        {{"monster", monster}, {"images", poseImages(fighters)}, {"personal", personal(c)}});
}

Json startReply(Context& c, Json monsters, const Spoils& spoils) {
    loadMonsters(c, monsters.editItems(), spoils);
    return spoilFigures(spoils).merge(fightReply(c, monsters));
}

// The experience is not divided: each hero and the pet get the full sum, boost included. Each is
// written to the reply after its gain, so that the client sees the new state, and the changed
// items are read once all loot is given.
Json grantSpoils(Context& c, const Spoils& spoils, int partySize) {
    const int experience = spoils.exp1 + spoils.exp2;
    Json reply = Json::object({{"unit", Json::list()}});
    for (const int unit_idx : partyOf(c, partySize)) {
        if (unit_idx != 0) {
            gainExperience(c, c.hero(unit_idx), experience);
            reply.edit("unit").push(wire(c, c.hero(unit_idx)));
        }
    }
    if (OwnedPet* pet = petOf(c)) {
        gainExperience(c, *pet, experience);
        reply.set("pet", wire(c, *pet));
    }
    grant(c, {RewardType::Gold, spoils.gold1 + spoils.gold2});
    for (const OwnedItem& item : spoils.items) {
        giveLoot(c, item);
    }
    return reply.set("item", changedItems(c));
}

Json sweepSpoils(Context& c, const Spoils& spoils) {
    takeItems(c, kSweepTicket, 1);
    // Read before grantSpoils adds the drops, so that `itemSet` tells of the ticket and not of the
    // loot.
    const Json tickets =
        Json::object({{"delete_item", deletedItems(c)}, {"update_item", changedItems(c)}});
    Json drops = Json::list();
    for (const OwnedItem& item : spoils.items) {
        drops.push(Json::object(
            {{"class", item.itemClass}, {"images", c.kindOf(item).text("item_image")}}));
    }
    return grantSpoils(c, spoils)
        .merge(spoilFigures(spoils))
        .set("itemSet", tickets)
        .set("dropItem", drops);
}

// The shuffle decides both which three prizes are shown and which one is paid. The granted prize
// has to stay first in the returned list. At level 30 the honor prize is 20 + 30 = 50.
Json openTreasure(Context& c, int level, bool isFirstWin) {
    std::vector<Goods> prizes{
        {RewardType::Gold, 3 * c.tables["MonsterLevel"].at(level).integer("gold")},
        {RewardType::Ap, 5},
        {RewardType::Bp, 2},
        {RewardType::Honor, 20 + level},
        {RewardType::Friendship, 30},
        {RewardType::Spirit, 10},
    };
    if (isFirstWin) {
        prizes.push_back({RewardType::Ruby, 5});
    }
    c.random.shuffle(prizes);
    prizes.resize(kTreasureBoxes);
    grant(c, prizes.front());

    Json boxes = Json::list();
    for (const Goods& prize : prizes) {
        boxes.push(
            Json::object({{"reward_type", codeOf(prize.type)}, {"reward_amount", prize.amount}}));
    }
    return boxes;
}

}  // namespace brimhold::standin
