/*
 * Plays the computer players' moves that have fallen due since the last call and writes the
 * player's war history. playRivals steps a saved clock forward in fixed pauses. Each step brings
 * either a gift of stones or one or more attacks, and these change the castles or the stones and
 * leave their entries through record. Every move is dated and judged by the time it fell due, not
 * by the time of the call.
 */
#include "standin/game/war/history.h"

#include "core/seconds.h"
#include "standin/game/computer_players.h"
#include "standin/game/guilds.h"
#include "standin/game/war/war.h"

namespace brimhold::standin {
namespace {

constexpr std::size_t kEntriesKept = 100;
constexpr ServerSeconds kRivalsPause = 2 * kHour;
// So many castles bring one more rival at a time.
constexpr std::size_t kCastlesForEachRival = 10;
constexpr double kGiftChance = 0.25;
constexpr int kSmallestGift = 5;
constexpr int kLargestGift = 20;

// The odds of an attack on an unguarded castle, and the level of a garrison that always holds.
constexpr double kBreachChance = 0.4;
constexpr double kInvincibleLevel = 100;

// Numbers keep rising after old entries are dropped, so none is given twice. Entries go in at the
// front, so the cut takes the oldest. Without the min, resize would pad a short list with blank
// entries.
void record(Context& c, WarHistory::Entry entry) {
    WarHistory& history = c.state<WarHistory>();
    entry.uch_idx = ++history.lastIndex;
    history.entries.insert(history.entries.begin(), std::move(entry));
    history.entries.resize(std::min(history.entries.size(), kEntriesKept));
}

// Of four defenders on average. An empty slot counts as level 0.
double garrisonLevel(const Context& c, const Castle& castle) {
    if (castle.md_idx != 0) {
        return c.tables["ConquerMonsterDepoly"].at(castle.md_idx).number("m_lv");
    }
    double levels = 0;
    for (const OwnedHero& hero : c.account.heroes) {
        levels += std::ranges::count(castle.unit, hero.unit_idx) > 0 ? hero.u_lev : 0;
    }
    return levels / kPartySize;
}

// The chance of a breach shrinks with the square of the gap to level 100: 0.4 for level 0, 0.4 *
// 0.5 * 0.5 = 0.1 for level 50, and none for level 100.
bool holds(Context& c, const Castle& castle) {
    const double gap = 1 - garrisonLevel(c, castle) / kInvincibleLevel;
    return !c.random.chance(kBreachChance * gap * gap);
}

// As the rival's own client would.
void tellOfLoss(const Context& c, int rival) {
    constexpr int kCastleTaken = 3;
    c.world.tellInChat(c.account.p_idx,
                       Json::object({{"type", "arena"},
                                     {"attName", computerPlayer(c, rival).p_username},
                                     {"win", 0},
                                     {"etc", kCastleTaken}}));
}

// Needs at least one own castle to pick from. A visit to a protected castle is spent, not redrawn.
// A breach costs one wall level, and only a castle already at level 0 changes hands.
void attack(Context& c, int rival, ServerSeconds at) {
    const std::vector<Castle*> castles = ownCastles(c);
    Castle& castle = *c.random.pick(castles);
    // Whoever comes to one that the rules protect goes home again.
    if (castle.isMain || castle.wall.level >= kTopCastleLevel || castle.truceUntil > at) {
        return;
    }
    if (holds(c, castle)) {
        addHistory(c, WarEvent::Defended, castle, rival, at);
    } else if (castle.wall.level > 0) {
        // Lowered before the entry is written, so the history shows the level that is left.
        --castle.wall.level;
        addHistory(c, WarEvent::WallLost, castle, rival, at);
    } else {
        // Noted before handOver, while the castle is still as the player held it.
        addHistory(c, WarEvent::CastleLost, castle, rival, at);
        tellOfLoss(c, rival);
        handOver(castle, rival);
        castle.hasComputerHeroes = true;
    }
}

void sendStones(Context& c, const ComputerPlayer& fellow, ServerSeconds at) {
    const int stones = c.random.between(kSmallestGift, kLargestGift);
    warOf(c).stones += stones;
    record(c, {.uch_type = WarEvent::StonesReceived,
               .uch_username = fellow.p_username,
               .uch_s_cnt = stones,
               .at = at});
}

}  // namespace

void addHistory(Context& c, WarEvent event, const Castle& castle, int other, ServerSeconds at) {
    record(c, {.uch_type = event,
               .uch_username = other == 0 ? "" : computerPlayer(c, other).p_username,
               .ucc_idx = castle.ucc_idx,
               .uch_castle = castleName(c, castle),
               .uch_lv = castle.wall.level,
               .at = at});
}

void playRivals(Context& c) {
    const War& war = warOf(c);
    // A reference into the saved state, so each step of the loop below is kept and no move is
    // played twice.
    ServerSeconds& last = c.state<WarHistory>().lastRivalMove;
    last = std::max(last, war.foundedAt);
    const ServerSeconds now = warTime(c);
    if (!war.joined || last + kRivalsPause > now) {
        return;
    }
    const Guilds guilds(c);
    std::vector<ComputerPlayer> fellows;
    std::vector<ComputerPlayer> rivals;
    for (const ComputerPlayer& player : warPlayers(c)) {
        // Both sides may be null for players without a guild. The first test keeps those from
        // counting as fellows when the player has no guild either.
        const bool isFellow = guilds.mine() != nullptr && guilds.of(player.p_idx) == guilds.mine();
        (isFellow ? fellows : rivals).push_back(player);
    }
    // With last at 10:00 and now at 15:00, moves fall at 12:00 and 14:00, and the odd hour counts
    // towards the next call.
    while (last + kRivalsPause <= now) {
        last += kRivalsPause;
        if (!fellows.empty() && c.random.chance(kGiftChance)) {
            sendStones(c, c.random.pick(fellows), last);
            continue;
        }
        // Nine castles bring one rival, ten bring two. The number is fixed before the attacks,
        // even if one of them takes a castle.
        const std::size_t comers = 1 + ownCastles(c).size() / kCastlesForEachRival;
        for (std::size_t comer = 0; comer < comers; ++comer) {
            attack(c, c.random.pick(rivals).p_idx, last);
        }
    }
}

}  // namespace brimhold::standin
