// The editor of the party of nine, before a fight with the world boss or a guardian of the ruins.
#pragma once

#include "formation/rules/party_rules.h"
#include "shell/page.h"
#include "shell/routes/formation.h"

namespace brimhold::formation {

class PartyEditor;

class NineSlotPage : public Page {
public:
    NineSlotPage(Game& game, route::WorldBossPosition route);

    void create() override;

private:
    // Null in the ruins.
    const route::WorldBossEntry* worldBoss() const;
    const route::RuinsEntry& ruins() const;
    std::optional<Price> cost() const;

    void addScenery(const Canvas& window);
    void addEditor(const Canvas& window);
    void store(const Draft& draft);
    void start();
    void bossHasLeft(int rank);
    void close();

    route::WorldBossPosition route_;
    Handle<PartyEditor> editor_;
};

}  // namespace brimhold::formation
