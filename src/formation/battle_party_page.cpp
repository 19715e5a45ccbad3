/*
 * Lets the player arrange the party for a stage, a tower floor or a raid, then starts or sweeps
 * that battle. Each change in the editor goes through store() into the player's data at once.
 * start() and sweep() run their checks and confirmations, and sendStart() and sendSweep() then
 * choose the request by the kind of entry held in battle_. After a sweep the reply refreshes the
 * page and opens the result, and passSweepOn() decides whether the page stays open.
 */
#include "formation/battle_party_page.h"

#include "common/flows/full_bag.h"
#include "common/flows/offer_shop.h"
#include "common/flows/start_battle.h"
#include "common/heroes/hero_rules.h"
#include "data/player_data.h"
#include "formation/api.h"
#include "formation/editor/party_editor.h"
#include "formation/editor/start_button.h"
#include "formation/rules/start_rules.h"
#include "formation/sweep_result.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/lobbies.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

namespace words = text::battle_position;

constexpr std::array kTooFewPoints{words::kNoPoints, words::kGoToShop};
constexpr std::array kTooFewTickets{words::kNoTickets, words::kGoToShop};
constexpr std::array kBagIsFull{words::kBagFull, words::kGoOnAnyway};

bool comesFromRaidList(const route::BattleEntry& battle) {
    const auto* raid = std::get_if<route::RaidEntry>(&battle);
    return raid != nullptr && raid->fromRaidList;
}

}  // namespace

// The base class is built before the members, so the raid list is looked up in the parameter and
// not in battle_, which has no value yet.
BattlePartyPage::BattlePartyPage(Game& game, const route::BattleEntry& battle, bool fullService)
    : FourSlotPage(game, comesFromRaidList(battle)), battle_(battle), fullService_(fullService) {}

// Needs addEditor() to have run, as editor_ is set there.
void BattlePartyPage::enter() {
    editor_->redraw();
    FourSlotPage::enter();
}

void BattlePartyPage::addEditor(const Canvas& window) {
    EditorOptions options{.evolution = fullService_ ? Evolution::WithBonus : Evolution::OnHeroes,
                          .pet = fourSlotPetOptions(),
                          .onChange = [this](const Draft& draft) { store(draft); }};
    // dropLostPet() gets the player's data before the party is read below, so the draft starts
    // from the pet that is left after it.
    options.pet.summonAsPage = dropLostPet(game_.data);

    const Formations& formations = game_.data.formations;
    const Party party = formations.party();
    // The draft counts formations from 1 but is_battle counts from 0: a stored 2 is offered to
    // orFirst() as 3, and store() takes the 1 off again.
    const Draft draft{.heroes = {party.heroes.begin(), party.heroes.end()},
                      .pet = party.pet,
                      .formation = formationChoice(formations).orFirst(party.is_battle + 1)};
    // Storing before the first change keeps the data in step with the draft, even if orFirst()
    // gave another formation and the player changes nothing.
    store(draft);
    editor_ = window->add<PartyEditor>(game_, draft, std::move(options));
    addStartControls(window);
}

// Starts from the stored party and replaces three fields, so the rest of it, such as the arena
// formation, is kept. The flags are refreshed last because they have to follow the new party.
void BattlePartyPage::store(const Draft& draft) {
    Party party = game_.data.formations.party();
    party.heroes = draft.slots<PartySlots>();
    party.pet = draft.pet;
    party.is_battle = draft.formation - 1;
    game_.data.formations.setParty(party);
    refreshBattleFlags(game_.data);
}

void BattlePartyPage::addStartControls(const Canvas& window) {
    const Price cost = battleCost(battle_);
    const Action onStart = [this] { start(); };
    Handle<Node> startButton;
    // Only this branch sets tickets_, so showTickets() may be called only where the sweep is on
    // offer.
    if (fullService_ && canSweep(battle_, game_.data.progress)) {
        const SweepControls controls = addSweepControls(
            window, cost, [this] { sweep(); }, onStart);
        startButton = controls.start;
        tickets_ = controls.tickets;
        showTickets();
    } else {
        startButton = addLargeStartButton(window, words::kStart, cost, onStart);
    }
    // Whichever controls were built, the tutorial finds the start button under one name.
    game_.tutorial.getTarget("Battle_Button", startButton);
}

void BattlePartyPage::showTickets() {
    tickets_->setText(std::to_string(sweepTickets(game_.data.items)));
}

bool BattlePartyPage::canPay() {
    return affordOrOfferShop(game_, scope(), battleCost(battle_), kTooFewPoints);
}

void BattlePartyPage::start() {
    // The cost comes first, and a failed one has already offered the shop, so the party is not
    // checked on top of that. Without the full service the cost is not tested here.
    if ((fullService_ && !canPay()) || !checkParty(editor_->draft().heroes)) {
        return;
    }
    // A raid drops nothing into the bag.
    if (std::holds_alternative<route::RaidEntry>(battle_)) {
        sendStart();
    } else {
        confirmFullBag(game_, scope(), kBagIsFull, [this] { sendStart(); });
    }
}

void BattlePartyPage::sendStart() {
    if (const auto* stage = std::get_if<route::StageEntry>(&battle_)) {
        startBattle(game_, scope(), StageStart{.chapter = stage->chapter, .stage = stage->stage});
    } else if (const auto* tower = std::get_if<route::TowerEntry>(&battle_)) {
        startBattle(game_, scope(),
                    TowerStart{.towerFloor = tower->towerFloor,
                               .towerFinal = tower->towerFinal,
                               .towerAp = tower->towerAp});
    } else if (const auto* raid = std::get_if<route::RaidEntry>(&battle_)) {
        startBattle(game_, scope(),
                    RaidStart{.r_uid = raid->r_uid,
                              .bomb = raid->bomb,
                              .place = raid->place,
                              .dunNum = raid->dunNum});
    }
}

// Checks the party, then the tickets, then the cost, and stops at the first that fails, so the
// player is not offered the shop for both tickets and points at once.
void BattlePartyPage::sweep() {
    if (!checkParty(editor_->draft().heroes)) {
        return;
    }
    if (sweepTickets(game_.data.items) <= 0) {
        offerShop(game_, scope(), ShopTab::Points, kTooFewTickets);
    } else if (canPay()) {
        confirmFullBag(game_, scope(), kBagIsFull, [this] { sendSweep(); });
    }
}

void BattlePartyPage::sendSweep() {
    // The tickets and the editor are brought up to date before the result opens over them. The
    // inner callback copies the reply, since it runs after this one has returned.
    const auto showGains = [this](const SweepReply& reply) {
        showTickets();
        editor_->redraw();
        openSweepResult(game_, reply, [this, reply] { passSweepOn(reply); });
    };
    // A raid has no branch here, so a sweep of one would send nothing.
    if (const auto* stage = std::get_if<route::StageEntry>(&battle_)) {
        api::sweepStage(game_, scope(), stage->chapter, stage->stage, showGains);
    } else if (const auto* tower = std::get_if<route::TowerEntry>(&battle_)) {
        api::sweepFloor(game_, scope(), tower->towerFloor, showGains);
    }
}

// The editor stays for another sweep, unless the page below has something to show.
void BattlePartyPage::passSweepOn(const SweepReply& reply) {
    const auto* stage = std::get_if<route::StageEntry>(&battle_);
    // A swept stage without a raid boss leaves the page open. A tower floor goes on in either
    // case, because the tower has to move to its next floor.
    if (stage != nullptr && !reply.raidBoss) {
        return;
    }
    close();
    if (stage != nullptr) {
        game_.navigation.tellPageBelow(
            route::Dungeon{.idx = stage->chapter, .news = {.raidBoss = reply.raidBoss}});
    } else {
        // Not being a stage, the entry must be a tower floor, as sendSweep() sends requests for no
        // other kind. After floor 12 the tower is told the next_stage of the reply, or 13 if it
        // has none.
        const int swept = std::get<route::TowerEntry>(battle_).towerFloor;
        game_.navigation.tellPageBelow(
            route::HeroTower{{reply.setting.next_stage.value_or(swept + 1)}});
    }
}

}  // namespace brimhold::formation
