/*
 * Builds the friends page in two editions that share a frame, a tab bar and a content group but
 * differ in tabs and in how they load. Opening a tab runs `menuFc`, which notes it, marks it and
 * calls the edition's `build`; the content is then replaced through `freshContent`. Each page
 * keeps one `visit_`, which does the loading and is handed to the tabs that need it. `addFrame`
 * has to come first in `create`, since it makes the window, the content and the tab bar that the
 * later steps use.
 */
#include "social/friends/friends_page.h"

#include <fmt/core.h>

#include "common/flows/platform_window.h"
#include "common/widgets/badges.h"
#include "engine/engine.h"
#include "shell/bridge/local_bridge.h"
#include "shell/navigation/navigation.h"
#include "shell/net/remote_images.h"
#include "shell/routes/home.h"
#include "shell/time/server_clock.h"
#include "social/friends/tabs/friend_list_tab.h"
#include "social/friends/tabs/invitation_tab.h"
#include "social/friends/tabs/recommender_tab.h"
#include "social/friends/tabs/request_panel.h"
#include "social/friends/tabs/search_panel.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

namespace words = text::friends;

constexpr float kTabPitch = 141;
constexpr Size kTabSize{138, 50};
constexpr float kTabMargin = 10;
constexpr float kSymbolRoom = 28;
constexpr Point kSymbolOnTab{-46, 0};
constexpr Point kCornerOfTab{63, -24};
constexpr Point kAboveTab{0, -29};
constexpr Point kFeedButton{846, 96};

constexpr Point kHintFromTab{0, 30};
constexpr Size kHintMargin{20, 10};
constexpr float kSmallHint = 0.3F;
constexpr Millis kHintGrowTime = 500;
constexpr Millis kHintStay = 3000;
constexpr Millis kHintShrinkTime = 1000;
constexpr Size kHintFrame{145, 63};
constexpr Millis kHintFrameTime = 2000;

// The publisher's edition has the invitations first and the recommender event last, the messenger's
// the other way round.
constexpr int kFirstTab = 1;
constexpr int kLastTab = 4;

// Tabs count from 1: tab 1 stands at x 300 and tab 4 at 300 + 3 * 141 = 723.
constexpr Point tabCenter(int tab) {
    return {300 + kTabPitch * static_cast<float>(tab - 1), 100};
}

// The simulator has no platform to ask.
void fillInSimulatorFriends(RuvozInfo& platform) {
    if (platform.appFriends.empty()) {
        platform.appFriends = sampleAppFriends();
    }
    if (platform.notAppFriends.empty()) {
        platform.notAppFriends = sampleNotAppFriends();
    }
}

}  // namespace

FriendsPage::FriendsPage(Game& game, Edition edition)
    : Page(game), visit_(game, scope(), edition) {}

void FriendsPage::exit() {
    game_.remoteImages.cancel();
    game_.engine.input.setEditor(nullptr);
}

void FriendsPage::addFrame(Action onClose) {
    if (game_.build.emulCheck) {
        fillInSimulatorFriends(game_.session.ruvozInfo);
    }
    canvas().serverBackground("BG_stronghold.jpg");
    window_ = addWindow({.titleImage = "images/menu/friend_m_title_friend.png",
                         .onClose = std::move(onClose),
                         .dim = 0.5F});
    content_ = window_.group({}, "content");
    tabs_ = window_->add<TabBar<int>>(game_, [this](int tab) { menuFc(tab); });
}

Canvas FriendsPage::addTabButton(int tab, TextId label, const TabFace& symbol) {
    // With a symbol on the left the label moves right by 14, and its width shrinks to 138 - 2 *
    // (10 + 14) = 90 so that it stays inside the tab; without one it has 118.
    const float shift = symbol ? kSymbolRoom / 2 : 0;
    const auto face = [&](const Canvas& look, bool open) {
        look.image(open ? "images/button/button_green.png" : "images/button/button_grey.png", {},
                   {.size = kTabSize});
        look.text(label, {shift, 0},
                  {.size = 20,
                   .bold = true,
                   .fill = open ? palette::kYellow : palette::kMuted,
                   .maxWidth = kTabSize.width - 2 * (kTabMargin + shift),
                   .outline = 1.5F});
        if (symbol) {
            symbol(look.group(kSymbolOnTab), open);
        }
    };
    return tabs_->addTab(tab, tabCenter(tab), face, fmt::format("tab_{}", tab));
}

void FriendsPage::menuFc(int tab) {
    // Noted before building, because a fetch that ends later compares it to see whether its tab is
    // still open.
    tab_ = tab;
    tabs_->markOpen(tab);
    build(tab);
}

const Canvas& FriendsPage::freshContent() {
    game_.engine.input.setEditor(nullptr);
    game_.remoteImages.cancel();
    content_->removeChildren();
    return content_;
}

void FriendsPage::drawRequestsTab() {
    const Canvas& content = freshContent();
    content->add<RequestPanel>(visit_);
    content->add<SearchPanel>(visit_);
}

void FriendsZellPage::create() {
    // A second tap on the way here must not close the page at once.
    addFrame([this, opened = game_.serverClock.t()] {
        // `opened` is the clock when the page was made; while the clock still shows the same
        // value, the tap does nothing.
        if (game_.serverClock.t() != opened) {
            game_.navigation.movePage(route::Base{}, fade(100));
        }
    });
    constexpr auto kBadge = "images/icon/badge_invite.png";
    addTabButton(kFirstTab, words::kInviteTab, pictureTab(kBadge, kBadge));
    addTabButton(kFriendsTab, words::kFriendsTab);
    addTabButton(kRequestsTab, words::kRequestsTab);
    addTabButton(kLastTab, words::kRecommenderTab);
    feedButton_ = window_.imageButton("images/button/friend_b_feed.png", kFeedButton,
                                      [this] { openCommunity(game_); });
    // Comes last, as `build` sets the visibility of the feed button, which must exist by then.
    menuFc(kFriendsTab);
}

void FriendsZellPage::build(int tab) {
    feedButton_->visible = tab == kFriendsTab || tab == kLastTab;
    if (tab == kFirstTab) {
        fetchFacebookFriends();
        freshContent()->add<FacebookInvitationTab>(visit_, [this] { fetchFacebookFriends(); });
    } else if (tab == kFriendsTab) {
        const auto list = freshContent()->add<FriendListTab>(visit_);
        visit_.load(list->scope(), [list] { list->drawList(); });
    } else if (tab == kRequestsTab) {
        drawRequestsTab();
    } else {
        freshContent()->add<RecommenderTab>(game_);
    }
}

void FriendsZellPage::fetchFacebookFriends() {
    // Nothing is asked without a bridge, after a success in this session, or while a request is
    // under way.
    if (!game_.bridge.present() || game_.session.ruvozfriend_set || fetching_) {
        return;
    }
    fetching_ = true;
    game_.bridge.getFacebookFr(scope(), [this](const BridgeEvent& event) {
        // Cleared before the result is looked at, so that a failed fetch can be tried again.
        fetching_ = false;
        if (!event.succeeded()) {
            return;
        }
        // Must be set before `menuFc`: that builds the tab again and calls this method again, and
        // the flag is what stops it from fetching in a circle. An event without a list counts as a
        // success with nobody in it.
        game_.session.ruvozfriend_set = true;
        game_.session.ruvozInfo.notAppFriends =
            event.friends.value_or(std::vector<PlatformFriend>());
        if (tab_ == kFirstTab) {
            menuFc(kFirstTab);
        }
    });
}

void MessengerFriendsPage::create() {
    addFrame([this] { game_.navigation.movePage(route::Base{}, fade(0)); });
    for (int tab = kFirstTab; tab < kLastTab; ++tab) {
        addTabButton(tab, words::kTextArr[tab - 1]);
    }
    const Canvas invitations =
        addTabButton(kLastTab, words::kInviteTab,
                     pictureTab("images/icon/symbol_ruvoz_02.png", "images/icon/symbol_ruvoz.png"));
    invitations->visible = game_.build.isPlatformMarket();
    if (invitations->visible) {
        window_.image("images/icon/friend_i_text_event.png", tabCenter(kLastTab) + kAboveTab);
    }
    // Connected before the first tab opens, so a count that its loading brings is not missed.
    visit_.onRequestCount.connect(scope(), [this](int count) { refreshRequestCount(count); });
    // The route may carry an index out of range: 0 opens tab 1, and 9 opens tab 4.
    menuFc(std::clamp(route_.tabidx, kFirstTab, kLastTab));
}

void MessengerFriendsPage::build(int tab) {
    if (tab == kFirstTab) {
        freshContent()->add<RecommenderTab>(game_);
    } else if (tab == kFriendsTab) {
        // What was drawn before stays in place until the load is done, since `freshContent` runs
        // only in the callback.
        visit_.loadIfStale(scope(), [this] { drawFriendsTab(); });
    } else if (tab == kRequestsTab) {
        visit_.loadIfStale(scope(), [this] { drawRequestsTab(); });
    } else {
        visit_.loadInvitationLog(scope(),
                                 [this] { freshContent()->add<MessengerInvitationTab>(visit_); });
    }
}

void MessengerFriendsPage::drawFriendsTab() {
    const Canvas& content = freshContent();
    content->add<FriendListTab>(visit_)->drawList();
    if (game_.session.gameFriends.empty()) {
        pointToRequests(content);
    }
}

void MessengerFriendsPage::pointToRequests(const Canvas& parent) {
    const Point tab = tabCenter(kRequestsTab);
    const Canvas hint = parent.group(tab + kHintFromTab, "friend_hint");
    const auto plate = hint.image("images/icon/box_friendship_point.png");
    const auto label =
        hint.text(words::kFindFriendsHere, {}, {.size = 18, .fill = palette::kYellow});
    plate->setSize({label->width() + kHintMargin.width, label->height() + kHintMargin.height});
    hint->setScale(kSmallHint);
    hint->alpha = 0.3F;
    const float top = hint->y;
    // The hint drops from y 130 to 160 while it grows, then goes back and fades. Both tweens start
    // now, so the delay of 3000 ms includes the 500 of growing.
    scope().tween(hint,
                  {.y = top + kHintFromTab.y, .scale = 1, .alpha = 0.9F, .time = kHintGrowTime});
    scope().tween(hint, {.y = top,
                         .scale = kSmallHint,
                         .alpha = 0,
                         .time = kHintShrinkTime,
                         .delay = kHintStay,
                         .removeAtEnd = true});

    // Belongs to the window, not the content, so a change of tab does not remove it; it goes when
    // its tween ends.
    const auto frame =
        window_.rect(tab, kHintFrame, Color{0, 0, 0, 0},
                     {.cornerRadius = 20, .strokeWidth = 2, .stroke = palette::kYellow});
    frame->setScale(1.2F);
    scope().tween(frame, {.scale = 0.8F, .alpha = 0, .time = kHintFrameTime, .removeAtEnd = true});
}

void MessengerFriendsPage::refreshRequestCount(std::optional<int> count) {
    // Without a count the server is asked, and the answer comes back through this method. A
    // missing number becomes 0, which is a count too, so it cannot ask again.
    if (!count) {
        api::getRequestCount(game_, scope(), [this](const StateReply& reply) {
            refreshRequestCount(reply.requestCount.value_or(0));
        });
        return;
    }
    badge_.remove();
    badge_ = addCountBadge(window_, *count, tabCenter(kRequestsTab) + kCornerOfTab,
                           {.image = "images/icon/red_circle.png"});
}

}  // namespace brimhold::social
