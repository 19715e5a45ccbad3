#include "formation/four_slot_page.h"

#include "common/flows/start_battle.h"
#include "common/flows/sweep.h"
#include "common/heroes/hero_rules.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "formation/api.h"
#include "formation/editor/party_editor.h"
#include "formation/editor/start_button.h"
#include "formation/rules/start_rules.h"
#include "formation/start_checks.h"
#include "formation/sweep_result.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

constexpr Point kBackground{480, 345};
constexpr Point kChartButton{166, 598};
constexpr Point kSaveButton{866, 590};

constexpr float kStampStartScale = 0.1F;
constexpr Millis kStampTime = 500;
constexpr Millis kLeaveTime = 150;

bool comesFromRaidList(const std::optional<route::BattleEntry>& battle) {
    const auto* raid = battle ? std::get_if<route::RaidEntry>(&*battle) : nullptr;
    return raid != nullptr && raid->fromRaidList;
}

}  // namespace

FourSlotPage::FourSlotPage(Game& game, const route::BattlePositionCommon& route)
    : FourSlotPage(game, Settings{.battle = route.entry, .fullService = true}) {}

FourSlotPage::FourSlotPage(Game& game, const route::BattlePosition& route)
    : FourSlotPage(game, Settings{.battle = route.entry}) {}

FourSlotPage::FourSlotPage(Game& game, const route::BattlePositionArena& route)
    : FourSlotPage(game, Settings{.plain = true, .returnsToRaidList = route.fromRaidList}) {}

FourSlotPage::FourSlotPage(Game& game, Settings settings) : Page(game), settings_(settings) {
    settings_.returnsToRaidList |= comesFromRaidList(settings_.battle);
}

void FourSlotPage::create() {
    dropLostHeroes(game_.data);
    refreshBattleFlags(game_.data);
    if (!settings_.plain) {
        resetUnknownBattleFormation();
    }

    const Canvas window = addWindow({.help = HelpTopic::FormationUpgrade,
                                     .onClose = [this] { close(); },
                                     .dim = 0.5F,
                                     .frame = ""});
    window.image("images/layer/bg.png", kBackground, {.swallow = true});
    if (settings_.battle) {
        addBattleEditor(window);
    } else {
        addDefenceEditor(window);
    }
    window.imageButton("images/icon/button_chart.png", kChartButton,
                       [this] { helpInfofcn(game_, HelpTopic::HeroJobs); });
    blocker_ = canvas().dim(0);
}

void FourSlotPage::enter() {
    editor_->open([this] { blocker_.remove(); });
    game_.tutorial.check(TutorialArea::Formation);
}

void FourSlotPage::resetUnknownBattleFormation() {
    Formations& formations = game_.data.formations;
    Party party = formations.party();
    party.is_battle = formationChoice(formations).orFirst(party.is_battle + 1) - 1;
    formations.setParty(party);
}

void FourSlotPage::addBattleEditor(const Canvas& window) {
    EditorOptions options{.evolutionBox = settings_.fullService,
                          .pet = fourSlotPetOptions(),
                          .onChange = [this](const Draft& draft) { storeParty(draft); }};
    options.pet.summonAsPage = dropLostPet(game_.data);

    const Party party = game_.data.formations.party();
    const Draft draft{.heroes = {party.heroes.begin(), party.heroes.end()},
                      .pet = party.pet,
                      .formation = party.is_battle + 1};
    editor_ = window->add<PartyEditor>(game_, draft, std::move(options));
    addStartControls(window);
}

void FourSlotPage::storeParty(const Draft& draft) {
    Party party = game_.data.formations.party();
    party.heroes = draft.slots<PartySlots>();
    party.pet = draft.pet;
    party.is_battle = draft.formation - 1;
    game_.data.formations.setParty(party);
    refreshBattleFlags(game_.data);
}

void FourSlotPage::addStartControls(const Canvas& window) {
    const Price cost = battleCost(*settings_.battle);
    const Action onStart = [this] { start(); };
    Handle<Node> startButton;
    if (settings_.fullService && canSweep(*settings_.battle, game_.data.progress)) {
        const SweepControls controls = addSweepControls(
            window, cost, [this] { sweep(); }, onStart);
        startButton = controls.start;
        tickets_ = controls.tickets;
        showTickets();
    } else {
        startButton = addLargeStartButton(window, text::battle_position::kStart, cost, onStart);
    }
    game_.tutorial.getTarget("Battle_Button", startButton);
}

void FourSlotPage::showTickets() {
    tickets_->setText(std::to_string(sweepTickets(game_.data.items)));
}

void FourSlotPage::start() {
    const route::BattleEntry& battle = *settings_.battle;
    if (settings_.fullService && !checkPoints(game_, scope(), battleCost(battle))) {
        return;
    }
    if (!checkParty(game_, editor_->draft().heroes)) {
        return;
    }
    // A raid drops nothing into the bag.
    if (std::holds_alternative<route::RaidEntry>(battle)) {
        sendStart();
    } else {
        checkBag(game_, scope(), [this] { sendStart(); });
    }
}

void FourSlotPage::sendStart() {
    const route::BattleEntry& battle = *settings_.battle;
    if (const auto* stage = std::get_if<route::StageEntry>(&battle)) {
        startBattle(game_, scope(), StageStart{.chapter = stage->chapter, .stage = stage->stage});
    } else if (const auto* tower = std::get_if<route::TowerEntry>(&battle)) {
        startBattle(game_, scope(),
                    TowerStart{.towerFloor = tower->towerFloor,
                               .towerFinal = tower->towerFinal,
                               .towerAp = tower->towerAp});
    } else if (const auto* raid = std::get_if<route::RaidEntry>(&battle)) {
        startBattle(game_, scope(),
                    RaidStart{.r_uid = raid->r_uid,
                              .bomb = raid->bomb,
                              .place = raid->place,
                              .dunNum = raid->dunNum});
    }
}

void FourSlotPage::startWithKeptParty(int chapter, int stage) {
    if (checkParty(game_, game_.data.formations.party().heroes)) {
        startBattle(game_, scope(), KeptPartyStart{.chapter = chapter, .stage = stage});
    }
}

void FourSlotPage::sweep() {
    if (checkParty(game_, editor_->draft().heroes) && checkTickets(game_, scope()) &&
        checkPoints(game_, scope(), battleCost(*settings_.battle))) {
        checkBag(game_, scope(), [this] { sendSweep(); });
    }
}

void FourSlotPage::sendSweep() {
    const auto showGains = [this](const SweepReply& reply) {
        showTickets();
        editor_->redraw();
        openSweepResult(game_, reply, [this, reply] { passSweepOn(reply); });
    };
    if (const auto* stage = std::get_if<route::StageEntry>(&*settings_.battle)) {
        api::sweepStage(game_, scope(), stage->chapter, stage->stage, showGains);
    } else if (const auto* tower = std::get_if<route::TowerEntry>(&*settings_.battle)) {
        api::sweepFloor(game_, scope(), tower->towerFloor, showGains);
    }
}

// The editor stays for another sweep, unless the page below has something to show.
void FourSlotPage::passSweepOn(const SweepReply& reply) {
    const route::BattleEntry battle = *settings_.battle;
    const auto* stage = std::get_if<route::StageEntry>(&battle);
    if (stage != nullptr && !reply.raidBoss) {
        return;
    }
    close();
    if (stage != nullptr) {
        game_.navigation.tellPageBelow(
            route::Dungeon{.idx = stage->chapter, .news = {.raidBoss = reply.raidBoss}});
    } else {
        const int swept = std::get<route::TowerEntry>(battle).towerFloor;
        game_.navigation.tellPageBelow(
            route::HeroTower{{reply.setting.next_stage.value_or(swept + 1)}});
    }
}

// Nothing of the draft is stored until the server has accepted it.
void FourSlotPage::addDefenceEditor(const Canvas& window) {
    PlayerData& data = game_.data;
    Party party = data.formations.party();
    party.is_arena = formationChoice(data.formations).orFirst(party.is_arena);
    data.formations.setParty(party);

    EditorOptions options{.evolutionBox = !settings_.plain,
                          .evolutionMarks = !settings_.plain,
                          .heroesWaitForBases = true,
                          .pet = fourSlotPetOptions()};
    if (settings_.plain) {
        options.pet.locked = text::battle_position::kPetsNotYet;
        options.pet.summonAsPage = true;
    }
    const PartySlots team = defenceTeam(data.heroes.all());
    const Draft draft{.heroes = {team.begin(), team.end()},
                      .pet = defencePet(data.pets.all()),
                      .formation = party.is_arena};
    editor_ = window->add<PartyEditor>(game_, draft, std::move(options));

    const Canvas save = window.group(kSaveButton);
    save.image("images/button/bg_button.png");
    save.image("images/button/button_arena_arrange1.png");
    window.button(save, [this] { saveDefence(); }, {.name = "save"});
}

void FourSlotPage::saveDefence() {
    const Draft& draft = editor_->draft();
    if (!checkParty(game_, draft.heroes)) {
        return;
    }
    const DefenceTeam team{
        .heroes = draft.slots<PartySlots>(),
        .pet = isPetSlotOpen(game_.data) ? std::optional(draft.pet) : std::nullopt,
        .formation = draft.formation};
    api::entryUnit(game_, scope(), team, [this] { showSaved(); });
}

void FourSlotPage::showSaved() {
    blocker_ = canvas().dim(0);
    const auto stamp = canvas().image("images/icon/text_arrange_ok.png", game_.screen.center(),
                                      {.scale = kStampStartScale});
    const auto leave = [this] {
        blocker_.remove();
        close();
    };
    scope().tween(stamp, {.scale = 1,
                          .time = kStampTime,
                          .ease = Ease::OutElastic,
                          .onComplete = leave,
                          .removeAtEnd = true});
}

void FourSlotPage::close() {
    if (settings_.returnsToRaidList) {
        game_.navigation.openOverlay(route::RaidList{}, slideUp(kLeaveTime));
    } else if (game_.engine.pages.overlay() == this) {
        game_.navigation.hideOver();
    } else {
        // The tutorial opens the editor as a full page, with nothing below it.
        game_.navigation.movePage(route::Base{}, fade(kLeaveTime));
    }
}

}  // namespace brimhold::formation
