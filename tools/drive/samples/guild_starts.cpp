// The halls need a guild: a player who has none founds one, or joins one that admits everyone.
#include "common/flows/guild.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "guild/api.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/guild.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold::drive {
namespace {

constexpr Millis kMoveTime = 150;

using GetIn = void (*)(Game&, Scope&, const Action& then);

// For a page that is opened without a guild: it goes on at once and asks the server for nothing.
void stayOut(Game&, Scope&, const Action& then) {
    then();
}

void found(Game& game, Scope& scope, const Action& then) {
    // `then` is handed over twice, as the plain continuation and as wayOn, so that the page opens
    // by either way.
    guild::api::guildCreate(game, scope, "Lanterns", {then, {.wayOn = then}});
}

void join(Game& game, Scope& scope, const Action& then) {
    const std::vector<GuildInfo>& guilds = game.data.guild.random_guilds;
    // Takes the first guild whose auto_join is 1. If the list has none, the page is opened all the
    // same, without a guild.
    const auto open = std::ranges::find(guilds, 1, &GuildInfo::auto_join);
    if (open == guilds.end()) {
        then();
    } else {
        guild::api::guildRequest(game, scope, *open, {then, {.wayOn = then}});
    }
}

template <class Page>
void addStart(SampleStarts& starts, GetIn getIn) {
    starts[Page::kPage] = [getIn](Game& game) {
        Scope& scope = game.engine.pages.page()->scope();
        // The guild is fetched first, because inGuild() and the list that join() searches are both
        // read from game.data. A player already in a guild skips getIn, so repeated runs do not
        // found or join another one.
        fetchGuild(game, scope, [&game, &scope, getIn] {
            const Action open = [&game] {
                game.navigation.openOverlay(Page{}, slideUp(kMoveTime));
            };
            game.data.guild.inGuild() ? open() : getIn(game, scope, open);
        });
    };
}

}  // namespace

// Each page is paired with the way into a guild that it needs, used only for a player who has
// none.
void addGuildStarts(SampleStarts& starts) {
    addStart<route::GuildJoin>(starts, stayOut);
    addStart<route::GuildMaster>(starts, found);
    addStart<route::GuildNormal>(starts, join);
}

}  // namespace brimhold::drive
