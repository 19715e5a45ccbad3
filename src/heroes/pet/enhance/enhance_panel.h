// The left half of the enhancement screen: the two slots, the terms, and what the next step brings.
#pragma once

#include "heroes/pet/widgets/pet_tile.h"

namespace brimhold::heroes {

// On the screen. The show of the outcome plays there too.
inline constexpr Point kBaseSlot{126, 206};
inline constexpr Point kMaterialSlot{346, 206};
inline constexpr Point kBetweenSlots{236, 206};
inline constexpr Point kGauge{236, 292};

class EnhancePanel : public Widget {
public:
    EnhancePanel(Game& game, const Action& onTakeBack, Action onEnhance);

    void show(const std::optional<Pet>& base, const std::optional<Pet>& material);

    // These three last until the next show().
    void removePointsLine() { pointsLine_.remove(); }
    void removeButton() { button_.remove(); }
    void markAttemptOver() { chance_->setText("0%"); }

    Handle<Group> materialTile() const { return materialSlot_->tile(); }

private:
    void showTerms(const Pet& base, const std::optional<Pet>& material);
    void addPreview(const Pet& base);

    Action onEnhance_;
    Handle<PetSlot> baseSlot_;
    Handle<PetSlot> materialSlot_;
    Canvas changing_;
    Canvas pointsLine_;
    Handle<Text> chance_;
    Handle<Text> points_;
    Handle<Text> price_;
    Handle<Node> button_;
};

}  // namespace brimhold::heroes
