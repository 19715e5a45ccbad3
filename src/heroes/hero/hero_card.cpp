/*
 * Draws one hero's card around the canvas's origin: the background, the figure, a frame for party
 * members, then the heading, the experience bar and the stats. drawHeroCard() calls the helpers in
 * that order, and each places its own part by the constants below. Nothing is remembered between
 * calls, so a card shows the hero as it was when drawn and must be drawn again after a change.
 */
#include "heroes/hero/hero_card.h"

#include <fmt/core.h>

#include "common/heroes/hero_stats.h"
#include "common/heroes/hero_tile.h"
#include "core/numbers.h"
#include "heroes/hero/rules.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "texts/hero_temple_setting2.h"

namespace brimhold::heroes {
namespace {

constexpr float kCardHeightScale = 0.9F;
constexpr Point kJob{-106, -147};
constexpr Point kName{-82, -147};
// The name starts at -82 and may reach 50 at most, which leaves room for the level, whose text
// ends at 118 and grows to the left.
constexpr float kNameWidth = 132;
constexpr Point kLevel{118, -147};
constexpr Point kStars{0, -112};
constexpr float kStarPitch = 20;
constexpr Point kFigureBottom{0, 60};
constexpr float kLargeHeroScale = 0.85F;
constexpr Point kPartyFrame{0, -41};
constexpr Point kBadge{98, -108};
constexpr Point kBarStart{-109.5, 55};
// The bar's picture is a sliver that is stretched.
constexpr float kFullBarScale = 73;
constexpr Point kFirstStat{-84, 79};
constexpr float kStatPitch = 18.5F;
constexpr float kStatWidth = 74;

void addHeading(const Canvas& card, const Hero& hero) {
    card.image(jobSymbol(hero.s_job), kJob);
    card.text(hero.s_name, kName,
              {.size = 26,
               .bold = true,
               .align = Align::Left,
               .fill = palette::kGoldGradient,
               .maxWidth = kNameWidth,
               .outline = 2});
    card.text(fmt::format("Lv.{}", hero.u_lev), kLevel,
              {.size = 22, .bold = true, .align = Align::Right, .fill = palette::kCream});
    addClassStars(card, hero.s_class, kStars, {.pitch = kStarPitch});
    addEvolutionBadge(card, hero.u_buildup_lv, kBadge, BadgeSize::Large);
}

void addExperience(const Canvas& card, const Hero& hero) {
    const Experience experience = experienceOf(hero);
    const auto bar = card.image("images/icon/bar_exp.png", kBarStart, {.anchor = anchor::kLeft});
    // The picture is anchored at its left end, so stretching it fills the bar from left to right.
    // Half the experience gives 0.5 * 73 = 36.5.
    bar->xScale = experience.filled * kFullBarScale;
    card.text(experience.text, {0, kBarStart.y},
              {.size = 17, .bold = true, .outline = 2, .name = "experience"});
}

// The symbols beside the figures are part of the card's picture, where the attack's row is twice as
// high as the others.
void addStats(const Canvas& card, const Hero& hero) {
    const HeroStats stats = heroStats(card.game().data, hero, StatRule::Hall);
    const Canvas column = card.group(kFirstStat, "stats");
    const std::string attack = numberText(stats.minDamage) + " ~ " + numberText(stats.maxDamage);
    // The second value is the row, counted in pitches from the top of the column. The attack sits
    // at 0.5 * 18.5 = 9.25, the middle of its double row; the others follow at 37, 55.5 and 74.
    const std::pair<std::string, float> lines[] = {{attack, 0.5F},
                                                   {numberText(stats.def), 2},
                                                   {numberText(stats.hp), 3},
                                                   {numberText(stats.mp), 4}};
    for (const auto& [line, row] : lines) {
        column.text(line, {0, row * kStatPitch},
                    {.size = 19,
                     .bold = true,
                     .align = Align::Left,
                     .fill = palette::kCream,
                     .maxWidth = kStatWidth});
    }
}

}  // namespace

void drawHeroCard(const Canvas& card, const Hero& hero, bool inParty) {
    // Only the background is squeezed in height; the parts added to the card afterwards keep their
    // proportions.
    card.image("images/layer/heroadmin_l_win_hero_admin_02.png")->yScale = kCardHeightScale;
    // Job and name must both match. The name is compared with an entry of the text tables, so the
    // smaller scale depends on the two being spelled alike.
    const bool large = hero.s_job == Job::Warrior &&
                       hero.s_name == card.game().texts(text::hero_temple_setting2::kLargeHero);
    addHeroFigure(card, hero.s_img, kFigureBottom, large ? kLargeHeroScale : 1)->touchable = false;
    if (inParty) {
        card.image("images/layer/frame_04.png", kPartyFrame);
    }
    addHeading(card, hero);
    addExperience(card, hero);
    addStats(card, hero);
}

}  // namespace brimhold::heroes
