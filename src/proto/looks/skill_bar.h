// A hero's box at the bottom of the screen: its portrait, and a button for each skill switch.
#pragma once

#include <vector>

#include "proto/rules/fighter.h"
#include "shell/toolkit/widget.h"

namespace brimhold::proto {

class SkillBar : public Widget {
public:
    // The hero must have its switches. Slots 1 to 4 stand side by side in the middle.
    SkillBar(Game& game, Fighter& hero, std::string_view s_img, int slot);

    void update(Millis ms);

private:
    struct Button {
        Handle<Image> cover;
        Handle<Image> orange;
        Handle<Image> yellow;
    };

    void addHeroPortrait(std::string_view s_img, Size box);
    void addButton(std::optional<int> skill, int slot);

    SkillSwitches& switches_;
    std::vector<Button> buttons_;
    Millis clock_ = 0;
};

}  // namespace brimhold::proto
