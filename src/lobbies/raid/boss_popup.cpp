/*
 * Builds the two popups of a raid boss on one common frame. The origin picks texts, dimming and
 * slide time through mannerOf, and for a living boss also whether the time runs and how HP is
 * written. Buttons close the popup first and then act: an attack goes back to the caller through
 * `onAttack`, a gift box opens an overlay. The HP bar is also drawn by the raid list and the
 * records popup.
 */
#include "lobbies/raid/boss_popup.h"

#include "common/widgets/countdowns.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/shop.h"
#include "shell/time/server_clock.h"
#include "shell/time/time_forms.h"
#include "texts/dungeon.h"
#include "texts/raid_list.h"

namespace brimhold::lobbies {
namespace {

// Positions are relative to the popup's window. The living and the defeated boss use the same
// frame positions, but each has its own row of buttons at y 220.
constexpr Point kTitle{0, -232};
constexpr Point kFigure{0, -58};
constexpr Point kStamp{104, -30};
constexpr Point kNameBand{0, 78};
constexpr Point kNameTag{-176, 58};
constexpr Point kName{0, 58};
constexpr Point kHpBar{-126, 100};
constexpr float kHpBarWidth = 228;
constexpr float kHpBarHeight = 24;
constexpr Point kTimeLeft{130, 100};
constexpr Point kHourglass{74, 100};
constexpr Point kInfoBox{0, 152};
constexpr Point kDamage{-24, 152};
constexpr Point kPlace{232, 152};
constexpr Point kLeftButton{-20, 220};
constexpr Point kRightButton{170, 220};
constexpr Point kGoldBox{-184, 220};
constexpr Point kGiftButton{-90, 220};
constexpr Point kOkButton{90, 220};
constexpr Size kButtonBacking{175, 60};
constexpr Millis kFirstTick = 1000;

struct Manner {
    TextId bombAttack;
    TextId normalAttack;
    TextId giftBox;
    TextId ok;
    float dim = 0;
    Millis giftBoxSlide = 0;
};

// Both text namespaces declare the same four names. The first using-directive is confined to the
// `if` block, so each return finds its own set; two directives in one scope would make the names
// ambiguous.
Manner mannerOf(BossPopupOrigin origin) {
    if (origin == BossPopupOrigin::Chapter) {
        using namespace text::dungeon;
        return {kBombAttack, kNormalAttack, kGiftBox, kOk, 0.5F, 200};
    }
    using namespace text::raid_list;
    return {kBombAttack, kNormalAttack, kGiftBox, kOk, 0.7F, 300};
}

// Holds what both popups show, with `title` as the picture that tells them apart. It returns the
// popup itself and not just the window, because callers need it for closing and for its scope.
Handle<Modal> openFrame(Game& game, const RaidBoss& boss, std::string_view title, float dim) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_boss_appear.png",
                                        .closeButton = true,
                                        .closeOnTapOutside = true,
                                        .dim = dim,
                                        .name = "boss_popup"});
    const Canvas window = popup->window();
    window.serverImage(boss.cutImage(), kFigure, {.scale = 1.3F});
    window.image(title, kTitle);
    window.image("images/icon/popup_boss_appear_box_02.png", kInfoBox);
    window.image("images/icon/boss_name_band.png", kNameBand);
    window.image("images/icon/boss_name_00.png", kNameTag);
    window.serverImage(boss.titleImage(), kName);
    return popup;
}

void addHpText(const Canvas& window, const std::string& hp, Point at) {
    window.text("HP " + hp, at, {.size = 23, .bold = true, .outline = 2, .name = "hp"});
}

// Looks up the player's own damage and place among the boss's members. No damage is shown as a
// dash, not as 0. Both figures are right-aligned and share one style, in which only the name
// changes.
void addStanding(const Canvas& window, const RaidBoss& boss) {
    const Id me = window.game().data.player->p_idx;
    const double damage = boss.damageOf(me);
    TextOptions style{.size = 24, .bold = true, .align = Align::Right, .name = "damage"};
    window.text(damage == 0 ? "-" : numberFormat(damage), kDamage, style);
    style.name = "place";
    window.text(boss.placeOf(me), kPlace, style);
}

// Replaces the fixed time in `label` by a running one that ends at `end`. The label is the one
// openBossPopup has already placed.
void countDown(const Handle<Modal>& popup, const Handle<Text>& label, ServerSeconds end) {
    Game& game = popup->canvas().game();
    // Puts the escape text before the time, which the label's first text does without.
    const auto format = [&game](std::int64_t left) {
        return game.texts(text::raid_list::kEscape) + timeForm(left);
    };
    // The popup goes before the notice appears, so an escaped boss can no longer be attacked from
    // it.
    const auto escaped = [&game, popup] {
        popup->close();
        game.popups.notice(text::raid_list::kRaidOver);
    };
    const Countdown countdown{.end = end, .label = label, .format = format, .onExpiry = escaped};
    // Blank until the countdown takes over after kFirstTick; otherwise the time without its prefix
    // would stand there for the first second.
    label->setText("");
    // Runs on the popup's own scope and not on the page's, since the label belongs to the popup.
    popup->scope().after(kFirstTick,
                         [popup, countdown] { addCountdown(popup->window(), countdown); });
}

void addAttackButton(const Handle<Modal>& popup, bool bomb, TextId label,
                     const std::function<void(bool)>& onAttack) {
    // The bomb attack is left and orange, the normal one right and green. Both show the same Bp
    // price; the bomb's extra gold stands in the separate box that openBossPopup draws.
    const Point at = bomb ? kLeftButton : kRightButton;
    popup->window().image("images/icon/btn_back.png", at, {.size = kButtonBacking});
    popup->window().labelledButton({.face = bomb ? "button_157x43_orange" : "button_157x43_green",
                                    .text = label,
                                    .size = 18,
                                    .align = ButtonLabel::Place::Left,
                                    .price = ButtonPrice{.icon = ButtonPrice::Icon::Bp,
                                                         .text = kRaidPrice.amount,
                                                         .align = ButtonPrice::Place::Right}},
                                   at,
                                   [popup, bomb, onAttack] {
                                       // If the caller then turns the attack down, for example for
                                       // lack of gold, no popup is left over its page.
                                       popup->close();
                                       onAttack(bomb);
                                   },
                                   {.name = bomb ? "bomb_attack" : "normal_attack"});
}

}  // namespace

// Nothing here checks prices or starts a battle. `onAttack` is copied into both buttons and
// receives true from the bomb button and false from the other.
void openBossPopup(Game& game, const RaidBoss& boss, BossPopupOrigin origin,
                   std::function<void(bool bomb)> onAttack) {
    const Manner manner = mannerOf(origin);
    const auto popup = openFrame(game, boss, "images/layer/text_boss_appear.png", manner.dim);
    const Canvas window = popup->window();
    addBossHpBar(window, kHpBar, kHpBarWidth, boss.hpShare());
    // On the chapter page the boss has only just been found, and nobody has a standing yet.
    addStanding(window, origin == BossPopupOrigin::RaidList ? boss : RaidBoss{});
    const auto timeLeft = window.text(
        timeForm(boss.r_finish_time - game.serverClock.t()), kTimeLeft,
        {.size = 24, .bold = true, .fill = palette::kGold, .outline = 2, .name = "time_left"});
    // From the list, the label counts down and closes the popup at the end. From the chapter page
    // it keeps the time worked out at opening, beside an hourglass.
    if (origin == BossPopupOrigin::RaidList) {
        addHpText(window, numberFormat(boss.r_hp), kHpBar);
        countDown(popup, timeLeft, boss.r_finish_time);
    } else {
        addHpText(window, numberText(boss.r_hp), kHpBar);
        window.image("images/icon/icon_raid_time.png", kHourglass);
    }

    window.image("images/icon/box_ gold.png", kGoldBox, {.scale = 1.1F, .name = "bomb_price"});
    // Shifted 16 to the right of the box's middle, and held to a width of 88 so that a long price
    // stays inside.
    window.text(numberFormat(static_cast<double>(boss.bombatk)), kGoldBox + Point{16, 0},
                {.size = 22, .bold = true, .fill = palette::kGold, .maxWidth = 88});
    addAttackButton(popup, true, manner.bombAttack, onAttack);
    addAttackButton(popup, false, manner.normalAttack, onAttack);
}

void openDefeatedBossPopup(Game& game, const std::string& s_img, BossPopupOrigin origin) {
    const Manner manner = mannerOf(origin);
    // Only the picture name is known here, so the other fields of this boss keep their defaults.
    // Anything added to openFrame that reads more than the pictures would show those defaults for
    // a defeated boss.
    const auto popup =
        openFrame(game, {.s_img = s_img}, "images/layer/text_boss_repulse.png", manner.dim);
    const Canvas window = popup->window();
    // No bar is drawn for a defeated boss, so the text stands at the window's middle and keeps
    // only the bar's height.
    addHpText(window, "0", {0, kHpBar.y});
    window.image("images/icon/text_repulse.png", kStamp);
    window.image("images/layer/text_06.png", kInfoBox);
    // `manner` is captured by value, because the button is pressed long after this function has
    // returned.
    window.labelledButton({.text = manner.giftBox}, kGiftButton,
                          [&game, popup, manner] {
                              popup->close();
                              game.navigation.openOverlay(route::GiftBox{},
                                                          slideUp(manner.giftBoxSlide));
                          },
                          {.name = "gift_box"});
    window.labelledButton({.text = manner.ok}, kOkButton, popup->closer(), {.name = "ok"});
}

void addBossHpBar(const Canvas& parent, Point at, float width, float share) {
    // The ground is 6 larger in both directions, which leaves a rim of 3 on each side of a full
    // bar.
    parent.rect(at, {width + 6, kHpBarHeight + 6}, palette::kInk,
                {.cornerRadius = 4, .strokeWidth = 1.5F});
    // Anchored at its left end, so the bar shrinks towards the left. With width 228 at x -126 it
    // starts at -240, and a share of 0.5 makes it 114 long, ending at -126. The share is not
    // clamped here: callers must pass 0 to 1.
    parent.image("images/icon/bar_hp_boss.png", at - Point{width / 2, 0},
                 {.size = Size{width * share, kHpBarHeight}, .anchor = anchor::kLeft});
}

}  // namespace brimhold::lobbies
