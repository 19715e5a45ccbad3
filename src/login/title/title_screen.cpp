/*
 * Lays out the title screen from back to front: background, drifting particles, emblem, caption
 * and marks, server choice, start button and, in some builds, a guest button. Start button, server
 * choice and guest button begin hidden. Taps leave the screen through the callbacks in the
 * options. animate() starts the lasting motions and is meant for one call, while celebrate() adds
 * sparks around the start button.
 */
#include "login/title/title_screen.h"

#include <fmt/core.h>

#include "engine/screen.h"
#include "shell/build.h"
#include "shell/particles/particles.h"
#include "shell/toolkit/sheets.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

constexpr Point kEmblem{480, 296};
constexpr Point kCaption{480, 482};
constexpr float kButtonRow = 566;
constexpr float kStartWidth = 260;
// The button is 260 wide around this point, which leaves 40 between it and the edge.
constexpr float kStartInset = 170;  // from the right edge
constexpr float kServerWidth = 180;
// With plates 180 wide these span 200 to 380 and 390 to 570, a gap of 10.
constexpr std::array<Point, 2> kServerPlaces{{{290, kButtonRow}, {480, kButtonRow}}};
constexpr Point kCheckOffset{-78, -24};
constexpr Point kNewsOffset{78, -24};
constexpr float kGuestInset = 10;
constexpr float kGuestRow = 560;
constexpr Size kGuestMargin{20, 10};
constexpr Point kStudioLogoOffset{12, 20};  // from the top left corner
constexpr float kLogoGap = 14;
constexpr float kFootHeight = 70;  // the shade under the legal line
constexpr float kLegalInset = 15;  // from the bottom edge

constexpr std::string_view kLegalNotice =
    "© Tovik Games. Published by Quellan. All rights reserved.";

}  // namespace

TitleScreen::TitleScreen(Game& game, TitleOptions options) : Widget(game) {
    canvas().background("images/layer/login_bg.jpg");
    addWeather();
    emblem_ = add<TitleEmblem>(game, kEmblem, options.suffix);
    addMarks(options);
    addServerChoice(options.onServer);
    const auto onStart = [this, action = std::move(options.onStart)] {
        // Hidden before the action runs: a hidden TitleButton ignores taps, so a second tap cannot
        // start another login, and the server cannot change while one is under way.
        start_->visible = false;
        servers_->visible = false;
        action();
    };
    start_ = add<TitleButton>(game, Point{game.screen.sw - kStartInset, kButtonRow}, kStartWidth,
                              text::login::kStart, onStart);
    start_->name = "start";
    // In other builds guest_ stays empty, and showGuestButton() does nothing.
    if (game.build.emulCheck || game.build.market == market::kMessengerIos) {
        addGuestButton(std::move(options.onGuest));
    }
}

void TitleScreen::addWeather() {
    // The glow is spread over the whole screen.
    const Screen& screen = game_.screen;
    newFlow(canvas(), screen.center(),
            {.look = {.imageSheet = wholePicture(game_, "images/effect/glow2_yellow.png"),
                      .scale = {0.7, 0.7},
                      .scaleVar = 0.6F,
                      .maxAlpha = 0.45F,
                      .blendMode = Blend::Add,
                      .amount = 0.12},
             .range = screen.size(),
             .angle = -20,
             .spreadAngle = 120,
             .velocity = 0.25F,
             .life = 180,
             .alphaVelocity = 0.02F,
             .screenClip = true});
    // The range has no height, so the ash starts along a line at the bottom edge.
    newFlow(canvas(), {screen.scx, screen.sh},
            {.look = {.imageSheet = wholePicture(game_, "images/effect/ash.png"),
                      .scale = {0.45, 0.45},
                      .scaleVar = 0.4F,
                      .blendMode = Blend::Add,
                      .amount = 0.3},
             .range = {screen.smw, 0},
             .angle = -80,
             .randomTurnRange = 6,
             .angleSpread = 40,
             .velocity = 1.4F,
             .randomVelocity = 1.2F,
             .life = 150,
             .alphaVelocity = 0.03F,
             .screenClip = true});
}

void TitleScreen::addMarks(const TitleOptions& options) {
    const Screen& screen = game_.screen;
    // Unseen until animate() fades it in.
    caption_ = canvas().image("images/menu/text_episode_3" + options.suffix + ".png", kCaption,
                              {.alpha = 0});
    // The centre lies half the height above the bottom edge, so the shade ends exactly there. It
    // is drawn before the legal line to lie beneath it.
    canvas().rect({screen.scx, screen.sh - kFootHeight / 2}, {screen.smw, kFootHeight},
                  {palette::kInk.withAlpha(0), palette::kInk});
    canvas().text(fmt::format("{} V.{} ({})", kLegalNotice, options.version, kBuildVer),
                  {screen.scx, screen.sh - kLegalInset},
                  {.size = 15, .fill = palette::kMuted, .outline = 1, .name = "legal"});
    const auto studio =
        canvas().image("images/intro/tovikgames_logo.png",
                       Point{screen.sx, screen.sy} + kStudioLogoOffset, {.anchor = anchor::kLeft});
    // Placed from the measured right edge of the first logo, so a picture of another width keeps
    // the gap.
    canvas().image("images/intro/quellan_logo.png", {studio->bounds().right + kLogoGap, studio->y},
                   {.anchor = anchor::kLeft});
}

// Hidden for as long as there is only one game server.
void TitleScreen::addServerChoice(const std::function<void(int)>& onServer) {
    servers_ = canvas().group({}, "servers");
    servers_->visible = false;
    // The mark begins at the first server without a call to onServer(), which hears only of taps.
    const auto check = servers_.image("images/icon/check.png", kServerPlaces[0] + kCheckOffset);
    const std::array labels{text::login::kFirstServer, text::login::kSecondServer};
    for (std::size_t i = 0; i < labels.size(); ++i) {
        // Each button keeps its own copy of the callback, since the reference does not outlast the
        // constructor's options. Servers count from 1, so the second button, with i = 1, reports
        // 2.
        const auto choose = [check, onServer, i] {
            check->setPosition(kServerPlaces[i] + kCheckOffset);
            onServer(static_cast<int>(i) + 1);
        };
        const auto button =
            servers_->add<TitleButton>(game_, kServerPlaces[i], kServerWidth, labels[i], choose);
        // A TitleButton begins hidden; here the group around it decides whether the choice is
        // seen.
        button->visible = true;
    }
    servers_.image("images/icon/news.png", kServerPlaces[1] + kNewsOffset);
    // The mark was made before the plates and would lie beneath them.
    check->toFront();
}

void TitleScreen::addGuestButton(Action onGuest) {
    guest_ = canvas().group({}, "guest_button");
    guest_->visible = false;
    const auto label = guest_.text(text::login::kGuest, {}, {.size = 18, .fill = palette::kMuted});
    // The label is made first because the plate takes its size from it: a label 60 wide gives a
    // plate of 80. The plate must then go to the back so as not to cover the words.
    const Size plate{label->width() + kGuestMargin.width, label->height() + kGuestMargin.height};
    guest_.rect({}, plate, kBlack, {.alpha = 0.5, .cornerRadius = 8})->toBack();
    // Adding half the plate's width keeps the left edge 10 from the screen's edge for any length
    // of label. A plate of 80 has its centre at 50.
    guest_->setPosition({game_.screen.sx + kGuestInset + plate.width / 2, kGuestRow});
    canvas().button(guest_, std::move(onGuest));
}

void TitleScreen::showGuestButton() {
    if (guest_) {
        guest_->visible = true;
    }
}

void TitleScreen::animate() {
    // Waits 3000 ms, then takes 1500 to appear and grow by a tenth.
    scope().tween(caption_, {.scale = 1.1F, .alpha = 1, .time = 1500, .delay = 3000});
    emblem_->animate();
    // Can be started while the button is hidden, as the pulse stands still until it is shown.
    start_->pulse();
}

void TitleScreen::celebrate() {
    emblem_->celebrate();
    // The common base of both flows. Its range is the size of the words, so the sparks come from
    // the label and not from the whole plate.
    const FlowOptions sparks{.look = {.imageSheet = wholePicture(game_, "images/icon/twinkle.png"),
                                      .scaleVar = 0.5,
                                      .blendMode = Blend::Add},
                             .range = start_->labelSize(),
                             .angle = -90,
                             .velocity = 1,
                             .rotateVelocity = 2};
    // A copy, so that its changes do not reach the glitter made from the same base below.
    FlowOptions burst = sparks;
    burst.look.scale = {0.7, 0.7};
    burst.spreadAngle = 180;
    burst.randomVelocity = 1;
    burst.bombCount = 50;
    newFlow(canvas(), start_->position(), burst);

    // Smaller than the burst, at 0.4 against 0.7, and fed by an amount where the burst has a
    // bombCount of 50.
    FlowOptions glitter = sparks;
    glitter.look.scale = {0.4, 0.4};
    glitter.look.amount = 0.4;
    glitter.spreadAngle = 90;
    glitter.life = 20;
    newFlow(canvas(), start_->position(), glitter);
}

}  // namespace brimhold::login
