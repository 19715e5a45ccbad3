/*
 * Lets the player arrange nine heroes and a pet, then starts the fight with the world boss or in
 * the ruins. The variant in the route decides which: worldBoss() is asked first, and ruins() is
 * read only where that gave null. Changes in the editor go through store() into the player's
 * formations, while start() takes the party from the editor's draft.
 */
#include "formation/nine_slot_page.h"

#include <fmt/format.h>

#include "common/flows/full_bag.h"
#include "common/flows/start_battle.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "formation/editor/party_editor.h"
#include "formation/editor/start_button.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"
#include "texts/world_boss_position.h"

namespace brimhold::formation {
namespace {

namespace words = text::world_boss_position;

constexpr Point kPanel{480, 345};
// The slots reach farther back than the fighters of a battle, so the ground is seen from nearer by:
// this much higher than the screen.
constexpr float kSceneryHeight = 1.25F;
constexpr Point kPet{256, 572};
constexpr Point kStartButton{886, 590};
constexpr Price kWorldBossCost{Currency::Bp, 1};
constexpr Millis kLeaveFade = 150;

// Makes three lines of four translated pieces. The rank stands in the second line, between line[1]
// and line[2].
std::string finalRankText(const Texts& texts, int rank) {
    const auto& line = words::kBossHasLeftWithRank;
    return fmt::format("{}\n{}{}{}\n{}", texts(line[0]), texts(line[1]), rank, texts(line[2]),
                       texts(line[3]));
}

}  // namespace

NineSlotPage::NineSlotPage(Game& game, route::WorldBossPosition route)
    : Page(game), route_(std::move(route)) {}

const route::WorldBossEntry* NineSlotPage::worldBoss() const {
    return std::get_if<route::WorldBossEntry>(&route_.entry);
}

// std::get throws when the entry holds the other alternative, so a caller must first have seen
// worldBoss() return null.
const route::RuinsEntry& NineSlotPage::ruins() const {
    return std::get<route::RuinsEntry>(route_.entry);
}

std::optional<Price> NineSlotPage::cost() const {
    if (worldBoss() != nullptr) {
        return kWorldBossCost;
    }
    // An entry that needs no Ap gives no price at all, and the start button then shows its label
    // alone.
    if (ruins().n_needAp == 0) {
        return std::nullopt;
    }
    return Price{Currency::Ap, ruins().n_needAp};
}

void NineSlotPage::create() {
    const Canvas window = addWindow({.onClose = [this] { close(); }, .frame = ""});
    addScenery(window);
    window.image("images/layer/bg_nine_arrange.png", kPanel);
    addEditor(window);
    addLargeStartButton(
        window, words::kStart, cost(), [this] { start(); }, kStartButton);
}

void NineSlotPage::addScenery(const Canvas& window) {
    const auto scenery =
        window.serverBackground(worldBoss() != nullptr ? "stage_worldboss.jpg" : "BG_Temple.jpg");
    // On a screen 640 high the scenery must be at least 800 high. A picture of 700 is enlarged by
    // 800 / 700 and then shifted by (640 - 800) / 2 = -80, half of what overhangs; one of 900
    // keeps its size.
    const float height = std::max(scenery->height(), game_.screen.smh * kSceneryHeight);
    scenery->setScale(height / scenery->height());
    // The lower edge, with the ground, stays in sight.
    scenery->moveBy({0, (game_.screen.smh - height) / 2});
}

void NineSlotPage::addEditor(const Canvas& window) {
    // Both cleanups come before the parties are copied into the draft. The second also tells
    // whether a pet was cleared, which decides below how a summoning would open.
    dropLostHeroes(game_.data);
    const bool petWasLost = dropLostPet(game_.data);
    const RaidSlots party = game_.data.formations.raidParty();
    editor_ = window->add<PartyEditor>(
        game_,
        Draft{.heroes = {party.begin(), party.end()}, .pet = game_.data.formations.party().pet},
        EditorOptions{.evolution = Evolution::OnHeroes,
                      .pet = {.at = kPet,
                              .captions = {words::kPetCaption1, words::kPetCaption2},
                              .locked = words::kPetsLocked,
                              .offerSummon = words::kOfferSummon,
                              .summonAsPage = petWasLost},
                      .onChange = [this](const Draft& draft) { store(draft); }});
    // This page has no enter() of its own, so the editor is opened as soon as it is made.
    editor_->open();
}

// The nine have no pet of their own, and share that of the party of four.
void NineSlotPage::store(const Draft& draft) {
    Formations& formations = game_.data.formations;
    formations.setRaidParty(draft.slots<RaidSlots>());
    // Read, changed in one field and written back whole, so that the heroes of the party of four
    // stay as they are.
    Party four = formations.party();
    four.pet = draft.pet;
    formations.setParty(four);
}

void NineSlotPage::start() {
    if (isEmpty(editor_->draft().heroes)) {
        game_.popups.notice(words::kEmptyParty);
        return;
    }
    const auto party = editor_->draft().slots<route::NineSlots>();
    // Only the ruins go on to the question about a full bag; the world boss battle starts at once.
    if (const auto* boss = worldBoss()) {
        startBattle(game_, scope(),
                    WorldBossStart{.w_idx = boss->w_idx,
                                   .bossTimer = boss->bossTimer,
                                   .party = party,
                                   .onClosed = [this](int rank) { bossHasLeft(rank); }});
        return;
    }
    const RuinsStart battle{.n_idx = ruins().n_idx,
                            .n_needAp = ruins().n_needAp,
                            .itemCheck = ruins().itemCheck,
                            .party = party};
    // The battle is captured by value, since the callback may run after this method has returned
    // and its locals are gone.
    confirmFullBag(
        game_, scope(), words::kAskDespiteFullBag,
        [this, battle] { startBattle(game_, scope(), battle); }, battle.itemCheck);
}

void NineSlotPage::bossHasLeft(int rank) {
    // Rank 0 means that there is no rank to tell, so the message leaves it out.
    const Words message = rank == 0 ? Words(words::kBossHasLeft) : finalRankText(game_.texts, rank);
    game_.popups.notice(scope(), message,
                        [this] { game_.navigation.movePage(route::Base{}, fade(kLeaveFade)); });
}

void NineSlotPage::close() {
    // The world boss page needs the w_idx to show the same boss again.
    if (const auto* boss = worldBoss()) {
        game_.navigation.movePage(route::WorldBoss{.w_idx = boss->w_idx}, fade(kLeaveFade));
    } else {
        game_.navigation.movePage(route::SingleRaid{}, fade(kLeaveFade));
    }
}

}  // namespace brimhold::formation
