#include "common/flows/guild.h"

#include "data/player/guild_record.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/net.h"
#include "shell/routes/guild.h"

namespace brimhold {
namespace {

constexpr Millis kSlideTime = 200;

}  // namespace

std::optional<Route> guildPageOf(const GuildRecord& record) {
    if (!record.inGuild()) {
        return route::GuildJoin{};
    }
    const std::optional<GuildGrade> grade = record.my_info->grade;
    if (grade == GuildGrade::Master || grade == GuildGrade::SubMaster) {
        return route::GuildMaster{};
    }
    if (grade == GuildGrade::Member) {
        return route::GuildNormal{};
    }
    return std::nullopt;
}

void fetchGuild(Game& game, Scope& scope, Handler<> handler) {
    const auto store = [&game](const GuildRecord& reply) {
        game.data.guild = guildRecordOf(reply);
    };
    game.net.send<GuildRecord>(scope, {.url = "/game/guild", .brings = kAnything, .store = store},
                               std::move(handler));
}

void openGuild(Game& game, Scope& scope) {
    fetchGuild(game, scope, [&game] {
        if (const std::optional<Route> page = guildPageOf(game.data.guild)) {
            game.navigation.openOverlay(*page, slideUp(kSlideTime));
        }
    });
}

}  // namespace brimhold
