// The heroes that the player owns.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "data/codes.h"

namespace brimhold {

class Fields;
class LocalStore;

struct SkillLevel {
    int skill = 0;  // 0 for none.
    int lv = 0;

    void fields(Fields& f);
    bool operator==(const SkillLevel&) const = default;
};

struct Hero {
    Id unit_idx = 0;  // This very hero.
    int u_idx = 0;    // Its kind, the s_idx of a UnitSpec.
    std::int64_t u_exp = 0;
    std::int64_t u_nextexp = 0;  // 0 at the top level.
    int u_lev = 0;
    std::array<SkillLevel, 3> skills{};  // u_skill1 to u_skill3 with their levels.
    bool isbattle = false;               // Stands in the party.
    int s_num = 0;                       // Its slot in the arena party, from 1; 0 for none.
    Job s_job = Job::None;
    std::string s_img;
    int s_image_num = 0;
    std::string s_name;
    double s_att = 0;
    double s_def = 0;
    double s_hp = 0;
    double s_mp = 0;
    double s_cri = 0;
    double s_fatal = 0;
    double s_dodge = 0;
    double s_acp = 0;
    double s_counter = 0;
    Id isinquiry = 0;  // The exploration that it is away on; 0 for none.
    ServerSeconds inquiry_finish = 0;
    int s_class = 0;  // Stars, 1 to 8.
    double s_hit = 0;
    int skill_lv_max = 0;
    int action_grp = 0;
    int s_att_type = 0;
    double s_up_att = 0;
    double s_up_def = 0;
    double s_up_hp = 0;
    Sex s_sex = Sex::None;
    int u_buildup_lv = 0;  // Evolution step.

    void fields(Fields& f);
    bool operator==(const Hero&) const = default;
};

// Lists come in stored order, in which a replaced hero moves to the end.
class Heroes {
public:
    explicit Heroes(LocalStore& store) : store_(store) {}

    std::vector<Hero> all() const;
    std::optional<Hero> find(Id unit_idx) const;
    std::optional<Hero> findKind(int u_idx) const;
    // The heroes whose exploration is over and not yet collected.
    int countBackFromExploring(ServerSeconds now) const;

    // Stores heroes, replacing by unit_idx.
    void setUnit(std::span<const Hero> heroes);
    void setUnit(const Hero& hero);
    // Stores a newly won hero without looking for one to replace.
    void addHero(const Hero& hero);
    // Sets `isbattle` on these heroes and clears it on all others.
    void markParty(std::span<const Id> party);
    // Gives these heroes their slots in the arena party, and takes them from all others.
    void markArenaTeam(std::span<const Id> team);

private:
    LocalStore& store_;
};

}  // namespace brimhold
