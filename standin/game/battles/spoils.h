// What a won stage or tower floor pays, whether it is fought or swept.
#pragma once

#include <vector>

#include "standin/context.h"

namespace brimhold::standin {

// The party of the Guardian Ruins and the world boss.
inline constexpr int kNinePartySize = 9;

// The second figure of each pair is what a buff adds.
struct Spoils {
    int gold1 = 0;
    int gold2 = 0;
    int exp1 = 0;
    int exp2 = 0;
    std::vector<OwnedItem> items;

    BRIMHOLD_FIELDS(gold1, gold2, exp1, exp2, items)
};

// The gold and the experience of a fight at that level, times `share`, without items.
Spoils basicSpoils(const Context& c, int level, double share = 1);
Spoils rollStageSpoils(Context& c, int chapter, int stage);
Spoils rollTowerSpoils(Context& c, int floor);

// gold1, gold2, exp1 and exp2.
Json spoilFigures(const Spoils& spoils);

// What every start reply has: `monster`, which is a list or a single record, the `images` of both
// sides, and `personal`.
Json fightReply(Context& c, const Json& monster, int partySize = kPartySize);
// The start reply of a fight against these monsters, who carry the gold and the items.
Json startReply(Context& c, Json monsters, const Spoils& spoils);

// Pays the spoils to the player and to the party and the pet that the request names. Returns the
// reply's `unit`, `item` and `pet`.
Json grantSpoils(Context& c, const Spoils& spoils, int partySize = kPartySize);

// Takes a sweep ticket and pays the spoils at once. Returns what every sweep's reply has, but for
// `personal`.
Json sweepSpoils(Context& c, const Spoils& spoils);

// Grants the first of three random rewards, and returns the three as a `treasure_box`. Only a first
// win may bring rubies: they buy AP, and so would pay for battles without end.
Json openTreasure(Context& c, int level, bool isFirstWin);

}  // namespace brimhold::standin
