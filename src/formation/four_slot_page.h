// What the editors of the player's parties of four have in common: the frame, the entrance and the
// way back.
#pragma once

#include "formation/rules/party_rules.h"
#include "shell/page.h"
#include "shell/routes/formation.h"

namespace brimhold::formation {

class PartyEditor;

class FourSlotPage : public Page {
public:
    void create() override;
    void enter() override;

protected:
    FourSlotPage(Game& game, bool returnsToRaidList)
        : Page(game), returnsToRaidList_(returnsToRaidList) {}

    // Sets editor_.
    virtual void addEditor(const Canvas& window) = 0;
    // Tells a player in whose party nobody stands.
    bool checkParty(std::span<const Id> party);
    void close();

    Handle<PartyEditor> editor_;

private:
    bool returnsToRaidList_;
};

}  // namespace brimhold::formation
