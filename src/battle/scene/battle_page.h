// The scene of every battle mode: it loads, runs the engine, shows the HUD and notices the end.
// A mode gives its settings and fills in the steps. See docs/battles.md.
//
//     readRecord > art is fetched > setUpSides > loading panel goes > open > ready banner
//         > startFight > stepMode each frame > onDecided > 1.5 s > finish
#pragma once

#include <map>
#include <memory>
#include <span>

#include "battle/rules/start_record.h"
#include "battle/scene/battle_settings.h"
#include "combat/combat_engine.h"
#include "data/player/pets.h"
#include "data/stats/lineups.h"
#include "shell/net/request.h"
#include "shell/page.h"

namespace brimhold {
class LoadingPanel;
class Preloader;
}  // namespace brimhold

namespace brimhold::battle {

class BattleControls;
class DropIcons;
class HeroPanels;
class SkillInfoBox;

struct EnemyPlace {
    int place = 1;  // From 1; the unit's number is a hundred times this.
    Point home{};
    combat::StatType statType = combat::StatType::Ordinary;
    float scale = 1;
    double hp = 1;  // How full the world boss's bar is drawn.
};

class BattlePage : public Page, public combat::BattleScene {
public:
    BattlePage(Game& game, BattleSettings settings);

    void create() override;
    void enter() override;
    void exit() override;

    combat::SideDelay getDelay(combat::Side side) const override;
    void set_delay(combat::Side side) override;
    void skillWaitView(const SkillSpec& skill, combat::SkillOwner kind) override;
    void skillInfo(const SkillSpec& skill) override;
    void skillBar(combat::Unit& unit) override;
    void shake(combat::Shake shake) override;
    void dropItem(combat::Unit& unit) override;
    void checkBattle() override;

    combat::CombatEngine& engine() const { return *engine_; }

protected:
    // Reads the mode's start record (rules/start_record.h). False when there is none of this mode,
    // or when a side would be empty.
    virtual bool readRecord() = 0;
    // The art to fetch; by default what the stored record names.
    virtual std::vector<UnitImage> unitImages() const;
    // Adds the fighters and the mode's own labels.
    virtual void setUpSides() = 0;
    // What plays before the fight. It has to lead to showReadyBanner().
    virtual void open() { showReadyBanner(); }
    // The ready banner has appeared. `start` must run when `bannerTime` is over, or later.
    virtual void awaitStart(Millis bannerTime, Action start);
    // What both sides' delay gauges gain in a frame; by default the battle's speed.
    virtual double delayStep() const;
    virtual void stepMode() {}
    virtual void onDecided() {}
    virtual void finish(Outcome outcome) = 0;
    virtual void leaveForLobby() = 0;
    // Shows a message whose OK leads to the lobby.
    virtual void onMissingRecord();
    // Hands the heroes and their pet over to auto play, or back.
    virtual void applyAuto(bool on);

    // Replaces the heroes and their panels. Each stands on the slot of its place in the lineup.
    void addHeroes(const Lineup& heroes, std::span<const Point> slots = kHeroSlots,
                   float scale = 1);
    combat::Unit& addEnemy(const Enemy& enemy, const EnemyPlace& place);
    // Another player's party: each stands on the slot of its `s_num`, if that is free.
    void addOpponents(std::span<const Enemy> opponents, std::span<const Point, kPartySize> slots);
    // Does nothing without a pet, or when the game data lacks its kind. Add pets before the units:
    // theirs are the largest pictures, and those that come first are decoded under the cover.
    void addPet(const std::optional<Pet>& pet, combat::Side side);
    // Replaces the player's pet by that of the stored party, if it has one.
    void addPartyPet();
    // The heroes of the stored party of four; empty when none of them is the player's.
    Lineup partyLineup() const;
    // Null without one.
    combat::PetFighter* ownPet() const;
    // Moves a side's units in from `distance` beyond their places.
    void slideIn(combat::Side side, float distance, Millis time);

    // Does nothing once the fight is decided, as bombs can do before it has begun.
    void showReadyBanner();
    // Builds the auto and x10 buttons, or applies their choices to new heroes.
    void setUpControls();
    // Lets the engine run, also for a further round or after a pause, unless the fight is decided.
    void startFight();
    bool isDecided() const { return engine_->phase == combat::Phase::Decided; }
    // Forgets that the fight was decided, before a further round or a revival.
    void reopenFight();
    void endFight();

    // Runs `send` if the heroes that fought are still as the store has them, and else gives up.
    void reportResult(const Action& send);
    // For an end request: when it does not go through, its message leads to the lobby.
    Setbacks orLeave();

    BattleSettings settings_;
    // From back to front. The field shakes; `ground_` lies in it, under all that the engine draws.
    Canvas ground_;
    Canvas field_;
    Canvas hud_;
    Canvas front_;  // Banners, intros and the result.

private:
    void buildLayers();
    void setUpBattle();
    void endLoading();
    void step();
    void addTestButton();
    void giveUp(TextId reason);

    std::unique_ptr<combat::CombatEngine> engine_;
    std::array<combat::SideDelay, 2> delays_;
    Handle<Preloader> preloader_;
    Handle<LoadingPanel> loadingPanel_;
    Millis createdAt_ = 0;
    Handle<HeroPanels> panels_;
    Handle<SkillInfoBox> infoBox_;
    Handle<DropIcons> dropIcons_;
    Handle<BattleControls> controls_;
    std::map<const combat::Unit*, std::vector<Drop>> drops_;
    std::optional<Bgm> fightMusic_;
};

}  // namespace brimhold::battle
