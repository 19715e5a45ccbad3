/*
 * Picks the names of the sounds for a fighter's cries and for the impact of a blow. voiceOf takes
 * the first table row that fits the sex and job, and impactSound goes by the attack type.
 */
#include "combat/rules/voices.h"

#include <string_view>

#include <fmt/core.h>

namespace brimhold::combat {
namespace {

// Serves as a wildcard in the table, so a row with it must come after the rows for particular jobs
// of the same sex: a male magician passes the warrior's row and gets the clergy's.
constexpr Job kAnyJob = Job::None;

struct VoiceRow {
    Sex sex;
    Job job;
    std::string_view keys[3];  // In the order of Cry.
};

// The first row that fits counts. The keys' capitals are as uneven as the sound table's.
constexpr VoiceRow kVoices[] = {
    {Sex::Male, Job::Warrior, "Male_warrior_Damage", "Male_warrior_punishment",
     "Male_warrior_Death"},
    {Sex::Male, kAnyJob, "Male_Clergy_Damage", "Male_clergy_punishment", "Male_Clergy_Death"},
    {Sex::Female, Job::Magician, "Female_magician_damage", "Female_magician_punishment",
     "Female_magician_death"},
    {Sex::Female, kAnyJob, "Female_thief_damage", "Female_thief_punishment", "Female_thief_death"},
    {Sex::MaleMonster, kAnyJob, "Monster_male_damage", "Monster_male_punishment",
     "Monster_male_death"},
    {Sex::FemaleMonster, kAnyJob, "Monster_female_damage", "Monster_female_punishment",
     "Monster_female_death"},
};

}  // namespace

std::string voiceOf(Sex sex, Job job, Cry cry, int take) {
    for (const VoiceRow& row : kVoices) {
        if (row.sex == sex && (row.job == kAnyJob || row.job == job)) {
            const std::string_view key = row.keys[static_cast<std::size_t>(cry)];
            // Death has a single recording and ignores `take`; for the others a take of 2 ends the
            // key in 2.
            return cry == Cry::Death ? std::string(key) : fmt::format("{}{}", key, take);
        }
    }
    // A sex without a row has a sound for being hurt and is otherwise silent.
    return cry == Cry::Hurt ? "wb_roar" : "";
}

std::string impactSound(AttackType type, bool critical) {
    if (critical) {
        return "cri";
    }
    // Relies on the order of AttackType: the types from Slash to Bow have their own sounds, the
    // rest share one.
    const bool hasOwnSound = type >= AttackType::Slash && type <= AttackType::Bow;
    return hasOwnSound ? fmt::format("w{}", codeOf(type)) : "wb_attack";
}

}  // namespace brimhold::combat
