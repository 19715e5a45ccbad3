/*
 * Builds the inventory window and keeps its parts in step with the hero selected in the list. The
 * list holds the selection; showHero copies its unit_idx to shownHero_ and draws that hero in the
 * panel, while the bag is told of its wearer separately. A tap on an item, worn or in the bag,
 * leads to openDetail, whose layer is given actions_. In create the list must come before the bag
 * and before showHero, because hero() reads it.
 */
#include "items/inventory/inventory_page.h"

#include "common/heroes/hero_info.h"
#include "common/heroes/hero_rules.h"
#include "data/player_data.h"
#include "items/inventory/level_picker.h"
#include "shell/build.h"
#include "shell/navigation/navigation.h"
#include "shell/sound/sound.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold::items {
namespace {

constexpr Box kHeroList{30, 132, 146, 608};
constexpr float kHeroPitch = 105;
constexpr Point kHeroPanel{320, 370};
constexpr Point kLevelPicker{262, 98};
constexpr Millis kHeroScrollTime = 500;
constexpr Millis kCloseTime = 500;

constexpr int kStartingHero = 1;

std::vector<Hero> listedHeroes(Game& game) {
    refreshBattleFlags(game.data);
    std::vector<Hero> heroes = game.data.heroes.all();
    if (game.tutorial.onlyStartingHero()) {
        // Here a hero is told by u_idx, not by the unit_idx that the selection uses.
        std::erase_if(heroes, [](const Hero& hero) { return hero.u_idx != kStartingHero; });
    }
    sortPartyFirst(heroes);
    return heroes;
}

}  // namespace

InventoryPage::InventoryPage(Game& game, const route::Inventory2& route)
    : Page(game),
      start_(route.itemUp.value_or(route::InventoryPlace{})),
      actions_(game, scope(), *this) {}

void InventoryPage::create() {
    const Canvas window = addWindow({.titleImage = "images/menu/title_inventory.png",
                                     .help = HelpTopic::Inventory,
                                     .onClose = [this] { close(); },
                                     .dim = 0.5F});
    heroPanel_ = window->add<HeroPanel>(
        game_, kHeroPanel, [this] { openHeroInfo(); },
        [this](const Item& item) { openDetail(item); });
    addHeroList(window);
    bag_ = window->add<BagPanel>(game_, hero(), [this](const Item& item) {
        openDetail(item);
        game_.tutorial.goNext("Icon_InvenSlot01");
    });
    if (!game_.build.gameReal) {
        window->add<LevelPicker>(game_, kLevelPicker, [this](int level) {
            // shownHero_ is read when Apply is pressed, so the level goes to the hero selected by
            // then.
            api::setHeroLevel(game_, scope(), shownHero_, level);
        });
    }
    details_ = canvas()->add<DetailLayer>(game_, actions_);

    showHero();
    game_.tutorial.check(TutorialArea::Inventory);
}

void InventoryPage::addHeroList(const Canvas& window) {
    heroList_ = window->add<HeroList>(
        game_, HeroListOptions{.area = kHeroList,
                               .pitch = kHeroPitch,
                               .tolerance = Size{10, 10},
                               .onSelect = [this](const Hero& hero) { heroTapped(hero); }});
    std::vector<Hero> heroes = listedHeroes(game_);
    if (heroes.empty()) {
        return;
    }
    // charNum counts from 1 and is clamped to the list: with 4 heroes, 9 becomes 4 and picks index
    // 3, and 0 becomes 1 and picks index 0. An empty list has returned above, since clamp needs an
    // upper bound of at least 1. The id is read before the vector is moved away.
    const Id selected = heroes[std::clamp<int>(start_.charNum, 1, std::ssize(heroes)) - 1].unit_idx;
    heroList_->show(std::move(heroes), selected);
    heroList_->list()->view()->scrollTo(start_.position, kHeroScrollTime);
}

route::InventoryPlace InventoryPage::place() const {
    // A positive offset is stored as 0; charNum counts from 1, as addHeroList expects.
    return {.position = std::min(heroList_->list()->offset(), 0.0F),
            .charNum = heroList_->selectedIndex() + 1};
}

void InventoryPage::heroTapped(const Hero& tapped) {
    if (tapped.unit_idx == shownHero_) {
        return;
    }
    game_.sound.ePlay("select");
    showHero();
    bag_->setWearer(tapped);
    // openHeroInfo does nothing while an info is open, so the old one must go before the new
    // hero's can come.
    if (heroInfo_) {
        closeHeroInfo();
        openHeroInfo();
    }
}

void InventoryPage::showHero() {
    if (const Hero* selected = hero()) {
        shownHero_ = selected->unit_idx;
        heroPanel_->show(*selected);
    }
}

void InventoryPage::refresh() {
    showHero();
    bag_->refresh();
}

void InventoryPage::openHeroInfo() {
    if (!heroInfo_) {
        heroInfo_ = heroInfo2(canvas(), shownHero_);
    }
}

void InventoryPage::openDetail(const Item& item) {
    details_->toFront();
    details_->open(item, hero());
}

void InventoryPage::close() {
    game_.data.items.clearNewMarks();
    game_.tutorial.goNext("close_button");
    game_.navigation.hideOver(kCloseTime);
}

}  // namespace brimhold::items
