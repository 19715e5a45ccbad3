// The row of all the player's heroes, or all their pets, which is dragged sideways.
#pragma once

#include <vector>

#include "conquest/castle/side_menu/hero_button.h"

namespace brimhold::conquest {

// In the order of the filter button's phases.
enum class ListFilter { All = 1, NotDeployed };

class HeroRow : public Container {
public:
    using ButtonAction = std::function<void(HeroButton&)>;

    // The buttons are named `stem`, "_" and their place from 1.
    HeroRow(Game& game, Point at, const std::vector<Defender>& defenders, const std::string& stem);

    // When a touch begins on a button. True uses the touch up.
    std::function<bool()> onPress;
    // When a touch that did not drag the row ends on a button.
    ButtonAction onTap;

    const std::vector<Handle<HeroButton>>& buttons() const { return buttons_; }
    // Null for an id that is not in the row.
    HeroButton* buttonOf(Id id) const;
    // Shows those that pass the filter, from the start of the row.
    void align(ListFilter filter);
    bool turnWheel(float notches) override;

private:
    void touched(const Touch& touch);
    void shift(float by);
    HeroButton* buttonAt(Point position) const;

    std::vector<Handle<HeroButton>> buttons_;
    Canvas strip_;
    int shownCount_ = 0;
    float lastX_ = 0;
    bool dragged_ = false;
};

}  // namespace brimhold::conquest
