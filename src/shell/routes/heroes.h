// Routes to the hero hall, the dragon hall and their overlays.
#pragma once

#include <cstdint>
#include <string_view>

#include "core/numbers.h"
#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"

namespace brimhold::route {

using HeroTempleSetting2 = PlainRoute<"heroTempleSetting2", PageKind::Hub>;  // The hero hall.
using HeroHire = PlainRoute<"heroHire", PageKind::Overlay>;
using HeroEvolution = PlainRoute<"heroEvolution", PageKind::Overlay>;
using SkillUpgrade = PlainRoute<"skillUpgrade", PageKind::Overlay>;
using PetPosition = PlainRoute<"petPosition", PageKind::Hub>;  // The dragon hall.
using PetInven = PlainRoute<"petInven", PageKind::Overlay>;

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

using PetGacha = PlainRoute<"petGacha", PageKind::Overlay>;
using PetBook = PlainRoute<"petBook", PageKind::Overlay>;

}  // namespace brimhold::route
