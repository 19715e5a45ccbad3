/*
 * Gives a fighter its body on the field and carries out its actions over many steps. update starts
 * an approved action, which goes on through callbacks passed to swing and moveTo. moveTo merely
 * stores a goal and a callback, and stepMove brings the unit there in later steps and then runs
 * the callback. normal_ and currentTarget_ carry the aim from aimAt to the hit effects and to the
 * change of rows.
 */
#include "proto/units/unit.h"

#include "core/numbers.h"
#include "engine/screen.h"
#include "proto/looks/battle_texts.h"
#include "proto/looks/skill_bar.h"
#include "proto/looks/vectors.h"
#include "shell/sound/sound.h"

namespace brimhold::proto {
namespace {

constexpr double kMoveRate = 0.08;  // The share of the way left that a frame unit covers.
constexpr float kArrivalDistance = 5;
constexpr Point kDustOffset{0, 50};
constexpr double kSpreadOfANumber = 30;

Digits digitsOf(Change change) {
    switch (change) {
        case Change::HpLoss:
            return Digits::Red;
        case Change::HpGain:
            return Digits::ShadowGreen;
        default:
            return Digits::Blue;
    }
}

}  // namespace

Unit::Unit(Battleground& ground, const UnitData& data, Group& row, Point home)
    : Fighter(data.stats, ground.chance.unit()),
      initPos(home),
      originalGroup(row),
      ground_(ground),
      s_img_(data.stats.s_img),
      dust_(ground.workshop, row),
      view_(row.add<UnitView>(ground.workshop, *this, data)) {
    position = data.num.value_or(position);
    view_->setPosition(home);
}

void Unit::addSkillBar(Group& layer, int slot) {
    addSkillSwitches();
    skillBarView_ = layer.add<SkillBar>(ground_.workshop.game, *this, s_img_, slot);
}

void Unit::hideSkillbar() {
    // value() throws on an empty skillbar, and the view below is made by addSkillBar, so that has
    // to run first.
    skillbar.value().hidden = true;
    skillBarView_->visible = false;
}

void Unit::flipY() {
    view_->flip();
    dust_.image().xScale = -1;
}

void Unit::update(Step step) {
    // Wears off by 1 a frame unit, so the 30 that one number adds are gone after 30 frame units.
    battletext_variance_ = std::max(0.0, battletext_variance_ - step.frames);
    // Clears the approval as it reads it, so one approval starts one action.
    if (std::exchange(attackApproved, false)) {
        startAction();
    }
    view_->updateFlashes(step);
    dust_.update(step.ms);
    if (attackPos_) {
        stepMove(step.frames);
    }
    view_->updateFigure(step);
    if (skillBarView_) {
        skillBarView_->update(step.ms);
    }
}

void Unit::startAction() {
    // Slot 0 stands for no skill, so the unit makes its basic attack once the turn flash is over.
    if (skillReady == 0) {
        view_->flashTurn([this] { basicAttack(*this); });
    } else {
        skillCast(*this);
    }
}

void Unit::idle() {
    if (live) {
        view_->sprite().idle();
    }
}

void Unit::swing(Action onEnd) {
    if (live) {
        view_->sprite().attack({.onEnd = std::move(onEnd)});
    } else {
        onEnd();
    }
}

void Unit::moveTo(Point destination, Action onArrival) {
    if (!live) {
        onArrival();
        return;
    }
    view_->sprite().move();
    // There is room for one move: a second call would replace the goal and drop the first
    // callback, so the next move belongs in onArrival.
    attackPos_ = destination;
    movingEndFunc_ = std::move(onArrival);
}

void Unit::dashAt(const Unit& target, float gap, Action onArrival) {
    ground_.workshop.game.sound.ePlay("Chacrater_move");
    dust_.play(place() + kDustOffset);
    normal_ = getNormal(place(), target.place());
    // Steps back from the target along the line between the two: from x 300 towards 500 with a gap
    // of 80, the goal is 420.
    moveTo(target.place() - normal_ * gap, std::move(onArrival));
}

void Unit::aimAt(Unit& target) {
    currentTarget_ = &target;
    normal_ = getNormal(place(), target.place());
}

bool Unit::isAcrossMiddle(Point point) const {
    // Monsters have their opponents on the right, heroes on the left. A point exactly on the
    // middle is across for neither.
    return isMonster ? point.x > kContentCenter.x : point.x < kContentCenter.x;
}

void Unit::stepMove(double frames) {
    // With 100 pixels left, one frame unit covers 8 and the next 7.36 of the remaining 92, so the
    // unit slows down as it nears. The cap keeps a step longer than 12.5 frame units from
    // overshooting.
    const auto share = static_cast<float>(std::min(1.0, kMoveRate * frames));
    view_->moveBy((*attackPos_ - place()) * share);

    // Past the middle the unit is drawn in its target's row, and it returns to its own row on the
    // way home.
    if (!isAcrossMiddle(place())) {
        originalGroup->insert(*view_);
    } else if (currentTarget_) {
        currentTarget_->originalGroup->insert(*view_);
    }
    // Covering a share of the way never quite reaches the goal, so 5 pixels count as arrival.
    if (getLength(place(), *attackPos_) <= kArrivalDistance) {
        attackPos_.reset();
        // Goal and callback are both cleared before the callback runs, because it may start the
        // next move, as the run home after a strike does.
        std::exchange(movingEndFunc_, nullptr)();
    }
}

// Numbers that come close together are spread wider.
void Unit::showAmount(Change change, double amount) {
    Random& random = ground_.workshop.random;
    battletext_variance_ = std::max(1.0, battletext_variance_);
    const int spread = floorToInt(battletext_variance_);
    const auto scatter = [&] {
        // The first number gets a spread of 1. A second one right after it gets 31, so its radius
        // lies between 15 and 31, and the cosine turns that into an offset to either side.
        const int radius = random.between(spread / 2, spread);
        return radius * DEGCOS(random.real(0, 180));
    };
    ground_.texts->show({.text = amount, .type = digitsOf(change)},
                        place() + Point{scatter(), scatter()});
    battletext_variance_ += kSpreadOfANumber;
}

}  // namespace brimhold::proto
