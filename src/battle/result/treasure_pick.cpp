/*
 * Plays a pick of three boxes as a timed show and then waits for the player's choice. The
 * constructor lays out the whole sequence on one timeline: title, falling box, smoke, split,
 * preview, shuffle and offer, after which a touch on a lid calls open(). rewards_ keeps the won
 * reward at index 0 throughout, and only open() assigns rewards to boxes, so the choice cannot
 * change what is won. The boxes are groups whose lid and bottom are added step by step, and later
 * steps rely on the parts that earlier ones created.
 */
#include "battle/result/treasure_pick.h"

#include <fmt/format.h>

#include "combat/combat_art.h"
#include "common/widgets/reward_icon.h"
#include "core/random.h"
#include "engine/display/sprite.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/particles/particles.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/resources.h"
#include "shell/toolkit/sheets.h"
#include "texts/lib_battle.h"

namespace brimhold::battle {
namespace {

// From the middle of the screen.
constexpr Point kHeading{0, -180};
constexpr Point kFirstBox{30, 140};
// The first box stays in the middle, the second goes left and the third right, which puts them at
// x = 30, -270 and 330.
constexpr std::array<float, TreasurePick::kBoxes> kBoxOffsets{0, -300, 300};
constexpr Point kRightPuff{40, 160};
constexpr Point kLeftPuff{-50, 160};

// Within a box.
constexpr Point kTop{-20, -10};
constexpr Point kBottom{-20, 40};
constexpr Point kOpened{-20, -10};
constexpr Point kPreview{-20, 0};
constexpr Point kBacking{-20, -280};
constexpr Point kPrize{-20, -300};
constexpr Point kSparkles{-20, 0};
constexpr Point kPrizeSparkles{-20, -280};
constexpr float kPrizeLabelY = 60;
constexpr Point kPreviewPlate{0, 22};  // From the middle of a prize; the heroes stand behind.
constexpr Size kPreviewPlateSize{220, 126};
constexpr float kDropHeight = 600;
constexpr float kPrizeTravel = 200;

constexpr Millis kTitleTime = 800;
constexpr Millis kDropTime = 700;
constexpr Millis kSmokeTime = 500;
constexpr Millis kSplitTime = 500;
constexpr Millis kPreviewHold = 300;
constexpr Millis kPreviewSink = 700;
constexpr Millis kShuffleBeat = 100;
constexpr Millis kPulseBeat = 100;
constexpr Millis kRevealTime = 300;
// Prizes are in place 800 ms after the choice (this delay plus kRevealTime), before the
// celebration starts at 1000 ms.
constexpr Millis kPrizeDelay = 500;
constexpr Millis kCelebrationDelay = 1000;
constexpr Millis kCelebrationTime = 2000;

constexpr int kFirstSmokeFrame = 34;
constexpr int kSmokeFrames = 4;
// The glow climbs from 0.3 to 0.95 in steps of 0.05 and then drops back to 0.3. At one step each
// 100 ms, a round takes 1.4 seconds.
constexpr int kPulseSteps = 14;
constexpr float kPulseLow = 0.3F;
constexpr float kPulseStep = 0.05F;
constexpr Fill kPromptFill{Color::bytes(255, 110, 0), Color::bytes(255, 240, 0)};
constexpr Color kWonColour = Color::bytes(255, 216, 0);
constexpr Color kMissedColour = Color::bytes(139, 140, 140);

// By RewardType, from Gold. The fourth serves for an item that the server has not named.
constexpr std::array<std::string_view, 8> kIcons{
    "battle_i_box_take_gold", "icon_ap2",           "icon_bp2",   "icon_giftbox_item",
    "icon_giftbox_ruby",      "icon_giftbox_honor", "friendship", "icon_giftbox_spirit"};

void addPrize(const Canvas& group, const Treasure& reward, Color colour) {
    // Codes count from 1. One without an icon draws neither picture nor text, which also keeps the
    // lookup in kRText within the same range.
    const int index = codeOf(reward.reward_type) - 1;
    if (index < 0 || index >= std::ssize(kIcons)) {
        return;
    }
    if (reward.reward_type == RewardType::Item && reward.reward_item != 0) {
        // The icon is given an amount of 1, as the real amount is written in the text below it.
        addRewardIcon(group, {RewardType::Item, 1, reward.reward_item}, {}, RewardArt::Large);
    } else {
        group.image(fmt::format("images/icon/{}.png", kIcons[index]));
    }
    group.text(group.game().texts(text::lib_battle::kRText[index], reward.reward_amount),
               {0, kPrizeLabelY},
               {.size = 26, .bold = true, .fill = colour, .maxWidth = 210, .outline = 2});
}

}  // namespace

TreasurePick::TreasurePick(Game& game, const std::array<Treasure, kBoxes>& rewards, Action then)
    : Widget(game, game.screen.center()), rewards_(rewards), then_(std::move(then)) {
    name = "treasure_pick";
    canvas().dim(0.5F);
    // All three groups start on the same spot and are still empty. Only the first gets a lid
    // before the split, so the player sees a single box.
    for (Chest& chest : chests_) {
        chest.group = canvas().group(kFirstBox);
    }
    // Created after the boxes and therefore drawn over them. It must not take touches, or the
    // sparkles would block the lids beneath.
    sparkles_ = canvas().group();
    sparkles_->touchable = false;

    game_.sound.ePlay("tb_appear");
    heading_ = canvas().group(kHeading);
    heading_.image("images/layer/bg_text_giftbox.png");
    const auto title = heading_.image("images/menu/text_giftbox.png", {}, {.scale = 2});
    // Each wait matches the length of the step before it, so a change to one animation's time has
    // to reach its wait too. The boxes can be opened after 800 + 700 + 500 + 500 + 1000 + 300 =
    // 3800 ms.
    Timeline(scope())
        .tween(title, {.scale = 1, .time = kTitleTime, .ease = Ease::OutElastic})
        .then([this] { dropFirstBox(); })
        .wait(kDropTime)
        .then([this] { puffSmoke(); })
        .wait(kSmokeTime)
        .then([this] { split(); })
        .wait(kSplitTime)
        .then([this] { preview(); })
        .wait(kPreviewHold + kPreviewSink)
        .then([this] { shuffle(); })
        .wait(3 * kShuffleBeat)
        .then([this] { offer(); })
        .play();
}

void TreasurePick::addTop(Chest& chest) {
    chest.top = chest.group.image("images/icon/image_giftbox_close_01.png", kTop);
}

void TreasurePick::addBottom(Chest& chest) {
    chest.bottom = chest.group.image("images/icon/image_giftbox_bottom.png", kBottom);
    // Sent behind the lid, which for the first box already exists when the bottom is added.
    chest.bottom->toBack();
}

void TreasurePick::dropFirstBox() {
    game_.sound.ePlay("tb_drop");
    // Only the contents go. The group itself stays, because offer() fills it again with the
    // prompt.
    heading_->removeChildren();
    addTop(chests_.front());
    // With `from` set, the tween starts at the given y and ends where the lid already is: it falls
    // from -610 to -10.
    scope().tween(
        chests_.front().top,
        {.y = kTop.y - kDropHeight, .time = kDropTime, .ease = Ease::InQuint, .from = true});
}

void TreasurePick::puffSmoke() {
    const Sequence smoke{.start = kFirstSmokeFrame, .count = kSmokeFrames, .time = kSmokeTime};
    for (const Point at : {kRightPuff, kLeftPuff}) {
        auto puff = add<Sprite>(scope().clock(), game_.resources.sheet(combat::kCommonEffectSheet),
                                smoke, at);
        puff->setScale(2);
        // Multiplying keeps the scale of 2 and mirrors the left puff, so the two drift apart. It
        // has to follow setScale(), which would undo the mirroring.
        puff->xScale *= at == kLeftPuff ? -1 : 1;
        puff->onEnd = [puff]() mutable { puff.remove(); };
        puff->play();
    }
}

void TreasurePick::split() {
    game_.sound.ePlay("tb_move");
    for (std::size_t i = 0; i < kBoxes; ++i) {
        // The first box has had its lid since it dropped; a second one would be left over when
        // reveal() hides chest.top.
        if (!chests_[i].top) {
            addTop(chests_[i]);
        }
        addBottom(chests_[i]);
        scope().tween(
            chests_[i].group,
            {.x = kFirstBox.x + kBoxOffsets[i], .time = kSplitTime, .ease = Ease::InQuint});
    }
}

void TreasurePick::preview() {
    game_.sound.ePlay("tb_item");
    // A copy is shuffled, so rewards_ keeps the winner at the front. The order seen in the preview
    // says nothing about what a box will hold.
    auto dealt = rewards_;
    game_.random.shuffle(dealt);
    for (std::size_t i = 0; i < kBoxes; ++i) {
        // Each prize starts 200 above its box, holds for 300 ms, then sinks into it while fading
        // out and removes itself.
        const Canvas prize = chests_[i].group.group(kPreview - Point{0, kPrizeTravel});
        prize.rect(kPreviewPlate, kPreviewPlateSize, kBlack, {.alpha = 0.6F, .cornerRadius = 14});
        addPrize(prize, dealt[i], kWhite);
        scope().tween(prize, {.y = kPreview.y,
                              .alpha = 0,
                              .time = kPreviewSink,
                              .delay = kPreviewHold,
                              .ease = Ease::InQuint,
                              .removeAtEnd = true});
    }
}

void TreasurePick::shuffle() {
    // The middle box is left out, since the others slide to its place and back. Nothing is
    // exchanged: every box ends where it began, after three beats of 100 ms, the time that the
    // constructor waits.
    for (std::size_t i = 1; i < kBoxes; ++i) {
        const Canvas& box = chests_[i].group;
        Timeline(scope())
            .tween(box, {.x = kFirstBox.x, .time = kShuffleBeat, .ease = Ease::InQuint})
            .wait(kShuffleBeat)
            .tween(box,
                   {.x = kFirstBox.x + kBoxOffsets[i], .time = kShuffleBeat, .ease = Ease::InQuint})
            .play();
    }
}

void TreasurePick::offer() {
    heading_.image("images/layer/bg_text_giftbox.png");
    heading_.text(text::lib_battle::kTreature, {},
                  {.size = 36, .bold = true, .fill = kPromptFill, .outline = 2});
    for (std::size_t i = 0; i < kBoxes; ++i) {
        // The lids become buttons only now, so touches during the show open nothing. The index is
        // captured by value, as each button outlives its turn of the loop.
        canvas().button(chests_[i].top, [this, i] { open(i); },
                        {.name = fmt::format("box_{}", i + 1)});
        // The sparkles live outside the boxes' groups, so the position of each box has to be
        // added.
        addSparkles(kFirstBox + kSparkles + Point{kBoxOffsets[i], 0}, 60, 0.5);
    }
    // Kept in pulse_ so that open() can stop it. The counter lives inside the callback and starts
    // at 0 with each offer.
    pulse_ = scope().every(kPulseBeat, [this, beat = 0]() mutable {
        for (const Chest& chest : chests_) {
            chest.bottom->alpha = kPulseLow + kPulseStep * static_cast<float>(beat % kPulseSteps);
        }
        ++beat;
    });
}

void TreasurePick::open(std::size_t chosen) {
    heading_.remove();
    game_.sound.ePlay("tb_choice");
    // Has to stop before reveal() makes the bottoms opaque, or the next beat would dim them again.
    pulse_.cancel();
    sparkles_->removeChildren();
    game_.sound.ePlay("Reward");

    // Half of the time the two missed rewards change places, so their order in the list does not
    // show. Index 0 is not touched.
    if (game_.random.chance(0.5)) {
        std::swap(rewards_[1], rewards_[2]);
    }
    // The chosen box takes reward 0 and the others take 1 and 2 from left to right in the array.
    // If the second box is opened, the boxes get rewards 1, 0 and 2.
    std::size_t missed = 0;
    for (std::size_t i = 0; i < kBoxes; ++i) {
        reveal(chests_[i], rewards_[i == chosen ? 0 : ++missed], i == chosen);
    }

    // The position is copied at the moment of choice. glow_ is set by reveal() for the chosen box,
    // so the loop above must have run before this turns it.
    const auto celebrate = [this, box = chests_[chosen].group->position()] {
        addSparkles(box + kPrizeSparkles, 30, 0.6);
        addSparkles(box + kSparkles, 60, 0.5);
        scope().eachFrame([this] { glow_->rotation += 1; });
    };
    const auto close = [this] {
        remove();
        then_();
    };
    Timeline(scope())
        .wait(kCelebrationDelay)
        .then(celebrate)
        .wait(kCelebrationTime)
        .then(close)
        .play();
}

// Swaps the lid for an open or a closed picture and raises the prize out of the box. The bottom,
// opaque again after the pulse, remains only under the opened one.
void TreasurePick::reveal(const Chest& chest, const Treasure& reward, bool isChosen) {
    chest.top->visible = false;
    chest.bottom->alpha = 1;
    chest.bottom->visible = isChosen;
    chest.group.image(
        isChosen ? "images/icon/image_giftbox_open.png" : "images/icon/image_giftbox_close_02.png",
        kOpened);
    const auto backing = chest.group.image("images/layer/bg_giftbox.png", kBacking);
    backing->xScale = 0.1F;
    scope().tween(backing, {.xScale = 1, .time = kRevealTime, .ease = Ease::InQuint});

    const Canvas prize =
        chest.group.group(kPrize + Point{0, kPrizeTravel}, isChosen ? "won" : "missed");
    if (isChosen) {
        glow_ = prize.image("images/layer/image_spread.png", {}, {.scale = 0.5F});
    }
    addPrize(prize, reward, isChosen ? kWonColour : kMissedColour);
    // Hidden at once, because the tween waits 500 ms before it fades the prize in. Meanwhile the
    // prize stands at y = -100, from where it rises to -300.
    prize->alpha = 0;
    scope().tween(prize, {.y = kPrize.y,
                          .alpha = 1,
                          .time = kRevealTime,
                          .delay = kPrizeDelay,
                          .ease = Ease::InQuint});
}

// Everything goes into the shared group, so open() can clear the sparkles of all boxes in one
// call. `at` is therefore measured from the middle of the screen and not from a box.
void TreasurePick::addSparkles(Point at, float range, double amount) {
    newFlow(sparkles_, at,
            {.look = {.imageSheet = wholePicture(game_, "images/icon/twinkle.png"),
                      .scale = {0.4, 0.4},
                      .scaleVar = 0.5F,
                      .blendMode = Blend::Add,
                      .amount = amount},
             .range = {range, range},
             .angle = -110,
             .spreadAngle = 110,
             .velocity = 1,
             .rotateVelocity = 2,
             .life = 30});
}

void treasurefcn(const Canvas& parent, const std::vector<Treasure>& rewardArr, Action then) {
    // With fewer than three rewards there is nothing to choose from, and `then` still runs so that
    // the caller's flow goes on. Rewards after the third are ignored.
    if (rewardArr.size() < TreasurePick::kBoxes) {
        then();
        return;
    }
    parent->add<TreasurePick>(parent.game(), std::array{rewardArr[0], rewardArr[1], rewardArr[2]},
                              std::move(then));
}

}  // namespace brimhold::battle
