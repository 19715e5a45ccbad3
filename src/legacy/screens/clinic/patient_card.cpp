/*
 * Draws one hero's card and gives it one of two lower halves. The constructor adds the panel,
 * heading, bars and skills, which are the same in both states. The owner then calls either
 * offerCures() or showCure() once; neither removes what the other drew, so a change of state needs
 * a new card. The countdown reads the server clock and tells the owner through `onEnd` when time
 * is up.
 */
#include "legacy/screens/clinic/patient_card.h"

#include <fmt/core.h>

#include "common/heroes/hero_stats.h"
#include "common/heroes/hero_tile.h"
#include "engine/display/sprite.h"
#include "engine/engine.h"
#include "shell/language/texts.h"
#include "shell/time/server_clock.h"
#include "texts/clinic.h"

namespace brimhold::legacy {
namespace {

constexpr Point kPortrait{72, -150};
constexpr float kPortraitScale = 0.55F;
constexpr Point kLevel{120, -176};
constexpr Point kName{120, -150};
constexpr Point kJob{120, -124};
constexpr float kHeadingWidth = 170;
constexpr Color kJobColor = Color::hex(0xf53912);

constexpr float kBarLeft = 58;
constexpr Size kFullBar{208, 15};
constexpr float kHpY = -80;
constexpr float kMpY = -50;

constexpr Point kFirstSkill{79, 14};
constexpr float kSkillPitch = 83;
constexpr Size kSkillSize{70, 70};

constexpr Point kFreeButton{94, 128};
constexpr Point kQuickButton{229, 128};

constexpr Point kCureWindow{162, 100};
constexpr Point kCross{62, 100};
constexpr Point kTimeLabel{100, 100};
constexpr Point kTimeLeft{282, 100};
constexpr Point kStopButton{162, 164};
constexpr int kCrossFrames = 9;
constexpr Millis kCrossTime = 1000;
constexpr Millis kTick = 1000;

// The card's letters have the same size in every language.
TextOptions lettering(const Game& game, Align align, Fill fill = kWhite) {
    // The division cancels the language's text scale: at 0.8 the size asked for is 25, which comes
    // out as 20.
    return {.size = 20 / game.texts.scale(),
            .bold = true,
            .align = align,
            .fill = fill,
            .maxWidth = kHeadingWidth,
            .systemFont = true};
}

}  // namespace

// 52 of 104 gives 104 of the full 208 pixels. The value is not limited, so one above the maximum
// gives a bar longer than full.
float barLength(double value, double maximum) {
    return maximum > 0 ? static_cast<float>(kFullBar.width * value / maximum) : 0;
}

// The panel is added among the initializers, before the body draws anything else, and its picture
// sets the card's width. The card keeps a reference to `art`, which must outlive it.
PatientCard::PatientCard(Game& game, const ClinicArt& art, const Hero& hero, Point at)
    : Widget(game, at),
      art_(art),
      cardWidth_(
          art.clinic.add(canvas(), "win_heal_info", {}, {.anchor = anchor::kLeft})->width()) {
    addHeading(hero);
    // Heroes come out of every battle whole, so the store knows no wounds.
    const HeroStats stats = heroStats(game_.data, hero);
    addBar("bar_hp", kHpY, stats.hp, stats.hp);
    addBar("bar_mp", kMpY, stats.mp, stats.mp);
    addSkills(hero);
}

void PatientCard::addHeading(const Hero& hero) {
    art_.clinic.add(canvas(), "frame_character", kPortrait);
    addPortrait(canvas(), hero.s_img, kPortrait, {.scale = kPortraitScale});
    canvas().text(fmt::format("LV. {}", hero.u_lev), kLevel, lettering(game_, Align::Left));
    canvas().text(hero.s_name, kName, lettering(game_, Align::Left));
    // The job's code picks its name out of the list of job texts, so the texts must follow the
    // order of the codes.
    canvas().text(game_.texts.nth(text::clinic::kJob, codeOf(hero.s_job)), kJob,
                  lettering(game_, Align::Left, kJobColor));
}

void PatientCard::addBar(const std::string& fill, float y, double value, double maximum) {
    // Anchored at the left, so that a shorter bar loses length at its right end only.
    art_.clinic.add(
        canvas(), fill, {kBarLeft, y},
        {.size = Size{barLength(value, maximum), kFullBar.height}, .anchor = anchor::kLeft});
    // Centred on the full bar, at x 58 + 104 = 162, so the figures stay put however short the fill
    // is.
    canvas().text(fmt::format("{}/{}", toInt(value), toInt(maximum)),
                  {kBarLeft + kFullBar.width / 2, y},
                  {.size = 15 / game_.texts.scale(), .outline = 1, .systemFont = true});
}

void PatientCard::addSkills(const Hero& hero) {
    Point at = kFirstSkill;
    for (const SkillLevel& slot : hero.skills) {
        // Skill 0 means an empty slot and shows a lock. Either way the next slot stands 83 further
        // on: x 79, 162, 245.
        if (slot.skill == 0) {
            art_.inventory.add(canvas(), "icon_lock", at);
        } else {
            canvas().serverImage(fmt::format("skill_{}.png", slot.skill), at, {.size = kSkillSize});
        }
        at.x += kSkillPitch;
    }
}

void PatientCard::offerCures(const std::function<void(CureType)>& onChosen) {
    const auto add = [&](const std::string& frame, Point at, CureType type) {
        // The button outlives this call, so it keeps its own copies of the callback and the type.
        canvas().button(art_.clinic.add(canvas(), frame, at), [onChosen, type] { onChosen(type); },
                        {.inList = true});
    };
    add("button_heal_free", kFreeButton, CureType::Free);
    add("button_heal_quick", kQuickButton, CureType::Quick);
}

void PatientCard::showCure(const Cure& cure, Action onEnd) {
    const bool isFree = cure.c_type == CureType::Free;
    art_.clinic.add(canvas(), isFree ? "win_heal_free" : "win_heal_quick", kCureWindow);
    art_.clinic.add(canvas(), "button_heal_stop", kStopButton);
    canvas().text("남은 시간", kTimeLabel, lettering(game_, Align::Left));

    // Worked out from the server clock each time instead of counted down, so a late tick cannot
    // make it drift: an end at 1000 and a clock at 940 give 60. The cure is copied because the
    // timer outlasts the caller's.
    const auto secondsLeft = [this, cure] { return cure.complete - game_.serverClock.t(); };
    const auto figure =
        canvas().text(std::to_string(secondsLeft()), kTimeLeft, lettering(game_, Align::Right));
    figure->name = "time_left";
    // The timer belongs to the card's scope, as it uses the card.
    scope().every(kTick, [figure, secondsLeft, onEnd = std::move(onEnd)] {
        figure->setText(std::to_string(secondsLeft()));
        if (secondsLeft() <= 0) {
            // Must stay the last step: the clinic rebuilds its row here, which removes this very
            // card.
            onEnd();
        }
    });

    const SheetRef& sheet = art_.clinic.sheet();
    // Only the first frame is looked up by name; the other eight must follow it directly in the
    // sheet.
    const Sequence pulse{
        .start = sheet->getFrameIndex(isFree ? "icon_cross_green_01" : "icon_cross_red_01"),
        .count = kCrossFrames,
        .time = kCrossTime,
        .repeats = true};
    add<Sprite>(game_.engine.clock, sheet, pulse, kCross)->play();
}

}  // namespace brimhold::legacy
