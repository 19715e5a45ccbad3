// The conquest war: its season, and the player's entry into it.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// Answers the war's entry screen and records that the player has joined. Both requests end in
// `warState`, which refuses players with too few open chapters and otherwise builds the reply from
// the saved flag and the clock, with the remaining figures fixed.
constexpr int kFirstWarChapter = 19;
// One season follows another without a pause.
constexpr ServerSeconds kSeasonLength = 14 * 24 * 3600;

struct Conquest {
    static constexpr auto kName = "conquest";
    bool joined = false;
    BRIMHOLD_FIELDS(joined)
};

Json warState(Context& c) {
    if (c.account.openChapters() < kFirstWarChapter) {
        c.refuse("conquest.tooEarly", kFirstWarChapter);
    }
    const int joined = int{c.state<Conquest>().joined};
    const Json holdings = Json::object(
        {{"castle_cnt", joined}, {"c_point", 0}, {"s_cnt", 0}, {"dt_s", 0}, {"ucg_idx", 0}});
    // Seasons are counted from time 0. A season lasts 1,209,600 seconds, so 1,000 seconds into one
    // 1,208,600 remain; at the exact turn the full length is given, never 0.
    return Json::object({{"remain_time", kSeasonLength - c.now % kSeasonLength},
                         {"reset_time", 0},
                         {"join_state", joined},
                         {"conquer", holdings},
                         {"castle", Json::list()},
                         {"deploy", Json::object()},
                         {"cooltime", Json::object()},
                         {"open_beta", 0}});
}

Json joinWar(Context& c) {
    // Sets the flag and tests its old value in one step, so `warState` below already reports the
    // player as joined.
    if (std::exchange(c.state<Conquest>().joined, true)) {
        c.refuse("conquest.joined");
    }
    return warState(c);
}

}  // namespace

void addConquestArea(Areas& areas) {
    areas.on("/game/conquer", warState);
    areas.on("/game/conquer/join", joinWar);
}

}  // namespace brimhold::standin
