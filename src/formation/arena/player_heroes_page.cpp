/*
 * Shows another player's heroes, one at a time, beside a list of them. create() asks for the
 * player through arenaInvenInit(), and the reply goes to show(), which keeps it in player_, builds
 * the frame and selects the first hero. After that, taps in the list and stepSelection() both end
 * in select(), which redraws panels_ with the figure, the worn items and the sheet. list_ stays
 * unset until a reply with at least one listed hero has arrived. The item card lies outside
 * panels_, in card_, and has to be removed separately.
 */
#include "formation/arena/player_heroes_page.h"

#include <fmt/core.h>

#include "common/flows/start_battle.h"
#include "common/heroes/hero_info.h"
#include "common/heroes/hero_list.h"
#include "common/heroes/hero_rules.h"
#include "common/heroes/hero_stats.h"
#include "common/items/item_detail.h"
#include "common/items/item_tile.h"
#include "data/player_data.h"
#include "data/stats/combat_stats.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/guild.h"
#include "texts/arena_inventory.h"

namespace brimhold::formation {
namespace {

namespace words = text::arena_inventory;

constexpr Point kGround{480, 342};
constexpr Box kList = Box::at({4, 60}, {112, 560});
constexpr Point kHeroPanel{300, 340};
constexpr Point kNameBar{480, 26};
constexpr float kPlayerNameWidth = 300;
constexpr Point kClose{925, 92};

constexpr Point kSlotsCenter{300, 316};
// From that centre, by EquipSlot from Weapon on.
constexpr std::array<Point, 8> kSlots{
    {{-108, -42}, {106, -42}, {0, 0}, {0, -155}, {-108, 70}, {106, 70}, {106, -155}, {-108, -155}}};
constexpr Size kSlotArea{90, 90};
// The card covers the hero's sheet to the edge, so that no second frame shows around it.
constexpr Point kItemCardOverSheet = kItemCardToRight + Point{2, -4};

constexpr Point kFigureBottom{300, 460};
// This figure's picture has more room below its feet.
constexpr std::string_view kLowFigure = "P_W4";
constexpr float kLowFigureDrop = 40;
constexpr Point kHeroName{300, 516};
constexpr float kHeroNameWidth = 300;
constexpr Point kExperienceBar{300, 552};

// The list follows the selection from this card on, counted from 0.
constexpr int kFirstFollowedCard = 3;
constexpr float kScrollPerCard = 100;
constexpr float kTapScrollLead = 130;
constexpr float kStepScrollLead = 200;
constexpr Millis kScrollTime = 150;
constexpr Millis kCloseTime = 500;
constexpr Millis kHallSlide = 101;
constexpr Millis kGiveUpTime = 300;

// With the values of their kinds. A hero of a kind that the game data lacks is left out.
std::vector<Hero> listedHeroes(const Specs& specs, const std::vector<Hero>& received) {
    std::vector<Hero> heroes;
    // Each hero is taken by value, because it is changed and then moved into the result while the
    // received list stays as it was.
    for (Hero hero : received) {
        if (const UnitSpec* kind = specs.getSpecUnit(hero.u_idx)) {
            growFromSpec(hero, *kind);
            hero.s_class = kind->s_class;
            heroes.push_back(std::move(hero));
        }
    }
    // This order also decides which hero the page opens with, as show() selects the front one.
    sortPartyFirst(heroes);
    return heroes;
}

void addFigure(const Canvas& panel, const Hero& hero) {
    // The y axis runs downwards, so the low figure's bottom edge moves from 460 to 500, while the
    // name at 516 stays put.
    const Point drop{0, hero.s_img == kLowFigure ? kLowFigureDrop : 0};
    panel.serverImage(hero.s_img + "_1.png", kFigureBottom + drop, {.anchor = anchor::kBottom});
    panel.text(fmt::format("{} Lv. {}", hero.s_name, hero.u_lev), kHeroName,
               {.size = 22,
                .bold = true,
                .fill = palette::kCream,
                .maxWidth = kHeroNameWidth,
                .outline = 2,
                .name = "hero_name"});
    panel.image("images/icon/bar_exp_inventory_02.png", kExperienceBar);
    panel.image("images/icon/bar_exp_inventory.png", kExperienceBar);
}

}  // namespace

PlayerHeroesPage::PlayerHeroesPage(Game& game, route::ArenaInventory params)
    : Page(game), params_(std::move(params)) {}

void PlayerHeroesPage::create() {
    // Either an index or a user id is enough to ask for a player. With neither, no request goes
    // out and the page stays without a frame.
    if (!params_.idx && params_.user_id.empty()) {
        game_.popups.notice(words::kNoPlayer);
        return;
    }
    arenaInvenInit(game_, scope(), {.user_index = params_.idx, .p_user_id = params_.user_id},
                   {[this](const ForeignHeroes& player) { show(player); },
                    {.wayOn = [this] { close(kGiveUpTime); }}});
}

void PlayerHeroesPage::enter() {
    if (!params_.guildType.empty()) {
        game_.backKey.leaveBy(view(), [this] { close(kCloseTime); });
    }
}

// The time counts only for a page opened from outside the guild; the guild halls slide in with
// kHallSlide instead. A guildType other than "master" that is not empty leads to the normal hall.
void PlayerHeroesPage::close(Millis time) {
    if (params_.guildType.empty()) {
        game_.navigation.hideOver(time);
    } else if (params_.guildType == "master") {
        game_.navigation.openOverlay(route::GuildMaster{}, slideUp(kHallSlide));
    } else {
        game_.navigation.openOverlay(route::GuildNormal{}, slideUp(kHallSlide));
    }
}

void PlayerHeroesPage::show(const ForeignHeroes& player) {
    player_ = player;
    player_.unit = listedHeroes(game_.data.specs, player.unit);
    // This has to come before the frame and the selection, since front() on an empty list is
    // undefined. It also keeps the rule that a set list_ means at least one hero.
    if (player_.unit.empty()) {
        close(kGiveUpTime);
        game_.popups.notice(words::kNoHeroes);
        return;
    }
    // The order matters: addFrame() creates list_ and panels_, the list must hold the heroes
    // before one can be selected, and select() uses both handles.
    addFrame();
    list_->show(player_.unit);
    select(player_.unit.front(), kTapScrollLead);
}

void PlayerHeroesPage::addFrame() {
    canvas().dim(0.5F);
    canvas().image("images/layer/bg.png", kGround);
    list_ = canvas()->add<HeroList>(
        game_,
        HeroListOptions{.area = kList, .sound = "Menu_o", .onSelect = [this](const Hero& hero) {
                            select(hero, kTapScrollLead);
                        }});
    canvas().image("images/layer/bg_s.png", kHeroPanel);
    canvas().image("images/layer/win_hero_info.png", kSlotsCenter);
    // The group is made here, between the slot picture and the name bar, so what select() later
    // puts into it keeps that place among the layers.
    panels_ = canvas().group();
    canvas().image("images/layer/bar_top_name_02.png", kNameBar);
    canvas().text(player_.personal.p_username, kNameBar,
                  {.size = 24,
                   .bold = true,
                   .maxWidth = kPlayerNameWidth,
                   .systemFont = true,
                   .name = "player_name"});
    canvas().imageButton("images/icon/button_close.png", kClose, [this] { close(kCloseTime); },
                         {.sound = Click::Out, .name = "close"});
}

// Makes a hero the current one and rebuilds what depends on it. The list has to be told first,
// because the scroll below is worked out from its selectedIndex().
void PlayerHeroesPage::select(const Hero& hero, float scrollLead) {
    list_->select(hero.unit_idx);
    const auto beyond = static_cast<float>(list_->selectedIndex() - kFirstFollowedCard);
    // Card 2 gives -1 beyond, so the list goes to its top. Card 5 gives 2 beyond: a tap scrolls to
    // -(100 * 2 + 130) = -330, a step to -(100 * 2 + 200) = -400.
    list_->list()->view()->scrollTo(beyond < 0 ? 0 : -(kScrollPerCard * beyond + scrollLead),
                                    kScrollTime);

    // An open card shows an item of the hero selected before, and clearing panels_ would not take
    // it away.
    card_.remove();
    panels_->removeChildren();
    addFigure(panels_, hero);
    addWornItems(hero);
    const Specs& specs = game_.data.specs;
    // The items come from player_, not from the viewer's own data, and the evolution bonus from
    // this hero's job and build-up level.
    const HeroStats stats =
        heroStats(hero, itemStatSetting(specs, player_.item, hero.unit_idx),
                  evolutionBonus(specs, hero.s_job, hero.u_buildup_lv), StatRule::Foreign);
    addHeroSheet(panels_, hero, stats, words::kShort);
}

void PlayerHeroesPage::addWornItems(const Hero& hero) {
    for (const Item& item : player_.item) {
        const int slot = codeOf(item.item_put_type);
        // Items of the other heroes are in the same list, so the owner is compared first. The slot
        // code counts from 1: codes 1 to 8 pass and read kSlots[0] to kSlots[7], while 0 or 9
        // would read outside the array.
        if (item.unit_index != hero.unit_idx || item.item_type != ItemType::Equipment || slot < 1 ||
            slot > std::ssize(kSlots)) {
            continue;
        }
        // Slot 1 lands at {300 - 108, 316 - 42} = {192, 274}.
        const Point at = kSlotsCenter + kSlots[slot - 1];
        showItem(panels_, item, at - kItemTileCenter,
                 {.jewelRows = player_.item, .newBadge = false});
        // The item is captured by value, because the tap comes long after this loop has ended.
        panels_.button(panels_.area(at, kSlotArea), [this, item] { openItemCard(item); },
                       {.bounce = false, .name = fmt::format("worn_{}", slot)});
    }
}

// Takes the item by value, so that clearing its base values leaves player_.item untouched for the
// stats and for the next opening.
void PlayerHeroesPage::openItemCard(Item item) {
    // Without these the card shows no line of base values.
    item.b_min = item.b_max = item.b_def = 0;
    // A tap on another slot while a card is open replaces that card instead of laying a second one
    // over it.
    card_.remove();
    card_ = itemDetailView(canvas(), item,
                           {.jewelRows = player_.item,
                            .onClose = [this] { card_.remove(); },
                            .closeButton = {.sound = Click::Out, .name = "close_card"}});
    card_->moveBy(kItemCardOverSheet);
}

// Does nothing before the heroes have arrived. With three heroes and the last one selected, a step
// of 1 gives clamp(3, 0, 2) = 2, so the same hero is selected again. The upper bound cannot fall
// below 0, as list_ is set only for a list that holds heroes.
void PlayerHeroesPage::stepSelection(int step) {
    if (list_) {
        const int last = static_cast<int>(player_.unit.size()) - 1;
        select(player_.unit[std::clamp(list_->selectedIndex() + step, 0, last)], kStepScrollLead);
    }
}

void PlayerHeroesPage::startPractice() {
    // The battle needs the player's index, so a page opened by user id alone starts nothing.
    if (params_.idx) {
        startBattle(game_, scope(),
                    PracticeStart{*params_.idx, player_.personal.p_username, params_.bfriends});
    }
}

}  // namespace brimhold::formation
