// The numeric codes that the server and the game-data tables use, by name.
#pragma once

#include <cstdint>

#include "core/numbers.h"

namespace brimhold {

// A moment on the server's clock, in seconds since 1970.
using ServerSeconds = std::int64_t;

enum class Job { None, Warrior, Magician, Thief, Cleric };

// Picks a unit's voice.
enum class Sex { None, Male, Female, MaleMonster, FemaleMonster };

// The rarity of an item, named after the colour of its frame.
enum class ItemClass { None, Brown, Green, Blue, Violet, Orange };

enum class ItemType { None, Equipment, Jewel, Exchange, Material, Design, Recall, ShopItem };

enum class InventoryTab { None, Equipment, Jewels, Other };

// No kind of item has the code 3.
enum class EquipSlot { None, Weapon, Shield, Helmet = 4, Armour, Boots, Necklace, Ring };

enum class SocketShape { None, Star, Rectangle, Triangle, Circle };

// What a jewel improves.
enum class JewelStat {
    None,
    Attack,
    Defence,
    Hp,
    Mp,
    Critical,
    CriticalDamage,
    Dodge,
    Speed,
    GaugeReset,
    MpRegeneration,
    HpRegeneration,
    Counter,
    LifeSteal,
    Stun,
    Accuracy,
    DefencePiercing,
};

// What a formation slot improves: up to Speed by a fraction, from Critical on by a flat amount.
enum class SlotStat {
    None,
    Attack,
    Defence,
    Hp,
    Mp,
    Speed,
    Critical,
    CriticalDamage,
    Accuracy,
    Dodge,
};

// What a mail, mission, chest or exploration pays out. Prices name their currency the same way.
enum class RewardType { None, Gold, Ap, Bp, Item, Ruby, Honor, Friendship, Spirit };

// When a hero kind can be hired.
enum class HireRule { Always, AfterChapter, Never };

// When an accessory's special is tried.
enum class SpecialTrigger { None, OnAttack, OnHit };

// Which value of a pet's skill an enhancement raises.
enum class PetBonus {
    None,
    Duration,
    FixedDamage,
    StatPercent,
    Delay,
    OtherStatPercent,
    DamageOverTime
};

enum class TutorialPageType {
    None,
    Dialogue,
    PointWithTextBelow,
    PointWithTextAbove,
    ForcedTap,
    Jump,
    Action,
};

// The number behind a code, for a request or for a list that is ordered by it.
template <typename Code>
constexpr int codeOf(Code code) {
    return static_cast<int>(code);
}

constexpr bool isAccessory(EquipSlot slot) {
    return slot == EquipSlot::Necklace || slot == EquipSlot::Ring;
}

constexpr bool isFraction(SlotStat stat) {
    return stat >= SlotStat::Attack && stat <= SlotStat::Speed;
}

}  // namespace brimhold
