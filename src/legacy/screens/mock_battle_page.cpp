/*
 * Builds a still battle scene from a stage backdrop, two figures, a skill bar and an auto button,
 * and hands spots in it to the tutorial. enter() draws nothing itself: it queues the monster's
 * pose pictures, and build() runs as the action of that download. hero_ stays empty until build()
 * has filled it, and goAction() reads this as the sign that there is nothing to move yet.
 */
#include "legacy/screens/mock_battle_page.h"

#include "engine/screen.h"
#include "legacy/battle/view/bars.h"
#include "shell/net/art_download.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold::legacy {
namespace {

constexpr std::string_view kMonsterArt = "M_C1_1";
constexpr std::string_view kHeroArt = "P_W1";
constexpr int kPoses = 5;
constexpr int kLevel = 1;

constexpr Point kMonsterPlace{370, 350};
constexpr Point kHeroPlace{620, 350};
constexpr Point kHeroPointer{0, -100};
// Comes to {470, 350}, so the hero, who stands at x 620, travels 150 towards the monster and stops
// 100 short of it.
constexpr Point kStrikePlace = kMonsterPlace + Point{100, 0};
constexpr Millis kSpringTime = 500;

// The bar counts from the middle of its left edge.
constexpr float kSkillBarLift = 50;
constexpr Point kSkillBarPointer{100, -50};
constexpr Point kPortrait{46, 0};
constexpr float kPortraitScale = 0.7F;
constexpr Point kFirstSkill{120, 0};
constexpr Point kSecondSkill{190, 0};
constexpr float kSkillScale = 0.8F;
constexpr Point kAutoButton{850, 5};

}  // namespace

void MockBattlePage::enter() {
    DownloadOptions download{
        .action = [this] { build(); }, .bgImg = "BG_Act1.jpg", .gameLoad = true};
    for (const std::string& pose : poseNames(kMonsterArt, kPoses)) {
        download.images.push_back({.name = pose, .folder = "unit/" + std::string(kMonsterArt)});
    }
    downLoadImage(game_, scope(), std::move(download));
}

void MockBattlePage::build() {
    canvas().serverBackground("stage_Act1.jpg");
    const Canvas field = canvas().group();
    // The negative scale mirrors the monster. It is set on the body and not on the display group,
    // so the group's other contents are not flipped along with it.
    addFigure(field, kMonsterArt, kMonsterPlace, "monster").body->xScale = -1;
    hero_ = addFigure(field, kHeroArt, kHeroPlace, "hero");
    // The spot is given on the canvas, not inside the hero's group: {620, 350} plus {0, -100}
    // makes {620, 250}.
    game_.tutorial.getTarget("Hero_01", canvas(), kHeroPlace + kHeroPointer);

    addSkillBar();
    game_.tutorial.getTarget("Icon_Auto",
                             canvas().image("images/button/battle_b_auto_off.png", kAutoButton,
                                            {.anchor = anchor::kTopLeft}));
    // Stays last, so that Hero_01, HeroSkill_01 and Icon_Auto have all been handed over before the
    // tutorial is asked for its step.
    game_.tutorial.check(TutorialArea::StageBattle);
}

MockBattlePage::Figure MockBattlePage::addFigure(const Canvas& field, std::string_view img,
                                                 Point at, std::string name) {
    const Canvas display = field.group(at, std::move(name));
    const Handle<battle::Body> body = display->add<battle::Body>(game_, img, kPoses);
    const battle::Plate plate(display, *body, kLevel);
    return {display, body};
}

void MockBattlePage::addSkillBar() {
    // Measured from the screen's height, so the bar keeps its distance from the bottom edge, while
    // the figures stand at fixed places.
    const Canvas bar = canvas().group({0, game_.screen.sh - kSkillBarLift}, "skill_bar");
    bar.image("images/layer/box_hero_skill.png", {}, {.anchor = anchor::kLeft});
    bar.serverImage("skill_1.png", kFirstSkill, {.scale = kSkillScale});
    bar.serverImage("skill_2.png", kSecondSkill, {.scale = kSkillScale});
    bar.serverImage("S_P_W1.png", kPortrait, {.scale = kPortraitScale});
    game_.tutorial.getTarget("HeroSkill_01", bar, kSkillBarPointer);
}

void MockBattlePage::goAction() {
    if (!hero_.body) {
        return;  // The pictures are still being fetched.
    }
    const auto swing = [this] {
        hero_.body->figure().play(battle::strikePoses(battle::kAttackTimes));
    };
    // Moves the whole display group, not just the body. The swing hangs on the tween's completion,
    // so the strike begins at kStrikePlace and not on the way there.
    scope().tween(hero_.display, {.x = kStrikePlace.x,
                                  .y = kStrikePlace.y,
                                  .time = kSpringTime,
                                  .ease = Ease::OutElastic,
                                  .onComplete = swing});
}

}  // namespace brimhold::legacy
