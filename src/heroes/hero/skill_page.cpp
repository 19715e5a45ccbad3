/*
 * Shows a list of heroes and, for the selected one, a column for each trained skill with its
 * present level, the next level, the price and a button. Each selection empties the shared
 * `columns_` group and builds it again, so no column is updated in place. A raise checks the gold,
 * then the hero's level, and sends the request; its answer goes back through showHeroes(), which
 * reads the heroes anew and keeps the same one selected. create() makes `columns_` and `list_`
 * before its first showHeroes() call, because that call uses both.
 */
#include "heroes/hero/skill_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/widgets/badges.h"
#include "common/widgets/reveal.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "heroes/hero/api.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "texts/skill_upgrade.h"

namespace brimhold::heroes {
namespace {

namespace words = text::skill_upgrade;

constexpr Point kGround{480, 345};
constexpr Point kTitle{152, 93};
constexpr Box kHeroList = Box::at({12, 62}, {125, 565});
constexpr Point kTileLevel{0, 32};
constexpr Point kTileMark{30, -8};
constexpr Point kFirstColumn{345, 378};
constexpr float kColumnPitch = 396;

// Within a column.
constexpr float kLeft = -168;
// Twice the distance of kLeft from the center, so a text starting at -168 ends at 168 at the
// latest.
constexpr float kTextWidth = 336;
constexpr Point kIcon{-120, -176};
constexpr Point kName{-56, -176};
constexpr float kNameWidth = 228;
constexpr float kPresentLevelY = -100;
constexpr float kNextLevelY = 22;
// The offsets in a level block fit together: with y = -100 the description runs from -82 to -10 at
// most and the line lies at -3, clear of the next heading at 22. A change to one of them has to
// keep that order.
constexpr float kDescriptionBelow = 18;
constexpr float kDescriptionHeight = 72;
constexpr float kLineBelow = 97;
constexpr Point kTopLevel{0, 110};
constexpr Point kRequirement{0, 146};
constexpr Point kPriceBox{-82, 198};
constexpr Point kCoin{-142, 198};
constexpr Point kPriceEnd{-12, 198};
constexpr Point kButton{100, 198};
constexpr Point kLevelUpWords{0, -95};  // Clear of the gold banner in the screen's middle.

// The slot counts from 0: slot 0 is centered at (345, 378) and slot 1 at (741, 378).
Point columnCenter(int slot) {
    return kFirstColumn + Point{slot * kColumnPitch, 0};
}

// "Current level (3 / 10)", what the skill does at that level, and a line.
void addLevel(const Canvas& column, float y, TextId heading, SkillLevel skill, int topLevel) {
    const Game& game = column.game();
    // The format adds only the closing bracket; the opening one has to come from the heading's
    // text in each language.
    column.text(fmt::format("{}{} / {})", game.texts(heading), skill.lv, topLevel), {kLeft, y},
                {.size = 22, .bold = true, .align = Align::Left, .fill = palette::kGreen});
    // A level without a row in the specs still gets its heading and its line, only no description.
    if (const SkillSpec* row = game.data.specs.skillInfo(skill.skill, skill.lv)) {
        const auto description = column.text(row->s_content, {kLeft, y + kDescriptionBelow},
                                             {.size = 21,
                                              .align = Align::Left,
                                              .fill = palette::kCream,
                                              .width = kTextWidth,
                                              .fromTop = true});
        limitHeight(*description, kDescriptionHeight);
    }
    column.image("images/icon/skill_line.png", {0, y + kLineBelow});
}

}  // namespace

void SkillPage::create() {
    const Canvas window = addWindow({.help = HelpTopic::SkillUpgrade, .dim = 0.5F, .frame = ""});
    window.image("images/layer/bg.png", kGround);
    window.image("images/menu/title_skill_inforce.png", kTitle, {.anchor = anchor::kLeft});
    for (int slot = 0; slot < kTrainedSkills; ++slot) {
        window.image("images/layer/win_skill_inforce.png", columnCenter(slot));
    }
    columns_ = window.group();

    // Writes the level caption itself, which is why the list's tiles are created with `.level =
    // false`. The mark tells which heroes have a skill to raise before they are selected.
    const auto decorate = [this](const Canvas& tile, const Hero& hero, int) {
        addCaptionStrip(tile, fmt::format("Lv.{}", hero.u_lev), kTileLevel);
        if (hasSkillToRaise(game_.data.specs, hero)) {
            tile.image("images/icon/mark.png", kTileMark, {.scale = 0.6F});
        }
    };
    list_ = window->add<HeroList>(
        game_, HeroListOptions{.area = kHeroList,
                               .sound = "select",
                               .tile = {.level = false},
                               .onSelect = [this](const Hero& hero) { showSkills(hero); },
                               .decorate = decorate});
    // 0 names no hero, so the first in training order is selected.
    showHeroes(0);
}

// The first hero is selected unless another is named.
void SkillPage::showHeroes(Id selectedUnitIdx) {
    const std::vector<Hero> heroes = trainingOrder(game_.data);
    // Without heroes the list and the columns stay as they are, and front() below is never called
    // on an empty vector.
    if (heroes.empty()) {
        return;
    }
    list_->show(heroes, selectedUnitIdx != 0 ? selectedUnitIdx : heroes.front().unit_idx);
    // The columns follow what the list reports as selected, which may be nothing.
    if (const Hero* hero = list_->selected()) {
        showSkills(*hero);
    }
}

void SkillPage::showSkills(const Hero& hero) {
    columns_->removeChildren();
    for (int slot = 0; slot < kTrainedSkills; ++slot) {
        addColumn(hero, slot);
    }
}

void SkillPage::addColumn(const Hero& hero, int slot) {
    const SkillLevel skill = hero.skills[slot];
    const SkillSpec* present = game_.data.specs.skillInfo(skill.skill, skill.lv);
    // A skill without a spec row leaves its column empty; the other slot is still drawn.
    if (present == nullptr) {
        return;
    }
    const Canvas column = columns_.group(columnCenter(slot), fmt::format("skill{}", slot + 1));
    column.image("images/icon/box_take_item.png", kIcon);
    column.serverImage(fmt::format("skill_{}.png", present->s_skill_img), kIcon);
    column.text(fmt::format("{} Lv. {}", present->s_name, present->s_skill_lv), kName,
                {.size = 26,
                 .bold = true,
                 .align = Align::Left,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kNameWidth});
    addLevel(column, kPresentLevelY, words::kPresentLevel, skill, hero.skill_lv_max);
    // At the top level, say 10 of 10, a picture takes the place of the whole lower half, so there
    // is no button that could ask for level 11.
    if (skill.lv >= hero.skill_lv_max) {
        column.image("images/icon/text_Lv_max.png", kTopLevel);
    } else {
        addNextLevel(column, hero, slot, *present);
    }
}

// The price and the hero level stand in the row of the present level, not of the next.
void SkillPage::addNextLevel(const Canvas& column, const Hero& hero, int slot,
                             const SkillSpec& present) {
    // Only the skill and its level are needed to look up the next row: from present level 3 this
    // block is headed with 4.
    addLevel(column, kNextLevelY, words::kNextLevel,
             {.skill = present.s_skill, .lv = present.s_skill_lv + 1}, hero.skill_lv_max);
    // Red and green follow the same comparison that raise() makes: a hero exactly at the needed
    // level is shown green and may go on.
    column.text(game_.texts(words::kHeroLevelNeeded) + std::to_string(present.s_learn_lv),
                kRequirement,
                {.size = 22,
                 .bold = true,
                 .fill = hero.u_lev < present.s_learn_lv ? palette::kRed : palette::kGreen,
                 .maxWidth = kTextWidth});
    column.image("images/icon/box_friendship_point.png", kPriceBox);
    column.image("images/icon/box_gold.png", kCoin);
    column.text(numberFormat(present.s_gold), kPriceEnd,
                {.size = 24, .bold = true, .align = Align::Right, .name = "price"});
    // The button keeps its own copy of the hero but only a reference to the spec row, so that row
    // must stay in place for as long as the button exists.
    column.labelledButton({.text = words::kRaise}, kButton,
                          [this, hero, slot, &present] { raise(hero, slot, present); },
                          {.name = "raise"});
}

void SkillPage::raise(const Hero& hero, int slot, const SkillSpec& present) {
    // Gold comes first: a player who lacks both gold and hero level is led to the shop and does
    // not see the level notice.
    if (!affordOrOfferShop(game_, scope(), {Currency::Gold, present.s_gold},
                           words::kTooLittleGold)) {
        return;
    }
    if (hero.u_lev < present.s_learn_lv) {
        game_.popups.notice(words::kHeroLevelTooLow);
        return;
    }
    // The answer keeps the id and the slot, not the hero: `hero` belongs to the button's closure,
    // and showHeroes() removes that button while it rebuilds the columns.
    api::setSkillUp(game_, scope(), hero, slot, [this, unit_idx = hero.unit_idx, slot] {
        showHeroes(unit_idx);
        game_.sound.ePlay("Hero_Levelup");
        // Drawn on the page's canvas and not in `columns_`, so selecting another hero does not
        // wipe it out. For slot 0 it starts at (345, 283).
        playRisingBanner(canvas(), "images/icon/text_level_up.png",
                         columnCenter(slot) + kLevelUpWords,
                         {.rise = 40, .time = 800, .ease = Ease::OutElastic, .removeAtEnd = true});
    });
}

}  // namespace brimhold::heroes
