/*
 * Fights a party's way through numbered rounds of enemies and draws the result. setUpSides()
 * places the party and the first round, and open() slides both in. Each time a fight is decided,
 * finish() chooses between lose(), a warning followed by the next round, and win(). round_ is the
 * state behind that choice, and only addRound() moves it on. revive() leaves it alone, so a new
 * party meets the same round.
 */
#include "battle/stage/rounds_battle_page.h"

#include "battle/hud/banners.h"
#include "battle/result/result_overlay.h"
#include "common/items/item_tile.h"
#include "data/player_data.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/sound/sound.h"

namespace brimhold::battle {
namespace {

using combat::Side;

constexpr float kEntranceDistance = 1000;
constexpr Millis kEntranceTime = 1000;
constexpr Millis kPauseBeforeBanner = 300;
constexpr float kLaterRoundDistance = 2000;
constexpr Millis kQuickEntranceTime = 500;
constexpr Millis kRevivalDelay = 1000;

constexpr Box kDefeatGround{-320, -136, 320, 104};  // From the middle of the screen.
constexpr float kSpoilPitch = 112;
constexpr float kSpoilY = 18;
constexpr float kWidestSpoils = 900;
constexpr Point kGoldPile{0, -15};
constexpr Point kGoldFigure{0, 30};
constexpr Point kGoldBadge{-40, 10};
constexpr float kGoldBadgeRise = 50;
constexpr Millis kStampTime = 100;

}  // namespace

// A missing record becomes an empty one, in which roundAfter(0) finds nothing, so the answer is
// false. Enemies need a c_round above 0 to be found at all.
bool RoundsBattlePage::readRecord() {
    record_ = readRoundsRecord(game_.data).value_or(RoundsRecord{});
    return roundAfter(0) && !partyLineup().empty();
}

// Finds the smallest round number above the given one, so the enemies need no order and the
// numbers may have gaps. With rounds 3, 1 and 1, roundAfter(1) is 3 and roundAfter(3) is empty.
std::optional<int> RoundsBattlePage::roundAfter(int round) const {
    std::optional<int> next;
    for (const Enemy& enemy : record_.enemies) {
        if (enemy.c_round > round) {
            next = std::min(enemy.c_round, next.value_or(enemy.c_round));
        }
    }
    return next;
}

void RoundsBattlePage::setUpSides() {
    addPartyPet();
    addHeroes(partyLineup());
    addRound();
    // Nobody shows before the entrance.
    engine().layers().units->visible = false;
}

// round_ starts at 0, so the first call picks the lowest round. The enemies of the round before
// are dismissed before new ones take their slots.
void RoundsBattlePage::addRound() {
    round_ = roundAfter(round_).value_or(round_);
    engine().dismissUnits(Side::Enemy);
    std::size_t place = 0;
    for (const Enemy& enemy : record_.enemies) {
        if (enemy.c_round == round_ && place < kEnemySlots.size()) {
            // The index is raised before addEnemy() reads it: the first enemy stands on slot 0 but
            // gets place 1, as places count from 1. Enemies beyond the slots are left out.
            const Point home = kEnemySlots[place++];
            addEnemy(enemy, {.place = static_cast<int>(place), .home = home});
        }
    }
}

void RoundsBattlePage::open() {
    engine().layers().units->visible = true;
    slideIn(Side::Player, kEntranceDistance, kEntranceTime);
    slideIn(Side::Enemy, kEntranceDistance, kEntranceTime);
    // The banner comes 300 ms after both sides have arrived, 1300 ms from the start.
    scope().after(kEntranceTime + kPauseBeforeBanner, [this] { showReadyBanner(); });
}

void RoundsBattlePage::finish(Outcome outcome) {
    if (outcome == Outcome::Loss) {
        lose();
    } else if (roundAfter(round_)) {
        playBossWarning(front_, scope(), [this] { startNextRound(); });
    } else {
        win();
    }
}

void RoundsBattlePage::startNextRound() {
    // Has to come before startFight(), which does nothing while the fight counts as decided. Later
    // rounds start without a ready banner.
    reopenFight();
    addRound();
    engine().unitSort();
    slideIn(Side::Enemy, kLaterRoundDistance, kQuickEntranceTime);
    scope().after(kQuickEntranceTime, [this] { startFight(); });
}

// The fight is reopened at once, since showReadyBanner() would otherwise do nothing. The new party
// arrives after 1000 ms and the banner follows 500 ms later, when the slide is over.
void RoundsBattlePage::revive() {
    reopenFight();
    const auto bringBack = [this] {
        addPartyPet();
        addHeroes(partyLineup());
        engine().unitSort();
        // Comes after addHeroes(), because it applies the auto and x10 choices to the heroes that
        // stand there now.
        setUpControls();
        slideIn(Side::Player, kEntranceDistance, kQuickEntranceTime);
    };
    Timeline(scope())
        .wait(kRevivalDelay)
        .then(bringBack)
        .wait(kQuickEntranceTime)
        .then([this] { showReadyBanner(); })
        .play();
}

void RoundsBattlePage::showBarForTag(bool show) {
    showTopBar(show);
    nameTag_->visible = !show;
}

Canvas RoundsBattlePage::showDefeat(bool stamped) {
    showBarForTag(true);
    return gameEnd(front_, {.n_result = Verdict::Lose,
                            .ground = kDefeatGround,
                            .stamped = stamped ? &scope() : nullptr});
}

Canvas RoundsBattlePage::showSpoils(bool stamped) {
    showBarForTag(true);
    // Items are gathered from the enemies of all rounds, not just the last one. The extra cell is
    // for the gold.
    std::vector<Drop> drops;
    for (const Enemy& enemy : record_.enemies) {
        drops.insert(drops.end(), enemy.drops.begin(), enemy.drops.end());
    }
    const std::size_t cells = 1 + drops.size();
    Canvas frame = gameEnd(front_, {.rewards = std::vector<Reward>{},
                                    .cells = cells,
                                    .stamped = stamped ? &scope() : nullptr});
    const Canvas row = frame.group({0, kSpoilY}, "spoils");
    const auto addCell = [&](std::string name) {
        // Read before the cell is added, so the gold gets place 0 and the first item place 1. All
        // stamps start together but last 100, 200, 300 ms and so on, which makes the cells land in
        // turn.
        const auto place = static_cast<float>(row->numChildren());
        Canvas cell = row.group({kSpoilPitch * place, 0}, std::move(name));
        cell.image("images/icon/box_take_item.png");
        if (stamped) {
            cell->setScale(1.5F);
            scope().tween(cell, {.scale = 1,
                                 .time = kStampTime * (place + 1),
                                 .ease = place == 0 ? Ease::InBack : Ease::InQuint,
                                 .onComplete = [this] { game_.sound.ePlay("Arena_Appear"); }});
        }
        return cell;
    };

    const Canvas gold = addCell("gold");
    gold.image("images/icon/battle_i_box_take_gold.png", kGoldPile, {.scale = 0.8F});
    addRewardAmount(gold, record_.gold.total, kGoldFigure);
    if (record_.gold.bonus > 0) {
        scope().tween(gold.image("images/icon/item_100per_GOLD.png", kGoldBadge),
                      {.y = kGoldBadge.y - kGoldBadgeRise,
                       .time = stamped ? 200.0 : 500.0,
                       .ease = stamped ? Ease::Linear : Ease::OutElastic});
    }
    for (const Drop& drop : drops) {
        const Canvas cell = addCell("drop");
        // The drop is captured by value, because the local list is gone by the time the player
        // taps.
        cell.button(addFramedItem(cell, drop.item_image, drop.item_class),
                    [this, drop] { showDrop(drop); });
    }
    // A long row is shrunk to fit: 9 cells are 1008 wide and get the scale 900 / 1008, about 0.89.
    // Cells are placed by their middles, so the row moves left by half the distance from first to
    // last: 3 cells give x = -112 and middles at -112, 0 and 112. The scale has to be set before x
    // is worked out from it.
    const float width = kSpoilPitch * static_cast<float>(cells);
    row->setScale(std::min(1.0F, kWidestSpoils / width));
    row->x = -row->xScale * (width - kSpoilPitch) / 2;
    return frame;
}

}  // namespace brimhold::battle
