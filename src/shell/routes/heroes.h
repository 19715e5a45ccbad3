// Routes to the hero hall, the dragon hall and their overlays.
#pragma once

#include <cstdint>
#include <string_view>

namespace brimhold::route {

// The hero hall.
struct HeroTempleSetting2 {
    static constexpr std::string_view kPage = "heroTempleSetting2";
};

struct HeroHire {
    static constexpr std::string_view kPage = "heroHire";
};

struct HeroEvolution {
    static constexpr std::string_view kPage = "heroEvolution";
};

struct SkillUpgrade {
    static constexpr std::string_view kPage = "skillUpgrade";
};

// The dragon hall.
struct PetPosition {
    static constexpr std::string_view kPage = "petPosition";
};

struct PetInven {
    static constexpr std::string_view kPage = "petInven";
};

struct PetUpgrade {
    static constexpr std::string_view kPage = "petUpgrade";
    std::int64_t up_index = 0;  // The pet to start with; 0 for none.
};

struct PetCompose {
    static constexpr std::string_view kPage = "petCompose";
    std::int64_t up_index = 0;  // The pet to start with; 0 for none.
};

struct PetGacha {
    static constexpr std::string_view kPage = "petGacha";
};

struct PetBook {
    static constexpr std::string_view kPage = "petBook";
};

}  // namespace brimhold::route
