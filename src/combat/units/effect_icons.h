// The row of icons above a unit: one for each active effect, darkened as its time runs out.
#pragma once

#include <optional>
#include <vector>

#include "combat/rules/codes.h"
#include "engine/display/group.h"

namespace brimhold::combat {

class LookStage;

struct IconRow {
    Point first;  // The bottom centre of the first icon.
    float pitch = 30;
    float scale = 0.4F;
    // The scale from which each icon springs to its own.
    std::optional<float> popFrom = 1;
};

IconRow iconRowOf(StatType statType);

class EffectIcons : public Group {
public:
    EffectIcons(LookStage& stage, const IconRow& row, Point position);

    void clear();
    void addIcon(int image, double left, double duration);
    void showTimeLeft(std::size_t index, double left, double duration);

private:
    LookStage& stage_;
    IconRow row_;
    std::vector<Handle<Node>> covers_;
};

}  // namespace brimhold::combat
