#include "combat/rules/voices.h"

#include <string_view>

#include <fmt/core.h>

namespace brimhold::combat {
namespace {

constexpr Job kAnyJob = Job::None;

struct VoiceRow {
    Sex sex;
    Job job;
    std::string_view hurt;
    std::string_view cast;
    std::string_view death;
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

const VoiceRow* findRow(Voice voice) {
    for (const VoiceRow& row : kVoices) {
        if (row.sex == voice.sex && (row.job == kAnyJob || row.job == voice.job)) {
            return &row;
        }
    }
    return nullptr;
}

}  // namespace

std::string hurtVoice(Voice voice, int take) {
    const VoiceRow* row = findRow(voice);
    return row ? fmt::format("{}{}", row->hurt, take) : "wb_roar";
}

std::string castVoice(Voice voice, int take) {
    const VoiceRow* row = findRow(voice);
    return row ? fmt::format("{}{}", row->cast, take) : "";
}

std::string deathVoice(Voice voice) {
    const VoiceRow* row = findRow(voice);
    return row ? std::string(row->death) : "";
}

std::string impactSound(AttackType type, bool critical) {
    if (critical) {
        return "cri";
    }
    const bool hasOwnSound = type >= AttackType::Slash && type <= AttackType::Bow;
    return hasOwnSound ? fmt::format("w{}", codeOf(type)) : "wb_attack";
}

}  // namespace brimhold::combat
