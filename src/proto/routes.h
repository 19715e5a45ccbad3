// Routes to the two battles of the prototype. Each needs the start record that its launcher stores.
#pragma once

#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct NormalBattleRenew {
    static constexpr std::string_view kPage = "normalBattle_renew";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings = inBattle(Bgm::Main, BackKeyReach::Pages);
    int chapter = 1;
};

struct GolemBattleRenew {
    static constexpr std::string_view kPage = "golemBattle_renew";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings = inBattle(Bgm::Main, BackKeyReach::Pages);
};

}  // namespace brimhold::route
