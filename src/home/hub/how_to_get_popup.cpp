/*
 * Opens a popup with a title, a row of picture buttons and an OK button, where a picture leads to
 * a place that gives the points in question. What differs between the kinds of points is held in
 * constant tables: an Advice has the title, the icon and its Choices, and a Choice pairs a picture
 * with the function that goes there. powerUpPopup() picks the Advice and lays out its row.
 */
#include "home/hub/how_to_get_popup.h"

#include <fmt/format.h>

#include "common/flows/account_link.h"
#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "shell/navigation/navigation.h"
#include "shell/net/session.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/home.h"
#include "shell/routes/shop.h"
#include "shell/routes/social.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

// From the middle of the window.
constexpr float kTitleY = -112;
constexpr Size kTitleIcon{40, 40};
constexpr float kTitleGap = 8;
constexpr float kChoicesY = -4;
constexpr float kChoicePitch = 126;
constexpr Point kOkButton{0, 108};

constexpr Millis kMoveTime = 150;

void visitHonorShop(Game& game) {
    openShop(game, ShopTab::Honor, kMoveTime);
}

void visitArena(Game& game) {
    // The popup is already closed by now, so a player with too few open chapters gets a notice
    // instead of a page.
    if (std::ssize(game.data.progress.openChapters()) < kArenaChapter) {
        game.popups.notice(words::kArenaStillClosed);
        return;
    }
    game.navigation.movePage(route::Arena{}, fade(kMoveTime));
}

void visitMissions(Game& game) {
    game.navigation.movePage(route::DayMision{}, fade(kMoveTime));
}

void visitAchievements(Game& game) {
    game.navigation.openOverlay(route::Achievements{}, slideUp(kMoveTime));
}

// A guest gets the offer to link an account and does not move on to the friends page.
void visitFriends(Game& game) {
    if (game.session.isGuest) {
        offerAccountLink(game);
        return;
    }
    game.navigation.movePage(route::FriendsZell{}, fade(kMoveTime));
}

void visitExploration(Game& game) {
    game.navigation.movePage(route::StrongHoldBase{.news = {.help = true}}, fade(kMoveTime));
}

struct Choice {
    std::string_view name;  // In the file name of its picture.
    void (*visit)(Game&);
};

struct Advice {
    TextId title;
    std::string_view icon;
    std::span<const Choice> choices;
};

constexpr std::array kHonorChoices{Choice{"honor", visitHonorShop},
                                   Choice{"friendship", visitHonorShop},
                                   Choice{"arena", visitArena}, Choice{"missions", visitMissions},
                                   Choice{"achievements", visitAchievements}};
constexpr std::array kFriendshipChoices{Choice{"invite", visitFriends},
                                        Choice{"explore", visitExploration},
                                        Choice{"gift", visitFriends}};

constexpr Advice kHonorAdvice{words::kGetFame, "images/icon/honor_icon.png", kHonorChoices};
constexpr Advice kFriendshipAdvice{words::kGetFriendship, "images/icon/icon_friendship_point.png",
                                   kFriendshipChoices};

void addTitle(const Canvas& window, const Advice& advice) {
    // The icon and the gap take 48 on the left, so the title moves right by half of that, and the
    // pair stays centred. A title 200 wide then runs from -76 to 124, and the icon from -124 to
    // -84.
    const float shift = (kTitleIcon.width + kTitleGap) / 2;
    const auto title =
        window.text(advice.title, {shift, kTitleY},
                    {.size = 30, .bold = true, .fill = palette::kGoldGradient, .outline = 2});
    window.image(advice.icon, {title->bounds().left - kTitleGap, kTitleY},
                 {.size = kTitleIcon, .anchor = anchor::kRight});
}

}  // namespace

void powerUpPopup(const Canvas& layer, PointKind kind) {
    Game& game = layer.game();
    // Whatever is not Honor gets the friendship advice, so a third kind would need a branch of its
    // own.
    const Advice& advice = kind == PointKind::Honor ? kHonorAdvice : kFriendshipAdvice;
    const auto popup =
        layer->add<Modal>(game, ModalOptions{.frame = "images/layer/popup_how_to_get.png",
                                             .closeOnTapOutside = true,
                                             .dim = 0.5F,
                                             .name = "how_to_get"});
    const Canvas window = popup->window();
    addTitle(window, advice);

    // The row is centred on the window. Five choices start at -126 * 4 / 2 = -252 and end at 252,
    // and three run from -126 to 126.
    Point place{-kChoicePitch * static_cast<float>(advice.choices.size() - 1) / 2, kChoicesY};
    for (const Choice& choice : advice.choices) {
        // The popup closes first, so that it isn't still open when the visit brings up a page, an
        // overlay or a notice.
        const auto choose = [&game, popup, visit = choice.visit] {
            popup->close();
            visit(game);
        };
        window.image("images/icon/box_how_to_get.png", place);
        window.imageButton(fmt::format("images/icon/get_{}.png", choice.name), place, choose,
                           {.bounce = false});
        place.x += kChoicePitch;
    }
    window.labelledButton({.text = words::kOk}, kOkButton, popup->closer(), {.name = "ok"});
}

}  // namespace brimhold::home
