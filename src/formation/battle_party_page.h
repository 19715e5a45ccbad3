// The editor of the party before a stage, a tower floor or a raid, which it starts or sweeps.
#pragma once

#include "formation/four_slot_page.h"

namespace brimhold::formation {

struct SweepReply;

class BattlePartyPage : public FourSlotPage {
public:
    BattlePartyPage(Game& game, const route::BattlePositionCommon& route)
        : BattlePartyPage(game, route.entry, true) {}
    // The full service tests the cost before a start, and offers the sweep and the evolution bonus.
    BattlePartyPage(Game& game, const route::BattleEntry& battle, bool fullService);

    void enter() override;

private:
    void addEditor(const Canvas& window) override;
    void addStartControls(const Canvas& window);
    void store(const Draft& draft);
    void showTickets();

    bool canPay();  // Otherwise the shop is offered.
    void start();
    void sendStart();
    void sweep();
    void sendSweep();
    void passSweepOn(const SweepReply& reply);

    route::BattleEntry battle_;
    bool fullService_;
    Handle<Text> tickets_;
};

}  // namespace brimhold::formation
