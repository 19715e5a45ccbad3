// What stands of two screens for pets that were never filled: a frame, and an empty operation.
#pragma once

#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct PetAbilityUpgrade {
    static constexpr std::string_view kPage = "petAbilityUpgrade";
    static constexpr PageKind kKind = PageKind::Other;
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class PetAbilityPage : public Page {
public:
    using Page::Page;

    void create() override;
    void exit() override;
};

inline void petInven(const Canvas& /*parent*/) {}

}  // namespace brimhold::legacy
