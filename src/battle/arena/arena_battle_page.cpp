/*
 * Runs an arena battle or a duel from its record to the buttons under its result. readRecord fills
 * record_, on which the sides, the intro, the chat notice and the result all depend, so it has to
 * succeed first. The intro uncovers the field and then brings up the name bar and the ready
 * banner. finish reports a ranked battle and shows the result once the reply is accepted, while a
 * practice battle goes straight to it. params_.my_rank is shared state: finish updates it and
 * rematch passes it on.
 */
#include "battle/arena/arena_battle_page.h"

#include "battle/api.h"
#include "battle/arena/versus_intro.h"
#include "battle/hud/sudden_death_gauge.h"
#include "battle/result/another_battle.h"
#include "battle/result/result_overlay.h"
#include "common/flows/friend_request.h"
#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "shell/bridge/bridge.h"
#include "shell/chat/chat.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/social.h"
#include "shell/time/server_clock.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

namespace words = text::battle;
using combat::Side;

constexpr std::array<Point, kPartySize> kOpponentSlots{
    {{380, 350}, {240, 280}, {240, 420}, {140, 350}}};
constexpr std::string_view kNoRank = "--";
constexpr Price kBattlePrice{Currency::Bp, 1};
constexpr Millis kIntroDelay = 200;
constexpr Millis kLeaveFade = 200;
constexpr Millis kHeroesFade = 300;

// From the middle of the result.
constexpr Box kResultGround{-320, -136, 320, 282};
constexpr Size kBoardSize{400, 210};
constexpr float kGainX = 80;
constexpr float kGainIconY = -30;
constexpr float kGainAmountY = 30;
constexpr Point kPointsLine{0, 84};
constexpr float kLowerButtonsY = kResultButtonsY + 70;

BattleSettings arenaSettings() {
    return {.enemyDelay = {240, 240},
            .battlefield = "PVP",
            .loadingBackground = "PVP",
            .loadingPanel = false,
            .panelCoverTakesTaps = false,
            .infoBox = {.time = 2000},
            .earlyControls = false};
}

void addGain(const Canvas& frame, std::string_view icon, std::int64_t amount, float x) {
    frame.image(icon, {x, kGainIconY});
    addRewardAmount(frame, amount, {x, kGainAmountY});
}

}  // namespace

ArenaBattlePage::ArenaBattlePage(Game& game, route::ArenaBattle params)
    : BattlePage(game, arenaSettings()), params_(std::move(params)) {}

// Only the battle part of the duel's parameters is kept. From here on isDuel_ alone marks the
// difference, and the steps are the same as for an arena battle.
ArenaBattlePage::ArenaBattlePage(Game& game, route::CtfDuelBattle params)
    : BattlePage(game, arenaSettings()), params_(std::move(params.battle)), isDuel_(true) {}

// On false record_ keeps its old value, because the result is moved in only after the check.
bool ArenaBattlePage::readRecord() {
    std::optional<ArenaRecord> read = readArenaRecord(game_.data, params_.simul);
    if (!read) {
        return false;
    }
    record_ = std::move(*read);
    record_.player.rank = std::to_string(params_.my_rank);
    // Practice takes the opponent's name from the route and shows "--" for both ranks. This has to
    // follow the line that writes my_rank, or the number would replace the dashes.
    if (params_.simul) {
        record_.opponent.name = params_.other_name;
        record_.opponent.rank = record_.player.rank = kNoRank;
    }
    // Turns both bare ranks into display text, the dashes of practice included. For rank 12 a duel
    // joins "12" and the wording filled with an empty string, while an arena battle puts "12" into
    // the wording itself. Running this twice on one record would word the rank twice.
    for (std::string* rank : {&record_.opponent.rank, &record_.player.rank}) {
        *rank = isDuel_ ? *rank + game_.texts(words::kRank, "") : game_.texts(words::kRank, *rank);
    }
    return true;
}

void ArenaBattlePage::setUpSides() {
    addPet(record_.player.pet, Side::Player);
    addPet(record_.opponent.pet, Side::Enemy);
    addHeroes(record_.lineup);
    std::vector<Enemy> opponents;
    for (const CombatStats& hero : record_.opponent.heroes) {
        opponents.push_back({.stats = hero});
    }
    addOpponents(opponents, kOpponentSlots);
    // The cover hides the field until the intro's onOpening removes it, so a battle that skipped
    // the intro would stay covered.
    cover_ = hud_.dim(1);
    suddenDeath_ = SuddenDeathGauge::start(hud_, engine());
}

void ArenaBattlePage::open() {
    scope().after(kIntroDelay, [this] { playIntro(); });
}

void ArenaBattlePage::playIntro() {
    // Runs as the intro's onOver, so the name bar and the banner appear only when the show has
    // been removed.
    const auto getReady = [this] {
        nameBar_ = addNameBar(hud_, record_.opponent.name, record_.player.name);
        showReadyBanner();
    };
    // The intro takes the teams by reference. They live in record_, a member of the page, and not
    // in a local that would end with this call.
    playVersusIntro(front_, scope(),
                    {.opponent = record_.opponent,
                     .player = record_.player,
                     .onOpening = [this] { cover_.remove(); },
                     .onOver = getReady});
}

void ArenaBattlePage::onDecided() {
    if (record_.user_index) {
        // The win is read from the engine: at least one of the player's heroes is still alive. If
        // both sides have fallen, it is announced as a loss. Without the opponent's index there is
        // nobody to address, and no notice goes out.
        const bool win = !engine().living(Side::Player).empty();
        game_.chat.send(ArenaNotice{.tarIdx = *record_.user_index, .win = win});
    }
}

void ArenaBattlePage::finish(Outcome outcome) {
    // Practice sends nothing to the server. The default reply makes the gold, honor and points on
    // the board read 0.
    if (params_.simul) {
        showResult(outcome, {});
        return;
    }
    const auto accepted = [this, outcome](const ArenaEndReply& reply) {
        // A reply without a rank keeps the old one. With my_rank 40, a reply of 35 makes the
        // rematch start from 35, and a reply without a rank leaves it at 40.
        params_.my_rank = reply.rank.value_or(params_.my_rank);
        showResult(outcome, reply);
        // The platform gets the season's total, not the change from this battle, and only when the
        // reply has one.
        if (reply.totalScore && !isDuel_) {
            game_.bridge.pgsArenaPoint(*reply.totalScore);
        }
    };
    reportResult([this, outcome, accepted] {
        api::battleEnd(game_, scope(), outcome == Outcome::Win, {accepted, orLeave()});
    });
}

void ArenaBattlePage::showResult(Outcome outcome, const ArenaEndReply& reply) {
    // The top bar and the result's header take the places of these two.
    nameBar_.remove();
    suddenDeath_.remove();
    showTopBar(true);
    // Each outcome other than Win is shown as a loss, which matches the flag that finish sends.
    const Canvas frame =
        gameEnd(front_, {.n_result = outcome == Outcome::Win ? Verdict::Win : Verdict::Lose,
                         .ground = kResultGround});
    frame.image("images/layer/battle_l_arena_take.png", kRewardBoard, {.size = kBoardSize});
    addGain(frame, "images/icon/battle_i_box_take_gold.png", reply.gold, -kGainX);
    addGain(frame, "images/icon/battle_i_honor.png", reply.f_point, kGainX);
    // `point` is a change and can be negative. std::to_string writes -12 as "-12" but 12 without a
    // plus sign.
    frame.text(game_.texts(words::kArenaPoints) + std::to_string(reply.point), kPointsLine,
               {.size = 24, .bold = true, .fill = palette::kYellow, .name = "points"});
    addResultButtons(frame);
}

// The upper row runs from heroes on the left through rematch to leave on the right, with the
// friend button in a second row under heroes. In practice the middle place stays empty and the
// others do not move up.
void ArenaBattlePage::addResultButtons(const Canvas& frame) {
    addResultButton(frame, scope(),
                    {.colour = "orange",
                     .label = words::kViewHeroes,
                     .at = {-kResultButtonPitch, kResultButtonsY},
                     .name = "heroes"},
                    [this] { showOpponentsHeroes(); });
    // A practice battle belongs to no season, so it has no ranked battle to follow it.
    if (!params_.simul) {
        addResultButton(frame, scope(),
                        {.colour = "blue",
                         .label = words::kRematch,
                         .at = {0, kResultButtonsY},
                         .price = kBattlePrice,
                         .name = "rematch"},
                        [this] { rematch(); });
    }
    addResultButton(frame, scope(),
                    {.colour = "blue",
                     .label = words::kAddFriend,
                     .at = {-kResultButtonPitch, kLowerButtonsY},
                     .name = "add_friend"},
                    [this] { offerFriendRequest(); });
    addResultButton(
        frame, scope(),
        {.label = words::kLeave, .at = {kResultButtonPitch, kResultButtonsY}, .name = "leave"},
        [this] { leave(); });
}

void ArenaBattlePage::showOpponentsHeroes() {
    game_.navigation.openOverlay(
        route::ArenaInventory{.idx = record_.user_index, .name = record_.opponent.name},
        fade(kHeroesFade));
}

// The price is checked first, so a player who cannot pay gets the offer of the shop and stays on
// this page, whatever the state of the season.
void ArenaBattlePage::rematch() {
    if (!affordOrOfferShop(game_, scope(), kBattlePrice,
                           twoLines(words::kNotEnoughBp, words::kGoToShop), kShopSlide)) {
        return;
    }
    // remainEndTimer is compared with the server's clock, so it is a moment in time and not a
    // remaining duration. With an end of 1000, a clock of 999 still allows the rematch, and 1000
    // already counts as over.
    if (params_.remainEndTimer > game_.serverClock.t()) {
        const route::MovepageScene::Duel next{params_.my_rank, params_.remainEndTimer};
        game_.navigation.movePage(route::MovepageScene{next}, fade(kLeaveFade));
    } else {
        game_.popups.notice(scope(), twoLines(words::kSeasonOver, words::kBackToArena),
                            [this] { leaveForLobby(); });
    }
}

void ArenaBattlePage::offerFriendRequest() {
    const std::string& name = record_.opponent.name;
    // The index addresses the request and the name fills the question. If either is lacking, the
    // button does nothing.
    if (!record_.user_index || name.empty()) {
        return;
    }
    // A duel sets the name in brackets: the opening one is added here and the closing one goes in
    // as the text's argument.
    const std::vector<std::string> question{isDuel_
                                                ? "[" + name + game_.texts(words::kWorthyRival, "]")
                                                : game_.texts(words::kWorthyRival, name),
                                            game_.texts(words::kAskToBeFriends, name)};
    game_.popups.confirm(scope(), question, [this, other = *record_.user_index] {
        requestFriend(game_, scope(), {.p_idx = other},
                      [this](const StateReply& reply) { showMsg(game_, reply); });
    });
}

void ArenaBattlePage::leave() {
    // readArenaRecord takes its teams from this start record, so it is cleared before the move to
    // keep a finished battle from being read again.
    game_.data.battle.clearStartRecord();
    if (params_.bfriends) {
        game_.navigation.movePage(route::Friends{}, fade(kLeaveFade));
    } else {
        leaveForLobby();
    }
}

void ArenaBattlePage::leaveForLobby() {
    game_.navigation.movePage(route::Arena{}, fade(kLeaveFade));
}

}  // namespace brimhold::battle
