/*
 * Shows the raid bosses as a sortable list and leads from a row to the battle formation. The
 * widgets are made in create(), then enter() asks for the raids, fetches their pictures, and only
 * then fills the rows and shows the result of a battle just fought. `raids_` is the source for the
 * rows, which are rebuilt from it whenever the order changes or a boss escapes. An attack passes
 * from a row through the chapter check and the boss popup to the price checks, and ends in the
 * formation overlay.
 */
#include "lobbies/raid/raid_list_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/widgets/tap_list.h"
#include "data/player_data.h"
#include "engine/input/touch.h"
#include "lobbies/api.h"
#include "lobbies/lobby_parts.h"
#include "lobbies/raid/boss_popup.h"
#include "lobbies/raid/records_popup.h"
#include "lobbies/story.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/art_download.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/time/server_clock.h"
#include "shell/time/time_forms.h"
#include "shell/toolkit/resources.h"
#include "texts/raid_list.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kOrderButton{690, 98};
constexpr Point kOrderLabelOffset{-14, 0};
constexpr Point kOrderArrowOffset{88, 0};
constexpr Point kOrderMenu{690, 306};
constexpr float kOrderPitch = 50;
constexpr Point kFindSwitch{480, 98};

constexpr Box kList{38, 146, 922, 600};
constexpr float kRowPitch = 120;
constexpr Point kRowHeading{-366, 0};
constexpr Point kRowFinder{-300, 27};
constexpr Point kRowHpBar{104, -18};
constexpr float kRowHpBarWidth = 210;
constexpr Point kRowPlace{10, 22};
constexpr Point kRowTime{136, 22};
constexpr Point kBesideIcon{20, 0};
constexpr float kRowFigureWidth = 76;
constexpr Point kRowAttack{340, -26};
constexpr Point kRowRecords{340, 26};
constexpr Millis kFirstTick = 1000;
constexpr Color kOwnRaidTint{1, 0.7, 0.5};

// The 0 is part of the pattern, so it suits codes of one digit: order 3 gives
// list_drop_text_03.png.
std::string orderImage(int order) {
    return fmt::format("images/icon/list_drop_text_0{}.png", order);
}

// The game cannot be told to stop finding bosses yet, so the switch for that stays hidden.
void addFindSwitch(const Canvas& window) {
    const Canvas findSwitch = window.group(kFindSwitch);
    findSwitch.image("images/icon/find_boss_text.png", {-110, 0});
    findSwitch.image("images/icon/button_off.png");
    findSwitch.image("images/icon/button_on.png");
    findSwitch->visible = false;
}

// Returns the text and not the icon, so that a countdown can go on writing to it.
Handle<Text> addIconText(const Canvas& row, std::string_view icon, Point at, std::string text) {
    row.image(icon, at);
    return row.text(std::move(text), at + kBesideIcon,
                    {.size = 23,
                     .bold = true,
                     .align = Align::Left,
                     .fill = palette::kCream,
                     .maxWidth = kRowFigureWidth});
}

}  // namespace

void RaidListPage::create() {
    const Canvas window = addWindow(
        {.titleImage = "images/menu/title_bosslist.png", .help = HelpTopic::RaidList, .dim = 0.5F});
    window.image("images/layer/win_in.png", kList.center(), {.size = kList.grown(4).size()});
    window.imageButton("images/icon/list_drop_down_button.png", kOrderButton,
                       [this] { openOrderMenu(); }, {.bounce = false, .name = "order"});
    // The label and the arrow are separate pictures over the button. The label is kept because
    // applyOrder changes its texture.
    orderLabel_ = window.image(orderImage(codeOf(order_)), kOrderButton + kOrderLabelOffset);
    window.image("images/icon/list_drop_arrow.png", kOrderButton + kOrderArrowOffset);
    addFindSwitch(window);
    list_ = window->add<TapList>(
        game_, TapListOptions{.area = kList, .pitch = {0, kRowPitch}, .scrollBar = true});
    emptyNote_ =
        window.text(text::raid_list::kNoBoss, kList.center(),
                    {.size = 28, .fill = palette::kMuted, .width = 760, .fixedAlign = true});
    // Hidden until showRaids knows the answer, so that an empty list is not announced while the
    // request is still running.
    emptyNote_->visible = false;
}

// The reply replaces the whole list. It relies on create() having run, because filling the rows
// uses `list_`, `orderLabel_` and `emptyNote_`.
void RaidListPage::enter() {
    requestRaidList(game_, scope(), [this](const RaidListReply& reply) {
        raids_ = reply.list;
        fetchArt();
    });
}

// Collects three pictures for each raid: the small one for the row's heading, the title and the
// cut for the boss popup. Filling the list is left to `action`.
void RaidListPage::fetchArt() {
    std::vector<ArtFile> images;
    for (const RaidBoss& raid : raids_) {
        images.insert(
            images.end(),
            {{raid.smallImage(), "raid"}, {raid.titleImage(), "raid"}, {raid.cutImage(), "cut"}});
    }
    // The background depends on where the page was opened: the main base from home, otherwise the
    // picture of the chapter in the entry.
    const bool fromHome = entry_.origin == route::RaidOrigin::Home;
    downLoadImage(game_, scope(),
                  {.images = std::move(images),
                   .action =
                       [this] {
                           // Each entry starts again in the server's order. The rows are made
                           // first, so that a result popup opens over a filled list.
                           applyOrder(RaidOrder::AsSent);
                           showResult();
                       },
                   .bgImg = fromHome ? "mainbase.jpg" : chapterBackground(entry_.chapter),
                   .gameLoad = true});
}

// Does nothing unless the page was entered with news of a battle. A defeated boss needs only its
// picture name, while a surviving one is looked up by `r_uid`; if it is no longer in the list, no
// popup appears.
void RaidListPage::showResult() {
    if (!entry_.news) {
        return;
    }
    const route::RaidResult& result = *entry_.news;
    if (result.defeated) {
        openDefeatedBossPopup(game_, result.s_img, BossPopupOrigin::RaidList);
    } else if (const auto raid = std::ranges::find(raids_, result.r_uid, &RaidBoss::r_uid);
               raid != raids_.end()) {
        // The result's picture name overrides the one in the list, and must be set before viewBoss
        // copies the raid.
        raid->s_img = result.s_img;
        viewBoss(*raid);
    }
}

void RaidListPage::openOrderMenu() {
    const auto menu = canvas()->add<Modal>(game_, ModalOptions{.closeOnTapOutside = true,
                                                               .dim = 0,
                                                               .back = ModalOptions::Back::PassesOn,
                                                               .name = "order_menu"});
    const Canvas entries = menu->canvas().group(kOrderMenu);
    entries.image("images/icon/list_drop_frame.png", {}, {.swallow = true});
    // The loop number is cast to RaidOrder and also picks the picture, so the codes must run from
    // 1 to kRaidOrders without gaps.
    for (int order = 1; order <= kRaidOrders; ++order) {
        // Centres the entries on the menu: with five orders the middle is 3, and the entries stand
        // at -100, -50, 0, 50 and 100.
        const Point at{0, kOrderPitch * (order - (kRaidOrders + 1) / 2)};
        const auto highlight =
            entries.imageButton("images/icon/list_drop_highlight.png", at,
                                [this, menu, order] {
                                    menu->close();
                                    applyOrder(static_cast<RaidOrder>(order));
                                },
                                {.bounce = false, .name = fmt::format("order_{}", order)});
        // Every entry has its highlight button, as that is what takes the tap. Those not chosen
        // are made almost transparent instead of being left out.
        highlight->alpha = order == codeOf(order_) ? 1 : 0.01F;
        entries.image(orderImage(order), at);
    }
}

// `order_` is set first because showRaids reads it. The scroll to the top comes last, since
// showRaids puts the old offset back.
void RaidListPage::applyOrder(RaidOrder order) {
    order_ = order;
    orderLabel_->setTexture(game_.resources.picture(orderImage(codeOf(order))));
    showRaids();
    list_->scrollTo(0);
}

void RaidListPage::showRaids() {
    // Read before clear() and restored after the rows are back, so that a boss dropping out does
    // not throw the player to the top of the list.
    const float offset = list_->offset();
    list_->clear();
    for (const RaidBoss& raid : ordered(raids_, order_, game_.data.player->p_username)) {
        addRow(raid);
    }
    list_->scrollTo(offset);
    emptyNote_->visible = raids_.empty();
}

// The tint marks raids found by the player, compared by username, whereas the place is looked up
// by `p_idx`.
void RaidListPage::addRow(const RaidBoss& raid) {
    const Personal& player = game_.data.player.getPersonal();
    const Canvas row = list_->addCell();
    row.image("images/layer/box_raid_row.png", {},
              {.tint = raid.p_username == player.p_username ? kOwnRaidTint : kWhite});
    addBossHeading(row, raid, kRowHeading);
    row.text(game_.texts(text::raid_list::kFoundBy) + raid.p_username, kRowFinder,
             {.size = 20, .align = Align::Left, .fill = palette::kCream, .maxWidth = 256});
    addBossHpBar(row, kRowHpBar, kRowHpBarWidth, raid.hpShare());
    addIconText(row, "images/icon/icon_raid_place.png", kRowPlace, raid.placeOf(player.p_idx));
    const Countdown timeLeft{
        .end = raid.r_finish_time,
        .label = addIconText(row, "images/icon/icon_raid_time.png", kRowTime,
                             timeForm(raid.r_finish_time - game_.serverClock.t())),
        .format = timeForm,
        .onExpiry = [this] { dropEscapedBosses(); }};
    // The label already holds the time left, so the countdown joins one tick later.
    scope().after(kFirstTick, [this, timeLeft] { countdowns_.add(timeLeft); });

    // Both actions copy `raid`. The reference is good only during the loop in showRaids, and
    // `raids_` itself is changed while rows are on screen.
    addRowButton(
        row.labelledButton({.face = "button_127x43_orange", .text = text::raid_list::kAttack},
                           kRowAttack),
        "attack", [this, raid] { askToAttack(raid); });
    addRowButton(row.labelledButton({.text = text::raid_list::kRecords}, kRowRecords), "records",
                 [this, raid] { openRaidRecords(game_, raid); });
}

void RaidListPage::addRowButton(const Handle<Node>& button, std::string name, Action action) {
    button->name = std::move(name);
    // Only gives feedback: the button drops to half size and springs back within 500 ms. It
    // returns false and leaves the action to the list's own tap handling.
    button->onTouch([this, button](const Touch& touch) {
        if (touch.began()) {
            button->setScale(0.5F);
            scope().tween(button, {.scale = 1, .time = 500, .ease = Ease::OutElastic});
        }
        return false;
    });
    list_->onTap(button, "Menu_o", std::move(action));
}

void RaidListPage::dropEscapedBosses() {
    const ServerSeconds now = game_.serverClock.t();
    // A boss whose time ends exactly now must go too, hence `<=`; with `<` the row whose countdown
    // has just run out could stay. One reading of the clock serves all raids.
    std::erase_if(raids_, [now](const RaidBoss& raid) { return raid.r_finish_time <= now; });
    showRaids();
}

void RaidListPage::askToAttack(const RaidBoss& raid) {
    // A raid of chapter 4 needs four open chapters. With three, the notice gets the number 3, the
    // chapter before it.
    if (std::ssize(game_.data.progress.openChapters()) < raid.b_chapter) {
        game_.popups.notice(game_.texts(text::raid_list::kChapterClosed, raid.b_chapter - 1));
    } else {
        viewBoss(raid);
    }
}

// The popup's action keeps its own copy of the raid, so the list may be rebuilt while the popup is
// open.
void RaidListPage::viewBoss(const RaidBoss& raid) {
    openBossPopup(game_, raid, BossPopupOrigin::RaidList,
                  [this, raid](bool bomb) { attack(raid, bomb); });
}

void RaidListPage::attack(const RaidBoss& raid, bool bomb) {
    // A normal attack costs no gold, so its gold check is made with a price of 0.
    const Price gold{Currency::Gold, bomb ? raid.bombatk : 0};
    // Bp is checked first, and `||` stops at the first failure, so at most one shop offer appears.
    // The player then stays on this page.
    if (!affordOrOfferShop(game_, scope(), kRaidPrice, text::raid_list::kTooLittleBp, kPageFade) ||
        !affordOrOfferShop(game_, scope(), gold, text::raid_list::kTooLittleGold, kPageFade)) {
        return;
    }
    // Carries the origin on to the battle. From home there is no dungeon to return to, so `dunNum`
    // is 0.
    const route::RaidEntry entry{
        .r_uid = raid.r_uid,
        .bomb = bomb,
        .place = entry_.origin,
        .dunNum = entry_.origin == route::RaidOrigin::Home ? 0 : entry_.dunNum,
        .fromRaidList = true};
    game_.navigation.openOverlay(route::BattlePositionCommon{entry}, fade(kPageFade));
}

}  // namespace brimhold::lobbies
