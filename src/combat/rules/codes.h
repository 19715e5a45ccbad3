// The numbers that the game data and the combat rules share, by name.
#pragma once

#include <algorithm>
#include <initializer_list>
#include <string_view>
#include <vector>

namespace brimhold::combat {

// The player's side stands on the right of the field and faces left.
enum class Side { Player = 1, Enemy = 2 };

constexpr Side opposite(Side side) {
    return side == Side::Player ? Side::Enemy : Side::Player;
}

enum class BattleType {
    Stage = 1,  // Also the arena and the raid.
    HeroTower = 3,
    Siege = 4,
    WorldBoss = 5,
    Ruins = 6,
};

// In these battles the enemy cannot be disabled, and heals favour the hero in the first slot.
constexpr bool isNineHeroBattle(BattleType type) {
    return type == BattleType::WorldBoss || type == BattleType::Ruins;
}

// How a fighter strikes: its s_att_type.
enum class AttackType { None, Slash, Spell, Thrust, Blunt, Gun, Bow };

constexpr bool isMelee(AttackType type) {
    return type == AttackType::Slash || type == AttackType::Thrust || type == AttackType::Blunt;
}

// Chooses a fighter's status bar and some of its immunities.
enum class StatType {
    Ordinary,
    BigBoss,  // The raid boss.
    Boss,     // The golem of the guardian ruins.
    Dragon,   // The world boss.
};

// What an active effect does to its carrier. Codes without a name here do nothing.
enum class StatCode {
    AttackUp = 1,
    DefenceUp = 2,
    CriticalChance = 5,
    CriticalBonus = 6,
    DodgeUp = 7,
    SpeedUp = 8,
    Stun = 9,
    Reflect = 10,
    Counter = 11,
    DamageCut = 12,
    Immunity = 13,
    Berserk = 15,
    Chain = 18,
    Silence = 19,
    Confusion = 20,
    Deathmark = 21,
    Block = 25,
    Enrage = 10000,
};

// The code list of a skill or an effect. Some rules ask whether it holds a code, others whether it
// is that code and nothing else.
class StatCodes {
public:
    StatCodes() = default;
    StatCodes(std::initializer_list<StatCode> codes) : codes_(codes) {}
    explicit StatCodes(const std::vector<int>& s_stat_idx) {
        for (const int code : s_stat_idx) {
            codes_.push_back(static_cast<StatCode>(code));
        }
    }

    bool has(StatCode code) const { return std::ranges::find(codes_, code) != codes_.end(); }
    bool isExactly(StatCode code) const { return codes_.size() == 1 && codes_.front() == code; }

    // Stun, silence and confusion are the effects that bosses resist.
    bool hasDisabling() const {
        return has(StatCode::Stun) || has(StatCode::Silence) || has(StatCode::Confusion);
    }
    bool isExactlyDisabling() const { return codes_.size() == 1 && hasDisabling(); }

    auto begin() const { return codes_.begin(); }
    auto end() const { return codes_.end(); }

private:
    std::vector<StatCode> codes_;
};

// The picture (s_img) of the world boss, whose blows are heavier than all others.
inline constexpr std::string_view kWorldBossImage = "Wb_1";

// The pair (s_cate1, s_cate2) of a skill or an effect.
struct Category {
    int s_cate1 = 0;
    int s_cate2 = 0;

    bool operator==(const Category&) const = default;

    constexpr bool isBeneficial() const { return s_cate1 == 1; }
    constexpr bool isHarmful() const { return s_cate1 == 2; }
};

namespace category {
inline constexpr Category kHeal{1, 1};
inline constexpr Category kManaGain{1, 2};
inline constexpr Category kDebuff{2, 2};
inline constexpr Category kDisable{2, 3};
inline constexpr Category kStrikeAndBuffCaster{2, 5};
inline constexpr Category kSelfBuff{4, 1};
}  // namespace category

// Image numbers (s_skill_img) to which a rule is tied.
namespace skill_image {
inline constexpr int kPoison = 5;
inline constexpr int kPierce = 6;
inline constexpr int kFaint = 10;
inline constexpr int kEnrage = 23;
inline constexpr int kManaBurn = 34;
inline constexpr int kManaBlast = 54;
inline constexpr int kTaunt = 55;
inline constexpr int kDoublePierce = 58;
inline constexpr int kHealBlock = 60;
inline constexpr int kHolyLight = 61;
inline constexpr int kHealReversal = 62;
inline constexpr int kMeteor = 202;
inline constexpr int kPetTaunt = 1004;
inline constexpr int kPetStun = 1005;
inline constexpr int kEnrageVisual = 10000;
inline constexpr int kFlatDodge = 43000;
}  // namespace skill_image

// Skill numbers (s_skill) to which a rule is tied.
namespace skill_number {
inline constexpr int kStagger = 18;
inline constexpr int kRockslide = 27;
inline constexpr int kChainLightning = 35;
inline constexpr int kDrain = 48;
inline constexpr int kSwamp = 51;
inline constexpr int kBigHit = 57;
inline constexpr int kHolyLight = 61;
inline constexpr int kMudWave = 133;
inline constexpr int kLightningStorm = 134;
inline constexpr int kSoulBurn = 135;
inline constexpr int kMagneticBlast = 136;
}  // namespace skill_number

}  // namespace brimhold::combat
