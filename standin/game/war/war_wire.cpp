/*
 * Builds the war's records in layers: castleRecord() holds the common fields, sectorEntry() adds
 * the guild and castleDetails() the names, while ownCastleRecord() extends the same base for the
 * player's own castles. warEntry() puts these together with conquerRecord() and the resting heroes
 * into one reply. Saved moments go out as seconds left from c.now, so the client needs no clock in
 * common with the server.
 */
#include "standin/game/war/war_wire.h"

#include "standin/game/computer_players.h"

namespace brimhold::standin {
namespace {

ServerSeconds secondsUntil(const Context& c, ServerSeconds moment) {
    // With the clock at 1000, a moment of 1300 gives 300 and one of 900 gives 0. An upgrade that
    // handOver() has cancelled has a moment of 0 and so shows none left.
    return std::max<ServerSeconds>(moment - c.now, 0);
}

// What every record of a castle has.
Json castleRecord(const Context& c, const Castle& castle) {
    return Json::object({{"ucc_idx", castle.ucc_idx},
                         {"ucc_x", castle.ucc_x},
                         {"ucc_y", castle.ucc_y},
                         {"user_index", castle.user_index},
                         {"wall_lv", castle.wall.level},
                         {"quarry_lv", castle.quarry.level},
                         {"wall_upg_ct", secondsUntil(c, castle.wall.readyAt)},
                         {"quarry_upg_ct", secondsUntil(c, castle.quarry.readyAt)},
                         {"truce_ct", secondsUntil(c, castle.truceUntil)},
                         {"md_idx", castle.md_idx}});
}

std::string ownerName(const Context& c, const Castle& castle) {
    if (castle.user_index == c.account.p_idx) {
        return c.account.p_username;
    }
    // 0 means no owner and must not reach computerPlayer(), which is asked for a player by number.
    return castle.user_index == 0 ? "" : computerPlayer(c, castle.user_index).p_username;
}

Json ownCastleRecord(const Context& c, const Castle& castle) {
    return castleRecord(c, castle).merge(Json::object({{"ucc_name", castleName(c, castle)},
                                                       {"main_yn", int{castle.isMain}},
                                                       {"up_idx", castle.up_idx},
                                                       {"p_grp", castle.p_grp}}));
}

// The heroes by slot. Empty slots are left out.
Json deployment(const Castle& castle) {
    Json slots = Json::object();
    for (int slot = 1; slot <= kPartySize; ++slot) {
        // The record counts slots from 1, the array from 0. A garrison of 7, 0, 9 becomes {"1": 7,
        // "3": 9}, so each hero keeps their slot.
        if (const int unit_idx = castle.unit[slot - 1]; unit_idx != 0) {
            slots.set(std::to_string(slot), unit_idx);
        }
    }
    return slots;
}

Json rests(const Context& c, const War& war) {
    Json seconds = Json::object();
    for (const auto& [unit_idx, end] : war.restsUntil) {
        // Ended rests stay in the map after a siege, so they are passed over here. The test is the
        // one of refuseResting(): a hero listed here is one that it would refuse.
        if (end > c.now) {
            seconds.set(std::to_string(unit_idx), end - c.now);
        }
    }
    return seconds;
}

}  // namespace

Json sectorEntry(const Context& c, const Guilds& guilds, const Castle& castle) {
    // Null for an owner without a guild, which the client sees as 0 in both fields. The caller
    // hands in `guilds`, so that a whole sector can share one.
    const Guild* guild = guilds.of(castle.user_index);
    return castleRecord(c, castle)
        .set("ucg_idx", guild ? guild->ucg_idx : 0)
        .set("scgf_idx", guild ? guild->scgf_idx : 0);
}

Json castleDetails(Context& c, const Castle& castle) {
    const Guilds guilds(c);
    const Guild* guild = guilds.of(castle.user_index);
    return sectorEntry(c, guilds, castle)
        .merge(Json::object({{"ucc_name", castleName(c, castle)},
                             {"user_name", ownerName(c, castle)},
                             {"ucg_name", guild ? guild->name : ""}}));
}

Json conquerRecord(Context& c) {
    const War& war = warOf(c);
    const std::vector<Castle*> castles = ownCastles(c);
    int points = 0;
    for (const Castle* castle : castles) {
        // Only the wall earns points; the level of the quarry does not count.
        points += castlePoints(c.tables, castle->wall.level);
    }
    const Guilds guilds(c);
    const Guild* guild = guilds.mine();
    return Json::object({{"castle_cnt", castles.size()},
                         {"c_point", points},
                         {"s_cnt", war.stones},
                         {"dt_s", secondsUntil(c, war.stonesReadyAt)},
                         {"ucg_idx", guild ? guild->ucg_idx : 0},
                         {"r_s_cnt", war.stonesSent}});
}

Json warEntry(Context& c) {
    const War& war = warOf(c);
    Json castles = Json::list();
    Json deploy = Json::object();
    for (const Castle* castle : ownCastles(c)) {
        castles.push(ownCastleRecord(c, *castle));
        // A castle without heroes gets no key in `deploy`, though it is still listed under
        // `castle`.
        if (Json heroes = deployment(*castle); !heroes.empty()) {
            deploy.set(std::to_string(castle->ucc_idx), std::move(heroes));
        }
    }
    return Json::object({{"join_state", int{war.joined}},
                         {"remain_time", secondsLeftInWarSeason(c)},
                         {"reset_time", secondsUntil(c, restartAllowedAt(war))},
                         {"open_beta", 0},
                         {"conquer", conquerRecord(c)},
                         {"castle", castles},
                         {"deploy", deploy},
                         {"cooltime", rests(c, war)}});
}

}  // namespace brimhold::standin
