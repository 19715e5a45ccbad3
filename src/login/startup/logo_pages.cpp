/*
 * Shows the pages that come before a login: cards that stand for a while, fade out and open the
 * next route, and a video that opens its next route when it is through. `addCard` holds the timing
 * and the touch handling for all cards, while each page names its successor and draws on the group
 * it gets back.
 */
#include "login/startup/logo_pages.h"

#include "core/settings.h"
#include "login/intro/movie.h"
#include "shell/build.h"
#include "shell/navigation/navigation.h"
#include "shell/net/loading_overlay.h"
#include "shell/routes/login.h"

namespace brimhold::login {
namespace {

constexpr Millis kShowTime = 2500;
constexpr Millis kFadeTime = 500;
constexpr Millis kSkipTime = 200;

constexpr std::array kHealthAdvice{
    "抵制不良游戏，拒绝盗版游戏。",
    "适度游戏益脑，沉迷游戏伤身。",
    "注意自我保护，谨防受骗上当。",
    "合理安排时间，享受健康生活。",
};
constexpr float kAdviceTop = -90;
constexpr float kAdvicePitch = 60;

}  // namespace

Canvas CardPage::addCard(Route next, Touches touches) {
    const Screen& screen = game_.screen;
    // This white lies outside the card's group and does not fade, so the card fades to plain
    // white.
    canvas().rect(screen.center(), screen.size(), kWhite);
    const Canvas card = canvas().group(screen.center(), "card");
    card.rect({}, screen.size(), kWhite);

    const Action leave = [this, next] { game_.navigation.gotoS(next); };
    // The fade begins after 2500 ms and takes 500, so `next` opens after 3000.
    fade_ = scope().tween(card,
                          {.alpha = 0, .time = kFadeTime, .delay = kShowTime, .onComplete = leave});
    if (touches == Touches::Shorten) {
        card->onTouch([this, card, leave](const Touch&) {
            // A touch at 1000 ms opens `next` at 1200. Once cancelled, `fade_` is no longer
            // active, so further touches cannot open the next page twice.
            if (fade_.active()) {
                fade_.cancel();
                scope().tween(card, {.alpha = 0, .time = kSkipTime, .onComplete = leave});
            }
            return true;
        });
    }
    return card;
}

void PublisherLogoPage::create() {
    const Canvas card = addCard(route::LogoTovik{}, Touches::Ignored);
    const auto logo = card.image("images/intro/logo_quellan_512.png");
    // Grows for the card's whole 3000 ms, so the logo is still moving while it fades.
    scope().tween(logo, {.scale = 1.05F, .time = kShowTime + kFadeTime});
}

void StudioLogoPage::create() {
    const Canvas card = addCard(route::LanguageSet{}, Touches::Shorten);
    card.image("images/intro/tovikgames.png", {}, {.scale = 0.5});
}

void ChinaVideoPage::create() {
    game_.loadingOverlay.hide();
    canvas().rect(game_.screen.center(), game_.screen.size(), kWhite);
}

void ChinaVideoPage::enter() {
    const Action next = [this] { game_.navigation.gotoS(route::LogoCha{}); };
    if (game_.build.emulCheck) {
        next();
        return;
    }
    movie_ = playMovie(canvas(), scope(), game_.settings.resource_dir / "images/960finalcut.mp4",
                       kContentSize, next);
}

void ChinaVideoPage::exit() {
    movie_.remove();
}

void HealthAdvicePage::create() {
    game_.loadingOverlay.hide();
    const Canvas card = addCard(route::LoginCha{}, Touches::Shorten);
    // The four lines stand at -90, -30, 30 and 90, evenly about the middle.
    float y = kAdviceTop;
    for (const char* line : kHealthAdvice) {
        card.text(line, {0, y}, {.size = 30, .bold = true, .fill = kBlack, .systemFont = true});
        y += kAdvicePitch;
    }
}

}  // namespace brimhold::login
