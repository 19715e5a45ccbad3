#include "social/chat/chat_ticker.h"

#include "core/text/text.h"
#include "engine/screen.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/home.h"
#include "social/chat/chat_lines.h"

namespace brimhold::social {
namespace {

constexpr Point kBoxFromCorner{15, 60};
// The home page has its second row of counters there, and its event icons below them.
constexpr Point kBoxAtHome{92, 122};
constexpr float kPadding = 5;
constexpr Millis kShowTime = 7000;

constexpr float kBannerY = 200;
constexpr Millis kBannerGrowTime = 500;
constexpr Millis kBannerTime = 3000;

}  // namespace

ChatTicker::ChatTicker(Game& game) : Widget(game) {
    touchable = false;
    box_ = canvas().group({}, "chat_ticker");
    box_->visible = false;
    panel_ = box_.rect({}, {}, kBlack, {.alpha = 0.6F, .cornerRadius = kPadding});
    panel_->anchorX = 0;
    text_ = box_.text({}, {kPadding, 0},
                      {.size = 18,
                       .align = Align::Left,
                       .outline = 1.5F,
                       .systemFont = true,
                       .name = "ticker_text"});
    place();
    scope().eachFrame([this] { place(); });
}

void ChatTicker::place() {
    const bool atHome = game_.navigation.topPage() == route::Base::kPage;
    const Point corner{game_.screen.sx, game_.screen.sy};
    box_->setPosition(corner + (atHome ? kBoxAtHome : kBoxFromCorner));
    // The top bar shares the layer, and is built anew for many pages.
    if (box_->visible) {
        toFront();
    }
}

void ChatTicker::showSimpleChat(const ChatMessage& message) {
    const auto ticker = tickerText(game_.texts, message);
    if (!ticker) {
        return;
    }
    // Line breaks would let another player cover the screen.
    text_->setText(replaceAll(ticker->text, "\n", " "));
    text_->fill = ticker->color;
    panel_->setSize({text_->width() + 2 * kPadding, text_->height() + 2 * kPadding});
    box_->visible = true;
    showTimer_.cancel();
    showTimer_ = scope().after(kShowTime, [this] { box_->visible = false; });
    if (ticker->withBanner) {
        showBanner(text_->text());
    }
}

void ChatTicker::showBanner(const std::string& text) {
    const auto banner = canvas().text(text, {game_.screen.scx, kBannerY},
                                      {.size = 22, .outline = 2, .name = "siege_banner"});
    scope().tween(banner,
                  {.scale = 0.1F, .time = kBannerGrowTime, .ease = Ease::OutExpo, .from = true});
    scope().after(kBannerTime, [banner] { banner->remove(); });
}

}  // namespace brimhold::social
