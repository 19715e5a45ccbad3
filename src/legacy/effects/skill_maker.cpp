/*
 * Passes each cast on to the shared functions of combat presentation, with itself as their stage.
 * Through the stage's overrides they get its art, random numbers, layers, speed and the table of
 * differences below. The floor particles are stepped here in every frame, whether or not a cast is
 * under way.
 */
#include "legacy/effects/skill_maker.h"

#include "combat/presentation/skills/skill_looks.h"
#include "combat/presentation/spray.h"

namespace brimhold::legacy {
namespace {

constexpr combat::SoundRow kSounds[] = {{"Brannoc_speed", {56}}};

// All that is not as in the game.
constexpr combat::SkillLooks kDifferences{
    .sounds = kSounds,
    .soundOnce = {},
    .everyTargetIsLast = {480000, 570000, 580000},
    .withoutBurst = {53},
    .quakeTick = 10,
    .quakeFollowsSpeed = true,
    .manaBlast = {combat::picture::kFirePuff, 210},
    .curves = {.dashDust = Ease::OutExpo,
               .dashRun = Ease::InExpo,
               .landingDust = Ease::OutExpo,
               .meteorTrail = Ease::InExpo,
               .twisterColumn = Ease::OutExpo,
               .lineFlash = Ease::OutCubic,
               .lightColumn = Ease::InExpo},
};

}  // namespace

// random_ has to be declared before floorParticles_, whose generator is forked from it. The
// particles are added before top_.
SkillMaker::SkillMaker(Game& game)
    : Widget(game),
      art_(game),
      random_(game.random.fork()),
      floorParticles_(add<combat::ParticleGroup>(random_.fork())),
      top_(addGroup()) {
    touchable = false;
    scope().eachFrame([this] { floorParticles_->step(); });
}

// A cast without targets ends here, before playTravel sees it.
void SkillMaker::skillDirection(combat::Travel travel) {
    if (!travel.targets.empty()) {
        combat::playTravel(*this, std::move(travel));
    }
}

void SkillMaker::skill(combat::Impact impact) {
    combat::playImpact(*this, std::move(impact));
}

void SkillMaker::particle(int image, combat::Actor& unit, combat::ParticleGroup& into) {
    combat::playBurst(*this, image, unit, into);
}

void SkillMaker::skillSound(int s_skill) {
    combat::playSkillSound(*this, s_skill);
}

const combat::SkillLooks& SkillMaker::looks() const {
    // The table is a constant with static lifetime, so the reference stays valid for as long as
    // the program runs.
    return kDifferences;
}

void SkillMaker::shake(combat::Shake shake) {
    // Until setS has been called there is no scene; the shake is dropped and the cast goes on.
    if (scene_) {
        scene_->shake(shake);
    }
}

}  // namespace brimhold::legacy
