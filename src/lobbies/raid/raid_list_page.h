// The raid bosses that the player and others have found, and the way to attack them.
#pragma once

#include <vector>

#include "common/flows/raid_list.h"
#include "common/widgets/countdowns.h"
#include "shell/page.h"
#include "shell/routes/lobbies.h"

namespace brimhold {
class TapList;
}

namespace brimhold::lobbies {

class RaidListPage : public Page {
public:
    RaidListPage(Game& game, route::RaidList entry) : Page(game), entry_(std::move(entry)) {}

    void create() override;
    void enter() override;

private:
    void fetchArt();
    void showResult();
    void openOrderMenu();
    void applyOrder(RaidOrder order);
    void showRaids();
    void addRow(const RaidBoss& raid);
    void addRowButton(const Handle<Node>& button, std::string name, Action action);
    void dropEscapedBosses();
    void askToAttack(const RaidBoss& raid);
    void viewBoss(const RaidBoss& raid);
    void attack(const RaidBoss& raid, bool bomb);

    route::RaidList entry_;
    std::vector<RaidBoss> raids_;  // As the server sent them.
    RaidOrder order_ = RaidOrder::AsSent;
    Handle<Image> orderLabel_;
    Handle<TapList> list_;
    Handle<Text> emptyNote_;
    Countdowns countdowns_{game_, scope()};
};

}  // namespace brimhold::lobbies
