/*
 * Plays a skill's cast: skillCast starts it, shows its icon and picks the targets, and after the
 * swing release applies the skill on the spot or at the end of a dash. Every course leads to
 * endCast, which clears skillReady and ends the turn.
 */
#include "proto/rules/casts.h"
#include "proto/units/unit.h"

namespace brimhold::proto {
namespace {

constexpr float kChargeGap = 70;

void endCast(Unit& caster) {
    caster.idle();
    caster.skillReady = 0;
    caster.attackready = false;
    caster.ground().stageTurnEndFunc();
}

void strikeAndReturn(Unit& caster) {
    caster.swing([&caster] { caster.moveTo(caster.initPos, [&caster] { endCast(caster); }); });
}

void release(Unit& caster, const Skill& skill, const Fighters& targets) {
    // A cast that found no targets never gets here, so it does not pay this mp.
    caster.cur_mp -= skill.mp;
    if (!skill.runs()) {
        applySkill(caster, skill, targets, caster.ground().chance);
        endCast(caster);
        return;
    }
    // A running skill dashes at the first target but is applied to all of them. The list is copied
    // into the callback because the dash outlasts this call.
    caster.dashAt(unitOf(*targets.front()), kChargeGap, [&caster, &skill, targets] {
        applySkill(caster, skill, targets, caster.ground().chance);
        strikeAndReturn(caster);
    });
}

}  // namespace

void skillCast(Unit& caster) {
    const int slot = caster.skillReady;
    const Skill& skill = caster.skill(slot);
    beginCast(caster, slot);
    caster.view().popSkill(slot);

    Battleground& ground = caster.ground();
    const Fighters targets = skillTargets(caster, skill, ground.roster, ground.chance);
    if (targets.empty()) {
        endCast(caster);
        return;
    }
    caster.swing([&caster, &skill, targets] { release(caster, skill, targets); });
}

}  // namespace brimhold::proto
