/*
 * Draws the exploration page and carries out what the player taps on it. create() asks the api for
 * friends' places and the player's exploration level; build() keeps the reply, makes the window
 * and its two tabs, and hands over to refresh(), which reads the heroes and calls drawTab(). What
 * a tab shows hangs from content_, which drawTab() empties and fills again, while the window and
 * the tab bar stay. Sending a hero and claiming finds both lead to refresh(), so that the heroes
 * are read afresh; a level-up only needs drawTab().
 */
#include "social/exploration/exploration_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/heroes/hero_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/popups/banners.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "shell/tutorial/tutorial.h"
#include "social/exploration/popups.h"
#include "texts/inquiry.h"

namespace brimhold::social {
namespace {

namespace words = text::inquiry;

// Centred on 480, 373 and 876 by 459 in size, so it spans x 42 to 918 and y 143.5 to 602.5. The
// frame picture, the empty message and both lists are placed by it.
constexpr Box kBody = Box::around({480, 373}, {876, 459});
constexpr Point kPlacesTab{520, 105};
constexpr Point kOwnTab{700, 105};
constexpr Millis kShopSlide = 200;

// A place's card, from its middle.
constexpr Size kCardPitch{430, 112};
constexpr Point kAvatar{-160, 0};
constexpr Point kPlaceName{-110, -27};
constexpr Point kPlaceLevel{-160, 32};
constexpr Point kPlaceExp{-96, 22};
constexpr Point kPlacePoints{10, 22};
constexpr Point kPlaceAction{136, 0};

// The panel of the player's own level.
constexpr Point kPanel{206, 373};
constexpr Point kLevel{206, 184};
constexpr Point kYields{152, 270};
constexpr float kYieldPitch = 43;
constexpr Point kLevelUpButton{206, 516};
constexpr Point kLevelUpPrice{206, 564};

// A hero's row, from its middle.
constexpr Box kHeroList{362, kBody.top + 3, kBody.right, kBody.bottom - 3};
// The width is 0 because the rows stand in a single lane, with no second column to space.
constexpr Size kHeroPitch{0, 112};
constexpr Point kHeroTile{-208, 0};
constexpr float kHeroTextX = -148;
constexpr Point kHeroAction{186, 0};
constexpr Point kSuccessSign{56, 0};

}  // namespace

ExplorationPage::ExplorationPage(Game& game)
    : Page(game), lastSwitch_(game.serverClock.t()), countdowns_(game, scope()) {}

void ExplorationPage::create() {
    // After a refusal the empty window still has its close button.
    api::friendList(
        game_, scope(),
        {[this](const PlacesReply& reply) { build(reply); }, {.wayOn = [this] { addFrame(); }}});
}

void ExplorationPage::enter() {
    game_.tutorial.check(TutorialArea::Exploration);
}

void ExplorationPage::addFrame() {
    window_ =
        addWindow({.titleImage = "images/menu/title_inquiry.png", .help = HelpTopic::Exploration});
    window_.image("images/layer/win_in.png", kBody.center());
}

void ExplorationPage::build(const PlacesReply& reply) {
    explorations_ = {.places = reply.friendList, .visited = reply.inquiry_friend};
    level_ = reply.myInquiry;
    nextLevel_ = reply.nextLevelInfo;

    addFrame();
    tabs_ = window_->add<TabBar<Tab>>(game_, [this](Tab tab) { switchTo(tab); });
    addTabButton(Tab::Places, words::kFriendsLands, kPlacesTab);
    addTabButton(Tab::Own, words::kMyExplorers, kOwnTab);
    content_ = window_.group({}, "content");
    // Comes last: drawing needs tabs_ and content_ and shows level_, so they must be set by now.
    // explorations_ has no heroes yet; refresh() puts them in.
    refresh();
}

void ExplorationPage::addTabButton(Tab tab, TextId label, Point at) {
    const auto face = [label](const Canvas& look, bool open) {
        look.labelledButton(
            {.face = open ? "button_battle_result_green" : "button_battle_result_grey",
             .text = label,
             .size = 20},
            {});
    };
    tabs_->addTab(tab, at, face, fmt::format("tab_{}", codeOf(tab) + 1));
}

// Lets through one switch per second of the server clock. The exchange stores the present second
// and yields the one before: after a switch at second 100, a tap still in 100 finds them equal and
// does nothing, while a tap in 101 redraws. The second in which the page was constructed counts as
// a switch too.
void ExplorationPage::switchTo(Tab tab) {
    const ServerSeconds now = game_.serverClock.t();
    if (std::exchange(lastSwitch_, now) != now) {
        tab_ = tab;
        drawTab();
    }
}

// The sort is given the present time, so its order holds for the moment of the refresh. A
// countdown that runs out later changes its own row and leaves the order alone.
void ExplorationPage::refresh() {
    explorations_.heroes = game_.data.heroes.all();
    explorations_.sort(game_.serverClock.t());
    drawTab();
}

// Called alone when only the tab or the level has changed; the heroes and their order then stay as
// the last refresh() left them. Removing the children takes the old list with them, so addList()
// must run again before a cell is added.
void ExplorationPage::drawTab() {
    tabs_->markOpen(tab_);
    content_->removeChildren();
    if (tab_ == Tab::Places) {
        drawPlaces();
    } else {
        drawOwn();
    }
}

void ExplorationPage::addList(Box area, Size pitch, int lanes) {
    list_ = content_->add<TapList>(game_, TapListOptions{.area = area,
                                                         .pitch = pitch,
                                                         .lanes = lanes,
                                                         .padding = 3,
                                                         .tolerance = Size{10, 10},
                                                         .scrollBar = true});
}

void ExplorationPage::drawPlaces() {
    if (explorations_.places.empty()) {
        content_.text(
            words::kNoFriends, kBody.center(),
            {.size = 30, .bold = true, .fill = palette::kCream, .width = 760, .fixedAlign = true});
        return;
    }
    // Shares the height of the heroes' list but starts at the body's left edge, as no panel stands
    // beside it. Two cards of 430 take 860 of the 876 available.
    addList({kBody.left, kHeroList.top, kBody.right, kHeroList.bottom}, kCardPitch, 2);
    for (const Place& place : explorations_.places) {
        addPlace(place);
    }
}

void ExplorationPage::addPlace(const Place& place) {
    const Canvas card = list_->addCell();
    card.image("images/layer/box_friends.png");
    card.image("images/icon/icon_nt_c2.png", kAvatar);
    card.text(fmt::format("Lv.{}", place.i_lv), kPlaceLevel,
              {.size = 18, .bold = true, .fill = palette::kGold, .outline = 2});
    card.text(place.p_username, kPlaceName,
              {.size = 22,
               .bold = true,
               .align = Align::Left,
               .fill = palette::kCream,
               .maxWidth = 172,
               .systemFont = true});
    addFigure(card, "images/icon/icon_exp2.png", numberFormat(place.i_exp), kPlaceExp, 17);
    addFigure(card, "images/icon/friendship.png", place.i_point, kPlacePoints, 17);

    // Finished and Exploring both need the hero who is at this place, so explorerOf() must yield
    // one whenever stateOf() gives either of them.
    switch (explorations_.stateOf(place, game_.serverClock.t())) {
        case PlaceState::Finished:
            addRewardButton(card, *explorations_.explorerOf(place), kPlaceAction);
            break;
        case PlaceState::Exploring:
            addCountdown(card, *explorations_.explorerOf(place), kPlaceAction);
            break;
        case PlaceState::Visited:
            card.image("images/icon/text_explore_impossible.png", kPlaceAction);
            break;
        case PlaceState::Free:
            // The tap keeps its own copy of the place, so it does not depend on the list in
            // explorations_, which refresh() sorts again.
            arm(card.labelledButton({.text = words::kExplore}, kPlaceAction), "explore",
                [this, place] { chooseHero(place); });
            break;
    }
}

void ExplorationPage::drawOwn() {
    addLevelPanel();
    addList(kHeroList, kHeroPitch, 1);
    for (const Hero& hero : explorations_.heroes) {
        addHeroRow(hero);
    }
}

void ExplorationPage::addLevelPanel() {
    content_.image("images/layer/bg_explore.png", kPanel);
    content_.text(
        fmt::format("LV.{}", level_.i_lv), kLevel,
        {.size = 44, .bold = true, .fill = palette::kGoldGradient, .outline = 3, .name = "level"});
    addYields(content_, level_, kYields, kYieldPitch);
    // These two fixed lines go on below the three of addYields(): with a pitch of 43 from y 270,
    // those stand at 270, 313 and 356, and these at 399 and 442.
    addFigure(content_, "images/icon/icon_explore_jewel.png", "Lv.1~3",
              kYields + Point{0, 3 * kYieldPitch});
    addFigure(content_, "images/icon/icon_clock.png", "2 : 00",
              kYields + Point{0, 4 * kYieldPitch});

    content_.labelledButton({.face = "button_157x43_green", .text = words::kLevelUp},
                            kLevelUpButton, [this] { offerLevelUp(); }, {.name = "level_up"});
    addLevelPrice(content_, level_, kLevelUpPrice);
}

void ExplorationPage::addHeroRow(const Hero& hero) {
    const Canvas row = list_->addCell();
    row.image("images/layer/box_hero.png");
    addHeroTile(row, hero, kHeroTile, {.showParty = false, .level = false, .stars = false});
    row.text(
        hero.s_name, {kHeroTextX, -20},
        {.size = 22, .bold = true, .align = Align::Left, .fill = palette::kCream, .maxWidth = 150});
    row.text(fmt::format("Lv.{}", hero.u_lev), {kHeroTextX, 18},
             {.size = 20, .align = Align::Left, .fill = palette::kGold});

    // A finished row shows the sign at once. For a hero still away it is handed to addCountdown()
    // and appears when the clock runs out.
    const auto addSuccessSign = [row] {
        row.image("images/menu/text_explore_sucess.png", kSuccessSign);
    };
    switch (stateOf(hero, game_.serverClock.t())) {
        case HeroState::AtHome:
            // Nothing to tap here: a hero at home is sent off from a place's card on the other
            // tab.
            row.image("images/menu/text_stand_by.png", kHeroAction);
            break;
        case HeroState::Finished:
            addSuccessSign();
            addRewardButton(row, hero, kHeroAction);
            break;
        case HeroState::Exploring:
            addCountdown(row, hero, kHeroAction, addSuccessSign);
            break;
    }
}

// The hero is captured by value, as at drawing time; claim() compares that level with the new one.
void ExplorationPage::addRewardButton(const Canvas& row, const Hero& hero, Point at) {
    arm(row.labelledButton({.face = "button_127x43_yellow", .text = words::kClaim}, at), "claim",
        [this, hero] { claim(hero); });
}

// Sign, clock and time share one group, so a single remove() clears them when the time is up. The
// button then takes the same spot without a redraw of the tab. onReturn runs last and may be
// empty, as it is for the places' cards.
void ExplorationPage::addCountdown(const Canvas& row, const Hero& hero, Point at, Action onReturn) {
    const Canvas away = row.group(at, "away");
    away.image("images/menu/text_explore_ing.png", {0, -18});
    away.image("images/icon/icon_clock.png", {-46, 18});
    const auto returned = [this, row, away, hero, at, onReturn = std::move(onReturn)] {
        away->remove();
        arm(row.image("images/button/button_reward_receive.png", at), "claim",
            [this, hero] { claim(hero); });
        if (onReturn) {
            onReturn();
        }
    };
    countdowns_.add({.end = hero.inquiry_finish,
                     .label = away.text({}, {-26, 18},
                                        {.size = 20,
                                         .bold = true,
                                         .align = Align::Left,
                                         .fill = palette::kCream,
                                         .outline = 1.5F}),
                     .format = explorationTime,
                     .onExpiry = returned});
}

// Taps are registered with the list and not with the button itself, so addList() must have run for
// the present tab first.
void ExplorationPage::arm(const Handle<Node>& button, std::string name, Action action) {
    button->name = std::move(name);
    list_->onTap(button, "Menu_o", std::move(action));
}

// Looks at the game's present heroes and not at those kept by refresh(). The empty case must stop
// here, because openHeroChoice() takes the first hero as its starting choice.
void ExplorationPage::chooseHero(const Place& place) {
    const std::vector<Hero> ready = heroesAtHome(game_.data.heroes.all());
    if (ready.empty()) {
        game_.popups.notice(words::kNoHeroAtHome);
        return;
    }
    openHeroChoice(game_, ready,
                   [this, owner = place.m_user_index](Id unit_idx) { send(owner, unit_idx); });
}

void ExplorationPage::send(Id f_user_index, Id unit_idx) {
    // An id of 0 stands for no hero, and no request goes out for it.
    if (unit_idx == 0) {
        game_.popups.notice(words::kChooseAHero);
        return;
    }
    api::goInquiry(game_, scope(), f_user_index, unit_idx, [this](const DepartureReply& reply) {
        // Stored before refresh(), so that the cards are drawn from the new visits and not the old
        // ones.
        explorations_.visited = reply.inquiry_friend;
        refresh();
        view()->insert(*completeMsg(game_, Success::ExplorationStarted));
    });
}

// A full bag stops the claim before any request is made. After the reply the hero is looked up
// again and compared with the captured copy: drawn at level 9 and now at 10 means a level gained.
// If the lookup finds nothing, the copy stands in, the levels are equal and no banner plays.
void ExplorationPage::claim(const Hero& hero) {
    if (game_.data.items.isBagFull()) {
        game_.popups.notice(words::kBagFull);
        return;
    }
    api::compensation(game_, scope(), hero.unit_idx, [this, hero](const FindsReply& reply) {
        const Hero back = game_.data.heroes.find(hero.unit_idx).value_or(hero);
        openFinds(game_, back, reply.dropItem, back.u_lev > hero.u_lev, [this] { refresh(); });
    });
}

// The top level is ruled out first, so no price is asked there. Otherwise the popup opens only if
// affordOrOfferShop() returns true for the gold in i_upgrade, the same price that the panel and
// the popup show.
void ExplorationPage::offerLevelUp() {
    if (level_.i_lv >= kTopExplorationLevel) {
        game_.popups.notice(words::kTopLevel);
        return;
    }
    const std::array shortOfGold{words::kNotEnoughGold, words::kGoMarket};
    if (affordOrOfferShop(game_, scope(), {Currency::Gold, level_.i_upgrade}, shortOfGold,
                          kShopSlide)) {
        levelUpPopup_ = openLevelUp(game_, level_, nextLevel_, [this] { levelUp(); });
    }
}

// The popup is still open while the request is under way, so the success and the refusal callback
// each remove it.
void ExplorationPage::levelUp() {
    const auto raised = [this](const LevelUpReply& reply) {
        levelUpPopup_.remove();
        // Both levels are replaced before anything is shown again: the panel draws level_, and the
        // next offer sets it against nextLevel_.
        level_ = *reply.inquiry;
        nextLevel_ = reply.nextLevelInfo;
        drawTab();
        // Hangs from the page's own canvas and not from content_, which each drawTab() empties.
        playLevelUp(canvas(), scope(), kContentCenter + Point{50, 0}, 1, 100, 700);
    };
    const auto refused = [this](const std::string& msg) {
        levelUpPopup_.remove();
        game_.popups.notice(msg);
    };
    api::levelUp(game_, scope(), {raised, {.onRefused = refused}});
}

}  // namespace brimhold::social
