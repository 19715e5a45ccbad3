/*
 * Keeps the number of the open formation and the locks, and reads formations and prices from the
 * player's data whenever it draws or asks. openFormation() sets both and redraws the page, and
 * BuffBoard reports clicks through the actions given to it in create(). A purchase runs from a
 * question through a money check to a server call, whose callback draws the new state.
 */
#include "formation/upgrade/upgrade_page.h"

#include <fmt/format.h>

#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "formation/api.h"
#include "formation/rules/party_rules.h"
#include "formation/upgrade/buff_board.h"
#include "shell/analytics.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/time/server_clock.h"
#include "texts/position_upgrade.h"

namespace brimhold::formation {
namespace {

namespace words = text::position_upgrade;

constexpr Point kFirstTab{116, 168};
constexpr float kTabPitch = 55;
// From the middle of a tab.
constexpr Point kLamp{-58, 0};
constexpr Point kTabLabel{12, 0};
constexpr float kTabLabelWidth = 112;

constexpr Fill kCyanGradient{Color::hex(0xe0ffff), Color::hex(0x3fdcf0)};
constexpr Color kBeige = Color::hex(0xd9c9a3);

// Chooses among four questions, by whether the reroll is free and whether it is risky. Only the
// two paid ones use `rubies`.
std::string rerollQuestion(const Texts& texts, bool free, bool risky, std::int64_t rubies) {
    if (free) {
        return risky ? texts.lines(words::kAskRiskyFreeReroll) : texts(words::kRerollForFree);
    }
    // Both halves get the price, whichever of them has a place for it.
    const auto priced = [&](TextId first, TextId second) {
        return texts(first, rubies) + " " + texts(second, rubies);
    };
    if (!risky) {
        return priced(words::kAskReroll[0], words::kAskReroll[1]);
    }
    const auto& line = words::kAskRiskyReroll;
    return fmt::format("{}\n{}\n{}", texts(line[0]), texts(line[1]), priced(line[2], line[3]));
}

}  // namespace

void UpgradePage::create() {
    const Canvas window = addWindow({.titleImage = "images/icon/title_formation.png",
                                     .help = HelpTopic::FormationUpgrade,
                                     .dim = 0.5F});
    board_ = window->add<BuffBoard>(
        game_, BuffBoard::Actions{.levelUp = [this](int slot, int gold) { levelUp(slot, gold); },
                                  .toggleLock = [this](int slot) { toggleLock(slot); },
                                  .reroll = [this] { askToReroll(); }});
    tabs_ = window.group();
    // Comes before the first drawing, because the board decides between the free picture and a
    // price by the settings as they are then.
    renewFreeReroll(game_.data.formations, game_.serverClock.t());
    openFormation(1);
}

Formation UpgradePage::current() const {
    return game_.data.formations.formationOrFirst(number_);
}

int UpgradePage::formationsOwned() const {
    return static_cast<int>(game_.data.formations.getPositionOption().size());
}

// Also the way to redraw everything after a formation has been bought, as it renews both the tabs
// and the slots.
void UpgradePage::openFormation(int number) {
    number_ = number;
    // Locks belong to the formation on the screen and are not remembered: going to another tab and
    // back frees all slots. A reroll does not come through here, so its locks stay.
    locks_ = {};
    showTabs();
    showSlots();
}

void UpgradePage::showTabs() {
    tabs_->removeChildren();
    const Formations& formations = game_.data.formations;
    const int usable = formationChoice(formations).usable;
    for (int number = 1; number <= usable; ++number) {
        const bool open = number == number_;
        const Canvas tab = addTab(number - 1, [this, number] { openFormation(number); });
        tab.image(open ? "images/icon/lamp_formation_on.png" : "images/icon/lamp_formation_off.png",
                  kLamp);
        // Formations beyond the list of names share its last.
        const auto& names = words::kPositionTextArr;
        // Formations count from 1 and the names from 0. With three names, formation 2 takes
        // names[1], and formation 5 takes min(5, 3) - 1 = 2, the last.
        tab.text(names[std::min<std::size_t>(number, names.size()) - 1], kTabLabel,
                 {.size = 18,
                  .bold = true,
                  .fill = open ? kCyanGradient : Fill(kBeige),
                  .maxWidth = kTabLabelWidth});
    }
    // The plus tab takes the row after the last usable formation: with three usable, they fill
    // rows 0 to 2 and the plus stands in row 3. Without a next price there is no such tab.
    if (const auto price = nextFormationPrice(formations.getPositionEtc(), formationsOwned())) {
        const Canvas tab = addTab(usable, [this, price] { askToAddFormation(*price); });
        tab.text("+", {}, {.size = 32, .bold = true, .fill = kBeige});
    }
}

// Row 0 stands at y 168 and row 2 at 168 + 2 * 55 = 278. The names count from 1, so row 2 is
// "tab_3".
Canvas UpgradePage::addTab(int row, Action action) {
    const Canvas tab = tabs_.group(kFirstTab + Point{0, kTabPitch * row});
    tab.imageButton("images/button/button_formation_tab.png", {}, std::move(action),
                    {.sound = Click::Tap, .bounce = false, .name = fmt::format("tab_{}", row + 1)});
    return tab;
}

void UpgradePage::showSlots() {
    board_->show(current(), locks_);
}

// On false the caller has to stop, as the player has been sent towards the shop instead.
bool UpgradePage::canPayOrOfferShop(const Price& price) {
    return affordOrOfferShop(game_, scope(), price,
                             price.currency == Currency::Gold ? words::kNoGold : words::kNoRubies);
}

void UpgradePage::levelUp(int slot, int gold) {
    // Played before the money check, so it is heard even when the gold does not suffice.
    game_.sound.ePlay("Hero_Levelup");
    if (!canPayOrOfferShop({Currency::Gold, gold})) {
        return;
    }
    api::upgradeSlot(game_, scope(), number_, slot, [this, slot] {
        // The slots are drawn again first, so that the banner rises over the new level and its new
        // price.
        showSlots();
        board_->celebrateLevelUp(slot);
        game_.analytics.logEvent("POSITION UPGRADE");
    });
}

void UpgradePage::toggleLock(int slot) {
    // The namespace is needed: inside this class the plain name would find the member function.
    // The call changes locks_ itself and gives false when the lock is refused. The redraw shows
    // the new price of a reroll as well.
    if (formation::toggleLock(locks_, slot)) {
        showSlots();
    } else {
        game_.popups.notice(words::kTooManyLocks);
    }
}

void UpgradePage::askToReroll() {
    const FormationSettings& settings = game_.data.formations.getPositionEtc();
    // The risk and the price are worked out from the locks at this moment, so the question fits
    // what is on the screen.
    const std::string question =
        rerollQuestion(game_.texts, settings.is_free, risksBestGrade(current(), locks_),
                       rerollPrice(locks_, settings).amount);
    game_.popups.confirm(scope(), question, [this] { reroll(); });
}

// Reads the settings again, because time may have passed while the question was open. A free
// reroll skips the money check.
void UpgradePage::reroll() {
    const FormationSettings& settings = game_.data.formations.getPositionEtc();
    if (!settings.is_free && !canPayOrOfferShop(rerollPrice(locks_, settings))) {
        return;
    }
    api::rerollFormation(game_, scope(), number_, locks_, [this] { revealRerolled(); });
}

void UpgradePage::revealRerolled() {
    game_.sound.ePlay("Popup");
    // Must come before reveal(), which animates the labels that this drawing creates.
    showSlots();
    // The transparent layer is made before reveal() begins and stays until the last label has
    // landed. A redraw in between, for example by a click on a lock, would remove the labels in
    // flight.
    board_->reveal(locks_, [blocker = canvas().dim(0)] { blocker->remove(); });
}

void UpgradePage::askToAddFormation(const Price& price) {
    const TextId unit = price.currency == Currency::Gold ? words::kGoldWord : words::kRubyWord;
    const std::string amount = fmt::format("{}{}", price.amount, game_.texts(unit));
    game_.popups.confirm(scope(), game_.texts(words::kAddFormation, amount),
                         [this, price] { addFormation(price); });
}

void UpgradePage::addFormation(const Price& price) {
    if (!canPayOrOfferShop(price)) {
        return;
    }
    // The count is taken when the reply is there and not when the request is sent, so that the
    // newest formation opens: with two owned before, number 3.
    api::addFormation(game_, scope(), price.currency, [this] { openFormation(formationsOwned()); });
}

}  // namespace brimhold::formation
