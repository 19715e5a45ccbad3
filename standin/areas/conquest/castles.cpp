// What the player does with a castle: look at it, build, choose its garrison, and name it.
#include "core/text/utf8.h"
#include "standin/area.h"
#include "standin/game/war/war_wire.h"

namespace brimhold::standin {
namespace {

// Handles the orders that a player gives to a castle. Apart from `castleInfo`, the requests get
// the castle by reference through `askedCastle`, so what they assign changes the saved war
// directly. Hired monsters and deployed heroes exclude each other: choosing either removes the
// other.
constexpr std::size_t kLongestName = 15;  // letters

Castle& askedCastle(Context& c) {
    return ownCastle(c, c.form.integer("ucc_idx"));
}

Json castleInfo(Context& c) {
    // Uses `findCastle` rather than `askedCastle`, as looking isn't limited to one's own castles.
    const Castle castle = findCastle(c, c.form.integer("ucc_idx"));
    return Json::object({{"main_yn", int{castle.isMain}}, {"castle", castleDetails(c, castle)}});
}

// `present` is the row of the building's level, which prices the next.
Json startUpgrade(Context& c, Building& building, const Row& present) {
    if (building.level >= kTopCastleLevel) {
        c.refuse("atTheTop");
    }
    // 0 means that nothing is being built. The clock isn't consulted, so a time already past still
    // counts as building until it is set back to 0.
    if (building.readyAt != 0) {
        c.refuse("conquest.building");
    }
    pay(c, {RewardType::Gold, present.integer("upg_gold")});
    const int seconds = present.integer("upg_seconds");
    // Only the finishing time is noted here; the level stays as it is.
    building.readyAt = c.now + seconds;
    return Json::object({{"upg_ct", seconds}, {"personal", personal(c)}});
}

Json upgradeWall(Context& c) {
    Building& wall = askedCastle(c).wall;
    // The row of the present level gives both prices, in gold and in stones; a quarry costs gold
    // alone.
    const Row& present = wallRow(c.tables, wall.level);
    Json reply = startUpgrade(c, wall, present);
    payStones(c, present.integer("upg_s_cnt"));
    return reply;
}

Json upgradeQuarry(Context& c) {
    Building& quarry = askedCastle(c).quarry;
    return startUpgrade(c, quarry, c.tables["ConquerQuarry"].at(quarry.level));
}

Json hireMonsters(Context& c) {
    Castle& castle = askedCastle(c);
    const Table& parties = c.tables["ConquerMonsterDepoly"];
    // The table's size is the upper limit, so its rows must be numbered from 1 without gaps.
    const int md_idx = c.form.within("md_idx", 1, parties.size());
    if (castle.md_idx == md_idx) {
        c.refuse("conquest.alreadyHired");
    }
    pay(c, {RewardType::Gold, parties.at(md_idx).integer("md_gold")});
    castle.dismissGarrison();
    // Set after the dismissal, so that clearing the old garrison can't undo the new choice.
    castle.md_idx = md_idx;
    return Json::object({{"personal", personal(c)}});
}

// Unlike a party, a garrison may be empty.
std::array<int, kPartySize> garrisonHeroes(Context& c) {
    const std::vector<int> heroes = c.form.integers("unit_idx");
    if (heroes.size() != kPartySize) {
        c.refuse("badParty");
    }
    for (const int unit_idx : heroes) {
        // Zeros are empty places and may repeat, but a hero named twice is refused, as in 4, 0, 4.
        if (unit_idx != 0 && std::ranges::count(heroes, c.hero(unit_idx).unit_idx) > 1) {
            c.refuse("badParty");
        }
    }
    std::array<int, kPartySize> slots{};
    std::ranges::copy(heroes, slots.begin());
    return slots;
}

// It also dismisses the castle's monsters. A hero or a pet stands in one castle only.
Json deploy(Context& c) {
    Castle& castle = askedCastle(c);
    const auto heroes = garrisonHeroes(c);
    const int up_idx = c.form.integer("up_idx");
    const int pet = up_idx == 0 ? 0 : c.pet(up_idx).up_index;
    // Passes over this castle as well, which is why its own garrison is assigned only after the
    // loop; otherwise the new heroes would be cleared again.
    for (Castle* other : ownCastles(c)) {
        for (const int unit_idx : heroes) {
            std::ranges::replace(other->unit, unit_idx, 0);
        }
        // Without a pet this matches castles that have none and sets 0 to 0, which changes
        // nothing.
        if (other->up_idx == pet) {
            other->up_idx = 0;
        }
    }
    castle.md_idx = 0;
    castle.unit = heroes;
    castle.up_idx = pet;
    // Formations are numbered from 1, up to as many as the account has.
    castle.p_grp = c.form.within("p_grp", 1, static_cast<int>(c.account.formations.size()));
    return Json::object();
}

Json rename(Context& c) {
    const std::string& name = c.form.text("ucc_name");
    // Counts letters and not bytes, so 15 letters pass even if they take several bytes each.
    if (name.empty() || utf8::length(name) > kLongestName) {
        c.refuse("conquest.badName");
    }
    askedCastle(c).givenName = name;
    return Json::object({{"ucc_name", name}});
}

}  // namespace

void addCastlesArea(Areas& areas) {
    areas.on("/game/conquer/castle_info", castleInfo);
    areas.on("/game/conquer/wall_upgrade", upgradeWall);
    areas.on("/game/conquer/quarry_upgrade", upgradeQuarry);
    areas.on("/game/conquer/monster_deploy", hireMonsters);
    areas.on("/game/conquer/deploy", deploy);
    areas.on("/game/conquer/change_name", rename);
}

}  // namespace brimhold::standin
