// Routes to the hero hall, the dragon hall and their overlays.
#pragma once

#include <cstdint>
#include <string_view>

#include "core/numbers.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

// The hero hall.
struct HeroTempleSetting2 {
    static constexpr std::string_view kPage = "heroTempleSetting2";
    static constexpr PageKind kKind = PageKind::Hub;
};

struct HeroHire {
    static constexpr std::string_view kPage = "heroHire";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct HeroEvolution {
    static constexpr std::string_view kPage = "heroEvolution";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct SkillUpgrade {
    static constexpr std::string_view kPage = "skillUpgrade";
    static constexpr PageKind kKind = PageKind::Overlay;
};

// The dragon hall.
struct PetPosition {
    static constexpr std::string_view kPage = "petPosition";
    static constexpr PageKind kKind = PageKind::Hub;
};

struct PetInven {
    static constexpr std::string_view kPage = "petInven";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct PetUpgrade {
    static constexpr std::string_view kPage = "petUpgrade";
    static constexpr PageKind kKind = PageKind::Overlay;
    Id up_index = 0;  // The pet to start with; 0 for none.
};

struct PetCompose {
    static constexpr std::string_view kPage = "petCompose";
    static constexpr PageKind kKind = PageKind::Overlay;
    Id up_index = 0;  // The pet to start with; 0 for none.
};

struct PetGacha {
    static constexpr std::string_view kPage = "petGacha";
    static constexpr PageKind kKind = PageKind::Overlay;
};

struct PetBook {
    static constexpr std::string_view kPage = "petBook";
    static constexpr PageKind kKind = PageKind::Overlay;
};

}  // namespace brimhold::route
