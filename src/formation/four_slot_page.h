// The editor of a party of four: before a battle, which it starts, or for the arena's defence team,
// which it registers with the server.
#pragma once

#include <optional>

#include "formation/rules/party_rules.h"
#include "shell/page.h"
#include "shell/routes/formation.h"

namespace brimhold::formation {

class PartyEditor;
struct EditorOptions;
struct SweepReply;

class FourSlotPage : public Page {
public:
    FourSlotPage(Game& game, const route::BattlePositionCommon& route);
    FourSlotPage(Game& game, const route::BattlePosition& route);
    FourSlotPage(Game& game, const route::BattlePositionArena& route);

    void create() override;
    void enter() override;

    // The start of the defence editors, which no button of theirs offers.
    void startWithKeptParty(int chapter, int stage);

private:
    struct Settings {
        // Without a battle, the page edits the defence team.
        std::optional<route::BattleEntry> battle;
        // Tests the cost before a start, and offers the sweep and the evolution bonus.
        bool fullService = false;
        // The defence editor that knows nothing of evolution.
        bool plain = false;
        bool returnsToRaidList = false;
    };

    FourSlotPage(Game& game, Settings settings);

    void addBattleEditor(const Canvas& window);
    void addDefenceEditor(const Canvas& window);
    void addStartControls(const Canvas& window);
    void resetUnknownBattleFormation();
    void storeParty(const Draft& draft);
    void showTickets();

    void start();
    void sendStart();
    void sweep();
    void sendSweep();
    void passSweepOn(const SweepReply& reply);
    void saveDefence();
    void showSaved();
    void close();

    Settings settings_;
    Handle<PartyEditor> editor_;
    Handle<Text> tickets_;
    Handle<Rect> blocker_;
};

}  // namespace brimhold::formation
