// The siege of a castle: each win takes a level off its wall, and a win at level 0 takes the
// castle.
#include "core/seconds.h"
#include "standin/area.h"
#include "standin/game/battles/spoils.h"
#include "standin/game/war/history.h"
#include "standin/game/war/war.h"

namespace brimhold::standin {
namespace {

// Plays a siege as two requests joined by the saved `Siege`. `start` sends the party to rest, then
// either storms an undefended castle at once or saves the target, the party and the spoils and
// replies with the garrison. `end` empties the saved siege, insists on the same target and party,
// and after a win grants the saved experience and items. Both ways of winning go through `storm`,
// which changes the castle.
constexpr ServerSeconds kCaptorsTruce = 30 * kMinute;
constexpr std::string_view kPortraitPrefix = "S_";

// The one that is being fought.
struct Siege {
    static constexpr auto kName = "siege";

    int ucc_idx = 0;  // 0 between sieges
    // Kept in order: `end` compares the whole list, so the same heroes in other places are
    // refused.
    std::vector<int> party;
    // Settled at the start, since a monster garrison already shows its drop; `end` pays these
    // without rolling again.
    Spoils spoils;

    BRIMHOLD_FIELDS(ucc_idx, party, spoils)
};

// A garrison's monster has single numbers for pairs, and fields for its list of skills.
Json guardRecord(Json monster) {
    for (const char* pair : {"s_hp", "s_mp", "s_acp"}) {
        // Keeps the second number of the pair, so [80, 100] becomes 100.
        monster.set(pair, Json(monster[pair][1]));
    }
    // The list counts from 0 and the fields from 1: `skillArr[0]` gives `s_skill1` and
    // `s_skill1_lv`.
    const Json skills = monster["skillArr"];
    for (int slot = 1; slot <= 3; ++slot) {
        monster.set(fmt::format("s_skill{}", slot), skills[slot - 1]["skill"].asInt());
        monster.set(fmt::format("s_skill{}_lv", slot), skills[slot - 1]["lv"].asInt());
    }
    monster.erase("skillArr");
    return monster;
}

// The first of them carries what the siege drops.
Json monsterGarrison(Context& c, const Castle& castle, Spoils& spoils) {
    const Row& party = c.tables["ConquerMonsterDepoly"].at(castle.md_idx);
    const int level = party.integer("m_lv");
    spoils = basicSpoils(c, level);
    // Added after `basicSpoils`, whose result replaces the whole of `spoils`. It also ensures that
    // `items.front()` below has something to give.
    spoils.items.push_back(rollItem(c, kLuckyStone));

    Json unit = Json::object();
    for (int slot = 1; slot <= kPartySize; ++slot) {
        const std::string portrait = party.text(fmt::format("m_img_{}", slot));
        // Cuts off as many characters as the prefix has without comparing them: "S_M_1" names the
        // monster "M_1".
        const Row& kind = monsterNamed(c.tables, portrait.substr(kPortraitPrefix.size()));
        unit.set(std::to_string(slot), guardRecord(monsterRecord(c, kind, {.level = level})));
    }
    const Json drop = c.kindOf(spoils.items.front()).record({"item_image"});
    unit.edit("1").edit("drop_item").push(Json::object({{"item", drop}}));
    return Json::object({{"unit", unit}});
}

Json heroGarrison(Context& c, const Castle& castle, Spoils& spoils) {
    const Account owner = computerAccount(c, castle.user_index);
    // The first hero's level sets the spoils for the whole garrison, so the owner needs at least
    // one hero, and a formation for the reply below.
    spoils = basicSpoils(c, owner.heroes.front().u_lev);

    Json garrison = Json::object({{"unit", Json::object()},
                                  {"item", Json::object()},
                                  {"position", wire(c, owner.formations.front())}});
    for (const OwnedHero& hero : owner.heroes) {
        garrison.edit("unit").set(std::to_string(hero.s_num), wire(c, hero));
    }
    for (const OwnedItem& item : owner.items) {
        // Items are grouped under the number of the unit in their `unit_index`.
        garrison.edit("item").edit(std::to_string(item.unit_index)).push(wire(c, item));
    }
    if (!owner.pets.empty()) {
        garrison.set("pet", wire(c, owner.pets.front()));
    }
    return garrison;
}

// Puts the defenders and the player's own fighters into one list, so that the images cover both
// sides.
Json imagesOf(Context& c, const Json& garrison, const std::vector<int>& party) {
    Json fighters = Json::list();
    for (const auto& [slot, defender] : garrison["unit"].members()) {
        fighters.push(defender);
    }
    for (const int unit_idx : party) {
        // 0 marks an empty place in the party.
        if (unit_idx != 0) {
            fighters.push(wire(c, c.hero(unit_idx)));
        }
    }
    return poseImages(fighters);
}

// Gives the reply's `castle`.
Json storm(Context& c, int ucc_idx) {
    ++warOf(c).victories;
    Castle& castle = changeCastle(c, ucc_idx);
    // A wall at level 2 takes three wins: two bring it to 0, and the third hands the castle over.
    if (castle.wall.level > 0) {
        --castle.wall.level;
    } else {
        // Written before the handover, while `user_index` still names the owner who loses the
        // castle.
        addHistory(c, WarEvent::Captured, castle, castle.user_index, c.now);
        handOver(castle, c.account.p_idx);
        castle.truceUntil = c.now + kCaptorsTruce;
    }
    return Json::object({{"wall_lv", castle.wall.level}, {"user_index", castle.user_index}});
}

// The party rests from here on, since not every lost siege is reported.
Json start(Context& c) {
    const std::vector<int> party = partyOf(c);
    // A copy, so `user_index` in the replies below still names the former owner after `storm` has
    // changed the castle.
    const Castle castle = siegeTarget(c, c.form.integer("t_ucc_idx"));
    refuseResting(c, party);
    sendToRest(c, party);

    Siege& siege = c.state<Siege>();
    // Forgets an earlier siege. An undefended castle is settled in this reply and leaves nothing
    // for `end` to accept.
    siege = {};
    Json reply = Json::object({{"_srvTime_", c.now}});
    if (castle.md_idx == 0 && !castle.hasComputerHeroes) {
        return reply.set("win", true)
            .set("castle", storm(c, castle.ucc_idx))
            .set("monster", Json::object({{"user_index", castle.user_index}}));
    }
    // Must come before the garrison is built, which writes its spoils straight into this saved
    // siege; assigning later would wipe them.
    siege = {.ucc_idx = castle.ucc_idx, .party = party};
    // Monsters take precedence: computer heroes defend only where `md_idx` is 0.
    Json garrison = castle.md_idx != 0 ? monsterGarrison(c, castle, siege.spoils)
                                       : heroGarrison(c, castle, siege.spoils);
    return reply.set("images", imagesOf(c, garrison, party))
        .set("monster", garrison.set("user_index", castle.user_index));
}

Json end(Context& c) {
    // Emptied before the checks, so a siege can be reported once, and a refused or lost one pays
    // nothing later.
    const Siege siege = std::exchange(c.state<Siege>(), {});
    if (siege.ucc_idx == 0 || siege.ucc_idx != c.form.integer("t_ucc_idx") ||
        siege.party != partyOf(c)) {
        c.refuse("refused");
    }
    Json reply = Json::object({{"_srvTime_", c.now}});
    if (c.form.within("win", 0, 1) == 0) {
        return reply;
    }
    // The season may have ended during the fight.
    joinedWar(c);
    // This reply has no `personal`, so a siege pays no gold.
    const Spoils spoils{
        .exp1 = siege.spoils.exp1, .exp2 = siege.spoils.exp2, .items = siege.spoils.items};
    return reply.merge(grantSpoils(c, spoils)).set("castle", storm(c, siege.ucc_idx));
}

}  // namespace

void addSiegeBattleArea(Areas& areas) {
    areas.on("/game/conquer/battle_start", start);
    areas.on("/game/conquer/battle_end", end);
}

}  // namespace brimhold::standin
