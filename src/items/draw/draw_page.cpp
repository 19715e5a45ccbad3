/*
 * Sells draws of gear and shows what came of them. The offers arrive first and become a strip of
 * cards, each of which calls buy with the size chosen. buy checks the room in the bag, the
 * currency and the funds, then asks; the draw is requested only after a yes at an unchanged price.
 * A single draw plays the forging show and then opens the item's card, while a draw of ten goes
 * straight to a list of prizes.
 */
#include "items/draw/draw_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/items/class_colors.h"
#include "common/items/draw_list.h"
#include "common/items/item_detail.h"
#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "items/draw/offer_card.h"
#include "items/forging/forging_show.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "texts/item_gacha.h"

namespace brimhold::items {
namespace {

namespace label = text::item_gacha;

// Its width of 860 takes two cards at a pitch of 320 and 220 of a third, so from three offers on
// the strip has to scroll.
constexpr Box kStrip = Box::around({480, 368}, {860, 430});
constexpr float kCardPitch = 320;
constexpr double kLeastGaugeStep = 0.07;

constexpr ForgingTexts kTexts{.minDmg = label::kMinDamage,
                              .maxDmg = label::kMaxDamage,
                              .def = label::kDefence,
                              .fatal = label::kCriticalDamage,
                              .cri = label::kCritical,
                              .dodge = label::kDodge,
                              .att = label::kAttack,
                              .odef = label::kExtraDefence,
                              .acp = label::kSpeed,
                              .hit = label::kAccuracy,
                              .socket = label::kSocket,
                              .smithName = label::kSmith,
                              .remarks = {label::kManTalkList1, label::kManTalkList2,
                                          label::kManTalkList3, label::kManTalkList4}};

// Judged by the lower bounds of the kind, not by the rolled values. Damage needs both of its
// bounds above 0 and goes before defence; hit points remain for a kind that names neither.
MainValue measureOfAccessory(const ItemSpec& kind) {
    if (kind.item_dmg_min_min > 0 && kind.item_dmg_max_min > 0) {
        return MainValue::MinDamage;
    }
    return kind.item_pdef_min > 0 ? MainValue::Defence : MainValue::Hp;
}

}  // namespace

// The window is built only when the offers are here.
void DrawPage::create() {
    api::getGachaShopList(game_, scope(),
                          {[this](const DrawOffers& reply) { showOffers(reply.gachashop_list); },
                           {.wayOn = [this] { game_.navigation.hideOver(); }}});
}

void DrawPage::showOffers(std::vector<DrawOffer> offers) {
    // Works on the page's own copy of the list and comes before the cells are made, so other
    // offers leave no gaps.
    std::erase_if(offers, [](const DrawOffer& offer) { return !offer.isForGear(); });
    const Canvas window = addWindow({.titleImage = "images/menu/title_making_hero_item.png"});
    window.image("images/layer/win_in.png", kStrip.center());
    const auto strip = window->add<TapList>(game_, TapListOptions{.area = kStrip,
                                                                  .axis = Axis::Horizontal,
                                                                  .pitch = {kCardPitch, 0},
                                                                  .scrollBar = true,
                                                                  .name = "offers"});
    // Each card's callback takes a copy of its offer, since the vector is gone when this function
    // returns.
    for (const DrawOffer& offer : offers) {
        strip->addCell(fmt::format("offer_{}", offer.g_idx))
            ->add<OfferCard>(game_, offer, [this, offer](DrawSize size) { buy(offer, size); });
    }
}

void DrawPage::buy(const DrawOffer& offer, DrawSize size) {
    // The code of a size is its number of draws. Room is asked for all of them, though some prizes
    // of a ten may be no items.
    if (game_.data.items.bagRoom() < codeOf(size)) {
        game_.popups.notice(label::kNoRoom);
        return;
    }
    // An offer whose currency is not known cannot be bought, and the press does nothing.
    const std::optional<Currency> currency = offer.currency();
    if (!currency) {
        return;
    }
    // The price depends on the time, so it is taken by the server's clock and not the device's.
    const Price price{*currency, offer.priceOf(size, game_.serverClock.t())};
    const Words shortage =
        currency == Currency::Ruby ? Words(label::kNotEnoughRubyArr) : Words(label::kNotEnoughGold);
    // Without the funds the purchase ends here, before the question.
    if (affordOrOfferShop(game_, scope(), price, shortage)) {
        const std::string cost =
            game_.texts(*currency == Currency::Ruby ? label::kRubies : label::kGold,
                        numberFormat(price.amount));
        // The price in the question is kept as `asked` and compared on a yes. If 300 was asked and
        // the price is 500 by then, nothing is drawn: buy starts over, with its checks and a new
        // question that names 500.
        game_.popups.confirm(scope(), game_.texts(label::kPriceQuestion, cost),
                             [this, offer, size, asked = price.amount] {
                                 // A sale may have ended over the question.
                                 if (offer.priceOf(size, game_.serverClock.t()) == asked) {
                                     draw(offer.g_idx, size);
                                 } else {
                                     buy(offer, size);
                                 }
                             });
    }
}

void DrawPage::draw(int g_idx, DrawSize size) {
    // The size only picks the request; both send nothing but g_idx, so the price is not part of
    // them.
    if (size == DrawSize::Single) {
        api::drawOne(game_, scope(), g_idx, [this](const SingleDraw& drawn) { forge(drawn); });
    } else {
        api::drawTen(game_, scope(), g_idx, [this](const TenDraws& drawn) { list(drawn); });
    }
}

// Shows makeItem, whose base values were filled in when the reply was read, and not the entry that
// went into the bag. The item is copied for onClosed, which runs long after the reply is gone. The
// quality that the show reports is not used.
void DrawPage::forge(const SingleDraw& drawn) {
    const Item& item = drawn.makeItem;
    playForgingShow(game_,
                    {.item = item,
                     .gauges = qualityGauges(item, drawn.kind, measureOfAccessory(drawn.kind)),
                     .texts = kTexts,
                     .leastStep = kLeastGaugeStep,
                     .onClosed = [this, item](Quality) { openCard(item); }});
}

void DrawPage::openCard(const Item& item) {
    const auto popup = canvas()->add<Modal>(game_, ModalOptions{.dim = 0.5F, .name = "drawn_item"});
    // The card's own close button and the OK button below both close this popup.
    const Canvas card = itemDetailView(
        popup->canvas(), item, {.onClose = popup->closer(), .closeButton = {.sound = Click::Open}});
    card.labelledButton({.text = label::kOk, .size = 20}, {kItemCard.center().x, kItemCardButtonsY},
                        popup->soleCloser(), {.sound = Click::Out, .name = "ok"});
}

void DrawPage::list(const TenDraws& drawn) {
    DrawListOptions options;
    for (const TenDraws::Entry& entry : drawn.entries) {
        // The reply names the picture without its ending. A prize that is no item gets an empty
        // list of sockets, as front() must not be called on an empty vector; otherwise the first
        // item tells which sockets to show.
        options.prizes.push_back({.picture = entry.img + ".png",
                                  .text = entry.msg,
                                  .fill = prizeColor(entry.item),
                                  .sockets = entry.item.empty() ? std::vector<SocketShape>()
                                                                : entry.item.front().j_limit});
    }
    openDrawList(canvas(), options);
}

}  // namespace brimhold::items
