/*
 * Runs a summoning from the offer cards to the popup with the new pets. A tap on a card goes to
 * confirm, then to summon, which checks room and payment and sends the request, and the reply goes
 * to hatch. The Draw travels unchanged through these steps, and confirm and canPayFor both derive
 * the price from it with drawPrice, so the question and the check agree. The page itself stores
 * little more than the group with the ticket counts.
 */
#include "heroes/pet/summon/summon_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/widgets/reward_icon.h"
#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "heroes/pet/api.h"
#include "heroes/pet/summon/batch_popup.h"
#include "heroes/pet/summon/hatch_show.h"
#include "heroes/pet/summon/offer_card.h"
#include "heroes/pet/widgets/pet_sheet.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "texts/pet_gacha.h"

namespace brimhold::heroes {
namespace {

namespace words = text::pet_gacha;

constexpr Point kSubtitle{480, 148};
constexpr Box kStrip = Box::at({55, 168}, {850, 440});
// Two cards fill the strip, as 2 * 425 = 850. Further ones are reached by scrolling.
constexpr float kCardPitch = 425;
constexpr Point kTicketPicture{-44, 0};
constexpr Point kTicketCountEnd{52, 0};

struct TicketCounter {
    int item_idx;
    Egg egg;
    std::string_view picture;
    Point at;
};

// The item ids are fixed here, while a draw takes its ticket from the offer's use_ticket. A
// counter tells the player about an offer only as long as both name the same item.
constexpr TicketCounter kTicketCounters[] = {
    {1137, Egg::Pale, "images/icon/ticket_pet_02.png", {580, 98}},
    {1138, Egg::Golden, "images/icon/ticket_pet_01.png", {730, 98}},
};

// A value outside the named currencies falls through the switch and gets the ruby text.
TextId priceText(Currency currency) {
    switch (currency) {
        case Currency::Gold:
            return words::kGold;
        case Currency::Ap:
            return words::kAp;
        case Currency::Bp:
            return words::kBp;
        case Currency::Ruby:
            return words::kRubies;
        case Currency::Honor:
            return words::kHonor;
        case Currency::Friendship:
            return words::kFriendship;
        case Currency::Spirit:
            return words::kSpirit;
    }
    return words::kRubies;
}

std::string ticketName(const Specs& specs, const PetGachaSpec& offer) {
    const ItemSpec* ticket = specs.itemInfo(offer.use_ticket);
    // A ticket without a spec yields an empty name, so the question can still be put together.
    return ticket != nullptr ? ticket->name : "";
}

}  // namespace

void SummonPage::create() {
    const Canvas window = addHallWindow(
        {.titleImage = "images/menu/title_pet_summons.png", .help = HelpTopic::PetSummon});
    window.text(words::kSubtitle, kSubtitle,
                {.size = 23, .fill = palette::kCream, .maxWidth = kStrip.width()});
    // The counts have a group of their own, so showTickets can clear and redraw them without
    // touching the rest of the window. It must exist before the first call.
    tickets_ = window.group();
    showTickets();

    const auto strip = window->add<TapList>(
        game_, TapListOptions{.area = kStrip, .axis = Axis::Horizontal, .pitch = {kCardPitch, 0}});
    for (const SummonOffer& offer : summonOffers(game_.data.specs.getPetGacha())) {
        // The handler copies the offer, since the list from summonOffers is gone after the loop
        // while the cards stay.
        drawOfferCard(strip->addCell(fmt::format("offer_{}", offer.position)), offer,
                      [this, offer](Draw draw) { confirm(offer, draw); });
    }
}

void SummonPage::showTickets() {
    tickets_->removeChildren();
    for (const TicketCounter& counter : kTicketCounters) {
        const Canvas box =
            tickets_.group(counter.at, fmt::format("tickets_{}", codeOf(counter.egg)));
        box.image("images/icon/box_pet_tickets.png");
        box.image(counter.picture, kTicketPicture);
        box.text(
            game_.data.items.itemNumCheck(counter.item_idx), kTicketCountEnd,
            {.size = 26, .bold = true, .align = Align::Right, .fill = eggGradient(counter.egg)});
    }
}

void SummonPage::confirm(const SummonOffer& offer, Draw draw) {
    // No price means that the draw is paid with tickets. A batch then reads as the ticket's name
    // followed by "x10".
    const std::optional<Price> money = drawPrice(offer.spec, draw);
    const std::string cost =
        money ? game_.texts(priceText(money->currency), numberFormat(money->amount))
              : fmt::format("{} x{}", ticketName(game_.data.specs, offer.spec), draw.eggs);
    game_.popups.confirm(scope(), game_.texts(words::kReallySummon, cost),
                         [this, offer, draw] { summon(offer, draw); });
}

void SummonPage::summon(const SummonOffer& offer, Draw draw) {
    // Room is checked before payment, so a full nest never leads the player to the shop. With 100
    // places, 90 pets leave room for a batch and 91 do not.
    if (game_.data.pets.count() + draw.eggs > game_.data.player->nest_slot) {
        game_.popups.notice(words::kNestFull);
        return;
    }
    if (!canPayFor(offer.spec, draw)) {
        return;
    }
    game_.sound.ePlay("summons");
    api::summonPets(game_, scope(), offer.spec, draw,
                    [this, egg = offer.egg(), draw](const NewPetsReply& reply) {
                        hatch(egg, reply.pets(), draw.eggs > 1);
                    });
}

// If not, it tells the player what is lacking.
bool SummonPage::canPayFor(const PetGachaSpec& offer, Draw draw) {
    const std::optional<Price> money = drawPrice(offer, draw);
    // Gold and rubies can be bought, so a shortage of them goes through the flow that offers the
    // shop. Other currencies and tickets end in a plain notice.
    if (money && (money->currency == Currency::Gold || money->currency == Currency::Ruby)) {
        return affordOrOfferShop(
            game_, scope(), *money,
            money->currency == Currency::Gold ? words::kTooLittleGold : words::kTooFewRubies);
    }
    const bool enough = money ? canAfford(game_, *money)
                              : game_.data.items.itemNumCheck(offer.use_ticket) >= draw.eggs;
    if (!enough) {
        const std::string lacking = money ? rewardLabel(game_, {rewardTypeOf(money->currency)})
                                          : ticketName(game_.data.specs, offer);
        game_.popups.notice(lacking + game_.texts(words::kLacking));
    }
    return enough;
}

void SummonPage::hatch(Egg egg, const std::vector<Pet>& pets, bool batch) {
    // Redraws the counts behind the show, so that they are up to date when the light fades.
    showTickets();
    for (const Pet& pet : pets) {
        api::announceIfRare(game_, pet, {words::kWho, words::kStars, words::kGained});
    }
    // The callback runs seconds later, in the white light, so it holds a copy of the pets and not
    // a reference into the reply.
    playHatchShow(game_, egg, scope().guard([this, pets, batch] {
        // The number of eggs asked for decides, not the number of pets received. A single draw
        // that brings no pet opens nothing.
        if (batch) {
            openBatchPopup(canvas(), pets);
        } else if (!pets.empty()) {
            openNewPetPopup(canvas(), pets.front(),
                            {.gained = words::kGained, .closeLabel = words::kOk, .dim = 0.8F});
        }
    }));
}

}  // namespace brimhold::heroes
