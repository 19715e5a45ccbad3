// The player record: the server's summary of the account, which most replies renew.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "core/json.h"
#include "data/codes.h"

namespace brimhold {

class Fields;
class SignedFiles;

// A banner text of the home screen and the time in which it shows.
struct EventNotice {
    ServerSeconds dt_start = 0;
    ServerSeconds dt_end = 0;
    std::string msg;

    void fields(Fields& f);
};

struct Personal {
    Id p_idx = 0;
    std::string p_username;
    std::string p_user_id;

    std::int64_t p_gold = 0;
    int p_ruby = 0;
    int p_f_point = 0;  // Honor.
    int p_s_point = 0;  // Friendship points.
    int p_b_point = 0;  // Spirit, the fire counter of the home screen; not BP.

    int p_ap_point = 0;         // Action points, as last stored.
    int p_ap = 0;               // Their maximum.
    ServerSeconds ap_time = 0;  // When the next one is due.
    int upApTime = 0;           // Seconds for each point.
    int p_bp_point = 0;         // Battle points, in the same way.
    int p_bp = 0;
    ServerSeconds bp_time = 0;
    int upBpTime = 0;

    int p_tutorial = 0;       // The last step done of the main tutorial.
    int p_scenario = 0;       // The last step done of the scenario.
    std::vector<int> p_info;  // Further steps that are done.
    int last_chapter = 0;
    int p_inventory = 0;  // Places in the bag.
    int nest_slot = 0;    // Places for pets.
    int golem_count = 0;  // Entries left to the guardian ruins.
    bool heroUpgradeUse = false;

    int mailCount = 0;
    int achConut = 0;       // Achievements whose reward waits.
    bool chkDaily = false;  // The attendance reward waits.
    bool chkMission = false;
    bool review_yn = false;
    bool alarm_push = true;
    ServerSeconds p_free_gacha_time = 0;
    std::vector<EventNotice> event;

    bool skip_buff = false;  // Battles may be sped up.
    int exp_buff = 0;
    int gold_buff = 0;
    ServerSeconds p_exp_buff = 0;  // When the buff ends, as with the next three; 0 for none.
    ServerSeconds p_gold_buff = 0;
    ServerSeconds p_skip_buff = 0;
    ServerSeconds p_month_buff = 0;
    int is_month_reward = 0;  // The state of the monthly pass; 1 while today's rubies wait.

    int p_bp_rem = 0;  // Gifts of BP that may still be sent.
    ServerSeconds p_bp_reset = 0;
    int p_ruvoz_invites = 0;
    int p_ruvoz_inv_remain = 0;
    int p_recom_num = 0;
    int p_recom_get_cnt = 0;

    void fields(Fields& f);
};

// What a reply says of the player record: all of it, or the fields that changed.
class PersonalChanges {
public:
    PersonalChanges() = default;
    PersonalChanges(Json record) : record_(std::move(record)) {}

    bool empty() const { return record_.empty(); }
    // The named fields, as far as they changed.
    PersonalChanges only(std::initializer_list<std::string_view> names) const;
    // What can be read of it; the rest is zero.
    Personal values() const;
    void fields(Fields& f);

private:
    friend class Player;
    Json record_;
};

// By how much a merge moved each kind of points. The names are those that analytics records.
struct PointChange {
    std::int64_t gold = 0;
    std::int64_t ruby = 0;
    std::int64_t battlepoint = 0;
    std::int64_t actionpoint = 0;
    std::int64_t honorpoint = 0;
    std::int64_t frendshippoint = 0;
    std::int64_t fightpoint = 0;

    bool any() const { return *this != PointChange{}; }
    bool operator==(const PointChange&) const = default;
};

// Keeps the player record in its signed file. Before the first login all its values are zero.
class Player {
public:
    explicit Player(SignedFiles& files);

    // Called after every merge: shows the gold banner, records "POINT CHANGE" when any points
    // moved, and refreshes the top bar and its timers.
    std::function<void(const PointChange&)> onMerged;

    const Personal& getPersonal() const { return personal_; }
    const Personal* operator->() const { return &personal_; }

    // Merges a reply's `personal`. Fields that the stored record lacks are dropped.
    void personalSet(const PersonalChanges& changes);
    // Merges a local change: `personalSet([](Personal& p) { p.chkDaily = false; })`.
    void personalSet(const std::function<void(Personal&)>& change);

    // Stores a reply's `personal` without telling anyone. A whole record replaces the stored one.
    void store(const PersonalChanges& changes);
    // Stores a local change without telling anyone.
    void edit(const std::function<void(Personal&)>& change);
    // Forgets the record of whoever played before.
    void forget();

private:
    PersonalChanges changesBy(const std::function<void(Personal&)>& change) const;
    void take(const Json::Member& field);

    SignedFiles& files_;
    Json record_;  // As the server sent it, with the fields that this client does not know.
    Personal personal_;
};

}  // namespace brimhold
