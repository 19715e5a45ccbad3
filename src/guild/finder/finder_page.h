// The screen of a player without a guild: suggested guilds, the search, and join requests.
#pragma once

#include "common/text/text_check.h"
#include "engine/widgets/text_field.h"
#include "guild/guild_page.h"
#include "guild/ledger.h"
#include "guild/rules.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

class FinderPage : public GuildPage {
public:
    explicit FinderPage(Game& game);

    void create() override;

private:
    void addSearch(const Canvas& window);
    // Asks anew what the player has to do with the guilds. `wayOn` runs when that is refused.
    void fetch(Action wayOn);
    void fetched();
    void suggest();
    void drawList();
    void addRow(const GuildInfo& guild);

    void search();
    // False, with a message, for a player who has left a guild too lately.
    bool mayJoin();
    void join(const GuildInfo& guild);
    void answered(const GuildInfo& guild, JoinOutcome outcome);
    void withdraw();
    void openCreation();

    TextCheck check_;
    std::vector<GuildInfo> list_;
    std::vector<GuildInfo> previousList_;  // What an empty search brings back.
    Handle<Ledger> ledger_;
    Handle<Text> note_;  // Nothing was suggested, or nothing found.
    Handle<TextField> field_;
};

}  // namespace brimhold::guild
