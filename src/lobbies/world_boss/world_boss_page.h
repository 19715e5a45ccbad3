// The lobby of the world boss: its clock, its ranking, and the way into the fight.
#pragma once

#include <span>

#include "lobbies/api.h"
#include "shell/page.h"
#include "shell/routes/lobbies.h"

namespace brimhold {
class LoadingPanel;
}

namespace brimhold::lobbies {

class WorldBossPage : public Page {
public:
    WorldBossPage(Game& game, route::WorldBoss entry) : Page(game), entry_(entry) {}

    void create() override;
    void exit() override;

private:
    void load(const WorldBossReply& reply);
    void build();
    void addMenu();
    void addClock();
    void addEntry();
    void tick();
    void showTimes();
    void fight();
    void announceStart();
    void closeRace();
    void offerCooldownReset();
    void resetCooldown();
    void reportEnd(int rank, TextId unranked, std::span<const TextId, 4> ranked);
    void leave();
    int secondsLeft() const;

    route::WorldBoss entry_;
    WorldBossReply race_;
    bool running_ = false;
    ServerSeconds clockTarget_ = 0;  // The start of the race, or once it runs its end.
    ServerSeconds cooldownEnd_ = 0;
    Handle<LoadingPanel> loading_;
    Task shortestLoading_;
    Task ticker_;
    Handle<Text> clock_;
    Canvas cooldownBox_;
    Handle<Text> cooldown_;
    Handle<Node> entryButton_;
    Handle<Node> blockedButton_;
};

}  // namespace brimhold::lobbies
