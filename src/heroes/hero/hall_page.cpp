/*
 * Shows the player's heroes as a horizontal strip of cards, with a row of doors to other overlays.
 * create() builds the fixed parts once, while showCards() and showMarks() fill in what depends on
 * the player's data and run again whenever an overlay closes. Both work through handles that
 * create() and addMenu() set, so the strip and the menu must exist before either is called.
 */
#include "heroes/hero/hall_page.h"

#include <fmt/core.h>

#include "common/heroes/skill_info.h"
#include "common/widgets/badges.h"
#include "common/widgets/menu_row.h"
#include "data/player_data.h"
#include "engine/input/touch.h"
#include "heroes/hero/hero_card.h"
#include "heroes/hero/rules.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/sound/sound.h"
#include "shell/tutorial/tutorial.h"
#include "texts/hero_temple_setting2.h"

namespace brimhold::heroes {
namespace {

constexpr Box kStrip = Box::at({20, 135}, {920, 400});
constexpr float kCardPitch = 270;
constexpr Point kTitle{48, 98};
constexpr Point kCaption{480, 136};
constexpr Point kHelpButton{848, 93};
constexpr Point kHomeButton{916, 93};
// Within a card.
constexpr Point kFirstSkill{28, 116};
constexpr float kSkillPitch = 62;
constexpr float kSkillScale = 0.75F;
constexpr float kPressedSkillScale = 0.4F;
constexpr std::string_view kTapSound = "Hero_skilllist";

}  // namespace

void HallPage::create() {
    const Canvas page = canvas();
    page.serverBackground("BG_hero.jpg");
    page.image("images/layer/bg_hero_hall.png", kStrip.center());
    page.image("images/menu/title_hero_hall.png", kTitle, {.anchor = anchor::kLeft});
    page.image("images/menu/title_get_hero.png", kCaption);
    strip_ = page->add<TapList>(
        game_,
        TapListOptions{
            .area = kStrip, .axis = Axis::Horizontal, .pitch = {kCardPitch, 0}, .name = "cards"});
    page.imageButton("images/icon/bg_Btn_1.png", kHelpButton,
                     [this] { helpInfofcn(game_, HelpTopic::HeroHall); });
    page.imageButton("images/icon/bg_Btn_2.png", kHomeButton,
                     [this] { game_.navigation.movePage(route::Base{}, fade(100)); },
                     {.sound = Click::OutClose});
    addMenu();
    showCards();
    showMarks();
    game_.tutorial.check(TutorialArea::HeroHall);
}

// Hiring, training, evolving and the shop all change what the cards and the marks show.
void HallPage::overlayClosed() {
    showCards();
    showMarks();
    game_.tutorial.check(TutorialArea::HeroHall);
}

void HallPage::addMenu() {
    // The route is captured by copy, because the action runs on a later tap, when this call's
    // argument is gone.
    const auto door = [this](std::string_view icon, const Route& route) {
        return MenuEntry{.icon = fmt::format("images/icon/{}.png", icon), .action = [this, route] {
                             game_.navigation.openOverlay(route, slideUp(150));
                         }};
    };
    std::vector<MenuEntry> doors{door("icon_formation", route::PositionUpgrade{}),
                                 door("icon_menu_hero_hire", route::HeroHire{}),
                                 door("icon_menu_skill_inforce", route::SkillUpgrade{})};
    // This door is appended last on purpose: the icons are fetched below by position, so hiring
    // must stay at 1 and skills at 2 whether or not evolution is open to the player.
    if (game_.data.player->heroUpgradeUse) {
        doors.push_back(door("icon_menu_hero_evolve", route::HeroEvolution{}));
    }
    const MenuRow menu = addMenuRow(canvas(), doors);
    const Handle<Image> hire = menu.icons[1];
    const Handle<Image> skills = menu.icons[2];
    game_.tutorial.getTarget("Icon_Hire", hire);
    hireMark_ = addNewMark(menu.group, *hire);
    hireMark_->name = "hire_mark";
    skillMark_ = addNewMark(menu.group, *skills);
    skillMark_->name = "skill_mark";
}

void HallPage::showCards() {
    // Remembered before the strip is emptied and restored at the end, so that a player coming back
    // from an overlay finds the same cards in view.
    const float offset = strip_->offset();
    std::vector<Hero> heroes = game_.data.heroes.all();
    // Ascending by class, then by job. The unit index settles ties, so heroes of the same class
    // and job do not change places between two rebuilds.
    std::ranges::sort(heroes, {}, [](const Hero& hero) {
        return std::tuple(hero.s_class, hero.s_job, hero.unit_idx);
    });
    const PartySlots party = game_.data.formations.party().heroes;
    strip_->clear();

    // Every tap on the strip sounds, also one that opens nothing.
    const Size extent{std::max(kStrip.width(), heroes.size() * kCardPitch), kStrip.height()};
    // Three heroes need 810 and leave the extent at the strip's own width of 920; four need 1080
    // and widen it. The tap area thus covers the whole strip even with few cards or none.
    const Point middle{extent.width / 2, extent.height / 2};
    strip_->onTap(strip_->content().area(middle, extent), [this] { game_.sound.ePlay(kTapSound); });
    if (heroes.empty()) {
        strip_->content().text(text::hero_temple_setting2::kNoHero, middle,
                               {.size = 28, .fill = palette::kCream});
    }
    for (const Hero& hero : heroes) {
        addCard(hero, std::ranges::count(party, hero.unit_idx) > 0);
    }
    strip_->scrollTo(offset);
}

// A slot whose skill is 0 is empty and gets no icon. The slot number, not a running count, sets
// the position, so a skill in the second slot stays there when the first is empty.
void HallPage::addCard(const Hero& hero, bool inParty) {
    const Canvas card = strip_->addCell(fmt::format("card_{}", hero.s_img));
    drawHeroCard(card, hero, inParty);
    for (int slot = 0; slot < kTrainedSkills; ++slot) {
        if (hero.skills[slot].skill != 0) {
            addSkill(card, slot, hero.skills[slot]);
        }
    }
}

void HallPage::addSkill(const Canvas& card, int slot, SkillLevel skill) {
    const auto icon = card.serverImage(
        fmt::format("skill_{}.png", skill.skill), kFirstSkill + Point{slot * kSkillPitch, 0},
        {.scale = kSkillScale, .name = fmt::format("skill{}", slot + 1)});
    // Only the press itself is animated here: the icon drops to 0.4 and springs back to 0.75
    // within half a second. What a tap opens is left to the strip's onTap() below.
    icon->onTouch([this, icon](const Touch& touch) {
        if (touch.began()) {
            // A quick second press finds the first spring still running. Without the cancel, both
            // would go on setting the scale.
            scope().cancelTweens(icon);
            icon->setScale(kPressedSkillScale);
            scope().tween(icon, {.scale = kSkillScale, .time = 500, .ease = Ease::OutElastic});
        }
        return false;
    });
    strip_->onTap(icon, kTapSound, [this, skill] { skillInfo(game_, skill); });
}

// One match is enough to light a mark, and an empty list leaves it hidden. The hire mark goes by
// the normal price, so a kind never lights it on account of rubies.
void HallPage::showMarks() {
    const PlayerData& data = game_.data;
    hireMark_->visible = std::ranges::any_of(
        data.specs.specUnitInfo(), [&](const UnitSpec& kind) { return canHireNow(data, kind); });
    skillMark_->visible = std::ranges::any_of(
        data.heroes.all(), [&](const Hero& hero) { return hasSkillToRaise(data.specs, hero); });
}

}  // namespace brimhold::heroes
