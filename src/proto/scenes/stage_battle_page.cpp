/*
 * Sets up a stage battle, with backgrounds picked by chapter, the party's heroes on one side and
 * the recorded monsters on the other.
 */
#include "proto/scenes/stage_battle_page.h"

#include <fmt/core.h>

#include "data/player_data.h"
#include "data/stats/lineups.h"

namespace brimhold::proto {

FieldPage::Backgrounds StageBattlePage::backgrounds(const StartRecord& record) const {
    // The record's chapter wins for the battle picture alone: route chapter 2 with a recorded 3
    // gives BG_Act2.jpg and stage_Act3.jpg.
    return {.loading = fmt::format("BG_Act{}.jpg", route_.chapter),
            .battle = fmt::format("stage_Act{}.jpg", record.chapter.value_or(route_.chapter))};
}

void StageBattlePage::setUpSides(Field& field, const StartRecord& record, const Canvas&) {
    const Lineup heroes = battleUnitSet(game_.data, game_.data.formations.party().heroes);
    for (int i = 0; i < std::ssize(heroes); ++i) {
        if (heroes[i]) {
            // Empty places are skipped without renumbering the heroes behind them.
            field.addHero(*heroes[i], i + 1, kSpotsOfFour.at(i));
        }
    }
    for (std::size_t i = 0; i < std::min(record.monsters.size(), kSpotsOfFour.size()); ++i) {
        field.addMonster(record.monsters[i], kSpotsOfFour[i]);
    }
}

}  // namespace brimhold::proto
