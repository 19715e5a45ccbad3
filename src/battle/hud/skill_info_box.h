// The box above the hero panels that describes the skill which is about to be cast.
#pragma once

#include <string>

#include "battle/scene/battle_settings.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

class SkillInfoBox : public Widget {
public:
    SkillInfoBox(Game& game, const SkillInfoLayout& layout);

    void show(const std::string& description, combat::SkillOwner owner);
    void clear() { box_.remove(); }

private:
    SkillInfoLayout layout_;
    Canvas box_;
};

}  // namespace brimhold::battle
