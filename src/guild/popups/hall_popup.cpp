/*
 * Shared ground for the hall's popups: tell and ask hide the popup through `visible` and give the
 * dialog callbacks that show it again. tellingRefusal sends a refused request down the same path,
 * through tell.
 */
#include "guild/popups/hall_popup.h"

#include "data/player_data.h"
#include "guild/rules.h"
#include "shell/popups/popups.h"

namespace brimhold::guild {

HallPopup::HallPopup(Game& game, std::string frame, TextId title, std::string popupName)
    : Modal(game, {.frame = std::move(frame),
                   .title = title,
                   .closeButton = true,
                   .name = std::move(popupName)}),
      rules_(guildRules(game.data.specs.specConquerGuild())) {}

const GuildInfo& HallPopup::guild() const {
    return game_.data.guild.guild_info.value();
}

void HallPopup::tell(const Words& message) {
    game_.popups.notice(scope(), message, [this] { visible = true; });
    visible = false;
}

void HallPopup::ask(const Words& question, Action ok) {
    const auto agreed = [this, ok = std::move(ok)] {
        // Shown before ok runs, so that an ok which calls tell can hide the popup again.
        visible = true;
        ok();
    };
    game_.popups.confirm(scope(), question, agreed, [this] { visible = true; });
    visible = false;
}

Setbacks HallPopup::tellingRefusal() {
    return {.onRefused = [this](const std::string& msg) { tell(msg); }};
}

}  // namespace brimhold::guild
