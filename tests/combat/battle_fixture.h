// A battle of plain fighters, whose gauges stand still until a test gives somebody a turn.
#pragma once

#include <gmock/gmock.h>

#include <optional>

#include "tests/combat/bare_presentation.h"
#include "tests/combat/battle_client.h"
#include "tests/combat/fighters.h"
#include "tests/combat/test_battle.h"

namespace brimhold::combat {

// Derived tests share one client, while the battle is made on first use or by start.
class BattleFixture : public testing::Test {
protected:
    TestBattle& start(BattleType type = BattleType::Stage,
                      const Presentation& presentation = kBarePresentation) {
        // Replaces a running battle, so references to its units and engine end here.
        return battle_.emplace(client.game(), type, presentation);
    }

    // A test that needs another type or presentation must call start before it adds anybody.
    TestBattle& battle() { return battle_ ? *battle_ : start(); }
    CombatEngine& engine() { return battle().engine; }
    int attacking() { return engine().turns.attacking(); }

    // It has the figure of the game's first hero.
    Unit& add(Side side, UnitOptions options = {.data = plainStats()}) {
        const UnitSpec& kind = client.specs().specUnitInfo().front();
        // Stats that bring their own picture keep it.
        if (options.data.s_img.empty()) {
            options.data.s_img = kind.s_img;
            options.data.s_image_num = kind.s_image_num;
            options.data.action_grp = kind.action_grp;
        }
        Unit& unit = battle().add(side, std::move(options));
        // At zero nobody comes up for a turn unasked; giveTurn fills the gauge.
        unit.data.s_acp.gauge = 0;
        return unit;
    }

    static void giveTurn(Unit& unit) { unit.data.s_acp.gauge = 180; }
    static double hp(const Unit& unit) { return unit.data.s_hp.current; }

    static BattleSkill& tap(Unit& caster, const SkillSpec& skill) {
        // Each tap teaches a new copy of the skill. The list holds shared pointers, so the
        // returned reference stays good when the list grows.
        BattleSkill& learnt =
            *caster.data.skillU.emplace_back(std::make_shared<BattleSkill>(skill));
        caster.clickSkill(learnt);
        return learnt;
    }

    // Declared before battle_, so it is destroyed after the battle that uses its game.
    BattleClient client;

private:
    std::optional<TestBattle> battle_;
};

}  // namespace brimhold::combat
