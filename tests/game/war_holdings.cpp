/*
 * Turns castles and guild into sets of text lines, so that two snapshots compare with == and
 * differ by whole lines. heldBy reads what the client already has, while fetchedBy sends new
 * requests. Both go through castleLines and guildLines, so equal holdings give equal text. An
 * empty optional means that a part is not known, which differs from a set that says "no guild".
 */
#include "tests/game/war_holdings.h"

#include <fmt/core.h>

#include "common/flows/guild.h"
#include "common/flows/war_map.h"
#include "conquest/map/war_map_page.h"
#include "data/player/guild_record.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/time/server_clock.h"

namespace brimhold {
namespace {

using Lines = WarHoldings::Lines;

// An upgrade counts from when it was paid for.
int levelToCome(int level, conquest::EndTime upgradeEnd) {
    // Level 3 with an upgrade under way gives 4, and so does level 4 with an end of 0, so the line
    // stays the same when the work finishes.
    return level + (upgradeEnd != 0 ? 1 : 0);
}

Lines castleLines(const conquest::WarState& war) {
    Lines lines{fmt::format("{} castles, {} stones", war.conquer.castle_cnt, war.conquer.s_cnt)};
    for (const conquest::Castle& castle : war.userCastleArray) {
        const auto& [unit, pet, position] = castle.deployment;
        lines.insert(fmt::format("castle {}: {}, wall {}, quarry {}", castle.ucc_idx,
                                 castle.ucc_name,
                                 levelToCome(castle.wall_lv, castle.wallUpgradeEnd),
                                 levelToCome(castle.quarry_lv, castle.quarryUpgradeEnd)));
        lines.insert(fmt::format(
            "garrison of {}: monsters {}, heroes {} {} {} {}, pet {}, order {}", castle.ucc_idx,
            castle.md_idx, unit[0], unit[1], unit[2], unit[3], pet, position));
    }
    return lines;
}

std::optional<Lines> guildLines(const GuildRecord& record) {
    if (!record.inGuild()) {
        // A request to join may be answered at any time.
        const bool isSettled = record.my_info && !record.my_info->requestPending();
        // Without my_info, or with a request pending, the answer is nullopt and not "no guild".
        return isSettled ? std::optional(Lines{"no guild"}) : std::nullopt;
    }
    // inGuild() has to imply that guild_info and my_info are set, since both are dereferenced
    // below without a test.
    const GuildInfo& guild = *record.guild_info;
    Lines lines{fmt::format("guild {}: {}, led by {}, flag {}, open to all {}", guild.ucg_idx,
                            guild.ucg_name, guild.ucg_user_name, guild.scgf_idx, guild.auto_join),
                "introduction " + guild.ucg_intro, "notice " + guild.ucg_notice};
    // Elsewhere the members come, and are appointed, without the player.
    if (record.my_info->grade == GuildGrade::Master && guild.auto_join == 0) {
        lines.insert(fmt::format("{} members", guild.member_cnt));
        for (const GuildMember& member : record.guild_members) {
            lines.insert(fmt::format("member {}: grade {}", member.user_index,
                                     static_cast<int>(member.grade)));
        }
    }
    return lines;
}

}  // namespace

WarHoldings WarHoldings::heldBy(const drive::Driver& client) {
    WarHoldings held{.guild = guildLines(client.game().data.guild)};
    // The cast gives null on any other page, and castles then stays empty, as it does while the
    // map has no war().
    const auto* map = dynamic_cast<const conquest::WarMapPage*>(client.engine().pages.page());
    if (map != nullptr && map->war()) {
        held.castles = castleLines(*map->war());
    }
    return held;
}

WarHoldings WarHoldings::fetchedBy(drive::Driver& client) {
    Game& game = client.game();
    Scope scope(game.engine.clock);
    WarHoldings fetched;
    requestWarEntry(game, scope, [&](const WarEntry& entry) {
        const ServerSeconds now = game.serverClock.t();
        fetched.castles = castleLines({entry, game.data.player.getPersonal().p_idx,
                                       game.data.specs.getConquerWall(), now,
                                       game.data.progress.nextMidnight(now)});
    });
    // The callbacks write to locals by reference, so they must have run before this function
    // returns.
    client.settle();
    fetchGuild(game, scope,
               [&] { fetched.guild = guildLines(std::exchange(game.data.guild, {})); });
    client.settle();
    return fetched;
}

std::ostream& operator<<(std::ostream& out, const WarHoldings& holdings) {
    for (const std::optional<Lines>& part : {holdings.castles, holdings.guild}) {
        // An unknown part prints nothing, just like an empty set.
        for (const std::string& line : part.value_or(Lines{})) {
            out << "\n  " << line;
        }
    }
    return out;
}

}  // namespace brimhold
