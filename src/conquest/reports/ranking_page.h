// The season's ranking: the best players and guilds, where the player and their guild stand, and
// how long the season has to run.
#pragma once

#include "common/widgets/tab_bar.h"
#include "conquest/reports/api.h"
#include "shell/page.h"
#include "shell/routes/conquest.h"

namespace brimhold {
class TapList;
}

namespace brimhold::conquest {

class RankingPage : public Page {
public:
    RankingPage(Game& game, const route::GuildRanking& params);

    void create() override;
    void enter() override;

private:
    enum class Tab { Players, Guilds };

    void addTabs();
    void addListPanel();
    void addSeasonBox();
    void addStandings();
    void showList(Tab tab);
    void openTerritoryMap();

    std::int64_t seasonEnd_;
    std::optional<RankingReply> ranking_;
    Canvas window_;
    Handle<TabBar<Tab>> tabs_;
    Handle<Text> nameHead_;
    Handle<TapList> list_;
};

}  // namespace brimhold::conquest
