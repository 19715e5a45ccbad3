/*
 * Sells draws from two boxes and plays their opening. A tap goes to ask, which works out currency
 * and price and wants a confirmation; send then makes the request, and its reply starts the
 * shaking, followed two seconds later by openBox with the prizes. Closing the result popup runs
 * closeBoxes, which readies both boxes for the next draw. blocker_ and shaking_ last from the
 * reply to the opening, and openBox ends both.
 */
#include "shop/market/draw_tab.h"

#include <fmt/core.h>

#include <cmath>

#include "common/widgets/reveal.h"
#include "core/random.h"
#include "core/text/text.h"
#include "shell/language/texts.h"
#include "shell/particles/particles.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"
#include "shop/market/draw_results.h"
#include "texts/market.h"

namespace brimhold::shop {
namespace {

namespace words = text::market;

constexpr Point kLeftPanel{290, 388};
constexpr Point kRightPanel{670, 388};

// From the middle of a panel.
constexpr Point kName{0, -154};
constexpr Point kBox{0, -52};
constexpr Point kFirstLine{0, 48};
constexpr Point kSecondLine{0, 72};
constexpr float kTextWidth = 300;
constexpr Point kSingleButton{-76, 144};
constexpr Point kTenButton{76, 144};

// From the middle of a button.
constexpr Point kCaption{0, -37};
constexpr Point kPriceIcon{-42, 0};
constexpr Size kPriceIconSize{28, 28};
constexpr Point kPrice{14, 0};
constexpr float kPriceWidth = 78;

constexpr float kBlockerDim = 0.05F;
constexpr Millis kShakeTime = 2000;
constexpr double kSwellMillisPerRadian = 200;
constexpr double kSwell = 0.1;
constexpr float kBurstShare = 0.7F;

std::string iconPath(std::string_view name) {
    return fmt::format("images/icon/{}.png", name);
}

struct Payment {
    DrawKind kind;
    Currency currency;
    TextId question;
};

// Ties a kind of draw to its currency and its question. Fame and Ruby share both, so they differ
// only in the price from the offer. A kind without a row here cannot be bought, because ask
// returns silently.
constexpr Payment kPayments[] = {
    {DrawKind::Friendship, Currency::Friendship, words::kDrawForFriendship},
    {DrawKind::Fame, Currency::Ruby, words::kDrawForRubies},
    {DrawKind::Gold, Currency::Gold, words::kDrawForGold},
    {DrawKind::Ruby, Currency::Ruby, words::kDrawForRubies},
};

}  // namespace

DrawTab::DrawTab(Game& game, Options options) : Widget(game), options_(std::move(options)) {
    const Canvas left = canvas().group(kLeftPanel, "left");
    left_ = addOffer(left, options_.offers[0]);
    right_ = addOffer(canvas().group(kRightPanel, "right"), options_.offers[1]);
    // The closed and the open picture of a box lie on the same spot. This hides the open ones, so
    // it has to come after both calls of addOffer.
    closeBoxes();
    if (options_.freegacha) {
        // Lies on the same spot as the single-draw button of the left box and is added later, so
        // it covers that one. It goes through ask as well, where freegacha brings the price to 0;
        // once it is removed, the button with the price is uncovered again.
        freeButton_ = left.labelledButton({.text = words::kFreeDraw, .size = 20}, kSingleButton,
                                          [this] { ask(options_.offers[0], Draws::One); },
                                          {.name = "draw_free"});
    }
}

DrawTab::Chest DrawTab::addOffer(const Canvas& panel, const DrawOffer& offer) {
    panel.image("images/layer/win_store_02.png");
    panel.text(offer.name, kName,
               {.size = 26,
                .bold = true,
                .fill = palette::kSilverGradient,
                .maxWidth = kTextWidth,
                .outline = 2});
    Chest chest{.closed = panel.image(iconPath(offer.closedBox), kBox, {.name = "box"}),
                .open = panel.image(iconPath(offer.openBox), kBox, {.name = "box_open"})};
    const TextOptions line{
        .size = 18, .fill = palette::kCream, .maxWidth = kTextWidth, .outline = 1};
    panel.text(offer.firstLine, kFirstLine, line);
    panel.text(offer.secondLine, kSecondLine, line);
    addDrawButton(panel, offer, Draws::One);
    addDrawButton(panel, offer, Draws::Ten);
    return chest;
}

void DrawTab::addDrawButton(const Canvas& panel, const DrawOffer& offer, Draws draws) {
    const Point at = draws == Draws::One ? kSingleButton : kTenButton;
    panel.text(game_.texts(words::kDrawCount, codeOf(draws)), at + kCaption,
               {.size = 18, .bold = true, .fill = palette::kGold});
    // The button gets no text of its own, since icon and price are drawn on its face. Its action
    // holds a copy of the offer, so it does not depend on the caller's reference.
    const Canvas face =
        panel.on(panel.labelledButton({}, at, [this, offer, draws] { ask(offer, draws); },
                                      {.name = fmt::format("draw_{}", codeOf(draws))}));
    face.image(iconPath(offer.priceIcon), kPriceIcon, {.size = kPriceIconSize});
    face.text(numberFormat(offer.price(draws)), kPrice,
              {.size = 22, .bold = true, .maxWidth = kPriceWidth, .outline = 1.5F});
}

void DrawTab::ask(const DrawOffer& offer, Draws draws) {
    const DrawKind kind = offer.kind;
    const auto* payment = std::ranges::find(kPayments, kind, &Payment::kind);
    if (payment == std::end(kPayments)) {
        return;
    }
    // A single fame draw has a popup with prices of its own, so it leaves before any question is
    // asked. Ten fame draws go on like the other kinds and cost offer.price in rubies.
    if (kind == DrawKind::Fame && draws == Draws::One) {
        options_.onFameDraw();
        return;
    }
    // Only one gold draw at a time can be free: ten gold draws keep their price even while
    // freegacha is set. The amount is fixed here, so the price in the question is also the one
    // checked after the answer.
    const bool free = options_.freegacha && kind == DrawKind::Gold && draws == Draws::One;
    const Price price{payment->currency, free ? 0 : offer.price(draws)};
    const std::string question = free ? game_.texts(words::kDrawForFree)
                                      : game_.texts(payment->question, numberFormat(price.amount));
    game_.popups.confirm(scope(), question, [this, price, kind, draws] {
        // The check waits for the confirmation, and a free draw passes through it with an amount
        // of 0. Nothing is sent when it fails.
        if (affordOrOfferTab(game_, scope(), price, options_.showTab)) {
            send(kind, draws);
        }
    });
}

// The prizes are stored with the reply; all that follows is show.
void DrawTab::send(DrawKind kind, Draws draws) {
    api::gachaShop(game_, scope(), kind, draws, [this, kind](const DrawReply& reply) {
        // Held until openBox, so that no other button can be pressed while the box shakes.
        blocker_ = blockInput(game_, kBlockerDim);
        game_.sound.ePlay("Gacha_1");
        shake(chestOf(kind).closed);
        // The prizes are copied into the timer, because the reply is only lent to this callback
        // and the box opens two seconds later.
        scope().after(kShakeTime, [this, kind, prizes = reply.prizes] { openBox(kind, prizes); });
    });
}

void DrawTab::shake(const Handle<Image>& box) {
    shaking_ = scope().eachFrame([this, box, random = game_.random.fork()]() mutable {
        // One swell takes 2 pi times 200, about 1257 ms, and the scale moves between 0.9 and 1.1.
        // Cutting it to an int gives a tilt of 1 while the scale is 1 or more and 0 below that, so
        // the box rattles only during the larger half of each swell.
        const double scale = 1 + kSwell * std::sin(scope().clock().now() / kSwellMillisPerRadian);
        const int tilt = static_cast<int>(scale);
        box->setScale(static_cast<float>(scale));
        box->rotation = static_cast<float>(random.between(-tilt, tilt));
    });
}

void DrawTab::openBox(DrawKind kind, const std::vector<Prize>& prizes) {
    game_.sound.ePlay("Gacha_2");
    blocker_.remove();
    // Otherwise the frame task would go on turning and scaling the hidden closed picture and spoil
    // what closeBoxes resets.
    shaking_.cancel();
    const Chest& chest = chestOf(kind);
    chest.closed->visible = false;
    chest.open->visible = true;
    burst(*chest.open, opensLeftBox(kind) ? "images/effect/light.png" : "images/icon/twinkle.png");

    if (kind == DrawKind::Gold) {
        // This is the tab's own copy. The page holds another one, from which it builds the next
        // tab, and learns of the draw through onOpened.
        options_.freegacha = false;
        freeButton_.remove();
    }
    options_.onOpened(kind);
    // The popup lies in a layer outside this tab, so its callback is tied to the tab's scope.
    // Until it is closed, the opened box stays visible behind it.
    showPrizes(options_.popupLayer, prizes, scope().guard([this] { closeBoxes(); }));
}

void DrawTab::burst(const Image& box, std::string_view particle) {
    burst_.remove();
    // The box is placed within its panel and the flow within the whole tab, so the position is
    // converted by way of content coordinates. The range is 0.7 of the box's width and height,
    // which ties the burst to the size of the picture.
    burst_ = newFlow(canvas(), contentToLocal(box.localToContent()),
                     {.look = {.imageSheet = wholePicture(game_, particle),
                               .scale = {0.5F, 0.5F},
                               .scaleVar = 0.8F,
                               .blendMode = Blend::Add},
                      .range = {box.width() * kBurstShare, box.height() * kBurstShare},
                      .angle = -90,
                      .spreadAngle = 120,
                      .velocity = 0.5F,
                      .randomVelocity = 0.5F,
                      .rotateVelocity = 10,
                      .bombCount = 30,
                      .life = 20});
}

void DrawTab::closeBoxes() {
    // The loop runs over copies of the two chests, but their handles lead to the same images.
    // Scale and rotation are reset because the shaking stops wherever its last frame left them.
    for (const Chest& chest : {left_, right_}) {
        chest.closed->setScale(1);
        chest.closed->rotation = 0;
        chest.closed->visible = true;
        chest.open->visible = false;
    }
}

}  // namespace brimhold::shop
