/*
 * Builds the whole verdict in its constructor: it dims the page, plays the sound of the quality,
 * and adds a banner, the smith and a box with one remark picked at random. Masterwork has a banner
 * sequence of its own, and Bad has the smith leave instead of arrive. The animations run by
 * themselves; the only way on is the button that a timer lays over the screen at the end.
 */
#include "items/forging/verdict.h"

#include "common/widgets/twinkles.h"
#include "core/random.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/language/texts.h"
#include "shell/sound/sound.h"

namespace brimhold::items {
namespace {

constexpr Point kBanner{480, 120};
constexpr Point kSmithFeet{96, 660};
constexpr Point kSpeech{200, 588};  // The left end of the box.
constexpr Size kSpeechBox{480, 80};
constexpr float kLeastStretch = 1.2F;
constexpr float kSpeechMargin = 70;
constexpr float kRemarkWidth = 640;
constexpr Point kRemark{26, 0};
constexpr Point kSpeaker{26, -58};
constexpr float kArrowInset = 28;
constexpr Millis kTimeToLook = 2200;

// In the order of Quality, whose codes start at 1: Good has code 3 and plays the third.
constexpr std::string_view kSounds[] = {"Forge_Bad", "Forge_Soso", "Forge_Good", "Forge_Verygood"};

}  // namespace

Verdict::Verdict(Game& game, Quality quality, TextId smith, std::span<const TextId> remarks,
                 Action onTap)
    : Widget(game) {
    name = "verdict";
    canvas().dim(0.1F);
    game_.sound.ePlay(kSounds[codeOf(quality) - 1]);
    if (quality == Quality::Masterwork) {
        celebrate();
    } else {
        announce();
    }
    addSmith(quality);
    std::vector<std::string> lines = game_.texts.list(remarks);
    if (quality == Quality::Bad) {
        // One more choice for the pick below, so that after a bad result the smith may have no
        // words at all.
        lines.emplace_back("............");
    }
    addSpeech(game_.random.pick(lines), smith);
    // The button does not exist until the time is up, so earlier taps cannot close the verdict by
    // accident.
    scope().after(kTimeToLook, [this, onTap = std::move(onTap)] {
        canvas().button(canvas().area(game_.screen.center(), game_.screen.size(), "verdict_ready"),
                        onTap, {.sound = Click::Silent, .bounce = false});
    });
}

void Verdict::celebrate() {
    const auto backdrop = canvas().image("images/icon/text_bg_making_success_03.png", kBanner);
    const auto words = canvas().image("images/menu/text_making_success_03.png", kBanner);
    // The words swell to double size, the twinkles burst, and after a pause the words drop back to
    // normal size while the backdrop shrinks to a tenth.
    Timeline(scope())
        .start(backdrop, {.scale = 1.5F, .time = 300, .ease = Ease::InOutExpo})
        .tween(words, {.scale = 2, .time = 300, .ease = Ease::InOutExpo})
        .then([this] { addTwinkleBurst(canvas(), kContentCenter); })
        .wait(500)
        .start(words, {.scale = 1, .time = 400, .ease = Ease::OutBounce})
        .start(backdrop, {.scale = 0.1F, .time = 1000, .ease = Ease::InElastic})
        .play();
}

void Verdict::announce() {
    const auto backdrop = canvas().image("images/icon/text_bg_making_success_02.png", kBanner);
    const auto words =
        canvas().image("images/menu/text_making_success_02.png", kBanner, {.scale = 1.5F});
    scope().tween(backdrop, {.scale = 0.1F, .time = 1000, .ease = Ease::InElastic});
    scope().tween(words, {.scale = 1, .time = 800, .ease = Ease::OutElastic});
}

void Verdict::addSmith(Quality quality) {
    // Anchored at his feet, so that he stays on the floor while he shrinks.
    const auto smith =
        canvas().image("images/layer/forge_man.png", kSmithFeet, {.anchor = anchor::kBottom});
    if (quality == Quality::Bad) {
        // He steals away.
        scope().tween(smith, {.x = kSmithFeet.x - 50, .scale = 0.1F, .alpha = 0, .time = 4000});
    } else {
        // With `from` these values are the start and not the end: he slides in from x = 96 - 100 =
        // -4, unseen at first, and stops at kSmithFeet.
        scope().tween(smith, {.x = kSmithFeet.x - 100,
                              .alpha = 0,
                              .time = 800,
                              .ease = Ease::InOutExpo,
                              .from = true});
    }
}

void Verdict::addSpeech(const std::string& remark, TextId speaker) {
    const Canvas speech = canvas().group(kSpeech);
    const auto box = speech.image("images/tutorial/bg_tutorial.png", {}, {.anchor = anchor::kLeft});
    const auto words = speech.text(remark, kRemark,
                                   {.size = 21,
                                    .align = Align::Left,
                                    .fill = palette::kCream,
                                    .maxWidth = kRemarkWidth,
                                    .name = "remark"});
    // The box is at least 1.2 * 480 = 576 wide and grows to the right with the remark: a text of
    // 600 needs 670. The margin of 70 is the 26 before the text and 44 after it, where the arrow
    // has its place. The text must exist first, since its width is measured here.
    const float width = std::max(kLeastStretch * kSpeechBox.width, words->width() + kSpeechMargin);
    box->setSize({width, kSpeechBox.height});
    speech
        .text(
            speaker, kSpeaker,
            {.size = 21, .bold = true, .align = Align::Left, .fill = palette::kGold, .outline = 2})
        ->alpha = 0.8F;
    const auto arrow = speech.image("images/tutorial/button_next.png", {width - kArrowInset, 0});
    scope().tween(
        arrow, {.scale = 2, .rotation = 90, .time = 2000, .ease = Ease::OutElastic, .from = true});
}

}  // namespace brimhold::items
