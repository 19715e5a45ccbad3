/*
 * Looks up the bonus that the evolution steps of a party earn and draws it as a small box of three
 * percentages. With no matching bonus nothing is drawn and the caller gets an empty Canvas.
 */
#include "formation/editor/evolution_box.h"

#include <fmt/format.h>

#include "core/numbers.h"
#include "data/player_data.h"
#include "data/stats/lineups.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "texts/hero_evolution.h"

namespace brimhold::formation {
namespace {

namespace words = text::hero_evolution;

constexpr Point kBox{722, 122};
constexpr Point kTitle{0, -33};
constexpr float kLinePitch = 21;
constexpr float kTextWidth = 150;

}  // namespace

Canvas addEvolutionBox(const Canvas& parent, std::span<const Id> party) {
    const Game& game = parent.game();
    // The steps of the whole party are worked out first, and the game data is then asked for the
    // bonus that belongs to them.
    const EvolvePositionSpec* bonus =
        game.data.specs.getEvolvePosition(evolutionSteps(game.data.heroes, party));
    if (bonus == nullptr) {
        return {};
    }

    const Canvas box = parent.group(kBox, "evolution_bonus");
    box.image("images/icon/box_evolve_position.png");
    box.text(words::kPartyBonus, kTitle,
             {.size = 19, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kTextWidth});
    const std::pair<TextId, double> lines[] = {{words::kAttackPower, bonus->e_att},
                                               {words::kDefensePower, bonus->e_def},
                                               {words::kHp, bonus->e_hp}};
    // The pitch is added before each line is drawn, so the title keeps -33 and the lines stand at
    // -12, 9 and 30 from the middle of the box.
    Point at = kTitle;
    for (const auto& [label, percent] : lines) {
        at.y += kLinePitch;
        box.text(fmt::format("{} {}%", game.texts(label), numberText(percent)), at,
                 {.size = 18, .fill = palette::kSky, .maxWidth = kTextWidth});
    }
    return box;
}

}  // namespace brimhold::formation
