// The box above the hero panels that describes the skill which is about to be cast.
#pragma once

#include <string>

#include "combat/battle_scene.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

struct SkillInfoLayout {
    int frames = 0;        // How many steps it shows.
    float rise = 0;        // It springs up by this when it opens.
    float lift = 0;        // It comes to rest this far above its usual place.
    bool oneLine = false;  // A long, low box, for where there is no room for two lines.
};

class SkillInfoBox : public Widget {
public:
    SkillInfoBox(Game& game, const SkillInfoLayout& layout);

    void show(const std::string& description, combat::SkillOwner owner);
    void clear() { box_.remove(); }
    // Once a frame.
    void step();

private:
    void addLine(const std::string& description) const;
    void addTwoLines(const std::string& description) const;

    SkillInfoLayout layout_;
    int age_ = 1;
    Canvas box_;
};

}  // namespace brimhold::battle
