/*
 * Draws one offer as a card: the egg on its stand, the name, and two rows that differ in the
 * number of eggs. Each row works out for itself which buttons it gets, from drawPrice for money
 * and from the offer's use_ticket for tickets. The buttons neither check nor charge anything. They
 * report the chosen Draw through onDraw, and the owner of the card does the rest.
 */
#include "heroes/pet/summon/offer_card.h"

#include <fmt/core.h>

#include "common/widgets/reward_icon.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/build.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "texts/pet_gacha.h"

namespace brimhold::heroes {
namespace {

constexpr Point kEgg{0, -132};
constexpr Point kStand{0, -66};
constexpr Point kName{0, -14};
constexpr float kNameWidth = 220;
constexpr Point kSingleRow{0, 60};
constexpr Point kBatchRow{0, 156};

// Within a row.
constexpr Point kLabel{-178, -25};
constexpr Point kDescription{-178, -10};
// The width also limits the label above the description, so that neither runs under the money
// button.
constexpr Size kDescriptionSize{146, 48};
constexpr Point kMoneyButton{40, 0};
constexpr Point kTicketButton{146, 0};
// Moves the ticket button from x 146 to x 71, into the room that the money button leaves.
constexpr Point kLoneTicketShift{-75, 0};

// Within a button.
constexpr Point kMoneyIcon{-40, 0};
constexpr Point kAmount{17, 0};
constexpr float kAmountWidth = 76;
constexpr Point kTicketPicture{0, -10};
constexpr Point kTicketCount{0, 19};

// Editions that may not sell draws for rubies offer this egg for tickets alone.
constexpr int kRestrictedPosition = 2;

// Returns the group and not the face, so that callers can place icons and text on the button
// relative to its centre.
Canvas addButton(const Canvas& row, std::string_view face, Point at, std::string name,
                 Action action) {
    const Canvas button = row.group(at);
    makeButton(row.game(), button.image(face, {}, {.name = std::move(name)}), std::move(action));
    return button;
}

void addMoneyButton(const Canvas& row, const Price& price, Action action) {
    const Canvas button = addButton(row, "images/button/button_127x60_orange.png", kMoneyButton,
                                    "buy", std::move(action));
    addRewardIcon(button, {rewardTypeOf(price.currency)}, kMoneyIcon, RewardArt::Small, 0.7F);
    button.text(numberFormat(price.amount), kAmount,
                {.size = 24, .bold = true, .maxWidth = kAmountWidth, .outline = 2});
}

// A ticket pays for one egg, so the number of eggs is also the number of tickets written on the
// button.
void addTicketButton(const Canvas& row, Point at, int ticket, int eggs, Action action) {
    const Canvas button =
        addButton(row, "images/button/button_73x73_green.png", at, "ticket", std::move(action));
    addRewardIcon(button, {.type = RewardType::Item, .itemId = ticket}, kTicketPicture,
                  RewardArt::Small, 1.2F);
    button.text(eggs, kTicketCount, {.size = 22, .bold = true, .outline = 2});
}

void addRow(const Canvas& row, const SummonOffer& offer, int eggs,
            const std::function<void(Draw)>& onDraw) {
    const Game& game = row.game();
    row.image("images/layer/box_summons_row.png");
    row.text(game.texts(text::pet_gacha::kEggs, eggs), kLabel,
             {.size = 23,
              .bold = true,
              .align = Align::Left,
              .fill = palette::kGreen,
              .maxWidth = kDescriptionSize.width});
    const auto description =
        row.text(eggs == 1 ? offer.spec.g_desc : offer.spec.ten_desc, kDescription,
                 {.size = 19,
                  .align = Align::Left,
                  .fill = eggGradient(offer.egg()),
                  .width = kDescriptionSize.width,
                  .fromTop = true});
    limitHeight(*description, kDescriptionSize.height);

    // Takes away the money button and nothing else. The position counts closed offers too, so this
    // stays the same egg when the first offer is closed.
    const bool restricted = game.build.gachaVisible && offer.position == kRestrictedPosition;
    if (const auto price = drawPrice(offer.spec, {.eggs = eggs}); price && !restricted) {
        // The action keeps its own copy of onDraw, because the button outlives this call and the
        // reference may not.
        addMoneyButton(row, *price, [onDraw, eggs] { onDraw({.eggs = eggs}); });
    }
    // An offer without a ticket item gets no ticket button. The button moves over just for the
    // restricted egg. Where a price is missing for another reason, it keeps its usual place.
    if (offer.spec.use_ticket > 0) {
        addTicketButton(row, restricted ? kTicketButton + kLoneTicketShift : kTicketButton,
                        offer.spec.use_ticket, eggs,
                        [onDraw, eggs] { onDraw({.eggs = eggs, .byTicket = true}); });
    }
}

}  // namespace

// The ticket counters of the summon page use this too, so a count has the colours of the egg it
// belongs to.
Fill eggGradient(Egg egg) {
    return egg == Egg::Pale ? palette::kSilverGradient : palette::kGoldGradient;
}

void drawOfferCard(const Canvas& card, const SummonOffer& offer,
                   const std::function<void(Draw)>& onDraw) {
    // The egg follows from whether the position is odd or even, so a third offer would get the
    // same pictures as the first.
    const int egg = codeOf(offer.egg());
    card.image(fmt::format("images/layer/box_summons_0{}.png", egg));
    card.image(fmt::format("images/layer/image_egg_bottom_0{}.png", egg), kStand);
    card.image(fmt::format("images/layer/image_egg_0{}.png", egg), kEgg);
    card.image("images/menu/box_egg_name.png", kName);
    card.text(offer.spec.g_name, kName,
              {.size = 26, .bold = true, .fill = eggGradient(offer.egg()), .maxWidth = kNameWidth});
    addRow(card.group(kSingleRow, "single"), offer, 1, onDraw);
    addRow(card.group(kBatchRow, "batch"), offer, kEggsInBatch, onDraw);
}

}  // namespace brimhold::heroes
