// A fixture that plays battles in the running client, and can decide them at a stroke.
#pragma once

#include "battle/scene/battle_page.h"
#include "combat/units/unit.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/battle.h"
#include "standin/area.h"
#include "tests/support/game_test.h"
#include "tools/drive/samples/sample_party.h"

namespace brimhold::battle {

class BattleTest : public GameTest {
protected:
    using Side = combat::Side;

    // Null on any other page.
    BattlePage* battlePage() { return dynamic_cast<BattlePage*>(engine().pages.page()); }
    combat::CombatEngine& fight() { return battlePage()->engine(); }

    // Plays up to the first frame of the fight.
    void begin(const route::MovepageScene& start) {
        drive::ensureSampleParty(game());
        game().navigation.movePage(start, fade(200));
        awaitFight();
    }

    void awaitFight() {
        driver().waitNode("ready_banner");
        driver().waitUntil("the fight", [this] { return !driver().showsNode("ready_banner"); });
    }

    void fell(Side side) {
        for (combat::Unit* unit : fight().living(side)) {
            unit->data.s_hp.current = 0;
            unit->updateStat();
        }
    }

    // Makes the next win of that endpoint a plain one, before `edit` adds to it.
    void plainWin(const std::string& path, const std::function<void(Json&)>& edit = {}) {
        server().rewrite(path, [edit](Json& reply) {
            reply.erase("treasure_box");
            reply.erase("raidBoss");
            if (edit) {
                edit(reply);
            }
        });
    }

    // Taps, and gives the route of the page that is opened next.
    Route routeAfterTap(std::string_view node) {
        driver().tap(node);
        return game().navigation.current_scene().back();
    }
};

}  // namespace brimhold::battle
