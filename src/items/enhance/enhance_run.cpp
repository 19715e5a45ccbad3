/*
 * Plays one attempt whose outcome is already known. play() stores it, starts the glow and the
 * swirl and lights the first segment; fillSegment() then schedules itself until the gauge is full
 * and goes on to succeed() or fail() by the grades gained. Both endings calm the glow and show a
 * banner, but a success calls `finish_` first and a failure calls it from the last tick of the
 * drain. The steps share `attempt_`, so a new play() has to wait until the run is over.
 */
#include "items/enhance/enhance_run.h"

#include "common/widgets/reveal.h"
#include "items/enhance/rules.h"
#include "shell/chat/chat.h"
#include "shell/particles/particles.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::items {
namespace {

// From the middle of the slot.
constexpr Point kGauge{170, 0};
constexpr float kSegmentPitch = 9.9F;
constexpr Point kBanner{0, 20};
constexpr Point kBonus{0, 62};
constexpr Size kBonusMargin{20, 8};

constexpr auto kGlowImage = "images/layer/frame_icon_reinforce_02.png";
constexpr Fill kBonusFill{Color{0.5F, 0.8F, 1}, Color{0.3F, 0.6F, 0.7F}};

constexpr int kGlowFrames = 100;  // For each of the two glows to swell.
constexpr int kLeastJitter = 5;
constexpr int kMostJitter = 30;
constexpr Millis kSuccessPause = 250;
constexpr Millis kDrainTick = 10;
constexpr Millis kBannerTime = 2000;
// From this grade on a success is told in the chat, and its burst is the large one.
constexpr int kNotableGrade = 10;

UpgradeNotice noticeOf(const Item& item) {
    return {.itemId = item.idx,
            .itemName = item.name,
            .itemLv = item.item_level,
            .itemClass = codeOf(item.item_class),
            .itemUpg = item.upgrade};
}

}  // namespace

EnhanceRun::EnhanceRun(Game& game, Point at) : Widget(game, at), random_(game.random.fork()) {
    name = "run";
    touchable = false;
    // The loop goes over pointers to the two members so that it can fill in the handles
    // themselves. Both glows start out fully transparent.
    for (Handle<Image>* glow : {&glow_, &secondGlow_}) {
        *glow = canvas().image(kGlowImage, {}, {.alpha = 0});
        (*glow)->blend = Blend::Add;
    }
    gauge_ = canvas().group(kGauge, "gauge");
    gauge_.image("images/icon/bg_gauge_bar.png");
    for (int segment = 0; segment < kGaugeSegments; ++segment) {
        // The first segment sits lowest, at 4.5 * 9.9 = 44.55 below the middle, and the tenth as
        // far above it, so lighting them in order makes the gauge climb.
        const float y = ((kGaugeSegments - 1) / 2.0F - segment) * kSegmentPitch;
        segments_.push_back(gauge_.image("images/icon/guage_one.png", {0, y}));
    }
    showGauge(false);
}

void EnhanceRun::showGauge(bool show) {
    gauge_->visible = show;
    // The segments are hidden in both cases, so nothing of an earlier run is left when the gauge
    // is shown again.
    for (const auto& segment : segments_) {
        segment->visible = false;
    }
}

void EnhanceRun::play(Attempt attempt, Action finish) {
    attempt_ = std::move(attempt);
    finish_ = std::move(finish);
    game_.sound.ePlay(attempt_.gradesGained() == 1 ? "Enhance" : "Enhance_fail");
    startGlow();
    startSwirl();
    // Drawn once for each run, so all the delays of one run are longer by the same amount while
    // two runs still differ in pace.
    jitter_ = random_.between(kLeastJitter, kMostJitter);
    fillSegment(1);
}

// The first glow swells with a slight flicker, and then the second with a wild one.
void EnhanceRun::startGlow() {
    // The fade from the end of an earlier run may still be going, and it would fight the frame
    // task over the same alpha.
    scope().cancelTweens(glow_);
    // With unit() between 0 and 1, frame 50 gives the first glow a level of 0.5, give or take 0.1,
    // and frame 150 gives the second 0.5, give or take 0.5. From frame 200 on the level stays at
    // 1, and the second glow goes on flickering until calmDown() cancels the task.
    flicker_ = scope().eachFrame([this, frame = 0]() mutable {
        const bool first = ++frame <= kGlowFrames;
        const double level =
            std::min(1.0, (first ? frame : frame - kGlowFrames) / double{kGlowFrames});
        const double flicker = (random_.unit() - 0.5) * (first ? 0.2 : 1);
        (first ? glow_ : secondGlow_)->alpha = std::clamp(level + flicker, 0.0, 1.0);
    });
}

void EnhanceRun::startSwirl() {
    // The sparks have the colour of the grade being tried for, so an attempt from 4 to 5 already
    // swirls green. Their amount grows with the present grade, from 0.1 at grade 0 to about 0.85
    // at grade 14.
    const int grade = attempt_.before.upgrade;
    swirl_ = newSwirl(canvas(), {},
                      {.look = {.imageSheet = wholePicture(game_, sparkImage(grade + 1)),
                                .scale = {0.7, 0.7},
                                .scaleVar = 1.5F,
                                .blendMode = Blend::Add,
                                .amount = 0.1 + 0.8 * grade / kTopGrade,
                                .time = 1200},
                       .dist = {300, 200}});
}

// Segments count from 1 here, as segmentDelay() expects, and so the index is one less. The last
// segment has no delay of its own; it leads to the outcome.
void EnhanceRun::fillSegment(int segment) {
    segments_.at(segment - 1)->visible = true;
    if (segment < kGaugeSegments) {
        scope().after(segmentDelay(segment, jitter_),
                      [this, segment] { fillSegment(segment + 1); });
    } else if (attempt_.gradesGained() > 0) {
        scope().after(kSuccessPause, [this] { succeed(); });
    } else {
        fail();
    }
}

void EnhanceRun::succeed() {
    // The owner brings its page up to date first, and may hide the gauge; the effects below then
    // play over the new state.
    finish_();
    calmDown();
    game_.sound.ePlay("Enhance_success");
    if (attempt_.after.upgrade >= kNotableGrade) {
        game_.chat.send(noticeOf(attempt_.after));
    }
    burst();
    if (attempt_.gradesGained() == 1) {
        playFlash(canvas(), {}, {.time = 600});
    }
    showBanner("images/icon/text_reinforce_success.png");
    if (!attempt_.bonus.empty()) {
        showBonus();
    }
}

void EnhanceRun::fail() {
    segments_.back()->visible = false;
    // The drain counts down from index 9 to 0 and finishes on the tick that puts out the lowest
    // segment, after ten ticks of 10 ms. `left` starts at the same number that every() is given,
    // so the index stays within the gauge.
    auto drain = [this, left = kGaugeSegments]() mutable {
        segments_.at(--left)->visible = false;
        if (left == 0) {
            finish_();
        }
    };
    scope().every(kDrainTick, drain, kGaugeSegments);
    calmDown();
    showBanner("images/icon/text_reinforce_fail.png");
}

void EnhanceRun::calmDown() {
    swirl_.remove();
    // If the frame task went on, it would light the second glow again on the next frame.
    flicker_.cancel();
    secondGlow_->alpha = 0;
    scope().tween(glow_, {.alpha = 0, .time = 300, .ease = Ease::InQuad});
}

void EnhanceRun::showBanner(std::string_view image) {
    playRisingBanner(canvas(), image, kBanner,
                     {.time = kBannerTime, .ease = Ease::OutBack, .removeAtEnd = true});
}

void EnhanceRun::showBonus() {
    const Canvas label = canvas().group(kBonus, "bonus");
    // The text comes first because the box takes its size from it; the box is then sent behind it.
    const auto text =
        label.text(attempt_.bonus, {}, {.size = 23, .bold = true, .fill = kBonusFill});
    label
        .rect({}, {text->width() + kBonusMargin.width, text->height() + kBonusMargin.height},
              kBlack, {.alpha = 0.8F, .cornerRadius = 8})
        ->toBack();
    label->setScale(0.5F);
    scope().tween(label, {.scale = 1, .time = 1500, .ease = Ease::OutElastic});
    scope().after(kBannerTime, [label] { label->remove(); });
}

void EnhanceRun::burst() {
    const bool large = attempt_.after.upgrade >= kNotableGrade;
    // The burst of an earlier success is kept in the handle until now, so it is removed before
    // another takes its place.
    burst_.remove();
    burst_ =
        newFlow(canvas(), {},
                {.look = {.imageSheet = wholePicture(game_, sparkImage(attempt_.after.upgrade)),
                          .scale = {0.4, 0.4},
                          .scaleVar = 1,
                          .blendMode = Blend::Add,
                          .amount = 1,
                          .time = large ? 600.0 : 300.0},
                 .range = large ? Size{150, 150} : Size{100, 100},
                 .angle = -90,
                 .randomTurnRange = large ? 60.0F : 40.0F,
                 .velocity = large ? 3.0F : 2.0F,
                 .life = large ? 60.0F : 30.0F});
}

}  // namespace brimhold::items
