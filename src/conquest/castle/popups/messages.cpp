/*
 * Opens the castle menus' small windows for messages and questions, and supplies the button rows
 * that other castle popups use too. Both kinds of window share one frame and dimming, and place
 * their buttons in proportion to the frame's height. They are opened on the game and can outlast
 * the menu that asked, which is why a question's answer is bound to the caller's scope.
 */
#include "conquest/castle/popups/messages.h"

#include "common/flows/offer_shop.h"
#include "conquest/castle/widgets/shadow_text.h"
#include "shell/language/texts.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr Point kMessage{0, -25};
constexpr Point kCostLine{0, -50};
constexpr float kTextWidth = 500;
constexpr float kButtonsBelowCenter = 0.32F;  // Of the window's height.
constexpr float kButtonBesideCenter = 80;
constexpr float kButtonTextSize = 24;
constexpr Millis kShopSlide = 200;

Handle<Modal> openWindow(Game& game, std::string name) {
    return openModal(
        game,
        {.frame = "images/layer/win_popup.png", .dim = kCastleMenuDim, .name = std::move(name)});
}

// Measured from the window's centre downward: a frame 300 high puts the buttons at 96.
float buttonRow(const Modal& popup) {
    return kButtonsBelowCenter * popup.frameBox().height();
}

std::string costLine(const Texts& texts, const UpgradeCost& cost) {
    // Only an unset stone price is left out; a price of 0 stones would still be named.
    if (!cost.stone) {
        return texts(words::kCostInGold, cost.gold);
    }
    return texts(words::kCostInGoldAnd, cost.gold) + texts(words::kCostInStones, *cost.stone);
}

}  // namespace

void commonMessagePopup(Game& game, const Words& message) {
    if (message.empty()) {
        return;
    }
    const auto popup = openWindow(game, "castle_message");
    newShadowText(popup->window(), message, kMessage,
                  {.size = 26, .bold = true, .width = kTextWidth, .fixedAlign = true});
    addOkButton(popup->window(), buttonRow(*popup), popup->soleCloser());
}

// The cost stands above the question, which is centred in the window.
void commonConfirmationPopup(Game& game, Scope& scope, const Words& question, Action onOk,
                             const UpgradeCost& cost) {
    const auto popup = openWindow(game, "castle_question");
    newShadowText(
        popup->window(), costLine(game.texts, cost), kCostLine,
        {.size = 20, .bold = true, .fill = palette::kGold, .maxWidth = kTextWidth, .name = "cost"});
    newShadowText(popup->window(), question, {},
                  {.size = 20, .bold = true, .width = kTextWidth, .fixedAlign = true});
    // If the scope has ended, the guarded action does nothing and the button merely closes the
    // window. The handle is copied into the closure, since the local one is gone by the time of
    // the click.
    const auto agree = [popup, onOk = scope.guard(std::move(onOk))] {
        onOk();
        popup->close();
    };
    addButtonPair(popup->window(), buttonRow(*popup),
                  {words::kOk, agree, words::kCancel, popup->closer()});
}

// The scope is the caller's, so the offer is tied to the menu that lacked the gold.
void offerGoldShop(Game& game, Scope& scope) {
    offerShop(game, scope, ShopTab::Gold, std::array{words::kTooLittleGold, words::kGoToShop},
              kShopSlide);
}

// Cancel sits at 80 and the green button at -80. The green one is returned so that a caller can
// rename or remove it, as the attack confirmation does.
Handle<Node> addButtonPair(const Canvas& window, float y, ButtonPair buttons) {
    window.labelledButton(
        {.face = "button_127x43_orange", .text = buttons.cancelText, .size = kButtonTextSize},
        {kButtonBesideCenter, y}, std::move(buttons.cancel),
        {.sound = Click::Out, .name = "cancel"});
    return window.labelledButton({.text = buttons.okText, .size = kButtonTextSize},
                                 {-kButtonBesideCenter, y}, std::move(buttons.ok), {.name = "ok"});
}

// Callers with a single way out pass the window's `soleCloser` as the action.
void addOkButton(const Canvas& window, float y, Action action) {
    window.labelledButton({.text = words::kOk, .size = kButtonTextSize}, {0, y}, std::move(action),
                          {.name = "ok"});
}

}  // namespace brimhold::conquest
