/*
 * Draws a card for each ruin in the game data and leads from a tapped card to the
 * WorldBossPosition overlay. create() lays out the window, the count of entries left and a
 * sideways list; drawCard() fills each cell and hands back its button, which the list then watches
 * for taps. A tap ends in enterRuin(), which tests entries and then AP before it passes the ruin
 * on. The page keeps no state of its own: specs and player data are read through game_.
 */
#include "lobbies/ruins/ruins_page.h"

#include <fmt/core.h>

#include "common/flows/new_day.h"
#include "common/flows/offer_shop.h"
#include "common/widgets/reward_icon.h"
#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "lobbies/lobby_parts.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/lobbies.h"
#include "shell/sound/sound.h"
#include "texts/single_raid.h"

namespace brimhold::lobbies {
namespace {

constexpr Millis kFade = 300;
constexpr Point kEntriesRightEnd{868, 98};
constexpr float kEntriesPadding = 40;
constexpr Box kCards{30, 140, 930, 606};
constexpr float kCardPitch = 280;
constexpr int kCardColors = 5;  // One for each guardian; further ruins repeat them.
// Three cards stand in the middle. More start at the edge, so that the next one peeps in.
constexpr int kCardsInView = 3;
// Three cells of 280 take 840 of the 900 that kCards is wide, so 30 before the first leaves 30
// after the last.
constexpr float kCenteringPadding = 30;

// Offsets from a card's origin. Rewards run down from y 32 in steps of 48, so a third stands at
// 128, while a fourth at 176 would run into the entry button at 188.
constexpr Point kGuardianName{0, -199};
constexpr Point kGuardian{0, -103};
constexpr Point kHpIcon{-84, -20};
constexpr Point kFirstReward{-84, 32};
constexpr float kRewardPitch = 48;
constexpr float kCurrencyScale = 0.8F;
constexpr Point kBesideIcon{32, 0};
constexpr Point kEntryButton{0, 188};

// Searches from the back, so when two bosses share a boss_index the later one counts. The result
// points into the vector of the specs; null means that no boss has the ruin's nd_idx, and
// addGuardian() then draws a question mark.
const NineBossSpec* guardianOf(const Specs& specs, const NineInfoSpec& ruin) {
    const std::vector<NineBossSpec>& bosses = specs.getNineBoss();
    const auto boss =
        std::ranges::find(bosses.rbegin(), bosses.rend(), ruin.nd_idx, &NineBossSpec::boss_index);
    return boss == bosses.rend() ? nullptr : &*boss;
}

// Beside an icon at x -84 the text starts at -52, and its width limit of 164 ends it at 112, just
// inside the reward strip, which reaches 114.
void addFigure(const Canvas& card, Point icon, const std::string& text) {
    card.text(
        text, icon + kBesideIcon,
        {.size = 23, .bold = true, .align = Align::Left, .fill = palette::kCream, .maxWidth = 164});
}

void addGuardian(const Canvas& card, const NineBossSpec* boss) {
    card.image("images/icon/frame_yellow.png", kGuardian, {.scale = 1.3F});
    if (!boss) {
        card.text("?", kGuardian, {.size = 72, .bold = true, .fill = palette::kMuted});
        return;
    }
    card.text(fmt::format("Lv.{} {}", boss->lv, boss->boss_name), kGuardianName,
              {.size = 25,
               .bold = true,
               .fill = palette::kGoldGradient,
               .maxWidth = 232,
               .outline = 1.5F});
    card.serverImage(fmt::format("S_{}.png", boss->img), kGuardian, {.scale = 1.3F});
    card.image("images/icon/hp_golem_dungeon.png", kHpIcon);
    addFigure(card, kHpIcon, "HP : " + numberFormat(boss->hp));
}

void addReward(const Canvas& card, const NineInfoSpec::Drop& drop, Point at) {
    card.rect({0, at.y}, {228, kRewardPitch - 4}, kBlack, {.alpha = 0.3F, .cornerRadius = 8});
    // An item that the game data lacks is shown as some item, not as a currency.
    const bool known = card.game().data.specs.itemInfo(drop.reward_drop_item) != nullptr;
    // Full size goes to items found in the game data. Currencies are drawn at 0.8, and so is an
    // item that is not found, which is asked for with id 0.
    const bool isItemArt = drop.reward_type == RewardType::Item && known;
    addRewardIcon(card, {.type = drop.reward_type, .itemId = known ? drop.reward_drop_item : 0}, at,
                  RewardArt::Small, isItemArt ? 1 : kCurrencyScale);
    std::string amount = numberFormat(drop.reward_min_cnt);
    // A fixed amount is a single number, while 5 to 10 becomes "5 ~ 10".
    if (drop.reward_max_cnt != drop.reward_min_cnt) {
        amount += " ~ " + numberFormat(drop.reward_max_cnt);
    }
    addFigure(card, at, amount);
}

// Returns its entry button.
Handle<Node> drawCard(const Canvas& card, const NineInfoSpec& ruin) {
    // An nd_idx of 7 gives card 2. max() comes first because a negative index would leave a
    // negative remainder, and so the name of an image outside 0 to 4.
    card.image(
        fmt::format("images/layer/box_ruins_card_{}.png", std::max(ruin.nd_idx, 0) % kCardColors));
    addGuardian(card, guardianOf(card.game().data.specs, ruin));
    Point at = kFirstReward;
    for (const NineInfoSpec::Drop& drop : ruin.rewards) {
        if (drop.reward_type != RewardType::None) {
            addReward(card, drop, at);
        }
        // The step is taken for an empty slot too, so rewards keep their places: with None in the
        // second slot, the third still stands at y 128.
        at.y += kRewardPitch;
    }

    ButtonLabel label{.face = "button_157x43_green", .text = text::single_raid::kEnter};
    if (ruin.use_ap != 0) {
        label.align = ButtonLabel::Place::Left;
        label.price = {.icon = ButtonPrice::Icon::Ap,
                       .text = ruin.use_ap,
                       .size = 21,
                       .align = ButtonPrice::Place::Right};
    }
    const auto button = card.labelledButton(label, kEntryButton);
    button->name = fmt::format("enter_{}", ruin.nd_idx);
    return button;
}

// The text is made first because the dark pill takes its centre and width from it: words 100 wide
// give a pill of 140. Ending the words 20 short of kEntriesRightEnd puts the pill's right edge at
// x 868, and toBack() moves it behind them.
void addEntryCount(const Canvas& window, const std::string& words) {
    const auto count =
        window.text(words, kEntriesRightEnd - Point{kEntriesPadding / 2, 0},
                    {.size = 24, .bold = true, .align = Align::Right, .fill = palette::kCream});
    window
        .rect(count->bounds().center(), {count->width() + kEntriesPadding, 40}, kBlack,
              {.alpha = 0.6F, .cornerRadius = 20})
        ->toBack();
}

}  // namespace

void RuinsPage::create() {
    canvas().serverBackground("BG_Temple.jpg");
    const Canvas window = addWindow({.titleImage = "images/menu/title_guardian_ruins.png",
                                     .onClose = [this] { goHome(game_, kFade); },
                                     .dim = 0.15F,
                                     .frame = ""});
    addEntryCount(window,
                  game_.texts(text::single_raid::kEntriesLeft, game_.data.player->golem_count));
    window.image("images/layer/box_ruins_cards.png", kCards.center());

    const std::vector<NineInfoSpec>& ruins = game_.data.specs.getNineInfo();
    const auto cards = window->add<TapList>(
        game_, TapListOptions{.area = kCards,
                              .axis = Axis::Horizontal,
                              .pitch = {kCardPitch, 0},
                              .padding = std::ssize(ruins) > kCardsInView ? 0 : kCenteringPadding,
                              .tolerance = Size{10, 10}});
    for (const NineInfoSpec& ruin : ruins) {
        // The handler holds its own copy of the ruin, so a later tap does not depend on the loop's
        // reference.
        cards->onTap(drawCard(cards->addCell(), ruin), [this, ruin] { enterRuin(ruin); });
    }
}

void RuinsPage::enter() {
    followDay(game_, scope(), route::SingleRaid{});
}

// Entries are tested before AP, so a player who lacks both is told about the entries and is not
// offered the shop. golem_count is read here, not lowered.
void RuinsPage::enterRuin(const NineInfoSpec& ruin) {
    game_.sound.ePlay("Menu_o");
    if (game_.data.player->golem_count < 1) {
        game_.popups.notice(text::single_raid::kNoEntries);
        return;
    }
    if (!affordOrOfferShop(game_, scope(), {Currency::Ap, ruin.use_ap},
                           text::single_raid::kTooLittleAp, kPageFade)) {
        return;
    }
    route::RuinsEntry entry{.n_idx = ruin.nd_idx, .n_needAp = ruin.use_ap};
    for (const NineInfoSpec::Drop& drop : ruin.rewards) {
        if (drop.reward_type == RewardType::Item) {
            entry.itemCheck.push_back(drop.reward_drop_item);
        }
    }
    game_.navigation.openOverlay(route::WorldBossPosition{entry}, fade(kFade));
}

}  // namespace brimhold::lobbies
