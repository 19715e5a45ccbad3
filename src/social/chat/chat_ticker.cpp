#include "social/chat/chat_ticker.h"

#include "core/text/text.h"
#include "core/text/utf8.h"
#include "engine/screen.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/home.h"
#include "social/chat/chat_lines.h"

namespace brimhold::social {
namespace {

// The box's distances from the edges of the screen. The one to the top is that of its middle.
struct Margins {
    float left;
    float top;
    float right;
};
constexpr Margins kOnPages{.left = 15, .top = 60, .right = 15};
// The home page has its second row of counters there, and icons down both sides.
constexpr Margins kAtHome{.left = 92, .top = 122, .right = 150};
constexpr float kPadding = 5;
// A window's gold edge runs behind the text, and must not strike it through.
constexpr float kTextRim = 4;
constexpr Millis kShowTime = 7000;

constexpr float kBannerY = 200;
constexpr Size kBannerMargin{40, 14};
constexpr Millis kBannerGrowTime = 500;
constexpr Millis kBannerTime = 3000;

Margins marginsOn(const Navigation& navigation) {
    return navigation.topPage() == route::Base::kPage ? kAtHome : kOnPages;
}

// Gives the line an ellipsis for what does not fit the width.
void cutToFit(Text& line, float width) {
    constexpr std::string_view kEllipsis = "...";
    const TextLayout& layout = line.layout();
    if (layout.size.width <= width) {
        return;
    }
    const float room = width - static_cast<float>(kEllipsis.size()) * layout.fontSize / 3;
    const auto cut = std::ranges::find_if(layout.letters, [room](const TextLayout::Letter& letter) {
        return letter.pen.x + letter.advance > room;
    });
    const auto kept = static_cast<std::size_t>(cut - layout.letters.begin());
    line.setText(utf8::prefix(line.text(), kept).append(kEllipsis));
}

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
                       .outline = kTextRim,
                       .systemFont = true,
                       .name = "ticker_text"});
    place();
    scope().eachFrame([this] { place(); });
}

void ChatTicker::place() {
    const Margins margins = marginsOn(game_.navigation);
    box_->setPosition({game_.screen.sx + margins.left, game_.screen.sy + margins.top});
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
    const std::string line = replaceAll(ticker->text, "\n", " ");
    const Margins margins = marginsOn(game_.navigation);
    text_->setText(line);
    cutToFit(*text_, game_.screen.smw - margins.left - margins.right - 2 * kPadding);
    text_->fill = ticker->color;
    panel_->setSize({text_->width() + 2 * kPadding, text_->height() + 2 * kPadding});
    box_->visible = true;
    showTimer_.cancel();
    showTimer_ = scope().after(kShowTime, [this] { box_->visible = false; });
    if (ticker->withBanner) {
        showBanner(line);
    }
}

void ChatTicker::showBanner(const std::string& text) {
    const Canvas banner = canvas().group({game_.screen.scx, kBannerY}, "siege_banner");
    const auto plate = banner.rect({}, {}, kBlack, {.alpha = 0.8F, .cornerRadius = kPadding});
    const auto words = banner.text(text, {}, {.size = 22, .outline = 2});
    plate->setSize({words->width() + kBannerMargin.width, words->height() + kBannerMargin.height});
    scope().tween(banner,
                  {.scale = 0.1F, .time = kBannerGrowTime, .ease = Ease::OutExpo, .from = true});
    scope().after(kBannerTime, [banner] { banner->remove(); });
}

}  // namespace brimhold::social
