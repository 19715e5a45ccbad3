#include "common/flows/guild.h"

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/net.h"
#include "shell/routes/guild.h"

namespace brimhold {
namespace {

constexpr Millis kSlideTime = 200;

std::optional<Route> pageFor(const GuildRecord& record) {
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

}  // namespace

void fetchGuild(Game& game, Scope& scope, Handler<> handler) {
    const auto store = [&game](const GuildRecord& reply) {
        game.data.guild = guildRecordOf(reply);
    };
    const auto goOn = [action = std::move(handler.action)] {
        if (action) {
            action({});
        }
    };
    game.net.send<GuildRecord>(scope, {.url = "/game/guild", .store = store},
                               {goOn, std::move(handler.setbacks)});
}

void openGuildPage(Game& game, Millis slideTime) {
    if (const std::optional<Route> page = pageFor(game.data.guild)) {
        game.navigation.openOverlay(*page, slideUp(slideTime));
    }
}

void openGuild(Game& game, Scope& scope) {
    fetchGuild(game, scope, [&game] { openGuildPage(game, kSlideTime); });
}

}  // namespace brimhold
