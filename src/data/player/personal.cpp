/*
 * Merges what replies say of the account into one player record and keeps it in a file. Player
 * holds the record twice, as raw JSON in record_ and as the typed personal_ that callers read, and
 * take() updates both field by field. personalSet merges into fields that are already stored and
 * reports the moved points through onMerged; store also accepts new fields and stays silent. Local
 * edits are first turned into a change set by changesBy and then follow the same two paths.
 */
#include "data/player/personal.h"

#include "core/log.h"
#include "core/storage/signed_files.h"
#include "data/wire.h"

namespace brimhold {
namespace {

constexpr std::string_view kFile = "varn_personal";

PointChange changeBetween(const Personal& before, const Personal& after) {
    const auto moved = [&](auto Personal::*points) {
        // Widened before subtracting, so that a difference of two int fields cannot overflow. Gold
        // that falls from 500 to 300 gives -200.
        return static_cast<std::int64_t>(after.*points) - before.*points;
    };
    return {.gold = moved(&Personal::p_gold),
            .ruby = moved(&Personal::p_ruby),
            .battlepoint = moved(&Personal::p_bp_point),
            .actionpoint = moved(&Personal::p_ap_point),
            .honorpoint = moved(&Personal::p_f_point),
            .frendshippoint = moved(&Personal::p_s_point),
            .fightpoint = moved(&Personal::p_b_point)};
}

// The server may also send only what has changed.
bool isWhole(const Json& record) {
    constexpr std::string_view kAlwaysThere[] = {"p_idx",      "p_gold",     "p_ruby",
                                                 "p_ap_point", "p_bp_point", "p_f_point",
                                                 "p_s_point",  "p_b_point"};
    // All of these names must be present: a reply with p_gold alone is a partial one and is
    // merged, not taken as a replacement.
    return std::ranges::all_of(kAlwaysThere,
                               [&record](std::string_view name) { return record.has(name); });
}

}  // namespace

void EventNotice::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, dt_start, dt_end, msg)
}

void Personal::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(
        f, p_idx, p_username, p_user_id, p_gold, p_ruby, p_f_point, p_s_point, p_b_point,
        p_ap_point, p_ap, ap_time, upApTime, p_bp_point, p_bp, bp_time, upBpTime, p_tutorial,
        p_scenario, last_chapter, p_inventory, nest_slot, golem_count, heroUpgradeUse, mailCount,
        achConut, chkDaily, chkMission, review_yn, alarm_push, p_free_gacha_time, event, skip_buff,
        exp_buff, gold_buff, p_exp_buff, p_gold_buff, p_skip_buff, p_month_buff, is_month_reward,
        p_bp_rem, p_bp_reset, p_ruvoz_invites, p_ruvoz_inv_remain, p_recom_num, p_recom_get_cnt)
    wire::commaList(f, "p_info", p_info);
}

PersonalChanges PersonalChanges::only(std::initializer_list<std::string_view> names) const {
    Json named = Json::object();
    for (const std::string_view name : names) {
        if (record_.has(name)) {
            named.set(name, record_[name]);
        }
    }
    // Returns a null record instead of an empty object when no name matched, because personalSet
    // stops early only for null.
    return named.empty() ? PersonalChanges() : named;
}

Personal PersonalChanges::values() const {
    return readLeniently<Personal>(record_, "a player record");
}

void PersonalChanges::fields(Fields& f) {
    // An empty object leaves record_ untouched, so a fresh instance stays null and merging it does
    // nothing.
    if (f.isReading() && !f.whole().empty()) {
        record_ = f.whole();
    }
}

Player::Player(SignedFiles& files) : files_(files) {
    const Json stored = files_.readJson(kFile);
    // Loading goes through take() as well, but writes nothing back and calls no onMerged.
    for (const Json::Member& field : stored.members()) {
        take(field);
    }
}

void Player::personalSet(const PersonalChanges& changes) {
    // Only a null record stops here. An empty object, as changesBy gives when nothing changed,
    // still writes the file and calls onMerged.
    if (changes.record_.isNull()) {
        return;
    }
    const Personal before = personal_;
    for (const Json::Member& field : changes.record_.members()) {
        // While record_ is empty nothing passes this test, so store() has to supply the fields
        // before a merge can change them.
        if (record_.has(field.first)) {
            take(field);
        }
    }
    files_.writeJson(kFile, record_);
    if (onMerged) {
        onMerged(changeBetween(before, personal_));
    }
}

void Player::personalSet(const std::function<void(Personal&)>& change) {
    personalSet(changesBy(change));
}

void Player::store(const PersonalChanges& changes) {
    if (changes.empty()) {
        return;
    }
    if (isWhole(changes.record_)) {
        // What it no longer names, such as a count of waiting gifts, is gone.
        forget();
    }
    for (const Json::Member& field : changes.record_.members()) {
        take(field);
    }
    files_.writeJson(kFile, record_);
}

void Player::edit(const std::function<void(Personal&)>& change) {
    store(changesBy(change));
}

void Player::forget() {
    record_ = Json::object();
    personal_ = {};
}

PersonalChanges Player::changesBy(const std::function<void(Personal&)>& change) const {
    // The change runs on a copy, so personal_ stays as it was until take() applies the result.
    // Comparing the JSON forms leaves only the altered fields: turning chkDaily from true to false
    // yields that one field.
    Personal changed = personal_;
    change(changed);
    const Json before = toJson(personal_);
    const Json after = toJson(changed);
    Json changes = Json::object();
    for (const auto& [name, value] : after.members()) {
        if (value != before[name]) {
            changes.set(name, value);
        }
    }
    return changes;
}

// Fields are taken one by one, so that one that makes no sense does not cost the player the rest.
void Player::take(const Json::Member& field) {
    // A null leaves the earlier value in place in both forms of the record.
    if (field.second.isNull()) {
        return;
    }
    try {
        // This comes before record_.set, so a value that fails to read throws first and never
        // reaches record_ or the file.
        readInto(Json::object({field}), personal_, Place({}, Place::Reader::Strict));
        record_.set(field.first, field.second);
    } catch (const FieldError& error) {
        log::error("the player record: {}", error.what());
    }
}

}  // namespace brimhold
