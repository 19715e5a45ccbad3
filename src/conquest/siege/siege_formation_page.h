// The editor of the party that attacks a castle, with the player's eight attack presets.
#pragma once

#include <vector>

#include "common/widgets/countdowns.h"
#include "data/player/conquest_cache.h"
#include "formation/rules/party_rules.h"
#include "shell/page.h"
#include "shell/routes/conquest.h"

namespace brimhold::formation {
class PartyEditor;
}

namespace brimhold::conquest {

class SiegeFormationPage : public Page {
public:
    SiegeFormationPage(Game& game, route::GuildBattlePosition params);

    void create() override;
    void enter() override;

private:
    void addEditor(const Canvas& window);
    void addPresetSelector(const Canvas& window);
    void addRestLabel(const Canvas& place, const Hero& hero, Point at);
    std::int64_t restOf(const Hero& hero) const;

    // The shown preset, without what the player no longer has.
    formation::Draft shownDraft() const;
    void store(const formation::Draft& draft);
    void turnPreset(int step);
    void start();

    route::GuildBattlePosition params_;
    std::vector<SiegePreset> presets_;
    int shown_ = 0;  // The preset's index.
    Countdowns rests_;
    Handle<formation::PartyEditor> editor_;
    Handle<Text> presetNumber_;
};

}  // namespace brimhold::conquest
