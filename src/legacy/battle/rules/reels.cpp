/*
 * Looks up the picture paths, timing and sounds of a skill in fixed tables. Frames go by the image
 * number s_skill_img, while timing and sounds go by the skill number s_skill, so ownReel has to
 * fit the two together. hitReel and buffReel put a weapon's frames in place of the skill's own in
 * a few cases. A number without a row gets no frames, the default timing or silence.
 */
#include "legacy/battle/rules/reels.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <span>

namespace brimhold::legacy::battle {
namespace {

// By image number, from 1.
constexpr std::array kFrameCounts{1, 12, 8, 1, 8,  1, 13, 17, 2, 1, 9, 6,  8, 20,
                                  1, 0,  1, 4, 11, 4, 2,  1,  1, 9, 1, 11, 1, 1};

// Only hitReel swaps this image for the weapon's six frames; buffReel does not look at it.
constexpr int kDaggerImage = 14;
constexpr int kWeaponFrames = 6;

struct Timing {
    int s_skill;
    double time;
    int strikeFrame;
};
constexpr Timing kHitTimings[] = {{2, 600, 4}, {12, 300, 3}, {13, 300, 1}, {18, 200, 1}};
constexpr Timing kBuffTimings[] = {{3, 300, 7}, {11, 300, 1}};

struct SoundRow {
    int s_skill;
    std::string_view key;
};
// The search stops at the first match, so a second row for a skill would go unheard. The same
// number may stand in both sound tables, as 9, 23 and 24 do.
constexpr SoundRow kHitSounds[] = {
    {2, "vek_break"},          {3, "Mira_icefog"},         {4, "Mira_magicarrow"},
    {5, "Torvel_Poisoning"},   {8, "Odan_recovery"},       {9, "Garrik_shield"},
    {10, "Garrik_faint"},      {12, "Velmar_lightning"},   {13, "Ardo_attack"},
    {14, "Ardo_penetration"},  {16, "Esker_Energywind"},   {18, "When_hit"},
    {19, "Hand_firebomb"},     {20, "Hand_sleet"},         {21, "Brannoc_Trap"},
    {23, "Corvin_windbattle"}, {24, "Corvin_magicsquare"}, {25, "Hand_firebomb"},
};
constexpr SoundRow kBuffSounds[] = {
    {1, "vek_protect"},         {6, "Torvel_focus"},        {7, "Odan_pray"},
    {9, "Garrik_shield"},       {11, "Velmar_magicsquare"}, {15, "Esker_protectwind"},
    {17, "When_counterattack"}, {22, "Brannoc_speed"},      {23, "Corvin_windbattle"},
    {24, "Corvin_magicsquare"},
};

std::vector<std::string> weaponFrames(std::string_view weapon) {
    std::vector<std::string> frames;
    for (int frame = 1; frame <= kWeaponFrames; ++frame) {
        frames.push_back(fmt::format("images/effect/b_{}_{}.png", weapon, frame));
    }
    return frames;
}

// The timing goes by skill and the frames by image, so the strike frame may be one that is missing.
Reel ownReel(const Skill& skill, std::span<const Timing> timings) {
    Reel reel{.frames = skillFrames(skill.s_skill_img)};
    const auto timing = std::ranges::find(timings, skill.s_skill, &Timing::s_skill);
    if (timing != timings.end()) {
        reel.time = timing->time;
        // Skill 2 strikes at frame 4, but with image 21, which has 2 frames, this becomes 2. With
        // no frames it becomes 0.
        reel.strikeFrame = std::min(timing->strikeFrame, static_cast<int>(reel.frames.size()));
    }
    return reel;
}

std::string_view soundIn(std::span<const SoundRow> sounds, int s_skill) {
    const auto row = std::ranges::find(sounds, s_skill, &SoundRow::s_skill);
    return row == sounds.end() ? "" : row->key;
}

}  // namespace

std::string skillFrame(int image, int frame) {
    return fmt::format("images/effect/skill/s_{}_{}.png", image, frame);
}

std::vector<std::string> skillFrames(int image) {
    // Images count from 1 and the array from 0. Image 0, a skill's default, and numbers past 28
    // give an empty list, as does image 16 with its count of 0.
    const int count = image >= 1 && image <= std::ssize(kFrameCounts) ? kFrameCounts[image - 1] : 0;
    std::vector<std::string> frames;
    for (int frame = 1; frame <= count; ++frame) {
        frames.push_back(skillFrame(image, frame));
    }
    return frames;
}

Reel hitReel(const Skill& skill) {
    if (skill.s_skill_img == kDaggerImage) {
        return {.frames = weaponFrames("dagger"), .time = 200, .strikeFrame = 3};
    }
    return ownReel(skill, kHitTimings);
}

Reel buffReel(const Skill& skill) {
    Reel reel = ownReel(skill, kBuffTimings);
    // Because of the check for empty frames a lasting skill always has pictures, whereas hitReel
    // can return none.
    if (skill.s_stat_idx.isExactly(StatCode::Stun) || reel.frames.empty()) {
        return {.frames = weaponFrames("mace"), .time = 300};
    }
    return reel;
}

std::string_view hitSound(int s_skill) {
    return soundIn(kHitSounds, s_skill);
}

std::string_view buffSound(int s_skill) {
    return soundIn(kBuffSounds, s_skill);
}

}  // namespace brimhold::legacy::battle
