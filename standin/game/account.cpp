/*
 * Lists the fields under which each part of an account is saved, and lets stamina grow with time.
 * Growth is worked out from the stored nextAt when growUntil is called, so no timer is needed.
 */
#include "standin/game/account.h"

#include "core/fields.h"

namespace brimhold::standin {

void Stamina::growUntil(ServerSeconds now) {
    if (points < maximum && now >= nextAt) {
        // With an interval of 300, nextAt 1000 and now 1700, 1 + 700 / 300 gives 3 points, and
        // nextAt moves to 1900. The 100 seconds already waited are kept.
        const std::int64_t grown = 1 + (now - nextAt) / interval;
        points = static_cast<int>(std::min<std::int64_t>(maximum, points + grown));
        nextAt += grown * interval;
    }
    // While it is full the wait does not run.
    if (points >= maximum) {
        // The first point after spending from full therefore takes a whole interval.
        nextAt = now + interval;
    }
}

void Stamina::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, points, maximum, interval, nextAt)
}

void OwnedHero::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, unit_idx, u_idx, u_lev, u_exp, u_skill1_lv, u_skill2_lv, u_buildup_lv,
                        isbattle, s_num, isinquiry, inquiry_finish)
}

void OwnedItem::fields(Fields& f) {
    // Named by hand because class is a C++ keyword and cannot be the member's name.
    f("class", itemClass);
    BRIMHOLD_EACH_FIELD(f, idx, id, item_num, upgrade, unit_index, j_item_index, update_date,
                        mindmg, maxdmg, def, i_hp, special, options, j_limit, j_list)
}

void OwnedPet::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, up_index, pet_index, pet_lv, pet_exp, upgrade, e_point, is_arena)
}

void PetBookPage::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, pet_index, reward_yn, max_yn)
}

void FormationSlot::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, position_stat, position_grade, p_level)
}

void Goods::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, type, amount, itemId)
}

void Letter::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, m_idx, subject, argument, gift, piece, subject_type, subject_img, dt_reg)
}

void Friendship::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, p_idx, bp_cooltime_at)
}

// withdrawn is not saved, as it matters only until the request ends. A new member that should last
// must be added here.
void Account::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, p_idx, p_idx_hash, user_id, p_username, createdAt, lastId, day, gold,
                        ruby, honor, friendship, spirit, ap, bp, p_inventory, nest_slot, p_exp_buff,
                        p_gold_buff, p_skip_buff, p_month_buff, p_tutorial, storySteps, pushAlarm,
                        blocksMessages, showsPicture, namedRecommender, heroes, items, pets,
                        petBook, formations, arenaFormation, freeRerollDay, stagesCleared, mail,
                        friends, deeds, deedsToday, areas)
}

}  // namespace brimhold::standin
