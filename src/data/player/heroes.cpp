/*
 * Converts heroes to and from their wire fields and keeps the player's heroes in the store's hero
 * table. The class holds no list of its own, so queries read the table and changes go straight to
 * it. Whole records enter through setUnit and addHero, while the two mark methods rewrite one
 * field across the table.
 */
#include "data/player/heroes.h"

#include "data/store/local_store.h"
#include "data/wire.h"

namespace brimhold {
void SkillLevel::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, skill, lv)
}

void Hero::fields(Fields& f) {
    f.required("unit_idx", unit_idx);
    f.required("u_idx", u_idx);
    BRIMHOLD_EACH_FIELD(f, u_exp, u_nextexp)
    f.required("u_lev", u_lev);
    // The skills travel as flat numbered fields, not as an array: index 0 is u_skill1 with
    // u_skill1_lv, index 2 is u_skill3 with u_skill3_lv.
    for (std::size_t i = 0; i < skills.size(); ++i) {
        f(wire::numbered("u_skill", i), skills[i].skill);
        f(wire::numbered("u_skill", i, "_lv"), skills[i].lv);
    }
    BRIMHOLD_EACH_FIELD(f, isbattle, s_num)
    f.required("s_job", s_job);
    f.required("s_img", s_img);
    BRIMHOLD_EACH_FIELD(f, s_image_num, s_name)
    f.required("s_att", s_att);
    f.required("s_def", s_def);
    f.required("s_hp", s_hp);
    BRIMHOLD_EACH_FIELD(f, s_mp, s_cri, s_fatal, s_dodge)
    f.required("s_acp", s_acp);
    BRIMHOLD_EACH_FIELD(f, s_counter, isinquiry, inquiry_finish, s_class, s_hit, skill_lv_max)
    f.required("action_grp", action_grp);
    BRIMHOLD_EACH_FIELD(f, s_att_type, s_up_att, s_up_def, s_up_hp, s_sex, u_buildup_lv)
}

std::vector<Hero> Heroes::all() const {
    return store_.heroes.all();
}

std::optional<Hero> Heroes::find(Id unit_idx) const {
    return store_.heroes.find(&Hero::unit_idx, unit_idx);
}

std::optional<Hero> Heroes::findKind(int u_idx) const {
    return store_.heroes.find(&Hero::u_idx, u_idx);
}

int Heroes::countBackFromExploring(ServerSeconds now) const {
    const auto isBack = [now](const Hero& hero) {
        // The first test is needed because a hero at home can have an inquiry_finish of 0, which
        // lies before any current time.
        return hero.isinquiry != 0 && hero.inquiry_finish <= now;
    };
    return static_cast<int>(std::ranges::count_if(store_.heroes.all(), isBack));
}

void Heroes::setUnit(std::span<const Hero> heroes) {
    store_.heroes.atomically([&] {
        std::ranges::for_each(heroes, [this](const Hero& hero) { setUnit(hero); });
        return true;
    });
}

void Heroes::setUnit(const Hero& hero) {
    store_.heroes.replace({{"unit_idx", hero.unit_idx}}, toJson(hero));
}

void Heroes::addHero(const Hero& hero) {
    store_.heroes.insert(hero);
}

void Heroes::markArenaTeam(std::span<const Id> team) {
    // Clearing must come first, or it would wipe the slots just given. A team of heroes 70 and 50
    // gets slots 1 and 2; an empty team leaves everyone at 0.
    store_.heroes.update({}, Json::object({{"s_num", 0}}));
    for (std::size_t i = 0; i < team.size(); ++i) {
        store_.heroes.update({{"unit_idx", team[i]}}, Json::object({{"s_num", i + 1}}));
    }
}

void Heroes::markParty(std::span<const Id> party) {
    // As with the arena team, the flag is cleared on all heroes before the chosen ones get it.
    store_.heroes.update({}, Json::object({{"isbattle", false}}));
    for (const Id unit_idx : party) {
        store_.heroes.update({{"unit_idx", unit_idx}}, Json::object({{"isbattle", true}}));
    }
}

}  // namespace brimhold
