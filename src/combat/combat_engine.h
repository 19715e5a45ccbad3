// One battle: its fighters, whose turn it is, and how fast it runs. The scene makes an engine, sets
// up both sides and calls step() once a frame. See docs/combat.md.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "combat/battle_scene.h"
#include "combat/combat_art.h"
#include "combat/particles.h"
#include "combat/presentation/presentation.h"
#include "combat/rules/choices/auto_play.h"
#include "combat/rules/turn_queue.h"
#include "core/random.h"
#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::combat {

class PetFighter;
class Unit;
struct PetOptions;
struct UnitOptions;

// The scene's groups into which the battle draws, from back to front. All have the same origin,
// because effects take their places from the units.
struct BattleLayers {
    Canvas characterBackGroup;  // What lies on the ground.
    Canvas units;
    Canvas pets;
    Canvas effects;  // Particles, coins and numbers.
    Canvas top;      // Projectiles and bubbles.
};

// Whether the battle runs. The scene sets it, and everybody asks it.
enum class Phase {
    Paused,  // The scene takes no steps. What is under way plays on, and may decide the battle.
    Fighting,
    Regrouping,  // Between rounds: the clocks stand still, and deaths do not call checkBattle().
    Decided,     // The same, because a side has nobody left.
};

enum class SpeedMode { Normal = 0, Brisk = 1, Tenfold = 2 };

// Destroying the engine ends every timer and tween of the battle and removes all that it drew. Do
// not do so from within one of its callbacks.
class CombatEngine final : public SkillStage {
public:
    CombatEngine(Game& game, BattleScene& scene, const BattleLayers& layers, BattleType battleType,
                 const Presentation& presentation = {});
    CombatEngine(const CombatEngine&) = delete;
    CombatEngine& operator=(const CombatEngine&) = delete;
    ~CombatEngine() override;

    // Fighters stay valid for as long as the engine lives, also once they are dead or dismissed.
    Unit& set(UnitOptions options);
    PetFighter& petSet(const PetOptions& options);
    // Takes that side's units, dead or alive, or its pet off the field: for a new round.
    void dismissUnits(Side side);
    void dismissPet(Side side);

    // Those on the field, the dead too, from back to front.
    const std::vector<Unit*>& units() const { return units_; }
    const std::vector<PetFighter*>& pets() const { return pets_; }
    // The living units of a side by ascending number, and those of the side opposite.
    std::vector<Unit*> living(Side side) const;
    std::vector<Unit*> getTarget(Side side) const { return living(opposite(side)); }
    // Draws lower units over higher ones. The units also take their steps in this order.
    void unitSort();

    // One frame: counts the turn, then steps every unit and every pet.
    void step();

    // Whether the fighters' clocks stand still.
    bool getGstop() const { return phase == Phase::Regrouping || phase == Phase::Decided; }
    // True only while the clocks run and nobody acts.
    bool checkStop() const { return !getGstop() && turns.attacking() == 0; }
    bool isPetActing() const;

    // The time units that pass in one frame. skip() sets and returns 1.4, 1.6 or 10.
    double getSpeed() const override { return speed_; }
    void setSpeed(double speed) { speed_ = speed; }
    double skip(SpeedMode mode);

    // The skill that waits to be cast on that side.
    std::optional<SkillPick>& skillQueue(Side side) { return skillQueues_[side == Side::Enemy]; }
    void skillWaitReset() { skillQueues_ = {}; }

    const BattleType battleType;
    const Presentation presentation;
    Phase phase = Phase::Fighting;
    TurnQueue turns;
    // All the HP that the enemies have lost, with what went beyond their last point.
    double totalDmg = 0;
    // The world boss enrages when the scene has counted this down to 0, in time units.
    double crazyTime = 14400;
    bool crazyMode = false;

    // What the fighters and the presentation work with.
    Game& game() const override { return game_; }
    BattleScene& scene() const { return scene_; }
    const BattleLayers& layers() const { return layers_; }
    Scope& scope() override { return scope_; }
    CombatArt& art() override { return art_; }
    const SkillLooks& looks() const override;
    ParticleGroup& floorParticles() const override { return *floorParticles_; }
    Group& effectLayer() const override { return *layers_.effects; }
    Group& topLayer() const override { return *layers_.top; }
    void shake(Shake shake) override { scene_.shake(shake); }
    // Those on the field, as the rules take them.
    const Fighters& fighters() const { return fighters_; }
    // The rules draw from the first source, looks and sounds from the second.
    Random& chance() { return chance_; }
    Random& random() override { return random_; }

private:
    Game& game_;
    BattleScene& scene_;
    BattleLayers layers_;
    Random chance_;
    Random random_;
    CombatArt art_;
    Scope scope_;
    Handle<ParticleGroup> floorParticles_;

    double speed_;
    std::array<std::optional<SkillPick>, 2> skillQueues_;

    std::vector<std::unique_ptr<Unit>> ownedUnits_;
    std::vector<std::unique_ptr<PetFighter>> ownedPets_;
    std::vector<Unit*> units_;
    std::vector<PetFighter*> pets_;
    Fighters fighters_;
};

}  // namespace brimhold::combat
