/*
 * Turns the account and its belongings into the records of replies. The wire() overloads mostly
 * start from the saved fields and merge in what the client wants besides, taken from the tables or
 * worked out on the spot. The functions for changed and deleted things compare the account with
 * c.before, its state from before the request, so they have to be called after the request has
 * done its work. personal() likewise copies the account as it stands at the call.
 */
#include "standin/game/wire.h"

#include <set>

#include "core/crypto.h"
#include "core/text/text.h"
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr int kTopSkillLevel = 10;

// What the areas that own these fields of `personal` say until they know better.
constexpr std::string_view kZeroFields =
    "achConut review_yn is_month_reward p_free_gacha_time p_scenario";

// Compares whole things, so one that differs in a single field counts as changed, just like a new
// one. Things that are gone do not show up here; deletedItems() finds those among the items.
template <class Thing>
Json changed(const Context& c, const std::vector<Thing>& before, const std::vector<Thing>& now) {
    Json list = Json::list();
    for (const Thing& thing : now) {
        if (std::ranges::find(before, thing) == before.end()) {
            list.push(wire(c, thing));
        }
    }
    return list;
}

template <class List>
Json numberedFromOne(const Context& c, const List& things, auto write) {
    Json record = Json::object();
    for (const auto& thing : things) {
        // The size is read before the entry is added, so the keys run "1", "2", "3" without a gap,
        // in the order of the list.
        record.set(std::to_string(record.size() + 1), write(c, thing));
    }
    return record;
}

// A computer player shows the portrait of some hero as its profile picture.
std::string pictureAddress(const Context& c, const ComputerPlayer& player) {
    // Rows count from 1. With 40 kinds, player 85 gets row 1 + 85 % 40 = 6, and the same one each
    // time while the table stays as it is. The table must not be empty.
    const Table& kinds = c.tables["Unit"];
    return fmt::format("{}/images_en/portrait/S_{}.png", c.world.url,
                       kinds.at(1 + player.p_idx % kinds.size()).text("s_img"));
}

}  // namespace

Json personal(Context& c) {
    const Account& account = c.account;
    // The `p_..._buff` fields hold the moment at which a buff ends; the matching fields without
    // the prefix are 1 while that moment lies ahead and 0 afterwards.
    Json record = Json::object({
        {"p_idx", account.p_idx},
        {"p_username", account.p_username},
        {"p_user_id", account.user_id},
        {"p_gold", account.gold},
        {"p_ruby", account.ruby},
        {"p_f_point", account.honor},
        {"p_s_point", account.friendship},
        {"p_b_point", account.spirit},
        {"p_ap_point", account.ap.points},
        {"p_ap", account.ap.maximum},
        {"ap_time", account.ap.nextAt},
        {"upApTime", account.ap.interval},
        {"p_bp_point", account.bp.points},
        {"p_bp", account.bp.maximum},
        {"bp_time", account.bp.nextAt},
        {"upBpTime", account.bp.interval},
        {"p_tutorial", account.p_tutorial},
        {"p_info", join(account.storySteps, ",")},
        {"alarm_push", int{account.pushAlarm}},
        {"p_inventory", account.p_inventory},
        {"nest_slot", account.nest_slot},
        {"last_chapter", account.openChapters()},
        {"mailCount", account.mail.size()},
        {"p_exp_buff", account.p_exp_buff},
        {"p_gold_buff", account.p_gold_buff},
        {"p_skip_buff", account.p_skip_buff},
        {"p_month_buff", account.p_month_buff},
        {"exp_buff", int{account.p_exp_buff > c.now}},
        {"gold_buff", int{account.p_gold_buff > c.now}},
        {"skip_buff", int{account.p_skip_buff > c.now}},
        {"chkDaily", false},
        {"chkMission", false},
        {"heroUpgradeUse", true},
        {"event", Json::list()},
    });
    // Must come before the areas have their turn, or these zeros would wipe out what they set.
    for (const std::string& field : split(kZeroFields, " ")) {
        record.set(field, 0);
    }
    // The account's fields are already copied by now. An area that changed one of them here would
    // have to set it in the record as well.
    for (const auto& addition : c.world.areas.onPersonal) {
        addition(c, record);
    }
    return record;
}

Json wire(const Context& c, const OwnedHero& hero) {
    const Row& kind = c.kindOf(hero);
    Json record = toJson(hero).merge(
        kind.record({"s_job", "s_img", "s_image_num", "s_name", "s_mp", "s_cri", "s_fatal",
                     "s_dodge", "s_acp", "s_counter", "s_class", "s_hit", "action_grp",
                     "s_att_type", "s_up_att", "s_up_def", "s_up_hp", "s_sex"},
                    c.language));
    // The table holds the values of level 1 and the growth per level. A hero of level 5 with a
    // base of 100 and a growth of 12 has 100 + 12 * 4 = 148.
    for (const std::string stat : {"att", "def", "hp"}) {
        const int growth = kind.integer("s_up_" + stat) * (hero.u_lev - 1);
        record.set("s_" + stat, kind.integer("s_" + stat) + growth);
    }
    // The experience is looked up in the row of the present level. `u_skill3_lv` is 1 for a kind
    // that has a third skill and 0 for one that has none.
    return record.merge(Json::object({
        {"u_nextexp", c.tables["HeroLevel"].at(hero.u_lev).integer("exp")},
        {"u_skill1", kind.integer("s_skill1")},
        {"u_skill2", kind.integer("s_skill2")},
        {"u_skill3", kind.integer("s_skill3")},
        {"u_skill3_lv", int{kind.integer("s_skill3") != 0}},
        {"skill_lv_max", kTopSkillLevel},
    }));
}

Json wire(const Context& /*c*/, const OwnedItem& item) {
    Json record = toJson(item);
    // The options are saved in an object of their own, but the client reads them beside the other
    // fields. That object can go only after this loop has read it.
    for (const char* option : kItemOptions) {
        record.set(option, record["options"][option].asInt());
    }
    record.erase("options");
    return record.merge(Json::object({
        {"j_limit", join(item.j_limit, ",")},
        {"j_list", join(item.j_list, ",")},
        {"d_mindmg", item.mindmg},
        {"d_maxdmg", item.maxdmg},
        {"d_def", item.def},
    }));
}

Json wire(const Context& c, const OwnedPet& pet) {
    return toJson(pet).merge(Json::object({
        {"user_index", c.account.p_idx},
        {"pet_class", c.kindOf(pet).integer("pet_class")},
        {"max_exp", c.tables["PetLevel"].at(pet.pet_lv).integer("exp")},
    }));
}

Json wire(const Context& c, const FormationSlots& formation) {
    return numberedFromOne(c, formation,
                           [](const Context&, const FormationSlot& slot) { return toJson(slot); });
}

Json wire(const Context& c, const Friendship& friendship) {
    // Friends are computer players, so their names and last login are looked up by number and not
    // saved with the friendship.
    const ComputerPlayer player = computerPlayer(c, friendship.p_idx);
    return toJson(friendship)
        .merge(Json::object({
            {"p_user_id", player.p_user_id},
            {"p_username", player.p_username},
            {"p_lastlogin_time", player.lastLogin},
            {"p_thumb_url", aesEncode(c.world.cipherKey, pictureAddress(c, player))},
            {"p_del", 0},
            {"priv_state", 1},
            {"block_state", 0},
        }));
}

Json changedHeroes(const Context& c) {
    return changed(c, c.before.heroes, c.account.heroes);
}

Json changedItems(const Context& c) {
    return changed(c, c.before.items, c.account.items);
}

Json deletedItems(const Context& c) {
    const auto& items = c.account.items;
    Json list = Json::list();
    for (const OwnedItem& item : c.before.items) {
        // Goes by idx alone. A comparison of whole items would report one that was merely altered
        // as deleted.
        if (std::ranges::find(items, item.idx, &OwnedItem::idx) == items.end()) {
            list.push(item.idx);
        }
    }
    return list;
}

Json chapterProgress(const Account& account) {
    Json list = Json::list();
    for (const int cleared : account.stagesCleared) {
        // The place in the list is the chapter: cleared counts of 10 and 4 give chapter 1 with 10
        // and chapter 2 with 4.
        list.push(Json::object({{"m_dungeon", list.size() + 1}, {"m_is_clear", cleared}}));
    }
    return list;
}

Json formationSettings(const Context& c, const Account& account) {
    const Table& prices = c.tables["FormationPrice"];
    Json extensions = Json::list();
    for (const Row& price : prices) {
        extensions.push(price.record({"spend_type", "spec_amount"}));
    }
    // wire() is overloaded and cannot be passed by its bare name; this picks the overload for one
    // formation, which numbers its slots in turn.
    const auto write = [](const Context& c, const FormationSlots& slots) { return wire(c, slots); };
    // Each row of prices pays for one more formation beyond the first, so three rows allow four.
    // The reroll is free until the day on which it was last used is today.
    return Json::object({
        {"is_arena", account.arenaFormation},
        {"is_free", account.freeRerollDay != c.today()},
        {"lock_ruby", prices.at(1).integer("lock_ruby")},
        {"max_cnt", prices.size() + 1},
        {"extend_cost", extensions},
        {"position", numberedFromOne(c, account.formations, write)},
    });
}

Json openChapters(const Account& account, int justOpened) {
    Json list = Json::list();
    for (int chapter = 1; chapter <= account.openChapters(); ++chapter) {
        // Chapters begin at 1, so the default `justOpened` of 0 marks none.
        list.push(Json::object({{"o_chapter", chapter}, {"isopen", int{chapter == justOpened}}}));
    }
    return list;
}

Json poseImages(const Json& fighters) {
    std::set<std::string> seen;
    Json images = Json::list();
    for (const Json& fighter : fighters.items()) {
        const std::string& figure = fighter["s_img"].text();
        // A figure met again is skipped whole, so the number of its poses comes from its first
        // record. With 3 poses, figure "a" gives a_1.png to a_3.png, all in folder "a".
        if (!seen.insert(figure).second) {
            continue;
        }
        for (int pose = 1; pose <= fighter["s_image_num"].asInt(); ++pose) {
            images.push(Json::object(
                {{"filename", fmt::format("{}_{}.png", figure, pose)}, {"ifolder", figure}}));
        }
    }
    return images;
}

}  // namespace brimhold::standin
