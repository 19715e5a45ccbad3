#include "data/player/heroes.h"

#include "data/store/local_store.h"
#include "data/store/records.h"

namespace brimhold {
namespace {

// Everything but u_buildup_lv, which the server may leave out, and s_name, which is only shown.
constexpr std::string_view kHeroFields[] = {
    "unit_idx",    "u_idx",      "u_exp",          "u_nextexp",   "u_lev",       "u_skill1",
    "u_skill1_lv", "u_skill2",   "u_skill2_lv",    "u_skill3",    "u_skill3_lv", "isbattle",
    "s_num",       "s_job",      "s_img",          "s_image_num", "s_att",       "s_def",
    "s_hp",        "s_mp",       "s_cri",          "s_fatal",     "s_dodge",     "s_acp",
    "s_counter",   "isinquiry",  "inquiry_finish", "s_class",     "s_hit",       "skill_lv_max",
    "action_grp",  "s_att_type", "s_up_att",       "s_up_def",    "s_up_hp",     "s_sex"};
constexpr RecordDemands kHeroDemands{"a hero", kHeroFields};

}  // namespace

void SkillLevel::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, skill, lv)
}

void Hero::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, unit_idx, u_idx, u_exp, u_nextexp, u_lev)
    for (std::size_t i = 0; i < skills.size(); ++i) {
        f(wire::numbered("u_skill", i), skills[i].skill);
        f(wire::numbered("u_skill", i, "_lv"), skills[i].lv);
    }
    BRIMHOLD_EACH_FIELD(f, isbattle, s_num, s_job, s_img, s_image_num, s_name, s_att, s_def, s_hp,
                        s_mp, s_cri, s_fatal, s_dodge, s_acp, s_counter, isinquiry, inquiry_finish,
                        s_class, s_hit, skill_lv_max, action_grp, s_att_type, s_up_att, s_up_def,
                        s_up_hp, s_sex, u_buildup_lv)
}

Hero readHero(const Json& record) {
    return wire::readLeniently<Hero>(record, kHeroDemands.what);
}

std::vector<Hero> Heroes::all() const {
    return loadAll<Hero>(store_.heroes);
}

std::optional<Hero> Heroes::find(Id unit_idx) const {
    return loadFirst<Hero>(store_.heroes, {{"unit_idx", unit_idx}});
}

std::optional<Hero> Heroes::findKind(int u_idx) const {
    return loadFirst<Hero>(store_.heroes, {{"u_idx", u_idx}});
}

int Heroes::countBackFromExploring(ServerSeconds now) const {
    const auto isBack = [now](const Hero& hero) {
        return hero.isinquiry != 0 && hero.inquiry_finish <= now;
    };
    return static_cast<int>(std::ranges::count_if(all(), isBack));
}

void Heroes::setUnit(const Json& records) {
    storeEach<Hero>(store_.heroes, wire::recordsOf(records), kHeroDemands,
                    [this](const Hero& hero) { setUnit(hero); });
}

void Heroes::setUnit(const Hero& hero) {
    store_.heroes.replace({{"unit_idx", hero.unit_idx}}, toJson(hero));
}

void Heroes::addHero(const Json& record) {
    storeEach<Hero>(store_.heroes, wire::recordsOf(record), kHeroDemands,
                    [this](const Hero& hero) { store_.heroes.dbinsert(toJson(hero)); });
}

void Heroes::markParty(std::span<const Id> party) {
    store_.heroes.update({}, Json::object({{"isbattle", false}}));
    for (const Id unit_idx : party) {
        store_.heroes.update({{"unit_idx", unit_idx}}, Json::object({{"isbattle", true}}));
    }
}

}  // namespace brimhold
