/*
 * Shows the player's name, points, gold and rubies in a bar that slides in at the top and leads to
 * the shop, the settings and the chat. topView() builds or removes the bar; personalUp() writes
 * the stored values, and pointTimer() starts the counters that work out the two kinds of points
 * from the server clock. Both updates do nothing while there is no bar. Timers and the slide share
 * one scope, which is emptied whenever the bar is rebuilt or taken away.
 */
#include "shell/top_bar/top_bar.h"

#include <fmt/core.h>

#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/lifecycle/reminders.h"
#include "shell/navigation/layers.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/login.h"
#include "shell/routes/shop.h"
#include "shell/time/server_clock.h"
#include "shell/time/time_forms.h"

namespace brimhold {

// A plate carries its emblem on the left, then the value, then the plus button.
struct TopBar::Plate {
    // Goes into the names of the nodes: "ap" gives top_ap, top_ap_plus and top_ap_value.
    std::string_view name;
    std::string_view picture;
    // The middle of the plate, not its left edge.
    float x;
    float width;
    ShopTab shopTab;
};

namespace {

// Measured within the bar's group, like the other positions here.
constexpr float kRowY = kTopBarHeight / 2;
constexpr float kPlateHeight = 42;
constexpr float kChatX = 26;
constexpr float kSettingsX = 72;
constexpr float kNameX = 180;
constexpr float kNameWidth = 164;
constexpr float kNameMargin = 14;
constexpr float kApX = 350;
constexpr float kBpX = 518;
constexpr float kGoldX = 700;
constexpr float kRubyX = 880;
constexpr float kPointsWidth = 164;
constexpr float kGoldWidth = 192;
constexpr float kRubyWidth = 158;
constexpr float kEmblemWidth = 40;
constexpr float kPlusWidth = 36;
constexpr float kCountdownY = 50;
constexpr float kHiddenAbove = 100;
constexpr Millis kSlideTime = 100;

std::string outOf(int points, int maximum) {
    return fmt::format("{} / {}", points, maximum);
}

float goldScale(std::int64_t gold) {
    // The amount shrinks in fixed steps as digits are added: from 10,000,000 it is drawn at 0.888,
    // and from 100,000,000 at 0.7.
    return gold > 99'999'999 ? 0.7F : gold > 9'999'999 ? 0.888F : 1;
}

}  // namespace

TopBar::TopBar(Game& game, Engine& engine) : game_(game), scope_(engine.clock) {}

void TopBar::topView(bool show) {
    if (show && isShown()) {
        // The last page may have stored what the bar has not heard of.
        personalUp();
        pointTimer();
        return;
    }
    // The counters and the slide work on parts of the bar, so they are cancelled before it is
    // removed.
    scope_.cancelAll();
    bar_.remove();
    if (!show) {
        return;
    }
    bar_ = game_.layers.topBarLayer.group({0, game_.screen.sy - kHiddenAbove}, "top_bar");
    // The updates that follow write into texts that build() creates, so it has to run first.
    build();
    personalUp();
    pointTimer();
    // The bar starts 100 pixels above its resting place and takes 100 milliseconds to reach it.
    scope_.tween(bar_, {.y = game_.screen.sy, .time = kSlideTime});
}

void TopBar::personalUp() {
    if (!bar_) {
        return;
    }
    const Personal& personal = game_.data.player.getPersonal();
    name_->setText(personal.p_username);
    // These are the points as stored. The counters write the current ones into the same texts,
    // which is why topView() calls pointTimer() after this method.
    ap_.value->setText(outOf(personal.p_ap_point, personal.p_ap));
    bp_.value->setText(outOf(personal.p_bp_point, personal.p_bp));
    gold_->setText(numberFormat(std::to_string(personal.p_gold)));
    // Set on every update, so that the text grows back to full size when the gold is spent.
    gold_->setScale(goldScale(personal.p_gold));
    ruby_->setText(numberFormat(personal.p_ruby));
}

void TopBar::pointTimer() {
    if (!bar_) {
        return;
    }
    // The counters run on these copies, so pointTimer() must be called again once the stored
    // points change.
    const Points ap = actionPoints(game_.data.player.getPersonal());
    const Points bp = battlePoints(game_.data.player.getPersonal());
    game_.reminders.localPush(Reminder::ApFull, ap.secondsToFull(game_.serverClock.t()));
    game_.reminders.localPush(Reminder::BpFull, bp.secondsToFull(game_.serverClock.t()));
    startCounter(ap_, ap);
    startCounter(bp_, bp);
}

Point TopBar::apPlace() const {
    // The bar rests at the screen's sy, so this is where the plate ends up, even while the bar is
    // still sliding in.
    return {kApX, game_.screen.sy + kRowY};
}

Point TopBar::bpPlace() const {
    return {kBpX, game_.screen.sy + kRowY};
}

void TopBar::build() {
    bar_.image("images/layer/bar_top_name.png", {kNameX, kRowY},
               {.size = Size{kNameWidth, kPlateHeight}});
    name_ = bar_.text("-", {kNameX, kRowY},
                      {.size = 20,
                       .fill = palette::kCream,
                       .maxWidth = kNameWidth - 2 * kNameMargin,
                       .systemFont = true,
                       .name = "top_name"});

    ap_.value =
        addPlate({"ap", "images/layer/bar_top_01.png", kApX, kPointsWidth, ShopTab::Points});
    bp_.value =
        addPlate({"bp", "images/layer/bar_top_02.png", kBpX, kPointsWidth, ShopTab::Points});
    gold_ = addPlate({"gold", "images/layer/bar_top_03.png", kGoldX, kGoldWidth, ShopTab::Gold});
    ruby_ = addPlate({"ruby", "images/layer/bar_top_04.png", kRubyX, kRubyWidth, ShopTab::Rubies});
    // Only the two kinds of points grow with time, so gold and rubies get no countdown.
    addCountdown(ap_, kApX);
    addCountdown(bp_, kBpX);

    bar_.imageButton("images/icon/bar_top_05.png", {kSettingsX, kRowY},
                     [this] { game_.navigation.openOverlay(route::GameSetting{}, slideUp(0)); },
                     {.name = "top_settings"});
    chatIcon_ = bar_.imageButton("images/icon/icon_chat.png", {kChatX, kRowY},
                                 [this] { onChatTapped.emit(); }, {.sound = Click::Out});
}

Handle<Text> TopBar::addPlate(const Plate& plate) {
    // The plate and its plus button share this action, so a tap on either opens the same tab of
    // the shop.
    const auto openShop = [this, tab = plate.shopTab] {
        game_.navigation.openOverlay(route::Market{.tabidx = tab}, slideUp(150));
    };
    const std::string name = fmt::format("top_{}", plate.name);
    const auto face = bar_.imageButton(plate.picture, {plate.x, kRowY}, openShop, {.name = name});
    face->setSize({plate.width, kPlateHeight});
    bar_.imageButton("images/icon/button_exp_plus.png",
                     {plate.x + (plate.width - kPlusWidth) / 2, kRowY}, openShop,
                     {.name = name + "_plus"});
    // The value is centred between the emblem and the plus button, not on the plate. A plate 164
    // wide leaves 164 - 40 - 36 = 88 pixels for it, and as the emblem is 4 wider than the button,
    // the middle moves 2 to the right.
    return bar_.text("", {plate.x + (kEmblemWidth - kPlusWidth) / 2, kRowY},
                     {.size = 18,
                      .bold = true,
                      .maxWidth = plate.width - kEmblemWidth - kPlusWidth,
                      .name = name + "_value"});
}

void TopBar::addCountdown(Counter& counter, float x) {
    counter.box = bar_.image("images/icon/box_timer.png", {x, kCountdownY});
    counter.countdown =
        bar_.text("", {x, kCountdownY}, {.size = 15, .bold = true, .fill = palette::kGold});
}

void TopBar::startCounter(Counter& counter, Points points) {
    // Without this, the earlier timer would go on writing the old points into the same texts.
    counter.timer.cancel();
    // The timer keeps a reference to the counter, so only a counter that lives as long as the
    // timer may be passed, such as ap_ or bp_. The points are copied.
    counter.timer = scope_.every(1000, [this, &counter, points] { tick(counter, points); });
    // The first tick runs at once, so that the countdown does not stay blank for a second. It has
    // to follow the assignment above: when the points are already full, it cancels the new timer.
    tick(counter, points);
}

void TopBar::tick(Counter& counter, const Points& points) {
    // The time is read once, so that the value and the countdown agree even if a second passes in
    // between.
    const std::int64_t now = game_.serverClock.t();
    const bool growing = points.growing(now);
    counter.value->setText(outOf(points.current(now), points.maximum));
    counter.countdown->setText(growing ? timeForm(points.secondsToNext(now)) : "");
    counter.countdown->visible = growing;
    counter.box->visible = growing;
    // The full value has been written by now and will not change by itself, so the timer rests
    // until pointTimer() starts another.
    if (!growing) {
        counter.timer.cancel();
    }
}

}  // namespace brimhold
