// Daily missions and the monthly pass.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// Rows of DailyMission.tsv.
constexpr int kMissionCount = 7;
// This row's reward depends on the rewards taken for rows 1 to 7, not on a deed.
constexpr int kAllClear = 8;
// The pass has a row of its own in the same table, so take can pay it out like a mission.
constexpr int kMonthPass = 9;

constexpr ServerSeconds kVeteranPassSeconds = 18 * 24 * 3600;

// Sent to the client as numbers in is_month_reward, so the values must not be changed.
enum PassState { kRubiesWait = 1, kRubiesTaken = 2, kNoPass = 4 };

// Holds the rows whose reward has been taken: missions, the reward for all of them, and the pass.
// Progress is not kept here but read from the account's deeds of the day.
struct Missions {
    static constexpr auto kName = "missions";
    std::vector<int> takenToday;  // Rows.
    BRIMHOLD_FIELDS(takenToday)
};

const Row& rowOf(const Context& c, int number) {
    return c.tables["DailyMission"].at(number);
}

bool isTaken(Context& c, int number) {
    return std::ranges::count(c.state<Missions>().takenToday, number) > 0;
}

int deedsDone(Context& c, int number) {
    const Row& mission = rowOf(c, number);
    // Capped at the goal: 12 deeds towards a goal of 5 count as 5. The smaller value is chosen in
    // 64 bits, before the cast to int.
    return static_cast<int>(std::min<std::int64_t>(c.account.deedsToday[mission.text("deed")],
                                                   mission.integer("d_achieve_cnt")));
}

// The reward for all missions counts those whose own reward has been taken.
int progress(Context& c, int number) {
    if (number != kAllClear) {
        return deedsDone(c, number);
    }
    // Rows 8 and 9 do not count. With missions 1, 2 and 4 and the pass taken, the result is 3.
    return static_cast<int>(std::ranges::count_if(c.state<Missions>().takenToday,
                                                  [](int row) { return row <= kMissionCount; }));
}

bool isReached(Context& c, int number) {
    return progress(c, number) >= rowOf(c, number).integer("d_achieve_cnt");
}

PassState passState(Context& c) {
    // p_month_buff is the moment the pass ends, and at that very second it is already over.
    if (c.account.p_month_buff <= c.now) {
        return kNoPass;
    }
    return isTaken(c, kMonthPass) ? kRubiesTaken : kRubiesWait;
}

Json missionState(Context& c) {
    Json state = Json::object({{"is_month_reward", int{passState(c)}}});
    for (int number = 1; number <= kAllClear; ++number) {
        state.set(fmt::format("ud_mission_cnt{}", number), progress(c, number));
        state.set(fmt::format("ud_get_reward{}", number), int{isTaken(c, number)});
    }
    return state;
}

// Shared by claimMission and claimPass, which check beforehand that the reward is due. This method
// only sees to it that a row is paid once a day, and grants both rewards of the row.
void take(Context& c, int number) {
    if (isTaken(c, number)) {
        c.refuse("alreadyTaken");
    }
    c.state<Missions>().takenToday.push_back(number);
    const Row& row = rowOf(c, number);
    grant(c, {static_cast<RewardType>(row.integer("d_reward_type1")), row.integer("d_reward1")});
    grant(c, {static_cast<RewardType>(row.integer("d_reward_type2")), row.integer("d_reward2")});
}

Json claimMission(Context& c) {
    // The range ends at 8, so the pass in row 9 cannot be claimed here without the check of its
    // end.
    const int number = c.form.within("didx", 1, kAllClear);
    if (!isReached(c, number)) {
        c.refuse("shop.notReached");
    }
    take(c, number);
    // The reward for all missions is not a mission itself and does not count as one done.
    if (number != kAllClear) {
        count(c, Deed::MissionDone);
    }
    return Json::object({{"myData", missionState(c)}, {"personal", personal(c)}});
}

Json claimPass(Context& c) {
    // The value goes unused: the row claimed is kMonthPass whatever the client sends.
    c.form.integer("didx");
    // An expired pass gets an ordinary reply with a message, whereas a second claim on the same
    // day is refused in take.
    if (passState(c) == kNoPass) {
        return Json::object({{"is_month_buff", false}, {"msg", c.message("shop.passOver")}});
    }
    take(c, kMonthPass);
    // Built after take, so the rubies include the reward and the state is already kRubiesTaken.
    return Json::object({{"is_month_buff", true},
                         {"p_ruby", c.account.ruby},
                         {"is_month_reward", int{passState(c)}},
                         {"r_ruby", rowOf(c, kMonthPass).integer("d_reward1")}});
}

void addMissionFields(Context& c, Json& record) {
    bool rewardWaits = false;
    for (int number = 1; number <= kAllClear; ++number) {
        // Rows 1 to 8 are looked at, so taking the last mission's reward can make the one for all
        // missions wait in turn.
        rewardWaits = rewardWaits || (isReached(c, number) && !isTaken(c, number));
    }
    record.set("chkMission", rewardWaits);
    record.set("is_month_reward", int{passState(c)});
}

}  // namespace

void addMissionArea(Areas& areas) {
    areas.on("/game/item/getMyDailyMission", missionState);
    areas.on("/game/main/getDailyMissionReward", claimMission);
    areas.on("/game/item/monthBuffReward", claimPass);
    areas.onPersonal.push_back(addMissionFields);
    // The pass is noted in the same list, so clearing it makes its rubies wait again too.
    areas.onNewDay.push_back([](Context& c) { c.state<Missions>().takenToday.clear(); });
    areas.onVeteran.push_back(
        [](Context& c) { c.account.p_month_buff = c.now + kVeteranPassSeconds; });
}

}  // namespace brimhold::standin
