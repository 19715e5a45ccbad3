/*
 * Draws the daily missions page and claims its rewards. create() builds the window with empty
 * groups, and enter() asks the server for the state of the missions. The answer is kept in state_,
 * after which showList() builds the list and redraw() fills it, the all-clear panel and the pass
 * row. A claim goes to the server first; its reply replaces state_ or leads to a new request, and
 * the rows are drawn again once the reward popup closes. Whether the pass row shows depends on the
 * player's personal data, not on state_.
 */
#include "shop/missions/missions_page.h"

#include <fmt/core.h>

#include "common/flows/new_day.h"
#include "common/flows/offer_shop.h"
#include "common/widgets/reward_popup.h"
#include "data/player_data.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/routes/shop.h"
#include "shell/sound/sound.h"
#include "shop/missions/mission_views.h"
#include "texts/day_mission.h"

namespace brimhold::shop {
namespace {

constexpr Point kWell{480, 369};
constexpr Point kAllClearPanel{778, 369};
// Half a row below the top of kList (149 + 42), so the pass row sits in the 149 to 234 strip that
// showList() takes from the list.
constexpr Point kPassRow{348, 191};
constexpr Box kList{48, 149, 648, 589};
constexpr float kRowPitch = 85;

constexpr float kPrizeScale = 1.5F;

constexpr Point kFloatingRubies{560, 128};
constexpr float kFloatRise = 50;
constexpr Millis kFloatTime = 700;

constexpr Millis kLeaveTime = 100;
constexpr Millis kShopTime = 200;

}  // namespace

void MissionsPage::create() {
    canvas().serverBackground("mainbase.jpg");
    window_ = addWindow(
        {.titleImage = "images/menu/title_1day_mission.png",
         .help = HelpTopic::DailyMissions,
         .onClose = [this] { game_.navigation.movePage(route::Base{}, fade(kLeaveTime)); }});
    window_.image("images/layer/win_in.png", kWell);
    // The frame has a group of its own, because redraw() empties allClear_ and would take the
    // frame with it.
    addAllClearFrame(window_.group(kAllClearPanel));
    allClear_ = window_.group(kAllClearPanel, "all_clear");
    passRow_ = window_.group(kPassRow, "pass");
}

void MissionsPage::enter() {
    followDay(game_, scope(), route::DayMision{});
    refresh();
}

void MissionsPage::refresh() {
    api::getMyDailyMission(game_, scope(), [this](const DailyMissionState& reply) {
        state_ = reply;
        showList();
    });
}

void MissionsPage::overlayClosed() {
    // Before the first answer there is no list to rebuild; refresh() will show it. Afterwards the
    // whole list is rebuilt, not just redrawn, as the pass row may have changed.
    if (list_) {
        showList();
    }
}

const DailyMissionSpec* MissionsPage::specOf(int number) const {
    const auto& specs = game_.data.specs.getDailyMissions();
    // Numbers start at 1, so row 8 is at index 7. The upper end is checked here; the caller must
    // not pass less than 1.
    return number <= std::ssize(specs) ? &specs[number - 1] : nullptr;
}

// The pass's row, which may have come or gone, takes its room from the list.
void MissionsPage::showList() {
    showsPass_ = showsPassRow(game_.data.player.getPersonal());
    Box area = kList;
    if (showsPass_) {
        area.top += kRowPitch;
    }
    // The list is thrown away and built anew, so its scroll position is carried over. The first
    // time there is none, and it starts at 0.
    const float offset = list_ ? list_->offset() : 0;
    list_.remove();
    list_ = window_->add<TapList>(
        game_, TapListOptions{.area = area, .pitch = {0, kRowPitch}, .scrollBar = true});
    // The new list joined the window after the pass row, which has to be brought to the front
    // again.
    passRow_->toFront();
    redraw();
    // redraw() restores the offset it finds, which is that of the new list, so the old one must be
    // set after it.
    list_->scrollTo(offset);
}

void MissionsPage::redraw() {
    const float offset = list_->offset();
    list_->clear();
    // Stops at the first row missing from the game data, so a shorter table gives a shorter list.
    for (int number = 1; number <= kMissionCount && specOf(number) != nullptr; ++number) {
        const DailyMissionSpec& spec = *specOf(number);
        if (const auto button = addMissionRow(list_->addCell(), spec, state_, number)) {
            // The capture holds a copy of the spec, although the local is a reference.
            list_->onTap(button, "Menu_o", [this, number, spec] { claim(number, spec); });
        }
    }
    list_->scrollTo(offset);

    allClear_->removeChildren();
    if (const DailyMissionSpec* spec = specOf(kAllClear)) {
        addAllClear(allClear_, *spec, state_, [this, spec] { claim(kAllClear, *spec); });
    }
    passRow_->removeChildren();
    // showsPass_ was settled by showList(); a redraw alone neither adds the row nor gives its room
    // back.
    if (const DailyMissionSpec* spec = specOf(kMonthPass); spec != nullptr && showsPass_) {
        addPassRow(passRow_, *spec,
                   {.claim = [this] { claimPass(); },
                    .buy = [this] { openShop(game_, ShopTab::Rubies, kShopTime); }});
    }
}

void MissionsPage::claim(int number, const DailyMissionSpec& spec) {
    std::vector rewards{firstReward(spec)};
    if (number == kAllClear) {
        rewards.push_back(secondReward(spec));
    }
    // Runs when the reply comes, after claim() has returned, so it owns a copy of the rewards. A
    // reply without myData does not tell the new state, which is then asked for.
    const auto celebrate = [this, rewards](const ClaimReply& reply) {
        game_.sound.ePlay("Reward");
        if (reply.myData) {
            state_ = *reply.myData;
        } else {
            refresh();
        }
        openRewardPopup(game_, {.title = text::day_mission::kRewardText,
                                .rewards = rewards,
                                .art = RewardArt::Small,
                                .iconScale = kPrizeScale,
                                .prizeFrame = "images/icon/box_take_item.png",
                                .onClose = [this] { redraw(); }});
    };
    // The server refuses what it does not see as this page does.
    api::getDailyMissionReward(game_, scope(), number,
                               {celebrate, {.wayOn = [this] { refresh(); }}});
}

void MissionsPage::claimPass() {
    // Success is told by is_month_buff; otherwise the server's reason is shown, and the row is
    // redrawn when that notice closes.
    const auto show = [this](const PassReply& reply) {
        if (reply.is_month_buff) {
            redraw();
            floatRubies(reply.r_ruby);
        } else {
            game_.popups.notice(scope(), reply.reason(), [this] { redraw(); });
        }
    };
    api::monthBuffReward(game_, scope(), {show, {.wayOn = [this] { refresh(); }}});
}

void MissionsPage::floatRubies(int rubies) {
    const Canvas gain = canvas().group(kFloatingRubies);
    gain.image("images/icon/icon_ruby.png", {-24, 0});
    gain.text(
        fmt::format("+ {}", rubies), {},
        {.size = 32, .bold = true, .align = Align::Left, .fill = palette::kGreen, .outline = 2});
    // The text climbs from 128 to 78 while it fades, and then removes itself.
    scope().tween(gain,
                  {.y = gain->y - kFloatRise, .alpha = 0, .time = kFloatTime, .removeAtEnd = true});
}

}  // namespace brimhold::shop
