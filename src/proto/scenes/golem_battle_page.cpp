/*
 * Stages the raid battle: fills the field with up to nine heroes from the raid formation and one
 * monster from the start record, then adds the bar through which skills are ordered. The bar is
 * made in setUpSides and stepped from afterStep, so the sides must be set up before the first
 * step.
 */
#include "proto/scenes/golem_battle_page.h"

#include "data/player_data.h"
#include "data/stats/lineups.h"
#include "proto/scenes/offer_bar.h"

namespace brimhold::proto {
namespace {

constexpr std::array<Spot, kRaidPartySize> kSpotsOfNine{{{0.15F, Row::Middle},
                                                         {0.2F, Row::Back},
                                                         {0.2F, Row::Front},
                                                         {0.25F, Row::Middle},
                                                         {0.3F, Row::Back},
                                                         {0.3F, Row::Front},
                                                         {0.35F, Row::Middle},
                                                         {0.4F, Row::Back},
                                                         {0.4F, Row::Front}}};
constexpr float kHeroScale = 0.8F;
constexpr const char* kTemple = "BG_Temple.jpg";

}  // namespace

FieldPage::Backgrounds GolemBattlePage::backgrounds(const StartRecord&) const {
    return {.loading = kTemple, .battle = kTemple};
}

void GolemBattlePage::setUpSides(Field& field, const StartRecord& record, const Canvas& hud) {
    const Lineup heroes = battleUnitSet(game_.data, game_.data.formations.raidParty());
    // An empty place is skipped but keeps its number: with places 0 and 2 filled, the heroes are
    // numbered 1 and 3 and take the first and third spots.
    for (int i = 0; i < std::ssize(heroes); ++i) {
        if (heroes[i]) {
            Unit& hero = field.addHero(*heroes[i], i + 1, kSpotsOfNine.at(i));
            hero.setUIscale(kHeroScale);
            hero.setCharacterScale(kHeroScale);
            // Needs a hero that already has its skill bar, since hideSkillbar unwraps it.
            hero.hideSkillbar();
        }
    }
    field.addMonster(record.monsters.front(), kSpotsOfFour.front()).isImmunedCharacter = true;
    offers_ = hud->add<OfferBar>(field.ground());
}

void GolemBattlePage::afterStep(Step step, const Speed& speed) {
    offers_->update(step, speed);
}

}  // namespace brimhold::proto
