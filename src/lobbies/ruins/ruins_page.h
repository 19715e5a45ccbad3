// The lobby of the guardian ruins: a card for each guardian, with its rewards.
#pragma once

#include "shell/page.h"

namespace brimhold {
struct NineInfoSpec;
}

namespace brimhold::lobbies {

class RuinsPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

private:
    void enterRuin(const NineInfoSpec& ruin);
};

}  // namespace brimhold::lobbies
