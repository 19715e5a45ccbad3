/*
 * Gives the guild pages a shared window, a live reference to the guild record and their own copy
 * of the rules. moveOn() keeps the form of the page it replaces, so an overlay gives way to an
 * overlay.
 */
#include "guild/guild_page.h"

#include "data/player_data.h"
#include "engine/engine.h"
#include "guild/rules.h"
#include "shell/navigation/navigation.h"
#include "texts/guild.h"

namespace brimhold::guild {

GuildPage::GuildPage(Game& game)
    : Page(game),
      record_(game.data.guild),
      rules_(guildRules(game.data.specs.specConquerGuild())) {}

Canvas GuildPage::addGuildWindow() {
    return addWindow({.title = text::guild::kGuild, .help = HelpTopic::Guild, .dim = 0.5F});
}

bool GuildPage::isOverlay() const {
    return game_.engine.pages.overlay() == this;
}

void GuildPage::moveOn(const Route& page, Millis slideTime) {
    game_.navigation.movePage(
        {.route = page, .transition = slideUp(slideTime), .overlay = isOverlay()});
}

}  // namespace brimhold::guild
