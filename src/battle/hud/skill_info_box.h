// The box above the hero panels that describes the skill which is about to be cast.
#pragma once

#include <string>

#include "combat/battle_scene.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

class SkillInfoBox : public Widget {
public:
    // It shows for `frames` steps, and springs `rise` pixels up when it opens. It comes to rest
    // `lift` pixels above its usual place.
    SkillInfoBox(Game& game, int frames, float rise, float lift);

    void show(const std::string& description, combat::SkillOwner owner);
    void clear() { box_.remove(); }
    // Once a frame.
    void step();

private:
    int frames_;
    float rise_;
    int age_ = 1;
    Canvas box_;
};

}  // namespace brimhold::battle
