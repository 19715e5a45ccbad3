/*
 * Lays a row of tiles along the bottom, then the icons, then the marks that belong to them. A tap
 * opens an overlay or moves to another page, except that a guest's friends icon offers to link an
 * account. The marks are made once, and markCheck only switches their visibility by the player's
 * data and the server's clock, while mailBadge replaces its badge whole. The constructor calls
 * markCheck but not mailBadge, and later changes need a call from the owner.
 */
#include "home/hub/edges/bottom_menu.h"

#include <algorithm>

#include "common/flows/account_link.h"
#include "common/widgets/badges.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "home/rules/marks.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/session.h"
#include "shell/routes/items.h"
#include "shell/routes/shop.h"
#include "shell/routes/social.h"
#include "shell/sound/sound.h"
#include "shell/time/server_clock.h"

namespace brimhold::home {
namespace {

// From the bottom left corner of the screen.
constexpr int kTiles = 6;
// Six tiles of 131 make a bar 786 wide, which has to reach past the last icon at 696.
constexpr Size kTileSize{131, 64};
constexpr float kIconsY = -57;
constexpr float kGiftBoxX = 100;
constexpr float kInventoryX = 200;
constexpr float kStoreX = 300;
constexpr float kFriendsX = 400;
constexpr float kAchievementsX = 500;
constexpr float kCollectionX = 600;
constexpr float kMissionsX = 696;
constexpr Point kMailBadge{kGiftBoxX + 32, kIconsY - 36};
constexpr Point kEventTag{kFriendsX, kIconsY - 48};

}  // namespace

BottomMenu::BottomMenu(Game& game) : Widget(game, {game.screen.sx, game.screen.sh}) {
    name = "bottom_menu";
    addBar();
    addIcons();
    // Has to come after addIcons, which makes the mark, and before markCheck, which keeps a mark
    // that is already visible. The monthly reward is looked at only here.
    dayNew_->visible = monthlyRewardWaits(game_.data.player.getPersonal(), game_.serverClock.t());
    markCheck();
}

void BottomMenu::markCheck() {
    const Personal& personal = game_.data.player.getPersonal();
    invenNew_->visible = std::ranges::any_of(game_.data.items.all(), &Item::isnew);
    achNew_->visible = personal.achConut > 0;
    freegachaNew_->visible = hasFreeDraw(personal, game_.serverClock.t());
    // Ors with its own last state, so a mark shown for the monthly reward survives a check in
    // which chkMission is false. Nothing in this class hides it again.
    dayNew_->visible = dayNew_->visible || personal.chkMission;
}

void BottomMenu::mailBadge() {
    // The old badge goes first, or the new count would be drawn over it.
    mailBadge_.remove();
    mailBadge_ = addCountBadge(canvas(), game_.data.player->mailCount, kMailBadge,
                               {.mirrored = true, .name = "mail_badge"});
}

void BottomMenu::addBar() {
    for (int i = 0; i < kTiles; ++i) {
        // The first and the last tile have pictures of their own, and those between share one.
        // Their left edges lie at 0, 131 and so on up to 655.
        const std::string_view tile = i == 0            ? "images/icon/bg_icon_menu_03.png"
                                      : i == kTiles - 1 ? "images/icon/bg_icon_menu_02.png"
                                                        : "images/icon/bg_icon_menu.png";
        canvas().image(tile, {kTileSize.width * i, 0},
                       {.size = kTileSize, .anchor = anchor::kBottomLeft});
    }
}

void BottomMenu::addIcons() {
    // Makes the action for an icon. The inner function copies the route and the time, because it
    // runs on a tap, long after addIcons has returned.
    const auto overlay = [this](const Route& page, Millis slideTime = 300) {
        return [this, page, slideTime] {
            game_.sound.ePlay("Menu");
            game_.navigation.openOverlay(page, slideUp(slideTime));
        };
    };
    const auto openMissions = [this] {
        game_.sound.ePlay("Menu");
        game_.navigation.movePage(route::DayMision{}, fade(0));
    };

    addIcon("images/icon/button_giftbox.png", kGiftBoxX, "gift_box", overlay(route::GiftBox{}));
    const auto inventory = addIcon("images/icon/icon_inventory.png", kInventoryX, "inventory",
                                   overlay(route::Inventory2{}));
    const auto store =
        addIcon("images/icon/icon_store.png", kStoreX, "store", overlay(route::Market{}, 200));
    addFriends();
    const auto achievements = addIcon("images/icon/achievement.png", kAchievementsX, "achievements",
                                      overlay(route::Achievements{}));
    addIcon("images/icon/icon_guide.png", kCollectionX, "collection", overlay(route::Collection{}));
    const auto missions =
        addIcon("images/icon/icon_mission_1day.png", kMissionsX, "missions", openMissions);

    // The marks follow after all the icons, so no neighbouring icon is drawn over one.
    invenNew_ = addMark(inventory, "invenNew");
    freegachaNew_ = addMark(store, "freegachaNew");
    achNew_ = addMark(achievements, "achNew");
    dayNew_ = addMark(missions, "dayNew");
}

void BottomMenu::addFriends() {
    // Asked once, while the menu is built. A guest who links an account keeps this icon until a
    // new menu is made.
    if (game_.session.isGuest) {
        canvas().imageButton("zell_image/icon_friend_02.png", {kFriendsX, kIconsY},
                             [this] { offerAccountLink(game_); }, {.name = "friends"});
    } else {
        addIcon("images/icon/icon_friend.png", kFriendsX, "friends", [this] {
            game_.sound.ePlay("Building");
            game_.navigation.movePage(route::FriendsZell{}, fade(0));
        });
    }
    canvas().image("images/icon/tag_friend_event.png", kEventTag);
}

// The action plays the sound, on release.
Handle<Image> BottomMenu::addIcon(std::string_view path, float x, std::string name, Action action) {
    return canvas().imageButton(path, {x, kIconsY}, std::move(action),
                                {.sound = Click::Silent, .name = std::move(name)});
}

Handle<Image> BottomMenu::addMark(const Handle<Image>& icon, std::string name) {
    // The mark becomes a child of the menu and not of the icon, which only serves to place it.
    const auto mark = addNewMark(canvas(), *icon);
    mark->name = std::move(name);
    return mark;
}

}  // namespace brimhold::home
