// The dragon hall: the doors to the nest, summoning, enhancement, fusion and the compendium.
#pragma once

#include "shell/page.h"

namespace brimhold::heroes {

class DragonHallPage : public Page {
public:
    using Page::Page;

    void create() override;
};

}  // namespace brimhold::heroes
