// The conquest war's map: entering and leaving the war, its sectors, and the quarries' stones.
#include "core/seconds.h"
#include "standin/area.h"
#include "standin/game/war/history.h"
#include "standin/game/war/war_wire.h"

namespace brimhold::standin {
namespace {

// Serves the map of the war and keeps it moving. `playRivals` runs at login and before `enter`
// replies, so the player sees the rivals' latest moves, while `beginWarDay` is hooked to each new
// day. `restart` and `collectStones` need a war that has been joined, and both are held back by a
// time kept with it.
constexpr int kFirstWarChapter = 19;
constexpr ServerSeconds kQuarryingTime = kHour;

void refuseTheEarly(const Context& c) {
    if (c.account.openChapters() < kFirstWarChapter) {
        c.refuse("conquest.tooEarly", kFirstWarChapter);
    }
}

Json enter(Context& c) {
    refuseTheEarly(c);
    playRivals(c);
    return warEntry(c);
}

Json join(Context& c) {
    refuseTheEarly(c);
    // Checked before `foundMainCastle`, so a second request can't found another main castle.
    if (warOf(c).joined) {
        c.refuse("conquest.joined");
    }
    foundMainCastle(c);
    return warEntry(c);
}

Json restart(Context& c) {
    if (c.now < restartAllowedAt(joinedWar(c))) {
        c.refuse("conquest.restartTooSoon");
    }
    abandonWar(c);
    return Json::object();
}

Json sector(Context& c) {
    // This reply has an error flag of its own.
    const int number = c.form.integer("sector", 0);
    // A request without a sector reads as 0 and gets the error flag too.
    if (number < 1 || number > WarGrid(c.tables).sectors()) {
        return Json::object({{"isError", true}});
    }
    // Built once and shared by the entries of the whole sector.
    const Guilds guilds(c);
    Json castles = Json::list();
    for (const Castle& castle : castlesOfSector(c, number)) {
        castles.push(sectorEntry(c, guilds, castle));
    }
    return Json::object({{"kdata", castles}});
}

Json collectStones(Context& c) {
    War& war = joinedWar(c);
    if (c.now < war.stonesReadyAt) {
        c.refuse("conquest.stonesNotReady");
    }
    for (const Castle* castle : ownCastles(c)) {
        // Each castle adds the yield of its quarry's level, so that level needs a row in the
        // table.
        war.stones += c.tables["ConquerQuarry"].at(castle->quarry.level).integer("make_s_cnt");
    }
    // The wait runs from this collection, and lateness earns nothing extra: stones ready at 12:00
    // but collected at 15:00 pay once, and the next are ready at 16:00.
    war.stonesReadyAt = c.now + kQuarryingTime;
    return Json::object({{"conquer", conquerRecord(c)}});
}

}  // namespace

void addConquestArea(Areas& areas) {
    areas.on("/game/conquer", enter);
    areas.on("/game/conquer/join", join);
    areas.on("/game/conquer/restart", restart);
    areas.on("/game/conquer/getSellData", sector);
    areas.on("/game/conquer/get_stone", collectStones);
    areas.onNewDay.emplace_back(beginWarDay);
    // So that the player hears of a lost castle before looking at the map.
    areas.onLogin.emplace_back([](Context& c, Json&) { playRivals(c); });
}

}  // namespace brimhold::standin
