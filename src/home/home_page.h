// The home screen, from which every feature is reached.
#pragma once

#include "shell/page.h"
#include "shell/routes/home.h"

namespace brimhold::home {

class HomePage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
};

}  // namespace brimhold::home
