/*
 * Builds the hero detail panel and the story popup that opens from it. addHeroSheet() draws
 * heading, figures and skills from the values it is given, without looking up the player's data,
 * so it serves heroes of other players too. heroInfo2() finds an owned hero, computes its stats,
 * wraps the sheet in a removable group and adds the close and story buttons. heroStory() needs
 * only the hero's kind and reads its texts from the specs.
 */
#include "common/heroes/hero_info.h"

#include <fmt/core.h>

#include "common/heroes/hero_rules.h"
#include "common/heroes/hero_stats.h"
#include "common/heroes/hero_tile.h"
#include "common/heroes/skill_info.h"
#include "core/numbers.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "texts/lib_hero_info.h"

namespace brimhold {
namespace {

constexpr Point kPanelCorner{485, 56};

// From the panel's top left corner. Its picture holds the boxes and the names of the stats.
constexpr Point kClose{440, 36};
constexpr Point kStoryButton{440, 98};
constexpr Point kPortrait{82, 88};
constexpr Point kStars{160, 54};
constexpr Point kName{148, 88};
constexpr float kNameWidth = 255;
constexpr Point kJob{148, 120};
constexpr Point kDamage{436, 186};
// These are right edges, since the figures are aligned right, so longer numbers grow to the left.
constexpr std::array kValueColumns{222.0F, 436.0F};
constexpr float kFirstValueRow = 232;
constexpr float kValueRowPitch = 46;
constexpr float kValueWidth = 90;
constexpr Point kFirstSkill{182, 494};
constexpr float kSkillPitch = 110;
// Slots 0 and 1 are drawn, at x 182 and 292. addHeroSheet() indexes `skills` by slot, so raising
// this needs as many entries there and room in the panel.
constexpr int kShownSkills = 2;

// Column by column.
constexpr std::array<std::array<double HeroStats::*, 4>, 2> kValues{{
    {&HeroStats::def, &HeroStats::hp, &HeroStats::mp, &HeroStats::acp},
    {&HeroStats::cri, &HeroStats::fatal, &HeroStats::hit, &HeroStats::dodge},
}};

// From the middle of the story's window.
constexpr Point kStoryTitle{0, -150};
constexpr float kStoryTitleWidth = 330;
constexpr Box kStoryView = Box::around({0, 52}, {316, 310});
// Leaves 10 on either side within the view, which is 316 wide.
constexpr float kStoryWidth = 296;

// The tile serves as a bare portrait here: level and stars are switched off because the heading
// draws its own, larger and beside it. The party frame is off as well, so `isbattle` has no effect
// on this panel.
void addHeading(const Canvas& panel, const Hero& hero, std::span<const TextId> jobNames) {
    addHeroTile(panel, hero, kPortrait,
                {.showParty = false, .level = false, .stars = false, .name = "portrait"});
    addClassStars(panel, hero.s_class, kStars, {.align = Align::Left});
    panel.text(fmt::format("{}  Lv. {}", hero.s_name, hero.u_lev), kName,
               {.size = 22,
                .bold = true,
                .align = Align::Left,
                .fill = palette::kGoldGradient,
                .maxWidth = kNameWidth});
    panel.text(panel.game().texts.nth(jobNames, codeOf(hero.s_job)), kJob,
               {.size = 22, .align = Align::Left, .fill = palette::kCream});
}

// The stat names are part of the panel's picture, so the order in `kValues` has to match it. The
// rows of both columns stand at y 232, 278, 324 and 370; the first column, for example, shows def,
// hp, mp and acp from top to bottom.
void addStats(const Canvas& panel, const HeroStats& stats) {
    panel.text(damageRangeText(stats), kDamage,
               {.size = 20, .bold = true, .align = Align::Right, .name = "damage"});
    for (std::size_t column = 0; column < kValues.size(); ++column) {
        Point at{kValueColumns[column], kFirstValueRow};
        for (const auto value : kValues[column]) {
            panel.text(numberText(stats.*value), at,
                       {.size = 22, .bold = true, .align = Align::Right, .maxWidth = kValueWidth});
            at.y += kValueRowPitch;
        }
    }
}

}  // namespace

// `jobNames` comes from the caller, so a screen can use its own wording for the jobs. The returned
// group is positioned at the panel's corner, and whatever the caller adds to it counts from there.
Canvas addHeroSheet(const Canvas& parent, const Hero& hero, const HeroStats& stats,
                    std::span<const TextId> jobNames) {
    Canvas panel = parent.group(kPanelCorner);
    panel.image("images/layer/win_hero_detail.png", {},
                {.anchor = anchor::kTopLeft, .swallow = true});
    addHeading(panel, hero, jobNames);
    addStats(panel, stats);
    for (int slot = 0; slot < kShownSkills; ++slot) {
        addSkillIcon(panel, hero.skills[slot], kFirstSkill + Point{slot * kSkillPitch, 0});
    }
    return panel;
}

Canvas heroInfo2(const Canvas& parent, Id unit_idx) {
    Game& game = parent.game();
    // Comes before the lookup because find() yields a copy, which would otherwise carry the old
    // flags. The flags are refreshed even when the hero turns out not to be owned.
    refreshBattleFlags(game.data);
    const std::optional<Hero> hero = game.data.heroes.find(unit_idx);
    if (!hero) {
        return {};
    }
    const Canvas view = parent.group({}, "hero_detail");
    // The button and the back key share this one action. It holds the view itself by value, since
    // the local variables are gone by the time it runs.
    const Action close = [view] { view->remove(); };
    game.backKey.reserve(view, close);

    const Canvas panel =
        addHeroSheet(view, *hero, heroStats(game.data, *hero), text::lib_hero_info::kJobArr);
    panel.imageButton("images/icon/button_close.png", kClose, close, {.sound = Click::Out});
    // Captures the kind's number and not the hero, which is a local copy that ends with this
    // function. The story is added to `view`, not to the panel.
    panel.imageButton("images/icon/button_info2.png", kStoryButton,
                      [view, kind = hero->u_idx] { heroStory(view, kind); }, {.name = "story"});
    return view;
}

Handle<Modal> heroStory(const Canvas& parent, int s_idx) {
    Game& game = parent.game();
    const UnitSpec* kind = game.data.specs.getSpecUnit(s_idx);
    // A kind that the specs don't know opens no popup, and the caller gets an empty handle.
    if (kind == nullptr) {
        return {};
    }
    const auto popup =
        parent->add<Modal>(game, ModalOptions{.frame = "images/layer/popup_hero_info.png",
                                              .closeButton = true,
                                              .closeOnTapOutside = true,
                                              .dim = 0.5F,
                                              .name = "hero_story"});
    const Canvas window = popup->window();
    window.text(kind->s_full_name, kStoryTitle,
                {.size = 30,
                 .bold = true,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kStoryTitleWidth,
                 .outline = 2,
                 .name = "title"});
    // The text goes into the scroll view's content, so a long story can be scrolled while the
    // title stays in place. Its x of 158 is the middle of the view's width.
    const Canvas story = window.on(window.scrollView({.area = kStoryView})->content());
    story.text(kind->s_desc, {kStoryView.width() / 2, 0},
               {.size = 17 / game.texts.scale(),
                .fill = palette::kCream,
                .width = kStoryWidth,
                .fixedAlign = true,
                .fromTop = true});
    return popup;
}

}  // namespace brimhold
